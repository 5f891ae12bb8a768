using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// While heroes breathe above and below it, the board is the same from frame to frame. This cuts the window into bands,
/// keeps the finished pixels of those in which nothing has changed for a while, and has only the others drawn.
/// </summary>
sealed class CalmBands : IDisposable
{
    const int Count = 64, Patience = 6;

    /// <summary>Fewer calm ones in a row don't pay for drawing twice what reaches across them.</summary>
    const int LeastRun = 6;

    enum Way : byte { Draw, Keep, Copy }

    struct Band
    {
        /// <summary>A number for all strokes that touch it, in their order: now, a frame ago, and in the kept pixels.</summary>
        public ulong Look, Before;
        public ulong? Kept;
        public bool IsRestless;
        public int CalmFrames;
        public Way Way;
    }

    readonly SKPaint copying = new() { BlendMode = SKBlendMode.Src };
    readonly Band[] bands = new Band[Count];
    SKSurface? kept;
    SKSizeI size;

    /// <summary>The share of the last frame that was copied instead of drawn.</summary>
    public float Saved { get; private set; }

    int BandHeight => (size.Height + Count - 1) / Count;

    /// <summary>Draws the context's strokes, as far as they must be.</summary>
    public void Draw(DrawContext context, SKCanvas canvas, SKRect area, int width, int height)
    {
        if (size != new SKSizeI(width, height))
        {
            Forget();
            size = new(width, height);
        }
        Look(context.Strokes.All);
        ChooseWays();
        Saved = 0;
        for (int from = 0, to; from < Count; from = to)
        {
            to = EndOfRun(from, static band => (int)band.Way);
            if (bands[from].Way == Way.Keep)
                Keep(context, area, from, to);
            else if (bands[from].Way == Way.Copy)
                Saved += (float)(to - from) / Count;
        }
        for (int from = 0, to; from < Count; from = to)
        {
            to = EndOfRun(from, static band => band.Way == Way.Draw ? 0 : 1);
            if (bands[from].Way == Way.Draw)
                Stage.PaintRows(context, canvas, area, Rows(from, to));
            else
                Copy(canvas, Rows(from, to));
        }
    }

    public void Forget()
    {
        kept?.Dispose();
        kept = null;
        Array.Clear(bands);
    }

    public void Dispose()
    {
        Forget();
        copying.Dispose();
    }

    void Look(ReadOnlySpan<Stroke> strokes)
    {
        foreach (ref var band in bands.AsSpan())
            (band.Before, band.Look, band.IsRestless) = (band.Look, 0, false);
        foreach (ref readonly var stroke in strokes)
        {
            uint look = (uint)stroke.GetHashCode();
            int last = Math.Min(Count - 1, (int)stroke.LastRow / BandHeight);
            for (int i = Math.Max(0, (int)stroke.FirstRow / BandHeight); i <= last; i++)
            {
                bands[i].Look = (BitOperations.RotateLeft(bands[i].Look, 23) ^ look) * 0x9E3779B97F4A7C15;
                bands[i].IsRestless |= stroke.IsRestless;
            }
        }
    }

    void ChooseWays()
    {
        foreach (ref var band in bands.AsSpan())
        {
            band.CalmFrames = band.IsRestless || band.Look != band.Before ? 0 : Math.Min(Patience, band.CalmFrames + 1);
            // What flew by has left the kept pixels right.
            band.Way = !band.IsRestless && band.Kept == band.Look ? Way.Copy : band.CalmFrames == Patience ? Way.Keep : Way.Draw;
        }
        for (int from = 0, to; from < Count; from = to)
        {
            to = EndOfRun(from, static band => band.Way == Way.Draw ? 0 : 1);
            for (int i = from; i < to && to - from < LeastRun; i++)
                bands[i].Way = Way.Draw;
        }
    }

    void Keep(DrawContext context, SKRect area, int from, int to)
    {
        kept ??= context.CreateSurface(size.Width, size.Height);
        int standIns = context.StandIns;
        Stage.PaintRows(context, kept.Canvas, area, Rows(from, to));
        for (int i = from; i < to; i++)
            bands[i].Kept = context.StandIns == standIns ? bands[i].Look : null;
    }

    void Copy(SKCanvas canvas, SKRect rows)
    {
        canvas.Save();
        canvas.ClipRect(rows);
        kept!.Draw(canvas, 0, 0, copying);
        canvas.Restore();
    }

    int EndOfRun(int from, Func<Band, int> kind)
    {
        int to = from + 1;
        while (to < Count && kind(bands[to]) == kind(bands[from]))
            to++;
        return to;
    }

    SKRect Rows(int from, int to) => new(0, from * BandHeight, size.Width, to * BandHeight);
}
