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

    public OrvAssetMaterial? GetMaterialAssetByType(RendererType rendererType) => rendererType == RendererType.Trail ? trailMaterial : baseMaterial;

    /// <summary>Draws with another material. Nothing happens when it is the very same reference.</summary>
    public void SetAndUpdateMaterial(RendererType rendererType, OrvAssetMaterial? newMaterial)
    {
        if (ReferenceEquals(GetMaterialAssetByType(rendererType), newMaterial))
            return;
        if (rendererType == RendererType.Trail)
            trailMaterial = newMaterial;
        else
            baseMaterial = newMaterial;
        UpdateMaterial(rendererType);
    }

    public void UpdateMaterial(RendererType rendererType)
    {
        if (!IsActiveAndEnabled)
            return;
        if (rendererType == RendererType.Trail)
            (shownTrail ??= new(ShowTrail)).Load(trailMaterial);
        else
            (shownBase ??= new(ShowBase)).Load(baseMaterial);
    }

    public void Unload()
    {
        shownBase?.Unload();
        shownTrail?.Unload();
    }

    protected override void OnEnabled()
    {
        if (shownBase?.Asset == null)
            UpdateMaterial(RendererType.Base);
        if (shownTrail?.Asset == null)
            UpdateMaterial(RendererType.Trail);
    }

    protected override void OnDestroyed() => Unload();

    void ShowBase(Material? found)
    {
        if (GetComponent<ParticleSystem>() is { } particles)
            particles.Material = found?.Copy();
    }

    void ShowTrail(Material? found)
    {
        if (GetComponent<TrailRenderer>() is { } trail)
            trail.Material = found?.Copy();
    }
}
