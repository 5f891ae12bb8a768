using Orvane.Engine;

namespace Orvane;

public sealed partial class OrvAssetPrefab
{
    /// <summary>A new scene object from the template, or none when there is no such template.</summary>
    public GameObject? Instantiate() =>
        prefabBundleName == null || prefabAssetName == null ? null : Templates.Get(prefabBundleName, prefabAssetName)?.Copy();

    public T? Instantiate<T>() where T : class => Instantiate()?.GetComponent<T>();
}
