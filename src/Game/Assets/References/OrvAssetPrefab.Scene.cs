using Orvane.Engine;

namespace Orvane;

public sealed partial class OrvAssetPrefab
{
    /// <summary>The template itself, to be copied; each call wants one <see cref="Unload"/>.</summary>
    public GameObject? GetPrefab() =>
        prefabBundleName == null || prefabAssetName == null ? null : Templates.Get(prefabBundleName, prefabAssetName);

    /// <summary>Templates stay for the whole run, so far.</summary>
    public void Unload(GameObject template) { }

    /// <summary>A new scene object from the template, or none when there is no such template.</summary>
    public GameObject? Instantiate() => GetPrefab()?.Copy();

    public T? Instantiate<T>() where T : class => Instantiate()?.GetComponent<T>();
}
