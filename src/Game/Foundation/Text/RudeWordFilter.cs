using System.Globalization;
using System.Text;

namespace Orvane.Util;

/// <summary>
/// Finds words that nobody should be called, in lists by language, and blanks them out. A word counts when it stands
/// alone; its list says on which sides it may also run on into another.
/// </summary>
public sealed class RudeWordFilter
{
    /// <summary>Ends a word without keeping its letters from the next one's: "ab", this and "c" also read as "abc".</summary>
    public const char Joint = '\u200B';

    const char RunsOn = '*';

    /// <summary>What players write in place of a letter.</summary>
    static readonly Dictionary<char, string> disguises = new()
    {
        ['a'] = "4@", ['b'] = "8", ['e'] = "3", ['g'] = "9", ['i'] = "1!|", ['l'] = "1|", ['o'] = "0", ['s'] = "5$", ['t'] = "7+",
    };

    readonly record struct Word(string Letters, bool MayFollow, bool MayGoOn);

    /// <summary>A small letter without its accent, or any other sign, with its place in the text as written.</summary>
    readonly record struct Sign(char Value, int At, bool BeginsWord)
    {
        public bool IsLetter =>
            char.IsLetter(Value) || char.GetUnicodeCategory(Value) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
    }

    Dictionary<string, Word[]>? words;

    public event Action? OnReady;

    /// <summary>The filter of the game's own thread, for names and chat alike.</summary>
    public static RudeWordFilter Shared => field ??= LoadShipped();

    public bool IsReady => words != null;

    /// <summary>Also takes disguised and stretched words.</summary>
    public bool IsFuzzy { get; set; }

    /// <summary>One of its own, with the lists that came with the game.</summary>
    public static RudeWordFilter LoadShipped()
    {
        var filter = new RudeWordFilter();
        using var reader = new StreamReader(typeof(RudeWordFilter).Assembly.GetManifestResourceStream("texts/rude-words.txt")!);
        filter.Load(reader.ReadToEnd());
        return filter;
    }

    /// <param name="text">A list in each line: its name, a colon, its words with spaces between them. Lines of one name add up.</param>
    public void Load(string text)
    {
        words = [];
        foreach (var line in text.Split('\n'))
            if (line.Split(':', 2) is [var name, var list] && !name.StartsWith('#'))
                words[name] = [.. words.GetValueOrDefault(name) ?? [], .. list.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(Parse)];
        OnReady?.Invoke();

        static Word Parse(string word) => new(string.Concat(Read(word.Trim(RunsOn)).Select(sign => sign.Value)), word[0] == RunsOn, word[^1] == RunsOn);
    }

    public bool Contains(string text, params IEnumerable<string> lists) => Find(text, lists).Any();

    /// <summary>The text with a star for each letter of each rude word.</summary>
    public string ReplaceAll(string text, params IEnumerable<string> lists)
    {
        char[] blanked = [.. text];
        foreach (var place in Find(text, lists))
            blanked.AsSpan(place).Fill('*');
        return new(blanked);
    }

    IEnumerable<Range> Find(string text, IEnumerable<string> lists)
    {
        var signs = Read(text);
        foreach (var word in lists.SelectMany(list => words?.GetValueOrDefault(list) ?? []))
            for (int start = 0; start < signs.Count; start++)
                if ((word.MayFollow || IsStart(signs, start)) && Spell(signs, word, start, start, 0) is > 0 and var end)
                    yield return signs[start].At..(end < signs.Count ? signs[end].At : text.Length);
    }

    /// <summary>Where the longest spelling of a word ends, given that its first letters reach up to a place; 0 when there is none.</summary>
    int Spell(List<Sign> signs, Word word, int start, int at, int letter)
    {
        if (letter == word.Letters.Length)
            return Counts(signs, word, start, at) ? at : 0;
        char wanted = word.Letters[letter];
        bool mayStretch = IsFuzzy && (letter + 1 == word.Letters.Length || word.Letters[letter + 1] != wanted);
        int end = 0;
        for (int i = at; i < signs.Count && (i == at || mayStretch) && StandsFor(signs[i].Value, wanted); i++)
            end = Math.Max(end, Spell(signs, word, start, i + 1, letter + 1));
        return end;
    }

    bool StandsFor(char sign, char letter) => sign == letter || IsFuzzy && disguises.TryGetValue(letter, out var others) && others.Contains(sign);

    /// <summary>A bare number is no word in disguise, and the end of one word with the start of the next spells nothing.</summary>
    static bool Counts(List<Sign> signs, Word word, int start, int end)
    {
        bool isNumber = true, isAcross = false;
        for (int i = start; i < end; i++)
        {
            isNumber &= char.IsAsciiDigit(signs[i].Value);
            isAcross |= i > start && signs[i].BeginsWord;
        }
        bool isEnd = end == signs.Count || signs[end].BeginsWord || !signs[end].IsLetter;
        return !isNumber && (isAcross ? isEnd && IsStart(signs, start) : isEnd || word.MayGoOn);
    }

    static bool IsStart(List<Sign> signs, int at) => at == 0 || signs[at].BeginsWord || !signs[at - 1].IsLetter;

    /// <summary>A capital after a small letter begins a word, as a letter after an invisible sign does.</summary>
    static List<Sign> Read(string text)
    {
        var signs = new List<Sign>(text.Length);
        bool isAfterJoint = false;
        for (int i = 0; i < text.Length; i++)
        {
            char sign = text[i];
            if (char.GetUnicodeCategory(sign) == UnicodeCategory.Format)
            {
                isAfterJoint = true;
            }
            else if (sign is < '\u0300' or > '\u036F')
            {
                signs.Add(new(Plain(sign), i, isAfterJoint || i > 0 && char.IsUpper(sign) && char.IsLower(text[i - 1])));
                isAfterJoint = false;
            }
        }
        return signs;
    }

    /// <summary>Only scripts with capitals have accents to take off; in others the parts of a sign are its meaning.</summary>
    static char Plain(char sign) =>
        char.ToLowerInvariant(char.IsAscii(sign) || !char.IsUpper(sign) && !char.IsLower(sign) ? sign : sign.ToString().Normalize(NormalizationForm.FormKD)[0]);
}
