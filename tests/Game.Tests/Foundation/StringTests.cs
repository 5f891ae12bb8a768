/*
 * Checks the text helpers: numbers, tags and encodings in StringUtil, word differences from
 * StringDiff, and the rules for names in OrvNameUtil.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Game.Tests.Foundation;

public class StringTests
{
    [Fact]
    public void Numbers_follow_the_players_country_and_tags_do_not()
    {
        var culture = CultureInfo.CurrentCulture;
        try
        {
            // German groups thousands with a dot and writes decimals with a comma. The number must
            // follow that, while the 2.20em inside the tag must keep its dot. The finally block
            // gives the thread its old culture back even if an assert fails.
            CultureInfo.CurrentCulture = new("de-DE");
            Assert.Equal("1.234.567", StringUtil.ToString(1234567));
            // Only the runs of digits get the fixed width; the separator stays outside the tags.
            Assert.Equal("<mspace=2.20em>1</mspace>.<mspace=2.20em>234</mspace>", StringUtil.ToString(1234L, monospace: true));
            Assert.Equal("007", StringUtil.ToString(7u, "000"));
            Assert.Equal("<mspace=2.20em>a1</mspace>", StringUtil.ToString("a1", monospace: true));
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
        // The alpha of 0.2 is left out: the tag carries six digits for red, green and blue.
        Assert.Equal("<color=#FF0000>x</color>", StringUtil.ToRichTextColor("x", new Color(1, 0, 0, 0.2f)));
        Assert.Equal("Grüße", StringUtil.Base64Decode(StringUtil.Base64Encode("Grüße")));
    }

    /// <summary>
    /// Zero has no Roman form and stays "0", 4000 simply repeats the M, and a negative number gets
    /// a minus in front.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(9, "IX")]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(4000, "MMMM")]
    [InlineData(-4, "-IV")]
    public void Roman_numbers(long value, string text) => Assert.Equal(text, StringUtil.ToRomanNumber(value));

    /// <summary>
    /// A run reads as start in the old text, start in the new, words deleted, words inserted.
    /// Changing "b" to "x" gives 1,1,1,1. A line break is a word of its own, so replacing it with a
    /// space gives 1,1,1,0.
    /// </summary>
    [Theory]
    [InlineData("a b c", "a b c", "")]
    [InlineData("", "a b c", "0,0,0,3")]
    [InlineData("a b c", "", "0,0,3,0")]
    [InlineData("a b c d", "a x c d", "1,1,1,1")]
    [InlineData("a\nb", "a b", "1,1,1,0")]
    [InlineData("a b c a b b a", "c b a b a c", "0,0,1,1 2,2,1,0 5,4,1,0 7,5,0,1")]
    public void Texts_differ_in_runs_of_words(string before, string after, string runs) =>
        Assert.Equal(runs, string.Join(' ', StringDiff.DiffText(before, after).Select(run => $"{run.StartA},{run.StartB},{run.deletedA},{run.insertedB}")));

    [Fact]
    public void Any_two_rows_can_be_led_over_into_each_other()
    {
        // The fixed seed repeats the same rows in each run, and the few different values make many
        // chance matches.
        var random = new RandomSource(5);
        for (int round = 0; round < 500; round++)
        {
            int[] a = [.. Enumerable.Range(0, random.Range(0, 20)).Select(_ => random.Range(0, 4))];
            int[] b = [.. Enumerable.Range(0, random.Range(0, 20)).Select(_ => random.Range(0, 4))];
            var led = new List<int>(a);
            // The runs are applied from the last to the first, because a change further back does
            // not move the StartA of those before it.
            foreach (var run in StringDiff.DiffInt(a, b).Reverse())
            {
                led.RemoveRange(run.StartA, run.deletedA);
                led.InsertRange(run.StartA, b[run.StartB..(run.StartB + run.insertedB)]);
            }
            Assert.Equal(b, led);
        }
    }

    /// <summary>
    /// Some names break two rules to show which is reported: the 22 characters ending in "!" are
    /// too long first, and "a b c d!" has too many spaces before it has a special sign. Null counts
    /// as too short.
    /// </summary>
    [Theory]
    [InlineData("Jo", OrvNameUtil.NameStatus.TOO_SHORT)]
    [InlineData(null, OrvNameUtil.NameStatus.TOO_SHORT)]
    [InlineData("Abcdefghijklmnopqrstu!", OrvNameUtil.NameStatus.TOO_LONG)]
    [InlineData("a b c d!", OrvNameUtil.NameStatus.TOO_MANY_SPACES)]
    [InlineData("Vaella!", OrvNameUtil.NameStatus.HAS_SPECIAL_CHAR)]
    [InlineData("Tab\there", OrvNameUtil.NameStatus.HAS_SPECIAL_CHAR)]
    [InlineData("Sh1t happens", OrvNameUtil.NameStatus.PROFANITY)]
    [InlineData("a s s", OrvNameUtil.NameStatus.PROFANITY)]
    [InlineData("Fuuucker", OrvNameUtil.NameStatus.PROFANITY)]
    [InlineData("KÚRVA", OrvNameUtil.NameStatus.PROFANITY)]
    [InlineData("Class Assassin", OrvNameUtil.NameStatus.OK)]
    [InlineData("Dickens of Essex", OrvNameUtil.NameStatus.OK)]
    [InlineData("Женя 7", OrvNameUtil.NameStatus.OK)]
    public void Names_are_checked_in_order(string? name, OrvNameUtil.NameStatus status) => Assert.Equal(status, OrvNameUtil.instance.IsNameOk(name));

    [Fact]
    public void Names_wait_for_the_word_lists()
    {
        var filter = new RudeWordFilter();
        var names = new OrvNameUtil(filter);
        int calls = 0;
        names.onInitialized += () => calls++;
        Assert.Equal(OrvNameUtil.NameStatus.UNABLE_TO_CHECK, names.IsNameOk("Vaella"));
        Assert.False(names.IsReady());
        // The names object was made before the lists came, so it must become ready through the
        // filter and announce that once.
        filter.Load("english: geese");
        Assert.Equal(1, calls);
        Assert.Equal((OrvNameUtil.NameStatus.OK, OrvNameUtil.NameStatus.PROFANITY), (names.IsNameOk("Vaella"), names.IsNameOk("Geese")));
        Assert.Equal(OrvNameUtil.NameStatus.OK, names.IsNameOk("", minLength: 0));
    }
}
