using System.Diagnostics;
using static SDL.SDL3;

namespace Orvane.Engine;

/// <summary>
/// Lets the game run 60 steps a second, whatever the screen does: waits on fast ones, and tells how many steps
/// are due when a picture took too long.
/// </summary>
sealed class Pacer
{
    const int MostSteps = 4;

    readonly Stopwatch watch = Stopwatch.StartNew();
    double last, owed;

    public int Next()
    {
        double now = watch.Elapsed.TotalSeconds;
        double wait = last + FrameLoop.Step - now;
        if (wait > FrameLoop.Step * 0.1)
        {
            SDL_DelayPrecise((ulong)(wait * 1e9));
            now = watch.Elapsed.TotalSeconds;
        }
        double passed = now - last;
        last = now;
        // A screen of 59.94 Hz, or a little unrest, is not worth a hitch.
        owed += Math.Abs(passed - FrameLoop.Step) < FrameLoop.Step * 0.15 ? FrameLoop.Step : passed;
        int steps = Math.Max(1, (int)(owed / FrameLoop.Step + 0.01));
        owed -= steps * FrameLoop.Step;
        if (steps <= MostSteps)
            return steps;
        owed = 0;
        return MostSteps;
    }
}
