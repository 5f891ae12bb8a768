using Orvane.Engine;
using Orvane.UnitCardCache;
using Orvane.Zarkona;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Shows a whole card as one kept picture, which is far cheaper to draw than its parts. The parts stay where they are, and
/// are seen whenever there is no picture of just this card: before it has come, and from the moment it is out of date.
/// </summary>
public sealed class UIUnitInfoCacheImage : UIUnitInfo
{
    public enum States { None = 0, Initializing = 1, DoneLowRes = 2, DoneHiRes = 3 }

    const int DownloadPriority = 100;
    const ItemDisplayElement Drawn = ItemDisplayElement.Border | ItemDisplayElement.Level | ItemDisplayElement.Element | ItemDisplayElement.Stars
        | ItemDisplayElement.OwnedCount | ItemDisplayElement.VFX;

    public PixelImage cacheImage = null!;
    public ObjectType cacheImageType = ObjectType.UnitCard;
    public CanvasGroup liveParts = null!;
    public UIGrayscale? grayscale;

    [NotCopied] UnitCardCacheLoadedTexture? cachedTexture;
    [NotCopied] string? awaitedBundle;
    (int Width, int Height, int Screen) askedFor;
    int cachedHash, requests;
    double nextUpdateTime;

    public States initState { get; private set; }

    (int Width, int Height, int Screen) Measures =>
        ((int)cacheImage.Rect.Size.X, (int)cacheImage.Rect.Size.Y, UnitCardCacheSubMananger.GetOverlayCameraPixelHeight());

    /// <summary>The card is just as the studio would make it.</summary>
    bool IsPlainCard => m_unitData != null && m_compareUnit == null && m_skinId == m_unitData.GetSkinData()?.skinId
        && (m_unitData is PlayerUnitData ? Shows(UnitCardCacheSetup.HeroElements, isGrey: false) : Shows(UnitCardCacheSetup.TemplateElements, isGrey: true));

    public static int GetPlayerUnitDataHash(PlayerUnitData hero) =>
        HashCode.Combine(hero.playerUnitId, hero.lvl, UnitCardCacheSubMananger.GetShardCount(hero), hero.skinId);

    public void OnPlayerDataChanged(PlayerData? player)
    {
        if (m_unitData is not PlayerUnitData shown || player?.GetPlayerUnitById(shown.id) is not { } hero || HashOf(hero) == cachedHash)
            return;
        m_unitData = hero;
        DisableCacheImage();
    }

    public void ClearCachedTexture()
    {
        UnitCardCacheSubMananger.instance?.UnloadTexture(cachedTexture);
        cachedTexture = null;
    }

    /// <summary>Back to the card's own parts. An answer that is still on its way is given back when it comes.</summary>
    public void DisableCacheImage()
    {
        ClearCachedTexture();
        (initState, cachedHash) = (States.None, 0);
        requests++;
        Cover(null);
    }

    public override void Unload()
    {
        base.Unload();
        DisableCacheImage();
    }

    protected override void OnUnitChanged()
    {
        if (HashOf(m_unitData) != cachedHash)
            DisableCacheImage();
    }

    protected override void OnCreated() => DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;

    protected override void OnDestroyed()
    {
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
        Unload();
    }

    // Late, so that a card which was filled in this frame has its picture from memory before it is first drawn.
    protected override void OnLateUpdate()
    {
        if (initState != States.None && (!IsPlainCard || Measures != askedFor))
        {
            DisableCacheImage();
            WaitAMoment();
        }
        bool isWanted = initState == States.None || initState == States.DoneLowRes && OrvAssetBundle.bundleDownloader.IsAssetBundleReady(awaitedBundle!);
        if (isWanted && Time.Now >= nextUpdateTime && IsPlainCard && ABTestManager.Current.isEnabledUIUnitCardCache
            && UnitCardCacheSubMananger.instance is { } cache)
            Ask(cache);
    }

    static int HashOf(IUnit? unit) => unit is PlayerUnitData hero ? GetPlayerUnitDataHash(hero) : HashCode.Combine(unit?.GetTemplateId());

    bool Shows(int elements, bool isGrey) => ((m_displayElements ^ elements) & (int)Drawn) == 0 && (grayscale?.active == true) == isGrey;

    void WaitAMoment() => nextUpdateTime = Time.Now + RandomSource.Shared.Range(0.2f, 0.3f);

    void Ask(UnitCardCacheSubMananger cache)
    {
        (initState, cachedHash, askedFor) = (States.Initializing, HashOf(m_unitData), Measures);
        int request = ++requests;
        cache.LoadTextureAsync(m_unitData as PlayerUnitData, m_unitData as StarUnitData, askedFor.Width, askedFor.Height, cacheImageType, (_, image) =>
        {
            if (request == requests && image?.IsUnitMatch(m_unitData) == true)
            {
                Show(image);
                return;
            }
            cache.UnloadTexture(image);
            if (request != requests)
                return;
            DisableCacheImage();
            WaitAMoment();
        });
    }

    void Show(UnitCardCacheLoadedTexture image)
    {
        ClearCachedTexture();
        (cachedTexture, initState) = (image, image.isLowRes ? States.DoneLowRes : States.DoneHiRes);
        Cover(image.texture);
        if (image.isLowRes)
            OrvAssetBundle.PrioritizeDownloadBundle(awaitedBundle = UnitCardCacheDiskSubManager.BundleOf(m_unitData!), DownloadPriority);
    }

    /// <summary>By alpha alone: switching parts off would have them load again, and the whole screen sorted anew.</summary>
    void Cover(Texture? picture)
    {
        if (cacheImage == null || liveParts == null)
            return;
        (cacheImage.Texture, cacheImage.Color, liveParts.Alpha) = picture == null ? (null, Color.Clear, 1) : (picture, Color.White, 0);
    }
}
