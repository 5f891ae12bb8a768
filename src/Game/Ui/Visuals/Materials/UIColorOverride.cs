using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Paints its graphic over in one colour, through a property of a material that only this graphic has.</summary>
public class UIColorOverride : Component, IMaterialModifier, IOrvAssetRendererHandler
{
    [NotCopied] Graphic? graphic_;

    public string colorProperty { get; set { field = value; SetDirty(); } } = "_OverrideColor";

    public Color overrideColor { get; set { field = value; SetDirty(); } } = Color.White;

    /// <summary>What is copied in its first frame; without one, the plain shader that paints over.</summary>
    public Material? material { get; set { field = value; SetDirty(); } }

    public void SetDirty() => graphic_?.SetMaterialDirty();

    public virtual Material GetModifiedMaterial(Material baseMaterial)
    {
        if (Enabled && baseMaterial.HasProperty(colorProperty))
            baseMaterial.SetColor(colorProperty, overrideColor);
        return baseMaterial;
    }

    public virtual void UpdateMaterial(Material? material) => this.material = material;

    protected override void OnStart()
    {
        graphic_ = GetComponent<Graphic>();
        graphic_?.Material = material?.Copy() ?? new("UI/OverrideColor");
    }

    protected override void OnAnimated() => SetDirty();
}
