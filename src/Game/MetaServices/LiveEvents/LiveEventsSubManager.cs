using Orvane.Engine;
using Orvane.Leaderboard;
using Orvane.Loot;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Leaderboard;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>
/// The present live event, running or ended, and where the player stands in it. Every change that screens show comes to
/// them as one <see cref="MetaSubManager.onInitialized"/> at the next tick in the lobby.
/// </summary>
public sealed partial class LiveEventsSubManager : MetaSubManager
{
    const double FreshSeconds = 300, PollSeconds = 600, SummaryDelay = 1.5;

    /// <summary>Outlives answers that leave it out.</summary>
    public OrvLiveEventSeasonDataClient? liveEventSeasonsDataClient;
    public DateTimeOffset? nextEventStart;
    /// <summary>From 0.</summary>
    public int leagueTier;

    /// <summary>How the player last saw the event, for every watcher.</summary>
    internal readonly EventSighting sighting =
        new(LiveEventsNewAlertWatcher.LAST_KNOWN_SEASONID_KEY, LiveEventsNewAlertWatcher.LAST_KNOWN_RANK, LiveEventsNewAlertWatcher.LAST_VIEW_TIME);

    readonly GrowingPause listPause = new(1, 30);
    readonly EventPointText pointText = new();
    double? m_nextListTime, m_nextListNextTime, m_nextSummaryListTime;
    bool? m_isSeasonExpiredTracker;
    bool isFireOnInitialized;

    public static LiveEventsSubManager? instance => MetaManager.instance?.GetSubManager<LiveEventsSubManager>();

    /// <summary>None until the player's first point.</summary>
    public DynamicLeaderboardInfo? liveEventDynamicLeaderboard { get; set => (field, summary) = (value, null); }

    /// <summary>Newer than the board, when there is one.</summary>
    public LeaderboardSummary? summary
    {
        get;
        set
        {
            field = value;
            isFireOnInitialized |= IsInit();
        }
    }

    bool HasNextBegun => nextEventStart < ServerTime.Now;

    public static short GetLiveEventsUnlockLvl() =>
        CurrentPlayer.PickAbove(MetaSettingsData.Settings.liveEventsUnlockLvls, MetaSettingsData.Settings.liveEventsUnlockMinUid);

    public bool IsLiveEventsUnlocked() => CurrentPlayer.data?.teamLvl >= GetLiveEventsUnlockLvl();

    public bool IsEventActive() => liveEventSeasonsDataClient?.leaderboardSeasonDataClient?.end > ServerTime.Now;

    public bool IsCurrentEventEnded() => !IsEventActive();

    public bool IsReadyToInit() => IsReadyToInit(MetaManager.instance!, CurrentPlayer.data);

    /// <summary>0 for none.</summary>
    public uint GetLeaderboardRank() => summary?.playerRank ?? liveEventDynamicLeaderboard?.GetMyRank() ?? 0;

    public uint GetLeaderboardTotalPlayers() => summary?.totalPlayers ?? (uint)(liveEventDynamicLeaderboard?.leaderboardEntries?.Length ?? 0);

    public OrvLeaderboardTierClient? GetTierData() =>
        liveEventSeasonsDataClient?.leaderboardSeasonDataClient?.GetTierData(liveEventDynamicLeaderboard?.dbLeaderboardGrp?.tier ?? (uint)leagueTier);

    public LootData.Chest[]? GetRewardsByRank(uint rank) => rank == 0 ? null : GetTierData()?.GetRankData(rank)?.rewards;

    public bool IsCanClaimRewards() => IsInit() && liveEventSeasonsDataClient is { } season && season.IsExpired()
        && liveEventDynamicLeaderboard is { isRewardsClaimed: false } board && board.GetSeasonId() == season.GetSeasonId();

    public int GetDynamicLeaderboardHashSeasons() => DynamicLeaderboardSubManager.GetDynamicLeaderboardHashSeasons(liveEventDynamicLeaderboard);

    /// <summary>At once while the last list is fresh; after a failure the callback gets none.</summary>
    public void GetLiveEventInfoAsync(Action<OrvLiveEventSeasonDataClient?, DynamicLeaderboardInfo?>? doneCallback)
    {
        void Answer(bool isListed) => doneCallback?.Invoke(isListed ? liveEventSeasonsDataClient : null, isListed ? liveEventDynamicLeaderboard : null);

        if (Time.Real <= m_nextListTime)
            Answer(true);
        else
            ServerList(Answer);
    }

    /// <summary>Takes an event that has begun during a battle, whose result has brought it.</summary>
    public void TakeSeason(OrvLiveEventSeasonDataClient season)
    {
        liveEventSeasonsDataClient = season;
        UpdatePointTextAsset();
    }

    /// <summary>Takes the board that a battle's result has brought.</summary>
    public void UpdateLiveEventDynamicLeaderboardInfo(DynamicLeaderboardInfo? info)
    {
        if (IsInit())
            (liveEventDynamicLeaderboard, m_nextSummaryListTime, m_nextListTime) = (info, null, Time.Real + FreshSeconds);
    }

    /// <summary>Points have come in; more of them in the next moment cost no further call.</summary>
    public void SetSummaryDirty()
    {
        if (m_nextSummaryListTime == null)
            (m_nextSummaryListTime, m_nextListTime) = (Time.Real + SummaryDelay, null);
    }

    public void OnLootGrantReport(LootReport[]? lootReports)
    {
        if (Array.Exists(lootReports ?? [], static report => report.originalChest?.specType == SpecType.EVENT_POINTS))
            SetSummaryDirty();
    }

    /// <summary>Lets every text show the point of this event.</summary>
    public void UpdatePointTextAsset() => pointText.Show(liveEventSeasonsDataClient?.pointTextSpriteAsset);

    public void UnloadPointTextAsset() => pointText.Show(null);

    public override void OnStart()
    {
        LootData.eventPointSprite = static () => instance?.liveEventSeasonsDataClient?.spriteEventPoint is { } point ? new(point) : null;
        ListenToLoot();
    }

    public override void OnDisable() => UnloadPointTextAsset();

    public override void OnDestroy()
    {
        base.OnDestroy();
        UnloadPointTextAsset();
        StopListeningToScreens();
        LootGainManager.instance?.onLootReportRecieved -= OnLootGrantReport;
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (!IsInit() || GameStateManager.instance?.GetGameState() != GameState.Main)
            return;
        if (isFireOnInitialized)
        {
            isFireOnInitialized = false;
            onInitialized?.Invoke();
        }
        bool? isExpired = liveEventSeasonsDataClient?.IsExpired();
        bool hasEnded = m_isSeasonExpiredTracker != null && isExpired != m_isSeasonExpiredTracker;
        m_isSeasonExpiredTracker = isExpired;
        if (hasEnded || HasNextBegun && listPause.IsOver)
            SetDirty();
        else if (!HasOngoingApi())
            AskWhatIsDue();
    }

    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) => base.IsReadyToInit(metaManager, playerData) && listPause.IsOver;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        ListenToLoot();
        ListenToScreens();
        ServerList(isListed =>
        {
            // The game's clock may be a moment ahead of the server's, for which the next event has not begun then.
            if (isListed && !HasNextBegun)
                listPause.Reset();
            else
                listPause.Begin();
            if (isListed)
                base.OnInit(metaManager, playerData);
        });
    }

    void AskWhatIsDue()
    {
        if (m_nextSummaryListTime <= Time.Real)
        {
            m_nextSummaryListTime = null;
            ServerSummaryList(static isListed => OrvDebug.Log($"[LiveEventsSubManager].OnUpdateFourFPS ServerSummaryList isSuccess: {isListed}"));
        }
        else if (m_nextListNextTime <= Time.Real)
        {
            m_nextListNextTime = Time.Real + PollSeconds;
            ServerListNextEventAt(static isListed => OrvDebug.Log($"[LiveEventsSubManager].OnUpdateFourFPS ServerListNextEventAt isSuccess: {isListed}"));
        }
    }

    void ListenToLoot()
    {
        LootGainManager.instance?.onLootReportRecieved -= OnLootGrantReport;
        LootGainManager.instance?.onLootReportRecieved += OnLootGrantReport;
    }
}
