/*
 * Holds every language against English, in terms, blanks and letters. ReadLanguages splits the
 * joined CSV text into one dictionary of terms for each language, CheckTexts compares these
 * dictionaries, and BlanksOf reduces a text to its set of placeholders. The terms of English also
 * serve the text lookups in the other checks.
 */
using System.Text;
using System.Text.RegularExpressions;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;

namespace Orvane.Content.Data;

/// <summary>Every language says all that English says, around the same blanks, in letters that the fonts have.</summary>
sealed partial class Checks
{
    const string English = "en";

    /// <summary>
    /// Parsed at first use and then kept. CheckTexts parses the texts once more for itself, but
    /// Expect drops the problems that the second pass repeats.
    /// </summary>
    HashSet<string> terms => field ??= [.. ReadLanguages()[English].Keys];

    void CheckTexts()
    {
        var languages = ReadLanguages();
        var english = languages[English];
        foreach (var (language, texts) in languages)
        {
            foreach (string term in english.Keys)
                Expect(texts.ContainsKey(term), $"{language}: no text {term}");
            foreach (var (term, text) in texts)
            {
                // Sorted sets are compared, so a translation may move or repeat a blank: "{1}:
                // {0}" and "{0} of {1}" both give "{0} {1}".
                if (english.TryGetValue(term, out string? original))
                    Expect(BlanksOf(text) == BlanksOf(original), $"{language}: {term} has \"{BlanksOf(text)}\" where English has \"{BlanksOf(original)}\"");
                else
                    Expect(false, $"{language}: English has no text {term}");
            }
            foreach (var letter in texts.Values.SelectMany(static text => text.EnumerateRunes()).Distinct().Where(static letter => !Rune.IsControl(letter)))
                Expect(data.World.letters.Contains(letter.ToString()), $"{language}: the fonts lack {letter} (U+{letter.Value:X4})");
        }
    }

    Dictionary<string, Dictionary<string, string>> ReadLanguages()
    {
        Dictionary<string, Dictionary<string, string>> languages = [];
        List<string> header = [];
        foreach (var row in CsvText.Read(data.Model<LocalizationDataModel>().data))
        {
            // Several tables are joined into one text, so a "Key" row can come up again in the
            // middle; from there on its columns count, whatever languages they name and in
            // whatever order.
            if (row[0] == "Key")
            {
                header = row;
                row[1..].ForEach(language => languages.TryAdd(language, []));
                continue;
            }
            Expect(row.Count == header.Count, $"{header.ElementAtOrDefault(1)}: the row of {row[0]} has {row.Count} cells; a text with a comma needs quotes");
            // Zip ends at the shorter of the two rows, and an empty cell is left out, so
            // CheckTexts reports it as a missing text.
            foreach (var (language, text) in header.Zip(row).Skip(1).Where(static cell => cell.Second != ""))
                Expect(languages[language].TryAdd(row[0], text), $"{language}: the text {row[0]} is there twice");
        }
        return languages;
    }

    /// <summary>In any order, and however often.</summary>
    static string BlanksOf(string text) => string.Join(" ", Blank().Matches(text).Select(static blank => blank.Value).Distinct().Order(StringComparer.Ordinal));

    /// <summary>What a screen, a skill or a buff fills in, and markup.</summary>
    [GeneratedRegex(@"\{[^}]+\}|_[A-Z][0-9]|</?[a-z][^>]*>")]
    private static partial Regex Blank();
}
