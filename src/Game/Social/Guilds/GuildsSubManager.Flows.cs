/*
 * Turns what the player wants to do in a guild into a check, for most steps a question, the server
 * call and a message about the outcome. Confirm asks, its accept button sends, and Report wraps
 * the caller's callback so that the message comes first and the error, or null, is passed on after
 * it. Success steps run once the reply's guild has been taken over. If a check fails, doneCallback
 * is not called, and no callback is set for a question that the player cancels.
 */
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using static Orvane.Mordrel.Constants.TooltipConstants;
using Mode = Orvane.UIDialogGeneric.Mode;

namespace Orvane.Social;

/// <summary>What screens call: a question where the step is grave, the call, and then word of how it went. A step that cannot be taken does nothing.</summary>
public sealed partial class GuildsSubManager
{
    /// <summary>
    /// Each value equals its own name through nameof, and HandleError compares it with the error
    /// from the server. Renaming a constant therefore changes the text that is recognised.
    /// </summary>
    public static class GUILDERRORS
    {
        public const string ALREADY_PROCESSED = nameof(ALREADY_PROCESSED);
        public const string ALREADY_IN_GUILD = nameof(ALREADY_IN_GUILD);
        public const string AT_MAX_MEMBERS = nameof(AT_MAX_MEMBERS);
        public const string INACTIVE_GUILD = nameof(INACTIVE_GUILD);
        public const string INSUFFICIENT_RANK = nameof(INSUFFICIENT_RANK);
        public const string LOWER_THAN_MLV = nameof(LOWER_THAN_MLV);
        public const string NOT_UNLOCKED = nameof(NOT_UNLOCKED);
    }

    /// <summary>
    /// The match is exact. AT_MAX_MEMBERS shows the text for a full guild, while null or an
    /// unlisted error falls to the last case, the only one that uses actionName.
    /// </summary>
    public static void HandleError(string? error, StringParamLoc actionName, Mode mode = Mode.Error) => PopupMessageManager.PopupMessage("Word/Error",
        error switch
        {
            GUILDERRORS.INACTIVE_GUILD => (StringParamLoc)"Guild/Errors/GuildNotFound",
            GUILDERRORS.NOT_UNLOCKED => new StringParamLoc("Warn/UnlockLvl", (object?[])[MetaSettingsData.Settings.guildsUnlockTeamLevel]),
            GUILDERRORS.INSUFFICIENT_RANK => (StringParamLoc)"Guild/Errors/InsufficientRank",
            GUILDERRORS.ALREADY_IN_GUILD => (StringParamLoc)"Guild/Errors/AlreadyInGuild",
            GUILDERRORS.AT_MAX_MEMBERS => (StringParamLoc)"Guild/Errors/GuildFull",
            GUILDERRORS.ALREADY_PROCESSED => (StringParamLoc)"Guild/Errors/AlreadyProcessed",
            GUILDERRORS.LOWER_THAN_MLV => (StringParamLoc)"Error/LevelTooLow",
            _ => Words("Guild/ActionError", actionName),
        }, "Word/Ok", mode: mode);

    public void ClientCreate(GuildCreationProfile? profile, Action<string?>? doneCallback = null)
    {
        if (m_guildInfo != null || profile == null)
            return;
        // The cost is passed to the dialog alone; the request that follows carries just the
        // profile.
        PopupMessageManager.PopupMessage("Guild/CreateGuild", Words("Guild/ActionConfirm", "Guild/Create", Named(profile.name)), "Common/Confirm",
            acceptCostChest: GuildsData.GetData()?.creationCost, customWidget: SignOf(profile.iconID),
            acceptedCallback: () => ServerCreate(profile, Report("Guild/CreateGuild", doneCallback, () =>
            {
                // Name and sign come from the guild now held, not from the profile sent. If there
                // is none, the message is left out, but doneCallback still runs.
                if (m_guildInfo?.profile is { } founded)
                    PopupMessageManager.PopupMessage("Guild/CreateGuild", Words("Guild/CreateSuccess", Named(founded.name)), "Common/Great",
                        customWidget: SignOf(founded.iconID));
            })));
    }

    /// <summary>
    /// Sent without a question. The welcome dialog can name the guild because the reply has been
    /// taken over by then.
    /// </summary>
    public void ClientJoinModeOpen(uint gid, Action<string?>? doneCallback = null)
    {
        if (m_guildInfo == null)
            ServerJoinModeOpen(gid, Report("Guild/Join", doneCallback, OpenJoinWelcomeDialog));
    }

    /// <summary>
    /// This only asks to be let in, so there is no welcome. On success the player sees nothing from
    /// here, and telling them is up to doneCallback.
    /// </summary>
    public void ClientJoinModeInvite(uint gid, Action<string?>? doneCallback = null)
    {
        if (m_guildInfo == null)
            ServerJoinModeInvite(gid, Report("Guild/RequestToJoin", doneCallback));
    }

    public void ClientChangeProfile(GuildCreationProfile profile, Action<string?>? doneCallback = null)
    {
        // No message on success here either; only an error is shown.
        if (m_guildInfo != null)
            ServerChangeProfile(profile, Report("Guild/EditSettings", doneCallback));
    }

    public void ClientTransferLeader(uint newLeaderUid, Action<string?>? doneCallback = null)
    {
        // No guild or a zero uid is logged as a wrong call. A uid that is not among the members
        // ends quietly, as NameOf gives null.
        if (m_guildInfo == null || newLeaderUid == 0)
            OrvDebug.LogWarning("[GuildsManager].ClientTransferLeader(): Invalid arguments");
        else if (NameOf(newLeaderUid) is { } name)
            Confirm("Guild/TransferLeader", Words("Guild/TransferLeaderConfirm", name),
                () => ServerTransferLeader(newLeaderUid, Report("Guild/TransferLeader", doneCallback, ShowSuccess)), "Guild/TransferLeaderNote");
    }

    public void ClientPromote(uint memberUid, Action<string?>? doneCallback = null)
    {
        // NameOf must come first: it gives a name only if there is a guild with this member, which
        // is what allows m_guildInfo! after it. The role is worked out before the question and
        // kept, so the server is sent the one the player agreed to, even if the member's rank
        // changes while the dialog is open. Without a next role nothing is asked.
        if (NameOf(memberUid) is { } name && GuildsData.GetData()?.GetNextPromoteRole(m_guildInfo!.GetGuildRole(memberUid)) is { } role)
            Confirm("Guild/Promote", Words("Guild/PromoteToQues", name, new(GuildsData.GetGuildRoleDisplayName(role), ColorType.Good)),
                () => ServerPromote(memberUid, role, Report("Guild/Promote", doneCallback, ShowSuccess)));
    }

    public void ClientDemote(uint memberUid, Action<string?>? doneCallback = null)
    {
        // Relies on the same order of checks as ClientPromote. Null from GetNextDemoteRole ends it
        // without a question.
        if (NameOf(memberUid) is { } name && GuildsData.GetData()?.GetNextDemoteRole(m_guildInfo!.GetGuildRole(memberUid)) is { } role)
            Confirm("Guild/Demote", Words("Guild/DemoteToQues", name, new(GuildsData.GetGuildRoleDisplayName(role), ColorType.Bad)),
                () => ServerDemote(memberUid, role, Report("Guild/Demote", doneCallback, ShowSuccess)));
    }

    public void ClientKick(uint memberUid, Action<string?>? doneCallback = null)
    {
        // Only membership is checked here. A refusal by the server comes back as an error, and
        // Report shows it.
        if (NameOf(memberUid) is { } name)
            Confirm("Guild/Kick", Words("Guild/KickQues", name),
                () => ServerKick(memberUid, Report("Guild/Kick", doneCallback, ShowSuccess)), tone: Tone.Red);
    }

    /// <summary>
    /// The disband warning is added when nobody but neighbours would stay behind. A player with two
    /// neighbours in a guild of their own founding sees it; with one more real player among the
    /// members they do not.
    /// </summary>
    public void ClientLeave(Action<string?>? doneCallback = null) =>
        ConfirmGoing("Guild/Leave", "Guild/LeaveSuccessful", IsLastPerson() ? "Guild/DisbandWarn" : null, ServerLeave, doneCallback);

    public void ClientDisband(Action<string?>? doneCallback = null) =>
        ConfirmGoing("Guild/Disband", "Guild/DisbandSuccessful", "Guild/DisbandWarn", ServerDisband, doneCallback);

    public void OpenJoinWelcomeDialog()
    {
        if (m_guildInfo?.profile is { } guild)
            PopupMessageManager.PopupMessage("Guild/Name", Words("Guild/JoinWelcomeTitle", Named(guild.name)), "Guild/ViewGuild",
                (StringParamLoc)"Guild/JoinWelcomeNote", acceptedCallback: ShowOwnGuild, customWidget: SignOf(guild.iconID));
    }

    /// <summary>A player's or a guild's name, as it stands out in a message.</summary>
    internal static StringParamLoc Named(string? name) => new(name ?? "", ColorType.Special);

    /// <summary>
    /// Without a PopupMessageManager no dialog could hold the sign, so none is built.
    /// </summary>
    static Engine.RectTransform? SignOf(string? iconID) => PopupMessageManager.instance == null ? null : Build.GuildStage(iconID);

    static StringParamLoc Words(string term, params StringParamLoc[] values) => new(term, values);

    /// <summary>The guild may have been found through somebody's profile, which would go on hiding the lobby.</summary>
    static void ShowOwnGuild()
    {
        UIOverlayController.instance?.CloseOverlaysUntil(UIMainView.instance);
        UIOverlayManager.instance?.OpenSocialPage(UIMainPageSocial.TabType.Guild);
    }

    static void ShowSuccess() => UIUtil.AddFloatingText("Common/Success");

    /// <param name="tone">Red for whatever sends somebody away.</param>
    static void Confirm(string title, StringParamLoc question, PopupMessageManager.DialogCallback accepted, string? warning = null,
        Tone tone = Tone.Gold, Mode mode = Mode.Normal)
    {
        // The tone is not an argument of PopupMessage, so the dialog is fetched and coloured after
        // it has been made. If there is no dialog, the tone is skipped.
        var dialog = PopupMessageManager.GetDialog(PopupMessageManager.PopupMessage(title, question, "Common/Confirm", warning == null
            ? default(StringParamLoc?) : new StringParamLoc(warning, ColorType.Alert),
            isShowRejectButton: true, rejectButtonText: "Common/Cancel", acceptedCallback: accepted, mode: mode));
        dialog?.acceptTone = tone;
    }

    /// <summary>The player hears how it went, then the caller.</summary>
    static Action<string?> Report(string action, Action<string?>? done, Action? succeeded = null) => error =>
    {
        // Null alone means success, which holds because ServerGuildsCall has turned an empty error
        // into null.
        if (error == null)
            succeeded?.Invoke();
        else
            HandleError(error, action);
        done?.Invoke(error);
    };

    /// <summary>Neighbours keep their own guilds going, but not one that a player has founded.</summary>
    bool IsLastPerson() => m_guildInfo is { profile: { } guild, simplePlayerDatas: { } members } && !IsNeighbours(guild.name)
        && Array.TrueForAll(members, static member => member.uid == CurrentPlayer.uid || IsNeighbours(member.playerName));

    /// <summary>
    /// Also serves its callers as the check that the member exists: null means no guild, or nobody
    /// in it with this uid.
    /// </summary>
    StringParamLoc? NameOf(uint memberUid) => m_guildInfo?.GetMemberPlayerDataSimple(memberUid) is { } member
        ? Named(member.playerName) : default(StringParamLoc?);

    void ConfirmGoing(string action, string farewell, string? warning, Action<Action<string?>?> send, Action<string?>? done)
    {
        if (m_guildInfo == null)
            return;
        // Taken before the call, because GoAway clears the guild before the farewell is shown, and
        // the name could no longer be read then.
        var name = Named(m_guildInfo.profile?.name);
        Confirm("Guild/Name", Words("Guild/ActionConfirm", action, name),
            () => send(Report(action, done, () => PopupMessageManager.PopupMessage("Guild/Name", Words(farewell, name), "Word/Ok"))),
            warning, Tone.Red, Mode.Alert);
    }
}
