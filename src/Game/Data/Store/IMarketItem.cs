using Orvane.Mordrel.Localize;
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>Anything that a cell of the store can show.</summary>
public interface IMarketItem
{
    string? GetId();
    string? GetName();
    /// <summary>What the buyer gets.</summary>
    LootData.Chest? GetItem();
    LootData.Chest? GetCost();
    OrvAssetSprite? GetSpriteAsset();
    StringParamLoc GetTooltipTitle();
    StringParamLoc GetTooltipDescription();
}
