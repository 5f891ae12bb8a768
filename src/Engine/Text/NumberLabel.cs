using System.Globalization;
using System.Text;

namespace Orvane.Engine.Text;

/// <summary>A number on a rectangle. It may change in every frame: counting makes nothing for the collector.</summary>
public sealed class NumberLabel : Label
{
    const int LongestText = 256;

    string format = "{0:n0}";
    CompositeFormat? parsed;
    long value;
    bool isShown;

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

    /// <summary>The text around the number, and how it is written, in the current culture; markup is fine. A broken one is shown as it is.</summary>
    public string Format
    {
        get => format;
        set
        {
            format = value;
            parsed = null;
            Show();
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!isShown)
            Show();
    }

    void Show()
    {
        isShown = true;
        Span<char> room = stackalloc char[LongestText];
        try
        {
            parsed ??= CompositeFormat.Parse(format);
            if (room.TryWrite(CultureInfo.CurrentCulture, parsed, out int length, value))
            {
                SetText(room[..length]);
                return;
            }
        }
        catch (FormatException)
        {
        }
        Text = format;
    }
}
