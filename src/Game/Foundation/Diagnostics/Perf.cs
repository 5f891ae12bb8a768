/*
 * Sums elapsed time and counts calls per name, in one static table that lasts as long as the
 * process. Begin and End bracket a stretch under the same name, and Log prints the totals in
 * ordinal order of names.
 */
using System.Diagnostics;
using Orvane.Engine;

namespace Orvane.Util;

/// <summary>Adds up how long named parts of the code take.</summary>
public static class Perf
{
    sealed class Item
    {
        public int numberOfCalls;
        public long ms;
        public Stopwatch? stopwatch;
    }

    static readonly SortedDictionary<string, Item> items = new(StringComparer.Ordinal);

    public static void Begin(string name)
    {
        if (!items.TryGetValue(name, out var item))
            items[name] = item = new();
        // Counted here rather than in End, and a second Begin before End drops the running watch
        // with its time.
        item.numberOfCalls++;
        item.stopwatch = Stopwatch.StartNew();
    }

    public static void End(string name)
    {
        if (!items.TryGetValue(name, out var item) || item.stopwatch is not { } watch)
            return;
        watch.Stop();
        item.ms += watch.ElapsedMilliseconds;
    }

    public static void Reset()
    {
        // Without its watch, an End that follows Reset adds nothing.
        foreach (var item in items.Values)
            (item.numberOfCalls, item.ms, item.stopwatch) = (0, 0, null);
    }

    public static void Log()
    {
        foreach (var (name, item) in items)
            if (item.numberOfCalls > 0)
                Engine.Log.Error($"{name}: {item.ms} ms, {item.numberOfCalls} calls");
    }
}
