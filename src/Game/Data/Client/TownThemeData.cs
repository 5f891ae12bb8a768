namespace Orvane.Zarkona;

/// <summary>How the lobby is dressed between two dates.</summary>
public sealed class TownThemeData
{
    public DateTime start;
    public DateTime end;
    public OrvAssetPrefab? prefabAsset;
    public OrvAssetPrefab? platformPrefabAsset;
    public OrvAssetSprite? platformLeftAsset;
    public OrvAssetSprite? platformRightAsset;
}
