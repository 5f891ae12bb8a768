using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Much of a screen lies still: the scenery, panels, the board. Once everything from the back up to some stroke has
/// not changed for a while, this keeps a picture of it, and later frames begin with that instead of drawing it all.
/// </summary>
sealed class StillGround : IDisposable
{
    const int Patience = 20;

    /// <summary>Less than this part of the window is not worth a picture.</summary>
    const float LeastArea = 0.7f;

    readonly SKPaint paint = new() { BlendMode = SKBlendMode.Src };
    readonly List<Stroke> last = [];
    SKImage? picture;
    SKSizeI size;
    int still, calmest = int.MaxValue, frames;
    bool hasRetaken, mustRepeat;

    /// <summary>How many strokes the picture stands for.</summary>
    public int InPicture { get; private set; }

    /// <summary>Takes note of a frame's strokes; false when they give the picture of the frame before.</summary>
    public bool Compare(ReadOnlySpan<Stroke> strokes, int width, int height)
    {
        bool isOther = size != new SKSizeI(width, height);
        size = new(width, height);
        still = 0;
        while (!isOther && still < strokes.Length && still < last.Count && !strokes[still].IsRestless && strokes[still] == last[still])
            still++;
        isOther |= mustRepeat || still < strokes.Length || still < last.Count;
        mustRepeat = false;
        last.RemoveRange(still, last.Count - still);
        last.AddRange(strokes[still..]);
        return isOther;
    }

    /// <summary>Whether they differ from the last picture by nothing but what ornaments do.</summary>
    public bool HasOnlyShow(ReadOnlySpan<Stroke> strokes, int width, int height)
    {
        if (mustRepeat || size != new SKSizeI(width, height) || strokes.Length != last.Count)
            return false;
        for (int i = 0; i < strokes.Length; i++)
            if (!(strokes[i].IsForShow && last[i].IsForShow && strokes[i].Who == last[i].Who) && (strokes[i].IsRestless || strokes[i] != last[i]))
                return false;
        return true;
    }

    /// <summary>The next frame is drawn whole, whatever its strokes are.</summary>
    public void Distrust() => size = default;

    /// <summary>The next frame is drawn even if its strokes are the same; what lies still stays.</summary>
    public void Repeat() => mustRepeat = true;

    /// <summary>Once for each frame that is drawn: drops the picture when it is past, and takes a new one when that pays.</summary>
    public void Refresh(DrawContext context, Strokes strokes, SKRect area)
    {
        if (still < InPicture)
        {
            Forget();
            // What lies behind the change has been still all along, and a swipe should not wait for its picture. Once is enough, though.
            if (!hasRetaken)
                Keep(context, strokes, still, area);
            hasRetaken = true;
        }
        calmest = Math.Min(calmest, still);
        if (++frames >= Patience)
        {
            Keep(context, strokes, calmest, area);
            (calmest, frames, hasRetaken) = (int.MaxValue, 0, false);
        }
    }

    /// <summary>Draws what lies still, and tells how many strokes are done by that.</summary>
    public int Draw(SKCanvas canvas)
    {
        if (picture != null)
            canvas.DrawImage(picture, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        return InPicture;
    }

    public void Dispose()
    {
        Forget();
        paint.Dispose();
    }

    void Keep(DrawContext context, Strokes strokes, int most, SKRect area)
    {
        int count = WorthKeeping(strokes.All[..most]);
        if (count <= InPicture)
            return;
        Forget();
        using var surface = context.CreateSurface(size.Width, size.Height);
        surface.Canvas.Clear(SKColors.Black);
        surface.Canvas.ClipRect(area);
        int standIns = context.StandIns;
        strokes.Draw(context, surface.Canvas, 0, count);
        if (context.StandIns == standIns)
            (picture, InPicture) = (surface.Snapshot(), count);
    }

    void Forget()
    {
        picture?.Dispose();
        (picture, InPicture) = (null, 0);
    }

    /// <summary>How many of these a picture can stand for; none when they cover too little. What a sprite's shape cuts is drawn in one go.</summary>
    int WorthKeeping(ReadOnlySpan<Stroke> strokes)
    {
        int count = 0, shapes = 0;
        float covered = 0;
        for (int i = 0; i < strokes.Length; i++)
        {
            if (strokes[i].Who is not Mask mask)
                covered += strokes[i].Pixels.Width * strokes[i].Pixels.Height;
            else if (mask.Shape != null)
                shapes += strokes[i].Kind == StrokeKind.MaskBegins ? 1 : -1;
            if (shapes == 0)
                count = i + 1;
        }
        return covered < size.Width * size.Height * LeastArea ? 0 : count;
    }
}
