using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Shows a sprite by its reference on the image or sprite renderer beside it. The sprite is loaded while this component
/// is enabled and given back when it no longer is.
/// </summary>
public sealed partial class OrvAssetSpriteRenderer : AssetLoader, ISpriteRenderable
{
    /// <summary>What an image takes from each sprite that arrives: nothing, the height that goes with its width, or size and pivot.</summary>
    public enum Fit { None, Height, Native }

    public Fit fit;

    /// <summary>Looks for a separate mask beside the sprite's bundle.</summary>
    public bool checkForMask;
    public OrvAssetSprite? sprite = new();

    /// <summary>When above 0, a new sprite fades in over so many seconds.</summary>
    public float fadeTime;
    public Ease fadeEase = Ease.OutQuad;

    [NotCopied] ShownAsset<Sprite>? shown;
    [NotCopied] Action? removeMask;
    [NotCopied] CanvasGroup? m_canvasGroup;
    Tween? fade;

    ShownAsset<Sprite> Shown => shown ??= new("[OrvAssetSpriteRenderer].LoadSprite", Show);

    /// <summary>A sprite is shown, in full or in small.</summary>
    public bool isLoaded => shown?.Asset != null;

    /// <summary>Shows another sprite. Nothing happens when it is the same one.</summary>
    /// <param name="oldSprite">Not needed: the component knows what it holds.</param>
    public void SetAndUpdateSprite(OrvAssetSprite? newSprite, Sprite? oldSprite = null)
    {
        if (isLoaded && sprite == newSprite)
            return;
        sprite = newSprite;
        LoadSprite();
    }

    /// <summary>One that nobody can see loads when it is enabled.</summary>
    public void LoadSprite()
    {
        if (IsActiveAndEnabled)
            Shown.Load(sprite);
    }

    /// <summary>One more use of the sprite for the caller, to be given back through <see cref="sprite"/>.</summary>
    public Sprite? GetSprite() => sprite?.GetSprite();

    /// <summary>The small version, while that is shown in place of the right one.</summary>
    public Sprite? GetLowResSprite() => isLoaded && shown!.Place != sprite?.Target ? shown.Asset : null;

    /// <summary>The small version stays, also when the right one arrives.</summary>
    public void RemoveDownloadListeners() => shown?.StopWaiting();

    public void UnloadSprite() => shown?.Unload();

    public override void Unload() => UnloadSprite();

    public Sprite? GetRendererSprite() => (GetGraphic() as Image)?.Sprite ?? GetSpriteRenderer()?.Sprite;

    /// <summary>Shows a sprite that somebody else looks after; none hides the picture.</summary>
    public void SetRendererSprite(Sprite? sprite)
    {
        SetEnabled(sprite != null);
        if (sprite != null)
            Put(sprite);
    }

    public bool IsSpriteRenderer() => GetGraphic() == null && GetSpriteRenderer() != null;
    public SpriteRenderer? GetSpriteRenderer() => GetComponent<SpriteRenderer>();
    public IReadOnlyList<SpriteRenderer> GetSpriteRenderers() => GetSpriteRenderer() is { } renderer ? [renderer] : [];
    public Graphic? GetGraphic() => GetComponent<Graphic>();
    public IReadOnlyList<Graphic> GetGraphics() => GetGraphic() is { } graphic ? [graphic] : [];

    public Color GetColor() => GetGraphic()?.Color ?? GetSpriteRenderer()?.Color ?? Color.White;

    public void SetColor(Color color)
    {
        if (GetGraphic() is { } graphic)
            graphic.Color = color;
        else if (GetSpriteRenderer() is { } renderer)
            renderer.Color = color;
    }

    public void SetAlpha(float alpha) => SetColor(GetColor().WithAlpha(alpha));

    /// <summary>Hides a picture on a canvas together with all below it; the component itself stays switched on.</summary>
    public void SetEnabled(bool isEnabled)
    {
        if (GetGraphic() is { } graphic)
        {
            m_canvasGroup ??= GetComponent<CanvasGroup>() ?? GameObject.AddComponent<CanvasGroup>();
            m_canvasGroup.Alpha = isEnabled ? 1 : 0;
            graphic.Enabled |= isEnabled;
        }
        else if (GetSpriteRenderer() is { } renderer)
        {
            renderer.Enabled = isEnabled;
        }
    }

    protected override void OnEnabled() => LoadSprite();

    void Show(Sprite? found)
    {
        removeMask?.Invoke();
        removeMask = null;
        SetEnabled(found != null);
        Put(found);
        if (found == null)
            return;
        if (checkForMask && Shown.Place is { IsInBundle: true } place && SetAlphaMask(place.Place!, place.Asset!, this, out var original, out var mask))
            removeMask = () => UnloadAlphaMask(place.Place!, place.Asset!, this, original, mask);
        if (fadeTime <= 0)
            return;
        fade?.Stop();
        SetAlpha(0);
        fade = Tween.Value(this, 0, 1, fadeTime, SetAlpha).Ease(fadeEase);
    }

    void Put(Sprite? found)
    {
        if (GetGraphic() is not Image image)
        {
            GetSpriteRenderer()?.Sprite = found;
            return;
        }
        image.Sprite = found;
        if (found == null || fit == Fit.None)
            return;
        float width = fit == Fit.Native ? found.Size.X : image.Rect.Size.X;
        image.Rect.SetSize(width, width * found.Size.Y / found.Size.X);
        if (fit == Fit.Native)
            image.Rect.Pivot = found.Pivot;
    }
}
