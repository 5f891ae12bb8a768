using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.View;
using Result = Orvane.Zarkona.MatchCombat.GameEventGameEnd.Result;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The three ways out of a battle (its end, a forfeit, its time running out), the report to the server, and the way back to the lobby.</summary>
public sealed partial class MatchCombatGameManager
{
    /// <summary>Asks for the messages that make no sense once the battle is over.</summary>
    public const string RequesterId = nameof(MatchCombatGameManager);

    const string EndLock = "MatchCombatGameManager.EndGameForPlayer";

    EndGameView? endGameView;
    string? dungeonAccessToken;
    DateTimeOffset? gameExpiresAt;
    bool hasShownExpireSoonDialog, hasShownExpiredDialog;

    /// <summary>From the set-up until the result goes to the server, which happens once.</summary>
    public bool IsBattleOn { get; private set; }

    public void OnGameEnd(GameEventGameEnd gameEnd)
    {
        PlayerOf(Game.GetCurrentBoardTurn())?.SetTurnEnd();
        gameView.OnGameEnd(gameEnd);
    }

    public void OnGameEndDisplayDone(Result result, int playerKills, int enemyKills)
    {
        if (dungeonAccessToken != null)
            EndGameForPlayer(result, playerKills, enemyKills, isAbandoned: false, showEndGameScreen: true);
    }

    /// <summary>A battle that the rules have decided already keeps its result, although its last blows may still be playing.</summary>
    public void ForceAbandonGame(Result endResult, bool showEndGameScreen, bool isAbandon)
    {
        if (dungeonAccessToken == null || !IsBattleOn)
            return;
        bool isDecided = Game.IsGameOver();
        EndGameForPlayer(isDecided ? Game.gameEndResult : endResult, Game.TopSideTeam.GetDeadUnitsCount(), Game.BottomSideTeam.GetDeadUnitsCount(),
            isAbandon && !isDecided, showEndGameScreen || isDecided);
    }

    public void TutorialForceQuitGame(Result? endGameResult)
    {
        if (endGameResult is { } result)
            ForceAbandonGame(result, showEndGameScreen: false, isAbandon: result == Result.TopSideWin);
        else
            UnloadAndQuitToMain();
    }

    public void EndGameForPlayer(Result result, int playerKills, int enemyKills, bool isAbandoned, bool showEndGameScreen)
    {
        if (!IsBattleOn)
            return;
        StopBattle();
        PopupMessageManager.CloseDialogsByRequestIdPrefix(RequesterId);
        CloseGameMenu();
        bool hasScreen = showEndGameScreen && ShowEndScreen(result, playerKills, enemyKills);
        if (!hasScreen)
            MetaManager.LoadingStart(EndLock);
        var stats = GenerateEndOfGameStats(Game.BottomSideTeam, playerKills);
        MetaDungeonManager.instance!.ServerCompleteDungeon(dungeonAccessToken, result != Result.TopSideWin, isAbandoned, stats, (_, reply) =>
        {
            // Without a reply the player has been told, and the game starts over.
            if (reply != null && this != null)
                OnBattleCompleted(reply, hasScreen);
            if (!hasScreen)
                MetaManager.LoadingEnd(EndLock);
        });
    }

    public GameStatsManager GenerateEndOfGameStats(Team playerTeam, int numKills) => new()
    {
        numKills = numKills,
        numKilled = playerTeam.GetDeadUnitsCount(),
        playerActions = playerActions,
        gameStatsTracker = Game.GetFinalStatsTracker(),
    };

    /// <summary>A change of rank is shown when the player is back in the lobby.</summary>
    public static void CheckAndRequestLeaderboardRankChangeDisplay(DynamicLeaderboardInfo leaderboardInfo, OrvLeaderboardTierClient? tierInfo)
    {
        var (before, now) = (leaderboardInfo.playerStartRank, (short)leaderboardInfo.GetMyRank());
        if (before >= 1 && now != before)
            DeepLinkManager.instance?.InsertDeepLink(new DeepLinkGeneric("leaderboarRankChange", false,
                () => UIOverlayManager.instance?.OpenLeaderboardRankChangeView(leaderboardInfo, before, now, tierInfo),
                new DeepLinkConditionGameStateAll(), priority: 150));
    }

    public void UnloadAndQuitToMain()
    {
        UnloadBattle();
        dungeonAccessToken = null;
        GameStateManager.instance?.SetGameState(GameState.Main, true);
        AudioManagerCore.BackToTown();
    }

    /// <summary>Who closes the window while the last blows are still playing has won all the same.</summary>
    protected override void OnApplicationQuit()
    {
        if (IsBattleOn && Game.IsGameOver())
            ForceAbandonGame(Game.gameEndResult, showEndGameScreen: true, isAbandon: false);
    }

    bool ShowEndScreen(Result result, int playerKills, int enemyKills)
    {
        endGameView = endGameViewPrefab?.Instantiate<EndGameView>(gameView.endGameViewParent);
        endGameView?.Initialize(gameView, targetPlayerInfo, result, playerKills, enemyKills, UnloadAndQuitToMain);
        return endGameView != null;
    }

    void OnBattleCompleted(MetaDungeonCompleteResponse reply, bool hasScreen)
    {
        BugsnagCombatLogs.instance.ClearLogs();
        SaveController.instance?.ClearSaveGame();
        var loot = (reply.lootsGranted ?? []).ToLookup(IsShownAtOnce);
        if (endGameView != null)
            endGameView.UpdateWithServerResponse([.. loot[true]], reply.zarkonaChestId, reply.chestSlotGranted, reply.pvpResult,
                reply.liveEventLeaderboardInfo?.pointsReport, reply.battlePassPointsReport);
        MetaDungeonManager.instance?.OnDungeonEnd();
        var events = LiveEventsSubManager.instance;
        if (reply.liveEventLeaderboardInfo is { } eventGroup)
            CheckAndRequestLeaderboardRankChangeDisplay(eventGroup, events?.GetTierData());
        else if (reply.dynamicLeaderboardInfo is { } seasonGroup && events?.IsLiveEventsUnlocked() != true)
            CheckAndRequestLeaderboardRankChangeDisplay(seasonGroup, null);
        if (loot.Contains(false))
            DeepLinkManager.instance?.InsertDeepLink(new DeepLinkGeneric("BattlePassRewardsGain", false,
                () => LootGainManager.instance?.PlayLootGain(loot[false]), new DeepLinkConditionGameStateAll(), priority: 150));
        try
        {
            Game.OnGameEndServer?.Invoke();
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
        if (reply.pvpResult is { isVictory: true } victory)
            PvPManager.instance?.onWinGame?.Invoke(victory);
        if (!hasScreen)
            UnloadAndQuitToMain();
    }

    static bool IsShownAtOnce(LootData.Chest loot) => loot.specType is not (SpecType.BATTLE_PASS_POINTS or SpecType.GOLD_BANK);

    /// <summary>No more turns, moves or notices. What the views have begun plays on.</summary>
    void StopBattle()
    {
        IsBattleOn = false;
        StopTasks();
        gameView.EndStartOfGame();
        foreach (var player in (IPlayer?[])[TopSidePlayer, BottomSidePlayer])
        {
            player?.SetTurnEnd();
            player?.OnDestroy();
        }
    }

    void UnloadBattle()
    {
        StopBattle();
        boardView.ResetView();
        gameView.Unload();
        aiPlayerView.Unload();
        gameAudio.Unload();
        if (endGameView != null)
            endGameView.Dismiss();
    }

    void CheckExpiry()
    {
        if (Game.IsGameOver() || gameExpiresAt is not { } expiry)
            return;
        int notice = MetaSettingsData.Settings.gameTimeoutClientNoticeSeconds;
        var left = expiry - ServerTime.Now;
        if (!hasShownExpiredDialog && left < TimeSpan.Zero)
        {
            // A warning that comes too late would only stand in the way.
            hasShownExpiredDialog = hasShownExpireSoonDialog = true;
            ShowExpired();
        }
        else if (!hasShownExpireSoonDialog && left.TotalSeconds < notice)
        {
            hasShownExpireSoonDialog = true;
            PopupMessageManager.PopupMessage("MatchCombat/ExpireSoon", new StringParamLoc("MatchCombat/ExpiresIn", [notice / 60]), "Word/Ok",
                requesterId: RequesterId);
        }
    }

    /// <summary>However it is closed: the server would take no result any more.</summary>
    void ShowExpired() => PopupMessageManager.PopupMessage("MatchCombat/Expired", "MatchCombat/ExpiredDesc", "Word/Ok", isRejectOnClose: false,
        closedCallback: () => ForceAbandonGame(Result.TopSideWin, showEndGameScreen: true, isAbandon: true));
}
