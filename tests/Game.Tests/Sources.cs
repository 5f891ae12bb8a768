/*
 * Finds the game's source files in the src folder two levels above this file's own folder, so the
 * tests need the source tree where it was compiled.
 */
using System.Runtime.CompilerServices;

namespace Orvane.Game.Tests;

/// <summary>The game's own code, for tests that read it.</summary>
static class Sources
{
    static readonly string root = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(Here())!, "../../src"));

    public static string PathOf(string folder) => Path.Combine(root, folder);

    public static IEnumerable<string> Files(string folder) => Directory.EnumerateFiles(PathOf(folder), "*.cs", SearchOption.AllDirectories);

    public static string NameOf(string file) => Path.GetRelativePath(root, file);

    /// <summary>
    /// Called without an argument, so the compiler fills in this file's path.
    /// </summary>
    static string Here([CallerFilePath] string file = "") => file;
}
