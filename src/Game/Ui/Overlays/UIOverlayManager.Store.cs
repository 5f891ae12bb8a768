using Orvane.Mordrel.Market;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>The store's dialogs that other screens open too.</summary>
public sealed partial class UIOverlayManager
{
    public OrvAssetPrefab zkChestBuyDialogPrefab = BuyDialogs.Chest, resourceBuyDialogPrefab = BuyDialogs.Resource;
    public OrvAssetPrefab unitShardBuyDialogPrefab = BuyDialogs.UnitShard, uiPurchaseAssistPrefab = UIPurchaseAssistant.Prefab;
    public OrvAssetPrefab specialOfferPopupPrefab = UISpecialOfferPopup.Prefab;

    /// <summary>What the purchase assistant hangs under, so that it outlives a scene; without one, the main canvas.</summary>
    public Engine.Transform? metaRoot;

    public UISpecialOfferPopup? OpenSpecialOfferPopup(string specialOfferId)
    {
        var popup = Open<UISpecialOfferPopup>(specialOfferPopupPrefab);
        popup?.Initialize(specialOfferId);
        return popup;
    }

    /// <summary>None for anything but gold and gems.</summary>
    public UIPurchaseAssistant? OpenPurchaseAssistant(LootData.Chest? missingLoot, string? title, bool needConfirmation, bool isShowCornerIcon)
    {
        if (!PurchaseAssistant.IsLootTypeSupported(missingLoot)
            || UIOverlayController.instance?.CreateOverlay<UIPurchaseAssistant>(uiPurchaseAssistPrefab, metaRoot) is not { } screen)
            return null;
        screen.SetData(missingLoot, title, needConfirmation, isShowCornerIcon);
        screen.Open();
        return screen;
    }

    /// <summary>Shows a chest, gold, gems or cards as the store would, with nothing to buy.</summary>
    public UIOverlay? OpenGenericLootInfo(LootData.Chest? loot)
    {
        if (loot == null)
            return null;
        var prefab = loot.specType switch
        {
            SpecType.GOLD or SpecType.GEMS => resourceBuyDialogPrefab,
            SpecType.INVENTORY_UNIT_SHARD => unitShardBuyDialogPrefab,
            var kind => kind.IsArenaChest() ? zkChestBuyDialogPrefab : null,
        };
        if (prefab != null)
            return Open<UIMarketBuyConfirmDialog>(prefab, dialog => dialog.Initialize(null, loot));
        OrvDebug.LogWarning("[UIOverlayManager].OpenGenericLootInfo: No dialog found", this);
        return null;
    }
}
