/*
 * Turns the arguments of the simulate command into one of several runs and its outcome into an
 * exit code. Run reads the options, loads the battle data, and either repeats battles from
 * standard input or draws new ones from the seed for the chosen trial. WithoutErrors wraps that
 * trial and listens to the log meanwhile, so a run counts as good only if the trial says so and no
 * error was logged.
 */
using System.Collections.Concurrent;
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The command line of the simulation.</summary>
public static class SimulationCommand
{
    public const string Name = "simulate";

    public const string Usage = """
        simulate [--battles N] [--seed N] [--threads N] [--heroes A,B]
            lets the computer fight itself and prints how heroes and sides fare;
            with --heroes one of these takes part in every battle
        simulate --check [--battles N] [--seed N] [--threads N]
            also repeats every battle in another process and names the first difference
        simulate --relics [--battles N] [--seed N] [--threads N]
            prints how many wins each relic adds
        simulate --players [--battles N] [--seed N] [--threads N]
            prints how people fare who slide and cast with more or less care
        """;

    /// <summary>
    /// Gives 0 for a good run, 1 when a trial, the log or a GameError reports trouble, and 2 for
    /// arguments that are not understood.
    /// </summary>
    public static int Run(string[] args)
    {
        int battles = 1000, seed = 1, threads = Environment.ProcessorCount;
        string[] heroes = [];
        bool isCheck = false, isRepeat = false, isRelics = false, isPlayers = false;
        for (int i = 0; i < args.Length; i++)
        {
            // Null after the last argument, so an option that lacks its value fails to parse and
            // leads to the usage text.
            string? value = i + 1 < args.Length ? args[i + 1] : null;
            // Each arm stores the option and tells whether it was valid. "--threads 0" parses but
            // fails the test for more than 0; a flag's assignment is itself true.
            bool isUnderstood = args[i] switch
            {
                "--battles" => int.TryParse(value, out battles) && battles > 0,
                "--seed" => int.TryParse(value, out seed),
                "--threads" => int.TryParse(value, out threads) && threads > 0,
                "--heroes" => (heroes = value?.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) ?? []).Length > 0,
                "--check" => isCheck = true,
                "--relics" => isRelics = true,
                "--players" => isPlayers = true,
                ReplayCheck.RepeatArgument => isRepeat = true,
                _ => false,
            };
            if (!isUnderstood)
            {
                Console.Error.WriteLine(Usage);
                return 2;
            }
            // Steps over the value: with "--seed 7 --check" the loop reads index 0, then 2.
            if (args[i] is not ("--check" or "--relics" or "--players" or ReplayCheck.RepeatArgument))
                i++;
        }

        try
        {
            BattleData.Load(BattleData.ShippedFolder);
            if (isRepeat)
            {
                ReplayCheck.Repeat(Console.In, Console.Out, threads);
                return 0;
            }
            var draw = new RandomBattles(seed, RandomBattles.FindHeroes(), heroes);
            // If several flags are given, check goes before players, and players before relics.
            return WithoutErrors(() => isCheck ? ReplayCheck.Run(draw, battles, threads, Console.Out)
                : isPlayers ? PlayerTrial.Run(draw, battles, threads, Console.Out)
                : isRelics ? RelicTrial.Run(draw, battles, threads, Console.Out)
                : Simulate(draw, battles, threads)) ? 0 : 1;
        }
        catch (GameError error)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    static bool Simulate(RandomBattles draw, int battles, int threads)
    {
        var tally = Simulation.Run(draw, battles, threads);
        Console.Write(SimulationReport.Write(tally));
        foreach (var (number, failure) in tally.failures)
            Console.WriteLine($"Battle {number} came to no end: {failure}");
        Console.WriteLine($"{battles} battles, {tally.failures.Count} without an end");
        return tally.failures.Count == 0;
    }

    /// <summary>Battles go on when a buff or a skill fails, so what was logged counts too.</summary>
    static bool WithoutErrors(Func<bool> work)
    {
        // Battles run on several threads, and each of them may log.
        var errors = new ConcurrentDictionary<string, int>();
        Log.Written += Listen;
        bool isGood = work();
        Log.Written -= Listen;
        foreach (var (text, count) in errors.OrderBy(error => error.Key, StringComparer.Ordinal))
            Console.WriteLine($"Logged {count} times: {text}");
        Console.WriteLine($"{errors.Values.Sum()} errors logged");
        return isGood && errors.IsEmpty;

        void Listen(string text, string stack, LogKind kind)
        {
            // The first line is the key, so messages that differ only further down are counted
            // together.
            if (kind is LogKind.Error or LogKind.Exception)
                errors.AddOrUpdate(text.Split('\n')[0], 1, (_, count) => count + 1);
        }
    }
}
