using System.Net;
using System.Text.RegularExpressions;

namespace Orvane.Zarkona.Server;

/// <summary>The pages that anybody may read: help, terms, privacy and credits, all in one frame. The credits are made from the project's own list.</summary>
static partial class Pages
{
    /// <summary>None for any other name.</summary>
    public static string? Find(string name) => name switch
    {
        "help.html" or "terms.html" or "privacy.html" => Frame(Read(name)),
        "credits.html" => Frame(FromMarkdown(Read("CREDITS.md"))),
        _ => null,
    };

    static string Frame(string body) => Read("frame.html").Replace("{title}", Heading().Match(body).Groups[1].Value).Replace("{body}", body);

    static string Read(string name)
    {
        using var reader = new StreamReader(typeof(Pages).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }

    /// <summary>As much of it as the credits use: a heading, paragraphs, a table, links and names of packages.</summary>
    static string FromMarkdown(string text)
    {
        text = Link().Replace(Code().Replace(WebUtility.HtmlEncode(text.ReplaceLineEndings("\n")), "<code>$1</code>"), """<a href="$2">$1</a>""");
        return string.Join("\n", text.Split("\n\n", StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(static block => block switch
        {
            ['#', .. var heading] => $"<h1>{heading.TrimStart('#', ' ')}</h1>",
            ['|', ..] => $"<table>{string.Concat(block.Split('\n').Where(static row => !row.StartsWith("|-", StringComparison.Ordinal)).Select(Row))}</table>",
            _ => $"<p>{block}</p>",
        }));

        static string Row(string row) => $"<tr>{string.Concat(row.Trim('|').Split('|').Select(static cell => $"<td>{cell.Trim()}</td>"))}</tr>";
    }

    [GeneratedRegex("<h1>(.*)</h1>")]
    private static partial Regex Heading();

    [GeneratedRegex("`([^`]*)`")]
    private static partial Regex Code();

    [GeneratedRegex(@"\[([^\]]*)\]\((https://[^)]*)\)")]
    private static partial Regex Link();
}
