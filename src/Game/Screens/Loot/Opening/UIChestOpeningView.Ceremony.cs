/*
 * Plays the reveal as one chain of coroutines: the chest or the wheel, each item on its page, the
 * list of all, then the offer of a lucky draw or a last tap. `Play` starts `PlayCeremony` on the
 * overlay controller, and closing or detaching the view stops it. The steps talk to the rest of
 * the view through fields: `SetChests` fills `items`, `Press` sets `isPressed` and hurries
 * `curPage_`, and a choice on the offer sets `isClose_`. Whatever reads `items` must run after
 * `WaitForItems`.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>The order of the ceremony. A press hurries what is moving, and goes on from what has come to rest.</summary>
public sealed partial class UIChestOpeningView
{
    IEnumerator PlayCeremony()
    {
        IsPlaying = true;
        // The view may open before `Initialize` has been called, and `ZKChest` means nothing until
        // then.
        while (!isZarkonaChestInitialized_)
            yield return null;
        bool isWheel = ZKChest?.chestType == ChestTypes.LuckyDraw;
        // With no chest, or with a lucky draw, there is no lid to open, so only the loot is
        // awaited. `OpenChest` does that waiting itself.
        yield return ZKChest == null || isWheel ? WaitForItems() : OpenChest();
        if (isWheel)
            yield return SpinWheel();
        // Set only now, as the title comes with the loot, which may arrive long after the ceremony
        // began.
        itemTitleText.Text = title_ ?? "";
        yield return RevealItems();
        if (items!.Length > 1)
            yield return ListItems();
        // The list needs a tap of its own before the view closes. A single item has no list, and
        // its tap was already taken in `RevealItems`.
        if (isHaveLuckyDraw_ && luckyDrawButton != null)
            yield return OfferLuckyDraw(luckyDrawButton);
        else if (items.Length > 1)
            yield return WaitForTap();
        IsPlaying = false;
        // Time for the manager to bring the next chest, which ends this task.
        yield return null;
        yield return null;
        Close();
    }

    IEnumerator OpenChest()
    {
        Turn(chestPage);
        yield return WaitForTap();
        chestPage.anim?.SetTrigger("ChestOpen");
        // The tap that ended the wait also sped the page up, through `Press`. This puts it back to
        // its normal pace for the opening.
        chestPage.SpeedUpAnimation(1);
        yield return WaitForItems();
        // Told in every frame, as an animator that was hidden meanwhile has forgotten it.
        while (!chestPage.IsCanGoToNextAnimation())
        {
            chestPage.anim?.SetTrigger("ChestOpen");
            chestPage.anim?.SetBool("IsReadyToOpen", true);
            yield return null;
        }
    }

    /// <summary>
    /// Ends at once if the loot is there. Otherwise the wait screen comes up after
    /// `loadingScreenWaitTime`, counted from this call and not from the opening of the view.
    /// `StopWaiting` takes it down when the loot arrives or the view closes.
    /// </summary>
    IEnumerator WaitForItems()
    {
        for (double since = Time.Real; items == null;)
        {
            if (!isLoadingScreenLoaded_ && Time.Real - since >= loadingScreenWaitTime)
            {
                isLoadingScreenLoaded_ = true;
                MetaManager.ShowPleaseWaitCanvas(WaitId);
            }
            yield return null;
        }
    }

    IEnumerator SpinWheel()
    {
        var wheel = Turn(anchorLuckyDrawPage.AddOrGetChild<UIChestOpeningPageLuckyDraw>()!);
        // Index 0 exists, as `SetChests` turns an empty list into null and `WaitForItems` has
        // waited for one that is not null.
        wheel.Initialize(ZKChest!.possibleLoots, ZKChest.possibleLootsTier, items![0].Item);
        yield return wheel.WaitForAnimation();
        wheel.Leave();
    }

    IEnumerator RevealItems()
    {
        foreach (var (i, (item, countBefore)) in items!.Index())
        {
            // `PageFor` has logged a kind without a page. That item is passed over here but still
            // gets its cell in the list.
            if (PageFor(item.specType) is not { } page)
                continue;
            remainingCountPanel.HideInstant();
            Turn(page).Initialize(item, countBefore);
            yield return page.WaitForAnimation();
            if (items!.Length > 1)
            {
                // Counts what is still to come: with three items it reads 2, 1, 0.
                remainItemCountText.value = items.Length - 1 - i;
                remainingCountPanel.Display();
            }
            yield return WaitForTap();
            // A single item stays on the stage until the view closes, as no page or list follows
            // it.
            if (items.Length > 1)
                page.Leave();
        }
    }

    IEnumerator ListItems()
    {
        chestPage.Leave();
        remainingCountPanel.HideInstant();
        Turn(itemListPage);
        UIChest[] cells = [.. items!.Select(_ => listPool.Get<UIChest>()!)];
        Arrange(cells);
        foreach (var (cell, (item, _)) in cells.Zip(items!))
        {
            // Every display bit except these two.
            cell.SetDisplayMode(~(int)(ItemDisplayElement.Power | ItemDisplayElement.OwnedCount));
            cell.Initialize(item);
        }
        yield return null;
        foreach (var cell in cells)
        {
            // Each cell stays hidden in its "Wait" state until it gets this trigger, so the gap
            // makes them appear one after another.
            cell.GetComponent<Animator>()?.SetTrigger("Display");
            yield return Wait.Seconds(itemListGapTime);
        }
    }

    IEnumerator OfferLuckyDraw(UIButton button)
    {
        luckyDrawCost?.SetResource(LootData.Chest.ChestWatchAd());
        button.GameObject.SetActive(true);
        button.buttonState = ButtonState.Normal;
        declineButton?.Display();
        // Ended by the decline button, by Escape, or by the callback of the watched ad.
        while (!isClose_)
            yield return null;
        button.GameObject.SetActive(false);
        declineButton?.Hide();
    }

    /// <summary>Only a press that comes after this counts, so none ends two waits.</summary>
    IEnumerator WaitForTap()
    {
        tapHint.Display();
        for (isPressed = false; !isPressed;)
            yield return null;
        tapHint.Hide();
    }

    /// <summary>
    /// Makes the page the one that a press hurries, and switches it on before the caller fills it.
    /// </summary>
    T Turn<T>(T page) where T : UIChestOpeningPage
    {
        curPage_ = page;
        page.GameObject.SetActive(true);
        return page;
    }
}
