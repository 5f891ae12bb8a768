/*
 * Tries the shipped word lists on whole names through OrvNameUtil.IsNameOk, which accepts or
 * refuses, and on messages through RudeWordFilter.ReplaceAll, which blanks only the offending
 * letters.
 */
using Orvane.Util;

namespace Orvane.Game.Tests.Foundation;

public sealed class RudeWordTests
{
    static OrvNameUtil.NameStatus Check(string name) => OrvNameUtil.Load().IsNameOk(name);

    /// <summary>
    /// The harmless rows often contain a rude word as a run of letters, as Scunthorpe does. The
    /// rude rows hide theirs by joined words, digits (Sh1t), stretched letters, spaces, accents,
    /// full-width letters or a zero-width space. A change to the matching has to satisfy both
    /// groups. GameMaster is refused although Ring Master and Frog Master pass.
    /// </summary>
    [Theory]
    [InlineData("Ring Master", false), InlineData("King Master", false), InlineData("Frog Master", false), InlineData("Chatterbox", false)]
    [InlineData("Brandi", false), InlineData("Grandiose", false), InlineData("The Outfitters", false), InlineData("Fittest", false)]
    [InlineData("Pollard", false), InlineData("Prickly Pear", false), InlineData("Rabbit Chef", false), InlineData("RABBIT CHEF", false)]
    [InlineData("Scunthorpe", false), InlineData("Matsushita", false), InlineData("Assassin", false), InlineData("Classic Bass", false)]
    [InlineData("Peacock", false), InlineData("Cocktail", false), InlineData("Grape Ape", false), InlineData("Nazir", false)]
    [InlineData("Dickens", false), InlineData("Therapist", false), InlineData("Player 455", false), InlineData("xXxSniperxXx", false)]
    [InlineData("Wish It", false), InlineData("Night Rider", false), InlineData("Cucumber", false), InlineData("Janus", false)]
    [InlineData("Sussex", false), InlineData("Raccoon", false), InlineData("ماكس", false), InlineData("Барсука", false)]
    [InlineData("Shiitake", false), InlineData("Pussycat", false), InlineData("Penistone", false), InlineData("Fvck", true)]
    [InlineData("FuckYou", true), InlineData("Fuckface", true), InlineData("ShitHead", true), InlineData("CuntFace", true)]
    [InlineData("BigCock", true), InlineData("NaziKing", true), InlineData("fuckyou", true), InlineData("SHITHEAD", true)]
    [InlineData("mybitch", true), InlineData("Sh1t Lord", true), InlineData("Fuuuuck", true), InlineData("a55 hat", true)]
    [InlineData("fu ck", true), InlineData("S H IT", true), InlineData("Fück", true), InlineData("Ｆｕｃｋ", true)]
    [InlineData("fu\u200Bck", true), InlineData("HeilHitler", true), InlineData("Arschloch99", true), InlineData("ТыСука", true)]
    [InlineData("你是傻逼吗", true), InlineData("GameMaster", true)]
    public void Harmless_names_pass_and_insults_do_not(string name, bool isRude) =>
        Assert.Equal(isRude ? OrvNameUtil.NameStatus.PROFANITY : OrvNameUtil.NameStatus.OK, Check(name));

    /// <summary>
    /// The second name ends in half a surrogate pair. Attribute strings are stored as UTF-8, which
    /// cannot hold such a half, so it would not survive as InlineData.
    /// </summary>
    [Fact]
    public void Broken_signs_get_an_answer_too() => Assert.All(["Ann\uFFFE", "Ann\uD83D"], name => Assert.Equal(OrvNameUtil.NameStatus.OK, Check(name)));

    /// <summary>
    /// A blank has one star for each letter it covers, and the "ing" after it stays. The e with its
    /// combining accent comes back as the same two characters, and the stars behind it still fall
    /// on the right letters.
    /// </summary>
    [Theory]
    [InlineData("oh shit, you fucking won", "oh ****, you ****ing won")]
    [InlineData("the pen is classy", "the pen is classy")]
    [InlineData("e\u0301 BigCock!", "e\u0301 Big****!")]
    public void Only_the_rude_words_of_a_message_are_blanked(string said, string shown) =>
        Assert.Equal(shown, RudeWordFilter.LoadShipped().ReplaceAll(said, "english"));
}
