/*
 * Puts the chest opening view and two chest dialogs on screen through Open, which gives null when
 * the overlay controller or the template is missing. The opening view goes through BeginOpening,
 * which initializes it, opens it and then starts Play. OpenLootGainView hands over the contents
 * after that, while OpenChestOpenView passes on only the chest.
 */
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>The screens of chests and loot.</summary>
public sealed partial class UIOverlayManager
{
    public OrvAssetPrefab chestOpenViewPrefab = new(UIChestOpeningView.Bundle, UIChestOpeningView.Asset);
    public OrvAssetPrefab chestUnlockDialogPrefab = new(UIChestUnlockDialog.Bundle, UIChestUnlockDialog.Asset);
    /// <summary>
    /// It lies in the unlock dialog's bundle, so moving that bundle moves both.
    /// </summary>
    public OrvAssetPrefab chestContentsDialogPrefab = new(UIChestUnlockDialog.Bundle, UIChestContentsDialog.Asset);

    /// <summary>The chest waits for its contents; without a chest nothing opens.</summary>
    public UIChestOpeningView? OpenChestOpenView(ZarkonaChestClient? chest) => chest == null ? null : BeginOpening(chest);

    public UIChestOpeningView? OpenLootGainView(IEnumerable<LootData.Chest> items, IEnumerable<int>? initCounts, ZarkonaChestClient? chest = null,
        bool isHaveLuckyDraw = false, string? title = null)
    {
        var view = BeginOpening(chest);
        // The contents come from items, so the chest may be null here. They reach a view that is
        // already playing.
        view?.SetChests(items, initCounts, isHaveLuckyDraw, title);
        return view;
    }

    public UIChestUnlockDialog? OpenChestUnlockDialog() => Open<UIChestUnlockDialog>(chestUnlockDialogPrefab);

    public UIChestContentsDialog? OpenChestContentsDialog(ArenaTier? arenaTier, string? header, IReadOnlyList<ChestTypes>? chestTypes) =>
        Open<UIChestContentsDialog>(chestContentsDialogPrefab, dialog => dialog.Initialize(arenaTier, header, chestTypes));

    /// <summary>A view that is open already begins anew.</summary>
    UIChestOpeningView? BeginOpening(ZarkonaChestClient? chest)
    {
        var view = Open<UIChestOpeningView>(chestOpenViewPrefab, view => view.Initialize(chest));
        view?.Play();
        return view;
    }
}
