/*
 * Folds the command line into an immutable record, argument by argument, each step a copy made by
 * "with". What is not given keeps the default of its initializer. One argument that cannot be
 * understood turns the result into null, which ends the loop. Names and switches are collected
 * apart, so that the switches can be handed on word for word to another process.
 */
namespace Orvane.Zarkona.Tours;

/// <summary>What the command line asks for.</summary>
sealed record Options
{
    public const string Usage = """
        tour NAME... | all       lets a hand play the real game, each tour in a fresh folder
          --shots FOLDER         keeps a numbered picture of every screen and dialog there
          --size 720x1280        of the screen
          --language en          of the game
          --window               shows it, at the pace of the wall
          --stay                 leaves the window to you at the end
          --seed N               of all dice
          --steps N              how many things the monkey does
          --new                  the monkey begins with the first lesson
        """;

    public string[] Names { get; init; } = [];
    public string? Shots { get; init; }
    public (int Width, int Height) Size { get; init; } = (720, 1280);
    public string Language { get; init; } = "en";
    public bool HasWindow { get; init; }
    public bool Stays { get; init; }
    public bool IsNew { get; init; }
    public int Seed { get; init; } = 7;
    public int Steps { get; init; } = 300;

    /// <summary>One frame without a window. Whoever measures puts their own here.</summary>
    public Action Frame { get; init; } = static () => Engine.FrameLoop.Run(Engine.FrameLoop.Step);

    /// <summary>All that is not a name, as it was written.</summary>
    public string[] Switches { get; init; } = [];

    /// <summary>None when something cannot be understood.</summary>
    public static Options? Read(string[] args)
    {
        var read = new Options();
        for (int i = 0; i < args.Length && read != null; i++)
        {
            if (!args[i].StartsWith('-'))
            {
                read = read with { Names = [.. read.Names, args[i]] };
                continue;
            }
            // The three flags named here stand alone; any other switch takes the next argument as
            // its value, even one with a dash: "--seed -5" gives ["--seed", "-5"], and i moves
            // past both. A flag missing from this list would swallow the tour name after it. A
            // switch that comes last stays alone, so "--seed" without a number matches no pattern
            // below.
            string[] words = args[i] is "--window" or "--stay" or "--new" || i + 1 == args.Length ? [args[i]] : [args[i], args[++i]];
            read = read with { Switches = [.. read.Switches, .. words] };
            // A switch given twice takes its later value.
            read = words switch
            {
                ["--window"] => read with { HasWindow = true },
                ["--new"] => read with { IsNew = true },
                ["--stay"] => read with { Stays = true },
                ["--shots", var folder] => read with { Shots = folder },
                ["--language", var code] => read with { Language = code },
                ["--size", var size] when size.Split('x') is [var x, var y] && Side(x) is { } width && Side(y) is { } height =>
                    read with { Size = (width, height) },
                ["--seed", var number] when int.TryParse(number, out int seed) => read with { Seed = seed },
                ["--steps", var number] when int.TryParse(number, out int steps) && steps >= 0 => read with { Steps = steps },
                _ => null,
            };
        }
        return read;

        // Null outside 16 to 8192 makes the pattern's guard fail, so "8x600" is refused as a
        // whole.
        static int? Side(string text) => int.TryParse(text, out int pixels) && pixels is >= 16 and <= 8192 ? pixels : null;
    }
}
