using Orvane;
using Orvane.Engine;
using Orvane.Loot;
using Orvane.Zarkona;
using Orvane.Zarkona.PvP;

public sealed partial class AccountManager
{
    const string BattleLock = "ACCOUNT_DUNGEON_HANDSHAKE";

    /// <summary>Fetches the player's record again, and calls back in any case.</summary>
    public void UpdatePlayerData(Action? doneCallback) =>
        OrvRestAPI.InvokeRestAPI("ReadOnlyPlayerData", new() { ["accountID"] = OrvAuthService.instance?.GetCurAccountID() }, (error, reply) =>
        {
            if (OrvRestAPI.IsValidErr(error))
                OrvRestAPI.HandleTypicalErrors(error);
            else if (Reply.Text(reply, "playerData") is { } data)
                ReplacePlayerData(data);
            doneCallback?.Invoke();
        }, mode: OrvRestAPI.Mode.Queue);

    /// <summary>Fetches the player's record for somebody who cannot go on without it: the player may try as often as it takes.</summary>
    public void LoadPlayerDataForErrorHandlers(Action? doneCallback) => RequestPlayerData((error, reply) =>
    {
        if (OrvRestAPI.IsValidErr(error))
        {
            void Again() => LoadPlayerDataForErrorHandlers(doneCallback);
            PopupMessageManager.PopupMessage("", "Error/CannotLoadPlayer", "Word/Retry", acceptedCallback: Again, rejectedCallback: Again,
                isRejectOnClose: true, mode: UIDialogGeneric.Mode.Error);
        }
        else if (Reply.Text(reply, "playerData") is not { } data || ReplacePlayerData(data))
        {
            doneCallback?.Invoke();
        }
    });

    /// <summary>Fetches the player's record for a task to wait for, even before the version check.</summary>
    public FrameTask? StartLoadPlayerDataCr(Action? doneCallback) =>
        OrvRestAPI.RestAPICoroutineParallel("GetPlayerData", new() { ["playerID"] = OrvAuthService.instance?.GetCurAccountID() }, (_, reply) =>
        {
            if (Reply.Text(reply, "playerData") is { } data)
                ReplacePlayerData(data);
            OnAccountLoaded();
            doneCallback?.Invoke();
        });

    /// <summary>
    /// Enters a battle that the token grants. The callback gets none when the server refused and the player has been told;
    /// it does not run for an entry that is asked for while another is under way.
    /// </summary>
    public void EnterGame(string dungeonAccessToken, int teamIndex, Action<MetaDungeonEnterResponse?>? onDone)
    {
        if (BeginHandshake())
            PvPRestAPI.EnterGame(dungeonAccessToken, teamIndex, response => EndHandshake(response, dungeonAccessToken, onDone));
    }

    /// <summary>The same against somebody who attacked before; the access token comes with the answer.</summary>
    public void EnterRevengeGame(ulong historyId, int teamIndex, Action<MetaDungeonEnterResponse?>? onDone)
    {
        if (BeginHandshake())
            PvPRestAPI.EnterRevengeGame(historyId, teamIndex, (response, token) => EndHandshake(response, token, onDone));
    }

    /// <summary>The callback gets an error, or none when the player has the new name.</summary>
    public void NameChange(string newName, Action<string?>? doneCallback) =>
        OrvRestAPI.InvokeRestAPI("NameChange", new() { ["newName"] = newName }, (error, reply) =>
        {
            if (!OrvRestAPI.IsValidErr(error))
                Reply.UpdatePlayer(reply);
            doneCallback?.Invoke(error);
        }, mode: OrvRestAPI.Mode.Queue);

    /// <summary>Claims what a season of the arena has earned. The callback gets an error, or the player before the claim and what was granted.</summary>
    public void RequestClaimRewards(int seasonId, int tier, int subTier, Action<string?, PlayerData?, LootReport[]?>? doneCallback) =>
        ServerAction.Send("Inventory", "ClaimArenaRewards", new() { ["seasonId"] = seasonId, ["tier"] = tier, ["subTier"] = subTier }, (error, reply) =>
        {
            Reply.UpdatePlayer(reply);
            doneCallback?.Invoke(error, Reply.OriginalPlayer(reply), Reply.Loot(reply));
        }, ServerAction.AllErrors);

    /// <summary>False while another battle is being entered.</summary>
    bool BeginHandshake()
    {
        if (MetaManager.HasLock(BattleLock))
        {
            OrvDebug.LogWarning("[AccountMAnager].HasLocks " + BattleLock);
            return false;
        }
        onLoadingStart?.Invoke();
        MetaManager.LoadingStart(BattleLock);
        return true;
    }

    /// <summary>Whatever the answer, the game must not stay locked.</summary>
    void EndHandshake(MetaDungeonEnterResponse? response, string token, Action<MetaDungeonEnterResponse?>? onDone)
    {
        try
        {
            if (response != null)
                MetaDungeonManager.instance?.SetDungeonAccessToken(token, MetaDungeonManager.OrvEventType.SEASONS);
            onDone?.Invoke(response);
        }
        finally
        {
            MetaManager.LoadingEnd(BattleLock);
            onLoadingEnd?.Invoke();
        }
    }
}
