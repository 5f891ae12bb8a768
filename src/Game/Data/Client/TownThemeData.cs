namespace Orvane.Zarkona;

/// <summary>How the lobby is dressed between two dates.</summary>
public sealed class TownThemeData
{
    const string HalloweenBundle = "town/themes_zip/halloween/";

    public DateTime start;
    public DateTime end;
    public OrvAssetPrefab? prefabAsset;
    public OrvAssetPrefab? platformPrefabAsset;
    public OrvAssetSprite? platformLeftAsset;
    public OrvAssetSprite? platformRightAsset;

    internal static TownThemeData Halloween => new()
    {
        start = new(2019, 10, 1),
        end = new(2019, 11, 10),
        prefabAsset = new(HalloweenBundle + "prefabs", "Theme_Halloween"),
        platformPrefabAsset = new(HalloweenBundle + "prefabs", "Theme_HalloweenPlatform"),
        platformLeftAsset = new(HalloweenBundle + "textures.hd", "Theme_Hallow_Platform_L"),
        platformRightAsset = new(HalloweenBundle + "textures.hd", "Theme_Hallow_Platform_R"),
    };
}
