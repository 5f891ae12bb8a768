using Orvane.Engine;

namespace Orvane;

/// <summary>Lets an image or a sprite shine from within, with a material of its own.</summary>
public sealed class GlowModifier : Component
{
    public Image? image;
    public SpriteRenderer? spriteRenderer;
    public bool everyFrame;
    public bool glowEnabled = true;
    public Color tintColor = Color.White;
    public float glowPower = 1;

    /// <summary>Without one, the light has the shape of the picture itself.</summary>
    public Texture? glowTexture;

    public Color glowTextureColor = Color.White;
    public float glowTextureStrength = 1;
    public float glowWidth;

    [NotCopied] Material? defaultMat, glowMat;

    public void UpdateGlow()
    {
        if (!Enabled || glowMat == null)
            return;
        glowMat.SetColor("_TintColor", tintColor);
        glowMat.SetFloat("_GlowPower", glowPower);
        glowMat.SetColor("_GlowTexColor", glowTextureColor);
        glowMat.SetFloat("_GlowTexStrength", glowTextureStrength);
        glowMat.SetFloat("_GlowOffset", glowWidth);
        var material = glowEnabled ? glowMat : defaultMat;
        if (image != null)
            image.Material = material;
        else
            spriteRenderer!.Material = material;
    }

    protected override void OnCreated()
    {
        image ??= GetComponent<Image>();
        spriteRenderer ??= GetComponent<SpriteRenderer>();
        if (image == null && spriteRenderer == null)
            throw new GameError("No supported components found, attach either Image or SpriteRenderer component");
        (defaultMat, glowMat) = (new("Sprites/Default"), new("Sprites/Glow"));
        glowMat.SetTexture("_GlowTex", glowTexture ?? (image != null ? image.Sprite : spriteRenderer!.Sprite)?.Texture);
    }

    protected override void OnStart() => UpdateGlow();

    protected override void OnUpdate()
    {
        if (everyFrame)
            UpdateGlow();
    }
}

/// <summary>Gives the renderer of its object a place in the order of what is drawn.</summary>
public sealed class RendererSortLayer : Component
{
    public int sortingLayerId, sortingOrder;

    public void UpdateSettings()
    {
        if (GetComponent<Renderer>() is { } renderer)
            (renderer.SortingLayer, renderer.SortingOrder) = ((SortingLayer)sortingLayerId, sortingOrder);
    }

    protected override void OnStart() => UpdateSettings();
}

/// <summary>Lets a signal or a clip change a graphic's material.</summary>
public sealed class SetMaterialHelper : Component
{
    public Graphic graphic = null!;

    public void SetMaterial(Material? material) => graphic.Material = material;
}
