/*
 * Turns the characters and spans of a RichText into glyph runs, and gives each character an
 * advance and a direction level. Set finds the levels first, because Shape splits each span
 * wherever font or level changes and AddRun takes the direction from them. AddRun then lets the
 * font append its glyphs and shares their advances out among the characters. LineFitter reads
 * advances and levels to break lines and to place characters.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Orvane.Engine.Text;

/// <summary>A stretch of glyphs from one font in one look and direction.</summary>
readonly record struct GlyphRun(FontAsset Font, int Span, int FirstGlyph, int EndGlyph, int EndCharacter);

/// <summary>
/// A text turned into glyphs. Measures are shares of the font size, so that one shaping serves every size.
/// </summary>
sealed class ShapedText
{
    /// <summary>
    /// Glyphs of all runs, one after another; a run marks its part by first and end index.
    /// </summary>
    readonly List<Glyph> glyphs = [];
    readonly List<GlyphRun> runs = [];
    readonly List<float> advances = [];
    readonly List<byte> levels = [];

    public ReadOnlySpan<Glyph> Glyphs => CollectionsMarshal.AsSpan(glyphs);

    public ReadOnlySpan<GlyphRun> Runs => CollectionsMarshal.AsSpan(runs);

    /// <summary>How far each character takes the pen.</summary>
    public ReadOnlySpan<float> Advances => CollectionsMarshal.AsSpan(advances);

    /// <summary>0 for characters that run to the right, 1 to the left, 2 for numbers among the latter.</summary>
    public ReadOnlySpan<byte> Levels => CollectionsMarshal.AsSpan(levels);

    /// <summary>
    /// While false, all levels are 0 and LineFitter places characters without reordering them.
    /// </summary>
    public bool HasRightToLeft { get; private set; }

    public void Set(RichText text, FontAsset font, bool ligatures)
    {
        glyphs.Clear();
        runs.Clear();
        var characters = text.Characters;
        CollectionsMarshal.SetCount(advances, characters.Length);
        // The list keeps old numbers when it is resized. Characters that get no glyphs, such as
        // line ends, rely on the 0.
        CollectionsMarshal.AsSpan(advances).Clear();
        FindLevels(characters);
        var spans = text.Spans;
        for (int i = 0; i < spans.Length; i++)
        {
            int end = i + 1 < spans.Length ? spans[i + 1].Start : characters.Length;
            // A picture's span holds just its one character, which takes its advance from the
            // picture and gets no glyph.
            if (spans[i].Sprite >= 0)
                advances[spans[i].Start] = text.SpriteAt(spans[i].Sprite).Advance;
            else
                Shape(characters, spans[i].Start, end, i, font, ligatures && spans[i].Cell.IsNone);
        }
    }

    void Shape(ReadOnlySpan<char> text, int start, int end, int span, FontAsset font, bool ligatures)
    {
        FontAsset? current = null;
        for (int at = start; at < end;)
        {
            // Reads a surrogate pair as one character, so that a run never splits it.
            Rune.DecodeFromUtf16(text[at..end], out var character, out int length);
            var found = FontOf(character, current, font);
            if (at > start && (found != current || levels[at] != levels[at - 1]))
            {
                AddRun(text, start, at, span, current, ligatures);
                start = at;
            }
            current = found;
            at += length;
        }
        AddRun(text, start, end, span, current, ligatures);
    }

    /// <summary>None for what isn't drawn: line ends, and pictures that players typed and no font has.</summary>
    static FontAsset? FontOf(Rune character, FontAsset? current, FontAsset font)
    {
        if (character.Value < ' ')
            return null;
        // Spaces and joined marks stay in the font of the character before them, so that they
        // don't split its run.
        if (current != null && (character.Value == ' ' || IsJoined(character.Value)) && current.Has(' '))
            return current;
        // When no font is found, emoji and joined marks are left out, while other characters go to
        // the main font all the same.
        return font.Find(character.Value) ?? (character.Value >= 0x1F000 || IsJoined(character.Value) ? null : font);
    }

    // Marks and selectors that belong to the character before them.
    static bool IsJoined(int character) => character is >= 0x300 and < 0x370 or >= 0x200B and <= 0x200F or >= 0xFE00 and <= 0xFE0F;

    void AddRun(ReadOnlySpan<char> text, int start, int end, int span, FontAsset? font, bool ligatures)
    {
        if (font == null || start == end)
            return;
        int first = glyphs.Count;
        // A run has one level, so its first character speaks for all. Numbers, at level 2, are
        // shaped to the right.
        font.Shape(text, start, end - start, levels[start] == 1, ligatures, glyphs);
        runs.Add(new(font, span, first, glyphs.Count, end));

        // A glyph may stand for several characters: a cursor can still go between them.
        for (int i = first; i < glyphs.Count;)
        {
            // Glyphs with the same Character belong together and cover the text up to the next
            // glyph's Character. This relies on glyphs coming in rising character order, in runs
            // to the left too.
            int character = glyphs[i].Character;
            float advance = 0;
            for (; i < glyphs.Count && glyphs[i].Character == character; i++)
                advance += glyphs[i].Advance;
            int next = i < glyphs.Count ? glyphs[i].Character : end;
            int stops = 0;
            // A ligature of three letters with an advance of 0.9 gives each letter 0.3. The second
            // half of a surrogate pair gets 0, so that no cursor stop falls inside it.
            for (int c = character; c < next; c++)
                stops += char.IsLowSurrogate(text[c]) ? 0 : 1;
            for (int c = character; c < next; c++)
                advances[c] = char.IsLowSurrogate(text[c]) ? 0 : advance / stops;
        }
    }

    void FindLevels(ReadOnlySpan<char> text)
    {
        CollectionsMarshal.SetCount(levels, text.Length);
        var levelOf = CollectionsMarshal.AsSpan(levels);
        levelOf.Clear();
        HasRightToLeft = ContainsRightToLeft(text);
        if (!HasRightToLeft)
            return;
        bool isLeft = false;
        // The first character after the last one whose direction was certain.
        int undecided = 0;
        for (int i = 0; i < text.Length; i++)
        {
            bool isDigit = char.IsDigit(text[i]);
            if (text[i] == '\n')
                isLeft = false;
            else if (IsRightToLeft(text[i]) || isDigit && isLeft)
            {
                // Spaces and signs count as running left only once more such text or a number
                // follows on the same line. Two Hebrew letters, a space and "12" give 1, 1, 1, 2,
                // 2; before a Latin letter the space would stay 0.
                if (isLeft)
                    levelOf[undecided..i].Fill(1);
                levelOf[i] = (byte)(isDigit ? 2 : 1);
                isLeft = true;
            }
            else if (char.IsLetter(text[i]) || isDigit)
                isLeft = false;
            else
                continue;
            undecided = i + 1;
        }
    }

    static bool ContainsRightToLeft(ReadOnlySpan<char> text)
    {
        foreach (char c in text)
            if (IsRightToLeft(c))
                return true;
        return false;
    }

    /// <summary>
    /// Hebrew, Arabic and neighbouring scripts, then their presentation forms.
    /// </summary>
    static bool IsRightToLeft(char c) => c is >= '\u0590' and < '\u0900' or >= '\uFB1D' and < '\uFE00' or >= '\uFE70' and < '\uFEFF';
}
