namespace Orvane;

/// <summary>How an asset reference names its asset.</summary>
public enum AssetLoadType
{
    Standard = 0,
    Resources = 1,
    AssetBundle = 2,
    Database = 3,
}
