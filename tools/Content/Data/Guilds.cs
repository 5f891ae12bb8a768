/*
 * Fills the icon choices of a guild's sign from the names in the settings, cloths as background
 * and emblems as foreground.
 */
using System.Text.Json;
using Orvane.Zarkona;

namespace Orvane.Content.Data;

static class Guilds
{
    internal static GuildsData Read(GuildsData guilds, JsonElement signs)
    {
        guilds.bgIcons = Catalogue(signs.GetProperty("cloths"), ArtNames.Cloth);
        guilds.fgIcons = Catalogue(signs.GetProperty("emblems"), ArtNames.Emblem);
        return guilds;
    }

    /// <summary>
    /// Repeated names are dropped first, since ToDictionary would throw at the second.
    /// </summary>
    static Dictionary<string, GuildsData.GuildIconSprite> Catalogue(JsonElement names, Func<string, OrvAssetSprite> draw) =>
        names.EnumerateArray().Select(name => name.GetString()!).Distinct()
        .ToDictionary(name => name, name => new GuildsData.GuildIconSprite(name, draw(name)));
}
