using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Model;

namespace Orvane.Util;

/// <summary>The words and icons of a few enumerations.</summary>
public static class LocalizeUtil
{
    public static string UnitStatusToLocalizedString(UnitStatus status) => ((StringParamLoc)$"UnitStatus/{status}").ToString();

    public static string TileElementToLocalizedString(TileElement element) => ((StringParamLoc)$"TileElement/{element}").ToString();

    public static string TileElementToIcon(TileElement element) => TooltipConstants.ElementToTag(element);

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
