using Orvane.Engine;

namespace Orvane;

/// <summary>Wants to know which material the object's <see cref="OrvAssetRenderer"/> has put on.</summary>
public interface IOrvAssetRendererHandler
{
    void UpdateMaterial(Material? material);
}

/// <summary>
/// Draws the picture beside it with a material by its reference, in a copy that nobody else uses. It keeps the material
/// while it is disabled, until its owner unloads it or it is destroyed.
/// </summary>
public sealed class OrvAssetRenderer : Component, IUnloadable
{
    public OrvAssetMaterial? material = new();

    [NotCopied] ShownAsset<Material>? shown;

    ShownAsset<Material> Shown => shown ??= new("[OrvAssetRenderer].ListenToDownload", Show);

    /// <summary>Draws with another material, from now on or from when it is next enabled. Nothing happens when it is the very same reference.</summary>
    /// <param name="oldMaterial">Not needed: the component knows what it holds.</param>
    public void SetAndUpdateMaterial(OrvAssetMaterial? newMaterial, Material? oldMaterial = null)
    {
        if (ReferenceEquals(material, newMaterial))
            return;
        SetMaterialAsset(newMaterial);
        UpdateMaterial();
    }

    /// <summary>Names another material for the next update.</summary>
    public void SetMaterialAsset(OrvAssetMaterial? material) => this.material = material;

    /// <summary>The reference's own copy, which is not the one that is drawn.</summary>
    public Material? GetMaterialFromAsset() => material?.GetAsset();

    /// <summary>The small version of a material, and a reference to give it back by; none where there is no such bundle.</summary>
    public static Material? GetMaterialFromLowRes(OrvAssetMaterial originalMaterial, ref OrvAssetMaterial? lowResMaterial)
    {
        var bundle = OrvAssetBundle.GetLowResBundleName(originalMaterial.assetBundleName);
        if (bundle == originalMaterial.assetBundleName || !OrvAssetBundle.HasBundle(bundle))
            return null;
        lowResMaterial?.UnloadAsset();
        lowResMaterial = new() { assetType = AssetLoadType.AssetBundle, assetBundleName = bundle, assetName = originalMaterial.assetName };
        return lowResMaterial.GetAsset();
    }

    public void UpdateMaterial()
    {
        if (IsActiveAndEnabled)
            Shown.Load(material);
    }

    /// <summary>The small version stays, also when the right one arrives.</summary>
    public void RemoveListenToDownload() => shown?.StopWaiting();

    public void UnloadMaterial() => shown?.Unload();

    public void Unload() => UnloadMaterial();

    public void SetRendererMaterial(Material? value)
    {
        if (GetComponent<Renderer>() is { } renderer)
            renderer.Material = value;
        else if (GetComponent<Graphic>() is { } graphic)
            graphic.Material = value;
        foreach (var part in GameObject.Components)
            if (part is IOrvAssetRendererHandler handler)
                handler.UpdateMaterial(value);
    }

    protected override void OnEnabled() => Shown.Keep(material);

    protected override void OnDestroyed() => Unload();

    void Show(Material? found) => SetRendererMaterial(found?.Copy());
}
