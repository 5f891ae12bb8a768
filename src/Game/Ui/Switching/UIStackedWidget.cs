/*
 * Keeps widgets in a list and shows or hides them by index. SetDisplay records the index, passes
 * the state on to the widget and tells the listeners; OnStart calls it with startIndex if no valid
 * index came before. EnableWidget, DisableWidget and RemoveWidget go through Switch instead, which
 * turns the widget's object on or off and leaves currentIndex alone.
 */
using System.Runtime.CompilerServices;

namespace Orvane.UI;

/// <summary>Widgets on one spot, shown by their index. Whoever displays one hides the one before.</summary>
public class UIStackedWidget : UIWidget
{
    public delegate void WidgetChangeDelegate(int index, bool isDisplayed);

    /// <summary>Displayed in the first frame, unless another was before.</summary>
    public int startIndex;

    public List<UIWidget?> widgets = [];

    bool m_isInitialized;

    public event WidgetChangeDelegate? onWidgetDisplayChanged;

    public int currentIndex { get; set; }

    public int count => widgets.Count;

    public void SetDisplay(int index, bool isDisplayed)
    {
        // Kept even when out of range: after SetDisplay(-1, true) nothing is shown or announced,
        // and GetCurrentWidget gives null.
        currentIndex = index;
        if (!Has(index))
            return;
        // An empty slot or a destroyed widget is skipped, but its index is valid, so listeners are
        // still told.
        if (widgets[index] is { IsDestroyed: false } widget)
            widget.SetDisplay(isDisplayed);
        onWidgetDisplayChanged?.Invoke(index, isDisplayed);
        m_isInitialized = true;
    }

    public UIWidget? GetCurrentWidget() => Has(currentIndex) ? widgets[currentIndex] : null;

    public UIWidget? GetWidget(int index) => Has(index) ? widgets[index] : throw new ArgumentException("Invalid widget index: " + index);

    public int AddWidget(UIWidget widget)
    {
        widgets.Add(widget);
        return count - 1;
    }

    public bool EnableWidget(int index) => Switch(index, true);

    public bool DisableWidget(int index) => Switch(index, false);

    public bool RemoveWidget(int index)
    {
        if (!Switch(index, false))
            return false;
        // Only takes it off the list, without destroying it; the widgets after it move down by
        // one.
        widgets.RemoveAt(index);
        return true;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!m_isInitialized)
            SetDisplay(startIndex, true);
    }

    bool Has(int index) => index >= 0 && index < count;

    bool Switch(int index, bool isActive, [CallerMemberName] string operation = "")
    {
        if (!Has(index))
        {
            OrvDebug.LogWarning($"[UIStackedWidget].{operation}(): Invalid index: {index}", this);
            return false;
        }
        // The end of a fade would switch it back.
        widgets[index]?.Complete();
        widgets[index]?.GameObject.SetActive(isActive);
        return true;
    }
}
