/*
 * Holds two overlays around the draft's rewards: one that sells the paid track and one that
 * announces a new draft. The purchase dialog fills itself on opening and again whenever the
 * service has listed, closes if there is no draft to sell, and reports each answer of the server
 * through onPurchased. The news dialog is handed the top tier by its opener and shows both of its
 * rewards. The two share the blue stage built by Stage, so a change there alters both.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Sells the draft's paid track.</summary>
public sealed class UIDraftEventBonusRewardsPurchaseDialog : UIOverlay<UIDraftEventBonusRewardsPurchaseDialog>
{
    public UIButton purchaseButton = null!;
    public UIChest topRewardChest = null!;
    public UIResource uiCost = null!;
    public GameObject purchasedPanel = null!, timerPanel = null!;
    public UITimer seasonTimer = null!;
    /// <summary>After every answer, also after a refusal.</summary>
    [NotCopied] public Action? onPurchased;

    static DraftModeSubManager? Service => DraftModeSubManager.instance;

    /// <summary>Again whenever the service has listed, since another draft may have begun.</summary>
    public void Initialize()
    {
        // Initialize is its own handler and runs again with each listing, so it is removed before
        // it is added to keep one subscription. Detach takes it off at the end.
        Service?.onInitialized -= Initialize;
        Service?.onInitialized += Initialize;
        if (Service is { draftModeDataClient: { } draft, sessionInfo: { } session })
        {
            topRewardChest.Initialize(draft.GetTopReward());
            // The button and its price follow the sale, while the purchased tag follows the
            // session. With the track already bought, the tag is shown.
            purchaseButton.buttonState = Service.IsPremiumOnSale ? ButtonState.Normal : ButtonState.Disabled;
            purchasedPanel.SetActive(session.isPremium);
            uiCost.SetResource(draft.premiumRewardCost).GameObject.SetActive(Service.IsPremiumOnSale);
            UpdateSeasonTimer();
        }
        else if (Service?.IsInit() != false)
        {
            // Reached when the service is missing, since null differs from false, or when it has
            // listed without a draft or session. While it is still listing, the dialog stays open
            // and waits for onInitialized.
            Close();
        }
    }

    public void UpdateSeasonTimer()
    {
        var left = Service?.TimeLeft;
        timerPanel.SetActive(left != null);
        seasonTimer.SetTimeSpan(left ?? TimeSpan.Zero);
    }

    public void OnPurchaseRequested()
    {
        // Only a plain true goes on. A missing service, draft or price gives null and stops here,
        // just as too small a balance does.
        if (Service?.draftModeDataClient?.premiumRewardCost?.CheckPlayerHasEnoughAndPopupStore() != true)
            return;
        // Keeps a second press from sending another purchase while the answer is on its way.
        purchaseButton.buttonState = ButtonState.Disabled;
        Service.ServerBuyPremium(_ =>
        {
            // Called before the check on the dialog, so the opener hears the answer even if the
            // dialog has been closed or destroyed meanwhile.
            onPurchased?.Invoke();
            if (this != null && isOpen)
                Close();
        });
    }

    public override void Unload()
    {
        base.Unload();
        topRewardChest.Unload();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Initialize();
    }

    protected override void OnUpdate()
    {
        // The clock is left alone while another screen has the focus, and catches up on the first
        // update after, since the time is read afresh.
        if (isInFocus)
            UpdateSeasonTimer();
    }

    protected override void Detach() => Service?.onInitialized -= Initialize;

    [Template(UIDraftEventSubPanel.Bundle, "Overlay_DraftPaidTrack")]
    static GameObject Make(string name)
    {
        var frame = Build.Dialog<UIDraftEventBonusRewardsPurchaseDialog>(name, "DraftEvent/PaidRewards");
        var (dialog, stage) = (frame.Screen, DraftNewsDialog.Stage(frame.Room));
        dialog.statusDisplay = UIPlayerStatus.StatusType.Gem;
        dialog.topRewardChest = Build.LootCell(stage, Sizes.ResultCell, isNamed: true).Place(0, 20);
        dialog.seasonTimer = Build.Clock(stage).At(1, 1).Place(-Sizes.RowPadding, -Sizes.RowPadding);
        // The clock is its own panel, so hiding it takes nothing else along.
        dialog.timerPanel = dialog.seasonTimer.GameObject;
        dialog.purchasedPanel = Build.Tag(stage, Tone.Green, "Word/Purchased").At(0, 1).Place(Sizes.RowPadding, -Sizes.RowPadding).GameObject;
        Build.Body(frame.Room, "DraftEvent/PaidRewardsDesc", Sizes.DialogRoom).Tinted(Look.Ink);
        dialog.purchaseButton = Build.Button(frame.Room, Tone.Gold, "Word/Activate", dialog.OnPurchaseRequested, 860, Sizes.Large);
        dialog.uiCost = Build.CostOn(dialog.purchaseButton);
        return dialog.GameObject;
    }
}

/// <summary>Greets a new draft with what its last win brings on either track.</summary>
public sealed class DraftNewsDialog : UIOverlay<DraftNewsDialog>
{
    UIChest premium = null!, free = null!;

    public void Initialize(OrvDraftModeRewardTier top)
    {
        // Either chest gets its own half of the same tier, and both were set by Make before an
        // opener can call this.
        premium.Initialize(top.premium);
        free.Initialize(top.free);
    }

    internal static Plate Stage(Component room)
    {
        var stage = Build.Panel(room, Tone.Blue, Sizes.DialogRoom, 520);
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1400);
        return stage;
    }

    [Template(UIDraftEventSubPanel.Bundle, "Overlay_DraftNews")]
    static GameObject Make(string name)
    {
        var frame = Build.Dialog<DraftNewsDialog>(name, "DraftEvent/New");
        var stage = Stage(frame.Room);
        (frame.Screen.free, frame.Screen.premium) = (Prize(-1, Tone.Blue, "Word/Free"), Prize(1, Tone.Red, "DraftEvent/PaidRewards"));
        Build.Body(frame.Room, "DraftEvent/NewDesc", Sizes.DialogRoom).Tinted(Look.Ink);
        Build.Button(frame.Room, Tone.Gold, "Common/Great", frame.Screen.Close, Sizes.Half, Sizes.Large);
        return frame.Screen.GameObject;

        // The side is -1 or 1 and sets both place and arrival: free stands at -250 and arrives
        // with 1, paid stands at 250 and arrives with 3.
        UIChest Prize(int side, Tone tone, string track)
        {
            Build.Tag(stage, tone, track, maxWidth: Sizes.Third).Place(side * 250, 190);
            return Build.LootCell(stage, Sizes.ResultCell, isNamed: true).Place(side * 250, -6).Arriving(side + 2, 0.4f);
        }
    }
}
