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

    /// <summary>Draws with another material. Nothing happens when it is the very same reference.</summary>
    public void SetAndUpdateMaterial(OrvAssetMaterial? newMaterial)
    {
        if (ReferenceEquals(material, newMaterial))
            return;
        material = newMaterial;
        UpdateMaterial();
    }

    public void UpdateMaterial()
    {
        if (IsActiveAndEnabled)
            (shown ??= new(Show)).Load(material);
    }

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

    protected override void OnEnabled()
    {
        if (shown?.Asset == null)
            UpdateMaterial();
    }

    protected override void OnDestroyed() => Unload();

    void Show(Material? found) => SetRendererMaterial(found?.Copy());
}
