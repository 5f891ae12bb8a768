using Orvane.Util;
using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona;

/// <summary>
/// The player at this device, for records whose answer depends on who asks. While a server works for one of its
/// players, it is that one.
/// </summary>
public static class CurrentPlayer
{
    internal sealed class Seat
    {
        internal PlayerData? Data;
        internal ArenaData? Season;
        internal int Trophies;
    }

    static readonly Seat device = new();

    static Seat Taken => ServerScope.Current?.Seat ?? device;

    static CurrentPlayer() => RestartHelper.AtEveryRestart(static () => (data, season, trophies) = (null, null, 0));

    public static PlayerData? data
    {
        get => Taken.Data;
        set
        {
            Taken.Data = value;
            if (Taken == device)
                LocalPlayer.uid = value?.uid;
        }
    }

    /// <summary>The running season, and the player's trophies in it; the service for battles between players keeps both.</summary>
    public static ArenaData? season { get => Taken.Season; set => Taken.Season = value; }
    public static int trophies { get => Taken.Trophies; set => Taken.Trophies = value; }

    /// <summary>0 while nobody has logged in.</summary>
    public static uint uid => (Taken == device ? LocalPlayer.uid : Taken.Data?.uid) ?? 0;

    public static ArenaTier? arenaTier => season?.GetArenaTierByTrophy(trophies);

    /// <summary>Some tables divide the players by number, except for the old ones up to <paramref name="lastOld"/>.</summary>
    internal static T PickAbove<T>(IReadOnlyList<T> table, uint lastOld) => uid > lastOld ? table[(int)(uid % table.Count)] : table[0];

    /// <summary>The same, where the bound itself already belongs to the new ones.</summary>
    internal static T PickFrom<T>(IReadOnlyList<T> table, uint firstNew) => uid >= firstNew ? table[(int)(uid % table.Count)] : table[0];
}
