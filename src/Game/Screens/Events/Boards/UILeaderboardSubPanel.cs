/*
 * Puts one set of season boards into two hosts. The panel lives inside a parent page that owns the
 * tabs, and reads the current tab from there; the overlay brings its own tab bar and listens to
 * it. Both hand a chosen tab to the boards through Show and keep them current through Refresh
 * while they are updated. The Make methods build the widgets and fill the public fields, so the
 * other methods rely on Make having run.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using TabType = Orvane.UI.MetaUI.UIMainPageLeaderboard.TabType;

namespace Orvane.UI.MetaUI;

/// <summary>The boards as three tabs of the Events page.</summary>
public sealed class UILeaderboardSubPanel : UIMainPageSubPanel, IUnloadable
{
    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "BoardsPanel");

    public UIWidget mainWidget = null!;
    public SeasonBoards boards = null!;

    /// <summary>
    /// Falls back to Event when the parent is no leaderboard page. IsTabTypeSupported turns Event
    /// down, so OnInitialize then shows no board.
    /// </summary>
    public TabType CurrentTab => (m_parentPage as UIMainPageLeaderboard)?.GetCurrentTab() ?? TabType.Event;

    public static bool IsTabTypeSupported(TabType tabType) => tabType is TabType.Local or TabType.Global or TabType.Guilds;

    /// <summary>
    /// A tab that isn't supported leaves the boards as they were.
    /// </summary>
    public void OnTabActivated(TabType tabType)
    {
        if (IsTabTypeSupported(tabType))
            boards.Show(tabType, m_parentPage);
    }

    public bool IsLoaded() => boards.list.IsLoaded();

    public void Unload() => boards.Unload();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        OnTabActivated(CurrentTab);
    }

    protected override void OnPanelUpdate() => boards.Refresh();

    [Template(UIMainPageLeaderboard.Bundle, "BoardsPanel")]
    static GameObject Make(string name)
    {
        var widget = Build.TabPanel(name);
        var boards = SeasonBoards.Make(widget, Build.BannerClock(widget).Timer);
        return widget.GameObject.AddComponent<UILeaderboardSubPanel>(panel => (panel.mainWidget, panel.boards) = (widget, boards)).GameObject;
    }
}

/// <summary>The same boards as a screen of their own.</summary>
public sealed class UILeaderboardsView : UIOverlay<UILeaderboardsView>
{
    /// <summary>
    /// The numbers are positions in the tab bar, so they must keep the order of the labels in Make.
    /// </summary>
    public enum TabType { Local = 0, Global = 1, Guilds = 2 }

    public static OrvAssetPrefab Prefab => new(UIMainPageLeaderboard.Bundle, "Overlay_Leaderboards");

    public UITabBar tabBar = null!;
    public SeasonBoards boards = null!;

    public void SetTab(TabType tabType) => tabBar.SetTabDisplay((int)tabType, true);

    /// <summary>
    /// A negative index counts as the first tab: -1 gives Local.
    /// </summary>
    public TabType GetCurrentTab() => (TabType)Math.Max(0, tabBar.currentIndex);

    public bool IsLoaded() => boards.list.IsLoaded();

    public void OnTabChanged(int tabIndex, bool isTabActive)
    {
        // Adds the position to Local, so the page's own enum must list Local, Global and Guilds
        // one after another: position 2 gives Guilds. Changes before the page is open are dropped
        // here, and OnOpened makes up for them with the current tab.
        if (isTabActive && isOpen)
            boards.Show(UIMainPageLeaderboard.TabType.Local + tabIndex);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        OnTabChanged((int)GetCurrentTab(), true);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (isInFocus)
            boards.Refresh();
    }

    [Template(UIMainPageLeaderboard.Bundle, "Overlay_Leaderboards")]
    static GameObject Make(string name)
    {
        var (screen, room, head) = Build.Page<UILeaderboardsView>(name, "MainView/Leaderboard/Title", Quilting.Events);
        screen.boards = SeasonBoards.Make(Build.Group(room, "Boards").Fill(0, 0, 0, Sizes.TabsHeight), Build.Clock(head.Column).Right(0));
        screen.tabBar = Build.TabBand(screen, null, "MainView/Leaderboard/Local", "MainView/Leaderboard/Global", "MainView/Leaderboard/Guilds");
        screen.tabBar.onTabChanged.Add(screen.OnTabChanged);
        head.Column.Parent!.SetAsLastSibling();
        return screen.GameObject;
    }
}
