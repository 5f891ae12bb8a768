/*
 * Writes the news and tells clients where to fetch them. Run answers with an address and a
 * checksum, while Write builds the text for a moment and a language from the periods of the
 * calendar. Its local functions turn a period into a translated heading and line.
 */
using System.Globalization;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Localize;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Where the news are to be read. They are written from the calendar, so they are new with every event.</summary>
[Answers("GameNews")]
sealed class GameNews : ServerFunction
{
    public const string Path = "/news.txt";

    public string language = "";

    /// <summary>Plain text: each item is a heading and a line, and an empty line parts it from the next.</summary>
    public static string Write(Call call, string? language)
    {
        // Settles on a known language first, as the code also picks the culture for the dates
        // below.
        string code = Pages.Known(language);
        var (contest, draft, week) = (Calendar.Event(call.Now), Calendar.Draft(call.Now), Calendar.Week(call.Now));
        string[] items =
        [
            Turn("Event", contest, static (period, call) => Challenge.Of(period, call).name),
            Turn("Draft", draft, static (period, call) => period.Pick(call.World.draft.themes).name),
            Item("Offer", "News/Offer/Line", Say("Offer/" + week.Pick(call.World.offers.weekly).name), LastDay(week)),
            Item("Season", "News/Season/Line", LastDay(Calendar.Season(call.Now))),
            Item("Neighbours", "News/Neighbours/Line"), Item("Buttons", "News/Buttons/Line"),
        ];
        return string.Join("\n\n", items) + "\n";

        // Fills the line with four values: the present name, its last day, the name of the next
        // turn and the day that one starts. Only Number is raised for the next name; the copied
        // period keeps its old dates.
        string Turn(string what, Period period, Func<Period, Call, StringParamLoc> name) => Item(what, call.Now < period.End ? "News/Running" : "News/Resting",
            Say(name(period, call).term), LastDay(period), Say(name(period with { Number = period.Number + 1 }, call).term), Day(period.Next));
        string Item(string what, string line, params object?[] values) => $"{Say($"News/{what}/Title")}\n{string.Format(Say(line), values)}";
        string Say(string? term) => LocalizationTable.Translate(term ?? "", code);
        // End is the first moment after the period, so one that ends on 8 May at 0:00 has 7 May as
        // its last day.
        string LastDay(Period period) => Day(period.End.AddDays(-1));
        string Day(DateTimeOffset day) => day.ToString(code == Pages.English ? "dddd, d MMMM" : "M", CultureInfo.GetCultureInfo(code));
    }

    protected override void Run()
    {
        Reply["url"] = $"{Body.Origin}{Path}?language={Pages.Known(language)}";
        // Follows the number of the event and not the text, so it stays the same in every
        // language.
        Reply["newsChecksum"] = Calendar.Event(Now).Number.ToString(CultureInfo.InvariantCulture);
    }
}
