using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>The store's dialogs that other screens open too.</summary>
public sealed partial class UIOverlayManager
{
    public OrvAssetPrefab zkChestBuyDialogPrefab = BuyDialogs.Chest, resourceBuyDialogPrefab = BuyDialogs.Resource;
    public OrvAssetPrefab unitShardBuyDialogPrefab = BuyDialogs.UnitShard;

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
