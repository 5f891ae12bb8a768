/*
 * Keeps one collected thing and its template for a widget, and turns a change of either into
 * drawing. A thing given through its property is compared with the held one, stored along with its
 * template, then drawn in two steps: the template's sprite first, the thing's own details second.
 * A template given alone runs only the first step. Unloading, which destruction also brings about,
 * lets go of the thing and the renderer's picture.
 */
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>The widget of something that players collect, and the usual choices of its parts.</summary>
public abstract class UICollectible : Component, IUICollectible, IUILoot, IUnloadable
{
    /// <summary>
    /// Minus one has every bit set, and NoVFX clears just the bit 1024. BorderlessIconOnly is 8 +
    /// 32 = 40; IconOnly adds 1 + 64 and comes to 105.
    /// </summary>
    public const int DisplayMode_All = -1, DisplayMode_NoVFX = ~(int)ItemDisplayElement.VFX,
        DisplayMode_BorderlessIconOnly = (int)(ItemDisplayElement.Stars | ItemDisplayElement.Tooltip),
        DisplayMode_IconOnly = DisplayMode_BorderlessIconOnly | (int)(ItemDisplayElement.Border | ItemDisplayElement.Background);

    protected int m_itemDisplayMode = DisplayMode_All;

    public virtual ICollectible? GetCollectible() => null;
    public virtual ICollectibleTemplate? GetCollectibleTemplate() => null;
    public string GetCollectibleName() => GetCollectibleTemplate()?.GetName() ?? "";
    public abstract void SetCollectible(ICollectible? collectible);
    public abstract void SetCollectibleTemplate(ICollectibleTemplate? template);
    public virtual void SetDisplayMode(int displayElements) => m_itemDisplayMode = displayElements;
    public virtual RectTransform? GetTransform() => Transform as RectTransform;
    public abstract Image? GetImage();
    public abstract void Unload();
}

/// <summary>Holds one collected thing and its template, and draws only when it is given another.</summary>
public abstract class UICollectible<T> : UICollectible where T : class, ICollectible
{
    public OrvAssetSpriteRenderer? collectibleRenderer;

    [NotCopied] T? _collectible;
    [NotCopied] ICollectibleTemplate? _template;
    bool m_isForceSetCollectible;

    /// <summary>None leaves the picture as it is.</summary>
    public virtual T? collectible
    {
        get => _collectible;
        set
        {
            // With nothing held the comparison gives null and not true, so a first thing gets
            // through.
            if (!m_isForceSetCollectible && _collectible?.IsSameAs(value) == true)
                return;
            SetCollectibleNoUpdate(value);
            if (value != null)
                ForceUpdateUI();
        }
    }

    public ICollectibleTemplate? template
    {
        get => _template;
        set
        {
            _template = value;
            UpdateTemplateUI();
        }
    }

    public override ICollectible? GetCollectible() => collectible;
    public override ICollectibleTemplate? GetCollectibleTemplate() => _template;
    public override void SetCollectible(ICollectible? collectible) => this.collectible = (T?)collectible;
    public override void SetCollectibleTemplate(ICollectibleTemplate? template) => this.template = template;
    public override Image? GetImage() => collectibleRenderer?.GetGraphic() as Image;

    /// <summary>
    /// Draws again even if the same thing is given, as when its data changed in place: the flag
    /// lifts the comparison in the setter during this call.
    /// </summary>
    public virtual void ForceSetCollectible(ICollectible? collectible)
    {
        m_isForceSetCollectible = true;
        SetCollectible(collectible);
        m_isForceSetCollectible = false;
    }

    /// <summary>
    /// Stores without drawing. Null clears the thing but keeps the last template, so the widget
    /// still knows its kind.
    /// </summary>
    public void SetCollectibleNoUpdate(ICollectible? collectible)
    {
        _collectible = (T?)collectible;
        if (collectible != null)
            _template = collectible.GetTemplateData();
    }

    public void ForceUpdateUI()
    {
        // The template goes first, so that an override of UpdateUI works on top of the new sprite.
        UpdateTemplateUI();
        UpdateUI();
    }

    /// <summary>The template stays.</summary>
    public override void Unload()
    {
        collectible = null;
        if (collectibleRenderer != null)
            collectibleRenderer.Unload();
    }

    protected virtual void UpdateUI() { }

    protected virtual void UpdateTemplateUI()
    {
        if (_template != null)
            collectibleRenderer?.SetAndUpdateSprite(_template.GetSpriteAsset());
    }

    protected override void OnDestroyed() => Unload();
}
