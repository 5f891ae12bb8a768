using System.Text.RegularExpressions;
using Orvane.Engine;

namespace Orvane.Util;

/// <summary>For tools: paths within a project's folder "Assets", and file names on a command line.</summary>
public static partial class FileUtil
{
    const string AssetsFolder = "Assets/";

    static string ProjectAssets => GetAssetFullPath("Assets");

    public static string GetAssetFullPath(string assetPath) => AssetPathCombine(Path.GetFullPath("."), assetPath);

    public static string FullPathToAssetPath(string fullPath)
    {
        string path = fullPath.Replace('\\', '/');
        if (path.IndexOf(AssetsFolder, StringComparison.Ordinal) is >= 0 and var start)
            return path[start..];
        Log.Error("[FileUtil] FullPathToAssetPath: Given path is not in Assets: " + fullPath);
        return fullPath;
    }

    public static string? AssetPathToFullPath(string? assetPath)
    {
        if (assetPath?.StartsWith("Assets", StringComparison.Ordinal) == true)
            return AssetPathCombine(ProjectAssets, assetPath[Math.Min(assetPath.Length, AssetsFolder.Length)..]);
        Log.Error("[FileUtil] AssetPathToFullPath: Given path is not in Assets: " + assetPath);
        return assetPath;
    }

    /// <summary>All files of a pattern in these folders of the project and below them.</summary>
    public static List<string> FindAssetPaths(string[]? searchAssetPaths, string searchPattern) =>
    [
        .. (searchAssetPaths ?? []).SelectMany(folder => Directory.EnumerateFiles(AssetPathToFullPath(folder)!, searchPattern, SearchOption.AllDirectories))
            .Select(FullPathToAssetPath),
    ];

    /// <summary>Quotes a name for this system's shell; none when it cannot be quoted.</summary>
    public static string? PrepareFileName(string input) => OperatingSystem.IsWindows() ? EscapeCharsWindows(input) : EscapeCharsQuote(input);

    /// <summary>None for a name that needs double quotes but would end them or be expanded within them.</summary>
    public static string? EscapeCharsQuote(string input) =>
        !input.Contains('\'') ? $"'{input}'" : input.AsSpan().ContainsAny("\"$`\\") ? null : $"\"{input}\"";

    public static string EscapeCharsWindows(string? input)
    {
        const string nothing = "\"\"";
        if (string.IsNullOrEmpty(input))
            return nothing;
        if (!UnescapeableChars().IsMatch(input))
            return UnsafeCharsWindows().IsMatch(input) ? $"\"{input.Replace("\"", "\"\"")}\"" : input;
        OrvDebug.LogWarning("Cannot escape control characters in string");
        return nothing;
    }

    [GeneratedRegex(@"[^A-Za-z0-9_\-\.\:\,\/\@\\]")]
    private static partial Regex UnsafeCharsWindows();

    [GeneratedRegex(@"[\x00-\x08\x10-\x1a\x1c-\x1f\x7f\xff]")]
    private static partial Regex UnescapeableChars();
}
