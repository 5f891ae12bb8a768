/*
 * Drives one material property, chosen by type and name, on a list of renderers. The setters go
 * through Set, which stores type, name and value and then calls UpdateMaterials. That gives each
 * renderer its own copy of its material and writes the value with ApplyTo. The longer ApplyTo also
 * serves callers that blend between a source material and the held value.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.Util;

/// <summary>Holds one value of a material's property and writes it into the materials of its renderers, also while an animation changes it.</summary>
public sealed class MaterialModifier : Component
{
    public enum PropertyType
    {
        Float = 0,
        Int = 1,
        Vector = 2,
        Color = 3,
        Texture = 4,
    }

    public PropertyType m_type;
    public string? m_property;
    public float m_floatValue;
    public int m_intValue;
    public Vector3 m_vectorValue;
    public Color m_colorValue = Color.White;
    public Texture? m_textureValue;
    public Renderer[] renderers = [];

    /// <summary>One copy for each renderer, since others may share the material that it came with.</summary>
    [NotCopied] Material?[]? own;

    public PropertyType type => m_type;

    public float floatValue { get => m_floatValue; set => SetFloat(value); }

    public string? GetPropertyName() => m_property;

    public float GetFloat() => m_floatValue;

    /// <summary>
    /// Keeps the property name but switches the modifier to Float, whatever type it had.
    /// </summary>
    public void SetFloat(float value) => SetFloat(m_property, value);

    public void SetFloat(string? property, float value) => Set(PropertyType.Float, property, ref m_floatValue, value);

    public void SetInt(string? property, int value) => Set(PropertyType.Int, property, ref m_intValue, value);

    public void SetVector(string? property, Vector3 value) => Set(PropertyType.Vector, property, ref m_vectorValue, value);

    public void SetColor(string? property, Color value) => Set(PropertyType.Color, property, ref m_colorValue, value);

    public void SetTexture(string? property, Texture? value) => Set(PropertyType.Texture, property, ref m_textureValue, value);

    /// <summary>
    /// For callers that wrote the public fields or the renderers directly, which does not pass
    /// through Set.
    /// </summary>
    public void SetDirty() => UpdateMaterials();

    public void UpdateMaterials()
    {
        // Also true while own is null. A new array starts empty, so every renderer with a material
        // gets a fresh copy below.
        if (own?.Length != renderers.Length)
            own = new Material?[renderers.Length];
        for (int i = 0; i < renderers.Length; i++)
        {
            var renderer = renderers[i];
            if (renderer == null || renderer.Material is not { } material)
                continue;
            // Copies on the first pass and after another material was put into the renderer;
            // otherwise the copy in place is used again.
            if (material != own[i])
                renderer.Material = own[i] = material.Copy();
            ApplyTo(own[i]!);
        }
    }

    /// <summary>
    /// At full blend the source is only asked whether it has the property; its value is not read.
    /// </summary>
    public void ApplyTo(Material material) => ApplyTo(material, material, 1);

    /// <summary>Writes a mixture of the source's value and this one; a texture changes halfway.</summary>
    public void ApplyTo(Material? source, Material? target, float blend)
    {
        if (string.IsNullOrEmpty(m_property) || source == null || target == null)
            return;
        // A source without the property has nothing to mix with, so the held value is written in
        // full whatever the blend.
        float share = source.HasProperty(m_property) ? Math.Clamp(blend, 0, 1) : 1;
        switch (m_type)
        {
            case PropertyType.Float:
                // From 2 in the source to 6 held, a blend of 0.25 writes 3.
                target.SetFloat(m_property, share >= 1 ? m_floatValue : float.Lerp(source.GetFloat(m_property), m_floatValue, share));
                break;
            case PropertyType.Int:
                // Mixed as floats, then rounded: from 2 to 6 at 0.4 gives 3.6, written as 4.
                target.SetInt(m_property, share >= 1 ? m_intValue : MathUtil.RoundToInt(float.Lerp(source.GetInt(m_property), m_intValue, share)));
                break;
            case PropertyType.Vector:
                var vector = share >= 1 ? new(m_vectorValue, 0) : Vector4.Lerp(source.GetVector(m_property), new(m_vectorValue, 0), share);
                // W is cleared after the mixture too, as the source's own W would otherwise show
                // through.
                target.SetVector(m_property, vector with { W = 0 });
                break;
            case PropertyType.Color:
                target.SetColor(m_property, share >= 1 ? m_colorValue : Color.Lerp(source.GetColor(m_property), m_colorValue, share));
                break;
            case PropertyType.Texture:
                // Exactly 0.5 already takes the held texture.
                target.SetTexture(m_property, share >= 0.5f ? m_textureValue : source.GetTexture(m_property));
                break;
        }
    }

    /// <summary>
    /// Goes past the comparison in Set, because an animated field already holds its new value.
    /// </summary>
    protected override void OnAnimated() => UpdateMaterials();

    /// <summary>
    /// A call may point the modifier at another property; what was written to the former one stays
    /// in the materials.
    /// </summary>
    void Set<T>(PropertyType type, string? property, ref T field, T value)
    {
        if (m_type == type && m_property == property && EqualityComparer<T>.Default.Equals(field, value))
            return;
        (m_type, m_property, field) = (type, property, value);
        UpdateMaterials();
    }
}

public static class MaterialUtil
{
    public static Material CloneMaterial(Material material) => material.Copy();
}
