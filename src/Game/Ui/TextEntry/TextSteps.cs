using System.Buffers;
using System.Globalization;

namespace Orvane.UI;

/// <summary>
/// Where a caret may stand. A sign is what a reader takes for one: a letter with its accents, a flag, a whole family of emoji.
/// </summary>
static class TextSteps
{
    static readonly SearchValues<char> kSeparators = SearchValues.Create(" .,\t\r\n");

    public static IEnumerable<string> Signs(string text)
    {
        for (int at = 0; at < text.Length; at = Next(text, at))
            yield return text[at..Next(text, at)];
    }

    /// <summary>The start of the sign that a place lies in; beyond the text, its nearer end.</summary>
    public static int Snap(string text, int place)
    {
        int at = 0;
        while (at < text.Length && Next(text, at) is var next && next <= place)
            at = next;
        return at;
    }

    public static int Next(string text, int place) => place + StringInfo.GetNextTextElementLength(text.AsSpan(place));

    public static int Previous(string text, int place) => Snap(text, place - 1);

    public static int NextWord(string text, int place) =>
        place + 1 < text.Length && text.AsSpan(place + 1).IndexOfAny(kSeparators) is >= 0 and var found ? place + found + 2 : text.Length;

    public static int PreviousWord(string text, int place) => place < 2 ? 0 : text.AsSpan(0, place - 1).LastIndexOfAny(kSeparators) + 1;

    public static (int Start, int End) WordAround(string text, int place) =>
        (text.AsSpan(0, place).LastIndexOfAny(kSeparators) + 1,
            text.AsSpan(place).IndexOfAny(kSeparators) is >= 0 and var found ? place + found : text.Length);
}
