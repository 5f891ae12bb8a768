/*
 * Fills a gallery scene with sections of sample texts that depend on one shared number. Each text
 * is kept as a function beside the label that shows it, so a press on either sign button only has
 * to change the number and run the functions again. Sections have to be added before the closing
 * call to Change, as that is what first puts words into their empty labels.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using static Orvane.Mordrel.Constants.TooltipConstants;

namespace Orvane.Zarkona.Gallery;

/// <summary>Texts whose values are texts, in colours, with icons and durations; all of them only put into words here.</summary>
static class WordsPage
{
    [Scene("gallery/words"), Exhibit("Words and values", "Terms in terms, colours, icons, durations", "News", Tone.Blue)]
    static void Show()
    {
        var page = new Page("Words and values");
        int number = 3;
        List<(Label Label, Func<string> Text)> lines = [];

        var count = page.Section("A number for all of them", 190, Tone.Purple);
        var shown = Build.Number(count, number, 120, "{0}").Size(300, 150);
        Build.SignButton(count, Tone.Red, "Arrow_Left", () => Change(-1), 150).Place(-300, 0);
        Build.SignButton(count, Tone.Green, "Arrow_Right", () => Change(1), 150).Place(300, 0);

        // The nesting goes three deep: a duration sits inside a term, that term inside a plain
        // format, and that format inside another term. The last text has no entry to find, so it
        // shows what becomes of an unknown term with a value in it.
        Section("Terms in terms",
            () => new StringParamLoc("Guild/PromoteToQues", ["Vaella", "ChestTypes/King"]),
            () => new StringParamLoc("DraftEvent/TopReward",
                [number, new StringParamLoc("{0}. {1}", ["ChestTypes/King", new StringParamLoc("MainView/Market/DailyDealsUnlock", [Time(number * 3600)])])]),
            () => new StringParamLoc("A term that nobody has written: {0}", [number]));

        Section("Colours and icons",
            () => new StringParamLoc("{0} hits for {1} and {2} for {3}", [
                new StringParamLoc("Vaella", ColorType.Special), new StringParamLoc((number * 10).ToString(), ColorType.Good),
                new StringParamLoc("the geese", ColorType.Neutral), new StringParamLoc((number * 7).ToString(), ColorType.Bad)]),
            () => $"{ElementRed} {ElementGreen} {ElementBlue} {ElementYellow} {ElementPurple}  "
            + new StringParamLoc("{0} " + Gold + " or {1} " + Gem, [number * 120, number]),
            () => new StringParamLoc((StringParamLoc)"ChestTypes/SuperMagical", Color.Hex(0x7A2BD0)));

        // The factors are picked apart from round values: at 3 the first line gets 10,797 seconds,
        // which is 2:59:57, and the second 150,000, which is 1 day, 17 hours and 40 minutes.
        Section("Durations",
            () => $"{Time(number * 3599)}, or {Time(number * 3599, TimeUtil.TimeSpanFormat.NumericMinute)}",
            () => $"{Time(number * 50_000, TimeUtil.TimeSpanFormat.LettersFull)}, or {Time(number * 50_000, TimeUtil.TimeSpanFormat.NumericDay)}");

        Section("Numbers",
            () =>
                $"{StringUtil.ToString(number * 1_234_567)}, {StringUtil.ToRomanNumber(number * 333)}, " +
                $"{StringUtil.ToMonospace($"{number * 11111}", size: 0.7f)}");
        // A step of zero leaves the number at 3 but writes the labels, which were built with empty
        // text.
        Change(0);

        void Section(string heading, params ReadOnlySpan<Func<string>> texts)
        {
            var room = page.Section(heading, texts.Length * 130, Tone.Cream);
            for (int i = 0; i < texts.Length; i++)
            {
                // Rows lie 130 apart and are 120 high, so 10 stay free between them: row 0 starts
                // at -4, row 1 at -134. The section's height counts the same 130 for each text, so
                // change both together.
                var label = Build.Body(room, "", 1320, 52).At(0, 1).Place(10, -i * 130 - 4).Size(1320, 120);
                (label.Color, label.Alignment, label.MinFontSize) = (Look.Ink, TextAlignment.MiddleLeft, 24);
                lines.Add((label, texts[i]));
            }
        }

        void Change(int by)
        {
            // The number is set before the texts run, since they read the captured variable and
            // not a copy. At 12 another step up clamps to 12 again, and the labels are merely
            // rewritten.
            shown.value = number = Math.Clamp(number + by, 0, 12);
            foreach (var (label, text) in lines)
                label.Text = text();
        }
    }

    static string Time(int seconds, TimeUtil.TimeSpanFormat format = TimeUtil.TimeSpanFormat.LettersClosest) =>
        TimeUtil.GetTimeSpanString(TimeSpan.FromSeconds(seconds), format);
}
