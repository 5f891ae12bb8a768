/*
 * Turns numbers into label text through a format string. Setters store and mark m_isDirty;
 * WriteIfDue then calls UpdateText in the late update, or when isSleeping is set, as long as the
 * component is awake. Numbers are kept twice: m_value and m_values hold the ints that callers read
 * back, shown holds the longs that get written. In single mode shown has one entry, in multiple
 * mode as many as m_values, and ShowValues rebuilds it when the mode or the count changes.
 * Subclasses change the wording by overriding the ConvertValueToString methods.
 */
using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona.Localize;

namespace Orvane.UI;

/// <summary>
/// One number or several in the label on its object, set into a text such as "{0}/{1}".
/// However often they change, the label is written once, after all updates of the frame.
/// </summary>
public class UITextInt : Component, ISleeper
{
    const int LongestText = 256;

    public bool InitialIsSleeping;

    /// <summary>With the old value and the new one.</summary>
    public readonly Signal<int, int> onValueChanged = new();

    bool m_multipleValues, m_useLocalizedFormat, m_useKiloFormat, m_monospace, m_isDirty, m_isSleeping, m_isInitialized;
    int m_value;
    int[] m_values = [];
    string m_format = "{0}";
    string? m_originalFormat, m_overrideFormat;
    StringParamLoc m_localizedFormat;
    float m_monospaceSize = 1;
    Label? m_text;

    // What the label says; long values are only here.
    long[] shown = [0];

    public Label text => m_text != null ? m_text : m_text = GameObject.GetOrAddComponent<Label>();

    public int value { get => m_value; set => SetValue(value, true); }

    /// <summary>Its value is only a step of a count; whoever sets one ends that.</summary>
    internal bool isPassing { get; set; }

    public IReadOnlyList<int> values => m_values;

    public bool multipleValues
    {
        get => m_multipleValues;
        set
        {
            if (m_multipleValues == value)
                return;
            m_multipleValues = value;
            ShowValues();
        }
    }

    /// <summary>The override, else the localized format, else the plain one, which is the one that is set here.</summary>
    public string format
    {
        get => !string.IsNullOrEmpty(m_overrideFormat) ? m_overrideFormat : m_useLocalizedFormat ? m_localizedFormat.ToString() : m_format;
        set => Change(ref m_format, value);
    }

    /// <summary>
    /// Taken from format at the first read that finds it non-empty, then kept, so later changes of
    /// format do not reach it.
    /// </summary>
    public string originalFormat => string.IsNullOrEmpty(m_originalFormat) ? m_originalFormat = format : m_originalFormat;

    public bool useLocalizedFormat { get => m_useLocalizedFormat; set => Change(ref m_useLocalizedFormat, value); }

    public StringParamLoc localizedFormat { get => m_localizedFormat; set => (m_localizedFormat, m_isDirty) = (value, true); }

    /// <summary>From 1,000 on as "1.2k".</summary>
    public bool useKiloFormat { get => m_useKiloFormat; set => Change(ref m_useKiloFormat, value); }

    public bool monospace { get => m_monospace; set => Change(ref m_monospace, value); }

    public float monospaceSize { get => m_monospaceSize; set => Change(ref m_monospaceSize, value); }

    public float fontSize { get => text.FontSize; set => text.FontSize = value; }

    public Color color { get => text.Color; set => text.Color = value; }

    /// <summary>Changes wait until it wakes.</summary>
    public bool isSleeping
    {
        get => m_isSleeping;
        set
        {
            m_isSleeping = value;
            WriteIfDue();
        }
    }

    /// <summary>
    /// Does its work once; the first text is written even if the component starts asleep.
    /// </summary>
    public void Init()
    {
        if (m_isInitialized)
            return;
        (m_isInitialized, m_isSleeping) = (true, InitialIsSleeping);
        UpdateText();
    }

    public void SetValue(int value, bool sendCallback = true)
    {
        // The label is marked even for an equal value, because SetValue(long) may have left
        // another number in shown. UITextIntAnim sets isPassing again after its own calls, since
        // each call clears it.
        int old = m_value;
        (m_value, m_isDirty, isPassing) = (value, true, false);
        // In multiple mode shown mirrors m_values, so this value is stored and announced but not
        // displayed.
        if (!m_multipleValues)
            shown[0] = value;
        if (sendCallback && old != value)
            onValueChanged.Raise(old, value);
    }

    /// <summary>Only shows it: <see cref="value"/> stays, and nobody is told.</summary>
    public void SetValue(long value, bool sendCallback = true)
    {
        if (shown.Length == 1)
            Change(ref shown[0], value);
        else
            OrvDebug.LogWarning("[UITextInt].SetValue(): In multi value mode", this);
    }

    public int GetValueCount() => shown.Length;

    public void SetValueCount(int count)
    {
        // Resizing keeps the old numbers and adds zeros. A count below 2 leaves m_values alone, so
        // with 3 and 4 stored, going to 1 and back to 2 shows 3 and 4 again.
        if (count >= 2 && count != m_values.Length)
        {
            Array.Resize(ref m_values, count);
            ShowValues();
        }
        multipleValues = count >= 2;
    }

    public int GetMultiValue(int index) => IsValid(index, m_values.Length) ? m_values[index] : 0;

    public void SetMultiValue(int index, int value)
    {
        if (!IsValid(index, m_values.Length))
            return;
        m_values[index] = value;
        // In single mode the number waits in m_values until ShowValues copies it.
        if (m_multipleValues)
            Change(ref shown[index], value);
    }

    public void SetMultiValue(int index, long value)
    {
        // Checked against shown, not m_values, so index 0 also works in single mode.
        if (IsValid(index, shown.Length))
            Change(ref shown[index], value);
    }

    /// <summary>
    /// Passing the original text clears the override. originalFormat is read before the new
    /// override is stored, so that it is not captured as the original.
    /// </summary>
    public void SetOverrideFormat(string? overrideFormat) => Change(ref m_overrideFormat, overrideFormat == originalFormat ? null : overrideFormat);

    public void ClearOverrideFormat() => Change(ref m_overrideFormat, null);

    /// <summary>Writes the label now, for those who measure it. A format that does not fit its values is shown as it is.</summary>
    public void UpdateText()
    {
        m_isDirty = false;
        string pattern = format;
        try
        {
            Span<char> room = stackalloc char[LongestText];
            // TryWrite does not go through the ConvertValueToString methods, so this path is
            // closed to subclasses, which may override them, and to monospace. When it returns
            // false, string.Format works on the converted strings instead.
            if (GetType() == typeof(UITextInt) && !m_monospace && NumberText.TryWrite(room, out int length, pattern, shown, m_useKiloFormat))
                text.SetText(room[..length]);
            else
                text.Text = string.Format(pattern, shown.Select(Convert).ToArray<object>());
        }
        catch (FormatException)
        {
            text.Text = pattern;
        }
    }

    public virtual string ConvertValueToString(int value, int index) => ConvertValueToStringLong(value, index);

    public virtual string ConvertValueToStringLong(long value, int index)
    {
        // Shorten also changes value, so it has to run before the digits are made.
        string ending = m_useKiloFormat ? NumberText.Shorten(ref value) : "";
        // string.Format ignores a specifier on an argument that is already a string, so it is
        // applied here: in "{0:D2}/{1}", index 0 finds "D2" and index 1 finds none.
        var digits = Regex.Match(format, @"\{" + index + @":(\w+)\}");
        return StringUtil.ToString(value, digits.Success ? digits.Groups[1].Value : null, m_monospace, m_monospaceSize) + ending;
    }

    protected override void OnCreated() => Init();

    /// <summary>
    /// Enabling also wakes it, whatever isSleeping was before.
    /// </summary>
    protected override void OnEnabled()
    {
        (text.Enabled, m_isSleeping) = (true, false);
        // A change of LocalizationTable is not heard while disabled, so a localized format is
        // written again.
        m_isDirty |= m_useLocalizedFormat;
        LocalizationTable.Changed += SetDirty;
    }

    protected override void OnDisabled()
    {
        LocalizationTable.Changed -= SetDirty;
        // Reads the field, since the text property would add a label to an object that has none.
        if (m_text != null)
            m_text.Enabled = false;
    }

    protected override void OnLateUpdate() => WriteIfDue();

    /// <summary>
    /// Whatever fits an int takes the int overload, so an override of that one is respected;
    /// 3,000,000,000 does not fit and takes the long one.
    /// </summary>
    string Convert(long number, int index) => number == (int)number ? ConvertValueToString((int)number, index) : ConvertValueToStringLong(number, index);

    void SetDirty() => m_isDirty = true;

    void WriteIfDue()
    {
        if (m_isDirty && !m_isSleeping)
            UpdateText();
    }

    /// <summary>
    /// Rebuilding from the ints drops any long that was set only in shown.
    /// </summary>
    void ShowValues() => (shown, m_isDirty) = (m_multipleValues ? Array.ConvertAll(m_values, static number => (long)number) : [m_value], true);

    void Change<T>(ref T setting, T value)
    {
        // The |= keeps an earlier change pending when this one alters nothing.
        m_isDirty |= !EqualityComparer<T>.Default.Equals(setting, value);
        setting = value;
    }

    bool IsValid(int index, int count)
    {
        if (index >= 0 && index < count)
            return true;
        Log.Error("Invalid index: " + index, this);
        return false;
    }
}

/// <summary>The same in Roman numerals.</summary>
public sealed class UITextIntRoman : UITextInt
{
    /// <summary>
    /// Ints arrive here too, because the inherited ConvertValueToString passes them on. Kilo
    /// format, digit specifiers and monospace have no effect on the result.
    /// </summary>
    public override string ConvertValueToStringLong(long value, int index) => StringUtil.ToRomanNumber(value);
}
