/*
 * Turns enumeration values into display text by two routes. Unit statuses and tile elements build
 * a term from the member's name and resolve it through StringParamLoc, while chest types and
 * currencies are matched by hand to ScriptLocalization entries. Icons come from TooltipConstants,
 * and no state is kept between calls.
 */
using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.Model;

namespace Orvane.Util;

/// <summary>The words and icons of a few enumerations.</summary>
public static class LocalizeUtil
{
    /// <summary>
    /// The member's name is part of the term, so renaming a member also changes the key that the
    /// table has to hold.
    /// </summary>
    public static string UnitStatusToLocalizedString(UnitStatus status) => ((StringParamLoc)$"UnitStatus/{status}").ToString();

    public static string TileElementToLocalizedString(TileElement element) => ((StringParamLoc)$"TileElement/{element}").ToString();

    public static string TileElementToIcon(TileElement element) => TooltipConstants.ElementToTag(element);

    /// <summary>
    /// SilverStart shares the words of Silver. A type without an arm gives empty text and no log
    /// line, unlike SpecTypeToLocalizedString, so a new chest type needs its own arm.
    /// </summary>
    public static string ChestTypeToLocalizedString(ChestTypes type) => type switch
    {
        ChestTypes.Wood => ScriptLocalization.ChestTypes.Wood,
        ChestTypes.Silver or ChestTypes.SilverStart => ScriptLocalization.ChestTypes.Silver,
        ChestTypes.Golden => ScriptLocalization.ChestTypes.Golden,
        ChestTypes.Crown => ScriptLocalization.ChestTypes.Crown,
        ChestTypes.Giant => ScriptLocalization.ChestTypes.Giant,
        ChestTypes.Magical => ScriptLocalization.ChestTypes.Magical,
        ChestTypes.Epic => ScriptLocalization.ChestTypes.Epic,
        ChestTypes.Legendary => ScriptLocalization.ChestTypes.Legendary,
        ChestTypes.King => ScriptLocalization.ChestTypes.King,
        ChestTypes.SuperMagical => ScriptLocalization.ChestTypes.SuperMagical,
        _ => "",
    };

    public static string SpecTypeToLocalizedString(SpecType type)
    {
        switch (type)
        {
            case SpecType.GEMS: return ScriptLocalization.Resources.Gems;
            case SpecType.GOLD: return ScriptLocalization.Resources.Gold;
            default:
                Log.Error($"[LocalizeUtil].SpecTypeToLocalizedString Unsupported: {type}");
                return "";
        }
    }
}
