using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine.Text;

/// <summary>
/// Draws a laid-out text from behind to the front: glow, shadow, outline, letters, pictures.
/// All of it is glyphs from Skia's own atlas, so that many texts go to the screen in few steps.
/// </summary>
sealed class TextPainter
{
    // A text that moves, turns or grows would need new glyph pictures in every frame. Seen through the faintest
    // perspective, Skia draws it from distance fields instead, which fit every size: ten times faster, a little softer.
    static readonly SKMatrix faintPerspective = new(1, 0, 0, 0, 1, 0, 1e-9f, 0, 1);
    static int painters;

    [ThreadStatic] static SKPaint? sharedPaint;

    readonly List<Segment> segments = [];
    readonly List<Piece> pieces = [];
    readonly List<PlacedSprite> sprites = [];
    readonly List<ushort> glyphIds = [];
    readonly List<SKPoint> places = [];
    readonly SoftShape glow = new(), shadow = new();

    // Texts that come to rest together get their glyph pictures in different frames.
    readonly int patience = 2 + painters++ % 8;
    int pieceCount, stillFrames;
    SKMatrix lastMatrix;
    SKRect bounds;

    /// <summary>Glyphs of one run on one line.</summary>
    record struct Segment(int Run, int Line, int Span, int FirstGlyph, int EndGlyph, bool IsUsed = false);

    /// <summary>Glyphs that are drawn alike. With a gradient each line is a piece, from its own base line.</summary>
    sealed class Piece
    {
        public readonly GlyphBlob Blob = new();
        public float Size, Y, Left, Right;
        public Color? Color;
        public SKShader? Shader;
        public Color ShaderColor;
    }

    readonly record struct PlacedSprite(InlineSprite Sprite, SKRect Place, bool IsTinted);

    public void Prepare(TextStyle style, float size, RichText text, ShapedText shaped, ReadOnlySpan<LineRange> lines, ReadOnlySpan<TextCharacter> characters, int shown)
    {
        CutIntoSegments(shaped, lines, shown);
        pieceCount = 0;
        bool byLine = style.Gradient != null;
        var all = CollectionsMarshal.AsSpan(segments);
        for (int i = 0; i < all.Length; i++)
        {
            if (all[i].IsUsed)
                continue;
            ref readonly var look = ref text.Spans[all[i].Span];
            ref readonly var line = ref lines[all[i].Line];
            var piece = NextPiece();
            piece.Size = look.Size.From(size);
            piece.Color = look.Color is { } color ? color : null;
            piece.Y = byLine ? -line.Baseline : 0;
            (piece.Left, piece.Right) = (line.EndX - line.Width, line.EndX);
            for (int j = i; j < all.Length; j++)
            {
                ref readonly var other = ref text.Spans[all[j].Span];
                if (all[j].IsUsed || other.Color != look.Color || other.Size != look.Size || byLine && all[j].Line != all[i].Line)
                    continue;
                all[j].IsUsed = true;
                Add(all[j], other, piece, shaped, lines, characters);
            }
            piece.Blob.Fill();
        }
        PlaceSprites(size, text, lines, characters, shown);
        bounds = BoundsOf(lines);
        glow.Clear();
        shadow.Clear();
    }

    /// <param name="color">Of letters without a colour of their own.</param>
    /// <param name="tint">Multiplied with everything; outlines only fade with it.</param>
    public void Draw(SKCanvas canvas, TextStyle style, Color color, Color tint)
    {
        float alpha = color.a * tint.a;
        if (alpha <= 0 || pieceCount + sprites.Count == 0)
            return;
        var paint = sharedPaint ??= new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        canvas.Save();
        float pixel = Steady(canvas);
        var material = style.Material;
        var drop = new Vector2(0, -material.OutlineDrop);

        // Letters cover most of the outline. Where both are faded it would shine through, so it fades faster.
        float behind = alpha * alpha;
        if (material.GlowColor.a > 0)
            DrawSoft(glow, canvas, paint, Vector2.Zero, material.OutlineWidth + material.GlowSize / 3, material.GlowSize, Faded(material.GlowColor, behind));
        if (material.ShadowColor.a > 0 && material.ShadowSoftness > 0)
            DrawSoft(shadow, canvas, paint, drop + material.ShadowOffset, material.OutlineWidth, material.ShadowSoftness, Faded(material.ShadowColor, behind));
        else if (material.ShadowColor.a > 0)
            DrawAround(canvas, paint, SKPaintStyle.StrokeAndFill, drop + material.ShadowOffset, material.OutlineWidth, Faded(material.ShadowColor, behind), pixel);
        if (material.OutlineWidth > 0)
            DrawAround(canvas, paint, SKPaintStyle.Stroke, drop, material.OutlineWidth, Faded(material.OutlineColor, behind), pixel);
        DrawLetters(canvas, paint, style, color, tint);
        DrawSprites(canvas, paint, color, tint);
        canvas.Restore();
    }

    static Color Faded(Color color, float alpha) => color.WithAlpha(color.a * alpha);

    /// <summary>Gives the size of a pixel in the text's units when it lies still and upright, else 0.</summary>
    float Steady(SKCanvas canvas)
    {
        var matrix = canvas.TotalMatrix;
        stillFrames = matrix == lastMatrix ? stillFrames + 1 : 0;
        lastMatrix = matrix;
        if (stillFrames < patience && canvas.Context != null)
        {
            canvas.Concat(faintPerspective);
            return 0;
        }
        return matrix is { SkewX: 0, SkewY: 0, ScaleY: > 0 } ? 1 / matrix.ScaleY : 0;
    }

    void DrawSoft(SoftShape shape, SKCanvas canvas, SKPaint paint, Vector2 offset, float width, float softness, Color color)
    {
        float size = pieceCount == 0 ? 0 : pieces[0].Size;
        if (size == 0)
            return;
        if (!shape.IsMade)
        {
            var around = bounds;
            around.Inflate(width * size, width * size);
            DrawAround(shape.Begin(around, softness * size), paint, SKPaintStyle.StrokeAndFill, Vector2.Zero, width, Color.White, 0);
            shape.End();
        }
        paint.ColorF = color;
        shape.Draw(canvas, paint, offset.X * size, -offset.Y * size);
    }

    void DrawAround(SKCanvas canvas, SKPaint paint, SKPaintStyle kind, Vector2 offset, float width, Color color, float pixel)
    {
        paint.Style = width > 0 ? kind : SKPaintStyle.Fill;
        paint.ColorF = color;
        for (int i = 0; i < pieceCount; i++)
        {
            var piece = pieces[i];
            paint.StrokeWidth = width * 2 * piece.Size;
            piece.Blob.Draw(canvas, offset.X * piece.Size, piece.Y - Snap(offset.Y * piece.Size, pixel), paint);
        }
        paint.Style = SKPaintStyle.Fill;
    }

    // Skia puts the base line on a whole pixel. An offset in whole pixels looks the same at every height.
    static float Snap(float length, float pixel) => pixel == 0 ? length : MathF.Round(length / pixel) * pixel;

    void DrawLetters(SKCanvas canvas, SKPaint paint, TextStyle style, Color color, Color tint)
    {
        for (int i = 0; i < pieceCount; i++)
        {
            var piece = pieces[i];
            var fill = tint * (piece.Color is { } own ? own.WithAlpha(own.a * color.a) : color);
            if (style.Gradient is not { } gradient)
            {
                paint.ColorF = fill;
                piece.Blob.Draw(canvas, 0, piece.Y, paint);
                continue;
            }
            var solid = fill.WithAlpha(1);
            if (piece.Shader == null || piece.ShaderColor != solid)
            {
                piece.Shader?.Dispose();
                piece.Shader = TextShaders.Create(gradient, solid, new(piece.Left, -style.Font!.CapHeight * piece.Size, piece.Right, 0));
                piece.ShaderColor = solid;
            }
            paint.ColorF = new(1, 1, 1, fill.a);
            paint.Shader = piece.Shader;
            canvas.Translate(0, piece.Y);
            piece.Blob.Draw(canvas, 0, 0, paint);
            canvas.Translate(0, -piece.Y);
            paint.Shader = null;
        }
    }

    void DrawSprites(SKCanvas canvas, SKPaint paint, Color color, Color tint)
    {
        foreach (var (sprite, place, isTinted) in sprites)
        {
            if (sprite.Sprite.Texture.Image is not { } image)
                continue;
            var fill = isTinted ? tint * color : tint.WithAlpha(tint.a * color.a);
            paint.ColorF = new(1, 1, 1, fill.a);
            paint.ColorFilter = TextShaders.Multiply(fill.WithAlpha(1));
            canvas.DrawImage(image, sprite.Sprite.Rect, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        }
        paint.ColorFilter = null;
    }

    void CutIntoSegments(ShapedText shaped, ReadOnlySpan<LineRange> lines, int shown)
    {
        segments.Clear();
        var glyphs = shaped.Glyphs;
        int line = 0;
        for (int r = 0; r < shaped.Runs.Length; r++)
        {
            var run = shaped.Runs[r];
            for (int glyph = run.FirstGlyph; glyph < run.EndGlyph;)
            {
                while (line < lines.Length && glyphs[glyph].Character >= lines[line].Next)
                    line++;
                if (line == lines.Length)
                    return;
                int first = glyph, end = Math.Min(lines[line].End, shown);
                while (glyph < run.EndGlyph && glyphs[glyph].Character < end)
                    glyph++;
                if (glyph > first)
                    segments.Add(new(r, line, run.Span, first, glyph));
                while (glyph < run.EndGlyph && glyphs[glyph].Character < lines[line].Next)
                    glyph++;
            }
        }
        for (line = 0; line < lines.Length; line++)
            if (lines[line].Ellipsis != null && lines[line].End < shown)
                segments.Add(new(-1, line, segments.Count > 0 ? segments[^1].Span : 0, 0, 0));
    }

    void Add(Segment segment, in TextSpan look, Piece piece, ShapedText shaped, ReadOnlySpan<LineRange> lines, ReadOnlySpan<TextCharacter> characters)
    {
        glyphIds.Clear();
        places.Clear();
        ref readonly var line = ref lines[segment.Line];
        float baseline = -line.Baseline - piece.Y;
        FontAsset font;
        if (segment.Run < 0)
        {
            font = line.Ellipsis!;
            glyphIds.Add(font.GlyphOf('…'));
            places.Add(new(line.EndX, baseline));
        }
        else
        {
            var run = shaped.Runs[segment.Run];
            font = run.Font;
            var glyphs = shaped.Glyphs;
            for (int i = segment.FirstGlyph; i < segment.EndGlyph; i++)
            {
                ref readonly var glyph = ref glyphs[i];
                float x = characters[glyph.Character].X + glyph.X * piece.Size;
                if (shaped.Levels[glyph.Character] == 1)
                    x += characters[LastOf(glyphs, i, run)].X - characters[glyph.Character].X;
                if (!look.Cell.IsNone)
                    x += (characters[glyph.Character].Width - glyph.Advance * piece.Size) / 2;
                glyphIds.Add(glyph.Id);
                places.Add(new(x, baseline - glyph.Y * piece.Size));
            }
        }
        GlyphBlob.Add(font.At(piece.Size, look.Bold, look.Italic), CollectionsMarshal.AsSpan(glyphIds), CollectionsMarshal.AsSpan(places));
    }

    /// <summary>The last character that a glyph stands for: in scripts that run to the left, the leftmost.</summary>
    static int LastOf(ReadOnlySpan<Glyph> glyphs, int glyph, in GlyphRun run)
    {
        int next = glyph;
        while (next < run.EndGlyph && glyphs[next].Character == glyphs[glyph].Character)
            next++;
        return (next < run.EndGlyph ? glyphs[next].Character : run.EndCharacter) - 1;
    }

    void PlaceSprites(float size, RichText text, ReadOnlySpan<LineRange> lines, ReadOnlySpan<TextCharacter> characters, int shown)
    {
        sprites.Clear();
        int line = 0;
        foreach (ref readonly var span in text.Spans)
        {
            if (span.Sprite < 0)
                continue;
            while (line < lines.Length && span.Start >= lines[line].Next)
                line++;
            if (line == lines.Length || span.Start >= Math.Min(lines[line].End, shown))
                continue;
            var sprite = text.SpriteAt(span.Sprite);
            float own = span.Size.From(size);
            float left = characters[span.Start].X + sprite.Margin * own, bottom = -lines[line].Baseline + sprite.Drop * own;
            sprites.Add(new(sprite, new(left, bottom - sprite.Height * own, left + sprite.Width * own, bottom), span.IsTinted));
        }
    }

    static SKRect BoundsOf(ReadOnlySpan<LineRange> lines)
    {
        var bounds = BoundsOf(lines[0]);
        foreach (ref readonly var line in lines[1..])
            bounds.Union(BoundsOf(line));
        return bounds;
    }

    // Letters may lean out of their line a little.
    static SKRect BoundsOf(in LineRange line) =>
        new(line.EndX - line.Width - line.Size * 0.1f, -line.Baseline - line.Size * 1.1f, line.EndX + line.Size * 0.1f, -line.Baseline + line.Size * 0.4f);

    Piece NextPiece()
    {
        if (pieceCount == pieces.Count)
            pieces.Add(new());
        var piece = pieces[pieceCount++];
        piece.Shader?.Dispose();
        piece.Shader = null;
        return piece;
    }
}
