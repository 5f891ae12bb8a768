using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Draws the particles beside it, and the trail behind them, with materials by their references. It keeps them while it
/// is disabled, until its owner unloads it or it is destroyed.
/// </summary>
public sealed class OrvAssetParticleMaterial : Component, IUnloadable
{
    public enum RendererType { Base = 0, Trail = 1 }

    public OrvAssetMaterial? baseMaterial = new();
    public OrvAssetMaterial? trailMaterial = new();

    [NotCopied] ShownAsset<Material>? shownBase, shownTrail;

    public OrvAssetMaterial? GetMaterialAssetByType(RendererType rendererType) => rendererType switch
    {
        RendererType.Base => baseMaterial,
        RendererType.Trail => trailMaterial,
        _ => null,
    };

    /// <summary>Names another material for the next update.</summary>
    public void SetMaterialAssetByType(RendererType rendererType, OrvAssetMaterial? material)
    {
        if (rendererType == RendererType.Base)
            baseMaterial = material;
        else if (rendererType == RendererType.Trail)
            trailMaterial = material;
    }

    /// <summary>The reference's own copy, which is not the one that is drawn.</summary>
    public Material? GetMaterial(RendererType rendererType) => GetMaterialAssetByType(rendererType)?.GetAsset();

    /// <summary>Names the small version while that is drawn in place of the right one; otherwise none.</summary>
    public OrvAssetMaterial? GetLowResMaterialAssetByType(RendererType rendererType) =>
        Shown(rendererType).Place is { IsInBundle: true } place && place.Place != GetMaterialAssetByType(rendererType)?.assetBundleName
            ? new() { assetType = AssetLoadType.AssetBundle, assetBundleName = place.Place, assetName = place.Asset }
            : null;

    /// <summary>Draws with another material, from now on or from when it is next enabled. Nothing happens when it is the very same reference.</summary>
    /// <param name="oldMaterial">Not needed: the component knows what it holds.</param>
    public void SetAndUpdateMaterial(RendererType rendererType, OrvAssetMaterial? newMaterial, Material? oldMaterial = null)
    {
        if (ReferenceEquals(GetMaterialAssetByType(rendererType), newMaterial))
            return;
        SetMaterialAssetByType(rendererType, newMaterial);
        UpdateMaterial(rendererType);
    }

    public void UpdateMaterial(RendererType rendererType)
    {
        var shown = Shown(rendererType);
        if (IsActiveAndEnabled)
            shown.Load(GetMaterialAssetByType(rendererType));
    }

    public void SetRendererMaterialByType(RendererType rendererType, Material? material)
    {
        if (rendererType == RendererType.Base && GetComponent<ParticleSystem>() is { } particles)
            particles.Material = material;
        else if (rendererType == RendererType.Trail && GetComponent<TrailRenderer>() is { } trail)
            trail.Material = material;
    }

    public void UnloadMaterial(RendererType rendererType) => Shown(rendererType).Unload();

    public void Unload()
    {
        shownBase?.Unload();
        shownTrail?.Unload();
    }

    /// <summary>The small versions stay, also when the right ones arrive.</summary>
    public void RemoveListenToDownload()
    {
        shownBase?.StopWaiting();
        shownTrail?.StopWaiting();
    }

    protected override void OnEnabled()
    {
        Shown(RendererType.Base).Keep(baseMaterial);
        Shown(RendererType.Trail).Keep(trailMaterial);
    }

    protected override void OnDestroyed() => Unload();

    ShownAsset<Material> Shown(RendererType rendererType) => rendererType switch
    {
        RendererType.Base => shownBase ??= Showing(rendererType),
        RendererType.Trail => shownTrail ??= Showing(rendererType),
        _ => throw new ArgumentException($"Unsupported renderer type: {rendererType}"),
    };

    ShownAsset<Material> Showing(RendererType rendererType) =>
        new("[OrvAssetParticleMaterial].ListenToDownload", found => SetRendererMaterialByType(rendererType, found?.Copy()));
}
