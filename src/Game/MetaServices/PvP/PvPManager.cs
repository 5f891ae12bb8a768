using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.SocketIO;
using Orvane.SocketIO.DataUpdates;
using Orvane.Util;
using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona.PvP;

/// <summary>
/// Where the player stands in the arena: season, trophies, shield, and the attacks not yet seen. It asks the server again
/// whenever one of them may have changed, but never during a battle.
/// </summary>
public sealed partial class PvPManager : MetaSubManager
{
    public delegate void DefendUpdateDelegate(PvPDefendHistory history);
    public delegate void PvPDataUpdated();

    public const string PlayerPrefs_Key_SeasonId = "LastKnownPvpSeasonId";
    public const string PlayerPrefs_Key_ArenaTier = "LastKnownPvpArenaTier";

    const string Calls = "DEFAULT";
    const double LongPauseSeconds = 300;

    readonly GrowingPause seasonPause = new(5, 600);
    ArenaData? m_curSeasonData;
    string? curSeasonText;
    int playerMmr_;
    int playerHighestMmr_;
    DateTimeOffset shieldExpireAt_;
    bool m_lastKnownSeasonStatus, isDeaf;
    GameStateManager? states;
    DataUpdatesSubWorker? pushes;

    /// <summary>The battle calls it when the server has counted a victory.</summary>
    public Action<PvPResult>? onWinGame;

    public event DefendUpdateDelegate? onDefendUpdated;
    public event PvPDataUpdated? onPvPDataUpdated;

    public static PvPManager? instance => MetaManager.instance?.GetSubManager<PvPManager>();

    /// <summary>The season that this device last saw the player in, and the arena in which it first did.</summary>
    public int lastKnownSeasonId { get; private set; } = -1;
    public int lastKnownArenaTier { get; private set; } = -1;

    static GameState? State => GameStateManager.instance?.GetGameState();

    static PvPPlayerDataObject? Counters => CurrentPlayer.data?.pvpPlayerDataObject;

    bool IsSeasonActive => m_curSeasonData?.IsActive(ServerTime.Now) ?? false;

    public bool IsLoaded() => m_curSeasonData != null;
    public ArenaData? GetCurSeasonData() => m_curSeasonData;

    /// <summary>The player's trophies; those of the lessons, until there are real ones.</summary>
    public int GetMmr() => playerMmr_ < 1 && Counters is { tutorialMMR: > 0 } counters ? counters.tutorialMMR : playerMmr_;

    public int GetHighestMmr() => playerHighestMmr_;
    public ArenaTier? GetArenaTier() => GetArenaTier(GetMmr());
    public ArenaTier? GetArenaTier(int mmr) => m_curSeasonData?.GetArenaTierByTrophy(mmr);
    public int GetArenaLevel() => GetArenaTier()?.tier ?? 1;
    public bool IsUnitUnlocked(StarUnitData template, int tier) => m_curSeasonData?.IsUnitUnlockedAtTier(template, tier) ?? false;
    public TimeSpan GetShieldTimeLeft() => shieldExpireAt_ < ServerTime.Now ? TimeSpan.Zero : shieldExpireAt_ - ServerTime.Now;

    /// <summary>Each attack from under a shield costs more of it.</summary>
    public int GetSecShieldReducedIfAttack() => MetaSettingsData.Settings.shieldAtkSecLost is { Count: > 0 } costs
        ? costs[Math.Clamp(Counters?.shieldAtkTimes ?? 0, 0, costs.Count - 1)] : 0;

    public override void OnApplicationResume()
    {
        if (FrameLoop.SecondsAway >= LongPauseSeconds)
            SetDirty();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Follow(null, null);
        (CurrentPlayer.season, CurrentPlayer.trophies) = (null, 0);
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        // There is always a season: without a running one the server is asked until it names it.
        if (!(IsSeasonActive && m_lastKnownSeasonStatus) && seasonPause.IsOver)
            SetDirty();
        if (!IsInit() || State != GameState.Main)
            return;
        if (IsLoaded())
            ArenaPromotionDialogDisplay.Execute();
        OfferDefendHistory();
    }

    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && State != GameState.Battle;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        Follow(GameStateManager.instance, DataUpdatesSubWorker.GetInstance());
        int timesBefore = timesSetDirty;
        NumApiCallsInc(Calls);
        PvPRestAPI.List((error, reply) =>
        {
            NumApiCallsDec(Calls, 1);
            bool isOutOfDate = error == null && timesSetDirty != timesBefore;
            if (error == null)
                TakeList(reply);
            if (error == null && IsSeasonActive)
                seasonPause.Reset();
            else
                seasonPause.Begin();
            base.OnInit(metaManager, playerData);
            RememberSeason();
            // What was pushed while the list was on its way may be missing from it.
            if (isOutOfDate)
                SetDirty();
            if (error == null)
                onPvPDataUpdated?.Invoke();
        });
    }

    protected override void OnPlayerDataChanged(PlayerData? playerData)
    {
        base.OnPlayerDataChanged(playerData);
        CurrentPlayer.trophies = GetMmr();
    }

    /// <summary>What the answer leaves out stays as it was.</summary>
    void TakeList(Dictionary<string, object?>? reply)
    {
        if (Reply.Text(reply, "curSeasonData") is { } text && text != curSeasonText && Reply.Record<ArenaData>(reply, "curSeasonData") is { } season)
            (m_curSeasonData, curSeasonText) = (season, text);
        m_lastKnownSeasonStatus = IsSeasonActive;
        playerMmr_ = (int)(Reply.Number(reply, "mmr") ?? playerMmr_);
        playerHighestMmr_ = (int)(Reply.Number(reply, "highestMmr") ?? playerHighestMmr_);
        if (Reply.Text(reply, "shieldExpireAt") is { } time)
            shieldExpireAt_ = TimeUtil.ParseTime(time) ?? shieldExpireAt_;
        (CurrentPlayer.season, CurrentPlayer.trophies) = (m_curSeasonData, GetMmr());
        Reply.UpdatePlayer(reply);
        if (Reply.Record<PvPDefendHistory>(reply, "defenderHistory") is not { } attacks)
            return;
        m_defendHistory = attacks;
        onDefendUpdated?.Invoke(attacks);
    }

    void RememberSeason()
    {
        lastKnownSeasonId = OrvPlayerPrefsUtil.GetInt(PlayerPrefs_Key_SeasonId);
        if (m_curSeasonData == null)
            return;
        if (lastKnownSeasonId == m_curSeasonData.seasonId)
        {
            lastKnownArenaTier = OrvPlayerPrefsUtil.GetInt(PlayerPrefs_Key_ArenaTier, 1);
            return;
        }
        (lastKnownSeasonId, lastKnownArenaTier) = (m_curSeasonData.seasonId, GetArenaTier(playerHighestMmr_)?.tier ?? 1);
        OrvPlayerPrefsUtil.SetInt(PlayerPrefs_Key_SeasonId, lastKnownSeasonId);
        OrvPlayerPrefsUtil.SetInt(PlayerPrefs_Key_ArenaTier, lastKnownArenaTier);
    }

    void Follow(GameStateManager? newStates, DataUpdatesSubWorker? newPushes)
    {
        states?.onGameStateChanged -= OnGameStateChanged;
        pushes?.onPvPUpdated -= OnPvPUpdated;
        pushes?.onConnectionStatusChanged -= OnConnectionChanged;
        (states, pushes) = (newStates, newPushes);
        states?.onGameStateChanged += OnGameStateChanged;
        pushes?.onPvPUpdated += OnPvPUpdated;
        pushes?.onConnectionStatusChanged += OnConnectionChanged;
    }

    /// <summary>Hints are not kept for whoever cannot hear them, and attacks come just when the player has been away.</summary>
    void OnConnectionChanged()
    {
        bool wasDeaf = isDeaf;
        isDeaf = MetaManager.instance?.GetSubManager<SocketIOSubManager>()?.IsConnected() != true;
        if (wasDeaf && !isDeaf)
            OnPvPUpdated();
    }

    void OnGameStateChanged(GameState old, GameState state) => OnPvPUpdated();

    /// <summary>Outside the lobby there is no hurry: coming back to it asks anyway.</summary>
    void OnPvPUpdated()
    {
        if (State == GameState.Main)
            SetDirty();
    }
}
