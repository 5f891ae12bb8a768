/*
 * Feeds a single number to many bars, counters, cells and a clock, each with a scale of its own.
 * Show builds the widgets from top to bottom, most of them in a row made by Line, and ends with
 * Change(0), which gives them their first common state. The two arrows call Change with -3 and 2.
 * Change writes to all the widgets it captured, so it must not run before the last of them is
 * built.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>One number, and every kind of bar and numeral that can show it.</summary>
static class BarsPage
{
    /// <summary>
    /// The track's captions and the division by 4 in Change are written out for 12 and do not
    /// follow this constant.
    /// </summary>
    const int Most = 12;
    const float Wide = 900;

    [Scene("gallery/bars"), Exhibit("Bars and numbers", "Trails, shields, levels, cells, tracks", "TeamXp", Tone.Purple)]
    static void Show()
    {
        var list = Page.Sewn("Bars and numbers", spacing: Sizes.DenseGap);
        int value = 7;

        var head = Build.Patch(list, Tone.Purple, Sizes.Column, 260);
        var count = Build.Number(head, 0, Letters.Shout).Counting();
        var meter = Build.Meter(Line(list, "Gliding, with a trail"), "Gold", 0, Most, Wide, Sizes.TallBar).Trailing().Right(32);
        var shielded = Build.Bar<UIFillBarMulti>(Line(list, "Life and shield"), Wide, Sizes.BarHeight, "Green", "White").Right(32);
        Build.Dividers(shielded).Set(0, Most, 3);
        var levelRow = Line(list, "Levels");
        var levels = Build.Bar<UIFillBarTiers>(levelRow, Wide - 110, Sizes.BarHeight, "Cyan").Numbered().Right(32);
        var star = Build.Picture(levelRow, Look.Piece("Star"), 112).Right(Wide - 72);
        (levels.tierText, levels.tierChangeColor) = (Build.Number(star, 0).Place(0, -4), Look.Good);
        // The first function turns points into a level from 1 to 3, the second gives the points at
        // which a level begins (0, 50, 100), so the two must agree. At the opening value of 7
        // there are 70 points: 70 / 50 + 1 is level 2, which begins at 50.
        levels.SetValueFunctions(points => Math.Min(points / 50, 2) + 1, level => (level - 1) * 50, 3);
        levels.SetOriginalValue(value * 10);
        var pips = Build.Pips(Line(list, "Cells"), "Purple", Wide).Right(32);
        pips.SetMaxValue(Most / 2);
        var cards = Build.CardBar(Line(list, "Cards"), Wide - 20).Right(32);

        var track = Build.Track(Build.Row(list, Tone.Dark, 400), Sizes.Column - 96, "4 points", "8 points", "12 points");
        track.Root.Place(0, 24);

        var numerals = Line(list, "Numerals");
        var roman = Build.Title(numerals, "", Letters.Heading).FromRight(880).GameObject.AddComponent<UITextIntRoman>();
        var thousands = Build.Chip(numerals, Goods.Thing("Gold"), Letters.Label).FromRight(620).Number;
        thousands.useKiloFormat = true;
        var clock = Build.Clock(numerals, Letters.Label).Right(32);

        Build.SignButton(head, Tone.Red, "Arrow_Left", () => Change(-3), Sizes.Regular).Place(-400, 0);
        Build.SignButton(head, Tone.Green, "Arrow_Right", () => Change(2), Sizes.Regular).Place(400, 0);
        Change(0);

        void Change(int by)
        {
            // The clamp cuts a step short at the ends: 2 - 3 gives 0 and 11 + 2 gives 12.
            value = Math.Clamp(value + by, 0, Most);
            (count.value, roman.value, thousands.value) = (value * 111, value, value * 1234);
            meter.Show(value, Most);
            // The shield is at most 2 and never more than the room left, so life and shield
            // together stay within Most: at 11 it is 1, at 12 it is 0.
            shielded.Show(value, Most).UpdateValue(1, Math.Min(2, Most - value));
            levels.UpdateValue(0, value * 10);
            pips.SetValue(value / 2);
            cards.Show(value, 9, instant: false);
            // The time grows with the square: 7 gives 1127 minutes, or 18 hours 47 minutes, and 0
            // gives an empty span.
            clock.SetTimeSpan(TimeSpan.FromMinutes(value * value * 23));
            track.Bar.Show(value, Most);
            foreach (var (i, cell) in track.Cells.Index())
            {
                // value / 4 is the number of steps reached. The last one reached is Ready and
                // those before it are Taken: at 12 the quotient is 3, so cells 0 and 1 are Taken
                // and cell 2 is Ready; below 4 all are Ahead.
                var state = (value / 4 - i) switch { > 1 => Claim.Taken, 1 => Claim.Ready, _ => Claim.Ahead };
                cell.Show(i == 2 ? Goods.Chest("Golden") : Goods.Thing("Gems", 10 + i * 20), state);
            }
        }
    }

    static Image Line(Component list, string name)
    {
        // The place in the order of arrival comes from the number of children the list has by now,
        // so no counter has to be passed along.
        var row = Build.Row(list, Tone.Dark).Arriving(list.Transform.Children.Count);
        Build.Title(row, name, Letters.Label, 440).Left(Sizes.RowPadding);
        return row;
    }
}
