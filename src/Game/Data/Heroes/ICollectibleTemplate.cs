/*
 * Gives collection code one view of a collectible kind: its identity, art, rarity, stacking and
 * crafting. StarUnitData implements it for heroes.
 */
using Orvane.Mordrel.Constants;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona;

/// <summary>A kind of thing that players collect.</summary>
public interface ICollectibleTemplate
{
    /// <summary>
    /// The type of the owned thing, not of the template: StarUnitData answers PlayerUnitData.
    /// </summary>
    Type GetCollectibleType();
    string GetTemplateId();
    TileElement GetElement();
    OrvAssetSprite GetSpriteAsset();
    int GetMaxStacks();
    string GetName();
    string GetTypeName();
    string GetDescription();
    string AssetBundleName();
    string AssetName();
    Rarity.Type GetRarity();
    Rarity.Type GetDisplayRarity();
    bool IsHaveCraftingRecipe();
    IEnumerable<LootData.Chest> GetCraftingRecipe();
    LootData.Chest? GetCraftingCost();
    int GetCraftableCount();
}
