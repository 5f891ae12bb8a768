/*
 * Shows the kit's smaller pieces on three tabs over a quilted ground. Show makes the tab pages and
 * hands each a scroller, which Things, People and Ornaments fill from top to bottom, so the order
 * of calls is the order on screen. Things and People set out pieces with sample data. Ornaments
 * adds components that go on moving by themselves, each in a row made by Row.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.Util;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>The smaller pieces of the kit, on real tabs with a page for each.</summary>
static class PiecesPage
{
    /// <summary>
    /// Room kept free at the head of each scroller for the status bar and the tabs, which lie over
    /// the lists.
    /// </summary>
    const float Top = Sizes.StatusHeight + Sizes.TabsHeight;

    [Scene("gallery/pieces"), Exhibit("Pieces", "Tabs, posters, rails, people, ornaments", "Gift", Tone.Red)]
    static void Show()
    {
        var canvas = Page.Quilt(Quilting.Social);
        // The pages go into a group made before the tab band and the page head, so that these come
        // later on the canvas and lie on top.
        var behind = Build.Group(canvas, "Behind").Fill();
        var pages = Build.TabPages(behind, Build.TabBand(canvas, null, "Things", "People", "Ornaments"));
        Things(Build.Scroller(pages.GetTabWidget(0)!, Top));
        People(Build.Scroller(pages.GetTabWidget(1)!, Top));
        Ornaments(Build.Scroller(pages.GetTabWidget(2)!, Top));
        // The clock gets a span and not a moment: 76 hours, which is three days and four hours.
        Build.Clock(Build.PageHead(canvas, "Pieces", Page.Leave).Column).Right(0).SetTimeSpan(TimeSpan.FromHours(76));
    }

    static void Things(RectTransform list)
    {
        var poster = Build.Poster(list, 520, 280);
        Build.Icon(poster, Look.Thing("Gift"), 340).FromLeft(280);
        Build.Sparkles(poster, (-600, 150, 70), (-270, -120, 50));
        Build.Headline(poster, "A parcel for you", maxWidth: 800).Place(250, 140);
        Build.DeedButton(poster, Tone.Gold, "Open", Goods.Thing("Gems", 120)).Place(250, -70);

        Build.Ribbon(list, Tone.Purple, "A ribbon of any length", Sizes.Column);
        var tags = Build.Row(list, Tone.Dark);
        // Tags run from the left at 130, 350, 570 and 790, while the sign buttons below are
        // measured from the right, at 440, 320, 200 and 80.
        foreach (var (i, tone) in ((Tone[])[Tone.Blue, Tone.Green, Tone.Red, Tone.Purple]).Index())
            Build.Tag(tags, tone, tone.ToString()).FromLeft(130 + i * 220);
        foreach (var (i, sign) in ((string[])["Info", "Time", "Sword", "Log"]).Index())
            Build.SignButton(tags, Tone.Blue, sign, size: Sizes.Info).FromRight(440 - i * 120);

        Build.Clock(Build.Header(list, "A rail", roomAtRight: 340)).Right(0).SetTimeSpan(TimeSpan.FromMinutes(200));
        Stop(list, 600, Claim.Ahead, Goods.Chest("Silver"));
        // The marker goes between the two stops because it parts them: the stop at 600 is still
        // ahead, the one at 500 is reached.
        Build.Marker(list, Goods.Thing("Trophy", 512), 120, fillsUpwards: true);
        Stop(list, 500, Claim.Ready, Goods.Thing("Gold", 1200));
    }

    /// <summary>
    /// One step of a reward road. The state decides everything that differs: Ahead leaves the rail
    /// empty and the stop unreached, any other state fills both, and Ready alone adds the button to
    /// claim.
    /// </summary>
    static void Stop(RectTransform list, int trophies, Claim state, Goods goods)
    {
        var row = Build.Group(list, "Stop").SetSize(Sizes.Column, Sizes.TallRow);
        Build.Rail(row, state == Claim.Ahead ? 0 : 1, fillsUpwards: true).FromLeft(120);
        Build.Stop(row, $"{trophies}", state != Claim.Ahead).FromLeft(120);
        var plate = Build.Row(row, Tone.Dark, Sizes.TallRow, 1200).Right(0);
        Build.RewardCell(plate, goods, state).Left(Sizes.Gap);
        if (state == Claim.Ready)
            Build.Button(plate, Tone.Green, "Word/Claim", height: Sizes.Small).Right(Sizes.RowPadding);
    }

    static void People(RectTransform list)
    {
        // One name carries a size tag and another is very long, so a change in how rows treat
        // players' names shows here first.
        foreach (var (i, name) in ((string[])["Gosling", "<size=300>Loud</size>", "Somebody with a name that goes on and on and on", "Wren"]).Index())
        {
            // Only the fourth row is cream, and both the medal and the person are told so, to suit
            // the lighter plate.
            var tone = i == 3 ? Tone.Cream : Tone.Dark;
            var row = Build.Row(list, tone);
            Build.RankMedal(row, i + 1, tone == Tone.Cream).FromLeft(88);
            var person = Build.Person(row, 172, tone);
            (person.Name.Text, person.Guild.Text) = (name, "The Late Risers");
            // The two tests give four different signs: Pennant with Goose, Round with Goose,
            // Pennant with Soup, Round with Soup.
            person.Sign.Show(i % 2 == 0 ? "Pennant" : "Round", i < 2 ? "Goose" : "Soup");
            Build.Chip(row, Goods.Thing("Trophy", 1900 - i * 210), Letters.Label).Right(Sizes.RowPadding);
        }
        Build.Speech(list).Show("Gosling", "4 min", "Has anybody seen my ladle? It is <b>not</b> in the soup this time, I looked, and then I looked again.");
        Build.Speech(list, isOwn: true).Show("Wren", "now", "Try the pond.");
    }

    static void Ornaments(RectTransform list)
    {
        // The group sits on the list and every bell below refers to it, which is what keeps the
        // different kinds of blink in one beat.
        var beat = list.GameObject.AddComponent<UIBlinkGroup>();
        var blinks = Row(list, "In one beat");
        foreach (var (i, kind) in Enum.GetValues<UIBlink.BlinkType>().Index())
            Build.Icon(blinks, Look.Thing("Bell"), 120).FromRight(100 + i * 180).GameObject.AddComponent<UIBlink>(blink =>
                (blink.blinkGroup, blink.blinkType, blink.isBlinking, blink.colorRamp) = (beat, kind, true, Look.Short));

        var turns = Row(list, "Taking turns");
        // The switcher below finds this group by its id, so the two strings must stay the same.
        turns.GameObject.AddComponent<UISwitcherGroup>(clock => clock.singletonId = "Ornaments");
        // All three chips lie on the same spot at the right. Each has a CanvasGroup, through which
        // the switcher can show one and hide the others.
        var items = Array.ConvertAll(["Gold", "Gems", "Trophy"], name =>
            Build.Chip(turns, Goods.Thing(name, name)).Right(32).GameObject.AddComponent<CanvasGroup>());
        turns.GameObject.AddComponent<UISwitcher>(switcher => (switcher.switcherGroupId, switcher.items) = ("Ornaments", items));

        // The title starts empty and is placed from the left, since its text is written by the
        // component added next.
        var waiting = Build.Title(Row(list, "Waiting"), "", Letters.Label).Left(1040);
        waiting.GameObject.AddComponent<UILoadingText>(dots => (dots.text, dots.defaultText, dots.transitionTime) = (waiting, "Stirring", 0.4f));

        var saying = Build.Note(Row(list, "Any of these"), "", Letters.Body).Right(32);
        saying.GameObject.AddComponent<UITextRandom>(any =>
            (any.text, any.textPool) = (saying, (StringParamLoc[])["Salt comes last.", "Garlic comes always."]));

        var mirrors = Row(list, "Mirrored");
        // The two bits of i choose the mirroring: 0 is plain, 1 flips across, 2 flips upside down,
        // 3 does both.
        for (int i = 0; i < 4; i++)
            Build.Group(mirrors).SetSize(120, 120).FromRight(100 + i * 180).GameObject.AddComponent<UIImage>(image =>
                (image.Sprite, image.flipX, image.flipY) = (Look.Thing("Megaphone"), i % 2 == 1, i > 1));

        // Made from an OrvAssetSprite so that the picture carries the OrvAssetSpriteRenderer which
        // the flip book asks for below. Three medals at 3 frames a second make one round a second.
        var medal = Build.Picture(Row(list, "A flip book"), new OrvAssetSprite(Look.Thing("Medal_1")), 120, 120).FromRight(100);
        medal.GameObject.AddComponent<UISpriteSheetAnim>(book => (book.fps, book.render, book.sprites) =
            (3, medal.GetComponent<OrvAssetSpriteRenderer>(), [.. Enumerable.Range(1, 3).Select(rank => new OrvAssetSprite(Look.Thing($"Medal_{rank}")))]));

        var path = Build.Group(Row(list, "Along a curve", Sizes.TallRow)).FromRight(440).GameObject.AddComponent<BezierCurve>();
        Vector3 bend = new(0, 110, 0), end = new(330, 0, 0);
        // Each anchor is a point followed by its two handles, all in the same coordinates. The
        // left one at -330 leaves upwards and the right one at 330 is reached from above; closing
        // the path brings it back underneath, so the hand rides an oval.
        path.SetAnchors([new(-end, -end - bend, -end + bend), new(end, end + bend, end - bend)]);
        path.IsClosed = true;
        Build.Icon(path, Look.Thing("Hand"), 100).GameObject.AddComponent<BezierCurveFollow>(ride =>
            (ride.curve, ride.duration, ride.isOrient) = (path, 4, true));
    }

    /// <summary>
    /// A dark row with its name at the left. It returns the plate, so the caller can put the
    /// exhibit at the right.
    /// </summary>
    static Image Row(RectTransform list, string name, float height = Sizes.RowHeight)
    {
        var row = Build.Row(list, Tone.Dark, height);
        Build.Title(row, name, Letters.Label).Left(Sizes.RowPadding);
        return row;
    }
}
