/*
 * Reports a finished, lost or abandoned battle to the server and spreads the answer through the
 * game. ServerCompleteDungeon sends the outcome, and AbandonDungeon goes the same way as a defeat.
 * On success TakeResult builds the response and passes its parts to the managers before the caller
 * hears of it. On an error GiveUp asks for a restart, and the token and saved game are cleared on
 * the way. SkipDungeon is a separate call that names the battle by id.
 */
using Orvane.Engine;
using Orvane.Leaderboard;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona;

/// <summary>The way out of a battle: its moves go to the server, which says what they have earned.</summary>
public sealed partial class MetaDungeonManager
{
    /// <param name="isVictory">A tie counts as one.</param>
    /// <param name="doneCallback">Gets the result; or an error and none, when the player has been told and the game is about to start over.</param>
    public void ServerCompleteDungeon(string? token, bool isVictory, bool isAbandoned, GameStatsManager? gameStats,
        Action<string?, MetaDungeonCompleteResponse?>? doneCallback)
    {
        // Only a fingerprint goes to the log, since the token itself is the right to fight the
        // battle.
        OrvDebug.Log("Completing dungeon: " + CrashReporter.Fingerprint(token));
        OrvRestAPI.InvokeRestAPI("CompleteEvent", new()
        {
            ["dungeonAccessToken"] = token,
            ["gameStats"] = gameStats,
            ["isVictory"] = isVictory ? "true" : "false",
            ["isAbandoned"] = isAbandoned ? "true" : "false",
        }, (error, reply) =>
        {
            if (OrvRestAPI.IsValidErr(error))
            {
                // The callback follows at once and doesn't wait for the player to answer the
                // restart message.
                GiveUp(error);
                doneCallback?.Invoke(error, null);
                return;
            }
            // Must precede the callback, so that a caller who reads the player, leaderboards or
            // draft finds them updated.
            var result = TakeResult(reply);
            doneCallback?.Invoke(null, result);
        }, mode: OrvRestAPI.Mode.Queue, isUseFullSerializer: true);
    }

    /// <summary>Completes a battle as lost. The callback gets an error or none.</summary>
    /// <param name="isOnGameOver">It was lost in any case, and so does not count as left.</param>
    public void AbandonDungeon(string? token, bool isOnGameOver, GameStatsManager? gameStats, Action<string?>? successCallback) =>
        ServerCompleteDungeon(token, false, !isOnGameOver, gameStats, (error, _) => successCallback?.Invoke(error));

    public void SkipDungeon(string dungeonId, Action<string?>? doneCallback)
    {
        OrvDebug.Log("Skipping Dungeon: " + dungeonId);
        ServerAction.Change("SkipDungeon", null, new() { ["dungeonID"] = dungeonId }, doneCallback, isLoadingIcon: true);
    }

    static MetaDungeonCompleteResponse TakeResult(Dictionary<string, object?>? reply)
    {
        // Without a slot in the reply the result is -1, which can't be mistaken for slot 0.
        var result = new MetaDungeonCompleteResponse
        {
            lootsGranted = Reply.Record<LootData.Chest[]>(reply, "lootsGranted"),
            zarkonaChestId = Reply.Text(reply, "zkChestGranted"),
            chestSlotGranted = (int)(Reply.Number(reply, "chestSlotGranted") ?? -1),
            pvpResult = Reply.Record<PvPResult>(reply, "pvpResult"),
            dynamicLeaderboardInfo = Reply.Record<DynamicLeaderboardInfo>(reply, "dynamicLeaderboardInfo"),
            liveEventLeaderboardInfo = Reply.Record<DynamicLeaderboardInfo>(reply, "liveEventDynamicLeaderboardInfo"),
        };
        // A missing or empty list announces nothing.
        if (result.lootsGranted is { Length: > 0 } won)
            UI.MetaUI.LootGainManager.instance?.Announce(Array.ConvertAll(won, static item => new Orvane.Loot.LootReport { originalChest = item }));
        Reply.UpdatePlayer(reply);
        if (result.dynamicLeaderboardInfo is { } seasonGroup)
            DynamicLeaderboardSubManager.instance?.UpdateSeasonsDynamicLeaderboardInfo(seasonGroup);
        // A season in the reply is handed over first, so the group and quest progress below reach
        // a manager that already has it.
        if (Reply.Record<OrvLiveEventSeasonDataClient>(reply, "liveEventSeasonDataClient") is { } begun)
            LiveEventsSubManager.instance?.TakeSeason(begun);
        if (result.liveEventLeaderboardInfo is { } eventGroup)
            LiveEventsSubManager.instance?.UpdateLiveEventDynamicLeaderboardInfo(eventGroup);
        // Needs both numbers, neither negative: points 0 with index 0 is passed on, but points 30
        // with index -1, or with none, changes nothing.
        if ((Reply.Number(reply, "liveEventQuestPts"), Reply.Number(reply, "liveEventQuestIndex")) is ( >= 0 and var points, >= 0 and var index))
            LiveEventsSubManager.instance?.UpdateLiveEventQuestMilestone((int)points, (int)index);
        // Assigned inside the test, so the result carries the session as well as the draft
        // manager.
        if ((result.draftSessionInfo = Reply.Record<DraftMode.DraftModeSessionInfo>(reply, "sessionInfo")) is { } session)
            DraftMode.DraftModeSubManager.instance?.UpdateSessionInfo(session);
        // Only carried to the caller; no manager is told of it here.
        result.battlePassPointsReport = Reply.Record<BattlePass.OrvBattlePassPointsReport>(reply, "battlePassPointsReport");
        return result;
    }

    void GiveUp(string? error)
    {
        Log.Error("[MetaDungeonManager].ServerCompleteDungeon Error: " + error);
        MetaManager.AskToRestart("MatchCombat/ExpiredDesc", "Common/Quit", before: () =>
        {
            // Run before the restart: a token or saved game left behind would still point to the
            // battle that couldn't be completed.
            SetDungeonAccessToken(null, OrvEventType.SEASONS);
            SaveController.instance?.ClearSaveGame();
        });
    }
}
