using Orvane.Engine;

namespace Orvane;

/// <summary>Remembers which reference an object was made from, so that others can tell whether it is still the right one.</summary>
public sealed class OrvAssetPrefabInstance : Component
{
    public OrvAssetPrefab? prefabAsset;
}

/// <summary>Holds the template that an object was made from, and gives it back when the object goes.</summary>
public sealed class OrvAssetPrefabUnloader : Component
{
    [NotCopied] OrvAssetPrefab? m_toUnload;
    [NotCopied] GameObject? m_loadedPrefab;

    public static void Attach(GameObject made, OrvAssetPrefab reference, GameObject loadedPrefab) =>
        made.GetOrAddComponent<OrvAssetPrefabUnloader>().SetUnloadData(reference, loadedPrefab);

    public void SetUnloadData(OrvAssetPrefab? toUnload, GameObject? loadedPrefab) => (m_toUnload, m_loadedPrefab) = (toUnload, loadedPrefab);

    protected override void OnDestroyed() => m_toUnload?.Unload(m_loadedPrefab);

    protected override void OnDestroyedAsleep() => OnDestroyed();
}
