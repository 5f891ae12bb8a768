/*
 * Fades several items on one spot in and out in turn, on a clock shared by id. UISwitcherGroup
 * counts the time in OnUpdate, raises onSwitched at the end of a turn and gives the opacity of the
 * moment through GetAlpha. UISwitcher subscribes to its group when it finds it, chooses the next
 * item on a switch, and writes the group's opacity to the current item in OnLateUpdate. Disabling
 * it or changing its group id ends the subscription.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>The clock by which all switchers that name it take turns: fade in, stay, fade out.</summary>
public sealed class UISwitcherGroup : SingletonObject
{
    public delegate void SwitchDelegate(int newIndex);

    public Ease fadeInEase = Ease.OutQuad, fadeOutEase = Ease.InQuad;

    float m_curElapsedTime;

    public event SwitchDelegate? onSwitched;

    public float displayTime { get; set => field = Math.Max(value, 0); } = 2;

    public float fadeInTime { get; set => field = Math.Max(value, 0); } = 0.2f;

    public float fadeOutTime { get; set => field = Math.Max(value, 0); } = 0.1f;

    public float totalDisplayTime => displayTime + fadeInTime + fadeOutTime;

    /// <summary>How often it has switched while anybody listened.</summary>
    public int curIndex { get; private set; }

    public static new UISwitcherGroup? GetSingleton(string id) => SingletonObject.GetSingleton(id) as UISwitcherGroup;

    /// <summary>
    /// A phase of zero length is passed over, so it is never a divisor. With the default times,
    /// 2.25 seconds is halfway through the fade out: (2.25 - 0.2 - 2) / 0.1 = 0.5. The limit of 1
    /// is for a clock that has run past the end.
    /// </summary>
    public float GetAlpha()
    {
        float time = m_curElapsedTime;
        if (fadeInTime > 0 && time <= fadeInTime)
            return Easing.At(fadeInEase, time / fadeInTime);
        if (displayTime > 0 && time <= fadeInTime + displayTime)
            return 1;
        if (fadeOutTime > 0)
            return 1 - Easing.At(fadeOutEase, Math.Min((time - fadeInTime - displayTime) / fadeOutTime, 1));
        if (totalDisplayTime == 0)
            OrvDebug.LogWarning("[UISwitcherGroup] All display times are zero", this);
        return 0;
    }

    protected override void OnUpdate()
    {
        // The clock first runs past the end and goes back to 0 only in the next update, so
        // GetAlpha comes down to 0 before the listeners move on.
        bool isOver = m_curElapsedTime > totalDisplayTime;
        m_curElapsedTime = isOver ? 0 : m_curElapsedTime + Time.Delta;
        if (isOver)
            onSwitched?.Invoke(++curIndex);
    }
}

/// <summary>Lets several things on one spot take turns, in step with all others of its group.</summary>
public sealed class UISwitcher : Component
{
    /// <summary>Sets every item's opacity in each frame, not only the current one's.</summary>
    public bool alwaysUpdateAll;

    public bool skipInactive = true, matchGroupIndex = true;
    public CanvasGroup?[] items = [];

    [NotCopied] UISwitcherGroup? m_switcherGroup;
    int m_curIndex;

    public string? switcherGroupId
    {
        get;
        set
        {
            if (field != value)
                Leave();
            field = value;
        }
    }

    /// <summary>
    /// Reading it subscribes once the group is found. While there is none, each read looks again,
    /// so a group made later is still joined.
    /// </summary>
    public UISwitcherGroup? switcherGroup
    {
        get
        {
            if (m_switcherGroup == null && (m_switcherGroup = UISwitcherGroup.GetSingleton(switcherGroupId ?? "")) is { } found)
                found.onSwitched += OnGroupSwitched;
            return m_switcherGroup;
        }
    }

    public static bool IsItemActive(CanvasGroup? item) => item != null && item.GameObject.ActiveSelf;

    public static void ForceDisplay(CanvasGroup? item) => item?.Alpha = 1;

    public static void ForceHide(CanvasGroup? item) => item?.Alpha = 0;

    public void OnGroupSwitched(int newIndex) => SetValidIndex(1);

    public void SetValidIndex(int offset)
    {
        int count = items.Length;
        if (count == 0)
            return;
        if (matchGroupIndex)
        {
            // Follows the group's count, whatever offset and skipInactive say: at 7 with three
            // items it is item 1. Without a group it is item 0.
            m_curIndex = (switcherGroup?.curIndex ?? 0) % count;
            return;
        }
        // Tries each item once. With offset 1 the current one comes last: from item 2 of three,
        // the order is 0, 1, 2. If none is active, the index stays.
        for (int step = offset; step < offset + count; step++)
            if (!skipInactive || IsItemActive(items[(m_curIndex + step) % count]))
            {
                m_curIndex = (m_curIndex + step) % count;
                return;
            }
    }

    public void UpdateAlpha(bool updateAll)
    {
        if (items.Length == 0 || switcherGroup is not { } group)
            return;
        var (first, last) = (Array.Find(items, IsItemActive), Array.FindLast(items, IsItemActive));
        // Also true when no item is active: both are null then, and ForceDisplay does nothing.
        if (skipInactive && first == last)
        {
            ForceDisplay(first);
            return;
        }
        if (alwaysUpdateAll || updateAll)
            Array.ForEach(items, ForceHide);
        items[m_curIndex]?.Alpha = group.GetAlpha();
    }

    protected override void OnEnabled() => _ = switcherGroup;

    protected override void OnDisabled() => Leave();

    protected override void OnStart()
    {
        SetValidIndex(0);
        Array.ForEach(items, ForceHide);
        // With several items and no group this one stays visible, since UpdateAlpha then returns
        // early.
        ForceDisplay(items.ElementAtOrDefault(m_curIndex));
    }

    protected override void OnLateUpdate()
    {
        if (items.Length == 1)
            ForceDisplay(items[0]);
        else
            UpdateAlpha(false);
    }

    void Leave()
    {
        m_switcherGroup?.onSwitched -= OnGroupSwitched;
        m_switcherGroup = null;
    }
}
