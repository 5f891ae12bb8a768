using System.Text.Json.Serialization;
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Names a scene-object template: by a path in the shipped resources, by bundle and asset name, or by an entry of a
/// prefab database. Equal references name the same template.
/// </summary>
public sealed class OrvAssetPrefab : AssetReference<GameObject>
{
    public AssetLoadType assetType;
    [JsonIgnore] public GameObject? prefab;
    public string? prefabResourcePath;
    public string? prefabBundleName;
    public string? prefabAssetName;
    public string? prefabDatabasePath;
    public string? prefabDatabaseId;

    public OrvAssetPrefab() { }

    public OrvAssetPrefab(GameObject? prefab) => this.prefab = prefab;

    public OrvAssetPrefab(string bundleName, string assetName)
    {
        assetType = AssetLoadType.AssetBundle;
        prefabBundleName = bundleName;
        prefabAssetName = assetName;
    }

    /// <summary>Takes the names that the type needs, in the order of the fields; missing ones stay empty.</summary>
    public OrvAssetPrefab(AssetLoadType loadType, params string[] paths)
    {
        assetType = loadType;
        switch (loadType)
        {
            case AssetLoadType.Resources:
                prefabResourcePath = paths.ElementAtOrDefault(0);
                break;
            case AssetLoadType.AssetBundle:
                (prefabBundleName, prefabAssetName) = (paths.ElementAtOrDefault(0), paths.ElementAtOrDefault(1));
                break;
            case AssetLoadType.Database:
                (prefabDatabasePath, prefabDatabaseId) = (paths.ElementAtOrDefault(0), paths.ElementAtOrDefault(1));
                break;
        }
    }

    /// <summary>Whether a bundle's file is on this device. Templates that are built in code always are.</summary>
    public static Func<string, bool> IsBundleReady { get; set; } =
        static bundle => Templates.HasBundle(bundle) || OrvAssetBundle.bundleDownloader.IsAssetBundleReady(bundle);

    internal override AssetKey Key => assetType switch
    {
        AssetLoadType.Standard => new(assetType, prefab),
        AssetLoadType.Resources => new(assetType, null, prefabResourcePath),
        AssetLoadType.AssetBundle => new(assetType, null, prefabBundleName, prefabAssetName),
        _ => new(assetType, null, prefabDatabasePath, prefabDatabaseId),
    };

    internal override AssetKey Target => Follow(Key, Mordrel.PrefabDatabase.GetAsset);

    /// <summary>Whether it names anything.</summary>
    public bool IsSet() => Key switch
    {
        { Type: AssetLoadType.Standard } => prefab != null,
        { Type: AssetLoadType.Resources } key => !string.IsNullOrEmpty(key.Place),
        var key => !string.IsNullOrEmpty(key.Place) && !string.IsNullOrEmpty(key.Asset),
    };

    /// <summary>The template, held until it is given back with <see cref="Unload"/>, once for each call.</summary>
    public GameObject? GetPrefab() => Load();

    public T? GetPrefab<T>() where T : class => GetPrefab()?.GetComponent<T>();

    /// <inheritdoc cref="AssetReference{T}.LoadAsync"/>
    public void GetPrefabAsync(Component component, Action<GameObject?>? doneCallback) => LoadAsync(component, doneCallback);

    /// <summary>The template that was loaded last and is still held.</summary>
    public GameObject? GetCachedPrefab() => Cached;

    public void Unload(GameObject? toUnload) => GiveBack(toUnload);

    /// <summary>A new scene object from the template, or none when there is no such template. It holds the template while it lives.</summary>
    public GameObject? Instantiate(Transform? parent = null)
    {
        if (GetPrefab() is not { } loaded)
            return null;
        var made = loaded.Copy(parent);
        OrvAssetPrefabUnloader.Attach(made, this, loaded);
        (made.GetComponent<OrvAssetPrefabInstance>() ?? made.AddComponent<OrvAssetPrefabInstance>()).prefabAsset = this;
        return made;
    }

    /// <summary>The same for one of its components. An object without it is of no use and goes at once.</summary>
    public T? Instantiate<T>(Transform? parent = null) where T : class
    {
        var made = Instantiate(parent);
        var found = made?.GetComponent<T>();
        if (found == null)
            made?.DestroyNow();
        return found;
    }

    public override string ToString() => $"OrvAssetPrefab({assetType}: " + assetType switch
    {
        AssetLoadType.Standard => prefab == null ? "Null" : prefab.Name,
        AssetLoadType.Resources => OrNull(prefabResourcePath),
        AssetLoadType.AssetBundle => $"{OrNull(prefabBundleName)} -- {OrNull(prefabAssetName)}",
        _ => "",
    };

    static string OrNull(string? name) => string.IsNullOrEmpty(name) ? "Null" : name;
}
