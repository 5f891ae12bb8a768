using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.Mordrel;

/// <summary>Decorates the lobby for the time of the year. Each time that its screen opens it looks at the player's own calendar anew.</summary>
public sealed class TownThemeManager : Component
{
    /// <summary>The nearest above, unless the template names one: a page is made apart from its screen.</summary>
    public UIOverlay? overlay;
    public UIAnchor anchorTheme = null!, anchorThemePlatform = null!;
    public OrvAssetSpriteRenderer? platformLeft, platformRight;

    /// <summary>Of themes whose times overlap, the one listed first is shown.</summary>
    public void Load()
    {
        Unload();
        if (ABTestManager.instance is not { } settings || !settings.IsInit())
            return;
        var now = Device.Clock.GetLocalNow().DateTime;
        if (settings.GetData().townThemes?.FirstOrDefault(theme => theme?.start <= now && now <= theme.end) is not { } current)
            return;
        Fill(anchorTheme, current.prefabAsset);
        Fill(anchorThemePlatform, current.platformPrefabAsset);
        if (current.platformLeftAsset == null || current.platformRightAsset == null)
            return;
        platformLeft?.SetAndUpdateSprite(current.platformLeftAsset);
        platformRight?.SetAndUpdateSprite(current.platformRightAsset);
    }

    public void Unload()
    {
        anchorTheme.RemoveChild();
        anchorThemePlatform.RemoveChild();
    }

    public void OnOverlayOpen(UIOverlay overlay) => Load();

    public void OnOverlayClosed(UIOverlay overlay) => Unload();

    /// <summary>The decoration fills the ground; the platform lies under the team, with a picture at either end.</summary>
    internal static void AddTo(Component ground, RectTransform teamPlace)
    {
        var platform = Build.Anchor(teamPlace).Fill().Named("ThemePlatform");
        var (left, right) = (End().At(0, 0), End().At(1, 0));
        ground.GameObject.AddComponent<TownThemeManager>(theme => (theme.anchorTheme, theme.anchorThemePlatform, theme.platformLeft, theme.platformRight) =
            (Build.Anchor(ground).Fill().Named("Theme"), platform, left, right));

        OrvAssetSpriteRenderer End() => Build.Picture(teamPlace, (OrvAssetSprite?)null).Named("ThemeEnd").GetComponent<OrvAssetSpriteRenderer>()!;
    }

    protected override void OnEnabled()
    {
        overlay ??= GameObject.GetComponentInParent<UIOverlay>();
        if (overlay == null)
            return;
        overlay.onOpen.Add(OnOverlayOpen);
        overlay.onClosed.Add(OnOverlayClosed);
        if (overlay.isOpen)
            Load();
    }

    protected override void OnDisabled()
    {
        overlay?.onOpen.Remove(OnOverlayOpen);
        overlay?.onClosed.Remove(OnOverlayClosed);
        Unload();
    }

    static void Fill(UIAnchor anchor, OrvAssetPrefab? decoration)
    {
        if (decoration?.IsSet() != true)
            return;
        anchor.SetPrefab(decoration);
        anchor.AddChild();
    }
}
