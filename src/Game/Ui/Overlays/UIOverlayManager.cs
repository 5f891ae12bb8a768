using System.Collections;
using Orvane.Engine;
using Page = Orvane.UI.MetaUI.UIMainView.Page;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The one place that knows the screens which many parts of the game open, so that no caller touches a template.
/// It also turns the lobby to its pages; an operation that finds no lobby, or a page that is not loaded yet, answers none.
/// </summary>
public sealed partial class UIOverlayManager : Component
{
    FrameTask? storeRoutine;

    public static UIOverlayManager? instance => MetaManager.instance?.GetComponent<UIOverlayManager>();

    public UIMainPageHeroes? OpenHeroCollection(bool isInstant) => TurnTo<UIMainPageHeroes>(Page.Heroes, isInstant);

    public UIMainPageLeaderboard? OpenEvents(bool instant) => OpenLeaderboard(UIMainPageLeaderboard.TabType.Event, instant);

    public UIMainPageLeaderboard? OpenLeaderboard(UIMainPageLeaderboard.TabType tabType, bool instant)
    {
        var page = TurnTo<UIMainPageLeaderboard>(Page.Events, instant);
        page?.SetTab(tabType);
        return page;
    }

    public UIMainPageSocial? OpenSocialPage(UIMainPageSocial.TabType tab)
    {
        var page = TurnTo<UIMainPageSocial>(Page.Social, instant: true);
        page?.SetTab(tab);
        return page;
    }

    public void OpenMarket() => OpenStore(null);

    public void OpenMarketGold() => OpenStore("Gold");

    public void OpenMarketGems() => OpenStore("Gems");

    public void OpenMarketShield() => OpenStore("Shield");

    /// <summary>Makes the screen, or takes the one that there is, and opens it. A template that is missing is logged and gives none.</summary>
    /// <param name="prepare">Hands it its arguments before it opens.</param>
    public static T? Open<T>(OrvAssetPrefab? prefab, Action<T>? prepare = null) where T : UIOverlay
    {
        if (UIOverlayController.instance?.CreateOverlay<T>(prefab, isRoot: true) is not { } screen)
            return null;
        prepare?.Invoke(screen);
        screen.Open();
        return screen;
    }

    static T? TurnTo<T>(Page page, bool instant) where T : UIMainPageBase
    {
        if (UIMainView.instance is not { isOpen: true } lobby)
            return null;
        lobby.SetPage(page, instant);
        return lobby.GetPage(page) as T;
    }

    void OpenStore(string? shelf)
    {
        if (UIMainView.instance is not { } lobby || UIOverlayController.instance?.CloseOverlaysUntil(lobby) != true)
            return;
        storeRoutine?.Stop();
        lobby.SetPage(Page.Store, instant: true);
        if (shelf != null)
            storeRoutine = StartTask(ScrollWhenLoaded(lobby, shelf));
    }

    static IEnumerator ScrollWhenLoaded(UIMainView lobby, string shelf)
    {
        while (lobby != null)
        {
            if (!lobby.IsScrolling && lobby.GetPage(Page.Store) is UIMainPageStore store && store.IsLoaded())
            {
                store.ScrollTo(shelf);
                yield break;
            }
            yield return null;
        }
    }
}
