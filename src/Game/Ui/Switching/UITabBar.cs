using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Makes tabs of a row of toggles. Its first frame announces the start tab; from then on exactly one is on.</summary>
public class UITabBar : Component
{
    public List<UIToggle> tabToggles = [];

    /// <summary>With the tab's index, and whether it went on or off.</summary>
    public readonly Signal<int, bool> onTabChanged = new();

    /// <summary>-1 once it is announced.</summary>
    public int startIndex;

    int? current;

    /// <summary>-1 when the current tab was disabled.</summary>
    public int currentIndex { get => current ?? startIndex; set => current = value; }

    public UIToggleGroup toggleGroup => GameObject.GetOrAddComponent<UIToggleGroup>();

    public int count => tabToggles.Count;

    public UIToggle GetTabToggle(int index) => Has(index) ? tabToggles[index] : throw new ArgumentException("Invalid tab index: " + index);

    public int GetTabToggleIndex(UIToggle? toggle) => toggle == null ? -1 : tabToggles.IndexOf(toggle);

    public void SetTabDisplay(int index, bool isDisplayed)
    {
        if (!Check(index, "Invalid tab index: " + index))
            return;
        if (startIndex >= 0)
            startIndex = index;
        tabToggles[index].Set(isDisplayed, true);
        currentIndex = index;
    }

    public int AddTabToggle(UIToggle toggle)
    {
        toggle.toggleGroup = toggleGroup;
        Listen(toggle);
        tabToggles.Add(toggle);
        return count - 1;
    }

    public bool EnableTabToggle(int index)
    {
        if (!Check(index, "[UITabBar].EnableTabToggle(): Invalid index"))
            return false;
        var toggle = tabToggles[index];
        if (toggle.toggleGroup != toggleGroup)
        {
            // One that was disabled while chosen is still on, and must not push out a tab that was chosen since.
            if (toggle.isOn && toggleGroup.AnyTogglesOn())
                toggle.isOn = false;
            toggle.toggleGroup = toggleGroup;
            if (toggle.isOn)
                OnTabToggled(toggle, true);
        }
        toggle.GameObject.SetActive(true);
        return true;
    }

    public bool DisableTabToggle(int index)
    {
        if (!Check(index, "[UITabBar].RemoveTabToggle(): Invalid index"))
            return false;
        tabToggles[index].toggleGroup = null;
        tabToggles[index].GameObject.SetActive(false);
        if (currentIndex == index)
            currentIndex = -1;
        return true;
    }

    /// <summary>Later tabs move down by one; <see cref="currentIndex"/> stays as it is.</summary>
    public bool RemoveTabToggle(int index)
    {
        if (!DisableTabToggle(index))
            return false;
        tabToggles.RemoveAt(index);
        return true;
    }

    public void OnTabToggled(UIToggle toggle, bool toggled)
    {
        int index = GetTabToggleIndex(toggle);
        if (index < 0)
            return;
        if (toggled)
            currentIndex = index;
        onTabChanged.Raise(index, toggled);
        toggleGroup.allowSwitchOff = false;
    }

    protected override void OnCreated()
    {
        (toggleGroup.allowSwitchOff, currentIndex) = (true, startIndex);
        foreach (var toggle in tabToggles)
        {
            toggle.toggleGroup ??= toggleGroup;
            Listen(toggle);
        }
    }

    protected override void OnStart()
    {
        int first = startIndex;
        startIndex = -1;
        if (Has(first) && tabToggles[first].GameObject.ActiveSelf)
            OnTabToggled(tabToggles[first], true);
    }

    void Listen(UIToggle toggle)
    {
        toggle.onValueReallyChanged.Remove(OnTabToggled);
        toggle.onValueReallyChanged.Add(OnTabToggled);
    }

    bool Has(int index) => index >= 0 && index < count;

    bool Check(int index, string complaint)
    {
        if (!Has(index))
            OrvDebug.LogWarning(complaint, this);
        return Has(index);
    }
}
