/*
 * Holds the running season and the player's record, and decides when to ask the server for them
 * again. OnInit fetches the full list, and the tick in OnUpdateFourFPS either marks the manager
 * dirty when the record no longer fits the season or sends a summary call that has come due. Loot
 * reports with points or gold schedule that summary. It also registers the season's point picture
 * as a text source and takes it out again when disabled or destroyed.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Loot;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Util;

namespace Orvane.Zarkona.BattlePass;

/// <summary>
/// The season's pass and how far the player has come in it. Screens hear of every new list and summary as <see cref="MetaSubManager.onInitialized"/>.
/// </summary>
public sealed partial class BattlePassSubManager : MetaSubManager
{
    /// <summary>Where texts find the season's point.</summary>
    public const string PointSheet = "BattlePass";
    const double SummaryDelay = 1.5;

    /// <summary>
    /// Spaces out full lists that bring no current record. OnInit begins or resets it, and both
    /// IsReadyToInit and OnUpdateFourFPS wait for it.
    /// </summary>
    readonly GrowingPause listPause = new(1, 600);
    InlineSpriteSheet? m_textAsset;
    /// <summary>
    /// Null while no summary is due; the comparison in OnUpdateFourFPS is then false.
    /// </summary>
    double? m_nextSummaryListTime;

    public static BattlePassSubManager? instance => MetaManager.instance?.GetSubManager<BattlePassSubManager>();

    public BattlePassData? battlePassData { get; private set; }
    public dbBattlePass? dbBattlePass { get; private set; }
    /// <summary>What the money box holds of seasons that are over.</summary>
    public int claimableGoldBank { get; private set; }

    public int Points => dbBattlePass?.battlePassPoints ?? 0;
    public bool IsPurchased => dbBattlePass?.isPurchased == true;
    public bool IsSeasonActive => battlePassData?.IsActive() == true;
    public TimeSpan TimeLeft => IsSeasonActive ? battlePassData!.end - ServerTime.Now : TimeSpan.Zero;

    /// <summary>
    /// True only if season and record both exist and their ids match, so code behind this test may
    /// use either without a null check.
    /// </summary>
    bool IsRecordCurrent => IsSeasonActive && dbBattlePass?.battlePassId == battlePassData!.id;

    public static short GetBattlePassUnlockLvl() =>
        CurrentPlayer.PickAbove(MetaSettingsData.Settings.battlePassUnlockLvls, MetaSettingsData.Settings.battlePassUnlockMinUid);

    public bool IsShowBattlePassUI() => true;

    public int GetMaxBattlePassPointsFromKills() => battlePassData?.battlePassPointsByKillMax ?? 0;

    public int GetCurBattlePassPointsFromKills() => battlePassData is not { } season ? 0 : CurrentPlayer.data?.GetManagedResourceCount(
        SpecType.BATTLE_PASS_POINTS, season.battlePassPointsByKillRegenCDSec, season.battlePassPointsByKillRegenCount, season.battlePassPointsByKillMax,
        season.battlePassPointsByKillMax) ?? 0;

    /// <summary>
    /// The count is dropped: the call is made for what GetManagedResourceCount does to the player's
    /// resource.
    /// </summary>
    public void ClientPredictedBattlePassFromKillsRefresh()
    {
        if (GetMaxBattlePassPointsFromKills() > 0)
            GetCurBattlePassPointsFromKills();
    }

    public TimeSpan GetTimeTillNextBattlePassPointsFromKills()
    {
        ClientPredictedBattlePassFromKillsRefresh();
        // If the resource's time was 40 seconds ago and the regeneration takes 300, 260 seconds
        // are left. Without a player the current time stands in, which gives the full 300.
        var filledAt = CurrentPlayer.data?.GetManagedResourceCD(SpecType.BATTLE_PASS_POINTS) ?? ServerTime.Now;
        return filledAt.AddSeconds(battlePassData?.battlePassPointsByKillRegenCDSec ?? 0) - ServerTime.Now;
    }

    /// <summary>Points have come in; more of them in the next moment cost no further call.</summary>
    public void SetSummaryDirty() => m_nextSummaryListTime ??= Time.Real + SummaryDelay;

    public void OnLootReport(LootReport[]? lootReports)
    {
        if (Array.Exists(lootReports ?? [], static report => report.originalChest?.specType is SpecType.BATTLE_PASS_POINTS or SpecType.GOLD_BANK))
            SetSummaryDirty();
    }

    /// <summary>At once: a label that is measured without the picture would have no room for it.</summary>
    public void UpdatePointTextAsset()
    {
        // Takes out the old sheet first, so there is at most one registered, and none if the new
        // season has no picture.
        UnloadPointTextAsset();
        if (battlePassData?.textSpriteAsset is not { bundleName: { } bundle, assetName: { } name } || Bundles.GetSprite(bundle, name) is not { } point)
            return;
        (m_textAsset = new(PointSheet)).Add(name, new(point));
        TextSources.Add(m_textAsset);
    }

    /// <summary>
    /// May run repeatedly, as OnDisable and OnDestroy both call it; the field is cleared so that a
    /// second run does nothing.
    /// </summary>
    public void UnloadPointTextAsset()
    {
        if (m_textAsset != null)
            TextSources.Remove(m_textAsset);
        m_textAsset = null;
    }

    public override void OnStart() => ListenToLoot();

    public override void OnDisable() => UnloadPointTextAsset();

    public override void OnDestroy()
    {
        base.OnDestroy();
        UnloadPointTextAsset();
        LootGainManager.instance?.onLootReportRecieved -= OnLootReport;
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        // Waits for running calls, so a refresh does not overlap a claim or purchase check that is
        // still counted.
        if (!IsInit() || HasOngoingApi())
            return;
        if (battlePassData != null && !IsRecordCurrent && listPause.IsOver)
        {
            SetDirty();
        }
        else if (m_nextSummaryListTime <= Time.Real)
        {
            // Cleared before the call goes out, so points that come in while it runs can schedule
            // another summary.
            m_nextSummaryListTime = null;
            ServerSummaryList(isListed =>
            {
                // The summary may have asked for a full list and marked the manager dirty;
                // listeners then hear from the init that follows.
                if (IsInit())
                    onInitialized?.Invoke();
                OrvDebug.Log($"[BattlePassSubManager].OnUpdateFourFPS ServerSummaryList isSuccess: {isListed}");
            });
        }
    }

    /// <summary>A season that ends during a battle is listed after it.</summary>
    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && playerData!.teamLvl >= GetBattlePassUnlockLvl() && listPause.IsOver
        && GameStateManager.instance?.GetGameState() != GameState.Battle;

    /// <summary>
    /// Calls base.OnInit on success alone, so after a failure the manager stays uninitialised and
    /// is tried again when the pause is over. A list without a current record still completes the
    /// init but begins the pause.
    /// </summary>
    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        ListenToLoot();
        ServerList(isListed =>
        {
            // Between two seasons, and while the server fails, it asks ever less often.
            if (isListed && IsRecordCurrent)
                listPause.Reset();
            else
                listPause.Begin();
            // Comes before base.OnInit so that screens which react to the init can already measure
            // labels with the picture.
            UpdatePointTextAsset();
            if (isListed)
                base.OnInit(metaManager, playerData);
        });
    }

    /// <summary>
    /// Removes before adding, because OnStart and each OnInit call this and a double subscription
    /// would handle every report twice.
    /// </summary>
    void ListenToLoot()
    {
        LootGainManager.instance?.onLootReportRecieved -= OnLootReport;
        LootGainManager.instance?.onLootReportRecieved += OnLootReport;
    }
}
