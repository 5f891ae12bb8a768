/*
 * Puts a plain chest beside a better one that costs an ad, and reports the choice through the
 * callbacks that Initialize stores. Make builds the layout as a template and wires the fields;
 * Initialize then fills both sides for one offer. Accepting starts the ad and reports true once it
 * is earned, or calls the missed callback; rejecting reports false at once.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Offers a better chest for an ad. Whoever says no, or only closes it, gets the plain one.</summary>
public class UIFreeChestUpgradeDialog : UIOverlayDialog<UIFreeChestUpgradeDialog>
{
    public delegate void DoneDelegate(bool isWatchedAd);

    const string Asset = "Overlay_FreeChestUpgrade";

    public UIChest? uiBaseChest, uiUpgradeChest;
    public UIResource? uiBaseCost, uiUpgradeCost;
    LocalizedLabel question = null!;
    DoneDelegate? onDone_;
    Action? onAdMissed_;

    public static OrvAssetPrefab Prefab => new(UIChestUnlockDialog.Bundle, Asset);

    /// <param name="onAdMissed">An ad that is broken off gives no answer; whoever has earned the plain item already hears of it here.</param>
    public void Initialize(LootData.Chest baseItem, LootData.Chest upgradeItem, DoneDelegate? doneCallback, Action? onAdMissed = null)
    {
        uiBaseChest?.Initialize(baseItem);
        uiUpgradeChest?.Initialize(upgradeItem);
        uiBaseCost?.SetChest(LootData.Chest.ChestGold(0));
        uiUpgradeCost?.SetChest(LootData.Chest.ChestWatchAd());
        (onDone_, onAdMissed_) = (doneCallback, onAdMissed);
        // A player who may skip ads gets the wording for that; this replaces the question that the
        // template was built with.
        question.Term = LootData.isCanSkipAds() ? "Ad/UpgradeByPass" : "Ad/UpgradeQuestion";
        dialog.acceptButton!.buttonText!.Text = ScriptLocalization.Get(AdReward.Term);
    }

    public override void Unload()
    {
        // The parts are nullable and a missing one is skipped, so a dialog without its full set
        // can still be unloaded.
        foreach (var part in (IUnloadable?[])[uiBaseChest, uiUpgradeChest, uiBaseCost, uiUpgradeCost])
            part?.Unload();
    }

    protected override void OnAccepted(UIDialog dialog)
    {
        base.OnAccepted(dialog);
        // Local copies keep this ad tied to the callbacks of this offer, even if Initialize stores
        // others before the ad ends.
        var (done, missed) = (onDone_, onAdMissed_);
        AdReward.Earn(() => done?.Invoke(isWatchedAd: true), missed);
    }

    protected override void OnRejected(UIDialog dialog)
    {
        base.OnRejected(dialog);
        onDone_?.Invoke(isWatchedAd: false);
    }

    [Template(UIChestUnlockDialog.Bundle, Asset)]
    static GameObject Make()
    {
        // The better panel takes what the plain one and the gap leave, so the two together fill
        // the dialog's width exactly.
        const float height = 600, above = 104, plain = Sizes.Third, better = Sizes.DialogRoom - plain - Sizes.Gap;
        var frame = Build.Dialog<UIFreeChestUpgradeDialog>(Asset, "Ad/UpgradeTitle");
        var (screen, both) = (frame.Screen, Build.Group(frame.Room, "Choice").SetSize(Sizes.DialogRoom, height));
        (screen.uiBaseChest, screen.uiBaseCost) = Side(Build.Panel(both, Tone.Dark, plain, height).Left(0), Sizes.ResultCell);
        var stage = Build.Panel(both, Tone.Blue, better, height).Right(0);
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1000).Place(0, above);
        (screen.uiUpgradeChest, screen.uiUpgradeCost) = Side(stage, Sizes.GridCard);
        // Half a gap beyond the plain panel is the middle of the space between the two.
        Build.Icon(both, Look.Piece("Arrow_Right"), 112).FromLeft(plain + Sizes.Gap / 2, above);
        screen.question = Build.Body(frame.Room, "Ad/UpgradeQuestion", Sizes.DialogRoom, Letters.Label).Tinted(Look.Ink);
        frame.Answers("Store/Watch", "Ad/AsItIs");
        // Closing takes the plain item for good, which is too much for a stray tap; so does saying no.
        screen.dialog.rejectButton!.Guarded();
        screen.closeOnBackgroundClick = false;
        return screen.GameObject;

        static (UIChest, UIResource) Side(Plate plate, float size) =>
            (Build.LootCell(plate, size, isNamed: true).Place(0, above), Build.Cost(plate).FromBottom(64));
    }
}
