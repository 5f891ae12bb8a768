using System.Collections.Concurrent;
using System.Diagnostics;
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// Plays random battles and has another process repeat them from their records. Whatever a battle takes from anywhere but its
/// record, such as the order of a hash table, shows as a state that differs after some move.
/// </summary>
public static class ReplayCheck
{
    /// <summary>The argument that makes a program repeat what it reads.</summary>
    public const string RepeatArgument = "--repeat";

    /// <summary>Ordinary battles take a fraction of it; one that takes more is going round in circles.</summary>
    public const int MostMoves = 500;

    public sealed class Record
    {
        public int number;
        public ValidatorRequest? battle;
        public ulong[] fingerprints = [];
    }

    /// <summary>A battle that went another way, and its whole state after the first move that differs.</summary>
    public sealed class Stray
    {
        public int number;
        public int move;
        public string[] state = [];
    }

    /// <summary>Writes what goes wrong; false when anything does.</summary>
    public static bool Run(RandomBattles battles, int count, int threads, TextWriter output)
    {
        var problems = new ConcurrentQueue<string>();
        int longest = 0, repeated = 0;
        using var other = StartOther(threads);
        var answers = Task.Run(() =>
        {
            while (other.StandardOutput.ReadLine() is { } line)
            {
                if (int.TryParse(line, out int checkedBattles))
                    repeated = checkedBattles;
                else
                    problems.Enqueue(Explain(battles, FullSerializerUtil.Deserialize<Stray>(line)!));
            }
        });

        Parallel.For(0, count, new ParallelOptions { MaxDegreeOfParallelism = threads }, (number, loop) =>
        {
            try
            {
                var battle = battles.MakeEveryday(number);
                var fingerprints = BattleRecorder.Record(battle);
                string line = FullSerializerUtil.Serialize(new Record { number = number, battle = battle, fingerprints = [.. fingerprints.Hashes] });
                lock (other)
                {
                    longest = Math.Max(longest, fingerprints.Hashes.Count);
                    other.StandardInput.WriteLine(line);
                }
            }
            catch (IOException)
            {
                // The other process is gone; the count of repeated battles tells.
                loop.Stop();
            }
            catch (Exception error)
            {
                problems.Enqueue($"Battle {number}: {error.Message}");
            }
        });
        other.StandardInput.Close();
#pragma warning disable RS0030 // A command without a window.
        answers.Wait();
#pragma warning restore RS0030
        other.WaitForExit();

        if (repeated != count)
            problems.Enqueue($"Only {repeated} battles were repeated.");
        if (longest > MostMoves)
            problems.Enqueue($"One battle took {longest} moves.");
        foreach (string problem in problems)
            output.WriteLine(problem);
        output.WriteLine($"{count} battles played, {repeated} repeated in another process, {problems.Count} problems. The longest took {longest} moves.");
        return problems.IsEmpty;
    }

    /// <summary>The other process: repeats the records that it reads, answers those that go astray, and at last their number.</summary>
    public static void Repeat(TextReader input, TextWriter output, int threads)
    {
        int count = 0;
        var records = Partitioner.Create(ReadLines(input), EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(records, new ParallelOptions { MaxDegreeOfParallelism = threads }, line =>
        {
            var stray = Repeat(FullSerializerUtil.Deserialize<Record>(line)!);
            lock (output)
            {
                count++;
                if (stray != null)
                    output.WriteLine(FullSerializerUtil.Serialize(stray));
            }
        });
        output.WriteLine(count);
    }

    /// <summary>None when the battle goes as it went before.</summary>
    public static Stray? Repeat(Record record)
    {
        StateFingerprints? again = null;
        bool isSame = new BattleValidator().Validate(record.battle!, manager => again = manager.TakeFingerprints()).success;
        var hashes = again?.Hashes ?? [];
        int move = 0;
        while (move < hashes.Count && move < record.fingerprints.Length && hashes[move] == record.fingerprints[move])
            move++;
        if (isSame && move == record.fingerprints.Length)
            return null;
        return new Stray { number = record.number, move = move, state = move < hashes.Count ? again!.Describe(move) : [] };
    }

    static IEnumerable<string> ReadLines(TextReader input)
    {
        while (input.ReadLine() is { } line)
            yield return line;
    }

    static string Explain(RandomBattles battles, Stray stray)
    {
        var fingerprints = BattleRecorder.Record(battles.MakeEveryday(stray.number));
        string[] expected = stray.move < fingerprints.Hashes.Count ? fingerprints.Describe(stray.move) : [];
        int value = 0;
        while (value < expected.Length && value < stray.state.Length && expected[value] == stray.state[value])
            value++;
        return $"Battle {stray.number} goes astray at move {stray.move + 1}: {At(expected, value)}, then {At(stray.state, value)}";

        static string At(string[] state, int value) => value < state.Length ? state[value] : "nothing";
    }

    /// <summary>This very program once more.</summary>
    static Process StartOther(int threads)
    {
        string program = Environment.ProcessPath!;
        var start = new ProcessStartInfo(program) { RedirectStandardInput = true, RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            start.ArgumentList.Add(Environment.GetCommandLineArgs()[0]);
        foreach (string argument in new[] { SimulationCommand.Name, RepeatArgument, "--threads", threads.ToString() })
            start.ArgumentList.Add(argument);
        return Process.Start(start)!;
    }
}
