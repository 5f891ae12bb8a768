/*
 * Splits a text with tags into the characters that are read and the spans that say how they look.
 * Set walks the source once and hands each possible tag to ReadTag, which passes it to Open or
 * Close; both write their result through Continue, which starts a span at the current end of the
 * characters. A span names its link or picture by an index into lists that are filled along the
 * way. Sizes stay as TextLength until a reader such as LineFitter works them out from a font size.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Orvane.Engine.Text;

/// <summary>
/// A text as it is read, apart from what its markup says about it. Markup is looked at once; tags that mean
/// nothing here stay in the text. The object is filled again for each new text and keeps its room.
/// </summary>
public sealed class RichText
{
    /// <summary>Stands in the text where a picture is.</summary>
    public const char SpriteCharacter = '\uFFFC';

    /// <summary>
    /// The closing bracket must be among this many characters after the opening one, or the tag
    /// stays in the text.
    /// </summary>
    const int LongestTag = 128;

    readonly List<char> characters = [];
    readonly List<TextSpan> spans = [];
    readonly List<string> links = [];
    readonly List<InlineSprite> sprites = [];
    /// <summary>
    /// Tags still open, each with the span from before it, so that Close can bring back the one
    /// property that the tag changed.
    /// </summary>
    readonly List<(Tag Tag, TextSpan Before)> open = [];

    enum Tag { Color, Size, Bold, Italic, Monospace, Align, Link }

    public ReadOnlySpan<char> Characters => CollectionsMarshal.AsSpan(characters);

    /// <summary>Stretches of one look, in order; each reaches to the next one's start.</summary>
    internal ReadOnlySpan<TextSpan> Spans => CollectionsMarshal.AsSpan(spans);

    /// <summary>
    /// Takes the Link of a span, which must not be -1.
    /// </summary>
    internal string LinkAt(int link) => links[link];

    internal InlineSprite SpriteAt(int sprite) => sprites[sprite];

    /// <param name="isMarkup">False for what players wrote: it is shown to the letter.</param>
    public void Set(ReadOnlySpan<char> source, bool isMarkup)
    {
        characters.Clear();
        spans.Clear();
        links.Clear();
        sprites.Clear();
        open.Clear();
        // Open, Continue and AddSprite read the last span, so there has to be one before the first
        // character, even for an empty text.
        spans.Add(new());
        for (int i = 0; i < source.Length; i++)
        {
            // The length counts from after the '<' and includes the '>'. In "<b>x" it is 2, so i
            // lands on the '>' and the loop steps on to the x.
            if (isMarkup && source[i] == '<' && ReadTag(source[(i + 1)..]) is var length and > 0)
                i += length;
            else
                characters.Add(source[i]);
        }
    }

    /// <summary>Acts on the tag at the start of the text and gives its length; 0 when it is none.</summary>
    int ReadTag(ReadOnlySpan<char> text)
    {
        int end = text[..Math.Min(text.Length, LongestTag)].IndexOfAny('>', '<');
        // A second '<' before any '>' means that the first was only a character: in "a < b <i>" it
        // stays, and <i> is still read. "<>" is no tag either, so the body is never empty.
        if (end <= 0 || text[end] == '<')
            return 0;
        var body = text[..end];
        bool done = body[0] == '/' ? Close(body[1..]) : Open(body);
        return done ? end + 1 : 0;
    }

    bool Open(ReadOnlySpan<char> tag)
    {
        // Lets <br/> work like <br>.
        if (tag[^1] == '/')
            tag = tag[..^1];
        int nameEnd = tag.IndexOfAny('=', ' ');
        var name = nameEnd < 0 ? tag : tag[..nameEnd];
        // Only '=' right after the name gives the tag a value; after a space come attributes.
        var value = nameEnd < 0 || tag[nameEnd] == ' ' ? default : ValueAt(tag[(nameEnd + 1)..]);
        var next = spans[^1];
        switch (name)
        {
            case "color":
                if (!TryColor(value, out var color))
                    return false;
                return Change(Tag.Color, next with { Color = color });
            case "size":
                if (!TextLength.TryParse(value, true, out var size))
                    return false;
                return Change(Tag.Size, next with { Size = size });
            case "mspace":
                if (!TextLength.TryParse(value, false, out var cell))
                    return false;
                return Change(Tag.Monospace, next with { Cell = cell });
            case "align":
                if (AlignmentOf(value) is not { } alignment)
                    return false;
                return Change(Tag.Align, next with { Align = alignment });
            // With a value, as in <b=1>, the tag falls through to the default and stays in the
            // text.
            case "b" when value.IsEmpty:
                return Change(Tag.Bold, next with { Bold = true });
            case "i" when value.IsEmpty:
                return Change(Tag.Italic, next with { Italic = true });
            case "link" when !value.IsEmpty:
                // Each opening tag gets an entry of its own, so two links of the same name keep
                // different indices.
                links.Add(value.ToString());
                return Change(Tag.Link, next with { Link = links.Count - 1 });
            case "br" when value.IsEmpty:
                characters.Add('\n');
                return true;
            case "sprite":
                // The slice keeps the space before the first attribute, because Attribute looks
                // for names with a space in front.
                return AddSprite(tag[(nameEnd < 0 ? tag.Length : nameEnd)..], value);
            default:
                return false;
        }
    }

    bool Close(ReadOnlySpan<char> name)
    {
        Tag? tag = name switch
        {
            "color" => Tag.Color,
            "size" => Tag.Size,
            "b" => Tag.Bold,
            "i" => Tag.Italic,
            "mspace" => Tag.Monospace,
            "align" => Tag.Align,
            "link" => Tag.Link,
            _ => null,
        };
        if (tag == null)
            return false;
        int at = open.Count - 1;
        // Looks for the latest tag of this kind, not the latest of all, so tags may overlap.
        while (at >= 0 && open[at].Tag != tag)
            at--;
        // A closing tag that has nothing to close is still taken out of the text.
        if (at < 0)
            return true;
        var before = open[at].Before;
        open.RemoveAt(at);
        var next = spans[^1];
        // Only the closed tag's own property goes back; the rest comes from the current span. In
        // "<color=#ff0000><b>x</color>y</b>" the y loses the red but stays bold.
        Continue(tag switch
        {
            Tag.Color => next with { Color = before.Color },
            Tag.Size => next with { Size = before.Size },
            Tag.Bold => next with { Bold = before.Bold },
            Tag.Italic => next with { Italic = before.Italic },
            Tag.Monospace => next with { Cell = before.Cell },
            Tag.Align => next with { Align = before.Align },
            _ => next with { Link = before.Link },
        });
        return true;
    }

    bool Change(Tag tag, TextSpan next)
    {
        // Has to come before Continue, which may overwrite the last span.
        open.Add((tag, spans[^1]));
        Continue(next);
        return true;
    }

    void Continue(TextSpan next)
    {
        next.Start = characters.Count;
        // Tags in a row with no character between them share one span, so starts strictly rise.
        // The last span may still start at the very end and hold no characters.
        if (spans[^1].Start == next.Start)
            spans[^1] = next;
        else
            spans.Add(next);
    }

    // A picture that isn't there, perhaps not yet, leaves no trace: players should never see the tag.
    bool AddSprite(ReadOnlySpan<char> attributes, ReadOnlySpan<char> sheet)
    {
        var name = Attribute(attributes, " name=");
        // Without a name the tag stays in the text, unlike one whose picture isn't found.
        if (name.IsEmpty)
            return false;
        if (!TextSources.TryFind(sheet, name, out var sprite))
            return true;
        sprites.Add(sprite);
        var before = spans[^1];
        // The picture gets a span for its one character, with size and link taken from the text
        // around it; the second Continue then goes back to the look from before.
        Continue(before with { Sprite = sprites.Count - 1, IsTinted = !sprite.HasOwnColors && Attribute(attributes, " tint=") is "1" });
        characters.Add(SpriteCharacter);
        Continue(before);
        return true;
    }

    static ReadOnlySpan<char> Attribute(ReadOnlySpan<char> attributes, ReadOnlySpan<char> name)
    {
        int at = attributes.IndexOf(name);
        return at < 0 ? default : ValueAt(attributes[(at + name.Length)..]);
    }

    static ReadOnlySpan<char> ValueAt(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty)
            return text;
        bool isQuoted = text[0] is '"' or '\'';
        // For a quoted value this is the place of the closing quote, or 0 when it is missing, and
        // then the whole rest is given. From "a b" in quotes, 4 is the end and a b the result.
        int end = isQuoted ? text[1..].IndexOf(text[0]) + 1 : text.IndexOf(' ');
        return end <= 0 ? text : text[(isQuoted ? 1 : 0)..end];
    }

    static bool TryColor(ReadOnlySpan<char> text, out Color32 color)
    {
        color = default;
        if (text is not ['#', .. var digits] || digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, null, out uint value))
            return false;
        // Six digits get full alpha: #ff8000 becomes 0xFF8000FF, which is split into 255, 128, 0
        // and 255.
        if (digits.Length == 6)
            value = value << 8 | 255;
        color = new((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    static float? AlignmentOf(ReadOnlySpan<char> name) => name switch
    {
        "left" => 0,
        "center" => 0.5f,
        "right" => 1,
        _ => null,
    };
}

/// <summary>What markup says about the characters from <see cref="Start"/> on.</summary>
record struct TextSpan()
{
    public int Start;
    /// <summary>
    /// Null as long as no markup sets a colour.
    /// </summary>
    public Color32? Color;
    public TextLength Size, Cell;
    public bool Bold, Italic, IsTinted;
    public float? Align;
    /// <summary>
    /// -1 means none. Spans have to be made with new(), since default would leave 0, the index of a
    /// real entry.
    /// </summary>
    public int Link = -1, Sprite = -1;
}

/// <summary>A length as it is written in markup, to be worked out from a font size.</summary>
readonly record struct TextLength(TextLength.Kind Unit, float Value)
{
    /// <summary>
    /// None comes first, so that a default length is one that wasn't given.
    /// </summary>
    public enum Kind { None, Absolute, Difference, Share }

    public bool IsNone => Unit == Kind.None;

    /// <summary>
    /// For a font size of 20, "+4" gives 24, "150%" gives 30, and "-30" stops at 1. A length that
    /// wasn't given leaves the size as it is.
    /// </summary>
    public float From(float size) => Unit switch
    {
        Kind.Absolute => Value,
        Kind.Difference => Math.Max(1, size + Value),
        Kind.Share => size * Value,
        _ => size,
    };

    /// <param name="signed">Whether a sign makes it a difference.</param>
    public static bool TryParse(ReadOnlySpan<char> text, bool signed, out TextLength length)
    {
        length = default;
        var unit = Kind.Absolute;
        float scale = 1;
        // Trims any mix of these characters, so that a wrong ending such as "pxem" lands in the
        // suffix and is refused below.
        int digits = text.TrimEnd("%empx").Length;
        var suffix = text[digits..];
        text = text[..digits];
        if (suffix is "%" or "em")
            (unit, scale) = (Kind.Share, suffix is "%" ? 0.01f : 1);
        else if (suffix is not ("" or "px"))
            return false;
        else if (signed && text is ['+' or '-', ..])
            unit = Kind.Difference;
        // The number keeps its sign, and its decimal point doesn't depend on the player's culture.
        // An empty text fails here.
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value))
            return false;
        length = new(unit, value * scale);
        return true;
    }
}
