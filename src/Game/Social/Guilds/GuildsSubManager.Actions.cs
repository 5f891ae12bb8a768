/*
 * Sends guild actions to the server in a queue and puts what the answers carry into the service's
 * own state. ServerGuildsCall takes over personal mail, guild and guild mail; Ask then updates the
 * player and withholds the reply on an error; only then does the caller's callback run, so it can
 * read the new state. Every action here but the rejected invitation goes through Ask, and those
 * that need just the error go through Change. ServerList and ServerListAll do not let the reply's
 * guild be taken over, but hand it to their callers.
 */
using Orvane.Util;
using Orvane.Zarkona;
using Keys = System.Collections.Generic.Dictionary<string, object?>;

namespace Orvane.Social;

/// <summary>What can be asked of the server. Callbacks get the error, or none; showing it is the caller's business.</summary>
public sealed partial class GuildsSubManager
{
    /// <summary>The way of every call: whatever the answer tells of mail and guild is taken over before the caller hears of it.</summary>
    public void ServerGuildsCall(string action, Keys payload, Action<string?, Keys?>? doneCallback, bool isLoadingIcon = false,
        bool isParseGuildInfo = true, bool isParseMail = true)
    {
        // Writes into the caller's own dictionary, so a shared or reused one would carry the
        // action of the last call. The methods here pass a new one each time.
        payload["action"] = action;
        OrvRestAPI.InvokeRestAPI("GuildsEvent", payload, (error, reply) =>
        {
            // The error is not looked at before taking over mail and guild, so a refusal that
            // carries newer ones still brings this state up to date.
            if (Reply.Record<List<Mail>>(reply, "personalMails") is { } personal)
                MailboxManager.instance?.UpdateMailFromServer(personal);
            // The guild first: it decides whether the offer to take the lead belongs to the mail.
            if (isParseGuildInfo && Reply.Record<GuildInfo>(reply, "guildInfo") is { } listed)
                guildInfo = listed;
            if (isParseMail && Reply.Record<List<Mail>>(reply, "mails") is { } letters)
                mails = letters;
            // An empty error becomes null here. Code further on, such as Report and GoAway, relies
            // on this and tests only for null.
            doneCallback?.Invoke(string.IsNullOrEmpty(error) ? null : error, reply);
        }, isLoadingIcon: isLoadingIcon, mode: OrvRestAPI.Mode.Queue);
    }

    public void ServerListAll(Action<string?, GuildInfo?, GuildDonationsManager?, List<Mail>?, List<dbGuildDonation>?>? doneCallback)
    {
        // Raised before the call and lowered before the callback, so whatever the callback starts
        // no longer finds this call counted.
        NumApiCallsInc(Calls);
        Ask("listAll", [], (error, reply) =>
        {
            NumApiCallsDec(Calls, 1);
            // The mail is read from "mail" here, not from "mails", the key that ServerGuildsCall
            // takes over by itself.
            doneCallback?.Invoke(error, Reply.Record<GuildInfo>(reply, "guildInfo"), Reply.Record<GuildDonationsManager>(reply, "donationsManager"),
                Reply.Record<List<Mail>>(reply, "mail"), Reply.Record<List<dbGuildDonation>>(reply, "donationRequests"));
        }, isParseGuildInfo: false);
    }

    /// <summary>
    /// Without a guild nothing is sent, and the callback runs at once, before this method returns,
    /// with an empty list. With a guild, a null list means an error; a good reply without mails
    /// also gives an empty list.
    /// </summary>
    public void ServerListGuildMail(Action<string?, List<Mail>?>? doneCallback)
    {
        if (m_guildInfo == null)
            doneCallback?.Invoke(null, []);
        else
            Ask("list-gmail", [], (error, reply) => doneCallback?.Invoke(error, error == null ? Reply.Record<List<Mail>>(reply, "mails") ?? [] : null));
    }

    /// <summary>Any guild, or with 0 the player's own; and whether the player has asked to join it.</summary>
    public void ServerList(uint gid, bool isCheckJoinRequest, Action<string?, GuildInfo?, bool>? doneCallback)
    {
        var keys = new Keys();
        if (gid != 0)
            keys["guildID"] = gid;
        if (isCheckJoinRequest)
            keys["isCheckJoinRequest"] = true;
        // The guild asked for may be somebody else's, so it must not replace guildInfo. The
        // callback gets it as an argument instead.
        Ask("list", keys, (error, reply) => doneCallback?.Invoke(error, Reply.Record<GuildInfo>(reply, "guildInfo"), IsSet(reply, "isJoinRequest")),
            isParseGuildInfo: false);
    }

    /// <summary>
    /// A good reply without results gives an empty array, so null results always come with an
    /// error.
    /// </summary>
    public void ServerSearch(GuildSearchFilter filter, Action<string?, DbGuild[]?>? doneCallback) => Ask("search", new() { ["filter"] = filter },
        (error, reply) => doneCallback?.Invoke(error, error == null ? Reply.Record<DbGuild[]>(reply, "searchResults") ?? [] : null));

    public void ServerCreate(GuildCreationProfile profile, Action<string?>? doneCallback) =>
        Change("create", new() { ["guildCreationProfile"] = profile }, doneCallback, isLoadingIcon: true);

    public void ServerChangeProfile(GuildCreationProfile profile, Action<string?>? doneCallback) =>
        Change("change-gprofile", new() { ["newProfile"] = profile }, doneCallback, isLoadingIcon: true);

    public void ServerJoinModeOpen(uint gid, Action<string?>? doneCallback) =>
        Change("join-request-open", new() { ["gid"] = gid }, doneCallback, isLoadingIcon: true);

    public void ServerJoinModeInvite(uint gid, Action<string?>? doneCallback) => Change("join-request-inviteonly", new() { ["gid"] = gid }, doneCallback);
    public void ServerAcceptJoinRequest(ulong mailId, Action<string?>? doneCallback) => Change("accept-join-request", Of(mailId), doneCallback);
    public void ServerRejectJoinRequest(ulong mailId, Action<string?>? doneCallback) => Change("reject-join-request", Of(mailId), doneCallback);

    /// <summary>The callback also hears whether the invitation went out, and whose older one of which time has to give way to it.</summary>
    public void ServerInvite(string playerId, Action<string?, bool, string?, DateTimeOffset?>? doneCallback) =>
        Ask("invite", new() { ["invitedPlayerID"] = playerId }, (error, reply) => doneCallback?.Invoke(error, IsSet(reply, "isInvited"),
            Reply.Text(reply, "toRemoveName"), Reply.Text(reply, "toRemoveInvTime") is { } time ? TimeUtil.ParseTime(time) : null));

    public void ServerInviteConfirm(string playerId, Action<string?>? doneCallback) =>
        Change("invite-confirm", new() { ["invitedPlayerID"] = playerId }, doneCallback);

    public void ServerInviteAccept(ulong mailId, Action<string?>? doneCallback) => Change("invite-accept", Of(mailId), error =>
    {
        // Set before the caller hears of it. On a failure the flag keeps the value it had.
        m_isPauseNeedList |= error == null;
        doneCallback?.Invoke(error);
    }, isLoadingIcon: true);

    /// <summary>
    /// Does without Ask, so the player is not updated from this reply, and its guild mail is left
    /// aside. Personal mail and guild are still taken over.
    /// </summary>
    public void ServerInviteReject(ulong mailId, Action<string?>? doneCallback) =>
        ServerGuildsCall("invite-reject", Of(mailId), (error, _) => doneCallback?.Invoke(error), isParseMail: false);

    public void ServerLeave(Action<string?>? doneCallback) => GoAway("leave", doneCallback);
    public void ServerDisband(Action<string?>? doneCallback) => GoAway("disband", doneCallback);

    public void ServerKick(uint memberUid, Action<string?>? doneCallback) =>
        Change("kick", new() { ["kickedPlayerID"] = memberUid }, doneCallback, isLoadingIcon: true);

    /// <summary>
    /// The role travels by its enum name, not its number, so renaming a member of GuildRoles
    /// changes what the server receives. ServerDemote does the same.
    /// </summary>
    public void ServerPromote(uint memberUid, GuildsData.GuildRoles role, Action<string?>? doneCallback) =>
        Change("promote", new() { ["promotedPlayerID"] = memberUid, ["promotedRole"] = role.ToString() }, doneCallback, isLoadingIcon: true);

    public void ServerDemote(uint memberUid, GuildsData.GuildRoles role, Action<string?>? doneCallback) =>
        Change("demote", new() { ["demotedPlayerID"] = memberUid, ["demotedRole"] = role.ToString() }, doneCallback);

    public void ServerTransferLeader(uint newLeaderUid, Action<string?>? doneCallback) =>
        Change("transfer-leader", new() { ["promotedPlayerID"] = newLeaderUid }, doneCallback, isLoadingIcon: true);

    public void ServerAFKLeaderTransfer(Action<string?>? doneCallback)
    {
        // Done before the call and not taken back here if the server refuses.
        RemoveClaimMail();
        Change("afk-leader-transfer", [], doneCallback, isLoadingIcon: true);
    }

    static Keys Of(ulong mailId) => new() { ["mailID"] = mailId };

    /// <summary>
    /// Reads a flag sent as a word or as a number. "True" parses as a word; 1 does not, and counts
    /// as set by its number; 0 or no number at all counts as not set.
    /// </summary>
    static bool IsSet(Keys? reply, string key) => bool.TryParse(Reply.Text(reply, key), out bool isSet) ? isSet : Reply.Number(reply, key) is not (null or 0);

    /// <summary>The caller gets an error or the answer, never both.</summary>
    void Ask(string action, Keys keys, Action<string?, Keys?> done, bool isLoadingIcon = false, bool isParseGuildInfo = true) =>
        ServerGuildsCall(action, keys, (error, reply) =>
        {
            // After an error nothing can be read from the reply by mistake. What it held of mail
            // and guild has been taken over by then.
            reply = error == null ? reply : null;
            Reply.UpdatePlayer(reply);
            done(error, reply);
        }, isLoadingIcon, isParseGuildInfo);

    /// <summary>
    /// For actions whose result shows in the guild, the mail or the player. All three are up to
    /// date when done runs.
    /// </summary>
    void Change(string action, Keys keys, Action<string?>? done, bool isLoadingIcon = false) =>
        Ask(action, keys, (error, _) => done?.Invoke(error), isLoadingIcon);

    void GoAway(string action, Action<string?>? done) => Change(action, [], error =>
    {
        // Comes after ServerGuildsCall has taken over the reply, so a guild or mail still in it
        // does not stay. The assignments run from left to right, which keeps the order of guild
        // before mails. After an error nothing is cleared.
        if (error == null)
            (guildInfo, mails, m_isPauseNeedList) = (null, null, true);
        done?.Invoke(error);
    }, isLoadingIcon: true);
}
