namespace Orvane.Engine.Text;

/// <summary>Where a line may end: at spaces, after hyphens in words, and between the characters of scripts without spaces.</summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．・：；！？）］｝」』】〕〉》”’ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…〜";
    const string NeverLast = "（［｛「『【〔〈《“‘";

    public static bool IsSpace(char c) => c is ' ' or '\t' or '\u200B' or '\u3000';

    public static bool IsAllowed(ReadOnlySpan<char> text, int before)
    {
        char last = text[before - 1], next = text[before];
        if (IsSpace(next))
            return false;
        // A picture stays with the word that it stands for.
        if (last == RichText.SpriteCharacter)
            return false;
        if (IsSpace(last))
            return before < 2 || text[before - 2] != RichText.SpriteCharacter;
        if (last == '-')
            return before > 1 && char.IsLetter(text[before - 2]) && char.IsLetter(next);
        return (IsIdeographic(last) || IsIdeographic(next)) && !NeverFirst.Contains(next) && !NeverLast.Contains(last);
    }

    static bool IsIdeographic(char c) => c is >= '\u3001' and < '\uAC00' or >= '\uF900' and < '\uFB00' or >= '\uFF01' and < '\uFFE0';
}
