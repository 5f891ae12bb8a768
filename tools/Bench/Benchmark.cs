namespace Orvane.Bench;

/// <summary>One speed figure: a name that never changes, so that figures can be compared over the years, and a way to get it.</summary>
abstract class Benchmark(string name)
{
    public string Name => name;

    public abstract double Measure();

    /// <summary>
    /// How often the work can be done in one second of processor time. The best of several short runs: whatever else the
    /// machine does can only make a run slower. The first runs, in which the code is still being compiled, do not count.
    /// </summary>
    protected static double BestRate(Action<int> work, double warmUpSeconds = 3, int runs = 20, double secondsOfRun = 0.25)
    {
        int next = 0;
        double best = 0;
        Run(warmUpSeconds);
        for (int i = 0; i < runs; i++)
            best = Math.Max(best, Run(secondsOfRun));
        return best;

        double Run(double seconds)
        {
            var start = Environment.CpuUsage.TotalTime;
            int count = 0;
            TimeSpan taken;
            do
            {
                work(next++);
                count++;
                taken = Environment.CpuUsage.TotalTime - start;
            }
            while (taken.TotalSeconds < seconds);
            return count / taken.TotalSeconds;
        }
    }
}
