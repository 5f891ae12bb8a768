/*
 * Fills the name, guild, hero pair and rival lists of the given WorldData from two tables and
 * returns that same object.
 */
using Orvane.Zarkona;

namespace Orvane.Content.Data;

/// <summary>What the server makes its computer-run players from.</summary>
static class Neighbourhood
{
    internal static WorldData Read(string folder, WorldData world)
    {
        // Rows that share a list name are joined in table order; a name without rows gives an
        // empty list, not an error.
        var lists = Table.Read(folder, "neighbours.csv").ToLookup(row => row["list"], row => row.Words("words"));
        string[] Words(string list) => [.. lists[list].SelectMany(words => words)];
        world.firstNames = Words("first names");
        world.lastNames = Words("last names");
        world.guildMoods = Words("guild moods");
        world.guildKinds = Words("guild kinds");
        // Pairs stay one array per row.
        world.pairs = [.. lists["pair"].Select(pair => Array.ConvertAll(pair, Heroes.Id))];
        world.rivals = [.. Table.Read(folder, "arenas.csv").Select(row => (float)row.Decimal("rivals"))];
        return world;
    }
}
