/*
 * Checks the English texts embedded in the game's assembly. The tests over rows look at the raw
 * tables for doubled terms, missing words and bad placeholders; the others ask ScriptLocalization
 * and LocalizeUtil as the game does. An enum member added without its text fails here.
 */
using System.Text.RegularExpressions;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Foundation;

/// <summary>The texts that ship with the game.</summary>
[Collection(SharedState.Name)]
public partial class TextTests
{
    /// <summary>
    /// Read once for the class and only looked at by the tests; each row is a term followed by its
    /// words.
    /// </summary>
    static readonly List<List<string>> rows = ReadShipped();

    static List<List<string>> ReadShipped()
    {
        var assembly = typeof(ScriptLocalization).Assembly;
        var all = new List<List<string>>();
        foreach (string name in assembly.GetManifestResourceNames().Where(name => name.StartsWith("texts/") && name.EndsWith(".csv")))
        {
            using var reader = new StreamReader(assembly.GetManifestResourceStream(name)!);
            var table = CsvText.Read(reader.ReadToEnd());
            // The build holds the other languages against this one.
            if (table[0][1] == "en")
                all.AddRange(table[1..]);
        }
        return all;
    }

    [Fact]
    public void Every_term_stands_once_and_has_words_that_can_be_filled()
    {
        Assert.Empty(rows.GroupBy(row => row[0]).Where(term => term.Count() > 1).Select(term => term.Key));
        // Ten values fill {0} to {9}. string.Format throws on a higher index or a stray brace, and
        // that alone fails the test, so its result is not used.
        object[] anything = [.. Enumerable.Range(0, 10).Cast<object>()];
        foreach (var row in rows)
        {
            Assert.True(row.Count == 2 && row[1].Length > 0, row[0]);
            string.Format(row[1], anything);
        }
    }

    [Fact]
    public void Skill_texts_count_their_numbers_from_A()
    {
        // Placeholders must appear as _A1, _B1, _C1 and so on. A text that starts with _B1 or
        // repeats _A1 fails; one without placeholders passes, since All is true for an empty row.
        foreach (var row in rows.Where(row => row[0].StartsWith("Unit/")))
            Assert.True(Numbers().Matches(row[1]).Select((match, i) => match.Value == $"_{(char)('A' + i)}1").All(isNext => isNext), row[0]);
    }

    [Fact]
    public void Terms_made_while_playing_have_words()
    {
        // These terms are put together from enum names and numbers, so no accessor would reveal a
        // missing one. Get answers an empty string for it.
        var terms = Enum.GetNames<TileElement>().Select(element => $"TileElement/{element}")
            .Concat(Enum.GetNames<UnitStatus>().Select(status => $"UnitStatus/{status}"))
            .Concat(Enumerable.Range(0, 6).Select(speed => $"RechargeSpeed/{speed}"))
            .Concat(Enumerable.Range(0, 8).Select(level => $"Ascension/Level/{level}"));
        Assert.DoesNotContain(terms, term => ScriptLocalization.Get(term) == "");
    }

    [Fact]
    public void Accessors_follow_the_terms()
    {
        Assert.Equal(ScriptLocalization.Get("RechargeSpeed/3"), ScriptLocalization.RechargeSpeed._3);
        Assert.Equal("Invite friends", ScriptLocalization.FriendsList.Invite_Friends);
        // The last slash of a term becomes the step from class to member, the one before it an
        // underscore. A member that would begin with a digit gets an underscore in front, as _3
        // does.
        Assert.Equal(ScriptLocalization.Get("Tutorial/TutorialCombat1/Turn1_Enemy1"), ScriptLocalization.Tutorial_TutorialCombat1.Turn1_Enemy1);
        Assert.Equal("Temporary life", ScriptLocalization.TemporaryHP);
        Assert.Equal("Gold", LocalizeUtil.SpecTypeToLocalizedString(SpecType.GOLD));
        // A kind without a text of its own gives an empty string and does not throw.
        Assert.Equal("", LocalizeUtil.SpecTypeToLocalizedString(SpecType.SKIN));
        Assert.Equal("Silver chest", LocalizeUtil.ChestTypeToLocalizedString(ChestTypes.SilverStart));
        Assert.Equal("", LocalizeUtil.ChestTypeToLocalizedString(ChestTypes.LuckyDraw));
    }

    [GeneratedRegex("_[A-Z][0-9]")]
    private static partial Regex Numbers();
}
