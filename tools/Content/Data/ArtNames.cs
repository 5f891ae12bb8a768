/*
 * Turns short names from the data into references made of a bundle path and an asset name, so that
 * both spellings are kept in one place.
 */
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;

namespace Orvane.Content.Data;

/// <summary>What the data files call the pictures that they need.</summary>
static class ArtNames
{
    internal static OrvAssetPrefab ArenaBackground(string place) => new($"arenas/{place}/prefabs", "ArenaBackground");
    internal static OrvAssetPrefab Chest(ChestTypes type) => new("ui/chests/prefabs", "Chest_" + type);
    /// <summary>
    /// The folder is in lower case while the asset keeps the id's own case: Fox2 gives
    /// skins/fox2/unit_1.hd and Skin_Fox2_1.
    /// </summary>
    internal static OrvAssetSprite Skin(string id) => Sprite($"skins/{id.ToLowerInvariant()}/unit_1.hd", $"Skin_{id}_1");
    internal static OrvAssetSprite Product(string picture) => Sprite("ui/store/textures.hd", picture);
    internal static OrvAssetSprite Thing(string name) => Sprite("ui/things/textures.hd", name);
    internal static OrvAssetSprite Cloth(string name) => Sprite("ui/guild/textures.hd", "Cloth_" + name);
    internal static OrvAssetSprite Emblem(string name) => Sprite("ui/guild/textures.hd", "Emblem_" + name);

    static OrvAssetSprite Sprite(string bundle, string asset) => new(bundle, asset);
}
