using System.Text.RegularExpressions;
using static Orvane.Game.Tests.Sources;

namespace Orvane.Game.Tests;

/// <summary>
/// The validator and the server run the rules without a display, so the rules may not know
/// the parts of the engine that need one.
/// </summary>
public partial class WallTests
{
    [GeneratedRegex(@"\b(?:class|struct|enum|interface|record|record struct)\s+(\w+)")]
    private static partial Regex Declaration { get; }

    [GeneratedRegex(@"//.*|""(?:\\.|[^""\\])*""")]
    private static partial Regex CommentOrText { get; }

    static HashSet<string> Types(params string[] folders) =>
        [.. folders.SelectMany(Files).SelectMany(f => Declaration.Matches(CommentOrText.Replace(File.ReadAllText(f), ""))).Select(m => m.Groups[1].Value)];

    [Fact]
    public void Rules_and_data_know_nothing_of_windows_drawing_and_input()
    {
        var closed =
            Types([.. Directory.GetDirectories(PathOf("Engine")).Where(f => Path.GetFileName(f) is not ("Core" or "Services" or "Motion"))]);
        closed.UnionWith(["SKCanvas", "SKImage", "SkiaSharp", "SDL3"]);
        closed.ExceptWith(Types("Game"));
        Assert.Contains("Graphic", closed);

        // A word before a bracket is a method, unless something is made or derived there.
        var breaches = from folder in new[] { "Game/Match/Model", "Game/Match/Abilities", "Game/Data", "Logic" }
                       from file in Files(folder)
                       from Match word in Regex.Matches(CommentOrText.Replace(File.ReadAllText(file), ""),
                           @"(?<![.\w])(?:[A-Z]\w+\b(?!\()|(?<=(?:new|:) )[A-Z]\w+)")
                       where closed.Contains(word.Value)
                       select $"{NameOf(file)}: {word.Value}";
        Assert.Empty(breaches.Distinct());
    }

    /// <summary>The compiler sees to this in the heroes' logic; it cannot tell one folder of the game from another.</summary>
    [Fact]
    public void The_rules_of_battle_ask_neither_the_device_nor_dice_that_a_replay_lacks()
    {
        // The computer's pauses, and a colour for show: no replay repeats either.
        string[] forShow = ["LocalAIPlayer.cs", "TileElementExtension.cs"];
        var breaches = from folder in new[] { "Game/Match/Model", "Game/Match/Abilities" }
                       from file in Files(folder)
                       where !forShow.Contains(Path.GetFileName(file))
                       from Match word in Regex.Matches(CommentOrText.Replace(File.ReadAllText(file), ""), @"\b(?:Device\.|Stopwatch|RandomSource\.Shared)")
                       select $"{NameOf(file)}: {word.Value}";
        Assert.Empty(breaches.Distinct());
    }

    [Fact]
    public void The_engine_knows_nothing_of_the_game() =>
        Assert.DoesNotContain(typeof(Engine.GameObject).Assembly.GetReferencedAssemblies(), a => a.Name!.Contains("Zarkona"));
}
