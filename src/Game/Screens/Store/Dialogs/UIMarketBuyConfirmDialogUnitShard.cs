/*
 * Shows a hero's cards before purchase and keeps the dialog up after a yes until they have landed.
 * OnInitialize fills the chest and hero views and wires the card animation; OnAccepted starts it,
 * and OnCardsLanded counts cardsInFlight down until OnCardGainAnimDone closes the dialog, at once
 * or after a delay. The paths that close after a yes meet in CloseIfWaiting, where
 * isWaitingToClose_ lets the first one through.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;

namespace Orvane.UI.MetaUI;

/// <summary>For a hero's cards. After a yes it stays open until the last of them has flown into the hero's bar.</summary>
public sealed class UIMarketBuyConfirmDialogUnitShard : UIMarketBuyConfirmDialog
{
    const ItemDisplayElement Shown = ItemDisplayElement.Border | ItemDisplayElement.Stars | ItemDisplayElement.OwnedCount | ItemDisplayElement.VFX;

    public UIChestInfo chestInfo = null!;
    public UIUnitInfo unitInfo = null!;
    public Transform cardGainTargetTransform = null!;
    public UIAnchor anchorUnitShardGain = null!;
    public float timeToCloseAfterBuying;

    [NotCopied] UIUnitShardGain? unitShardGain_;
    bool isWaitingToClose_;
    int cardsInFlight;

    public void OnCardGainAnimDone()
    {
        if (timeToCloseAfterBuying > 0)
            StartTask(CloseLater());
        else
            CloseIfWaiting();
    }

    protected override void OnInitialize()
    {
        // Clearing comes before the early return, so a chest without a template leaves an empty
        // dialog and not the last hero's cards.
        OnUnload();
        if (chest_?.GetLootTemplate() is not { } template)
            return;
        var player = CurrentPlayer.data;
        chestInfo.SetChest(chest_);
        // The player's own unit is shown if there is one, otherwise the bare template; the stars
        // come from the template in both cases.
        unitInfo.SetUnit(player?.GetPlayerUnitByTemplateID(template.unitID) ?? (IUnit)template, template.GetStarLevel());
        unitInfo.SetDisplayElements((int)Shown);
        (unitShardGain_, cardsInFlight) = (anchorUnitShardGain.AddOrGetChild<UIUnitShardGain>()!, chest_.dropCount);
        unitShardGain_.cardGainAnim.targetTransform = cardGainTargetTransform;
        unitShardGain_.Initialize(template.unitID, chest_.dropCount, player?.GetInventoryItemCount(ItemType.UNIT_SHARD, template.unitID) ?? 0);
        unitShardGain_.cardGainAnim.onCardGainedWithCount = OnCardsLanded;
    }

    protected override void OnUnload()
    {
        StopTasks();
        chestInfo.Unload();
        unitInfo.Unload();
        anchorUnitShardGain.Unload();
        (unitShardGain_, isWaitingToClose_) = (null, false);
        dialog.rejectButton?.buttonState = ButtonState.Normal;
    }

    protected override void OnAccepted(UIDialog dialog)
    {
        base.OnAccepted(dialog);
        dialog.rejectButton?.buttonState = ButtonState.Disabled;
        isWaitingToClose_ = true;
        // Without cards no landing would ever be reported, so the dialog has to close here.
        if (unitShardGain_ != null && cardsInFlight > 0)
            unitShardGain_.Play();
        else
            CloseIfWaiting();
    }

    // Answers do not close this dialog by themselves.
    protected override void OnRejected(UIDialog dialog)
    {
        // Read before the base call, so that the answer now being handled does not count as an
        // earlier one.
        bool isFirstAnswer = !isAcceptedOrRejected;
        base.OnRejected(dialog);
        if (isFirstAnswer)
            Close();
    }

    protected override void OnUnfocus()
    {
        base.OnUnfocus();
        // Losing focus after a yes closes the dialog without waiting for cards still in flight.
        CloseIfWaiting();
    }

    void OnCardsLanded(int count)
    {
        // Cards land in batches: of 10 cards, batches of 4, 4 and 2 leave 6, 2 and 0, and the last
        // one ends the wait.
        if ((cardsInFlight -= count) <= 0)
            OnCardGainAnimDone();
    }

    IEnumerator CloseLater()
    {
        yield return Wait.Seconds(timeToCloseAfterBuying);
        CloseIfWaiting();
    }

    void CloseIfWaiting()
    {
        if (!isWaitingToClose_)
            return;
        // Cleared before Close, so a delayed task or a loss of focus that follows finds nothing
        // left to do.
        isWaitingToClose_ = false;
        if (isOpen)
            Close();
    }
}
