using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.Zarkona.DraftMode;

/// <summary>
/// The present draft, running or ended, with the player's team and progress in it. The server keeps all rules: this
/// holds its last word, tells the next step from that, and asks again when a day or a draft begins or ends.
/// </summary>
public sealed partial class DraftModeSubManager : MetaSubManager
{
    const double PollSeconds = 600, LongPauseSeconds = 300;

    readonly GrowingPause listPause = new(1, 30);
    double lastNextDraftUpdate;
    bool lastKnownIsEventActive;

    public static DraftModeSubManager? instance => MetaManager.instance?.GetSubManager<DraftModeSubManager>();

    public OrvDraftModeDataClient? draftModeDataClient { get; private set; }
    public DraftModeSessionInfo? sessionInfo { get; private set; }
    public DraftModeTeamInfo? teamInfo { get; private set; }
    public DateTimeOffset? nextDraftAt { get; private set; }

    /// <summary>Until the end; none after it.</summary>
    public TimeSpan? TimeLeft => IsEventActive() ? draftModeDataClient!.end - ServerTime.Now : null;

    /// <summary>After the end, only to whoever has a win for it to pay.</summary>
    public bool IsPremiumOnSale => sessionInfo is not { isPremium: true } && (IsEventActive() || sessionInfo?.wins > 0);

    /// <summary>A draft or a day has begun that the records know nothing of.</summary>
    bool IsBehind => nextDraftAt <= ServerTime.Now || IsEventActive() && ServerTime.Now - sessionInfo?.lastKeysAt > TimeSpan.FromDays(1);

    DraftModeSessionInfo? Progress => draftModeDataClient == null ? null : sessionInfo;

    public bool IsEventActive() => draftModeDataClient?.end > ServerTime.Now;

    public bool IsDraftModeUnlocked() => CurrentPlayer.data?.teamLvl >= GetDraftModeUnlockTeamLevel();

    public int GetDraftModeUnlockTeamLevel() => MetaSettingsData.Settings.draftModeUnlockLvl;

    public DraftModeState GetDraftModeState() => teamInfo == null || Progress is not { } progress ? DraftModeState.None
        : IsEventActive() ? progress.GetNextStep(draftModeDataClient!, teamInfo) : DraftModeState.AllDone;

    public bool IsCanClaimRewards() => GetNextClaimIndex() >= 0;

    /// <summary>The win whose relic or level-up is due; -1 for none.</summary>
    public int GetNextRelicClaimIndex() => Progress is { } progress ? progress.GetWinAfter(progress.relicClaimIndex) : -1;

    /// <summary>The win whose reward is due on one track, bought or not; -1 for none.</summary>
    public int GetNextRewardClaimIndex(bool isPremium) => Progress is { } progress ? progress.GetWinAfter(progress.GetClaimIndex(isPremium)) : -1;

    /// <summary>The first win with a reward due on a track that the player has; -1 for none.</summary>
    public int GetNextClaimIndex() => Progress is not { } progress ? -1
        : progress.GetWinAfter(Math.Min(progress.freeClaimIndex, progress.GetClaimIndex(progress.isPremium)));

    /// <summary>A new day's keys count before the server has told of them.</summary>
    public int GetKeysLeft() => Progress is not { } progress ? 0
        : (ServerTime.Now - progress.lastKeysAt).Days < 1 ? progress.numKeysLeft : draftModeDataClient!.maxKeys;

    public bool IsCanRefreshKeys() => Progress is { } progress && GetKeysLeft() <= 0 && progress.wins < draftModeDataClient!.GetMaxWinsToday();

    public DateTimeOffset GetNextAvailableKeyTime() => Progress is not { } progress ? ServerTime.Now
        : progress.lastKeysAt.AddDays(Math.Max(1, Math.Ceiling((ServerTime.Now - progress.lastKeysAt).TotalDays)));

    public LootData.Chest? GetRefreshKeyCost() => draftModeDataClient?.refreshKeyCost;

    public BuffRelic? GetBuffRelicFromId(string? id) => BuffRelic.GetBuffRelic(id);

    /// <summary>Takes the progress that a battle's result has brought.</summary>
    public void UpdateSessionInfo(DraftModeSessionInfo? sessionInfo) => this.sessionInfo = sessionInfo;

    public override void OnApplicationResume()
    {
        if (FrameLoop.SecondsAway >= LongPauseSeconds)
            SetDirty();
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (!IsInit() || GameStateManager.instance?.GetGameState() != GameState.Main || HasOngoingApi())
            return;
        if (lastKnownIsEventActive != IsEventActive() || IsBehind && listPause.IsOver)
        {
            lastKnownIsEventActive = IsEventActive();
            SetDirty();
        }
        // While the next draft is due, a poll would only move its start out of sight.
        else if (!IsBehind && Time.Real - lastNextDraftUpdate >= PollSeconds)
        {
            lastNextDraftUpdate = Time.Real;
            ServerListNextDraftAt(null);
        }
    }

    /// <summary>Not during a battle, which needs no server and must not be stopped by a line that is down.</summary>
    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && GameStateManager.instance?.GetGameState() != GameState.Battle
        && playerData!.teamLvl >= LiveEventsSubManager.GetLiveEventsUnlockLvl() && listPause.IsOver;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData) => ServerList(isListed =>
    {
        // The game's clock may be a moment ahead of the server's.
        if (isListed && !IsBehind)
            listPause.Reset();
        else
            listPause.Begin();
        if (!isListed)
            return;
        (lastNextDraftUpdate, lastKnownIsEventActive) = (Time.Real, IsEventActive());
        base.OnInit(metaManager, playerData);
    });
}
