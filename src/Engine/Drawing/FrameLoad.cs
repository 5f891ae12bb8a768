using System.Diagnostics;

namespace Orvane.Engine;

/// <summary>How much this frame and those before it had to do, for work that can wait for a better one.</summary>
sealed class FrameLoad
{
    /// <summary>A frame that builds a screen takes longer than this before it is drawn.</summary>
    public static readonly TimeSpan Busy = TimeSpan.FromMilliseconds(8);

    long endedAt;

    /// <summary>How many frames have ended.</summary>
    public int Frame { get; private set; }

    public int BusyInARow { get; private set; }

    public int CalmInARow { get; private set; }

    /// <summary>A picture that is only drawn again, without a step of the game, is never busy.</summary>
    public bool IsBusy => FrameLoop.BeganAt > endedAt && Stopwatch.GetElapsedTime(FrameLoop.BeganAt) > Busy;

    public void EndFrame()
    {
        (BusyInARow, CalmInARow) = IsBusy ? (BusyInARow + 1, 0) : (0, CalmInARow + 1);
        endedAt = Stopwatch.GetTimestamp();
        Frame++;
    }
}
