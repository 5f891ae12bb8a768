using System.Globalization;
using Orvane.Engine;

namespace Orvane.Zarkona;

/// <summary>Remembers which content of an event the player has seen.</summary>
public static class IsNewContentManager
{
    public static long SaveEventHash(DungeonType dungeonType, long checkSum)
    {
        Preferences.Shared.SetString($"EVENT_{dungeonType}_PREV_HASH", checkSum.ToString(CultureInfo.InvariantCulture));
        return checkSum;
    }

    /// <summary>The home button has no such mark.</summary>
    public static bool IsShowNewOnHomeBtn(PlayerData newPlayerData) => false;
}
