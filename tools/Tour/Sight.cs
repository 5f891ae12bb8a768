using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Localize;

namespace Orvane.Zarkona.Tours;

/// <summary>
/// Something to look for, by what it shows. A text stands for its words: a term, in the game's language and with anything
/// in the place of its numbers, or the very words. Where several things fit, the first in reading order is meant.
/// </summary>
sealed partial record Sight(string Description, Func<Graphic, bool> Fits)
{
    Sight? Neighbour { get; init; }
    int Skipped { get; init; }

    public static implicit operator Sight(string words) => Words(words);

    public static implicit operator Sight(StringParamLoc words) => Words(words.ToString());

    public static Sight Words(string termOrWords)
    {
        var pattern = new Regex($@"^\s*{PatternOf(termOrWords)}[.\s]*$", RegexOptions.Singleline);
        return new($"\"{termOrWords}\"", graphic => graphic is Label label && pattern.IsMatch(Read(label)));
    }

    /// <summary>Among other words.</summary>
    public static Sight Mention(string termOrWords)
    {
        var pattern = new Regex(PatternOf(termOrWords), RegexOptions.Singleline);
        return new($"\"...{termOrWords}...\"", graphic => graphic is Label label && pattern.IsMatch(Read(label)));
    }

    /// <summary>By the sprite's name, such as "Sign_Settings"; a star stands for anything, as in "Chest_*".</summary>
    public static Sight Picture(string sprite) => new($"the picture {sprite}", graphic =>
        graphic is Image { Sprite.Name: { } name } && System.IO.Enumeration.FileSystemName.MatchesSimpleExpression(sprite, name));

    /// <summary>For what shows no words and no picture of its own, such as one tile of a board: the foremost part of such a thing.</summary>
    public static Sight Thing<T>(Func<T, bool>? which = null) where T : class =>
        new($"a {typeof(T).Name}", graphic => Eye.Above<T>(graphic) is { } thing && which?.Invoke(thing) != false) { WholeOf = Eye.Above<T> };

    /// <summary>Tells which graphics are parts of one thing.</summary>
    Func<Graphic, object?> WholeOf { get; init; } = static graphic => graphic;

    /// <summary>The one that is nearest to something else, such as the plus beside the gold.</summary>
    public Sight Near(Sight other) => this with { Description = $"{Description} near {other.Description}", Neighbour = other };

    /// <summary>Counted from 1.</summary>
    public Sight Number(int place) => this with { Description = $"{Description}, number {place}", Skipped = place - 1 };

    /// <summary>All that fit, the best first.</summary>
    public IEnumerable<Seen> Among(IReadOnlyList<Seen> view)
    {
        // Of a thing's parts the largest tells where it is.
        var found = view.Where(seen => Fits(seen.Graphic)).GroupBy(seen => WholeOf(seen.Graphic))
            .Select(parts => parts.MaxBy(static part => part.Area.Width * part.Area.Height));
        if (Neighbour == null)
            return found.OrderBy(static seen => -MathF.Round(seen.Place.Y / 24)).ThenBy(static seen => seen.Place.X).Skip(Skipped);
        return Neighbour.Among(view).Take(1).SelectMany(other => found.OrderBy(seen => (seen.Place - other.Place).LengthSquared())).Skip(Skipped);
    }

    /// <summary>Without markup and without the icons in it.</summary>
    public static string Read(Label label) => Icons().Replace(label.Characters.ToString(), "");

    static string PatternOf(string termOrWords)
    {
        string words = Markup().Replace(LocalizationTable.Has(termOrWords) ? LocalizationTable.Translate(termOrWords) : termOrWords, "").Trim();
        return string.Join(".*", Blank().Split(words).Select(Regex.Escape));
    }

    [GeneratedRegex(@"\{\d[^}]*\}")]
    public static partial Regex Blank();

    [GeneratedRegex(@"</?[a-z][^>]*>")]
    private static partial Regex Markup();

    [GeneratedRegex(@"[\uFFFC\uE000-\uF8FF]")]
    private static partial Regex Icons();
}
