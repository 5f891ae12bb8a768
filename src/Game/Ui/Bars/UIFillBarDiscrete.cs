using Orvane.Engine;

namespace Orvane.UI;

/// <summary>A whole number as a row of cells, of which so many are on.</summary>
public sealed class UIFillBarDiscrete : Component
{
    /// <summary>Of cells that each carry a toggle.</summary>
    public UIObjectPool fillObjectPool = null!;

    bool m_isDirty = true;
    int m_value, m_max;

    public void SetMaxValue(int maxValue)
    {
        if (maxValue < 0)
            OrvDebug.LogWarning("[UIFillBarDiscrete] Invalid max value: " + maxValue, this);
        if (maxValue < 0 || maxValue == m_max)
            return;
        (m_max, m_isDirty) = (maxValue, true);
        foreach (var cell in fillObjectPool.GetAndReleaseRemaining<Toggle>(maxValue))
            cell?.IsOn = false;
        // The pool hands them out from the last to the first, but they fill from the first.
        foreach (var cell in fillObjectPool.GetActiveObjects())
            cell.Transform.SetAsLastSibling();
    }

    public void SetValue(int value)
    {
        if (value < 0)
            OrvDebug.LogWarning("[UIFillBarDiscrete] Invalid value: " + value, this);
        else if (value != m_value)
            (m_value, m_isDirty) = (value, true);
    }

    public Toggle? GetToggle(int index) => fillObjectPool.GetActiveObject<Toggle>(index);

    public void SetDirty() => m_isDirty = true;

    public void UpdateUI()
    {
        m_isDirty = false;
        for (int i = 0; i < fillObjectPool.inUseCount; i++)
            GetToggle(i)?.IsOn = i < m_value;
    }

    protected override void OnLateUpdate()
    {
        if (m_isDirty)
            UpdateUI();
    }
}

/// <summary>Marks along a bar at even steps; none at its ends.</summary>
public sealed class UIFillBarDividers : Component
{
    /// <summary>Of marks that each carry a slider.</summary>
    public UIObjectPool dividerPool = null!;

    public void Set(int minValue, int maxValue, int steps)
    {
        int at = minValue, count = steps > 0 ? Math.Max(maxValue - minValue - 1, 0) / steps : 0;
        foreach (var mark in dividerPool.GetAndReleaseRemaining<Slider>(count))
            if (mark != null)
            {
                // By way of the start, so that one which keeps its value in another range moves too.
                (mark.Min, mark.Max, mark.Value) = (minValue, maxValue, minValue);
                mark.Value = at += steps;
            }
    }
}
