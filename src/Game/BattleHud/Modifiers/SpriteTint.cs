using Orvane.Engine;

namespace Orvane;

/// <summary>Dyes all sprites of its object and below it, and gives them their colours back when it is switched off.</summary>
public sealed class SpriteTint : Component
{
    [NotCopied] List<(SpriteRenderer Renderer, Color Own)>? sprites;
    bool m_isDirty = true;

    public Color tintColor
    {
        get;
        set => (m_isDirty, field) = (m_isDirty || value != field, value);
    } = Color.White;

    public void TintColors()
    {
        if (sprites == null)
        {
            List<SpriteRenderer> found = [];
            GameObject.GetComponentsInChildren(found, includeInactive: true);
            sprites = found.ConvertAll(static renderer => (renderer, renderer.Color));
        }
        foreach (var (renderer, own) in sprites)
            renderer.Color = own * tintColor;
        m_isDirty = false;
    }

    public void RestoreColors()
    {
        sprites?.ForEach(static sprite => sprite.Renderer.Color = sprite.Own);
        sprites = null;
    }

    protected override void OnEnabled() => TintColors();

    protected override void OnDisabled() => RestoreColors();

    // Those that stay would be taken for dyed by nature, and be dyed twice.
    protected override void OnChildrenChanged()
    {
        RestoreColors();
        m_isDirty = true;
    }

    protected override void OnLateUpdate()
    {
        if (m_isDirty)
            TintColors();
    }
}

/// <summary>Fades all sprites of its object and below it, through their materials: whoever shares one of those fades too.</summary>
public sealed class SpriteGroup : Component
{
    /// <summary>Switched off, it looks for new sprites in every frame.</summary>
    public bool isHierarchyStatic = true;

    readonly List<SpriteRenderer> renderers = [];
    [NotCopied] Dictionary<Material, float>? ownAlphas;

    public float alpha
    {
        get;
        set
        {
            field = value;
            UpdateChildRenderers();
        }
    } = 1;

    public void UpdateRendererList()
    {
        renderers.Clear();
        GameObject.GetComponentsInChildren(renderers, includeInactive: true);
        foreach (var renderer in renderers)
        {
            // The plain material is everybody's.
            if (renderer.Material == null || renderer.Material == Material.Default)
                renderer.Material = Material.Default.Copy();
            (ownAlphas ??= []).TryAdd(renderer.Material, renderer.Material.Color.a);
        }
    }

    public void UpdateChildRenderers()
    {
        foreach (var renderer in renderers)
            if (renderer.Material is { } material && ownAlphas?.TryGetValue(material, out float own) == true)
                material.SetColor("_Color", material.Color.WithAlpha(own * alpha));
    }

    protected override void OnCreated() => UpdateRendererList();

    protected override void OnUpdate()
    {
        if (!isHierarchyStatic)
            UpdateRendererList();
        UpdateChildRenderers();
    }
}
