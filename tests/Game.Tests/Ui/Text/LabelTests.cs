/*
 * Checks what labels finally show: translated terms, text typed by players, stripped markup,
 * timers and loading dots. Say loads a small table in the middle of a test, so a label that
 * already exists has to react to the new words. The other tests set a value on a widget and
 * compare its text or measures, and some run frames first because the text is written later.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.Game.Tests.Ui.Text;

public sealed class LabelTests : WidgetTest
{
    /// <summary>
    /// Import answers with an empty string when it has nothing to report. The words go into the row
    /// unquoted, so they must not contain a comma.
    /// </summary>
    static void Say(string words) => Assert.Equal("", LocalizationTable.Import($"Key,en\nTest/Words,{words}\nTest/Font,Body"));

    [Fact]
    public void A_label_follows_its_term_until_it_is_given_a_text()
    {
        Say("Soup");
        var label = Copied<LocalizedLabel>(root => Build.Title(root, new StringParamLoc("{0}!", ["Test/Words"])));
        Say("Stew");
        Assert.Equal("Stew!", label.Text);
        // A text set directly is taken literally, even if it looks like a term, and cuts the tie
        // to the old term.
        label.Text = "Test/Words";
        Say("Broth");
        // Switching the label off and on would translate it again if it were still tied to a term.
        label.Enabled = false;
        label.Enabled = true;
        Assert.Equal("Test/Words", label.Text);
        // The font keeps following a term of its own after the text has stopped doing so.
        label.FontTerm = "Test/Font";
        Assert.Same(Look.Body.Font, label.Font);
    }

    [Fact]
    public void A_chip_grows_with_its_words_up_to_its_width_and_then_they_shrink()
    {
        Say("Soup");
        var chip = Copied<GoodsLabel>(root => Build.Chip(root, Goods.Thing("Gold", "Test/Words"), maxWidth: 500));
        float narrow = chip.GameObject.Rect.Size.X;
        Assert.Equal(Letters.Body, chip.Label.FittedFontSize);
        Say("Donaudampfschiffsuppenkelle");
        // The extra unit above the limit of 500 leaves room for rounding.
        Assert.InRange(chip.GameObject.Rect.Size.X, narrow + 100, 501);
        // Once the width is used up the letters shrink, but not below half their size.
        Assert.InRange(chip.Label.FittedFontSize, Letters.Body / 2, Letters.Body - 1);
        Assert.True(chip.Label.Rect.CompletelyInsideRectTransform(chip.GameObject.Rect));
    }

    [Fact]
    public void What_players_wrote_is_neither_markup_nor_a_term()
    {
        const string loud = "<size=300>Word/Free</size>";
        var speech = Copied<Speech>(root => Build.Speech(root));
        speech.Show("Word/Free", "Word/Free", loud);
        var person = Build.Person(Build.Row(Root, Tone.Dark), 0, Tone.Dark);
        person.Name.Text = loud;
        // The same string stays as it is in the name but becomes "Free" in the age, which is read
        // as a term. The tags in loud are shown as characters.
        Assert.Equal(["Word/Free", "Free", loud, loud],
            new[] { speech.Who, speech.Age, speech.Words, person.Name }.Select(label => label.Characters.ToString()));
    }

    /// <summary>
    /// Size and sprite tags go and bold stays. Inside noparse a tag is plain text and is kept,
    /// while the same tag after it is dropped. Words in brackets that form no known tag stay unless
    /// all are stripped, and a lone &lt; always stays.
    /// </summary>
    [Theory]
    [InlineData("<size=20>a</size> <b>b</b><sprite name=\"x\">", false, "a <b>b</b>")]
    [InlineData("<noparse><u>a</noparse><u>b", false, "<u>ab")]
    [InlineData("<size of my hat>", false, "<size of my hat>")]
    [InlineData("a <odd> b < c", true, "a  b < c")]
    public void A_plain_text_drops_the_tags_of_richer_ones(string rich, bool stripsAll, string plain)
    {
        // The first text opens a noparse that never closes, which must not carry over to the next
        // text.
        var text = Add<UIText>(t => (t.text, t.stripRichText) = ("<noparse>", stripsAll));
        text.text = rich;
        Assert.Equal(plain, text.displayText);
    }

    [Fact]
    public void A_timer_keeps_its_number_and_its_duration_in_step()
    {
        var timer = Build.Clock(Root, format: TimeUtil.TimeSpanFormat.NumericMinute);
        (timer.valueUnit, timer.value) = (UITimer.ValueUnit.Minute, 1.5f);
        Frames();
        Assert.Equal("01:30", timer.timerText!.Text);
        timer.SetTimeSpan(TimeSpan.FromSeconds(30));
        // The duration is turned back into minutes, 30 / 60 = 0.5, and the text follows without a
        // frame.
        Assert.Equal(("00:30", 0.5f), (timer.timerText.Text, timer.value));
    }

    [Fact]
    public void Dots_come_one_by_one_while_the_game_stands_still()
    {
        var label = Build.Title(Root, "");
        Add<UILoadingText>(dots => (dots.text, dots.defaultText, dots.dotCount, dots.transitionTime) = (label, "Word/On", 2, 0.5f));
        Time.Scale = 0;
        // Each step of 0.55 seconds passes one transition of 0.5, so four notes show none, one,
        // two and again no dots. The time scale is 0, so the dots cannot depend on game time.
        for (int i = 0; i < 4; i++, FrameLoop.Run(0.55))
            Note(label.Text);
        // The scale is static, so it is put back before the assertion can fail.
        Time.Scale = 1;
        Assert.Equal("On On. On.. On", Heard());
    }
}
