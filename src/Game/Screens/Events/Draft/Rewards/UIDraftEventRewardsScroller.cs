/*
 * Flattens the draft's reward tiers into rows and feeds them to a recycling scroller: one row for
 * a tier's rewards, and a second after it if the tier's relic is a major one. Initialize has to
 * build that list before the scroller asks for cells, since the cell methods index it without a
 * null check. A claim starts in a row's callback, goes to the server, and ends in a reload that
 * moves the list to its new resting place. Unload drops the list, which is also what IsLoaded
 * tests.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The list of the draft's wins and relics. It rests where something is due, or else at the next win, and does the claiming.</summary>
public sealed class UIDraftEventRewardsScroller : Component, IScrollerDataSource, IUnloadable
{
    public enum CellType { Rewards = 0, Relic = 1 }

    public RecyclingScroller rewardsScroller = null!;
    public UIDraftEventRewardsCell cellPrefab = null!;
    public UIDraftEventRelicCell relicCellPrefab = null!;

    /// <summary>
    /// The scroller's data index points into this. If of three tiers just the second has a major
    /// relic, it holds (Rewards, 0), (Rewards, 1), (Relic, 1), (Rewards, 2), so win 2 lies at data
    /// index 3.
    /// </summary>
    [NotCopied] List<(CellType Type, int Win)>? cellTypeAndIndices_;
    [NotCopied] OrvDraftModeRewardTier[]? rewards_;
    /// <summary>
    /// True from a request until its answer, so that a second tap on any row is ignored meanwhile.
    /// </summary>
    bool isClaiming;

    public void Initialize()
    {
        if (DraftModeSubManager.instance is not { draftModeDataClient: { } draft, sessionInfo: not null })
        {
            OrvDebug.LogWarning("[UIDraftEventRewardsScroller] Null draft event data");
            return;
        }
        // Must be read before the list is assigned below, for IsLoaded looks at that list. The
        // first fill jumps without a tween, later ones glide.
        bool isFirst = !IsLoaded();
        (rewards_, cellTypeAndIndices_) = (draft.rewards, []);
        foreach (var (win, tier) in rewards_.Index())
        {
            cellTypeAndIndices_.Add((CellType.Rewards, win));
            if (tier.relicType == DraftModeRelicTypes.Major)
                cellTypeAndIndices_.Add((CellType.Relic, win));
        }
        InitializeScroller(isJumpToFocusIndex: true, isInstant: isFirst);
    }

    public void Reload(bool isJumpToFocusIndex) => InitializeScroller(isJumpToFocusIndex, isInstant: false);

    public bool IsLoaded() => cellTypeAndIndices_ != null;

    public void ScrollToEnd()
    {
        if (IsLoaded())
            rewardsScroller.JumpToPositionFactor(1, rewardsScroller.snapTweenType, rewardsScroller.snapTweenTime);
    }

    /// <summary>
    /// Type and win are compared together, so a relic row of the same win does not match. The
    /// result is -1 before loading or for a win without a tier.
    /// </summary>
    public int RewardIndexToDataIndex(int rewardIndex) => cellTypeAndIndices_?.IndexOf((CellType.Rewards, rewardIndex)) ?? -1;

    public int GetNumberOfCells() => cellTypeAndIndices_?.Count ?? 0;

    public float GetCellViewSize(int dataIndex) => TemplateOf(dataIndex).cellSize;

    public ScrollerCellView? GetCellView(int dataIndex, int cellIndex)
    {
        var (view, win) = (rewardsScroller.GetCellView(TemplateOf(dataIndex)), cellTypeAndIndices_![dataIndex].Win);
        (view as UIDraftEventRelicCell)?.Initialize(win);
        if (view is UIDraftEventRewardsCell row)
        {
            row.Initialize(win, rewards_![win]);
            // Assigned, not added, so a row that is recycled for another win keeps a single
            // handler.
            row.onClaimRewardRequested = OnClaimRewardRequested;
        }
        return view;
    }

    /// <summary>A chest's ceremony begins before the answer.</summary>
    public void OnClaimRewardRequested(int rewardIndex, bool isPremium)
    {
        if (isClaiming || rewards_?[rewardIndex].GetReward(isPremium) is not { } reward || DraftModeSubManager.instance is not { } service)
            return;
        isClaiming = true;
        var chestView = LootGainManager.instance?.PredictChestOpening(reward);
        service.ServerClaimRewards(rewardIndex, isPremium, loot =>
        {
            isClaiming = false;
            LootGainManager.instance?.PlayLootGain(loot, chestView);
            // The answer may come after this component was destroyed or unloaded. The loot is
            // still played then, and just the reload is left out.
            if (this != null && IsLoaded())
                Reload(isJumpToFocusIndex: true);
        });
    }

    public void Unload()
    {
        rewardsScroller.Unload();
        (cellTypeAndIndices_, rewards_) = (null, null);
    }

    ScrollerCellView TemplateOf(int dataIndex) => cellTypeAndIndices_![dataIndex].Type == CellType.Relic ? relicCellPrefab : cellPrefab;

    void InitializeScroller(bool isJumpToFocusIndex, bool isInstant)
    {
        var list = rewardsScroller;
        list.dataSource ??= this;
        if (isInstant)
            list.ReloadData();
        else
            list.ReloadDataKeepingPosition();
        if (!isJumpToFocusIndex || DraftModeSubManager.instance is not { sessionInfo: { } session } service)
            return;
        // With nothing to claim, the number of wins serves as the tier index: after 3 wins the
        // list goes to tier 3. Past the last tier the lookup gives -1 and the list stays where it
        // is.
        if (RewardIndexToDataIndex(service.IsCanClaimRewards() ? service.GetNextClaimIndex() : session.wins) is >= 0 and var row)
            list.JumpToDataIndex(row, 0.33f, 0.5f, true, list.snapTweenType, isInstant ? 0 : list.snapTweenTime);
    }
}
