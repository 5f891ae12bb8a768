using Orvane;
using Orvane.Engine;

/// <summary>Keeps sprites with its scene, and has their pictures ready before the first frame shows them.</summary>
public sealed class SpritePreloader : Component
{
    public Sprite?[] sprites = [];

    protected override void OnCreated()
    {
        foreach (var sprite in sprites)
            sprite?.Texture.Decode();
    }
}

/// <summary>Pictures give their bundles back by themselves; this only says so to whoever still uses it.</summary>
public sealed class ABImageHierachyUnloader : Component
{
    protected override void OnCreated() => OrvDebug.LogWarning("ABImageHierachyUnloader no longer needed. Please remove", this);
}

/// <summary>Marks an object that belongs to an archive of bundles.</summary>
public sealed class OrvAssetZipManifest : Component;

/// <summary>The names of bundles as a record: single ones, and those that are packed together.</summary>
public sealed class AssetBundleList
{
    public string[] bundles = [];
    public string[] consolidated = [];
}
