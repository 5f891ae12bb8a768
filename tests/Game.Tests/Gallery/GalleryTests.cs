/*
 * Drives the gallery's scenes through the engine and checks what a user would see: errors, idle
 * cost, taps, drags and scrolling. Most tests open a scene by name with Open, which loads it and
 * lets it run for a moment, then look up components with Find and touch them through Finger.
 * Scenes, FrameLoop and Stage are static, so the constructor registers the gallery's assembly and
 * fixes the stage size before each test. The collection attribute keeps these tests from running
 * beside others of the same collection. Logged errors gather in the errors field.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.UI;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Gallery;

[Collection(SharedState.Name)]
public sealed class GalleryTests : IDisposable
{
    readonly LogEar errors = LogEar.ForErrorsAndWrongNames();
    readonly ShippedHeroes heroes = new();

    public GalleryTests()
    {
        GameHost.Register(typeof(Page).Assembly);
        Stage.Resize(720, 1280);
    }

    public void Dispose()
    {
        errors.Dispose();
        heroes.Dispose();
        // A scene that builds nothing takes the place of the last gallery page, so later tests do
        // not start with that page still active.
        Scenes.Register("nothing", () => { });
        Scenes.Load("nothing");
    }

    [Fact]
    public void Every_scene_runs_and_draws_without_an_error()
    {
        string[] scenes = [.. Scenes.Known.Where(n => n.StartsWith("gallery"))];
        // Without this check a failed registration would leave the list empty, and the loop below
        // would pass without running a scene.
        Assert.True(scenes.Length > 15);
        var found = new List<string>();
        foreach (var scene in scenes)
        {
            Scenes.Load(scene);
            FrameLoop.Run(2);
            // Only the act of drawing matters here: what goes wrong in it is heard by the log, and
            // the picture is thrown away.
            Stage.Snapshot(180, 320).Dispose();
            found.AddRange(errors.Heard.Distinct().Select(error => $"{scene}: {error}"));
            // The list is emptied after each scene, so that an error is reported once and under
            // the scene that caused it.
            errors.Heard.Clear();
        }
        Assert.True(found.Count == 0, string.Join("\n", found));
    }

    [Fact]
    public void A_screen_at_rest_is_not_drawn_again_and_allocates_nothing()
    {
        using var window = new DrawContext(null, isForWindow: true);
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(180, 320));
        var canvas = surface.Canvas;
        Open("gallery/pager");
        // The first run shows that drawing does get noticed, so the zero expected later means
        // something. It also gets first-use allocations out of the way before the bytes are
        // counted.
        Assert.NotEqual(0, Drawn(5));
        long before = GC.GetAllocatedBytesForCurrentThread();
        // The frames must run before the tuples are built. Tuples are evaluated left to right, so
        // calling Drawn inside the assertion would read the byte count before the 30 frames had
        // run.
        int drawn = Drawn(30);
        Assert.Equal((before, 0), (GC.GetAllocatedBytesForCurrentThread(), drawn));

        int Drawn(int frames)
        {
            int count = 0;
            for (; frames > 0; frames--)
            {
                FrameLoop.Run(FrameLoop.Step);
                count += Stage.DrawIfChanged(window, canvas, 180, 320) ? 1 : 0;
            }
            return count;
        }
    }

    [Fact]
    public void An_entry_opens_its_scene_and_the_way_back_leads_to_the_list()
    {
        Open("gallery");
        var entry = Find<Plate>("gallery/animators");
        // Moves the content by the entry's own height on the stage, which brings the entry to
        // about Y 0, where the finger can reach it. The frame after it lets the new position take
        // effect.
        Find<ScrollRect>("List").Content!.AnchoredPosition -= new System.Numerics.Vector2(0, Finger.PlaceOf(entry).Y);
        FrameLoop.Run(1);
        Finger.Tap(entry);
        Assert.Equal("gallery/animators", Scenes.Active.Name);
        FrameLoop.Run(0.5);
        Finger.Tap(Find<Image>("TitleBar").GameObject.GetComponentInChildren<Button>()!);
        Assert.Equal("gallery", Scenes.Active.Name);
    }

    [Fact]
    public void A_button_counts_only_where_the_finger_is_lifted_from_it()
    {
        Open("gallery/buttons");
        var room = Find<Plate>("The one that matters");
        var button = room.GameObject.GetComponentInChildren<Button>()!;
        var count = room.GameObject.GetComponentInChildren<UITextInt>()!;
        Finger.Press(Finger.PlaceOf(button));
        Assert.True(button.Transform.LocalScale.X < 0.96f);
        Finger.Release();
        Assert.Equal(1, count.value);
        // The second press starts on the button but ends over the counter, so the count must stay
        // at 1 and not go to 2.
        Finger.Press(Finger.PlaceOf(button));
        Finger.MoveTo(Finger.PlaceOf(count));
        Finger.Release();
        Assert.Equal(1, count.value);
    }

    [Fact]
    public void A_dialog_takes_all_touches_until_it_is_closed()
    {
        Open("gallery/dialogs");
        var overlays = UI.MetaUI.UIOverlayController.instance!;
        // The place is taken once, while the button is uncovered. Later taps go to that point and
        // not to the button, so the second one meets whatever the dialog has put there, and one
        // overlay is open instead of two.
        var ask = Finger.PlaceOf(Finger.Find<Button>("An error"));
        for (int i = 0; i < 2; i++)
            Finger.Tap(ask);
        Assert.Equal(1, overlays.overlayCount);
        Finger.Tap("Accept");
        FrameLoop.Run(0.4);
        Finger.Tap(ask);
        Assert.Single(PopupMessageManager.Open).Accept();
    }

    [Fact]
    public void A_climb_is_cheered_when_it_ends_and_a_fall_after_it_is_not()
    {
        Open("gallery/boards");
        // Each entry gives the button, the rank shown at first and whether a cheer follows. The
        // second climb shows that a fall in between does not spoil the next cheer; the check at
        // the start of each turn shows that an earlier cheer is hidden again.
        foreach (var (way, from, isCheered) in new[] { ("A climb", 27, true), ("A fall", 1, false), ("A climb", 27, true) })
        {
            Finger.Tap(way);
            var view = UI.MetaUI.UILeaderboardRankChangeView.instance!;
            Assert.Equal((from, false), (view.myEntry.rankText.value, view.cheer.GameObject.ActiveSelf));
            FrameLoop.Run(2.6);
            Assert.Equal((SampleEvent.OwnRank, isCheered), (view.myEntry.rankText.value, view.cheer.GameObject.ActiveSelf));
            FrameLoop.Run(2);
            Assert.False(view.isOpen);
        }
        Assert.Empty(errors.Heard);
    }

    [Fact]
    public void A_card_dropped_on_another_changes_places_with_it()
    {
        Open("gallery/drag");
        var shown = new List<UI.MetaUI.UIUnit>();
        Find<Canvas>("Page").GameObject.GetComponentsInChildren(shown);
        var cards = shown.ConvertAll(card => card.Transform.Parent!);
        // The two slots are noted before the drag, because afterwards the parents are what has
        // changed.
        Transform one = cards[0].Transform.Parent!, other = cards[1].Transform.Parent!;
        Finger.Press(Finger.PlaceOf(cards[0]));
        Finger.MoveTo(Finger.PlaceOf(cards[1]));
        Finger.Release();
        FrameLoop.Run(0.5);
        Assert.Same(other, cards[0].Transform.Parent);
        Assert.Same(one, cards[1].Transform.Parent);
        // The right parent alone would not show that the card has finished moving into its slot.
        Assert.True(cards[0].Transform.LocalPosition.Length() < 0.1f);
    }

    [Fact]
    public void A_list_follows_the_finger_and_springs_back_from_its_end()
    {
        Open("gallery");
        var list = Find<ScrollRect>("List");
        var middle = Finger.PlaceOf(list);
        float rest = list.Content!.AnchoredPosition.Y;
        Finger.Press(middle);
        Finger.MoveTo(middle with { Y = middle.Y - 600 });
        // The list is already at its end, so it gives way by at least 50 but by less than the 600
        // the finger travels.
        Assert.InRange(list.Content.AnchoredPosition.Y, rest - 599, rest - 50);
        Finger.Release();
        FrameLoop.Run(1.5);
        Assert.Equal(rest, list.Content.AnchoredPosition.Y, 1f);

        // All the way down, where the last plate is to be seen whole.
        for (int i = 0; i < 5; i++)
        {
            Finger.Press(middle with { Y = middle.Y - 900 });
            Finger.MoveTo(middle with { Y = middle.Y + 900 });
            Finger.Release();
        }
        FrameLoop.Run(1.5);
        Assert.Equal(0, list.VerticalPosition, 0.01f);
        // Checks that the lower edge of the plate lies between the bottom and the top of the
        // visible area.
        Assert.InRange(Find<Plate>("gallery/tweens").Rect.WorldRect.Y, list.View.WorldRect.Y, list.View.WorldRect.Top);
    }

    [Fact]
    public void The_guide_shows_the_first_screen_as_it_is()
    {
        // Three steps up from the folder of this source file lead to the top of the source tree,
        // so the test needs the sources at the path where they were compiled.
        var top = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(Here())!, "../../.."));
        Assert.Contains(File.ReadAllText(Path.Combine(top, "tools/Gallery/Pages/SoupPage.cs")).Trim(),
            File.ReadAllText(Path.Combine(top, "docs/contributing.md")));
    }

    /// <summary>
    /// The compiler fills in the path of the calling file, but only when the argument is left out.
    /// </summary>
    static string Here([System.Runtime.CompilerServices.CallerFilePath] string file = "") => file;

    static void Open(string scene)
    {
        Scenes.Load(scene);
        FrameLoop.Run(0.8);
    }

    static T Find<T>(string name) where T : Component
    {
        var all = new List<T>();
        foreach (var root in Scenes.AllRoots())
            root.GetComponentsInChildren(all);
        // First throws when no component has the name, so a renamed object fails here and not
        // later as a null.
        return all.First(c => c.Name == name);
    }
}
