namespace Orvane.Engine.Text;

/// <summary>Where a line may end: at spaces, after hyphens in words, between Chinese characters, and between the phrases of Japanese.</summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．・：；！？）］｝」』】〕〉》”’ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…〜";
    const string NeverLast = "（［｛「『【〔〈《“‘";
    const string PhraseEnds = "、。・：！？）」』を";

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
        if (!IsIdeographic(last) && !IsIdeographic(next) || NeverFirst.Contains(next) || NeverLast.Contains(last))
            return false;
        bool hasKana = text.ContainsAnyInRange('ぁ', 'ヶ');
        return !hasKana || EndsPhrase(last, next);
    }

    /// <summary>
    /// Endings and particles are hiragana, so a phrase is over where they stop, except after the polite prefixes.
    /// Breaking anywhere would be allowed, but leaves half a verb alone on the last line of a speech bubble.
    /// </summary>
    static bool EndsPhrase(char last, char next) =>
        PhraseEnds.Contains(last) || NeverLast.Contains(next) || IsHiragana(last) && !IsHiragana(next) && last is not ('お' or 'ご');

    static bool IsHiragana(char c) => c is >= 'ぁ' and <= 'ゖ';

    static bool IsIdeographic(char c) => c is >= '\u3001' and < '\uAC00' or >= '\uF900' and < '\uFB00' or >= '\uFF01' and < '\uFFE0';
}
