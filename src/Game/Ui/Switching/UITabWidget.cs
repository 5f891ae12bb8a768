/*
 * Joins a tab bar and a stack of widgets by index, so that tab 2 belongs to widget 2. A choice
 * runs one way: the bar raises its onTabChanged, OnTabChanged passes it to the stack, and then
 * this widget's own onTabChanged is raised if the tab went on. Adding, enabling, disabling and
 * removing go to the bar first and then to the stack. OnCreated throws unless both have the same
 * count.
 */
using System.Runtime.CompilerServices;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>A tab bar with one widget for each tab: the chosen tab's is displayed, the others are hidden.</summary>
public class UITabWidget : UIWidget
{
    public UITabBar tabBar = null!;
    public UIStackedWidget contentWidget = null!;

    /// <summary>With the index of the tab that went on.</summary>
    public readonly Signal<int> onTabChanged = new();

    public int tabCount => tabBar.count;

    public int currentIndex => tabBar.currentIndex;

    public UIToggle GetTabToggle(int index) => tabBar.GetTabToggle(index);

    public UIWidget? GetTabWidget(int index) => contentWidget.GetWidget(index);

    /// <summary>
    /// The bar gives -1 when its current tab was disabled, and GetTabWidget would throw for that.
    /// </summary>
    public UIWidget? GetCurrentWidget() => currentIndex < 0 ? null : GetTabWidget(currentIndex);

    public IReadOnlyList<UIWidget?> GetAllTabWidgets() => contentWidget.widgets;

    /// <summary>
    /// Asks only the bar; the widget follows through OnTabChanged.
    /// </summary>
    public void SetTabDisplay(int index, bool isDisplayed) => tabBar.SetTabDisplay(index, isDisplayed);

    public int AddTab(UIToggle toggle, UIWidget widget)
    {
        int index = tabBar.AddTabToggle(toggle);
        if (contentWidget.AddWidget(widget) != index)
            OrvDebug.LogWarning("[UITabWidget].AddTab(): Toggle and widget index mismatch", this);
        return index;
    }

    public void EnableTab(int index) => OnBoth(index, tabBar.EnableTabToggle, contentWidget.EnableWidget);

    public void DisableTab(int index) => OnBoth(index, tabBar.DisableTabToggle, contentWidget.DisableWidget);

    public void RemoveTab(int index) => OnBoth(index, tabBar.RemoveTabToggle, contentWidget.RemoveWidget);

    public void OnTabChanged(int tabIndex, bool isDisplayed)
    {
        contentWidget.SetDisplay(tabIndex, isDisplayed);
        if (isDisplayed)
            onTabChanged.Raise(tabIndex);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (tabBar.count != contentWidget.count)
            throw new InvalidOperationException("Tab bar count does not match content widget count");
        tabBar.onTabChanged.Add(OnTabChanged);
        // Whichever of the two starts first, the stack must not show a page of its own choosing.
        contentWidget.startIndex = -1;
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Catches up when the stack has not heard of the bar's tab, for instance because the start
        // tab's toggle is inactive and so was not announced. It goes straight to the stack, so
        // onTabChanged is not raised.
        if (contentWidget.currentIndex != currentIndex)
            contentWidget.SetDisplay(currentIndex, true);
    }

    protected override void OnDestroyed() => tabBar.onTabChanged.Remove(OnTabChanged);

    /// <summary>
    /// The stack is touched only after the bar has accepted the index, so a refusal changes
    /// neither. The warning names the calling method, such as RemoveTab.
    /// </summary>
    void OnBoth(int index, Func<int, bool> onBar, Func<int, bool> onContent, [CallerMemberName] string operation = "")
    {
        if (index < 0 || index >= tabCount)
            OrvDebug.LogWarning($"[UITabWidget].{operation}(): Invalid index: {index}");
        else if (onBar(index))
            onContent(index);
    }
}
