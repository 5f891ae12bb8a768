using System.Globalization;
using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona.Localize;

/// <summary>
/// The words of the game by term and language. It starts with the texts that came with the program;
/// newer ones from the server replace them term by term. Any thread may look up, one at a time may import.
/// </summary>
public static partial class LocalizationTable
{
    const string PreferenceKey = "Language";
    const string Standard = "en";

    static readonly (string Name, string Code)[] names =
    [
        ("English (United States)", "en"), ("French", "fr"), ("German", "de"), ("Italian (Italy)", "it"),
        ("Japanese", "ja"), ("Korean", "ko"), ("Russian", "ru"), ("Spanish (Spain)", "es"),
    ];

    static readonly Lazy<string> device = new(ChooseLanguage);

    static volatile Dictionary<string, Dictionary<string, string>> texts = ReadShipped();
    static string? chosen;

    /// <summary>Visible texts read themselves anew.</summary>
    public static event Action? Changed;

    /// <summary>The languages that have any texts, by name.</summary>
    public static IEnumerable<string> Languages => names.Where(language => texts.ContainsKey(language.Code)).Select(language => language.Name);

    public static string CurrentLanguageCode => chosen ?? device.Value;

    public static string CurrentLanguage => names.First(language => language.Code == CurrentLanguageCode).Name;

    /// <summary>Kept for later runs as well. The region in brackets need not match; an unknown language changes nothing.</summary>
    public static bool SetLanguage(string name)
    {
        if (FindCode(name) is not { } code)
            return false;
        chosen = code;
        Preferences.Shared.SetString(PreferenceKey, code);
        Changed?.Invoke();
        return true;
    }

    /// <summary>The words of a term, or nothing. What a language lacks is said in English.</summary>
    public static string Translate(string term, string? language = null)
    {
        var all = texts;
        string code = language == null ? CurrentLanguageCode : FindCode(language) ?? language;
        if (all.TryGetValue(code, out var spoken) && spoken.TryGetValue(term, out var text) || all[Standard].TryGetValue(term, out text))
            return text;
        // Finished words pass through here as well; a term is known by its shape.
        if (TermShape().IsMatch(term))
            WrongName.Report("term", term);
        return "";
    }

    public static bool Speaks(string code) => texts.ContainsKey(code);

    /// <summary>For those to whom a missing term is no fault.</summary>
    public static bool Has(string term) => texts[Standard].ContainsKey(term);

    [GeneratedRegex(@"^[A-Za-z]\w*(/[\w.-]+)+$")]
    private static partial Regex TermShape();

    /// <summary>
    /// Takes in a table whose first row names its columns, "Key" and the codes of languages; another such row starts another table.
    /// Empty cells change nothing. Answers what is wrong with it, or an empty text.
    /// </summary>
    public static string Import(string csv)
    {
        var fresh = texts.ToDictionary(language => language.Key, language => new Dictionary<string, string>(language.Value));
        string error = Merge(fresh, csv);
        if (error.Length > 0)
            return error;
        texts = fresh;
        Changed?.Invoke();
        return "";
    }

    static string Merge(Dictionary<string, Dictionary<string, string>> into, string csv)
    {
        List<string>? header = null;
        foreach (var row in CsvText.Read(csv))
        {
            if (row[0] == "Key" && row.Count > 1 && names.Any(language => language.Code == row[1]))
                header = row;
            else if (header == null)
                return "The first row must name the columns: Key, then languages";
            else if (row.Count > header.Count)
                return $"Too many cells in the row of {row[0]}";
            else
                for (int i = 1; i < row.Count; i++)
                    if (row[i].Length > 0)
                        Language(into, header[i])[row[0]] = row[i];
        }
        return header == null ? "The table is empty" : "";
    }

    static Dictionary<string, string> Language(Dictionary<string, Dictionary<string, string>> all, string code) =>
        all.TryGetValue(code, out var texts) ? texts : all[code] = [];

    static string? FindCode(string name)
    {
        foreach (var (known, code) in names)
            if (texts.ContainsKey(code) && (known == name || known.Split(" (")[0] == name.Split(" (")[0]))
                return code;
        return null;
    }

    static string ChooseLanguage()
    {
        string? kept = Preferences.Shared.GetString(PreferenceKey);
        string spoken = CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;
        return kept != null && texts.ContainsKey(kept) ? kept : texts.ContainsKey(spoken) ? spoken : Standard;
    }

    static Dictionary<string, Dictionary<string, string>> ReadShipped()
    {
        var all = new Dictionary<string, Dictionary<string, string>> { [Standard] = [] };
        var assembly = typeof(LocalizationTable).Assembly;
        foreach (var name in assembly.GetManifestResourceNames())
        {
            if (!name.StartsWith("texts/") || !name.EndsWith(".csv"))
                continue;
            using var reader = new StreamReader(assembly.GetManifestResourceStream(name)!);
            if (Merge(all, reader.ReadToEnd()) is { Length: > 0 } error)
                Log.Error($"[LocalizationTable] {name}: {error}");
        }
        return all;
    }
}
