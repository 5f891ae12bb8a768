namespace Orvane.Engine;

/// <summary>
/// What a frame-stepped task may yield, besides <c>null</c> (the next frame), another <c>IEnumerator</c>
/// (runs to its end first), a <see cref="FrameTask"/> (waits for a task that runs elsewhere) and a
/// <see cref="Task"/> (waits for work on another thread).
/// </summary>
[Shared]
public sealed class Wait
{
    internal enum Clock { Game, Real, Condition, FrameEnd }

    internal readonly Clock clock;
    internal readonly double length;
    internal readonly Func<bool>? condition;

    Wait(Clock clock, double length = 0, Func<bool>? condition = null) =>
        (this.clock, this.length, this.condition) = (clock, length, condition);

    /// <summary>Goes on when this frame has been drawn.</summary>
    public static readonly Wait EndOfFrame = new(Clock.FrameEnd);

    /// <summary>Seconds of game time: they stretch with the time scale. Nothing to wait for, no wait.</summary>
    public static Wait Seconds(double seconds) => new(Clock.Game, seconds);

    /// <summary>Seconds on the wall, whatever the time scale.</summary>
    public static Wait RealSeconds(double seconds) => new(Clock.Real, seconds);

    /// <summary>Tested at once, then once a frame; the task goes on in the frame in which it holds.</summary>
    public static Wait Until(Func<bool> condition) => new(Clock.Condition, condition: condition);
}

/// <summary>A running task, to be stopped or waited for.</summary>
[Shared]
public abstract class FrameTask
{
    /// <summary>True once it ended by itself, by an error, by <see cref="Stop"/> or with its owner.</summary>
    public abstract bool IsDone { get; }

    public abstract void Stop();
}
