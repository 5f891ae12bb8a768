/*
 * Keeps the player's ranked group and its season in step with the server. OnInit fetches both
 * through ServerList, and base.OnInit runs only after an answer without an error. SetDirty is
 * called when the season is over, either on entering the main state or while in it, and after a
 * long absence. The checks for a battle or the main state read the manager that OnStart hands to
 * Follow.
 */
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;
using Orvane.Zarkona.Leaderboard;

namespace Orvane.Leaderboard;

/// <summary>The player's group of this season. Battles bring it up to date; it is listed anew when the season ends, and after a long pause.</summary>
public sealed class DynamicLeaderboardSubManager : MetaSubManager
{
    const string Calls = "ServerList";
    const double LongPauseSeconds = 300;

    /// <summary>
    /// Begun after a failed call or a season that is already over, reset by a current one.
    /// IsReadyToInit and OnUpdateFourFPS both wait for it, which spaces the attempts out.
    /// </summary>
    readonly GrowingPause listPause = new(1, 30);
    double m_listTime;
    GameStateManager? states;

    /// <summary>Outlives answers that leave it out.</summary>
    public OrvLeaderboardSeasonDataClient? seasonsLeaderboardClientData;

    public static DynamicLeaderboardSubManager? instance => MetaManager.instance?.GetSubManager<DynamicLeaderboardSubManager>();

    public DynamicLeaderboardInfo? seasonsDynamicLeaderboardInfo { get; private set; }

    /// <summary>Differs when the player is in another group or on another rank.</summary>
    public static int GetDynamicLeaderboardHashSeasons(DynamicLeaderboardInfo? info) =>
        info == null ? 7 : unchecked(17 * (int)(info.dbLeaderboardGrp?.leaderboardId ?? 0) + info.GetMyRank() + 1309);

    public int GetDynamicLeaderboardHashSeasons() => GetDynamicLeaderboardHashSeasons(seasonsDynamicLeaderboardInfo);

    public bool IsReadyToInit() => IsReadyToInit(MetaManager.instance!, CurrentPlayer.data);

    public void UpdateSeasonsDynamicLeaderboardInfo(DynamicLeaderboardInfo? info)
    {
        // Until IsInit is true the record is dropped and listeners hear nothing; after that even a
        // null replaces the group.
        if (!IsInit())
            return;
        seasonsDynamicLeaderboardInfo = info;
        onInitialized?.Invoke();
    }

    public void ServerList(Action<bool>? doneCallback)
    {
        NumApiCallsInc(Calls);
        ServerAction.Send("Leaderboard", "dynamicLeaderboardList", new() { ["seasonsDataHash"] = seasonsLeaderboardClientData?.hash }, (error, reply) =>
        {
            NumApiCallsDec(Calls, 1);
            if (error == null)
            {
                Reply.UpdatePlayer(reply);
                // A reply without a group clears it, unlike one without a season, which keeps the
                // season already held.
                seasonsDynamicLeaderboardInfo = Reply.Record<DynamicLeaderboardInfo>(reply, "dynamicLeaderboardInfo");
                seasonsLeaderboardClientData = Reply.Record<OrvLeaderboardSeasonDataClient>(reply, "seasonsLeaderboardData") ?? seasonsLeaderboardClientData;
                m_listTime = Time.Real;
            }
            doneCallback?.Invoke(error == null);
        });
    }

    public void OnGameStateChanged(GameState oldGameState, GameState newGameState)
    {
        // True for a season that is over and also when none is known; OnUpdateFourFPS acts only on
        // the first.
        if (newGameState == GameState.Main && seasonsLeaderboardClientData?.IsExpired() != false)
            SetDirty();
    }

    public override void OnStart() => Follow(GameStateManager.instance);

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (states?.GetGameState() == GameState.Main && seasonsLeaderboardClientData?.IsExpired() == true && listPause.IsOver)
            SetDirty();
    }

    public override void OnApplicationResume()
    {
        // The longer time counts: 200 seconds away with a list 400 seconds old is enough.
        if (Math.Max(Time.Real - m_listTime, FrameLoop.SecondsAway) > LongPauseSeconds)
            SetDirty();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Follow(null);
    }

    // Never in a battle, which goes on without the server.
    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && listPause.IsOver && states?.GetGameState() != GameState.Battle
        && playerData!.tutorialState?.IsBasicTutorialDone() == true;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData) => ServerList(isListed =>
    {
        // The game's clock may be a moment ahead of the server's, which then still names the old season.
        if (isListed && seasonsLeaderboardClientData?.IsExpired() != true)
            listPause.Reset();
        else
            listPause.Begin();
        // A season that is still over gets here too; OnUpdateFourFPS then asks again once the
        // pause ends.
        if (isListed)
            base.OnInit(metaManager, playerData);
    });

    /// <summary>
    /// Letting go of the old manager first keeps a repeated call from hearing each change twice;
    /// null only lets go.
    /// </summary>
    void Follow(GameStateManager? manager)
    {
        states?.onGameStateChanged -= OnGameStateChanged;
        states = manager;
        states?.onGameStateChanged += OnGameStateChanged;
    }
}
