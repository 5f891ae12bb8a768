/*
 * Reads a card's file name back into its values, finding each by its key letter, so that the order
 * of parts does not matter and unknown ones are passed over.
 */
using System.Globalization;
using Orvane.Util;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UnitCardCache;

/// <summary>What the name of a card's file says. A number that is missing is 0, and one that cannot be read is -1.</summary>
public readonly record struct UnitCardCacheInfo(int version, int bundleVersion, string? unitId, string? skinId, ObjectType poolType, int lvl, int shardCount,
    string? languageCode, int width, int height, int overlayCamPixelHeight, bool isLowRes)
{
    public static UnitCardCacheInfo CreateFromFilename(string filename)
    {
        string[] parts = Path.GetFileNameWithoutExtension(filename).Split("__");
        string? skin = Text('S');
        return new(Number('v'), Number('b'), Text('u'), "null".Equals(skin, StringComparison.OrdinalIgnoreCase) ? null : skin,
            EnumUtil.TryParseEnum<ObjectType>(Text('p')) ?? ObjectType.UnitCard, Number('l'), Number('s'), Text('c'), Number('w'), Number('h'), Number('o'),
            Text('r') == "low");

        // Case counts, since s and S are different keys. From "w-120" comes "120", while "w-" has
        // no value and counts as missing.
        string? Text(char key) => Array.Find(parts, part => part is [var first, '-', _, ..] && first == key)?[2..];

        // Only plain digits are accepted, so a sign or a space gives -1.
        int Number(char key) => Text(key) is not { } digits
            ? 0 : int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out int value) ? value : -1;
    }
}
