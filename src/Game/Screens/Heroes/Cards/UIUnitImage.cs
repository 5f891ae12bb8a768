using Orvane.Engine;

namespace Orvane.Zarkona;

/// <summary>One kind of picture of a hero. It loads only while it can be seen: at once, after a delay, or when its turn has come.</summary>
public partial class UIUnitImage : Component, ISpriteRenderable, IUnloadable
{
    const int LoadsPerFrame = 3;
    const float LateFadeTime = 0.15f;

    static long loadingFrame;
    static int loadsInFrame;

    public UiType uiType;
    public OrvAssetSpriteRenderer spriteRenderer = null!;
    public bool ignoreAlphaMask;

    /// <summary>Seconds before a new picture is loaded.</summary>
    public float displayDelay = -1;

    /// <summary>For cards, of which dozens come at once: only a few load in one frame, the others fade in after them.</summary>
    public bool takesTurns;

    /// <summary>Words that wait for the same turn, as new letters cost more to draw than a picture. They come even if it does not.</summary>
    public CanvasGroup? caption;

    [NotCopied] Action? m_onFadeComplete;
    [NotCopied] OrvAssetSprite? m_spriteAsset;
    [NotCopied] StarUnitData? m_unitData;
    [NotCopied] Material? m_originalMat;
    [NotCopied] Texture? m_loadedAlphaMask;
    double m_delayStartTime;
    bool m_isDirty, m_isHidden, isDecoding;
    [NotCopied] Tween? fade;

    public StarUnitData? unitData => m_unitData;

    public int starLevel { get; private set; }

    /// <summary>Nothing of it is still to be loaded, or to fade in.</summary>
    public bool IsSettled => !m_isDirty && !isDecoding && fade?.IsDone != false;

    bool IsDue => Time.Now - m_delayStartTime >= displayDelay;

    public static Sprite? PreloadUnit(StarUnitData unitData, int starLevel, UiType uiType) =>
        OrvAssetBundle.LoadSpriteAsset(unitData.AssetBundleName(uiType, starLevel, true), ViewOf(unitData.AssetName(uiType, starLevel), uiType));

    public static void UnloadUnit(Sprite? sprite, StarUnitData unitData, int starLevel, UiType uiType) =>
        OrvAssetBundle.UnloadSpriteAsset(sprite, unitData.AssetBundleName(uiType, starLevel, true), ViewOf(unitData.AssetName(uiType, starLevel), uiType));

    /// <param name="forceReload">Not needed: a picture that differs is always loaded.</param>
    /// <param name="spriteAsset">A skin's figure, in place of the hero's own.</param>
    public void SetUnitData(StarUnitData? unitData, int starLevel = -1, bool forceReload = false, OrvAssetSprite? spriteAsset = null)
    {
        if (unitData == null)
            return;
        (m_unitData, m_spriteAsset, this.starLevel) = (unitData, spriteAsset, starLevel < 0 ? unitData.startingStarLvl : starLevel);
        Reload();
    }

    public void Reload()
    {
        (m_isDirty, m_delayStartTime) = (m_unitData != null, Time.Now);
        if (!m_isDirty)
            return;
        if (IsActiveAndEnabled && IsDue && (spriteRenderer.sprite == Reference(m_unitData!, starLevel, m_spriteAsset) || TakeTurn()))
            LoadOwed(isLate: false);
        else
            Blank();
    }

    public virtual void LoadSprite(StarUnitData? unitData, int starLevel, OrvAssetSprite? spriteAsset)
    {
        if (unitData == null)
            return;
        spriteRenderer.SetAndUpdateSprite(Reference(unitData, starLevel, spriteAsset));
        SetEnabled(!m_isHidden && spriteRenderer.isLoaded);
        spriteRenderer.GetComponent<SpritePivot>()?.UpdatePivot();
    }

    public virtual void UnloadSprite()
    {
        (m_unitData, m_isDirty, m_isHidden) = (null, false, false);
        if (spriteRenderer != null)
            Blank();
    }

    public virtual void Unload() => UnloadSprite();

    public void Hide() => SetEnabled(!(m_isHidden = true));

    public void Show()
    {
        m_isHidden = false;
        SetEnabled(spriteRenderer.isLoaded && m_unitData != null && !m_isDirty && !isDecoding);
    }

    public void FadeInImage(Sprite? sprite, Action? onComplete)
    {
        m_onFadeComplete = onComplete;
        if (!m_isHidden)
            SetEnabled(true);
    }

    public void FadeOutImage(Action? onComplete) => m_onFadeComplete = onComplete;

    public void OnFadeInComplete()
    {
        (var kept, m_onFadeComplete) = (m_onFadeComplete, null);
        kept?.Invoke();
    }

    public void OnFadeOutComplete()
    {
        SetEnabled(false);
        OnFadeInComplete();
    }

    public void SetSpriteMask(StarUnitData? unitData, int starLevel)
    {
        if (unitData != null && !ignoreAlphaMask && uiType is UiType.FullFigure or > UiType.IconSquare)
            OrvAssetSpriteRenderer.SetAlphaMask(unitData.AssetBundleName(uiType, starLevel, true), unitData.AssetName(uiType, starLevel), spriteRenderer,
                out m_originalMat, out m_loadedAlphaMask);
    }

    public Sprite? GetRendererSprite() => spriteRenderer.GetRendererSprite();
    public bool IsSpriteRenderer() => spriteRenderer.IsSpriteRenderer();
    public SpriteRenderer? GetSpriteRenderer() => spriteRenderer.GetSpriteRenderer();
    public IReadOnlyList<SpriteRenderer> GetSpriteRenderers() => spriteRenderer.GetSpriteRenderers();
    public Graphic? GetGraphic() => spriteRenderer.GetGraphic();
    public IReadOnlyList<Graphic> GetGraphics() => spriteRenderer.GetGraphics();
    public void SetColor(Color color) => spriteRenderer.SetColor(color);
    public Color GetColor() => spriteRenderer.GetColor();
    public void SetAlpha(float alpha) => spriteRenderer.SetAlpha(alpha);
    public void SetEnabled(bool isEnabled) => spriteRenderer.SetEnabled(isEnabled);

    protected override void OnEnabled()
    {
        if (m_isDirty)
            Reload();
        // The renderer shows whatever it has loaded anew.
        else if (m_isHidden)
            SetEnabled(false);
    }

    // The renderer would load by itself when it is shown again, out of turn.
    protected override void OnDisabled()
    {
        if (takesTurns && m_unitData != null)
            (m_isDirty, spriteRenderer.sprite) = (true, null);
    }

    protected override void OnUpdate()
    {
        if (m_isDirty && IsDue && TakeTurn())
            LoadOwed(isLate: true);
        else if (isDecoding)
            ShowWhenDecoded(isLate: true);
    }

    /// <summary>Beside every figure "Name_1" lie its other views.</summary>
    internal static string? ViewOf(string? figure, UiType uiType) => figure?.EndsWith("_1", StringComparison.Ordinal) != true ? figure : uiType switch
    {
        UiType.Portrait => figure[..^1] + "Card",
        UiType.HeadIcon or UiType.IconCircle or UiType.IconSquare => figure[..^1] + "Icon",
        _ => figure,
    };

    OrvAssetSprite Reference(StarUnitData hero, int stars, OrvAssetSprite? figure) => figure != null
        ? new(figure) { spriteAssetName = ViewOf(figure.spriteAssetName, uiType), spriteSubassetName = ViewOf(figure.spriteSubassetName, uiType) }
        : new(hero.AssetBundleName(uiType == UiType.Animated ? UiType.FullFigure : uiType, stars, true), ViewOf(hero.AssetName(uiType, stars), uiType));

    bool TakeTurn()
    {
        if (loadingFrame != Time.Frame)
            (loadingFrame, loadsInFrame) = (Time.Frame, 0);
        return !takesTurns || loadsInFrame++ < LoadsPerFrame;
    }

    void LoadOwed(bool isLate)
    {
        m_isDirty = false;
        LoadSprite(m_unitData, starLevel, m_spriteAsset);
        if (takesTurns)
            ShowWhenDecoded(isLate);
    }

    // Drawing it sooner would hold up the frame until the other thread is done.
    void ShowWhenDecoded(bool isLate)
    {
        isDecoding = BundleFile.DecodesAhead && GetRendererSprite()?.Texture.IsReady == false;
        SetEnabled(!isDecoding && !m_isHidden && spriteRenderer.isLoaded);
        fade?.Stop();
        FadeTo(isDecoding || isLate ? 0 : 1);
        if (isLate && !isDecoding)
            fade = Tween.Value(this, 0, 1, LateFadeTime, FadeTo);
    }

    void FadeTo(float alpha)
    {
        SetAlpha(alpha);
        caption?.Alpha = alpha;
    }

    void Blank()
    {
        (spriteRenderer.sprite, isDecoding) = (null, false);
        SetEnabled(false);
        fade?.Stop();
        if (caption != null)
            caption.Alpha = 0;
    }
}
