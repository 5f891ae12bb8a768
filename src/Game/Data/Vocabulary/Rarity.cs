/*
 * Defines the rarity scale in ascending order, with a display text and default colour for its
 * steps.
 */
using Orvane.Engine;

namespace Orvane.Mordrel.Constants;

public static partial class Rarity
{
    public enum Type
    {
        Basic = 0,
        Common = 1,
        Uncommon = 2,
        Magical = 3,
        Rare = 4,
        Epic = 5,
        Legendary = 6,
        Divine = 7,
        Mythic = 8,
    }

    /// <summary>
    /// Returns the enum member's own name, so renaming a member changes this text.
    /// </summary>
    public static string GetDisplayString(Type rarity) => rarity.ToString();

    public static Color GetDefaultColor(Type rarity)
    {
        switch (rarity)
        {
            case Type.Basic: return Color.White;
            case Type.Common: return Color.Hex(0x4DFF90);
            case Type.Magical: return Color.Hex(0x65D2FF);
            case Type.Rare: return Color.Hex(0xFFE13A);
            case Type.Epic: return Color.Hex(0xFF9524);
            case Type.Legendary: return Color.Hex(0xEE4DFF);
            // Uncommon, Divine and Mythic have no case above, so they land here with undefined
            // values: a logged warning and white.
            default:
                OrvDebug.LogWarning("Rarity not recognized: " + rarity);
                return Color.White;
        }
    }
}
