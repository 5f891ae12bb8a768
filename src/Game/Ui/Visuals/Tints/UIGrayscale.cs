using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>Takes the colour out of its graphic, of those it lists and, when <see cref="recursive"/>, of all below it.</summary>
public class UIGrayscale : Component, IMaterialModifier, IUnloadable
{
    const string Shader = "UI/Grayscale";

    /// <summary>Made when first needed.</summary>
    public Material? material;

    /// <summary>Others that turn grey with it; never its own.</summary>
    public Graphic?[] graphics = [];

    public bool active { get; set { field = value; UpdateDisplay(); } }

    public bool recursive
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (GameObject is not null)
                ApplyBelow(active);
        }
    }

    bool IsExcluded => GetComponent<UIGrayscaleExclude>() is not null;

    public virtual void Unload() => active = false;

    /// <summary>Also reaches graphics that were added below since it turned grey.</summary>
    public void UpdateDisplay()
    {
        if (GameObject is null || IsExcluded)
            return;
        GetComponent<Graphic>()?.SetMaterialDirty();
        ApplyGrayscaleAll(active);
    }

    public void ApplyGrayscaleAll(bool isEnabled)
    {
        foreach (var graphic in graphics)
            ApplyGrayscaleSingle(graphic, isEnabled);
        if (recursive)
            ApplyBelow(isEnabled);
    }

    public void ApplyGrayscaleSingle(Graphic? g, bool isEnabled)
    {
        if (g == null)
            return;
        if (g is Label)
            Switch<UIGrayscaleTMProText>(g, isEnabled)?.active = isEnabled;
        else if (Switch<UIGrayscale>(g, isEnabled) is { } other && other != this)
        {
            other.material ??= material;
            other.active = isEnabled;
        }
    }

    public virtual Material GetModifiedMaterial(Material baseMaterial) =>
        !active || !Enabled || IsExcluded || baseMaterial.Shader == Shader || GetComponent<Graphic>() is Label ? baseMaterial : material ??= new(Shader);

    // A template may have set it before there was anything to turn grey.
    protected override void OnCreated()
    {
        if (active)
            UpdateDisplay();
    }

    /// <summary>What never was grey needs nothing added to stay so.</summary>
    static T? Switch<T>(Graphic on, bool mayAdd) where T : Component, new() => mayAdd ? on.GameObject.GetOrAddComponent<T>() : on.GetComponent<T>();

    void ApplyBelow(bool isEnabled)
    {
        var below = ListPool<Graphic>.Get();
        GameObject.GetComponentsInChildren(below, includeInactive: true);
        foreach (var graphic in below)
            ApplyGrayscaleSingle(graphic, isEnabled);
        ListPool<Graphic>.Release(below);
    }
}

/// <summary>Marks an object that keeps its colours while all around it turns grey. Its children need marks of their own.</summary>
public sealed class UIGrayscaleExclude : Component;
