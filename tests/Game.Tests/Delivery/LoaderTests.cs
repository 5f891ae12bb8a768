/*
 * Checks which queued file the loader hands out next, given how much may still be loaded and
 * whether the frame has loaded anything yet.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.Delivery;

[Collection(SharedState.Name)]
public sealed class LoaderTests : IDisposable
{
    readonly GameObject host = new("Loader");

    public void Dispose() => host.DestroyNow();

    [Theory]
    // The first of a frame is the largest, whatever its size; the next ones have to fit.
    [InlineData(new[] { 60, 400, 100 }, 150, true, "1")]
    [InlineData(new[] { 60, 400, 100 }, 150, false, "2")]
    [InlineData(new[] { 60, 400, 100 }, 50, false, null)]
    [InlineData(new[] { 60, 0, 0 }, 0, false, "1")]
    [InlineData(new int[0], 150, true, null)]
    public void The_largest_file_that_fits_is_read_next(int[] kilobytes, int left, bool isFirst, string? expected)
    {
        var loader = host.AddComponent<StaticDataLoader>();
        // The index doubles as the address, so an expected "1" means the 400 KB file. Sizes are
        // queued in bytes, while left counts kilobytes.
        for (int i = 0; i < kilobytes.Length; i++)
            loader.Queue(i.ToString(), kilobytes[i] * 1024);
        Assert.Equal(expected, loader.DequeueOptimal(left, isFirst).Url);
    }
}
