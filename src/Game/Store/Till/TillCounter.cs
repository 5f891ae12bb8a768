/*
 * Draws the two panels inside the till's dialog. Make builds the template once with empty texts
 * and zero amounts and stores the parts in the component's fields; Show then fills those fields
 * for one ware and one purse, so it has to be called after the widget has been added to the
 * dialog.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.Mordrel.Market;

/// <summary>What the till's question shows: the ware with its price, and beside it the purse.</summary>
public sealed class TillCounter : Component
{
    const string Asset = "TillCounter";

    Image picture = null!;
    LocalizedLabel wareName = null!;
    GoodsLabel price = null!, purse = null!;

    public static OrvAssetPrefab Prefab => new(DialogTemplates.Bundle, Asset);

    public void Show(IapProduct ware, int buttons)
    {
        picture.Show(ware.GetSpriteAsset());
        wareName.Term = ware.name;
        price.Show(Goods.Thing("Button", ware.GetButtons()));
        purse.Show(Goods.Thing("Button", buttons));
        // Strictly less, the same limit by which Till decides whether the player can pay: a purse
        // equal to the price stays white.
        purse.Label.Color = buttons < ware.GetButtons() ? Look.Short : Color.White;
    }

    [Template(DialogTemplates.Bundle, Asset)]
    static GameObject Make()
    {
        // The purse panel takes the width that the ware panel and the gap leave, so widening the
        // ware narrows the purse.
        const float height = 560, wareWidth = 680, purseWidth = Sizes.DialogRoom - wareWidth - Sizes.Gap;
        var counter = GameObject.WithRect(Asset).Rect.SetSize(Sizes.DialogRoom, height).GameObject.AddComponent<TillCounter>();
        var ware = Build.Panel(counter, Tone.Blue, wareWidth, height).Left(0);
        Build.Rays(Build.Window(ware), Color.White.WithAlpha(0.3f), 900);
        counter.wareName = Build.Title(ware, "", Letters.Label, wareWidth - 2 * Sizes.RowPadding).FromTop(68);
        counter.picture = Build.Picture(ware, (Sprite?)null, 340, 306).Place(0, 6);
        counter.price = Build.Chip(ware, Goods.Thing("Button", 0), Letters.Heading).FromBottom(76);

        var pocket = Build.Panel(counter, Tone.Purple, purseWidth, height).Right(0);
        Build.Title(pocket, "Till/Purse", Letters.Label, purseWidth - 2 * Sizes.RowPadding).FromTop(68);
        Build.Icon(pocket, Look.Thing("Purse"), 280).Place(0, 6);
        counter.purse = Build.Chip(pocket, Goods.Thing("Button", 0), Letters.Heading).FromBottom(76);
        return counter.GameObject;
    }
}
