using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Gives its graphic a material of its own, and writes the properties of a <see cref="UIMaterialModifier"/> into it.</summary>
public class UIMaterialModifierTarget : Component, IMaterialModifier
{
    public UIMaterialModifier? sourceModifier { get; set => Set(ref field, value); }

    public bool active { get; set => Set(ref field, value); }

    /// <summary>What is copied when it is switched on; without one, the material that the graphic has.</summary>
    public Material? material { get; set => Set(ref field, value); }

    // A template sets the properties before the component has an object.
    public Graphic? graphic => GameObject?.GetComponent<Graphic>();

    public void SetDirty() => graphic?.SetMaterialDirty();

    public virtual Material GetModifiedMaterial(Material baseMaterial)
    {
        // Before it was first switched on, the material is still the one that others draw with.
        if (active && sourceModifier != null && baseMaterial != material && baseMaterial != Material.Default)
            foreach (var property in sourceModifier.properties)
                property.ApplyTo(baseMaterial, sourceModifier.blend);
        return baseMaterial;
    }

    protected override void OnEnabled()
    {
        if (graphic is { } own)
            own.Material = (material ?? own.Material).Copy();
    }

    void Set<T>(ref T slot, T value)
    {
        if (EqualityComparer<T>.Default.Equals(slot, value))
            return;
        slot = value;
        SetDirty();
    }
}
