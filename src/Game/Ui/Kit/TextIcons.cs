/*
 * Turns the icon names in a text into sprites, for two sheets only. TryFind checks the sheet, then
 * its cache, and asks Find just when the name is new or its sprite has been destroyed.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Constants;

namespace Orvane.Zarkona.Kit;

/// <summary>The elements and goods that texts show between their words, under the names that descriptions give them.</summary>
public sealed class TextIcons : IInlineSprites
{
    readonly Dictionary<string, Sprite?> known = [];

    public bool TryFind(ReadOnlySpan<char> sheet, ReadOnlySpan<char> name, out InlineSprite sprite)
    {
        sprite = default;
        if (sheet is not "TooltipSprites_HeroTypes" && !sheet.SequenceEqual(TooltipConstants.SpriteAssetName))
            return false;
        // The span itself serves as the key, so a hit makes no string. A name that led to nothing
        // is kept as null and not searched for again.
        if (!known.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var picture) || picture is { IsDestroyed: true })
            known[name.ToString()] = picture = Find(name.ToString());
        if (picture == null)
            return false;
        sprite = new(picture) { HasOwnColors = true };
        return true;
    }

    /// <summary>
    /// The fixed names come first; a name such as "HeroType_X" goes to the bundle whole, prefix
    /// included, and what is left is taken for a tile.
    /// </summary>
    static Sprite? Find(string name) => name switch
    {
        "Gem" => Look.Thing("Gems"),
        "Gold" => Look.Thing("Gold"),
        "Button" => Look.Thing("Button"),
        "StarWhite" => Look.Piece("Star"),
        _ when name.StartsWith("HeroType_", StringComparison.Ordinal) => Bundles.GetSprite(Mordrel.ShippedDatabases.HeroTypeBundle, name),
        _ => Look.Tile(name),
    };
}
