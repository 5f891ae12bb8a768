using System.Text.RegularExpressions;

namespace Orvane;

/// <summary>A named pattern for file names, and how many it should find.</summary>
public sealed class FilterListItem
{
    public string description = "";
    public string pattern = "";
    public Regex? matcher;
    public int matchCount;
    public int minCount;

    public static FilterListItem Create(string description, string pattern, int minCount) =>
        new() { description = description, pattern = pattern, matcher = new Regex(pattern), minCount = minCount };

    /// <summary>True when the pattern matches anywhere in the name.</summary>
    public bool IsMatch(string filename) => matcher!.IsMatch(filename);
}
