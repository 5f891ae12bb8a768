using System.Text;
using System.Text.RegularExpressions;

namespace Orvane.Util;

/// <summary>Finds words that nobody should be called, in lists by language.</summary>
public sealed class RudeWordFilter
{
    const int ShortWord = 4;

    /// <summary>What players write in place of a letter.</summary>
    static readonly Dictionary<char, string> disguises = new()
    {
        ['a'] = "a4@", ['b'] = "b8", ['e'] = "e3", ['g'] = "g9", ['i'] = "i1!|", ['l'] = "l1|", ['o'] = "o0", ['s'] = "s5$", ['t'] = "t7+",
    };

    readonly Dictionary<(string List, bool IsFuzzy), Regex> patterns = [];
    Dictionary<string, string[]>? words;

    public event Action? OnReady;

    public bool IsReady => words != null;

    /// <summary>Also takes disguised and stretched words.</summary>
    public bool IsFuzzy { get; set; }

    /// <param name="text">A list in each line: its name, a colon, its words with spaces between them.</param>
    public void Load(string text)
    {
        words = [];
        foreach (var line in text.Split('\n'))
            if (line.Split(':', 2) is [var name, var list] && !name.StartsWith('#'))
                words[name] = list.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        patterns.Clear();
        OnReady?.Invoke();
    }

    public bool Contains(string text, IEnumerable<string> lists)
    {
        text = Plain(text);
        return lists.Any(list => Pattern(list).IsMatch(text));
    }

    Regex Pattern(string list)
    {
        if (patterns.TryGetValue((list, IsFuzzy), out var known))
            return known;
        var found = words?.GetValueOrDefault(list) ?? [];
        string all = found.Length == 0 ? "(?!)" : string.Join('|', found.Select(word => Pattern(Plain(word), IsFuzzy)));
        return patterns[(list, IsFuzzy)] = new(all, RegexOptions.CultureInvariant);
    }

    static string Pattern(string word, bool isFuzzy)
    {
        string letters = !isFuzzy ? Regex.Escape(word)
            : string.Concat(word.Select(letter => disguises.TryGetValue(letter, out var signs) ? $"[{Regex.Escape(signs)}]+" : Regex.Escape(letter.ToString()) + "+"));
        // Scripts without spaces have no words that could stand alone.
        bool standsAlone = word.Length <= ShortWord && word.All(letter => letter < '\u0530' && char.IsLetter(letter));
        return standsAlone ? $@"(?<!\p{{L}}){letters}(?!\p{{L}})" : letters;
    }

    /// <summary>Small letters without accents.</summary>
    static string Plain(string text)
    {
        var plain = new StringBuilder(text.Length);
        foreach (char letter in text.ToLowerInvariant().Normalize(NormalizationForm.FormD))
            if (letter is < '\u0300' or > '\u036F')
                plain.Append(letter);
        return plain.ToString();
    }
}
