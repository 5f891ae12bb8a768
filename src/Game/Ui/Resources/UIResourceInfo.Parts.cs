/*
 * Draws goods as a number, a picture, a name and a description. The base class keeps the item, or
 * the kind and count, and calls Draw when one of them changes; each part then works out what it
 * shows from those. Only the number waits for an amount when just the kind is new.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI;

/// <summary>The count, a price in money or "Free", in the colour that says whether it can be paid.</summary>
public sealed class UIResourceInfoCount : UIResourceInfo
{
    [Flags]
    public enum ColorChangeMode { Free = 1, NotEnough = 2 }

    public UITextInt? countText;
    public bool showFreeOnZero;
    public ColorChangeMode colorChangeMode = ColorChangeMode.Free;
    public Color defaultColor = Color.White, freeColor = Look.Free, enoughColor = Color.White, notEnoughColor = Look.Short;

    /// <summary>
    /// A price in money needs the item, whose prop2 is the key to the product; known by kind alone,
    /// it gets no wording.
    /// </summary>
    string? Wording => Chest?.specType == SpecType.IAP_PRODUCT
        ? OrvStoreSubManager.instance?.GetProductPricing(Chest.prop2)?.formattedPrice ?? ScriptLocalization.IAP.RegionUnavailable
        : Count < 1 && showFreeOnZero ? ScriptLocalization.Word.Free : null;

    /// <summary>
    /// The first case that fits wins, so with both flags a count of 0 is free. At a price of 50, a
    /// player with 30 gives notEnoughColor and one with 50 enoughColor; without player data the
    /// comparison is false, which also gives enoughColor.
    /// </summary>
    Color Tint => ResourceType == SpecType.IAP_PRODUCT ? defaultColor
        : colorChangeMode.HasFlag(ColorChangeMode.Free) && Count < 1 ? freeColor
        : !colorChangeMode.HasFlag(ColorChangeMode.NotEnough) ? defaultColor
        : CurrentPlayer.data?.GetResourceCount(ResourceType) < Count ? notEnoughColor : enoughColor;

    /// <summary>
    /// UIResource sends the kind first and the amount after, so drawing here would pair the new
    /// kind with the old count.
    /// </summary>
    protected override void OnSpecTypeChanged() { }

    protected override void Draw()
    {
        if (countText == null)
            return;
        countText.GameObject.SetActive(ResourceType != SpecType.WATCH_AD);
        countText.SetOverrideFormat(Wording);
        (countText.value, countText.color) = (Count, Tint);
    }
}

/// <summary>The picture of the goods; none for money, or for nothing at all.</summary>
public sealed class UIResourceInfoIcon : UIResourceInfo
{
    public GameObject? iconContainer;
    public OrvAssetSpriteRenderer? rndr;

    /// <summary>Runs only for an advert.</summary>
    public Component? iconAnim;

    /// <summary>Gold and gems look like the store's pack of about their size.</summary>
    public bool useCatalogSprites;

    [Shared] public Mordrel.SpriteDatabase? spriteDatabase;

    public void UpdateIcon()
    {
        bool isAd = ResourceType == SpecType.WATCH_AD, isShown = isAd || ResourceType != SpecType.IAP_PRODUCT && Count > 0;
        iconContainer?.SetActive(isShown);
        iconAnim?.Enabled = isAd;
        if (isShown)
            rndr?.SetAndUpdateSprite(GetSpriteAsset());
    }

    public OrvAssetSprite? GetSpriteAsset() => (useCatalogSprites ? PackOfItsSize() : null)
        ?? spriteDatabase?.GetData(ResourceType.ToString()) ?? LootData.Chest.GetSpriteAsset(ResourceType.ToString());

    protected override void Draw() => UpdateIcon();

    /// <summary>
    /// The base keeps the item and count, so a later draw can set the picture again.
    /// </summary>
    protected override void OnUnload() => rndr?.Unload();

    OrvAssetSprite? PackOfItsSize()
    {
        var store = OrvStoreData.GetData();
        var packs = ResourceType switch { SpecType.GEMS => store?.iapProducts, SpecType.GOLD => store?.goldProducts, _ => (IMarketItem[]?)null } ?? [];
        IMarketItem? larger = null;
        // Walks down from the last pack, so it relies on packs rising in size. With packs of 100,
        // 500 and 1200 and a count of 300 it stops at 100; half the gap to 500 is 200, within 300,
        // so the 500 pack's picture is taken.
        for (int i = packs.Length - 1; i >= 0; i--)
        {
            if (packs[i].GetItem() is not { } held || held.specType != ResourceType)
                continue;
            if (held.dropCount <= Count || i == 0)
                return (larger != null && (larger.GetItem()!.dropCount - held.dropCount) * 0.5f <= Count ? larger : packs[i]).GetSpriteAsset();
            larger = packs[i];
        }
        return null;
    }
}

public sealed class UIResourceInfoName : UIResourceInfo
{
    public Label? nameText;

    /// <summary>
    /// SetSpecType drops the item, and the name is then looked up by kind.
    /// </summary>
    protected override void Draw() => nameText?.Text = (Chest != null ? Chest.GetLootName() : LootData.Chest.GetLootName(ResourceType.ToString())) ?? "";
}

public sealed class UIResourceInfoDescription : UIResourceInfo
{
    public Label? descriptionText;

    /// <summary>
    /// A missing text empties the label, so the last goods' description does not stay.
    /// </summary>
    protected override void Draw() =>
        descriptionText?.Text = (Chest != null ? Chest.GetLootDescription() : LootData.Chest.GetLootDescription(ResourceType.ToString())) ?? "";
}
