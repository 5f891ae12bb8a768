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
        // The computer's pauses, a colour, and what waits for the picture: no replay repeats any of them.
        string[] forShow = ["LocalAIPlayer.cs", "TileElementExtension.cs", "AbilityContext.Notices.cs"];
        var breaches = from folder in new[] { "Game/Match/Model", "Game/Match/Abilities" }
                       from file in Files(folder)
                       where !forShow.Contains(Path.GetFileName(file))
                       from Match word in Regex.Matches(CommentOrText.Replace(File.ReadAllText(file), ""),
                           @"\b(?:Device\.|Time\.|ServerTime\.|Stopwatch|RandomSource\.Shared)")
                       select $"{NameOf(file)}: {word.Value}";
        Assert.Empty(breaches.Distinct());
    }

    /// <summary>Whoever changes a feature looks into those that know it.</summary>
    [Fact]
    public void Features_of_the_server_know_only_those_to_which_they_belong()
    {
        string[] known =
        [
            "Guilds > Chat", "Guilds > Donations", "Chat > Donations", "Donations > Chat", "Boards > Guilds",
            "Events > Boards", "Boards > Events", "Mail > Events", "Draft > Battles", "Shop > Pass",
            // Names are judged by one rule, and what waits for the clock is set back in one place.
            "Guilds > Player", "Player > Arena", "Player > Donations", "Player > Shop",
        ];
        var features = Directory.GetDirectories(PathOf("Server/Functions")).ToDictionary(static path => Path.GetFileName(path), static path => Types(path));
        var breaches = from feature in features.Keys
                       from file in Files("Server/Functions/" + feature)
                       from Match word in Regex.Matches(CommentOrText.Replace(File.ReadAllText(file), ""), @"(?<![.\w])[A-Z]\w+")
                       where !features[feature].Contains(word.Value)
                       from other in features.Keys
                       where features[other].Contains(word.Value) && !known.Contains($"{feature} > {other}")
                       select $"{NameOf(file)}: {word.Value} of {other}";
        Assert.Empty(breaches.Distinct());
    }

    [Fact]
    public void The_engine_knows_nothing_of_the_game() =>
        Assert.DoesNotContain(typeof(Engine.GameObject).Assembly.GetReferencedAssemblies(), a => a.Name!.Contains("Zarkona"));
}
