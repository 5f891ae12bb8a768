using System.Globalization;

namespace Orvane.UI;

/// <summary>Writes numbers into a text such as "{0}/{1:D2}" without making anything for the collector, so that they may count in every frame.</summary>
static class NumberText
{
    /// <summary>False for a text that is too long or has more in its braces than a place and a way of writing.</summary>
    public static bool TryWrite(Span<char> room, out int length, ReadOnlySpan<char> format, ReadOnlySpan<long> values, bool inThousands)
    {
        for (length = 0; !format.IsEmpty;)
        {
            int brace = format.IndexOfAny('{', '}');
            if (!Append(room, ref length, brace < 0 ? format : format[..brace]))
                return false;
            if (brace < 0)
                break;
            int end = format.IndexOf('}');
            if (end <= brace + 1)
                return false;
            var inside = format[(brace + 1)..end];
            int index = inside[0] - '0';
            if (index is < 0 or > 9 || index >= values.Length || inside.Length > 1 && inside[1] != ':'
                || !AppendNumber(room, ref length, values[index], inside.Length > 2 ? inside[2..] : "n0", inThousands))
                return false;
            format = format[(end + 1)..];
        }
        return true;
    }

    /// <summary>Turns 1,234 into 1 and tells what follows it: ".2k".</summary>
    public static string Shorten(ref long value)
    {
        if (value < 1000)
            return "";
        long tenths = value % 1000 / 100;
        value /= 1000;
        return endings[tenths];
    }

    static readonly string[] endings = ["k", ".1k", ".2k", ".3k", ".4k", ".5k", ".6k", ".7k", ".8k", ".9k"];

    static bool AppendNumber(Span<char> room, ref int length, long value, ReadOnlySpan<char> digits, bool inThousands)
    {
        string ending = inThousands ? Shorten(ref value) : "";
        bool isWritten = value.TryFormat(room[length..], out int written, digits, CultureInfo.CurrentCulture);
        length += written;
        return isWritten && Append(room, ref length, ending);
    }

    static bool Append(Span<char> room, ref int length, ReadOnlySpan<char> text)
    {
        if (!text.TryCopyTo(room[length..]))
            return false;
        length += text.Length;
        return true;
    }
}
