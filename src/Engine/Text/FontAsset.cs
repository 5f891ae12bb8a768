using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Orvane.Engine.Text;

/// <summary>
/// A typeface to write with, and the fonts that help out where it lacks a character.
/// Texts that are already on screen follow when that list changes.
/// </summary>
[Shared]
public sealed class FontAsset
{
    /// <summary>From this size on letters stand on whole pixels. Between them each needs four pictures, and only small writing looks better for it.</summary>
    const float LargeSize = 60;

    static readonly ConditionalWeakTable<SKTypeface, FontAsset> known = [];
    static readonly Feature[] apart = [Feature.Parse("-liga"), Feature.Parse("-clig")];
    static readonly Feature[] together = [];
    [ThreadStatic] static Buffer? buffer;

    // Outlined letters are costly to make. Skia's own limit would have them made again and again.
    static FontAsset() => SKGraphics.SetFontCacheLimit(32 << 20);

    readonly List<FontAsset> fallbacks = [];
    readonly SKTypeface typeface;
    readonly SKFont drawing;
    readonly HarfBuzzSharp.Font shaping;
    readonly float em;

    FontAsset(SKTypeface typeface)
    {
        this.typeface = typeface;
        Name = typeface.FamilyName;
        Any ??= this;
        drawing = Make(typeface, 1);
        var metrics = drawing.Metrics;
        (Ascent, Descent, CapHeight) = (-metrics.Ascent, metrics.Descent, metrics.CapHeight);
        shaping = new(new Face(ReadTable));
        shaping.SetFunctionsOpenType();
        shaping.GetScale(out int unitsPerEm, out _);
        em = 1f / unitsPerEm;
    }

    /// <summary>The font of a typeface: always the same one, so that all who load it share its fallbacks.</summary>
    public static FontAsset Of(SKTypeface typeface) => known.GetValue(typeface, static face => new(face));

    /// <summary>Reads a font file; none when it is damaged.</summary>
    public static FontAsset? FromBytes(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        return SKTypeface.FromData(data) is { } typeface ? Of(typeface) : null;
    }

    /// <summary>The first that was read, for whoever needs just some letters.</summary>
    internal static FontAsset? Any { get; private set; }

    public string Name { get; }

    /// <summary>What this face is for, by which fallbacks are chosen.</summary>
    public string StyleName { get; set; } = "Default";

    /// <summary>Height above the line that letters stand on, as a share of the font size.</summary>
    public float Ascent { get; }

    /// <summary>Depth below that line.</summary>
    public float Descent { get; }

    public float CapHeight { get; }

    public IReadOnlyList<FontAsset> Fallbacks => fallbacks;

    public void AddFallback(FontAsset font)
    {
        if (font == this || fallbacks.Contains(font))
            return;
        fallbacks.Add(font);
        TextSources.Changed();
    }

    public void ClearFallbacks()
    {
        if (fallbacks.Count == 0)
            return;
        fallbacks.Clear();
        TextSources.Changed();
    }

    /// <summary>Whether this very font has the character; fallbacks don't count.</summary>
    public bool Has(int character) => drawing.GetGlyph(character) != 0;

    /// <summary>Whether texts in this font can show the character, with the help of fallbacks.</summary>
    public bool CanShow(int character) => Find(character) != null;

    /// <summary>The first font that has the character: this one, then its fallbacks and theirs.</summary>
    internal FontAsset? Find(int character, int depth = 0)
    {
        if (Has(character))
            return this;
        if (depth < 4)
            foreach (var fallback in fallbacks)
                if (fallback.Find(character, depth + 1) is { } found)
                    return found;
        return null;
    }

    internal ushort GlyphOf(int character) => drawing.GetGlyph(character);

    internal float AdvanceOf(ushort glyph) => shaping.GetHorizontalGlyphAdvance(glyph) * em;

    /// <summary>Turns a stretch of text into glyphs, in the order of the text, with measures as shares of the font size.</summary>
    internal void Shape(ReadOnlySpan<char> text, int start, int length, bool rightToLeft, bool ligatures, List<Glyph> into)
    {
        buffer ??= new();
        buffer.ClearContents();
        buffer.AddUtf16(text, start, length);
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        shaping.Shape(buffer, ligatures ? together : apart);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        int first = into.Count;
        float pen = 0;
        for (int i = 0; i < infos.Length; i++)
        {
            if (i > 0 && infos[i].Cluster != infos[i - 1].Cluster)
                pen = 0;
            var place = positions[i];
            into.Add(new((ushort)infos[i].Codepoint, (int)infos[i].Cluster, place.XAdvance * em, pen + place.XOffset * em, place.YOffset * em));
            pen += place.XAdvance * em;
        }
        if (rightToLeft)
            into.Reverse(first, infos.Length);
    }

    /// <summary>The font to draw with, lent until the next call.</summary>
    internal SKFont At(float size, bool bold, bool italic)
    {
        drawing.Size = size;
        drawing.Subpixel = size < LargeSize;
        drawing.Embolden = bold;
        drawing.SkewX = italic ? -0.2f : 0;
        return drawing;
    }

    /// <summary>One of the caller's own, for another thread.</summary>
    internal SKFont Apart(float size) => Make(typeface, size);

    static SKFont Make(SKTypeface typeface, float size) =>
        new(typeface, size) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };

    // The shaper can't read compressed font files; the typeface has them unpacked.
    unsafe Blob? ReadTable(Face face, Tag tag)
    {
        int size = typeface.Handle == 0 ? 0 : typeface.GetTableSize(tag);
        if (size == 0)
            return null;
        var memory = (nint)NativeMemory.Alloc((nuint)size);
        typeface.TryGetTableData(tag, 0, size, memory);
        return new(memory, size, MemoryMode.ReadOnly, () => NativeMemory.Free((void*)memory));
    }
}

/// <summary>One shape of a font: the first character it stands for, how far it takes the pen, and its place seen from that character's left edge.</summary>
readonly record struct Glyph(ushort Id, int Character, float Advance, float X, float Y);
