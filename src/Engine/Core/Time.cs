using System.Diagnostics;

namespace Orvane.Engine;

/// <summary>The clocks. Game time stretches with <see cref="Scale"/> and stands still within a frame; real time does neither.</summary>
public static class Time
{
    static readonly Stopwatch watch = Stopwatch.StartNew();
    static double steppedReal;

    /// <summary>Seconds of game time since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Seconds of game time that this frame takes.</summary>
    public static float Delta { get; private set; }

    /// <summary>The same without the time scale.</summary>
    public static float UnscaledDelta { get; private set; }

    /// <summary>Seconds since the start without the time scale, still within a frame.</summary>
    public static double Unscaled { get; private set; }

    /// <summary>An average over the last frames, for motions that must not jump with a late one.</summary>
    public static float SmoothDelta { get; private set; } = 1f / 60;

    public static long Frame { get; private set; }

    /// <summary>0 stops the game's clock; frames go on with no time in them.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Without a window time only passes frame by frame, so that a test waits for nobody.</summary>
    public static bool IsStepped { get; set; } = true;

    /// <summary>Seconds on the wall since the start, also within a frame.</summary>
    public static double Real => IsStepped ? steppedReal : watch.Elapsed.TotalSeconds;

    internal static void Advance(double seconds)
    {
        Frame++;
        steppedReal += seconds;
        Unscaled += seconds;
        UnscaledDelta = (float)seconds;
        Delta = (float)(seconds * Scale);
        Now += seconds * Scale;
        SmoothDelta += (Delta - SmoothDelta) * 0.2f;
    }
}
