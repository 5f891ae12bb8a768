using System.Net;
using System.Text.RegularExpressions;
using Orvane.Zarkona.Localize;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The pages that anybody may read: help, terms, privacy and credits, all in one frame and in the reader's language.
/// Their words are terms. The credits are made from the project's own list, whose sentences are their own terms.
/// </summary>
static partial class Pages
{
    public const string English = "en";

    /// <summary>The code that a reader names, if the game speaks that language.</summary>
    public static string Known(string? language) => language != null && LocalizationTable.Speaks(language) ? language : English;

    /// <summary>None for any other name.</summary>
    public static string? Find(string name, string? language) => name switch
    {
        "help.html" or "terms.html" or "privacy.html" => Frame(Read(name), Known(language)),
        "credits.html" => Frame(Credits(Known(language)), Known(language)),
        _ => null,
    };

    static string Frame(string body, string language)
    {
        string page = Read("frame.html").Replace("{title}", Heading().Match(body).Groups[1].Value).Replace("{body}", body).Replace("{language}", language);
        return Term().Replace(page, term => Say(term.Groups[1].Value, language));
    }

    static string Say(string term, string language) => WebUtility.HtmlEncode(LocalizationTable.Translate(term, language));

    static string Read(string name)
    {
        using var reader = new StreamReader(typeof(Pages).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }

    /// <summary>As much of Markdown as the list uses. Paragraphs, and the first row and column of a table, are translated; all else is names.</summary>
    static string Credits(string language)
    {
        var blocks = Read("CREDITS.md").ReplaceLineEndings("\n").Split("\n\n", StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        return string.Join("\n", blocks.Select(block => block[0] switch
        {
            '#' => "<h1>{Settings/Credits}</h1>",
            '|' => $"<table>{string.Concat(block.Split('\n').Where(static row => !row.StartsWith("|-", StringComparison.Ordinal)).Select(Row))}</table>",
            '[' => $"<p>{Names(block)}</p>",
            _ => $"<p>{Say(block, language)}</p>",
        }));

        string Row(string cells, int row) => $"<tr>{string.Concat(cells.Trim('|').Split('|', StringSplitOptions.TrimEntries)
            .Select((cell, column) => $"<td>{(row == 0 || column == 0 ? Say(cell, language) : Names(cell))}</td>"))}</tr>";

        static string Names(string text) => Link().Replace(Code().Replace(WebUtility.HtmlEncode(text), "<code>$1</code>"), """<a href="$2">$1</a>""");
    }

    [GeneratedRegex(@"\{(\w+(?:/\w+)+)\}")]
    private static partial Regex Term();

    [GeneratedRegex("<h1>(.*)</h1>")]
    private static partial Regex Heading();

    [GeneratedRegex("`([^`]*)`")]
    private static partial Regex Code();

    [GeneratedRegex(@"\[([^\]]*)\]\((https://[^)]*)\)")]
    private static partial Regex Link();
}
