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
    readonly List<char> source = [];
    readonly RichText rich = new();
    readonly ShapedText shaped = new();
    readonly List<LineRange> ranges = [], trial = [];
    readonly List<TextLine> lines = [];
    readonly List<TextCharacter> characters = [];
    readonly TextPainter painter = new();
    readonly LineFitter fitter;
    Rect box;
    float size = 48, minSize, fittedSize;
    TextAlignment alignment = TextAlignment.MiddleCenter;
    TextOverflow overflow;
    bool isMarkup = true;
    Func<float, (float Lift, float Slope)>? bend;
    int version = -1;
    bool isShaped, isPlaced, isPainted;

    public TextLayout() => fitter = new(rich, shaped);

    /// <summary>A style of another size than the last one also sets <see cref="Size"/>.</summary>
    public TextStyle Style
    {
        get => fitter.Style;
        set
        {
            var old = fitter.Style;
            if (ReferenceEquals(old, value))
                return;
            if (old.Font != value.Font || old.LetterSpacing != value.LetterSpacing)
                isShaped = false;
            fitter.Style = value;
            if (old.Size != value.Size)
                size = value.Size;
            isPlaced = false;
        }
    }

    public float Size { get => size; set => SetPlacing(ref size, value); }

    /// <summary>When above 0, the text shrinks down to this size to fit its rectangle.</summary>
    public float MinSize { get => minSize; set => SetPlacing(ref minSize, value); }

    /// <summary>The rectangle that the text is set in; all results are in the same space.</summary>
    public Rect Box { get => box; set => SetPlacing(ref box, value); }

    public TextAlignment Alignment { get => alignment; set => SetPlacing(ref alignment, value); }

    public TextOverflow Overflow { get => overflow; set => SetPlacing(ref overflow, value); }

    public bool Wrap
    {
        get => fitter.Wrap;
        set
        {
            if (fitter.Wrap == value)
                return;
            fitter.Wrap = value;
            isPlaced = false;
        }
    }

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

    /// <summary>Bends the base line: tells for a share of the rectangle's width how far letters are lifted there, and how steeply the line climbs.</summary>
    public Func<float, (float Lift, float Slope)>? Bend
    {
        get => bend;
        set
        {
            bend = value;
            isPainted = false;
        }
    }

    /// <summary>Whether it would look as it was drawn last.</summary>
    internal bool IsPainted => isPainted && isPlaced && isShaped && version == TextSources.Version && !painter.IsSoft;

    /// <summary>How often it has come to look different.</summary>
    internal int Paintings { get; private set; }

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
    public float FittedSize
    {
        get
        {
            Place();
            return fittedSize;
        }
    }

    /// <summary>Gives whether that is another text than before.</summary>
    public bool SetText(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(Source))
            return false;
        source.Clear();
        source.AddRange(text);
        version = -1;
        return true;
    }

    /// <summary>The room that the text wants at its full size when it may be this wide.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Shape();
        return rich.Characters.IsEmpty ? Vector2.Zero : fitter.Break(size, width, trial).Size;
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
                    return rich.Spans[fitter.SpanAt(c)].Link is var link and >= 0 ? rich.LinkAt(link) : null;
        }
        return null;
    }

    /// <summary>Draws the letters; y goes down on the canvas, from the same origin. Pictures are left to the owner.</summary>
    /// <param name="color">Of letters that markup doesn't colour.</param>
    /// <param name="tint">Multiplied with everything.</param>
    public void Draw(SKCanvas canvas, Color color, Color tint)
    {
        Place();
        if (!isPainted && Style.Font != null)
            painter.Set(new()
            {
                Style = Style, Size = fittedSize, Text = rich, Shaped = shaped, Box = box, Bend = bend,
                Lines = CollectionsMarshal.AsSpan(ranges), Characters = CollectionsMarshal.AsSpan(characters),
            });
        Paintings += isPainted ? 0 : 1;
        isPainted = true;
        painter.Draw(canvas, Style, color, tint);
    }

    /// <summary>The pictures among the letters that were drawn last.</summary>
    internal ReadOnlySpan<PlacedSprite> Sprites => painter.Sprites;

    /// <summary>The same text and settings for another owner.</summary>
    public object Copy()
    {
        var copy = new TextLayout
        {
            Style = Style, Size = size, MinSize = minSize, Box = box, Alignment = alignment, Overflow = overflow,
            Wrap = Wrap, IsMarkup = isMarkup, Bend = bend,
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
        if (Style.Font != null)
            shaped.Set(rich, Style.Font, Style.LetterSpacing == 0);
    }

    void Place()
    {
        Shape();
        if (isPlaced)
            return;
        isPlaced = true;
        isPainted = false;
        fittedSize = FitSize();
        float height = fitter.Break(fittedSize, box.Width, ranges).Size.Y;
        if (overflow != TextOverflow.Show)
            height = fitter.Cut(ranges, box.Size, height, fittedSize, overflow == TextOverflow.Ellipsis);

        lines.Clear();
        characters.Clear();
        float top = box.Top - (box.Height - height) * ((int)alignment / 3) / 2;
        foreach (ref var range in CollectionsMarshal.AsSpan(ranges))
        {
            float share = rich.Spans[fitter.SpanAt(range.Start)].Align ?? (int)alignment % 3 / 2f;
            float x = box.X + (box.Width - range.Width) * share;
            float high = fitter.HeightOf(range);
            range.Baseline = top - (high - (fitter.Ascent + fitter.Descent) * range.Size) / 2 - fitter.Ascent * range.Size;
            lines.Add(new(range.Start, top, high, x, range.Width));
            range.X = x;
            range.EndX = fitter.PlaceCharacters(range, fittedSize, characters);
            top -= high;
        }
        // What was cut off lies at the end of what is left.
        var end = new TextCharacter(ranges[^1].EndX, 0);
        while (characters.Count <= rich.Characters.Length)
            characters.Add(end);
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
        var (room, isWhole) = fitter.Break(size, box.Width, trial);
        return isWhole && room.X <= box.Width + LineFitter.Tolerance && room.Y <= box.Height + LineFitter.Tolerance;
    }
}
