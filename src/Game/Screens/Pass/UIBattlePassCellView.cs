/*
 * Draws the rows of the pass's scrolling tier list: ordinary tiers with a free and a premium
 * reward, and a closing row for the repeating completion reward. The scroller calls Initialize
 * with a tier and its point range, and the row passes that on to its two UIBattlePassItem children
 * and lays the progress rail. Claims and tier unlocks travel the other way, from item or button
 * through the row to the scroller. Rows are reused, so Unload must drop the scroller and tier
 * before a row serves another.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>One tier: its stop on the rail between its two rewards. The first that is not reached offers to skip ahead.</summary>
public class UIBattlePassCellView : ScrollerCellView
{
    /// <summary>
    /// Measured from the middle of the row: a lane 608 wide, centred 416 out, begins at 416 - 304 =
    /// 112. That clears the marker, which is 212 wide and so reaches 106 to each side.
    /// </summary>
    internal const float Lane = 608, LaneAt = 416;
    const float Height = 304, MarkerAt = 102;

    public UIBattlePassItem freeItem = null!;
    /// <summary>
    /// Stays null in the completion row, which has a single reward; hence the null check in Unload.
    /// </summary>
    public UIBattlePassItem? premiumItem;
    public Rail pointBarBefore = null!;

    Rail pointBarAfter = null!;
    Image stop = null!, marker = null!;
    LocalizedLabel pointValueText = null!, markerText = null!;
    GameObject tierUnlockPanel = null!;
    UIResource tierUnlockCost = null!;
    [NotCopied] protected UIBattlePassScroller? scroller_;
    /// <summary>
    /// It is -1 while the row stands for no tier: before Initialize, after Unload, and throughout
    /// in the completion row.
    /// </summary>
    int tierIndex_ = -1;

    protected static BattlePassSubManager Pass => BattlePassSubManager.instance!;

    public void Initialize(UIBattlePassScroller scroller, int tierIndex, bool isShowTierUnlock, bool isFreeClaimIndex, bool isPremiumClaimIndex,
        float cellStartValue, float cellEndValue)
    {
        (scroller_, tierIndex_) = (scroller, tierIndex);
        freeItem.Initialize(this, tierIndex, isPremium: false, isFreeClaimIndex);
        premiumItem!.Initialize(this, tierIndex, isPremium: true, isPremiumClaimIndex);
        LayRail(Pass.battlePassData!.GetRewardTier(tierIndex).req, cellStartValue, cellEndValue);
        tierUnlockPanel.SetActive(isShowTierUnlock);
        if (!isShowTierUnlock)
            return;
        tierUnlockCost.SetResource(Pass.battlePassData.tierUnlockCost);
        // Has to follow freeItem.Initialize, which switches the name on again. The skip panel is
        // centred on the same spot as that name, so both would overlap.
        freeItem.HideName();
    }

    public void RequestRewardClaim(int tierIndex, bool isPremium) => scroller_?.RequestRewardClaim(tierIndex, isPremium);

    public void RequestTierUnlock() => scroller_?.RequestTierUnlock(tierIndex_);

    public void OnTierUnlockButtonClick()
    {
        // By the time of the answer this row may show another tier.
        var (list, tier, season) = (scroller_, tierIndex_, Pass.battlePassData!);
        PopupMessageManager.PopupMessage("BattlePass/UnlockTierTitle", "BattlePass/UnlockTierQues", "Word/Ok",
            new StringParamLoc("BattlePass/UnlockTierFootnote", [season.pointIconText ?? ""]), acceptCostChest: season.tierUnlockCost,
            acceptedCallback: () => list?.RequestTierUnlock(tier));
    }

    /// <summary>
    /// With the scroller set to null, a late claim or unlock request from this row does nothing
    /// instead of reaching the list with an old tier.
    /// </summary>
    public override void Unload()
    {
        (scroller_, tierIndex_) = (null, -1);
        freeItem.Unload();
        premiumItem?.Unload();
    }

    internal static UIBattlePassCellView Make()
    {
        var row = GameObject.WithRect("Tier").Rect.SetSize(Sizes.Column, Height);
        var made = row.GameObject.AddComponent<UIBattlePassCellView>();
        (made.pointBarBefore, made.pointBarAfter) = (Stretch(row, Height / 2).Place(0, Height / 4), Stretch(row, Height / 2).Place(0, -Height / 4));
        made.stop = Build.Stop(row, "", isReached: false);
        // Build.Stop returns the image only, so its label is fetched from the children, inactive
        // ones included.
        made.pointValueText = made.stop.GameObject.GetComponentInChildren<LocalizedLabel>(includeInactive: true)!;
        made.marker = Build.Row(row, Tone.Cream, 88, 212).Named("Marker");
        made.markerText = Build.InkTitle(made.marker, "", Letters.Body, 188);
        made.freeItem = UIBattlePassItem.Make(row, isPremium: false, Height - Sizes.Gap).Place(-LaneAt, 0);
        made.premiumItem = UIBattlePassItem.Make(row, isPremium: true, Height - Sizes.Gap).Place(LaneAt, 0);

        var skip = Build.Group(row, "Skip").Place(UIBattlePassItem.WordsAt - LaneAt, 0);
        Build.Note(skip, "BattlePass/UnlockTierTitle", Letters.Body, Color.White, UIBattlePassItem.WordsWidth).Place(0, 76);
        var button = Build.Button(skip, Tone.Blue, "", made.OnTierUnlockButtonClick, UIBattlePassItem.WordsWidth, Sizes.Small).Place(0, -28);
        (made.tierUnlockPanel, made.tierUnlockCost) = (skip.GameObject, Build.Cost(button).Place(0, 6));
        return made;
    }

    /// <summary>A little longer than its share, so that no seam shows between two.</summary>
    protected static Rail Stretch(Component row, float length) => Build.Rail(row, 0, fillsUpwards: false).Size(56, length + 2);

    /// <summary>
    /// Fills the rail above and below the stop. With start 100, needed 200 and end 400, 150 points
    /// fill the upper part to 0.5 and leave the lower at 0; 300 points fill the upper fully and the
    /// lower to 0.5. A negative start or end means there is no neighbour on that side, and that
    /// part is hidden, except that the lower one stays when a completion reward follows.
    /// </summary>
    void LayRail(int needed, float start, float end)
    {
        int points = Pass.Points;
        (pointValueText.Text, stop.Sprite) = ($"{needed:n0}", Look.Piece(points >= needed ? "Row_Gold" : "Row_Dark"));
        pointBarBefore.GameObject.SetActive(start >= 0);
        pointBarAfter.GameObject.SetActive(end >= 0 || Pass.IsHaveCompletionReward());
        // Both tests exclude the upper bound. Points equal to needed count as after, and points
        // equal to end leave the marker to a row that starts there, so two rows never show it at
        // once. The strict bounds also keep both divisors below above 0.
        bool isBefore = start >= 0 && start <= points && points < needed, isAfter = needed <= points && points < end;
        pointBarBefore.Share = points >= needed ? 1 : isBefore ? (points - start) / (needed - start) : 0;
        pointBarAfter.Share = isAfter ? (points - needed) / (end - needed) : points >= needed ? 1 : 0;
        // The marker does not follow the fill exactly: it sits at a fixed 102 above the stop while
        // points lead up to it, and 102 below once it is reached.
        marker.Place(0, isBefore ? MarkerAt : -MarkerAt).GameObject.SetActive(isBefore || isAfter);
        markerText.Text = $"{Pass.battlePassData!.pointIconText}{points:n0}";
    }
}

/// <summary>Beyond the last tier: the reward that comes again for every so many points.</summary>
public sealed class UIBattlePassCompletionCellView : UIBattlePassCellView
{
    public UIFillBarMulti pointBar = null!;
    public LocalizedLabel titleText = null!, tipText = null!;

    /// <summary>
    /// Use this overload for the completion row, not the inherited one: Make leaves the stop,
    /// marker, skip panel and premium item unset, and the inherited Initialize needs them.
    /// </summary>
    public void Initialize(UIBattlePassScroller scroller)
    {
        var season = Pass.battlePassData!;
        int beyond = season.GetPointsBeyondLastTier(Pass.Points), needed = season.battlePassPointsCompletionReward;
        string name = season.completionReward?.GetLootName() ?? "";
        scroller_ = scroller;
        freeItem.InitializeCompletionReward(this, season.completionReward, Pass.IsCanClaimCompletionReward());
        pointBarBefore.Share = beyond < 0 ? 0 : 1;
        // Below the last tier beyond is negative, so the bar gets 0 and is hidden, and the rail
        // above stays empty. At exactly 0 the rail is full and an empty bar appears; 30 points
        // beyond with 100 needed shows 30 of 100.
        pointBar.Show(Math.Max(0, beyond), needed, instant: true).GameObject.SetActive(beyond >= 0);
        (titleText.Term, tipText.Term) = (new("BattlePass/CompletionReward", [name]), new("BattlePass/CompletionRewardTip", [name, needed]));
    }

    internal static new UIBattlePassCompletionCellView Make()
    {
        const float plateHeight = 500, link = 56, words = 688;
        var row = GameObject.WithRect("Encore").Rect.SetSize(Sizes.Column, plateHeight + link + Sizes.Gap);
        var made = row.GameObject.AddComponent<UIBattlePassCompletionCellView>();
        // The rail is longer than the 56 between the row's top and the plate, so it runs on under
        // the plate's edge and leaves no gap.
        made.pointBarBefore = Stretch(row, link + Sizes.Gap).FromTop((link + Sizes.Gap) / 2);
        var plate = Build.Patch(row, Tone.Purple, Sizes.Column, plateHeight).FromTop(link + plateHeight / 2);
        made.titleText = Build.Title(plate, "", Letters.Heading, Sizes.DialogWidth).FromTop(92);
        made.freeItem = UIBattlePassItem.Make(plate, isPremium: false, Sizes.TallRow).Left(Sizes.PlatePadding, -52);
        made.tipText = Build.Paragraph(plate, "", words, Color.White).Size(words, 176).Right(Sizes.PlatePadding, -8);
        made.tipText.MinFontSize = Letters.Caption * 0.8f;
        made.pointBar = Build.Meter(plate, "Gold", 0, 1, words, Sizes.TallBar).Right(Sizes.PlatePadding, -144);
        return made;
    }
}
