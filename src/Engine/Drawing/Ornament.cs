namespace Orvane.Engine;

/// <summary>
/// Something that moves its object, and all below it, only for show. When nobody has touched anything for some seconds, the window shows
/// that in fewer pictures. Whatever else moves is always shown in full.
/// </summary>
interface IOrnament
{
    /// <summary>Whether it does so now.</summary>
    bool IsForShow { get; }
}

/// <summary>An ornament that goes by its own clock, like a light that swells. An animator is one too, if its controller says so.</summary>
public abstract class Ornament : Component, IOrnament
{
    /// <summary>Seconds without a touch after which nobody is there to see it.</summary>
    const double StandsStillAfter = 60;

    static long frame;
    static double clock;

    /// <summary>Seconds of game time without those in which ornaments stand still; the same for all.</summary>
    protected static double Clock
    {
        get
        {
            if (frame != Time.Frame)
                (frame, clock) = (Time.Frame, clock + Delta);
            return clock;
        }
    }

    /// <summary>What this frame takes of it.</summary>
    protected static float Delta => Time.Real - RawInput.LastInputTime < StandsStillAfter ? Time.Delta : 0;

    bool IOrnament.IsForShow => true;
}
