using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The lobby: five pages side by side and the bar that leads to them. A page is made when the player first turns to it,
/// and only the one in sight has the focus.
/// </summary>
public sealed class UIMainView : UIOverlay<UIMainView>
{
    public enum Page { Store = 0, Heroes = 1, Battle = 2, Social = 3, Events = 4 }

    /// <summary>It holds the pages too, each as "Page_" and its name.</summary>
    public const string Bundle = "meta/mainview/prefabs", Asset = "Overlay_MainView";

    public UIAccessBarAnimCtrl accessBarAnimCtrl = null!;
    public UIScrollPage scrollPage = null!;
    public UIWidgetLoadDelay?[] pageWidgets = [];

    /// <summary>The badge of the Events button, which that page repeats on its tabs.</summary>
    public EventAndLeaderboardAlertWatcher eventLeaderboardAlertWatcher = null!;

    /// <summary>While the pages glide to rest; a finger's drag does not count.</summary>
    public bool IsScrolling => scrollPage.IsScrolling;

    /// <summary>Whether the player is looking at this page of the lobby.</summary>
    public static bool IsPageInFocus(Page page) => instance?.GetPage(page) is { IsInFocus: true };

    public Page? GetCurrentPageType() => scrollPage.PageIndex is >= 0 and <= (int)Page.Events ? (Page)scrollPage.PageIndex : null;

    /// <summary>None until it is loaded.</summary>
    public UIMainPageBase? GetPage(Page page) => HostOf((int)page)?.GetLoadedWidget<UIMainPageBase>();

    public void SetPage(Page page, bool instant)
    {
        if (instant)
            scrollPage.SetPage((int)page);
        else
            scrollPage.ScrollTo((int)page);
    }

    public bool IsReadyToLoadPage() => !IsScrolling;

    public override UIPlayerStatus.StatusType GetStatusDisplay() => CurrentPage?.GetStatusDisplay() ?? statusDisplay;

    UIMainPageBase? CurrentPage => GetPage((Page)scrollPage.PageIndex);

    // For its whole life: a page may be chosen while another screen hides the lobby.
    protected override void OnCreated()
    {
        base.OnCreated();
        scrollPage.onPageChangeStart.Add(OnPageChangeStart);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        OnPageChangeStart(scrollPage.PageIndex, scrollPage.PageIndex);
        accessBarAnimCtrl.Initialize(this);
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        CurrentPage?.OnFocus();
    }

    protected override void OnUnfocus()
    {
        base.OnUnfocus();
        CurrentPage?.OnUnfocus();
    }

    UIWidgetLoadDelay? HostOf(int index) => index >= 0 && index < pageWidgets.Length ? pageWidgets[index] : null;

    void OnPageChangeStart(int oldPageIndex, int newPageIndex)
    {
        if (!isOpen || HostOf(newPageIndex) is not { } host)
            return;
        if (host.delayMode == UIWidgetLoadDelay.DelayMode.Function)
            host.LoadWithFunc(IsReadyToLoadPage, OnPageLoadDone);
        else
            host.Load(OnPageLoadDone);
    }

    void OnPageLoadDone(UIWaitToLoadWidget waitWidget, GameObject loadedWidget, Dictionary<string, object?>? args)
    {
        for (int i = 0; i < pageWidgets.Length; i++)
        {
            if (i == scrollPage.PageIndex || GetPage((Page)i) is not { IsOpen: true } left)
                continue;
            if (left.IsInFocus)
                left.OnUnfocus();
            left.OnClose();
            if (pageWidgets[i] is { unloadOnIdle: true } host)
                host.Unload();
        }
        // One that arrives when the player has moved on waits for the next visit.
        if (loadedWidget.GetComponent<UIMainPageBase>() is not { } page || page != CurrentPage)
            return;
        page.Load(this);
        page.OnOpen();
        if (!isInFocus)
            return;
        page.OnFocus();
        UIPlayerStatus.instance?.EnableStatusTypes(GetStatusDisplay());
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var view = Build.Overlay<UIMainView>(Asset);
        (view.isFullScreen, view.dimBackground, view.blurPreviousLayer, view.isBlockedByLoad) = (true, false, false, false);
        view.widget.easeTime = view.widget.easeOutTime = -1;
        view.statusDisplay = UIPlayerStatus.GetDefaultStatusDisplay();

        var pages = Enum.GetValues<Page>();
        view.scrollPage = Build.Pager(view, pages.Length, defaultPage: (int)Page.Battle);
        view.pageWidgets = [.. pages.Select(page => Host(view.scrollPage.pageWidgets[(int)page], page))];
        view.accessBarAnimCtrl = AccessBar.Make(view, out view.scrollPage.pageToggles);
        view.eventLeaderboardAlertWatcher = UIEventAccessBar.On(view.scrollPage.pageToggles[(int)Page.Events]);
        return view.GameObject;
    }

    /// <summary>The ground is the place's, not the page's, so that a swipe never shows a hole where a page is yet to be made.</summary>
    static UIWidgetLoadDelay Host(UIWidget place, Page page)
    {
        Quilting? colors = page switch
        {
            Page.Store => Quilting.Store,
            Page.Heroes => Quilting.Heroes,
            Page.Social => Quilting.Social,
            Page.Events => Quilting.Events,
            _ => null,
        };
        // The patches at the quilt's edge would reach into the next page.
        if (colors != null)
            Build.Ground(place, colors).Fill(0, Sizes.NavHeight, 0, 0).GameObject.AddComponent<Mask>();
        var anchor = Build.Anchor(place).Fill().Named(page.ToString());
        return anchor.GameObject.AddComponent<UIWidgetLoadDelay>(host => (host.anchorWidget, host.widgetPrefab) = (anchor, new(Bundle, $"Page_{page}")));
    }
}
