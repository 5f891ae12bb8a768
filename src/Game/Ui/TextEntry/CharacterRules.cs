/*
 * Judges one typed character by the kind of field and its neighbours in the text: letters of a
 * name are settled first and may change case, the rest goes through one switch.
 */
using Validation = Orvane.UI.UIInputField.CharacterValidation;

namespace Orvane.UI;

/// <summary>What may be typed where, in numbers, names and mail addresses.</summary>
static class CharacterRules
{
    const string kEmailSpecialCharacters = "!#$%&'*+-/=?^_`{|}~";
    const char Refused = '\0';

    /// <summary>The character to put in, which a name may have in the other case; 0 for none.</summary>
    public static char Check(Validation kind, string text, int pos, char ch, bool isCaretAtStart)
    {
        char last = At(text, pos, ' '), next = At(text, pos + 1, '\n');
        // Empty text counts as a space, so a name starts in upper case; after an apostrophe the
        // typed case stays.
        if (kind == Validation.Name && char.IsLetter(ch))
            return last == ' ' ? char.ToUpperInvariant(ch) : last == '\'' ? ch : char.ToLowerInvariant(ch);
        // The first matching arm wins: in "-5" a number field refuses everything at 0, so the
        // minus stays in front.
        bool isAllowed = (kind, ch) switch
        {
            (Validation.None, _) => true,
            (Validation.Integer or Validation.Decimal, _) when pos == 0 && text.StartsWith('-') => false,
            (Validation.Integer or Validation.Decimal, '-') => pos == 0 || isCaretAtStart,
            (Validation.Decimal, '.') or (Validation.EmailAddress, '@') => !text.Contains(ch),
            (Validation.Integer or Validation.Decimal, _) => char.IsAsciiDigit(ch),
            (Validation.Alphanumeric, _) => char.IsAsciiLetterOrDigit(ch),
            (Validation.Name, ' ') => last is not (' ' or '\'') && next is not (' ' or '\''),
            (Validation.Name, '\'') => last != ' ' && !text.Contains('\''),
            (Validation.EmailAddress, '.') => last != '.' && next != '.',
            (Validation.EmailAddress, _) => char.IsAsciiLetterOrDigit(ch) || kEmailSpecialCharacters.Contains(ch),
            _ => false,
        };
        return isAllowed ? ch : Refused;
    }

    /// <summary>
    /// Clamping makes a place past the end read the last character: in "ann " place 4 gives the
    /// space.
    /// </summary>
    static char At(string text, int index, char whenEmpty) => text.Length == 0 ? whenEmpty : text[Math.Clamp(index, 0, text.Length - 1)];
}
