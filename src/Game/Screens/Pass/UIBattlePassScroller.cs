/*
 * Supplies the recycling list of tiers with its rows. InitializeTierData works out each row's
 * stretch of the rail and the indices of the rows that stand out; InitializeScroller then reloads
 * the list, which asks back through GetNumberOfCells, GetCellViewSize and GetCellView. The data
 * must come first, because those methods read it. Initialize does both and jumps at once, Reload
 * does both later and keeps the position or glides. Claims and unlocks from the rows are only
 * passed on to the parent view.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Feeds the list with a row for each tier and one for the reward beyond them, and knows which row matters most.</summary>
public sealed class UIBattlePassScroller : Component, IScrollerDataSource, IUnloadable
{
    /// <summary>The points at the two ends of a row's stretch of the rail; -1 where the rail ends.</summary>
    public readonly record struct TierAuxData(float startValue, float endValue);

    public RecyclingScroller scroller = null!;
    public UIBattlePassCellView cellPrefab = null!;
    public UIBattlePassCompletionCellView completionCellPrefab = null!;
    /// <summary>Over so much scrolling a shadow grows below the lanes' names.</summary>
    public float headerSize = 100;

    Shade headerShadow = null!;
    /// <summary>
    /// Null until initialized and after Unload. Tiers at 10, 20 and 40 points give (-1, 15), (15,
    /// 30) and (30, -1); a completion reward adds one more entry, which only makes the count right.
    /// </summary>
    [NotCopied] List<TierAuxData>? tierAuxData;
    /// <summary>
    /// Row indices, worked out anew with each load. tierUnlockIndex is -1 when every tier is
    /// reached, and a negative nextClaimIndex means that nothing waits to be claimed.
    /// </summary>
    int focusIndex, tierUnlockIndex = -1, nextClaimIndex = -1;
    bool isFreeClaim, isPremiumClaim;

    [field: NotCopied]
    public UIBattlePassView? ParentView { get; private set; }

    public BattlePassSubManager? BattlePassManager => BattlePassSubManager.instance;

    /// <summary>Each stretch reaches half-way to the tiers before and after.</summary>
    public static List<TierAuxData> StretchesOf(BattlePassRewardTier[] tiers) =>
        [.. tiers.Select((tier, i) =>
            new TierAuxData(i == 0 ? -1 : (tiers[i - 1].req + tier.req) / 2f, i == tiers.Length - 1 ? -1 : (tier.req + tiers[i + 1].req) / 2f))];

    public void Initialize(UIBattlePassView battlePassView)
    {
        ParentView = battlePassView;
        InitializeTierData();
        InitializeScroller(isJumpToFocusIndex: true, isInstant: true);
    }

    public void Reload(bool isJumpToFocusIndex)
    {
        // A claim's answer can arrive after Unload; without a parent there is nothing to refresh.
        if (ParentView == null)
            return;
        InitializeTierData();
        InitializeScroller(isJumpToFocusIndex, isInstant: false);
    }

    public void RequestRewardClaim(int tierIndex, bool isPremium) => ParentView?.RequestRewardClaim(tierIndex, isPremium);

    public void RequestTierUnlock(int tierIndex) => ParentView?.RequestTierUnlock(tierIndex);

    public void Unload()
    {
        scroller.Unload();
        (ParentView, tierAuxData) = (null, null);
    }

    public bool IsLoaded() => ParentView != null;

    public int GetNumberOfCells() => tierAuxData?.Count ?? 0;

    public float GetCellViewSize(int dataIndex) => (IsCompletionCell(dataIndex) ? completionCellPrefab : cellPrefab).cellSize;

    public ScrollerCellView? GetCellView(int dataIndex, int cellIndex)
    {
        // Must be tested before tierAuxData is read: the completion row's entry there holds no
        // real stretch.
        if (IsCompletionCell(dataIndex))
        {
            var last = scroller.GetCellView(completionCellPrefab);
            last.Initialize(this);
            return last;
        }
        // The two claim flags describe the next claimable row alone, so for the others they are
        // masked with isNext.
        var (row, (start, end), isNext) = (scroller.GetCellView(cellPrefab), tierAuxData![dataIndex], dataIndex == nextClaimIndex);
        row.Initialize(this, dataIndex, dataIndex == tierUnlockIndex, isNext && isFreeClaim, isNext && isPremiumClaim, start, end);
        return row;
    }

    internal static UIBattlePassScroller Make(RectTransform room)
    {
        var made = room.GameObject.AddComponent<UIBattlePassScroller>();
        made.scroller = Build.RecyclingList(room, spacing: 0, padding: Sizes.DenseGap);
        made.scroller.snapTweenTime = 0.6f;
        made.scroller.onScrolled.Add(made.OnScrolled);
        made.headerShadow = Build.Fade(room, Look.Ink.WithAlpha(0), Look.Ink.WithAlpha(0)).Wide(1, 56);
        made.cellPrefab = Templates.Build(static () => UIBattlePassCellView.Make().GameObject).GetComponent<UIBattlePassCellView>()!;
        made.completionCellPrefab = Templates.Build(static () => UIBattlePassCompletionCellView.Make().GameObject)
            .GetComponent<UIBattlePassCompletionCellView>()!;
        return made;
    }

    /// <summary>
    /// With 30 tiers, rows 0 to 29 are tiers and 30 is the completion reward. Without pass data the
    /// comparison with null is false, so the row counts as a tier.
    /// </summary>
    bool IsCompletionCell(int dataIndex) => dataIndex >= BattlePassManager?.battlePassData?.GetTierCount();

    void InitializeTierData()
    {
        var pass = BattlePassManager!;
        var tiers = pass.battlePassData?.GetRewardTiers() ?? [];
        tierAuxData = StretchesOf(tiers);
        // Finds the stretch that holds the points: with tiers at 10, 20 and 40, 18 points lie in
        // (15, 30), so row 1. With no tiers the search gives -1, which is raised to 0.
        int nearest = Math.Max(0, tierAuxData.FindLastIndex(stretch => stretch.startValue <= pass.Points));
        // Added only after the search above: its start value is 0, so it would match any points
        // from 0 up and always win as the last one.
        if (pass.IsHaveCompletionReward())
            tierAuxData.Add(default);
        // The first tier still out of reach: with 12 points and tiers at 10, 20 and 40 this is 1,
        // while the nearest row is 0.
        tierUnlockIndex = Array.FindIndex(tiers, tier => pass.Points < tier.req);
        nextClaimIndex = pass.GetNextIndexWithRewardFreeOrPremium(out isFreeClaim, out isPremiumClaim);
        // A waiting reward comes first, then the completion row, whose index equals the number of
        // tiers, and last the row nearest to the points.
        focusIndex = nextClaimIndex >= 0 ? nextClaimIndex : pass.IsCompletionRewardUnlocked() ? tiers.Length : nearest;
    }

    void InitializeScroller(bool isJumpToFocusIndex, bool isInstant)
    {
        scroller.dataSource ??= this;
        if (isInstant)
            scroller.ReloadData();
        else
            scroller.ReloadDataKeepingPosition();
        // A row already in full view needs no jump, so the player's position is left alone.
        if (!isJumpToFocusIndex || GetNumberOfCells() == 0 || scroller.IsFullyVisible(focusIndex))
            return;
        // The row after it shows too, and a little of the next.
        float end = scroller.GetCellEnd(Math.Min(focusIndex + 1, GetNumberOfCells() - 1)) + 0.15f * cellPrefab.cellSize;
        // Puts that end at the bottom edge of the view. An end at 1500 in a view of 1000 scrolls
        // to 500; an end at 600 would give -400 and is held at 0.
        scroller.JumpToPosition(Math.Clamp(end - scroller.viewportSize, 0, scroller.scrollSize),
            scroller.snapTweenType, isInstant ? 0 : scroller.snapTweenTime);
    }

    /// <summary>
    /// With a headerSize of 100, scrolling 50 gives an alpha of 0.35, and 100 or more gives 0.7.
    /// The clamp keeps it at 0 when the list is pulled beyond its top.
    /// </summary>
    void OnScrolled(float position) => headerShadow.Top = Look.Ink.WithAlpha(0.7f * Math.Clamp(scroller.scrollPosition / headerSize, 0, 1));
}
