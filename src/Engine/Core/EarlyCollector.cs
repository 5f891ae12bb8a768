using System.Runtime;

namespace Orvane.Engine;

/// <summary>
/// Left to itself the collector comes when most is allocated, in the frame that builds a screen, and then has megabytes to move.
/// This calls it in small portions, in the quiet frames after such a one.
/// </summary>
static class EarlyCollector
{
    const long Portion = 1_500_000, Quiet = 50_000;

    static long collectedAt, before;

    /// <summary>Only where somebody watches the frames.</summary>
    public static void EndFrame()
    {
        long now = GC.GetTotalAllocatedBytes(), inFrame = now - before;
        before = now;
        if (now - collectedAt < Portion || inFrame > Quiet)
            return;
        collectedAt = now;
        // The whole heap is then only ever collected beside the game.
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        GC.Collect(1);
    }
}
