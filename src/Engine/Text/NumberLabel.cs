using System.Globalization;

namespace Orvane.Engine.Text;

/// <summary>A number on a rectangle. It may change in every frame: counting makes nothing for the collector.</summary>
public sealed class NumberLabel : Label
{
    const int LongestText = 256;

    string format = "{0:n0}", before = "", after = "", digits = "n0";
    long value;
    bool isShown, isSimple = true;

    public long Value
    {
        get => value;
        set
        {
            if (isShown && this.value == value)
                return;
            this.value = value;
            Show();
        }
    }

    /// <summary>The text around the number, and how it is written in the current culture; markup is fine. A broken one is shown as it is.</summary>
    public string Format
    {
        get => format;
        set
        {
            format = value;
            Split();
            Show();
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!isShown)
            Show();
    }

    /// <summary>Takes a format with one number in it apart, so that it can be written piece by piece.</summary>
    void Split()
    {
        int start = format.IndexOf('{'), end = format.IndexOf('}');
        isSimple = start >= 0 && end > start
            && format.IndexOfAny(['{', '}'], end + 1) < 0
            && (format[start..end] == "{0" || format[start..end].StartsWith("{0:"));
        if (isSimple)
            (before, digits, after) = (format[..start], format[Math.Min(start + 3, end)..end], format[(end + 1)..]);
    }

    void Show()
    {
        isShown = true;
        try
        {
            Span<char> room = stackalloc char[LongestText];
            if (isSimple && before.TryCopyTo(room) && value.TryFormat(room[before.Length..], out int length, digits, CultureInfo.CurrentCulture)
                && after.TryCopyTo(room[(before.Length + length)..]))
                SetText(room[..(before.Length + length + after.Length)]);
            else
                Text = string.Format(CultureInfo.CurrentCulture, format, value);
        }
        catch (FormatException)
        {
            Text = format;
        }
    }
}
