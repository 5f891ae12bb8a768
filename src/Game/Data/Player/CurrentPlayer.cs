using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona;

/// <summary>
/// The player at this device, for records whose answer depends on who asks. A server, which looks after many players
/// at once, leaves it empty.
/// </summary>
public static class CurrentPlayer
{
    public static PlayerData? data
    {
        get;
        set
        {
            field = value;
            LocalPlayer.uid = value?.uid;
        }
    }

    /// <summary>The running season, and the player's trophies in it; the service for battles between players keeps both.</summary>
    public static ArenaData? season;
    public static int trophies;

    /// <summary>0 while nobody has logged in.</summary>
    public static uint uid => LocalPlayer.uid ?? 0;

    public static ArenaTier? arenaTier => season?.GetArenaTierByTrophy(trophies);

    /// <summary>Some tables divide the players by number, except for the old ones up to <paramref name="lastOld"/>.</summary>
    internal static T PickAbove<T>(IReadOnlyList<T> table, uint lastOld) => uid > lastOld ? table[(int)(uid % table.Count)] : table[0];

    /// <summary>The same, where the bound itself already belongs to the new ones.</summary>
    internal static T PickFrom<T>(IReadOnlyList<T> table, uint firstNew) => uid >= firstNew ? table[(int)(uid % table.Count)] : table[0];
}
