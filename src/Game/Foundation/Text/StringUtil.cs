using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Orvane.Engine;

namespace Orvane.Util;

/// <summary>The few forms of numbers and coloured texts that all screens share.</summary>
public static partial class StringUtil
{
    static readonly (int Value, string Sign)[] romans =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>A number with group separators, or in the given format; anything else as its own text.</summary>
    public static string ToString<T>(T value, string? format = null, bool monospace = false, float monospaceSize = 2.2f)
    {
        bool isNumber = value is int or uint or long or ulong or float;
        string text = value is IFormattable number && isNumber
            ? number.ToString(format ?? (value is float ? "n" : "n0"), CultureInfo.CurrentCulture)
            : value?.ToString() ?? "";
        return monospace ? ToMonospace(text, isNumber, monospaceSize) : text;
    }

    /// <summary>Gives digits one width, so that a running number does not jitter.</summary>
    public static string ToMonospace(string value, bool digitsOnly = true, float size = 2.2f)
    {
        string open = string.Create(CultureInfo.InvariantCulture, $"<mspace={size:0.00}em>");
        return digitsOnly ? Digits().Replace(value, open + "$0</mspace>") : open + value + "</mspace>";
    }

    public static string ToRichTextColor(object? value, Color color) => $"<color=#{ColorUtil.ToHex(color)}>{value}</color>";

    public static string ToRomanNumber(long value)
    {
        if (value == 0)
            return "0";
        using var text = StringBuild.Get();
        if (value < 0)
            text.Append('-');
        ulong rest = value < 0 ? (ulong)-value : (ulong)value;
        foreach (var (worth, sign) in romans)
            for (; rest >= (ulong)worth; rest -= (ulong)worth)
                text.Append(sign);
        return text.ToString();
    }

    public static string Base64Encode(string plainText) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plainText));

    public static string Base64Decode(string base64EncodedData) => Encoding.UTF8.GetString(Convert.FromBase64String(base64EncodedData));

    /// <summary>A hash that is the same in every run, for what is stored.</summary>
    public static int StableHash(string text)
    {
        uint hash = 2166136261;
        foreach (char c in text)
            hash = (hash ^ c) * 16777619;
        return (int)hash;
    }

    /// <summary>Empties a builder and lets go of its storage.</summary>
    public static void Clear(StringBuilder sb)
    {
        sb.Length = 0;
        sb.Capacity = 0;
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();
}
