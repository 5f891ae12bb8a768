/*
 * Shows the event and leaderboard pieces with sample data, in two scenes. Show joins the sample
 * player and leaves the rest to Fill, which adds buttons that open whole screens, the parts of an
 * event, and rows of results. ShowEvent puts the game's own events page on a quilt. In both scenes
 * SamplePlayer.Join comes first, and whatever needs the sample event is built in a delayed call.
 * Next on the sample moves to another event, and Stepper keeps the loose parts up to date in each
 * frame.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.Zarkona.Gallery;

/// <summary>The pieces of events and boards that the lobby has no place for, and the ways of a row that a battle seldom brings.</summary>
static class BoardsPage
{
    /// <summary>
    /// The height of a row with its gap; it sets both the height of the placings section and the
    /// distance between its rows, so the two stay in step.
    /// </summary>
    const float Step = Sizes.RowHeight + Sizes.DenseGap;

    [Scene("gallery/boards"), Exhibit("Boards", "Ranks that move, placings, an event's badge", "Trophy", Tone.Purple)]
    static void Show()
    {
        var page = new Page("Boards");
        SamplePlayer.Join();
        // The sample event is created inside the delayed call, so neither it nor the parts exist
        // while Show itself runs.
        page.Canvas.Delay(0, () => Fill(page, new()));
    }

    static void Fill(Page page, SampleEvent sample)
    {
        var screens = page.Section("Screens", Sizes.Large);
        Build.Button(screens, Tone.Green, "A climb", static () => Travel(27), 400).Named("A climb").Place(-430, 0);
        Build.Button(screens, Tone.Red, "A fall", static () => Travel(1), 400).Named("A fall");
        Build.Button(screens, Tone.Blue, "All three", static () => UIOverlayManager.Open<UILeaderboardsView>(UILeaderboardsView.Prefab), 400).Place(430, 0);

        var room = page.Section("The event, part by part", 620);
        var parts = Parts(room);
        page.Canvas.GameObject.AddComponent<Stepper>().step = parts.OnInfoUpdate;
        Build.Button(room, Tone.Blue, "The next one", sample.Next, 520).FromBottom(100, 340);

        var placings = page.Section("Placings: a plain one, a vast one, none", 3 * Step);
        // The second score is one more than an int can hold, which proves the ulong path; the
        // third row has rank 0 and floor -1, for no placing. Spread is negated to put the first
        // row on top.
        foreach (var (i, (rank, score, floor)) in new (int, ulong, short)[] { (12, 1036, 4), (1, 2_147_483_648, 0), (0, 0, -1) }.Index())
            Result(Build.Row(placings, Tone.Dark, width: 1300).Place(0, -Placing.Spread(i, 3, Step))).Load(default, rank, score, 30, floor);
    }

    [Scene("gallery/event"), Exhibit("Event", "Each event with its rules, as a page of its own", "Nav_Events", Tone.Purple)]
    static void ShowEvent()
    {
        var canvas = Page.Quilt(Quilting.Events);
        SamplePlayer.Join();
        Build.PageHead(canvas, "Event", Page.Leave);
        canvas.Delay(0, () =>
        {
            Build.Button(canvas, Tone.Blue, "The next one", new SampleEvent().Next, Sizes.Half).FromBottom(Sizes.NavHeight / 2);
            var page = Templates.Get(UIMainView.Bundle, "Page_LiveEvent")!.Copy(canvas.Transform).GetComponent<UIMainPageEvents>()!;
            // The page is copied here and not opened as a screen, so its opening calls are made by
            // hand, in this order: load, open, focus.
            page.Load(null!);
            page.OnOpen();
            page.OnFocus();
        });
    }

    /// <summary>
    /// The move always ends at SampleEvent.OwnRank. A start of 27 reads as a climb and one of 1 as
    /// a fall only while that rank lies between the two.
    /// </summary>
    static void Travel(short from) => UIOverlayManager.instance!.OpenLeaderboardRankChangeView(SampleEvent.Board(dbLeaderboardGrp.LiveEvents), from,
        SampleEvent.OwnRank, LiveEventsSubManager.instance!.GetTierData());

    static UILiveEventInfoList Parts(RectTransform room)
    {
        // Asleep until it is whole.
        var root = Build.Group(room).Fill();
        root.GameObject.SetActive(false);
        var banner = UILiveEventInfoBanner.Make(root, 1300).FromTop(190);
        var name = UILiveEventInfoName.On(Build.Headline(banner, "", Letters.Title, 620).Place(0, 26));
        var (prefix, clock) = Build.BannerClock(Build.Group(root).SetSize(0, 0).FromTop(376));
        var button = Build.Group(root).SetSize(160, 160).FromBottom(100, -480);
        var icon = button.GameObject.AddComponent<UILiveEventInfoAccessBar>(bar => (bar.defaultIcon, bar.iconRenderer) =
            (Build.Icon(button, Look.Thing("Trophy"), 160).GameObject,
                Build.Picture(button, (OrvAssetSprite?)null, 160, 160).GetComponent<OrvAssetSpriteRenderer>()!));
        var shine = Build.Picture(button, Look.Piece("Badge_Green"), 72).At(1, 1).GameObject;
        // The watcher and the highlight sit on the same button, and the highlight gets the green
        // badge in its corner as the thing to show.
        NewAlertWatcher.On<LiveEventsNewAlertWatcher>(button).accessBarHighlight =
            button.GameObject.AddComponent<UIAccessBarHighlight>(made => made.highlight = shine);
        var list = root.GameObject.AddComponent<UILiveEventInfoList>(made => made.infoList =
            [banner, name, icon, UILiveEventInfoTimer.On(root, prefix, clock), UILiveEventInfoPointIcon.Make(root, 140).FromBottom(100, -220)]);
        // Has to come after infoList is filled: components added to a sleeping object get their
        // enabling calls only now, and would otherwise run with fields still unset.
        root.GameObject.SetActive(true);
        return list;
    }

    /// <summary>
    /// Gives a row its three labels inside the initializer, so they are in place before the caller
    /// uses Load. The rank text has two holes, for the rank and the number of ranks, as in 12 of
    /// 30.
    /// </summary>
    static UILeaderboardResult Result(Component row) => row.GameObject.AddComponent<UILeaderboardResult>(result =>
    {
        result.rankText = Build.Number(row, 0, Letters.Heading, "{0} of {1}").Left(Sizes.Margin);
        result.floorText = Build.Number(row, 0, Letters.Label, "Floor {0}");
        result.scoreText = Build.Number(row, 0, Letters.Heading, Build.Grouped).Right(Sizes.Margin);
    });

    /// <summary>Does what a screen does for its parts in each frame.</summary>
    sealed class Stepper : Component
    {
        /// <summary>
        /// Set only after the component has been added, and until then OnUpdate does nothing.
        /// </summary>
        public Action? step;

        protected override void OnUpdate() => step?.Invoke();
    }
}
