using System.Diagnostics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Textures where the drawing happens, on the graphics card or in memory. A picture that is drawn small is taken from
/// a halved copy: it looks calmer than from the original and costs less than letting each pixel choose between copies.
/// </summary>
sealed class TextureCache(GRContext? card) : IDisposable
{
    const int MostLevels = Halving.Times + 1;

    /// <summary>A picture of up to so many pixels gets all its halves at once, so that a hero who lunges forward is sharp at once.</summary>
    const int SmallArea = 300_000;

    /// <summary>From so many pixels on, even what is decoded is more work than a frame can spare.</summary>
    const int LargeArea = 400_000;

    /// <summary>From so many pixels on, a sheet of which little is shown in full size is there only in parts.</summary>
    const int SheetArea = 1_000_000;

    /// <summary>Up to so many pixels are decoded and go to the card in no time.</summary>
    const int TinyArea = 70_000;

    /// <summary>So long a frame may spend on new pictures.</summary>
    static readonly TimeSpan Allowance = FrameLoad.Busy;

    /// <summary>In milliseconds. The halved copies are small and wait far longer: to make them anew, a frame would have to wait for the decoder.</summary>
    internal const int SweepEvery = 1_000, Patience = 10_000, CopyPatience = 300_000, PixelPatience = 3_000;

    /// <summary>In frames: after so many calm ones a screen has arrived, and after so many of any kind it is no use waiting for that.</summary>
    const int Settled = 45, NeverSettles = 1_200;

    sealed class Entry(SheetParts parts)
    {
        public readonly TextureLevel?[] Levels = new TextureLevel?[MostLevels];
        public readonly long[] UsedAt = new long[MostLevels];

        /// <summary>Since when the decoded pixels have lain about unused; none while there are none.</summary>
        public long? PixelsSince;

        /// <summary>Sizes of a large picture that another thread is making.</summary>
        public Task<List<RawLevel>>? Coming;

        /// <summary>The first frame that had no time for it.</summary>
        public int? PutOffIn;

        /// <summary>Empty unless it is a large sheet.</summary>
        public readonly SheetParts Parts = parts;

        /// <summary>The largest size that is there.</summary>
        public TextureLevel? Any => Array.Find(Levels, static any => any != null);

        public long LastUse => Math.Max(Math.Max(UsedAt[0], UsedAt[1]), Math.Max(UsedAt[2], UsedAt[3]));
    }

    readonly Dictionary<Texture, Entry> known = [];
    readonly List<Texture> stale = [];
    readonly Strokes blurred = new();
    readonly DriverQueue? queue = DriverQueue.Of(card);
    readonly SideDoor? door = card != null && DriverQueue.IsInSoftware ? SideDoor.Open() : null;
    readonly FrameLoad load = new();
    readonly MaterialShaders shaders = new();
    readonly NativeHeap.Trimming trimming = new();
    long trimmedAt;
    bool hasFreed;
    int trimmedIn;
    TimeSpan spent;
    long now = Clock, sweptAt;

    static long Clock => (long)(Time.Real * 1000);

    /// <summary>Whether a picture may be missing from a frame, because another frame will follow.</summary>
    public bool MayBeLate { get; init; }

    /// <summary>How often another size, or nothing, was drawn in this frame in place of one that is still being decoded.</summary>
    public int StandIns { get; private set; }

    /// <summary>The copy that fits when this many pixels of the texture share one on the screen; none when it is damaged or comes late.</summary>
    /// <param name="isMissed">It takes the place of another in plain sight, where a frame without either would be seen to blink.</param>
    public TextureLevel? Get(Texture texture, float shrink, bool isMissed = false)
    {
        if (texture.IsDestroyed)
            return null;
        var entry = EntryOf(texture);
        int level = shrink < 1.6f ? 0 : shrink < 3.2f ? 1 : shrink < 6.4f ? 2 : 3;
        entry.UsedAt[level] = now;
        // In memory the original is drawn from, which the texture may have decoded anew.
        if (card == null && level == 0 && entry.Levels[0] is { } original && !ReferenceEquals(original.Image, texture.Image))
            entry.Levels[0] = null;
        if (entry.Levels[level] is { } copy)
            return copy;
        // What the game has drawn itself takes the place of something that was there a frame ago.
        if (card == null || !MayBeLate || !texture.IsFromFile || texture is { IsDecoded: true, Image: null })
            return Make(texture, entry, level);
        if (isMissed && texture.Area < LargeArea && spent < Allowance && entry is { Coming: null, Any: null })
            return Make(texture, entry, level);
        // What another thread has brought may be another size than the one that is wanted by now.
        if (IsAtHand(texture, entry, level) && HasTimeFor(texture, entry) && Make(texture, entry, level) is { } made)
            return made;
        // Another size will do until the pixels are there, rather than a frame that takes too long; for a moment, so will none.
        StandIns++;
        return entry.Any;
    }

    /// <summary>The same for one sprite: of a large sheet that is shown in full size, only what is needed of it.</summary>
    public TextureLevel? Get(Sprite sprite, float shrink, bool isMissed)
    {
        var texture = sprite.Texture;
        if (shrink >= 1.6f || texture.Area < SheetArea || card == null || !MayBeLate || !texture.IsFromFile || texture.IsDestroyed
            || texture is { IsDecoded: true, Image: null })
            return Get(texture, shrink, isMissed);
        var entry = EntryOf(texture);
        var part = entry.Parts.PartOf(sprite) ?? entry.Parts.Add(sprite);
        part.UsedAt = now;
        if ((part.Level ?? entry.Levels[0]) is { } there)
            return there;
        if (part.Coming == null && entry.Parts.Area > texture.Area / 2)
            return Get(texture, shrink, isMissed);
        if (entry.Parts.CutAhead(part).IsCompleted && spent < Allowance)
        {
            long start = Stopwatch.GetTimestamp();
            entry.Parts.Take(part, now);
            spent += Stopwatch.GetElapsedTime(start);
        }
        if (part.Level != null)
            return part.Level;
        StandIns++;
        return entry.Any ?? Get(texture, 2, isMissed);
    }

    /// <summary>What to draw triangles of this texture with.</summary>
    public SKShader? ShaderFor(Material material, TextureLevel? texture) => shaders.Get(material, texture, this, now);

    /// <summary>Once a frame: lets go of what is gone or was not drawn for some seconds.</summary>
    /// <param name="shown">What is on the screen stays, also when it was not drawn because it lies still: it may move at any moment.</param>
    public void Sweep(ReadOnlySpan<Stroke> shown = default)
    {
        load.EndFrame();
        (now, StandIns, spent) = (Clock, 0, default);
        // A busy frame leaves it to the next, unless all are.
        if (now - sweptAt < SweepEvery || load.BusyInARow is > 0 and < 4)
            return;
        sweptAt = now;
        TakeOverUndrawn();
        Keep(shown);
        shaders.Sweep(now);
        foreach (var (texture, entry) in known)
            if (texture.IsDestroyed || !Tidy(texture, entry))
                stale.Add(texture);
        foreach (var texture in stale)
        {
            Free(texture, known[texture]);
            // In memory the pixels stay as long as a copy would, for to decode them anew a frame has to wait.
            if (card == null && MayBeLate)
                texture.FreePixelsNow();
            hasFreed = true;
            known.Remove(texture);
        }
        stale.Clear();
        // Skia keeps what was given back, in case somebody wants one of just that size.
        card?.PurgeUnusedResources(PixelPatience);
        queue?.Rinse();
        // The next frame has to fetch its own room anew, and that must not be one in which a screen moves in.
        if (hasFreed && now - trimmedAt > Patience && (load.CalmInARow > Settled || load.Frame - trimmedIn > NeverSettles))
        {
            (hasFreed, trimmedAt, trimmedIn) = (false, now, load.Frame);
            ThreadPool.UnsafeQueueUserWorkItem(trimming, preferLocal: false);
        }
    }

    public void Dispose()
    {
        shaders.Dispose();
        foreach (var (texture, entry) in known)
            Free(texture, entry);
        known.Clear();
        door?.Dispose();
        queue?.Dispose();
    }

    Entry EntryOf(Texture texture)
    {
        if (!known.TryGetValue(texture, out var entry))
            known[texture] = entry = new(new(texture, card, door));
        return entry;
    }

    /// <summary>Whether little is left to do for this size. If not, another thread is set to work on it.</summary>
    bool IsAtHand(Texture texture, Entry entry, int level) =>
        entry.Coming == null && texture.Area < (texture.IsDecoded ? LargeArea : TinyArea) || (entry.Coming ??= MakeAhead(texture, level)).IsCompleted;

    /// <summary>What was put off comes in the next frame, however busy that is: on a slow machine all are.</summary>
    bool HasTimeFor(Texture texture, Entry entry)
    {
        if (texture.Area <= TinyArea || spent < Allowance && (!load.IsBusy || entry.PutOffIn < load.Frame))
            return true;
        entry.PutOffIn ??= load.Frame;
        return false;
    }

    /// <summary>One at a time: its halves are ready for the first frame that shows it, and its pixels can go.</summary>
    void TakeOverUndrawn()
    {
        while (MayBeLate && Texture.DecodedAhead.TryDequeue(out var texture))
            if (texture.IsDecoded && !known.ContainsKey(texture))
            {
                var entry = EntryOf(texture);
                entry.UsedAt[1] = now;
                entry.Coming = card == null ? null : MakeAhead(texture, level: 1);
                return;
            }
    }

    void Keep(ReadOnlySpan<Stroke> shown)
    {
        foreach (ref readonly var stroke in shown)
        {
            if (stroke is { Kind: StrokeKind.Blur, Who: Camera { IsDestroyed: false } camera })
            {
                // What lies behind a dialog is not drawn, but it must be there in the frame in which that closes.
                blurred.AddSeenBy(camera, camera.View * stroke.Place, stroke.Pixels);
                Keep(blurred.All);
                blurred.Clear();
            }
            else if (((stroke.Who as Graphic)?.MainTexture ?? (stroke.Who as SpriteRenderer)?.Sprite?.Texture) is { } texture
                && known.TryGetValue(texture, out var entry))
            {
                var image = stroke.Material is null or { IsPlain: true } ? stroke.Who as Image : null;
                if (image == null && stroke.Material is { } material)
                    shaders.Keep(material, entry.Levels, now);
                if (image?.Sprite is { } sprite && entry.Parts.PartOf(sprite) is { } part)
                    part.UsedAt = now;
                else
                    KeepLatest(entry);
                if (image?.Under is { } under && entry.Parts.PartOf(under) is { } partUnder)
                    partUnder.UsedAt = now;
            }
        }
    }

    void KeepLatest(Entry entry)
    {
        long latest = entry.LastUse;
        for (int i = 0; i < MostLevels; i++)
            if (entry.UsedAt[i] == latest)
                entry.UsedAt[i] = now;
    }

    /// <summary>Frees the full size when nobody draws it, and the decoded pixels that the card has a copy of; false when the rest can go too.</summary>
    bool Tidy(Texture texture, Entry entry)
    {
        long start = Stopwatch.GetTimestamp();
        hasFreed |= entry.Parts.Tidy(isWhole: entry.Levels[0] != null, now);
        spent += Stopwatch.GetElapsedTime(start);
        // Only a sheet of which little is left in use is cut up.
        if (now - entry.UsedAt[0] > Patience && entry.Parts.Area <= texture.Area / 4 && entry.Levels[0] is { } original)
        {
            entry.Parts.CutFrom(original);
            original.Dispose();
            (entry.Levels[0], hasFreed) = (null, true);
        }
        // The smaller ones stand in when it comes again, rather than nothing.
        if (texture.IsPassing && now - entry.LastUse > Patience && entry.Levels[1] is { } half)
        {
            half.Dispose();
            (entry.Levels[1], hasFreed) = (null, true);
        }
        long pixelsSince = entry.PixelsSince ?? now;
        if (entry.Coming is { IsCompleted: true } && spent < Allowance / 8)
            Take(texture, entry, entry.Coming.Result);
        entry.PixelsSince = card != null && texture.IsDecoded ? pixelsSince : null;
        // Once the full size has gone, a small one has to stand in until it is decoded again.
        if (MayBeLate && entry is { PixelsSince: not null, Coming: null, Levels: [.., null] } && (entry.Levels[0] != null || !entry.Parts.IsEmpty)
            && texture is { IsFromFile: true, Area: > SmallArea })
            entry.Coming = MakeAhead(texture, level: 2);
        if (now - entry.PixelsSince > PixelPatience && now - entry.Parts.TakenAt > PixelPatience && entry.Coming == null && !entry.Parts.AreComing)
            hasFreed |= texture.FreePixelsNow();
        return !entry.Parts.IsEmpty || now - entry.LastUse <= CopyPatience;
    }

    /// <summary>Makes this size and, but for the full one, all smaller ones, which whatever pops up or shrinks away runs through.</summary>
    TextureLevel? Make(Texture texture, Entry entry, int level)
    {
        long start = Stopwatch.GetTimestamp();
        var raws = entry.Coming?.Result ?? RawLevel.Of(texture, Largest(texture, level), door: null);
        spent += Stopwatch.GetElapsedTime(start);
        Take(texture, entry, raws);
        return entry.Levels[level];
    }

    /// <summary>Puts them in their places, where those are still empty.</summary>
    void Take(Texture texture, Entry entry, List<RawLevel> raws)
    {
        long start = Stopwatch.GetTimestamp();
        foreach (var raw in raws)
        {
            var made = raw.Finish(texture, card);
            if (entry.Levels[raw.Level] == null)
                entry.Levels[raw.Level] = made;
            else
                made?.Dispose();
        }
        (entry.Coming, entry.PixelsSince, entry.PutOffIn) = (null, now, null);
        spent += Stopwatch.GetElapsedTime(start);
    }

    Task<List<RawLevel>> MakeAhead(Texture texture, int level) => Task.Run(() => RawLevel.Of(texture, Largest(texture, level), door));

    static int Largest(Texture texture, int wanted) => wanted > 0 && texture.Area <= SmallArea ? 1 : wanted;

    void Free(Texture texture, Entry entry)
    {
        // What is on the card already can only be deleted by whoever has taken it.
        if (entry.Coming != null)
            Take(texture, entry, entry.Coming.Result);
        foreach (var level in entry.Levels)
            level?.Dispose();
        entry.Parts.Dispose();
    }
}
