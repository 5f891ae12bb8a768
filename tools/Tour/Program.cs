/*
 * Gathers the classes marked as tours by reflection, checks the command line against their names,
 * and runs what was asked. One name runs in this process; several, or "all", start this same
 * assembly once per name and count the failures. The exit status is 0 when all passed or only help
 * was wanted, 1 after a failure, and 2 for arguments not understood.
 */
using System.Diagnostics;
using System.Reflection;

namespace Orvane.Zarkona.Tours;

/// <summary>Makes a class a tour of this name.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
sealed class TourAttribute(string name, string summary) : Attribute
{
    public string Name => name;

    public string Summary => summary;
}

/// <summary>Runs one tour here, or several side by side in a process each: the game has only one stage.</summary>
static class Program
{
    static readonly TimeSpan longestTour = TimeSpan.FromMinutes(10);

    /// <summary>
    /// Names are unique and case-sensitive: two classes with one name make ToDictionary throw
    /// before Main begins.
    /// </summary>
    static readonly SortedDictionary<string, (Type Class, string Summary)> tours = new((
        from type in typeof(Program).Assembly.GetTypes()
        let mark = type.GetCustomAttribute<TourAttribute>()
        where mark != null
        select (mark.Name, (type, mark.Summary))).ToDictionary(), StringComparer.Ordinal);

    public static IEnumerable<string> Names => tours.Keys;

    /// <summary>
    /// Expects a known name, and a class with a public constructor that takes nothing.
    /// </summary>
    public static bool Run(string name, Options options) => ((Tour)Activator.CreateInstance(tours[name].Class)!).Run(name, options);

    static int Main(string[] args)
    {
        if (Options.Read(args) is not { } options || options.Names.Any(name => name != "all" && !tours.ContainsKey(name)))
            return Explain(Console.Error, 2);
        // A lone "all" falls through to the last case, where "all" among other names replaces them
        // with every tour.
        return options.Names switch
        {
            [] => Explain(Console.Out, 0),
            [not "all" and var name] => Run(name, options) ? 0 : 1,
            var names => RunSideBySide(names.Contains("all") ? [.. tours.Keys] : names, options),
        };
    }

    static int Explain(TextWriter to, int status)
    {
        to.WriteLine(Options.Usage + "\n");
        foreach (var (name, tour) in tours)
            to.WriteLine($"{name,-16}{tour.Summary}");
        return status;
    }

    static int RunSideBySide(string[] names, Options options)
    {
        int failed = 0;
        // Half the processors, but at least one: 8 give 4, and 1 gives 1 rather than 0.
        int atOnce = options.HasWindow || options.Stays ? 1 : Math.Max(1, Environment.ProcessorCount / 2);
        Parallel.ForEach(names, new ParallelOptions { MaxDegreeOfParallelism = atOnce }, name =>
        {
            if (!RunApart(name, options))
                Interlocked.Increment(ref failed);
        });
        Console.WriteLine($"Tours - Failed: {failed}, Passed: {names.Length - failed}");
        return failed == 0 ? 0 : 1;
    }

    static bool RunApart(string name, Options options)
    {
        // With exactly one name the child takes the single-tour branch of Main, so it starts no
        // processes of its own.
        using var process = Process.Start(new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, name, .. options.Switches])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // Reading begins before the wait, because a child that fills a pipe nobody empties would
        // block until the time limit.
        var (story, complaints) = (process.StandardOutput.ReadToEndAsync(), process.StandardError.ReadToEndAsync());
        bool hangs = !process.WaitForExit(options.HasWindow || options.Stays ? Timeout.InfiniteTimeSpan : longestTour);
        if (hangs)
            process.Kill();
        // The exit code is only asked for after a proper exit; Kill does not wait for one.
        bool hasPassed = !hangs && process.ExitCode == 0;
        // Of one that has passed, the last line is all that anybody wants to read.
        Console.WriteLine(hasPassed ? story.Result.TrimEnd().Split('\n')[^1]
            : $"{complaints.Result}{story.Result}{(hangs ? $"{name}: failed, it hangs" : "")}".TrimEnd());
        return hasPassed;
    }
}
