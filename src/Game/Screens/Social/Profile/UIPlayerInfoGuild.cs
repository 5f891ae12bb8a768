using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.Zarkona;
using static Orvane.Zarkona.GuildsData;
using PlayerProfile = Orvane.Social.PlayerProfile;

namespace Orvane.UI.MetaUI;

/// <summary>The player's guild and their seat in it, and what the one who looks may do about that.</summary>
public sealed class UIPlayerInfoGuild : UIPlayerInfo
{
    public UIAnchor? anchorIcon;
    public LocalizedLabel? guildNameText;
    public Label? guildRoleText;
    public UIButton? guildButton, inviteToGuildButton, kickButton, promoteButton, demoteButton;

    /// <summary>Holds the last four, and takes no room while none of them is shown.</summary>
    public GameObject? managePanel;

    static GuildsSubManager? Guilds => GuildsSubManager.instance;

    public override void Unload()
    {
        base.Unload();
        if (anchorIcon != null)
            anchorIcon.RemoveChild();
    }

    public void UpdateManageUI()
    {
        if (m_profile is not { } profile)
            return;
        var own = Guilds?.guildInfo;
        bool isMate = Guilds?.IsMyGuild(profile.guildUid) == true, isOtherMate = isMate && profile.uid != CurrentPlayer.uid;
        bool invites = !isMate && May(GuildActions.Invite) && (profile.guildUid == 0 || MetaSettingsData.Settings.canInvitePlayersInGuild);
        bool isTooYoung = !IsGuildUnlocked(profile.teamLvl);
        string? obstacle = profile.isInvitedToGuild ? "Guild/InviteSent" : profile.isRequestToJoinGuild ? "Guild/JoinRequested" : isTooYoung ? null
            : profile.mmr < own?.profile?.GetMinTrophyInt() ? "Guild/Errors/NotEnoughTrophies"
            : own?.GetMemberCount() >= GuildsSubManager.GetMaxMemberCount() ? "Guild/Errors/GuildFull" : null;
        var higher = Guilds?.GetPromoteRole(profile.uid);
        bool isAny = Offer(inviteToGuildButton, invites, obstacle == null, obstacle ?? "Guild/Invite")
            | Offer(promoteButton, isOtherMate && May(GuildActions.Promote), higher != null,
                higher == GuildRoles.GuildLeader ? "Guild/TransferLeader" : "Guild/Promote")
            | Offer(demoteButton, isOtherMate && May(GuildActions.Demote), Guilds?.GetDemoteRole(profile.uid) != null, "Guild/Demote")
            | Offer(kickButton, isOtherMate && Guilds!.IsCanKick(profile.uid), true, "Guild/Kick");
        if (obstacle == null && isTooYoung && inviteToGuildButton != null)
            (inviteToGuildButton.buttonState, inviteToGuildButton.disabledText) = (ButtonState.DisabledAndInteractable, "Error/LevelTooLow");
        managePanel?.SetActive(isAny);

        bool May(GuildActions action) => own != null && GetData()?.IsCanPerformAction(own.GetGuildRole(CurrentPlayer.uid), action) == true;
    }

    protected override void OnPlayerChanged(PlayerProfile profile)
    {
        bool isInGuild = profile.guildUid != 0;
        anchorIcon?.AddOrGetChild<UIGuildIcon>()?.Load(profile.guildIcon);
        guildNameText?.Text = isInGuild ? profile.guildName ?? "" : ScriptLocalization.PlayerProfile.NoGuild;
        var rules = isInGuild ? GetData() : null;
        guildRoleText?.GameObject.SetActive(rules != null);
        if (rules != null)
            guildRoleText?.Text = GetGuildRoleDisplayName(rules.GetGuildRole(profile.guildRank));
        guildButton?.GameObject.SetActive(isInGuild);
        UpdateManageUI();
    }

    protected override void OnCreated()
    {
        guildButton?.onClick.Add(() => UIOverlayManager.instance?.OpenGuildProfile(m_profile?.guildUid ?? 0));
        inviteToGuildButton?.onClick.Add(Invite);
        promoteButton?.onClick.Add(() => Promote(m_profile?.uid ?? 0));
        demoteButton?.onClick.Add(() => Guilds?.ClientDemote(m_profile?.uid ?? 0));
        kickButton?.onClick.Add(() => Guilds?.ClientKick(m_profile?.uid ?? 0));
    }

    static bool Offer(UIButton? button, bool isShown, bool isPossible, StringParamLoc words)
    {
        button?.GameObject.SetActive(isShown);
        button?.buttonState = isPossible ? ButtonState.Normal : ButtonState.Disabled;
        (button?.buttonText as LocalizedLabel)?.Term = words;
        return isShown;
    }

    static void Promote(uint uid)
    {
        if (Guilds?.GetPromoteRole(uid) is GuildRoles.GuildLeader)
            Guilds.ClientTransferLeader(uid);
        else if (Guilds?.GetPromoteRole(uid) != null)
            Guilds.ClientPromote(uid);
    }

    void Invite()
    {
        if (m_profile is not { isInvitedToGuild: false, id: { } id } guest || !IsGuildUnlocked(guest.teamLvl))
            return;
        guest.isInvitedToGuild = true;
        UpdateManageUI();
        Guilds?.ServerInvite(id, (error, _, _, _) =>
        {
            if (error == null)
                return;
            guest.isInvitedToGuild = false;
            GuildsSubManager.HandleError(error, "Guild/Invite");
            if (!IsDestroyed)
                UpdateManageUI();
        });
    }
}
