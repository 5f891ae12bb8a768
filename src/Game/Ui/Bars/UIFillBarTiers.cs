using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>A bar for a value that climbs through levels: it shows the way within the current one, and starts again at the next.</summary>
public class UIFillBarTiers : UIFillBarMulti
{
    public UITextInt? tierText;

    /// <summary>Of the tier's number while it is not the one it began with.</summary>
    public Color tierChangeColor = Color.White;

    public readonly Signal<int> onTierChanged = new();

    Func<int, int>? m_valueToTier, m_tierToMinVal;
    int m_maxTier, m_originalTier, m_curTier;
    bool m_isInitialized;

    public void SetValueFunctions(Func<int, int> valueToTier, Func<int, int> tierToMinValue, int maxTier)
    {
        (m_valueToTier, m_tierToMinVal, m_maxTier) = (valueToTier, tierToMinValue, maxTier);
        totalMaxValue = tierToMinValue(maxTier);
        foreach (var segment in fillBarData)
            segment.maxValue = 0;
        if (fillBarData is [var first, ..])
            (first.value, first.maxValue) = (0, totalMaxValue);
    }

    /// <summary>Where it begins, without motion and without telling of a tier.</summary>
    public void SetOriginalValue(int value)
    {
        m_originalTier = m_curTier = m_valueToTier?.Invoke(value) ?? 0;
        ShowTier();
        m_isInitialized = false;
        for (int i = 0; i < fillBarData.Length; i++)
        {
            fillBarData[i].displayValue = value;
            UpdateValue(i, i == 0 ? value : 0, true);
        }
        m_isInitialized = true;
    }

    public override void UpdateMaxValue(int index, float maxValue, bool instant = false)
    {
        if (m_valueToTier == null)
            base.UpdateMaxValue(index, maxValue, instant);
    }

    public override void OnFillUpdate(float displayValue, float totalMaxValue, int index)
    {
        if (m_valueToTier == null)
        {
            base.OnFillUpdate(displayValue, totalMaxValue, index);
            return;
        }
        fillBarData[index].displayValue = displayValue;
        if (m_isInitialized && index == fillBarData.Length - 1 && m_valueToTier(MathUtil.RoundToInt(displayValue)) is var tier && tier != m_curTier)
            OnTierChanged(tier);
        Draw(fillBarData[index]);
    }

    public void OnTierChanged(int curTier)
    {
        m_curTier = curTier;
        onTierChanged.Raise(curTier);
        ShowTier();
        foreach (var segment in fillBarData)
            Draw(segment);
    }

    void ShowTier()
    {
        if (tierText == null)
            return;
        tierText.SetOverrideFormat(m_curTier == m_originalTier ? null : StringUtil.ToRichTextColor(tierText.originalFormat, tierChangeColor));
        tierText.value = m_curTier;
    }

    // At the top there is no next tier, so the last stretch stays on show.
    void Draw(UIFillBarData segment)
    {
        if (m_tierToMinVal == null)
            return;
        int from = m_curTier >= m_maxTier ? m_curTier - 1 : m_curTier;
        float low = m_tierToMinVal(from), span = Math.Max(m_tierToMinVal(from + 1) - low, 0), part = Math.Clamp(segment.displayValue - low, 0, span);
        segment.Show(CalculateFillValueAdjusted(part, span), part, span, PercentOf(part, segment.showTotalPercent ? totalMaxValue : span));
        ShowTotal(part, totalMaxValue);
    }
}
