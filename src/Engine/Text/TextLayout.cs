using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine.Text;

/// <summary>A line as it lies in the text's rectangle, y up; its bottom is the top less its height.</summary>
public readonly record struct TextLine(int FirstCharacter, float Top, float Height, float X, float Width);

/// <summary>Where a cursor before this character stands, and how wide the character is.</summary>
public readonly record struct TextCharacter(float X, float Width);

/// <summary>
/// A text in a rectangle. It is worked out when somebody asks or draws, and only as far as something changed;
/// its buffers are used again, so a text may change in every frame.
/// </summary>
public sealed class TextLayout : ICopied
{
    const float Tolerance = 0.05f;

    readonly List<char> source = [];
    readonly RichText rich = new();
    readonly ShapedText shaped = new();
    readonly List<LineRange> ranges = [], trial = [];
    readonly List<TextLine> lines = [];
    readonly List<TextCharacter> characters = [];
    readonly List<int> order = [];
    readonly TextPainter painter = new();
    TextStyle style = new((FontAsset?)null);
    Rect box;
    float size = 48, minSize;
    TextAlignment alignment = TextAlignment.MiddleCenter;
    TextOverflow overflow;
    bool wrap = true, isMarkup = true;
    int shownCharacters = int.MaxValue;
    int version = -1;
    bool isShaped, isPlaced, isPainted;

    /// <summary>Taking a style also takes its size.</summary>
    public TextStyle Style
    {
        get => style;
        set
        {
            if (ReferenceEquals(style, value))
                return;
            if (style.Font != value.Font || style.LetterSpacing != value.LetterSpacing)
                isShaped = false;
            style = value;
            size = value.Size;
            isPlaced = isPainted = false;
        }
    }

    public float Size { get => size; set => SetPlacing(ref size, value); }

    /// <summary>When above 0, the text shrinks down to this size to fit its rectangle.</summary>
    public float MinSize { get => minSize; set => SetPlacing(ref minSize, value); }

    /// <summary>The rectangle that the text is set in; all results are in the same space.</summary>
    public Rect Box { get => box; set => SetPlacing(ref box, value); }

    public TextAlignment Alignment { get => alignment; set => SetPlacing(ref alignment, value); }

    public TextOverflow Overflow { get => overflow; set => SetPlacing(ref overflow, value); }

    public bool Wrap { get => wrap; set => SetPlacing(ref wrap, value); }

    /// <summary>Off for texts that players wrote: tags are then letters like all others.</summary>
    public bool IsMarkup
    {
        get => isMarkup;
        set
        {
            if (isMarkup == value)
                return;
            isMarkup = value;
            version = -1;
        }
    }

    /// <summary>Only that many characters are drawn, as if somebody were still typing. The places of all stay.</summary>
    public int ShownCharacters
    {
        get => shownCharacters;
        set
        {
            if (shownCharacters == value)
                return;
            shownCharacters = value;
            isPainted = false;
        }
    }

    /// <summary>The text as it was set.</summary>
    public ReadOnlySpan<char> Source => CollectionsMarshal.AsSpan(source);

    /// <summary>The text without its markup.</summary>
    public ReadOnlySpan<char> Characters
    {
        get
        {
            Shape();
            return rich.Characters;
        }
    }

    public ReadOnlySpan<TextLine> Lines
    {
        get
        {
            Place();
            return CollectionsMarshal.AsSpan(lines);
        }
    }

    /// <summary>The places of all characters, and of the end of the text as one more.</summary>
    public ReadOnlySpan<TextCharacter> Places
    {
        get
        {
            Place();
            return CollectionsMarshal.AsSpan(characters);
        }
    }

    /// <summary>How many characters from the start on the rectangle had room for.</summary>
    public int FittingCharacters
    {
        get
        {
            Place();
            return ranges[^1].End;
        }
    }

    /// <summary>The size that the text was shrunk to, if at all.</summary>
    public float FittedSize { get; private set; }

    public void SetText(ReadOnlySpan<char> text)
    {
        if (version >= 0 && text.SequenceEqual(Source))
            return;
        source.Clear();
        source.AddRange(text);
        version = -1;
    }

    /// <summary>The room that the text wants at its full size when it may be this wide.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Shape();
        return rich.Characters.IsEmpty ? Vector2.Zero : Break(size, width, trial).Size;
    }

    /// <summary>The name of the link at a point; none beside links.</summary>
    public string? LinkAt(Vector2 point)
    {
        Place();
        for (int i = 0; i < lines.Count; i++)
        {
            if (point.Y > lines[i].Top || point.Y <= lines[i].Top - lines[i].Height)
                continue;
            for (int c = ranges[i].Start; c < ranges[i].End; c++)
                if (point.X >= characters[c].X && point.X < characters[c].X + characters[c].Width)
                    return rich.Spans[SpanAt(c, 0)].Link is var link and >= 0 ? rich.LinkAt(link) : null;
        }
        return null;
    }

    /// <summary>Draws the text; y goes down on the canvas, from the same origin.</summary>
    /// <param name="color">Multiplied with the style's colour; markup overrules it.</param>
    /// <param name="tint">Multiplied with everything.</param>
    public void Draw(SKCanvas canvas, Color color, Color tint)
    {
        Place();
        if (!isPainted && style.Font != null)
            painter.Prepare(style, FittedSize, rich, shaped, CollectionsMarshal.AsSpan(ranges), CollectionsMarshal.AsSpan(characters), shownCharacters);
        isPainted = true;
        painter.Draw(canvas, style, style.Color * color, tint);
    }

    /// <summary>The same text and settings for another owner.</summary>
    public object Copy()
    {
        var copy = new TextLayout
        {
            Style = style, Size = size, MinSize = minSize, Box = box, Alignment = alignment, Overflow = overflow,
            Wrap = wrap, IsMarkup = isMarkup, ShownCharacters = shownCharacters,
        };
        copy.source.AddRange(source);
        return copy;
    }

    void SetPlacing<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isPlaced = false;
    }

    void Shape()
    {
        if (version != TextSources.Version)
        {
            version = TextSources.Version;
            rich.Set(Source, isMarkup);
            isShaped = false;
        }
        if (isShaped)
            return;
        isShaped = true;
        isPlaced = false;
        if (style.Font != null)
            shaped.Set(rich, style.Font, style.LetterSpacing == 0);
    }

    void Place()
    {
        Shape();
        if (isPlaced)
            return;
        isPlaced = true;
        isPainted = false;
        FittedSize = FitSize();
        float height = Break(FittedSize, box.Width, ranges).Size.Y;
        if (overflow != TextOverflow.Show)
            height = CutToBox(height);

        lines.Clear();
        characters.Clear();
        float top = box.Top - (box.Height - height) * ((int)alignment / 3) / 2;
        foreach (ref var range in CollectionsMarshal.AsSpan(ranges))
        {
            float share = rich.Spans[SpanAt(range.Start, 0)].Align ?? (int)alignment % 3 / 2f;
            float x = box.X + (box.Width - range.Width) * share;
            float high = HeightOf(range.Size);
            range.Baseline = top - (high - (Ascent + Descent) * range.Size) / 2 - Ascent * range.Size;
            lines.Add(new(range.Start, top, high, x, range.Width));
            range.EndX = PlaceCharacters(range, x);
            top -= high;
        }
        // What was cut off lies at the end of what is left.
        var end = new TextCharacter(ranges[^1].EndX, 0);
        while (characters.Count <= rich.Characters.Length)
            characters.Add(end);
    }

    float PlaceCharacters(in LineRange range, float x)
    {
        int span = 0;
        if (!shaped.HasRightToLeft)
        {
            for (int i = range.Start; i < range.Next; i++)
            {
                float width = i < range.End ? WidthOf(i, FittedSize, ref span) : 0;
                characters.Add(new(x, width));
                x += width;
            }
            return x;
        }

        // Stretches that run to the left are turned round, then the numbers in them turned back.
        CollectionsMarshal.SetCount(order, range.End - range.Start);
        var visual = CollectionsMarshal.AsSpan(order);
        for (int i = 0; i < visual.Length; i++)
            visual[i] = range.Start + i;
        for (int level = 1; level <= 2; level++)
            for (int i = 0; i < visual.Length; i++)
            {
                int from = i;
                while (i < visual.Length && shaped.Levels[visual[i]] >= level)
                    i++;
                visual[from..i].Reverse();
            }
        CollectionsMarshal.SetCount(characters, range.Next);
        foreach (int i in visual)
        {
            float width = WidthOf(i, FittedSize, ref span);
            characters[i] = new(x, width);
            x += width;
        }
        for (int i = range.End; i < range.Next; i++)
            characters[i] = new(x, 0);
        return x;
    }

    float FitSize()
    {
        if (minSize <= 0 || minSize >= size || Fits(size))
            return size;
        int low = (int)MathF.Ceiling(minSize), high = (int)MathF.Ceiling(size);
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (Fits(middle))
                low = middle;
            else
                high = middle;
        }
        return low;
    }

    bool Fits(float size)
    {
        var (room, isWhole) = Break(size, box.Width, trial);
        return isWhole && room.X <= box.Width + Tolerance && room.Y <= box.Height + Tolerance;
    }

    /// <summary>Finds the lines for a size and width. Not whole means that a word had to be broken.</summary>
    (Vector2 Size, bool IsWhole) Break(float size, float width, List<LineRange> into)
    {
        into.Clear();
        var text = rich.Characters;
        float limit = wrap ? width + Tolerance : float.PositiveInfinity;
        var total = Vector2.Zero;
        bool isWhole = true;
        int span = 0;
        for (int start = 0; ;)
        {
            var line = new LineRange { Start = start, Size = SizeAt(start, size, ref span) };
            var lastStop = line;
            float pen = 0;
            int i = start;
            for (; i < text.Length && text[i] != '\n'; i++)
            {
                if (i > start && LineBreaks.IsAllowed(text, i))
                    lastStop = line with { End = i };
                float wide = WidthOf(i, size, ref span);
                bool isSpace = LineBreaks.IsSpace(text[i]);
                if (i > start && wide > 0 && !isSpace && pen + wide > limit)
                    break;
                pen += wide;
                if (!isSpace)
                    line.Width = pen - style.LetterSpacing * size;
                line.Size = Math.Max(line.Size, SizeAt(i, size, ref span));
            }
            bool isFull = i < text.Length && text[i] != '\n';
            line.End = i;
            if (isFull && lastStop.End > start)
                line = lastStop;
            else if (isFull)
                isWhole = false;
            line.Next = !isFull && i < text.Length ? i + 1 : line.End;
            into.Add(line);
            total = new(Math.Max(total.X, line.Width), total.Y + HeightOf(line.Size));
            if (!isFull && i == text.Length)
                return (total, isWhole);
            start = line.Next;
        }
    }

    float CutToBox(float height)
    {
        int all = ranges.Count;
        while (ranges.Count > 1 && height > box.Height + Tolerance)
        {
            height -= HeightOf(ranges[^1].Size);
            ranges.RemoveAt(ranges.Count - 1);
        }
        for (int i = 0; i < ranges.Count; i++)
        {
            bool isLast = i == ranges.Count - 1 && ranges.Count < all;
            if (ranges[i].Width > box.Width + Tolerance || isLast && overflow == TextOverflow.Ellipsis)
                CutLine(ref CollectionsMarshal.AsSpan(ranges)[i]);
        }
        return height;
    }

    void CutLine(ref LineRange line)
    {
        float dots = 0;
        if (overflow == TextOverflow.Ellipsis && style.Font?.Find('…') is { } font)
            (line.Ellipsis, dots) = (font, font.AdvanceOf(font.GlyphOf('…')) * FittedSize);
        int span = 0;
        float pen = 0;
        int end = line.Start;
        for (; end < line.End; end++)
        {
            float wide = WidthOf(end, FittedSize, ref span);
            if (pen + wide > box.Width - dots + Tolerance)
                break;
            pen += wide;
        }
        line.End = end;
        line.Width = pen + dots;
    }

    float WidthOf(int character, float size, ref int span)
    {
        span = SpanAt(character, span);
        ref readonly var look = ref rich.Spans[span];
        float own = look.Size.From(size);
        float advance = style.Font == null ? 0 : shaped.Advances[character];
        if (!look.Cell.IsNone && look.Sprite < 0)
            return look.Cell.From(own);
        return advance == 0 ? 0 : (advance + style.LetterSpacing) * own;
    }

    float SizeAt(int character, float size, ref int span)
    {
        span = SpanAt(character, span);
        return rich.Spans[span].Size.From(size);
    }

    int SpanAt(int character, int near)
    {
        var spans = rich.Spans;
        while (near > 0 && spans[near].Start > character)
            near--;
        while (near + 1 < spans.Length && spans[near + 1].Start <= character)
            near++;
        return near;
    }

    float Ascent => style.Font?.Ascent ?? 1;

    float Descent => style.Font?.Descent ?? 0;

    float HeightOf(float size) => (Ascent + Descent) * size * style.LineSpacing;
}

/// <summary>The characters of a line: those drawn end at <see cref="End"/>, the next line starts at <see cref="Next"/>.</summary>
struct LineRange
{
    public int Start, End, Next;
    public float Width, Size, Baseline, EndX;

    /// <summary>The font that ends the line with "…".</summary>
    public FontAsset? Ellipsis;
}
