namespace Orvane;

/// <summary>Names a font, by a path in the shipped resources or by bundle and asset name.</summary>
public sealed partial class OrvAssetFontTMPro
{
    public AssetLoadType assetType;
    public string? resourcePath;
    public string? assetBundleName;
    public string? assetName;

    public OrvAssetFontTMPro() { }

    public OrvAssetFontTMPro(string resourcePath)
    {
        assetType = AssetLoadType.Resources;
        this.resourcePath = resourcePath;
    }
}
