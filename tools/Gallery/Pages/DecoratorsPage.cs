/*
 * Fills five rows of cells, each row with its own way of dressing a widget. Show hands a fill
 * method to Row, which makes the cells and calls it with each cell and its column index. The fill
 * method builds plain widgets, adds components that map a key to colours, pictures, words or
 * sizes, and sets the key, worked out from the index, once those components are complete.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>Components that dress a widget by one key, each shown with five keys side by side.</summary>
static class DecoratorsPage
{
    /// <summary>
    /// The column index also picks from rarities, so this can't exceed the five entries there.
    /// </summary>
    const int Across = 5;

    /// <summary>
    /// Fill goes by position here: entry 0 lands in the common field and entry 4 in the legendary
    /// one.
    /// </summary>
    static readonly Rarity.Type[] rarities = [Rarity.Type.Common, Rarity.Type.Magical, Rarity.Type.Rare, Rarity.Type.Epic, Rarity.Type.Legendary];

    [Scene("gallery/decorators"), Exhibit("Decorators", "By element, stars, rarity and rank", "Trophy", Tone.Purple)]
    static void Show()
    {
        var list = Page.Sewn("Decorators", Quilting.Heroes, Sizes.DenseGap);
        Row(list, "Colour, sign and letters by element", 260, ByElement);
        Row(list, "Frame and colour by stars", 260, ByStars);
        Row(list, "Stars: copied, tinted and grey", 240, Stars);
        Row(list, "Word, colour, picture and size by rarity", 260, ByRarity);
        Row(list, "Picture by rank", 260, ByRank);
    }

    static void Row(Component list, string heading, float height, Action<RectTransform, int> fill)
    {
        Build.Header(list, heading);
        var row = Build.Group(list, heading).SetSize(Sizes.Column, height);
        for (int i = 0; i < Across; i++)
            fill(Build.Group(row, "Cell").SetSize(248, height).Place(Placing.Spread(i, Across, (Sizes.Column + Sizes.Gap) / Across), 0).Arriving(i), i);
    }

    /// <summary>
    /// The sign and the word start empty and get their content from SetElement. It is called once
    /// on the list, after the four components have joined it, and reaches them from there.
    /// </summary>
    static void ByElement(RectTransform cell, int index)
    {
        var plate = Build.Inset(cell, 248, 248, isLight: true);
        var (sign, word) = (Build.Icon(cell, null, 140).Place(0, 30), Build.Title(cell, "", Letters.Label, 230).Place(0, -80));
        var parts = cell.GameObject;
        parts.AddComponent<UIByElementList>(all => all.list =
        [
            parts.AddComponent<UIColorByElement>(by => (by.graphic, by.elementColors) = (plate, new TileElementColors().Filled(Elements.ColorOf))),
            parts.AddComponent<UISpriteByElement>(by => (by.image, by.elementSprites) = (sign, ElementTables.Of(static e => Elements.Picture("Element", e)))),
            parts.AddComponent<UITextByElement>(by => (by.text, by.strings) = (word, ElementTables.Of<StringParamLoc>(static e => e.ToString()))),
            parts.AddComponent<UITextGradientByElement>(by => (by.text, by.elementGradients) =
                (word, ElementTables.Of(static e => new TextGradient(Color.White, Color.White, Elements.ColorOf(e), Elements.ColorOf(e))))),
        ]).SetElement(Elements.At(index));
    }

    /// <summary>
    /// Frames follow the tier names in the order of their values, each as Frame_ and the name. The
    /// colours leave out Magical, so they run Common, Rare, Epic, Legendary.
    /// </summary>
    static void ByStars(RectTransform cell, int index)
    {
        var frame = Build.Picture(cell, new OrvAssetSprite(), 240, 240);
        var number = Build.Title(cell, $"{index}", Letters.Title);
        var parts = cell.GameObject;
        parts.AddComponent<UIByStarLevelList>(all => all.list =
        [
            parts.AddComponent<UISpriteAssetByStarLevel>(by => (by.rndr, by.sprites) = (frame.GetComponent<OrvAssetSpriteRenderer>(),
                [.. Enum.GetNames<StarUnitData.Tier>().Select(static tier => new OrvAssetSprite(Look.Piece($"Frame_{tier}")))])),
            parts.AddComponent<UIColorByStarLevel>(by => (by.graphic, by.colors) =
                (number, [.. rarities.Except([Rarity.Type.Magical]).Select(Rarity.GetDefaultColor)])),
        ]).SetStarLevel(index);
    }

    /// <summary>
    /// Draws the same level three ways: a pooled panel, a row that tints its stars and a row that
    /// gives empty ones another material. The level is index + 1, so the third cell has three stars
    /// of five. The three share the type UIRarity, which lets one loop set them.
    /// </summary>
    static void Stars(RectTransform cell, int index)
    {
        var copied = Build.Anchor(cell, UIObjectPoolManager.ObjectType.RarityPanel, 248, 60).Place(0, 80).AddOrGetChild<UIRarity>()!;
        copied.showEmptyImage = true;
        var tinted = cell.GameObject.AddComponent<UIRarityFill>(fill => fill.colorTints = Array.ConvertAll(Standing(0), static star =>
            star.GameObject.AddComponent<UIColorTintGroup>(static tint => tint.tintColor = Color.Hex(0x585070))));
        var grey = cell.GameObject.AddComponent<UIRarityMaterial>(fill => (fill.images, fill.emptyMaterial) = (Standing(-80), new("UI/Grayscale")));
        foreach (var row in (UIRarity[])[copied, tinted, grey])
            row.SetStarLevel(index + 1, Across);

        Image[] Standing(float y) =>
            [.. Enumerable.Range(0, Across).Select(i => Build.Icon(cell, Look.Piece("Star"), 50).Place(Placing.Spread(i, Across, 50), y))];
    }

    /// <summary>
    /// Builds the tables for colour, picture and size, joins them under one group and sets the
    /// rarity last, so that the tables are full when it is applied.
    /// </summary>
    static void ByRarity(RectTransform cell, int index)
    {
        var (card, word) = (Build.Icon(cell, null, 150).Place(0, 36), Build.Title(cell, "", Letters.Body, 240).Place(0, -100));
        var color = word.GameObject.AddComponent<UIRarityColor>(static by => Fill(by.rarityColors, Rarity.GetDefaultColor));
        var picture = cell.GameObject.AddComponent<UIRaritySprite>(by => by.image = card);
        // Magical uses the plain name Card, the others add their own, as in CardRare.
        Fill(picture.sprites, static rarity => Look.Thing(rarity == Rarity.Type.Magical ? "Card" : $"Card{rarity}"));
        var size = cell.GameObject.AddComponent<UIRarityScale>(by => by.target = card.Transform);
        // Each step in the enum's value adds 0.08: a value of 0 gives 0.7, a value of 2 gives
        // 0.86.
        Fill(size.scales, static rarity => 0.7f + (int)rarity * 0.08f);
        cell.GameObject.AddComponent<UIRarityGroup>(all => (all.rarityText, all.useAllCaps, all.rarityColors, all.uiRarities) =
            (word, true, [color], [picture, size])).SetRarity(rarities[index]);
    }

    /// <summary>
    /// Squares the index to reach ranks 1, 2, 5, 10 and 17. The prizes start at 1, 2 and 11, so,
    /// with each lasting until the next begins, the cells show one trophy, three gems and one gold.
    /// </summary>
    static void ByRank(RectTransform cell, int index)
    {
        int rank = 1 + index * index;
        var prize = Build.Picture(cell, new OrvAssetSprite(), 160, 160).Place(0, 36);
        Build.Title(cell, $"#{rank}", Letters.Label).Place(0, -90);
        cell.GameObject.AddComponent<UISpriteAssetByRank>(by => (by.rndr, by.rankSprites) =
            (prize.GetComponent<OrvAssetSpriteRenderer>(), [Prize(1, "Trophy"), Prize(2, "Gems"), Prize(11, "Gold")])).rank = rank;

        static RankData<OrvAssetSprite?> Prize(int from, string thing) => new(from, new(Look.Thing(thing)));
    }

    /// <summary>
    /// Asks entry for the five values before it writes the first field.
    /// </summary>
    static void Fill<T>(Rarity.RarityData<T> table, Func<Rarity.Type, T?> entry) =>
        (table.common, table.magical, table.rare, table.epic, table.legendary) =
            (entry(rarities[0]), entry(rarities[1]), entry(rarities[2]), entry(rarities[3]), entry(rarities[4]));
}
