/*
 * Turns a laid-out text into pieces that can each be drawn in one call, plus the places of its
 * pictures. Set first cuts the shaped runs into segments at line ends, or at every character when
 * the base line is bent. It then starts a piece from each segment not yet taken and sweeps in the
 * others that look alike, so the marks in the segment list steer the whole pass. Lists, pieces and
 * their blobs are reused, so what Pieces and Sprites give holds only until the next Set. Lines
 * measure y upwards and pieces downwards, hence the negated baselines.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine.Text;

/// <summary>All that a laid-out text is drawn from.</summary>
ref struct PlacedText
{
    public TextStyle Style;
    public float Size;
    public RichText Text;
    public ShapedText Shaped;
    /// <summary>
    /// Set reads the first line without asking, so there must be at least one.
    /// </summary>
    public ReadOnlySpan<LineRange> Lines;
    public ReadOnlySpan<TextCharacter> Characters;
    public Rect Box;
    /// <summary>
    /// Takes a place as a share of the box's width, 0 at its left edge and 1 at its right, and
    /// gives the lift there and the slope of the curve.
    /// </summary>
    public Func<float, (float Lift, float Slope)>? Bend;
}

/// <summary>Glyphs that are drawn alike, in one call. Their places count from the origin, y down.</summary>
sealed class GlyphPiece
{
    public readonly GlyphBlob Blob = new();
    public SKPoint Origin;
    /// <summary>
    /// Left and Right are the ends of the first segment's line, counted from the glyphs' own zero
    /// point; Angle is in radians.
    /// </summary>
    public float Angle, Size, Left, Right;
    public Color? Color;
    public SKShader? Shader;
    public Color ShaderColor;
}

/// <summary>A picture in a text, in the text's space.</summary>
readonly record struct PlacedSprite(Sprite Sprite, Rect Place, bool IsTinted);

/// <summary>
/// Gathers the glyphs of a text into as few pieces as its looks allow. A gradient needs a piece for each line,
/// a bent base line one for each letter.
/// </summary>
sealed class GlyphPieces
{
    readonly List<Segment> segments = [];
    readonly List<GlyphPiece> pieces = [];
    readonly List<PlacedSprite> sprites = [];
    readonly List<ushort> glyphIds = [];
    readonly List<SKPoint> places = [];
    int count;

    /// <summary>Glyphs of one run on one line; without a run it is the line's ellipsis.</summary>
    record struct Segment(int Run, int Line, int Span, int FirstGlyph, int EndGlyph, bool IsUsed = false);

    /// <summary>
    /// Only the first count pieces belong to the present text; those behind them are spares from a
    /// longer one.
    /// </summary>
    public ReadOnlySpan<GlyphPiece> Pieces => CollectionsMarshal.AsSpan(pieces)[..count];

    public ReadOnlySpan<PlacedSprite> Sprites => CollectionsMarshal.AsSpan(sprites);

    /// <summary>What the letters cover at most.</summary>
    public SKRect Bounds { get; private set; }

    public void Set(in PlacedText text)
    {
        FindSegments(text);
        count = 0;
        // Gather marks segments through the same list, so by reference this loop sees which ones
        // an earlier piece has already taken. The list must not grow meanwhile.
        foreach (ref var segment in CollectionsMarshal.AsSpan(segments))
            if (!segment.IsUsed)
                Gather(text, segment);
        PlaceSprites(text);
        Bounds = BoundsOf(text.Lines[0]);
        foreach (ref readonly var line in text.Lines[1..])
            Bounds = SKRect.Union(Bounds, BoundsOf(line));
        if (text.Bend == null)
            return;
        // The bend moves letters out of their lines' bounds, so each adds a box around its lifted
        // foot: at size 40 that is 40 to either side, 48 above and 40 below.
        foreach (var piece in Pieces)
            Bounds = SKRect.Union(Bounds,
                new(piece.Origin.X - piece.Size, piece.Origin.Y - piece.Size * 1.2f, piece.Origin.X + piece.Size, piece.Origin.Y + piece.Size));
    }

    /// <summary>Fills a piece with all segments that look like this one.</summary>
    void Gather(in PlacedText text, Segment first)
    {
        if (count == pieces.Count)
            pieces.Add(new());
        var piece = pieces[count++];
        ref readonly var look = ref text.Text.Spans[first.Span];
        ref readonly var line = ref text.Lines[first.Line];
        bool byLine = text.Style.Gradient != null;
        piece.Size = look.Size.From(text.Size);
        piece.Color = look.Color is { } color ? color : null;
        // With a gradient the origin sits on the line's own baseline, so glyph heights count from
        // there; otherwise all lines share the origin 0, 0.
        piece.Origin = new(0, byLine ? -line.Baseline : 0);
        piece.Angle = 0;
        // A reused piece would otherwise keep the shader of its former text.
        piece.Shader = null;
        var from = piece.Origin;
        if (text.Bend != null)
            from = BendPiece(text, first, piece);
        (piece.Left, piece.Right) = (line.X - from.X, line.X + line.Width - from.X);

        foreach (ref var segment in CollectionsMarshal.AsSpan(segments))
        {
            ref readonly var other = ref text.Text.Spans[segment.Span];
            // Bold and italic don't part pieces, because each segment enters the blob with its own
            // font. With a bend only the segment itself passes, as every letter needs its own
            // angle.
            if (segment.IsUsed || other.Color != look.Color || other.Size != look.Size
                || byLine && segment.Line != first.Line || text.Bend != null && segment != first)
                continue;
            Add(text, segment, piece.Size, from);
            segment.IsUsed = true;
        }
        // Must follow all the Adds: it takes whatever they have gathered on this thread, and the
        // next piece starts empty.
        piece.Blob.Fill();
    }

    /// <summary>Lifts and turns a piece of one letter around the middle of its foot, and gives where that was.</summary>
    static SKPoint BendPiece(in PlacedText text, Segment letter, GlyphPiece piece)
    {
        ref readonly var line = ref text.Lines[letter.Line];
        // An ellipsis has no character to measure, so it turns around the point where it begins.
        float middle = line.EndX;
        if (letter.Run >= 0)
        {
            var place = text.Characters[text.Shaped.Glyphs[letter.FirstGlyph].Character];
            middle = place.X + place.Width / 2;
        }
        // A letter at 30 with width 10 in a box from 0 to 100 asks for the bend at 0.35. The floor
        // of 1 avoids dividing by zero in an empty box.
        var (lift, slope) = text.Bend!((middle - text.Box.X) / Math.Max(1, text.Box.Width));
        piece.Origin = new(middle, -line.Baseline - lift);
        // Negated because y points down here: a rising slope of 1 gives minus a quarter of pi.
        piece.Angle = -MathF.Atan(slope);
        // The unbent foot, which Add subtracts from the glyphs' places, so that lift and angle
        // come from the piece alone.
        return new(middle, -line.Baseline);
    }

    void FindSegments(in PlacedText text)
    {
        segments.Clear();
        var glyphs = text.Shaped.Glyphs;
        var lines = text.Lines;
        // Never set back between runs, which works because runs and glyphs come in the order of
        // the text.
        int line = 0;
        for (int r = 0; r < text.Shaped.Runs.Length; r++)
        {
            var run = text.Shaped.Runs[r];
            for (int glyph = run.FirstGlyph; glyph < run.EndGlyph;)
            {
                while (line < lines.Length && glyphs[glyph].Character >= lines[line].Next)
                    line++;
                if (line == lines.Length)
                    break;
                int first = glyph, character = glyphs[glyph].Character;
                bool isShown = character < lines[line].End;
                // Characters from End up to Next belong to the line but are not shown. With End 5
                // and Next 6, character 5 is skipped without a segment. Under a bend, glyphs of
                // one character stay together.
                int end = !isShown ? lines[line].Next : text.Bend != null ? character + 1 : lines[line].End;
                while (glyph < run.EndGlyph && glyphs[glyph].Character < end)
                    glyph++;
                if (isShown)
                    segments.Add(new(r, line, run.Span, first, glyph));
            }
        }
        for (line = 0; line < lines.Length; line++)
            if (lines[line].Ellipsis != null)
                segments.Add(new(-1, line, segments.Count > 0 ? segments[^1].Span : 0, 0, 0));
    }

    void Add(in PlacedText text, Segment segment, float size, SKPoint from)
    {
        glyphIds.Clear();
        places.Clear();
        ref readonly var line = ref text.Lines[segment.Line];
        ref readonly var look = ref text.Text.Spans[segment.Span];
        // Becomes 0 when the piece's zero point lies on this line's baseline, as with a gradient
        // or a bend.
        float baseline = -line.Baseline - from.Y;
        FontAsset font;
        if (segment.Run < 0)
        {
            font = line.Ellipsis!;
            glyphIds.Add(font.GlyphOf('…'));
            places.Add(new(line.EndX - from.X, baseline));
        }
        else
        {
            var run = text.Shaped.Runs[segment.Run];
            font = run.Font;
            var glyphs = text.Shaped.Glyphs;
            for (int i = segment.FirstGlyph; i < segment.EndGlyph; i++)
            {
                ref readonly var glyph = ref glyphs[i];
                var character = text.Characters[glyph.Character];
                // In scripts that run to the left, the last character that a glyph stands for is the leftmost.
                float x = text.Shaped.Levels[glyph.Character] == 1 ? text.Characters[LastOf(glyphs, i, run)].X : character.X;
                // Centres the glyph in its cell: a width of 20 and an advance of 12 move it by 4.
                if (LineFitter.CellOf(text.Text, text.Style, glyph.Character, look, size) > 0)
                    x += (character.Width - glyph.Advance * size) / 2;
                glyphIds.Add(glyph.Id);
                places.Add(new(x + glyph.X * size - from.X, baseline - glyph.Y * size));
            }
        }
        // The font is only lent until the next call of At, so it is used up at once.
        GlyphBlob.Add(font.At(size, look.Bold, look.Italic), CollectionsMarshal.AsSpan(glyphIds), CollectionsMarshal.AsSpan(places));
    }

    static int LastOf(ReadOnlySpan<Glyph> glyphs, int glyph, in GlyphRun run)
    {
        int next = glyph;
        while (next < run.EndGlyph && glyphs[next].Character == glyphs[glyph].Character)
            next++;
        // If the next glyph stands for character 5, a ligature that begins at 3 ends at 4. The
        // run's last glyph reaches to the run's end instead.
        return (next < run.EndGlyph ? glyphs[next].Character : run.EndCharacter) - 1;
    }

    void PlaceSprites(in PlacedText text)
    {
        sprites.Clear();
        int line = 0;
        foreach (ref readonly var span in text.Text.Spans)
        {
            if (span.Sprite < 0)
                continue;
            // Spans come in text order too, so the line only moves forward.
            while (line < text.Lines.Length && span.Start >= text.Lines[line].Next)
                line++;
            // A picture in the hidden end of a line, or behind the last line, is left out.
            if (line == text.Lines.Length || span.Start >= text.Lines[line].End)
                continue;
            var sprite = text.Text.SpriteAt(span.Sprite);
            float size = span.Size.From(text.Size);
            float left = text.Characters[span.Start].X + sprite.Margin * size, bottom = text.Lines[line].Baseline - sprite.Drop * size;
            sprites.Add(new(sprite.Sprite, new(left, bottom, sprite.Width * size, sprite.Height * size), span.IsTinted));
        }
    }

    // Letters may lean out of their line a little.
    static SKRect BoundsOf(in LineRange line) =>
        new(line.X - line.Size * 0.1f, -line.Baseline - line.Size * 1.1f, line.X + line.Width + line.Size * 0.1f, -line.Baseline + line.Size * 0.4f);
}
