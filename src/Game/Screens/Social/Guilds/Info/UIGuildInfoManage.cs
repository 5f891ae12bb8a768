/*
 * Decides which guild buttons are offered and carries out their taps. OnGuildChanged works
 * everything out anew from the profile, the player's own guild, the invitation mail and the
 * request flag. Taps go to GuildsSubManager, and the answers to a request or a rejection come back
 * through ShowRequested, which runs the same decision again.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.Zarkona;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.UI.MetaUI;

/// <summary>The buttons that join, leave and rule a guild. Which of them there are follows from what the player is to it.</summary>
public sealed class UIGuildInfoManage : UIGuildInfo
{
    public UIButton? joinButton, requestJoinButton;
    public GameObject? replyInviteButtons;
    public UIButton? acceptInviteButton, rejectInviteButton;
    public GameObject? myGuildButtons;
    public UIButton? leaveButton, disbandButton, editButton;

    static GuildsSubManager? Guilds => GuildsSubManager.instance;

    Mail? Invitation => m_guildProfile == null ? null : Guilds?.GetGuildInviteMail(m_guildProfile.uid);

    protected override void OnGuildChanged()
    {
        // While guilds are not ready or not unlocked the guild counts as null, which hides the
        // single buttons and the reply line.
        var guild = Guilds?.IsInit() == true && GuildsSubManager.IsGuildUnlocked() ? m_guildProfile : null;
        bool isFree = guild != null && Guilds!.guildInfo == null, isOpen = guild?.GetInvMode() == GuildInvMode.MOD_O;
        bool isInvited = isFree && !isOpen && Invitation != null;
        // Compared with null this is false, so no guild means no obstacle; 900 trophies against a
        // minimum of 1000 is true.
        bool isWeak = CurrentPlayer.trophies < guild?.GetMinTrophyInt();
        string? full = guild?.GetNumPlayers() >= GuildsSubManager.GetMaxMemberCount() ? "Guild/Errors/GuildFull" : null;
        Offer(joinButton, isFree && isOpen, isWeak ? "Guild/Errors/NotEnoughTrophies" : full);
        // The first obstacle that applies wins: already requested, then too few trophies, then
        // full.
        Offer(requestJoinButton, isFree && !isOpen && !isInvited, m_isJoinRequested ? "Guild/JoinRequested" : isWeak ? "Error/LevelTooLow" : full);
        replyInviteButtons?.SetActive(isInvited);
        // Also true for a player in some other guild; May then keeps the buttons inside hidden.
        if (guild != null)
            myGuildButtons?.SetActive(!isFree);
        Offer(leaveButton, May(GuildActions.Leave));
        Offer(disbandButton, May(GuildActions.Disband));
        Offer(editButton, May(GuildActions.ChangeProfileInfo));

        bool May(GuildActions action) => guild != null && Guilds!.IsMyGuild(guild.uid) && Guilds.IsActionAvailable(action);
    }

    protected override void OnCreated()
    {
        joinButton?.onClick.Add(WithGuild(static guild => Guilds?.ClientJoinModeOpen(guild.uid)));
        requestJoinButton?.onClick.Add(WithGuild(AskToJoin));
        acceptInviteButton?.onClick.Add(() => Answer(isAccepted: true));
        rejectInviteButton?.onClick.Add(() => Answer(isAccepted: false));
        leaveButton?.onClick.Add(WithGuild(static _ => Guilds?.ClientLeave()));
        disbandButton?.onClick.Add(WithGuild(static _ => Guilds?.ClientDisband()));
        editButton?.onClick.Add(WithGuild(static _ => UIOverlayManager.instance?.OpenGuildCreateOrEditDialog(UIGuildCreationProfile.Mode.Edit)));
    }

    /// <param name="obstacle">What a tap says in place of doing it.</param>
    static void Offer(UIButton? button, bool isShown, string? obstacle = null)
    {
        button?.GameObject.SetActive(isShown);
        // A button with an obstacle still takes taps, so that it can answer with disabledText.
        button?.buttonState = obstacle == null ? ButtonState.Normal : ButtonState.DisabledAndInteractable;
        button?.disabledText = obstacle ?? "";
    }

    /// <summary>
    /// Reads the profile at the time of the tap, so handlers added once serve whichever guild is
    /// loaded.
    /// </summary>
    Action WithGuild(Action<DbGuild> deed) => () =>
    {
        if (m_guildProfile != null)
            deed(m_guildProfile);
    };

    void Answer(bool isAccepted)
    {
        if (Invitation is not { } mail)
            return;
        if (isAccepted)
            Guilds?.AcceptPersonalMail(mail);
        else
            Guilds?.RejectPersonalMail(mail, _ => ShowRequested(m_isJoinRequested));
    }

    void AskToJoin(DbGuild guild)
    {
        // An invitation may have come since the buttons were last drawn; accepting it makes a
        // request needless.
        if (Invitation != null)
        {
            Answer(isAccepted: true);
            return;
        }
        // Shown as requested before the server has answered; an error takes it back. A success
        // does not raise a flag that was lowered in the meantime.
        ShowRequested(true);
        PopupMessageManager.PopupMessage("Guild/RequestToJoin", new StringParamLoc("Guild/RequestSent", [GuildsSubManager.Named(guild.name)]), "Word/Ok");
        Guilds?.ClientJoinModeInvite(guild.uid, error => ShowRequested(m_isJoinRequested && error == null));
    }

    void ShowRequested(bool isRequested)
    {
        m_isJoinRequested = isRequested;
        // The answer may arrive after the screen is gone.
        if (!IsDestroyed)
            OnGuildChanged();
    }
}
