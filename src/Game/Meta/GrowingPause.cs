using Orvane.Engine;

namespace Orvane;

/// <summary>Keeps a service from asking the server again and again in vain: each pause is twice as long as the one before.</summary>
public sealed class GrowingPause(double firstSeconds, double longestSeconds)
{
    double length, end;

    public bool IsOver => Time.Real >= end;

    public void Begin()
    {
        length = Math.Clamp(length * 2, firstSeconds, longestSeconds);
        end = Time.Real + length;
    }

    /// <summary>The server has answered well: the pause is over, and the next one is short again.</summary>
    public void Reset() => length = end = 0;
}
