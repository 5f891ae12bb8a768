using System.Numerics;
using System.Runtime.InteropServices;

namespace Orvane.Engine.Text;

/// <summary>The characters of a line: those drawn end at <see cref="End"/>, the next line starts at <see cref="Next"/>.</summary>
struct LineRange
{
    public int Start, End, Next;
    public float X, EndX, Width, Size, Baseline;

    /// <summary>The font that ends the line with "…".</summary>
    public FontAsset? Ellipsis;
}

/// <summary>Finds out which characters go on which line, for any size and width, and what is cut when room is short.</summary>
sealed class LineFitter(RichText text, ShapedText shaped)
{
    /// <summary>Sums of widths are never quite exact; a rectangle as wide as its text must hold it.</summary>
    public const float Tolerance = 0.05f;

    readonly List<int> order = [];

    public TextStyle Style { get; set; } = new((FontAsset?)null);

    public bool Wrap { get; set; } = true;

    public float Ascent => Style.Font?.Ascent ?? 1;

    public float Descent => Style.Font?.Descent ?? 0;

    public float HeightOf(in LineRange line) => (Ascent + Descent) * line.Size * Style.LineSpacing;

    /// <summary>Fills the list with lines. Not whole means that a word had to be broken.</summary>
    public (Vector2 Size, bool IsWhole) Break(float size, float width, List<LineRange> into)
    {
        into.Clear();
        float limit = Wrap ? width + Tolerance : float.PositiveInfinity;
        var total = Vector2.Zero;
        bool isWhole = true;
        for (int start = 0; ;)
        {
            var line = NextLine(start, size, limit, ref isWhole, out bool isLast);
            into.Add(line);
            total = new(Math.Max(total.X, line.Width), total.Y + HeightOf(line));
            if (isLast)
                return (total, isWhole);
            start = line.Next;
        }
    }

    /// <summary>Leaves out lines and characters that the rectangle has no room for, and gives the new height.</summary>
    public float Cut(List<LineRange> lines, Vector2 room, float height, float size, bool withEllipsis)
    {
        int all = lines.Count;
        while (lines.Count > 1 && height > room.Y + Tolerance)
        {
            height -= HeightOf(lines[^1]);
            lines.RemoveAt(lines.Count - 1);
        }
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
            if (line.Width > room.X + Tolerance)
                CutLine(ref line, room.X, size, withEllipsis);
        if (lines.Count < all && withEllipsis)
            CutLine(ref CollectionsMarshal.AsSpan(lines)[^1], room.X, size, true);
        return height;
    }

    /// <summary>How far a character takes the pen.</summary>
    /// <param name="span">A stretch of markup near the character; becomes the one it is in.</param>
    public float WidthOf(int character, float size, ref int span)
    {
        span = SpanAt(character, span);
        ref readonly var look = ref text.Spans[span];
        float own = look.Size.From(size);
        if (CellOf(text, Style, character, look, own) is var cell and > 0)
            return cell;
        float advance = Style.Font == null ? 0 : shaped.Advances[character];
        return advance == 0 ? 0 : (advance + Style.LetterSpacing) * own;
    }

    /// <summary>The width of the cell that a character stands in the middle of; 0 when it takes its own.</summary>
    public static float CellOf(RichText text, TextStyle style, int character, in TextSpan look, float size)
    {
        if (look.Sprite >= 0)
            return 0;
        if (!look.Cell.IsNone)
            return look.Cell.From(size);
        return style.DigitWidth > 0 && char.IsAsciiDigit(text.Characters[character]) ? style.DigitWidth * size : 0;
    }

    public int SpanAt(int character, int near = 0)
    {
        var spans = text.Spans;
        while (near > 0 && spans[near].Start > character)
            near--;
        while (near + 1 < spans.Length && spans[near + 1].Start <= character)
            near++;
        return near;
    }

    /// <summary>Adds the places of a line's characters and gives the line's end.</summary>
    public float PlaceCharacters(in LineRange range, float size, List<TextCharacter> characters)
    {
        float x = range.X;
        int span = 0;
        if (!shaped.HasRightToLeft)
        {
            for (int i = range.Start; i < range.Next; i++)
            {
                float width = i < range.End ? WidthOf(i, size, ref span) : 0;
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
            float width = WidthOf(i, size, ref span);
            characters[i] = new(x, width);
            x += width;
        }
        for (int i = range.End; i < range.Next; i++)
            characters[i] = new(x, 0);
        return x;
    }

    LineRange NextLine(int start, float size, float limit, ref bool isWhole, out bool isLast)
    {
        var characters = text.Characters;
        int span = SpanAt(start);
        var line = new LineRange { Start = start, Size = text.Spans[span].Size.From(size) };
        var lastStop = line;
        float pen = 0;
        int i = start;
        for (; i < characters.Length && characters[i] != '\n'; i++)
        {
            if (i > start && LineBreaks.IsAllowed(characters, i))
                lastStop = line with { End = i };
            float wide = WidthOf(i, size, ref span), own = text.Spans[span].Size.From(size);
            bool isSpace = LineBreaks.IsSpace(characters[i]);
            if (i > start && wide > 0 && !isSpace && pen + wide - Style.LetterSpacing * own > limit)
            {
                isLast = false;
                if (lastStop.End > start)
                    return lastStop with { Next = lastStop.End };
                isWhole = false;
                return line with { End = i, Next = i };
            }
            pen += wide;
            if (!isSpace)
                line.Width = pen - Style.LetterSpacing * own;
            line.Size = Math.Max(line.Size, own);
        }
        isLast = i == characters.Length;
        return line with { End = i, Next = isLast ? i : i + 1 };
    }

    void CutLine(ref LineRange line, float room, float size, bool withEllipsis)
    {
        float dots = 0;
        if (withEllipsis && Style.Font?.Find('…') is { } font)
            (line.Ellipsis, dots) = (font, font.AdvanceOf(font.GlyphOf('…')) * size);
        int span = 0;
        float pen = 0;
        int end = line.Start;
        for (; end < line.End; end++)
        {
            float wide = WidthOf(end, size, ref span);
            if (pen + wide > room - dots + Tolerance)
                break;
            pen += wide;
        }
        line.End = end;
        line.Width = pen + dots;
    }
}
