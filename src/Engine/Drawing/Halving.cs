using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Makes a picture half as wide and half as high: each pixel is the mean of four. It is done in memory: on a card in software
/// each half would be a pass of its own, and the driver keeps what a pass has drawn from.
/// </summary>
static class Halving
{
    public const int Times = 3;

    /// <summary>The half, the half of that, and so on.</summary>
    public static SKImage[] All(SKImage image)
    {
        var halves = new SKImage[Times];
        for (int i = 0; i < Times; i++)
            image = halves[i] = Of(image);
        return halves;
    }

    public static SKImage Of(SKImage image)
    {
        using var from = image.PeekPixels();
        bool isPlain = from is { ColorType: SKColorType.Rgba8888 or SKColorType.Bgra8888, AlphaType: not SKAlphaType.Unpremul };
        var size = new SKSizeI(Math.Max(1, image.Width / 2), Math.Max(1, image.Height / 2));
        using var half = new SKBitmap(isPlain ? from.Info.WithSize(size) : new(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var to = half.PeekPixels();
        // With an odd side the pixels don't pair up; leaving a row out would move the sprites of a sheet.
        if (isPlain && image.Width % 2 == 0 && image.Height % 2 == 0)
            for (int y = 0; y < size.Height; y++)
                Mean(Row<ulong>(from, 2 * y), Row<ulong>(from, 2 * y + 1), Row<uint>(to, y)[..size.Width]);
        else
            image.ScalePixels(to, new SKSamplingOptions(SKFilterMode.Linear));
        half.SetImmutable();
        return SKImage.FromBitmap(half);
    }

    static unsafe Span<T> Row<T>(SKPixmap pixels, int y) where T : struct =>
        MemoryMarshal.Cast<byte, T>(new Span<byte>((byte*)pixels.GetPixels() + (long)y * pixels.RowBytes, pixels.RowBytes));

    // Two pixels in a number, and every other channel of them at once, so that each has room for its sum.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Mean(ReadOnlySpan<ulong> upper, ReadOnlySpan<ulong> lower, Span<uint> into)
    {
        const ulong channels = 0x00FF00FF00FF00FF;
        for (int x = 0; x < into.Length; x++)
            into[x] = Quarter((upper[x] & channels) + (lower[x] & channels)) | Quarter((upper[x] >> 8 & channels) + (lower[x] >> 8 & channels)) << 8;

        static uint Quarter(ulong sums) => (uint)sums + (uint)(sums >> 32) + 0x00020002 >> 2 & 0x00FF00FF;
    }
}
