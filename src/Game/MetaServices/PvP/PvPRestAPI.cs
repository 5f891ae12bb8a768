using Orvane.Engine;
using Orvane.Zarkona.Ads;
using static Orvane.Zarkona.MetaDungeonManager;

namespace Orvane.Zarkona.PvP;

/// <summary>
/// All that the game asks the server about battles between players. Every callback runs once; after an error it gets no
/// records, and the player has been told unless said otherwise.
/// </summary>
public static class PvPRestAPI
{
    /// <param name="guilds">By the players' uids.</param>
    public delegate void HistoryCallback<T>(string? error, T? history, List<PvPTargetStatus>? statuses, Dictionary<string, DbGuildSimple>? guilds);

    /// <summary>No revenge on somebody who is playing.</summary>
    public const string TARGET_ONLINE = "TARGET_ONLINE";

    public const string TARGET_SHIELDED = "TARGET_SHIELDED";

    /// <summary>The battle has been fought, or its time is over.</summary>
    public const string NO_BATTLE = "NO_BATTLE";

    const string Arena = "PvPEvent", Matchmake = "Matchmake";

    /// <summary>The term that says why there is no battle; none for errors that are about something else.</summary>
    public static string? ReasonOf(string? error) => error switch
    {
        TARGET_ONLINE => "MainView/Battle/LogTargetOnline",
        TARGET_SHIELDED => "MainView/Battle/LogTargetShielded",
        NO_BATTLE => "MainView/Battle/CalledOff",
        _ => null,
    };

    public static void List(Action<string?, Dictionary<string, object?>?>? done) =>
        ServerAction.Send(Arena, "List", new() { ["deviceUUID"] = Device.Id }, done);

    /// <summary>The player has seen these attacks.</summary>
    public static void AckDefenderHistory(PvPDefendHistory? history)
    {
        if (history == null)
            return;
        ServerAction.Send(Arena, "AckDefenderHistory", new() { ["defenderHistoryCheckTime"] = history.defenderHistoryCheckTime, ["groupId"] = history.groupId },
            static (error, _) =>
            {
                if (error != null)
                    OrvDebug.LogWarning("[PvPRestAPI].AckDefenderHistory Ignore Error: " + error);
            }, ServerAction.AllErrors);
    }

    public static void GetMyHistory(HistoryCallback<List<PvPHistory>>? done, DateTimeOffset? timestamp = null, int limit = 25) =>
        GetHistory("GetMyHistory", new() { ["timestamp"] = timestamp, ["limit"] = limit }, "listPvPHistoryRow", done);

    public static void GetDefendHistory(HistoryCallback<PvPDefendHistory>? done) => GetHistory("GetDefendHistory", [], "defenderHistory", done);

    public static void SetDefenseTeam(int teamId) =>
        ServerAction.Send(Arena, "SetDefenseTeam", new() { ["units"] = BattleUnitsManager.instance.GetTeam(teamId)?.unitIds?.ToArray() },
            static (_, reply) => Reply.UpdatePlayer(reply), ServerAction.AllErrors);

    public static void StartFindGame(Action<dbDungeonAccess?, TargetPlayerInfo?>? done) =>
        Find("StartFindGame", [], (_, access, target) => done?.Invoke(access, target));

    /// <summary>Shows an ad and then looks for another opponent. The callback gets false when the old one stays.</summary>
    public static void WatchAdToRerollMatch(dbDungeonAccess current, Action<bool, dbDungeonAccess?, TargetPlayerInfo?>? done)
    {
        void OnAdEnded(bool isWatched)
        {
            if (isWatched)
                Find("RerollFindGame", new() { ["dungeonAccessToken"] = current.token, ["curTargetId"] = current.target_id },
                    (error, access, target) => done?.Invoke(error == null, access, target));
            else
                done?.Invoke(false, null, null);
        }

        OrvAdsSubManager.Watch(OnAdEnded);
    }

    /// <summary>Of errors that have a <see cref="ReasonOf"/> the caller has to tell the player.</summary>
    public static void FindRevengeGame(ulong historyId, Action<string?, dbDungeonAccess?, TargetPlayerInfo?>? done) =>
        Find("FindRevengeGame", new() { ["historyId"] = historyId }, done, static error => ReasonOf(error) != null);

    public static void EnterGame(string token, int teamIndex, Action<MetaDungeonEnterResponse?>? done) =>
        ServerAction.Send(Matchmake, "EnterGame", new() { ["dungeonAccessToken"] = token, ["unitIds"] = GetUnitIds(teamIndex) }, (_, reply) =>
        {
            var entry = ReadEntry(reply, usualAccuracy: 200);
            entry?.isShowStartAnim = !bool.TryParse(Reply.Text(reply, "isShowStartAnim"), out bool isShown) || isShown;
            done?.Invoke(entry);
        }, TellReason);

    /// <summary>The callback gets the battle's access token too.</summary>
    public static void EnterRevengeGame(ulong historyId, int teamIndex, Action<MetaDungeonEnterResponse?, string>? done) =>
        ServerAction.Send(Matchmake, "EnterRevengeGame", new() { ["historyId"] = historyId, ["deviceUUID"] = Device.Id, ["unitIds"] = GetUnitIds(teamIndex) },
            (_, reply) =>
            {
                var entry = ReadEntry(reply, usualAccuracy: 0);
                done?.Invoke(entry, Reply.Text(reply, "token") ?? "");
            }, TellReason);

    /// <summary>Gives up a battle that was found but not entered.</summary>
    public static void ForfeitGame(string token) =>
        ServerAction.Send(Matchmake, "ForfeitGame", new() { ["dungeonAccessToken"] = token, ["deviceUUID"] = Device.Id }, static (error, _) =>
        {
            if (error == null)
                PvPManager.instance?.SetDirty();
        }, ServerAction.AllErrors);

    /// <summary>Sees to the errors that have a <see cref="ReasonOf"/>. The way back to the lobby waits until an error has been read.</summary>
    internal static bool TellReason(string error)
    {
        if (ReasonOf(error) is not { } reason)
            return false;
        PopupMessageManager.PopupMessage("Word/Error", reason, "Word/Ok", mode: UIDialogGeneric.Mode.Error);
        return true;
    }

    /// <summary>What every kind of battle answers its entry with.</summary>
    internal static MetaDungeonEnterResponse? ReadEntry(Dictionary<string, object?>? reply, int usualAccuracy)
    {
        Reply.UpdatePlayer(reply);
        return reply == null ? null : new()
        {
            dungeonData = Reply.Record<SimpleDungeonData>(reply, "dungeonData"),
            boardSeed = (int)(Reply.Number(reply, "boardSeed") ?? 0),
            gameSeed = (int)(Reply.Number(reply, "gameSeed") ?? 0),
            aiSeed = (int)(Reply.Number(reply, "aiSeed") ?? 0),
            targetMmr = (uint)(Reply.Number(reply, "targetMmr") ?? 0),
            matchAcc = (int)(Reply.Number(reply, "matchAcc") ?? usualAccuracy),
            targetPlayerInfo = Reply.Record<TargetPlayerInfo>(reply, "targetPlayerInfo"),
        };
    }

    static string?[] GetUnitIds(int teamIndex) => [.. BattleUnitsManager.instance.GetAllUnitIds(teamIndex, true, BattleUnitsManager.GetMaxBattleUnitCount())];

    static void GetHistory<T>(string action, Dictionary<string, object?> keys, string historyKey, HistoryCallback<T>? done) where T : class =>
        ServerAction.Send(Arena, action, keys, (error, reply) => done?.Invoke(error, Reply.Record<T>(reply, historyKey),
            Reply.Record<List<PvPTargetStatus>>(reply, "pvpTargetStatus"), Reply.Record<Dictionary<string, DbGuildSimple>>(reply, "playerUidToDbGuildSimple")));

    static void Find(string action, Dictionary<string, object?> keys, Action<string?, dbDungeonAccess?, TargetPlayerInfo?>? done,
        Predicate<string>? isOwnError = null)
    {
        keys["deviceUUID"] = Device.Id;
        ServerAction.Send(Matchmake, action, keys, (error, reply) =>
        {
            Reply.UpdatePlayer(reply);
            var found = Reply.Record<dbDungeonAccess>(reply, "dungeonAccessData");
            // A search settles a battle that was left, and that costs trophies.
            if (found?.json.targetDesc is { } stakes && stakes.mmrPlayer != CurrentPlayer.trophies)
                PvPManager.instance?.SetDirty();
            done?.Invoke(error, found, Reply.Record<TargetPlayerInfo>(reply, "targetInfo"));
        }, isOwnError ?? TellReason);
    }
}
