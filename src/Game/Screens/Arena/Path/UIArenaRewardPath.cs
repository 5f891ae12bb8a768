/*
 * Turns the season into a flat list of rows, feeds them to a recycling scroller, and keeps rail,
 * marker, buttons and background in step with it. Initialize does the whole build and runs on
 * opening and again from OnLateUpdate when season or trophies change. LayRail computes
 * myMmrScrollPos_, on which the jump to the player and the buttons rely, so it has to run after
 * the reload and before both. Claims come back through OnSubTierRewardClaimed, which refreshes the
 * visible rows without a rebuild.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The season's arenas as one road, the highest on top, along a rail that is filled up to the player's trophies.
/// It opens where the player stands, and glides on to the lowest reward that waits.
/// </summary>
public sealed partial class UIArenaRewardPath : UIOverlay<UIArenaRewardPath>, IScrollerDataSource
{
    public enum CellType { Header = 0, CardsUnlock = 1, SubTierReward = 2, TierDivider = 3, ChallengerDivider = 4 }

    /// <summary>
    /// The step is set for reward rows alone and the heroes for unlock rows alone; sizes and
    /// lookups tell rows apart by these.
    /// </summary>
    public readonly record struct CellData(CellType cellType, ArenaTier arenaTier, ArenaTierSubNode? arenaSubTier = null, List<string>? unlockedUnits = null)
    {
        /// <summary>
        /// None for rows that have no stop, which LayRail leaves out.
        /// </summary>
        public int? Threshold => cellType == CellType.Header ? arenaTier.trophies : arenaSubTier?.trophies;
    }

    /// <summary>The marker keeps so far from the stops, or it would cover their numbers.</summary>
    const float MarkerRoom = 104;

    public float crossFadeArenaBgTime = 0.5f;
    public Rail trophyBar = null!;
    public RectTransform myMmrRect = null!;
    public UITextInt myMmrText = null!;
    public UIButton scrollUpButton = null!, scrollDownButton = null!;
    public RecyclingScroller scroller = null!;
    public UIArenaPathCellTierHeader headerPrefab = null!;
    public UIArenaPathCellTierCardsUnlock cardsUnlockPrefab = null!;
    public UIArenaPathCellSubTierReward subTierPrefab = null!;
    public UIArenaPathCellTierDivider tierDividerPrefab = null!;
    public UIArenaPathCellChallengeDivider challengerDividerPrefab = null!;

    /// <summary>
    /// None means not loaded. A row's place in it is the scroller's data index.
    /// </summary>
    [NotCopied] List<CellData>? cellDataList_;
    ArenaCloth cloth = null!;
    DateTimeOffset seasonEnd;
    /// <summary>
    /// The marker's distance from the top of the content, not of the screen.
    /// </summary>
    float myMmrScrollPos_;
    int arenaBgTier_;

    /// <summary>From the top down.</summary>
    public static IEnumerable<CellData> RowsOf(ArenaData season)
    {
        // Thresholds must fall from row to row, as LayRail searches them in this order: an arena
        // at 1,000 with steps at 1,100 and 1,200 gives 1,200, 1,100, then its header at 1,000.
        foreach (var arena in Enumerable.Reverse(season.tiers ?? []))
        {
            foreach (var step in Enumerable.Reverse(arena.subNodes ?? []))
                yield return new(CellType.SubTierReward, arena, step);
            yield return new(CellType.Header, arena);
            if (UIArenaPathCardsUnlockLine.HeroesOf(arena) is { Count: > 0 } heroes)
                yield return new(CellType.CardsUnlock, arena, null, heroes);
            yield return new(arena == season.GetChallengerTier() ? CellType.ChallengerDivider : CellType.TierDivider, arena);
        }
    }

    public void Initialize()
    {
        if (CurrentPlayer.season is not { } season)
            return;
        (cellDataList_, seasonEnd) = ([.. RowsOf(season)], season.seasonEnd);
        scroller.dataSource ??= this;
        // The number on the marker is also what OnLateUpdate compares with the player's trophies;
        // were it not set here, the road would be rebuilt every frame.
        int mine = myMmrText.value = CurrentPlayer.trophies;
        scroller.ReloadData();
        LayRail(mine);
        // Puts the marker in the middle of the view: at 3,000 with a view of 1,600 the list is
        // scrolled to 2,200.
        scroller.JumpToPosition(myMmrScrollPos_ - scroller.viewportSize / 2);
        Restack(null);
        UpdateScrollButtons(0);
        arenaBgTier_ = CurrentPlayer.arenaTier?.tier ?? 1;
        cloth.Show(CurrentPlayer.arenaTier, 0);
    }

    public override void Unload()
    {
        scroller.Unload();
        cellDataList_ = null;
    }

    public bool IsLoaded() => cellDataList_ != null;

    public int GetNumberOfCells() => cellDataList_?.Count ?? 0;

    /// <summary>
    /// Unlock rows grow with their number of heroes; the others have their template's fixed height.
    /// </summary>
    public float GetCellViewSize(int dataIndex) => cellDataList_![dataIndex] is { unlockedUnits: { } heroes }
        ? cardsUnlockPrefab.GetSize(heroes.Count) : TemplateOf(dataIndex).cellSize;

    public ScrollerCellView? GetCellView(int dataIndex, int cellIndex)
    {
        // The view is of the template's kind, so at most one of the casts below hits; a plain
        // divider has nothing to fill in.
        var (row, view) = (cellDataList_![dataIndex], scroller.GetCellView(TemplateOf(dataIndex)));
        (view as UIArenaPathCellTierHeader)?.Initialize(row.arenaTier);
        (view as UIArenaPathCellTierCardsUnlock)?.Initialize(row.arenaTier, row.unlockedUnits!);
        (view as UIArenaPathCellChallengeDivider)?.Initialize(CurrentPlayer.season);
        if (view is UIArenaPathCellSubTierReward step)
        {
            step.Initialize(row.arenaTier, row.arenaSubTier!);
            // Assigned and not added, or a reused row would gather a handler each time it is
            // shown.
            step.onRewardClaimed = OnSubTierRewardClaimed;
        }
        return view;
    }

    /// <param name="subTier">None for the arena's own rows.</param>
    public int GetDataIndexByArenaTier(ArenaTier arenaTier, ArenaTierSubNode? subTier) =>
        cellDataList_?.FindIndex(row => row.arenaTier == arenaTier && row.arenaSubTier == subTier) ?? -1;

    /// <summary>None while it is out of sight.</summary>
    public UIArenaPathCell? GetCell(ArenaTier arenaTier, ArenaTierSubNode? subTier) =>
        scroller.GetCellViewAtDataIndex(GetDataIndexByArenaTier(arenaTier, subTier)) as UIArenaPathCell;

    public void ScrollTo(ArenaTier arenaTier, ArenaTierSubNode? subTier, float scrollerOffset = 0.5f, float cellOffset = 0.5f, Ease? tweenType = null,
        float scrollTime = -1, Action? doneCallback = null)
    {
        // Without a step this finds the arena's header, the first of its own rows from the top.
        // The index is -1 if nothing matches or nothing is loaded.
        if (GetDataIndexByArenaTier(arenaTier, subTier) is >= 0 and var index)
            scroller.JumpToDataIndex(index, scrollerOffset, cellOffset, true, tweenType ?? scroller.snapTweenType,
                scrollTime < 0 ? scroller.snapTweenTime : scrollTime, doneCallback);
        else
            OrvDebug.LogWarning("[UIArenaRewardPath].ScrollTo: Data not found", this);
    }

    public void OnScrollButtonClick() => scroller.JumpToPosition(myMmrScrollPos_ - scroller.viewportSize / 2, scroller.snapTweenType, scroller.snapTweenTime);

    /// <summary>
    /// Collecting one reward can open the next, which may be in another row, so one row's own
    /// refresh is not enough.
    /// </summary>
    public void OnSubTierRewardClaimed() => scroller.RefreshActiveCellViews();

    protected override void OnOpened()
    {
        base.OnOpened();
        Initialize();
        // The list runs from the top down, so the last match is the lowest reward. If none
        // matches, FindLast gives an empty CellData, whose missing step fails the pattern.
        if (CurrentPlayer.data?.arenaProgress is { } progress && cellDataList_?.FindLast(row => row.arenaSubTier is { } step
            && progress.IsRewardsUnlocked(row.arenaTier.tier, step.subTier) && !progress.IsRewardsClaimed(row.arenaTier.tier, step.subTier))
            is { arenaSubTier: not null } waiting)
            ScrollTo(waiting.arenaTier, waiting.arenaSubTier);
    }

    protected override void OnLateUpdate()
    {
        // A season may end, or a neighbour attack, while the road is open.
        if (IsLoaded() && CurrentPlayer.season is { } season && (season.seasonEnd != seasonEnd || CurrentPlayer.trophies != myMmrText.value))
            Initialize();
        // The cloth waits while the list glides, so it does not fade through each arena on the
        // way.
        if (cellDataList_ is not { Count: > 0 } rows || scroller.isTweening || scroller.startDataIndex < 0)
            return;
        var arena = rows[scroller.closestDataIndex].arenaTier;
        // Compared with the tier shown last, so a fade starts once for each change and not in
        // every frame.
        if (arena.tier != arenaBgTier_)
            cloth.Show(arena, crossFadeArenaBgTime);
        arenaBgTier_ = arena.tier;
    }

    /// <summary>
    /// Also asked for sizes and stop heights, as rows out of sight have no view to measure.
    /// </summary>
    UIArenaPathCell TemplateOf(int dataIndex) => cellDataList_![dataIndex].cellType switch
    {
        CellType.Header => headerPrefab,
        CellType.CardsUnlock => cardsUnlockPrefab,
        CellType.SubTierReward => subTierPrefab,
        CellType.ChallengerDivider => challengerDividerPrefab,
        _ => tierDividerPrefab,
    };

    /// <summary>Stretches the rail from the highest stop to the lowest, and puts the marker between the two around the player.</summary>
    void LayRail(int mine)
    {
        // Down is a stop's distance from the content's top: a row that ends at 1,000 with its stop
        // 140 above its lower edge gives 860.
        var stops = cellDataList_!.Index().Where(static row => row.Item.Threshold != null).Select(row =>
            (Trophies: row.Item.Threshold!.Value, Down: scroller.GetCellEnd(row.Index) - TemplateOf(row.Index).GetMmrDividePositionFromBottom())).ToList();
        if (stops.Count == 0)
            return;
        // The highest stop the player has reached, or -1 if below them all.
        int passed = stops.FindIndex(stop => stop.Trophies <= mine);
        // Below the lowest stop the marker hangs under it, otherwise it starts just above the stop
        // reached; at the highest stop it stays there.
        myMmrScrollPos_ = passed < 0 ? stops[^1].Down + MarkerRoom : stops[passed].Down - MarkerRoom;
        // With 1,000 trophies at 1,500 down, 1,200 at 1,000 down and a player at 1,050, the marker
        // goes a quarter of the way from 1,396 to 1,104, to 1,323. The divisor is above zero,
        // since the upper stop lies over the player and the lower does not.
        if (passed > 0)
            myMmrScrollPos_ = float.Lerp(myMmrScrollPos_, stops[passed - 1].Down + MarkerRoom,
                (mine - stops[passed].Trophies) / (float)(stops[passed - 1].Trophies - stops[passed].Trophies));
        float length = stops[^1].Down - stops[0].Down;
        // The rail is placed by its middle, hence half the length.
        trophyBar.FromTop(stops[0].Down + length / 2, RailX).GameObject.Rect.SetHeight(length);
        // Measured from the marker and not from the trophies, so the filling ends where the marker
        // sits: (1,500 - 1,323) / 500 is about 0.35. With a single stop the length is 0, and the 1
        // prevents a division by zero.
        trophyBar.Share = (stops[^1].Down - myMmrScrollPos_) / Math.Max(1, length);
        myMmrRect.FromTop(myMmrScrollPos_, RailX);
    }

    /// <summary>Rows come and go at both ends of the list; the rail stays under them and the marker above.</summary>
    void Restack(ScrollerCellView? row)
    {
        trophyBar.Transform.SetAsFirstSibling();
        myMmrRect.SetAsLastSibling();
    }

    void UpdateScrollButtons(float position)
    {
        // Negative when the marker is above the view, more than the view's size when below it. A
        // marker at 1,323 with the list at 2,000 gives -677 and shows the upper button. The
        // position is read from the scroller, so Initialize can pass any number.
        float down = myMmrScrollPos_ - scroller.scrollPosition;
        scrollUpButton.GameObject.SetActive(IsLoaded() && down < 0);
        scrollDownButton.GameObject.SetActive(IsLoaded() && down > scroller.viewportSize);
    }
}
