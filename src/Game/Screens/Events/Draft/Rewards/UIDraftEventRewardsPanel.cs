/*
 * Shows the draft's free and paid tracks as one scrolling list under two ribbons, with the top
 * reward on a banner at the foot. The draft panel calls Initialize on each load, which fills the
 * list first and then the banner and the tag on the paid ribbon. Scrolling calls
 * UpdateTopRewardDisplay, which hides the banner near the end of the list. The ribbons open an
 * explanation for the free track and the purchase dialog for the paid one, whose answer marks the
 * draft panel dirty and so leads back to Initialize.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The draft's two tracks under their ribbons. The top reward is pinned below them until it comes into sight itself.</summary>
public sealed class UIDraftEventRewardsPanel : Component, IUnloadable
{
    const float HeadHeight = 116, BannerHeight = 96;

    public UIWidget widget = null!, topRewardPanel = null!;
    public UIDraftEventRewardsScroller scroller = null!;
    public LocalizedLabel topRewardText = null!;
    public UIChest topRewardChest = null!;
    public UIAnchor anchorPremiumActivateTag = null!;
    public UIButton premiumButton = null!, freeButton = null!, topRewardButton = null!;
    public OrvAssetPrefab premiumPurchaseDialogPrefab = new(UIDraftEventSubPanel.Bundle, "Overlay_DraftPaidTrack");

    [NotCopied] UIDraftEventSubPanel? parentView_;

    public void Initialize(UIDraftEventSubPanel? parentView)
    {
        parentView_ = parentView;
        // Comes first, because the banner's display at the end is worked out from the list's cell
        // count and sizes.
        scroller.Initialize();
        var service = DraftModeSubManager.instance;
        if (service?.draftModeDataClient is { } draft && draft.GetTopReward() is { } top)
        {
            topRewardChest.Initialize(top);
            // The text names the number of tiers, which is also the win that brings the top
            // reward.
            topRewardText.Term = new("DraftEvent/TopReward", new object?[] { draft.rewards.Length, top.GetLootName() });
        }
        // The tag exists only while premium is on sale, and a later Initialize removes it again
        // after a purchase.
        anchorPremiumActivateTag.AddOrRemoveChild(service?.IsPremiumOnSale == true);
        UpdateTopRewardDisplay();
    }

    public void UpdateTopRewardDisplay()
    {
        var list = scroller.rewardsScroller;
        // The banner stays until the position is within the last cell's height of the scroll size:
        // with a size of 2000 and a last cell of 184, it goes at 1816. An empty list is ruled out
        // first, as it has no last cell to measure.
        bool isShown = list.numberOfCells > 0 && list.scrollPosition < list.scrollSize - list.GetCellSize(list.numberOfCells - 1);
        // Runs with each scroll event, so the fade is started only when the answer changes.
        if (isShown != topRewardPanel.IsDisplayed())
            topRewardPanel.SetDisplay(isShown);
    }

    public void OnPremiumRewardsPurchased()
    {
        // The server may answer after the draft panel is gone, hence the test. The dialog calls
        // this after a refusal as well, and the reload then simply shows the unchanged state.
        if (parentView_ != null)
            parentView_.SetDirty();
    }

    public void Unload()
    {
        scroller.Unload();
        topRewardChest.Unload();
        anchorPremiumActivateTag.RemoveChild();
    }

    void OnScrolled(float position) => UpdateTopRewardDisplay();

    void OnFreeButtonClick() => UIOverlayManager.instance?.OpenTooltipManager()
        ?.OpenTooltip(freeButton.Transform, ScriptLocalization.DraftEvent.FreeRewards, ScriptLocalization.DraftEvent.FreeRewardsDesc, prioritizeBelow: true);

    void OnPremiumButtonClick() =>
        UIOverlayManager.Open<UIDraftEventBonusRewardsPurchaseDialog>(premiumPurchaseDialogPrefab, dialog => dialog.onPurchased = OnPremiumRewardsPurchased);

    internal static UIDraftEventRewardsPanel Make(UIWidget room)
    {
        // Puts each ribbon's centre over its half of the rows, which lie flush with the column's
        // outer edges. A new lane width in the cell moves the ribbons along.
        const float lane = UIDraftEventRewardsCell.LaneWidth, laneAt = (Sizes.Column - lane) / 2;
        var panel = room.GameObject.AddComponent<UIDraftEventRewardsPanel>(made => made.widget = room);
        // The top inset keeps the list below the ribbons, which are centred in that head.
        var list = Build.RecyclingList(room, 12, 12).Fill(0, 0, 0, HeadHeight);
        list.onScrolled.Add(panel.OnScrolled);
        // Both cell prefabs are built in code here and must be set before Initialize fills the
        // list.
        panel.scroller = list.GameObject.AddComponent<UIDraftEventRewardsScroller>(rows => (rows.rewardsScroller, rows.cellPrefab, rows.relicCellPrefab) =
            (list, Row(UIDraftEventRewardsCell.Make), Row(UIDraftEventRelicCell.Make)));

        panel.freeButton = Lane(Tone.Blue, "Word/Free", -laneAt, panel.OnFreeButtonClick);
        panel.premiumButton = Lane(Tone.Red, "DraftEvent/PaidRewards", laneAt, panel.OnPremiumButtonClick);
        Build.Icon(room, Look.Thing("Nav_Battle"), 88).FromTop(HeadHeight / 2);
        panel.anchorPremiumActivateTag = Build.Anchor(panel.premiumButton).Pin(1, 1, -110, 4);
        panel.anchorPremiumActivateTag.prefab = new(UIDraftEventSubPanel.Bundle, "ActivateTag");

        var banner = Build.Row(room, Tone.Purple, BannerHeight).FromBottom(BannerHeight / 2);
        panel.topRewardPanel = banner.GameObject.AddComponent<UIWidget>(static pin =>
            (pin.easeTime, pin.easeOutTime, pin.displayOnAwake) = (0.15f, 0.15f, false));
        // A press on the banner scrolls to the end, where the reward itself comes into sight and
        // the banner hides.
        panel.topRewardButton = banner.OnPress(panel.scroller.ScrollToEnd).Pressable();
        panel.topRewardChest = Build.LootIcon(banner, BannerHeight - 12).FromLeft(96);
        panel.topRewardText = Build.Title(banner, "", Letters.Body, 1040);
        Build.Icon(banner, Look.Piece("Arrow_Down"), 60).FromRight(80);
        return panel;

        // The ribbon is made wider by the factor its group is shrunk by: 612 / 0.72 is 850, which
        // scaled by 0.72 covers the lane's 612 again.
        UIButton Lane(Tone tone, string term, float x, Action pressed) =>
            Build.Ribbon(Build.Group(room, "Lane").FromTop(HeadHeight / 2, x).Scaled(0.72f), tone, term, lane / 0.72f).OnPress(pressed).Pressable();

        // Wraps a cell's builder as a template and returns the cell component on it, the form in
        // which the scroller takes its prefabs.
        static T Row<T>(Func<T> make) where T : Component => Templates.Build(() => make().GameObject).GetComponent<T>()!;
    }

    [Template(UIDraftEventSubPanel.Bundle, "ActivateTag")]
    static GameObject MakeTag(string name)
    {
        var root = GameObject.WithRect(name).Rect;
        // It hangs over the edge of the ribbon, which hears of the press.
        Build.Tag(root, Tone.Green, "Word/Activate", Letters.Label, Sizes.Quarter).Scaled(1, -5).GetComponent<Image>()!.RaycastTarget = true;
        return root.GameObject;
    }
}
