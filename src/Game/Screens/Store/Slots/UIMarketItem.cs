/*
 * Shows a sold item by its catalogue sprite and, where a chestInfo is set, by its loot; On builds
 * it with the sprite alone, Initialize fills it and Unload lets go of both.
 */
using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The catalogue's picture of something that is sold, and what it gives.</summary>
public class UIMarketItem : Component, IUnloadable
{
    public const string Asset = "MarketItem";

    public OrvAssetSpriteRenderer? spriteRndr;
    public UIChestInfo? chestInfo;

    public static UIMarketItem On(RectTransform place)
    {
        var picture = Build.Picture(place, new OrvAssetSprite(), 100, 100).Fill();
        picture.PreserveAspect = true;
        return place.GameObject.AddComponent<UIMarketItem>(item => item.spriteRndr = picture.GetComponent<OrvAssetSpriteRenderer>());
    }

    /// <summary>
    /// Either part may be missing and is then passed over. A null item hands null to both.
    /// </summary>
    public void Initialize(IMarketItem? marketItem)
    {
        spriteRndr?.SetAndUpdateSprite(marketItem?.GetSpriteAsset());
        chestInfo?.SetChest(marketItem?.GetItem());
    }

    public virtual void Unload()
    {
        spriteRndr?.Unload();
        chestInfo?.Unload();
    }

    [Template(UIMarketSlot.Bundle, Asset)]
    static GameObject Make() => On(GameObject.WithRect(Asset).Rect.Fill()).GameObject;
}
