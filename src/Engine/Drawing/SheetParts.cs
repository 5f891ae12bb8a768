using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// What was lately shown in full size from a large sheet, as long as that is little. The card then has these sprites
/// alone, each by itself, and not the whole sheet.
/// </summary>
sealed class SheetParts(Texture sheet, GRContext? card, SideDoor? door) : IDisposable
{
    /// <summary>One sprite of a sheet, with a rim for smooth edges.</summary>
    public sealed class Part(Sprite sprite)
    {
        const int Rim = 2;

        public readonly SKRectI Rect = sprite.Rect;
        public readonly SKRectI Place = SKRectI.Intersect(SKRectI.Inflate(sprite.Rect, Rim, Rim), new(0, 0, sprite.Texture.Width, sprite.Texture.Height));

        /// <summary>None while it is still to come, or the whole sheet is there.</summary>
        public TextureLevel? Level;

        public Task<List<RawLevel>>? Coming;
        public long UsedAt;
    }

    readonly List<Part> parts = [];

    public bool IsEmpty => parts.Count == 0;

    /// <summary>When the sheet's decoded pixels were last of use.</summary>
    public long TakenAt { get; private set; }

    public bool AreComing => parts.Exists(static part => part.Coming != null);

    public int Area
    {
        get
        {
            int area = 0;
            foreach (var part in parts)
                area += part.Place.Width * part.Place.Height;
            return area;
        }
    }

    public Part? PartOf(Sprite sprite)
    {
        foreach (var part in parts)
            if (part.Rect == sprite.Rect)
                return part;
        return null;
    }

    public Part Add(Sprite sprite)
    {
        var part = new Part(sprite);
        parts.Add(part);
        return part;
    }

    public Task CutAhead(Part part) => part.Coming ??= Task.Run(() => RawLevel.Cut(sheet, part.Place, door));

    public void Take(Part part, long now)
    {
        if (part.Coming!.Result is [var raw])
            part.Level = raw.Finish(sheet, card)!.As(part.Place, sheet);
        (part.Coming, TakenAt) = (null, now);
    }

    /// <summary>Cuts them from the whole sheet on the card, without decoding it anew.</summary>
    public void CutFrom(TextureLevel whole)
    {
        foreach (var part in parts)
        {
            using var surface = SKSurface.Create(card, true, new SKImageInfo(part.Place.Width, part.Place.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
            surface.Canvas.Clear();
            surface.Canvas.DrawImage(whole.Image, -part.Place.Left, -part.Place.Top, new SKSamplingOptions(SKFilterMode.Nearest));
            part.Level = new TextureLevel(surface.Snapshot()).As(part.Place, sheet);
        }
    }

    /// <summary>Lets go of what nobody draws any more; tells whether there was any.</summary>
    /// <param name="isWhole">The whole sheet is there and does for them all.</param>
    public bool Tidy(bool isWhole, long now)
    {
        bool hasFreed = false;
        for (int i = parts.Count - 1; i >= 0; i--)
        {
            var part = parts[i];
            bool isStale = now - part.UsedAt > (isWhole ? TextureCache.Patience : TextureCache.CopyPatience);
            if (part.Coming is { IsCompleted: true })
                Take(part, now);
            if (part.Coming != null || !isStale && !isWhole)
                continue;
            hasFreed |= part.Level != null;
            part.Level?.Dispose();
            part.Level = null;
            if (isStale)
                parts.RemoveAt(i);
        }
        return hasFreed;
    }

    public void Dispose()
    {
        foreach (var part in parts)
        {
            // What is on the card already can only be deleted by whoever has taken it.
            if (part.Coming != null)
                Take(part, 0);
            part.Level?.Dispose();
        }
    }
}
