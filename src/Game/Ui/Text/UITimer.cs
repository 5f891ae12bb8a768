/*
 * Keeps one duration in two forms, a number in a chosen unit and a TimeSpan, and writes it to a
 * label as words. Setting value or valueUnit goes through Change, which derives the TimeSpan and
 * leaves the writing to the late update; SetTimeSpan derives the number instead and writes
 * immediately. UpdateUI works from the TimeSpan and caches its words in written, which Reword
 * empties when the localization table changes.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;
using Orvane.Zarkona.Localize;

namespace Orvane.UI;

/// <summary>Shows a duration. It does not run by itself: its screen tells it how much time is left.</summary>
public class UITimer : Component, IUnloadable
{
    public enum ValueUnit { Millisecond = 0, Second = 1, Minute = 2, Hour = 3, Day = 4 }

    /// <summary>
    /// Indexed by ValueUnit, so the order must match the enum; both conversions check IsDefined
    /// first and change nothing for an undefined unit.
    /// </summary>
    static readonly double[] millisecondsIn = [1, 1000, 60_000, 3_600_000, 86_400_000];

    public Label? timerText;

    TimeSpan m_timeSpan;
    float m_value;
    ValueUnit m_valueUnit = ValueUnit.Second;
    TimeUtil.TimeSpanFormat m_timeFormat = TimeUtil.TimeSpanFormat.NumericHour;
    bool m_isDirty;
    Color? m_cacheColor;

    // Screens tell the time in every frame; words are only made when the second is another.
    (long Seconds, bool IsWhole, TimeUtil.TimeSpanFormat Format, string Words) written;

    /// <summary>The duration in <see cref="valueUnit"/>.</summary>
    public float value { get => m_value; set => Change(value, m_valueUnit); }

    /// <summary>
    /// The number stays and the duration changes: 90 seconds become 90 minutes, not 1.5.
    /// </summary>
    public ValueUnit valueUnit { get => m_valueUnit; set => Change(m_value, value); }

    public TimeUtil.TimeSpanFormat timeFormat { get => m_timeFormat; set => (m_timeFormat, m_isDirty) = (value, m_isDirty || value != m_timeFormat); }

    public void SetDirty() => (m_isDirty, written) = (true, default);

    /// <summary>Writes it at once.</summary>
    public void SetTimeSpan(TimeSpan duration)
    {
        m_timeSpan = duration;
        ValueFromTimeSpan();
        UpdateUI();
    }

    public void TimeSpanFromValue()
    {
        if (Enum.IsDefined(m_valueUnit))
            m_timeSpan = TimeSpan.FromMilliseconds(Math.Round(m_value * millisecondsIn[(int)m_valueUnit]));
    }

    public void ValueFromTimeSpan()
    {
        if (Enum.IsDefined(m_valueUnit))
            m_value = (float)(m_timeSpan.TotalMilliseconds / millisecondsIn[(int)m_valueUnit]);
    }

    public void UpdateUI()
    {
        m_isDirty = false;
        if (timerText == null)
            return;
        // A whole second has its own key: 5.0 s gives (5, true), while 5.9 s and 5.4 s both give
        // (5, false) and share their words.
        var (seconds, rest) = Math.DivRem(m_timeSpan.Ticks, TimeSpan.TicksPerSecond);
        if (written.Words == null || (seconds, rest == 0, m_timeFormat) != (written.Seconds, written.IsWhole, written.Format))
            written = (seconds, rest == 0, m_timeFormat, TimeUtil.GetTimeSpanString(m_timeSpan, m_timeFormat));
        timerText.Text = written.Words;
    }

    public void SetOverrideColor(Color color)
    {
        // Only the first override saves the label's colour; a second one would otherwise save the
        // first override as the colour to go back to.
        m_cacheColor ??= timerText?.Color;
        timerText?.Color = color;
    }

    public void ResetColor()
    {
        if (m_cacheColor is { } own)
            timerText?.Color = own;
    }

    public void Unload() => ResetColor();

    protected override void OnEnabled()
    {
        LocalizationTable.Changed += Reword;
        // A change of language is not heard while disabled, so the cached words are dropped here.
        Reword();
    }

    protected override void OnDisabled() => LocalizationTable.Changed -= Reword;

    protected override void OnLateUpdate()
    {
        if (m_isDirty)
            UpdateUI();
    }

    // Its screen may have put words of its own in the label, and those stay.
    void Reword() => (m_isDirty, written) = (m_isDirty || written.Words != null && timerText?.Text == written.Words, default);

    void Change(float newValue, ValueUnit unit)
    {
        if (newValue == m_value && unit == m_valueUnit)
            return;
        (m_value, m_valueUnit, m_isDirty) = (newValue, unit, true);
        TimeSpanFromValue();
    }
}
