/*
 * Keeps a value and a maximum for each segment and draws each one up to the running sum of itself
 * and those below. UpdateValue and UpdateMaxValue store the number, then Changed renews the totals
 * and calls UpdateUI, which either draws at once through OnFillUpdate or records a glide through
 * PlayFillUpdate. OnUpdate moves the glides on, and OnEaseEnd closes each one and redraws
 * everything exactly after the last. A segment's displayValue holds the sum now on show, and the
 * next glide starts from it.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>
/// A bar of stacked segments, such as life and shield: each shows the sum up to itself against the sum of all maxima.
/// With an <see cref="easeTime"/>, changes glide.
/// </summary>
public partial class UIFillBarMulti : Component
{
    /// <summary>
    /// From and To are running sums, not a segment's own value; Max is the total maximum as it was
    /// when the glide began.
    /// </summary>
    readonly record struct Glide(float From, float To, float Max, double Start, float Seconds);

    /// <summary>What an empty and a full bar show.</summary>
    public float fillStartOverride, fillEndOverride = 1;

    public float easeTime;
    public Ease easeType = Ease.Linear;
    public bool displayTextAsInt = true;
    public Label? totalText;

    /// <summary>The lowest first.</summary>
    public UIFillBarData[] fillBarData = [];

    /// <summary>With a segment's index and the fill that it is going to.</summary>
    public readonly Signal<int, float> onValueChanged = new();

    public readonly Signal<float> onTotalValueChanged = new();
    /// <summary>
    /// The start is raised for each segment that begins to glide, the end only when no glide is
    /// left.
    /// </summary>
    public readonly Signal onEasingStart = new(), onEasingEnd = new();
    public float totalMaxValue, totalValue;

    bool m_updateOnValueChange = true, m_totalValuesInitialized;
    /// <summary>
    /// One slot for each segment, null while it is at rest; the array itself is null until the
    /// first glide.
    /// </summary>
    [NotCopied] Glide?[]? glides;

    public bool isEasing => glides != null && Array.Exists(glides, static glide => glide != null);

    public bool updateOnValueChange
    {
        get => m_updateOnValueChange;
        set
        {
            // Assigns and tests in one go. While false, values and totals are still kept but not
            // drawn; setting true draws what has gathered.
            if (m_updateOnValueChange = value)
                UpdateUI(false);
        }
    }

    public virtual void UpdateValue(int index, float newValue, bool instant = false)
    {
        if (Segment(index, "OnUpdateValue") is not { } segment)
            return;
        segment.value = newValue;
        // Switched on before drawing, because UpdateUI lets no disabled segment but the first
        // glide. One that falls to zero stays visible until its glide ends.
        if (newValue > 0)
            segment.SetEnabled(true);
        Changed(instant);
    }

    public virtual void UpdateMaxValue(int index, float maxValue, bool instant = false)
    {
        if (Segment(index, "OnUpdateMaxValue") is not { } segment)
            return;
        segment.maxValue = maxValue;
        Changed(instant);
    }

    public float GetValue(int index) => Segment(index, "GetValue")?.value ?? 0;

    public float GetMaxValue(int index) => Segment(index, "GetMaxValue")?.maxValue ?? 0;

    public float GetTotalValue() => SumBefore(fillBarData.Length);

    /// <summary>The fill that a segment shows now.</summary>
    public float GetAdjustedFillValue(int index) => Has(index) ? CalculateFillValueAdjusted(fillBarData[index].displayValue, totalMaxValue) : 0;

    public float GetAdjustedFillValue() => CalculateFillValueAdjusted(totalValue, totalMaxValue);

    public float CalculateFillValueAdjusted(float value, float maxValue)
    {
        float share = maxValue > 0 ? value / maxValue : 0;
        // The share is clamped only when an override narrows the range. With 0.1 and 0.9, 25 of
        // 100 gives 0.1 + 0.8 * 0.25 = 0.3.
        return fillStartOverride > 0 || fillEndOverride < 1 ? float.Lerp(fillStartOverride, fillEndOverride, Math.Clamp(share, 0, 1)) : share;
    }

    public void SetFillSprite(int index, Sprite? sprite)
    {
        if (Segment(index, "SetFillSprite")?.imageFill is { } image && sprite != null)
            image.Sprite = sprite;
    }

    public void SetFillColor(int index, Color color) => Segment(index, "SetFillColor")?.imageFill?.Color = color;

    public void SetTextColor(int index, Color color)
    {
        var segment = Segment(index, "SetTextColor");
        segment?.valueText?.color = color;
        segment?.maxValueText?.color = color;
    }

    public void InitTotalValues()
    {
        m_totalValuesInitialized = true;
        AddUp();
        for (int i = 0; i < fillBarData.Length; i++)
            fillBarData[i].displayValue = SumBefore(i + 1);
    }

    public void UpdateUI(bool instant)
    {
        // Comes before the drawing, since a glide left running would overwrite it in the next
        // update.
        if (instant)
            StopAllEases();
        float sum = 0;
        for (int i = 0; i < fillBarData.Length; i++)
        {
            // Values 30 and 20 with maxima 100 and 50 give sums 30 and 50 of 150, so fills of 0.2
            // and about 0.33.
            sum += fillBarData[i].value;
            if (instant || easeTime <= 0 || !IsActiveAndEnabled)
            {
                OnFillUpdate(sum, totalMaxValue, i);
                UpdateEnabledState(i);
            }
            else if (i == 0 || fillBarData[i].isEnabled)
            {
                PlayFillUpdate(sum, totalMaxValue, i, easeTime);
            }
            // Listeners get the fill being headed for, even while the segment still glides towards
            // it.
            if (fillBarData[i].isEnabled)
                onValueChanged.Raise(i, CalculateFillValueAdjusted(sum, totalMaxValue));
        }
        onTotalValueChanged.Raise(CalculateFillValueAdjusted(sum, totalMaxValue));
    }

    /// <summary>Lets one segment glide from what it shows now.</summary>
    public void PlayFillUpdate(float to, float max, int index, float seconds)
    {
        // A changed number of segments gets a fresh array, which drops the glides still running.
        if (glides?.Length != fillBarData.Length)
            glides = new Glide?[fillBarData.Length];
        glides[index] = new(fillBarData[index].displayValue, to, max, Time.Now, seconds);
        onEasingStart.Raise();
    }

    public void OnEaseEnd(int index)
    {
        // The slot is cleared first, so that isEasing is right below and the StopAllEases inside
        // UpdateUI does not come back to this segment.
        glides?[index] = null;
        UpdateEnabledState(index);
        if (isEasing)
            return;
        // A glide closes without drawing its target, so this pass puts each segment on its exact
        // value.
        UpdateUI(true);
        onEasingEnd.Raise();
    }

    /// <summary>
    /// Ends at the current values, not halfway, because the last OnEaseEnd redraws instantly.
    /// </summary>
    public void StopAllEases()
    {
        for (int i = 0; i < glides?.Length; i++)
            if (glides[i] != null)
                OnEaseEnd(i);
    }

    public void UpdateEnabledState(int index) =>
        fillBarData[index].SetEnabled(!fillBarData[index].disableOnZero || MathUtil.RoundToInt(fillBarData[index].value) >= 1);

    public IEnumerator WaitForEaseComplete(Func<bool>? isSkip = null)
    {
        while (isEasing)
            if (isSkip?.Invoke() == true)
                UpdateUI(true);
            else
                yield return null;
    }

    /// <summary>Draws one segment; the value counts those below it too.</summary>
    public virtual void OnFillUpdate(float displayValue, float totalMaxValue, int index)
    {
        var segment = fillBarData[index];
        // The value without the segments below: a sum of 50 above a segment of 30 leaves 20 for
        // the texts.
        float own = displayValue - SumBefore(index), whole = segment.showTotalPercent ? totalMaxValue : segment.maxValue;
        segment.Show(CalculateFillValueAdjusted(displayValue, totalMaxValue), own, segment.maxValue, Math.Clamp(PercentOf(own, whole), 0, 100));
        // Each segment writes its own sum here; in a full pass the topmost comes last, so the
        // grand total remains.
        ShowTotal(displayValue, totalMaxValue);
        segment.displayValue = displayValue;
    }

    /// <summary>
    /// Rounds down, so 199 of 200 shows 99 and not a full 100; a whole of zero gives 0.
    /// </summary>
    protected static long PercentOf(float part, float whole) => whole == 0 ? 0 : MathUtil.FloorToLong(part * 100.0 / whole);

    protected void ShowTotal(float value, float max)
    {
        if (totalText == null)
            return;
        Span<char> room = stackalloc char[64];
        // When TryWrite returns false, the text falls back to two decimals.
        if (displayTextAsInt && NumberText.TryWrite(room, out int length, "{0} / {1}", [MathUtil.RoundToLong(value), MathUtil.RoundToLong(max)], false))
            totalText.SetText(room[..length]);
        else
            totalText.Text = $"{value:n2} / {max:n2}";
    }

    protected override void OnCreated() => InitTotalValues();

    /// <summary>
    /// Drawn instantly, so a bar that is switched on does not glide from an old state.
    /// </summary>
    protected override void OnEnabled() => UpdateUI(true);

    protected override void OnDisabled() => StopAllEases();

    protected override void OnUpdate()
    {
        for (int i = 0; i < glides?.Length; i++)
        {
            if (glides[i] is not { } glide)
                continue;
            float share = (float)(Time.Now - glide.Start) / glide.Seconds;
            if (share > 1)
                OnEaseEnd(i);
            else
                OnFillUpdate(Easing.Between(glide.From, glide.To, share, easeType), glide.Max, i);
        }
    }

    void Changed(bool instant)
    {
        AddUp();
        if (m_updateOnValueChange)
            UpdateUI(instant);
    }

    void AddUp()
    {
        (totalValue, totalMaxValue) = (GetTotalValue(), 0);
        foreach (var segment in fillBarData)
            totalMaxValue += segment.maxValue;
    }

    /// <summary>
    /// Leaves out the segment at index itself; pass index + 1 to include it.
    /// </summary>
    float SumBefore(int index)
    {
        float sum = 0;
        for (int i = 0; i < index; i++)
            sum += fillBarData[i].value;
        return sum;
    }

    bool Has(int index) => index >= 0 && index < fillBarData.Length;

    UIFillBarData? Segment(int index, string operation)
    {
        // Covers calls made before OnCreated, and runs before the caller changes anything, so
        // displayValue starts from the old numbers.
        if (!m_totalValuesInitialized)
            InitTotalValues();
        if (Has(index))
            return fillBarData[index];
        Log.Error(operation + ": Index out of bound", this);
        return null;
    }
}
