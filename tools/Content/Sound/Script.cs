/*
 * Parses text files into entries that know their file and line, so that readers of their values
 * can report errors precisely. Read builds a list of unindented entries, each holding the indented
 * ones that follow it; deeper indentation makes no further level.
 */
namespace Orvane.Content.Sound;

/// <summary>
/// A line "key: value" of a score or a recipe, with the indented lines below it. Lines that start with # are remarks.
/// </summary>
sealed class Entry(string file, int line, string key, string value)
{
    public string Key => key;
    public string Value => value;
    public List<Entry> Below { get; } = [];

    public static List<Entry> Read(string path)
    {
        var file = Path.GetFileName(path);
        var all = new List<Entry>();
        int number = 0;
        foreach (var line in File.ReadLines(path))
        {
            // Blank lines and remarks are counted too, so that errors show the true line.
            number++;
            if (line.Trim() is not { Length: > 0 } text || text[0] == '#')
                continue;
            // Only the first colon divides, so a form may contain "|:" in its value.
            var parts = text.Split(':', 2, StringSplitOptions.TrimEntries);
            var entry = new Entry(file, number, parts[0], parts.Length > 1 ? parts[1] : "");
            if (parts.Length < 2)
                throw entry.Error("a colon is missing");
            if (!char.IsWhiteSpace(line[0]))
                all.Add(entry);
            else if (all.Count > 0)
                all[^1].Below.Add(entry);
            else
                throw entry.Error("there is nothing that this indented line belongs to");
        }
        return all;
    }

    public double Number => NumberIn(value);

    /// <summary>
    /// Reads "1.5" alike whatever the machine's language.
    /// </summary>
    public double NumberIn(string text) =>
        double.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out double number) ? number : throw Error($"'{text}' is not a number");

    /// <summary>
    /// Returns the exception instead of throwing it, so callers can write throw inside an
    /// expression.
    /// </summary>
    public ContentException Error(string message) => new($"{file}, line {line}, {key}: {message}.");
}
