/*
 * Checks how reported mouse, wheel and finger input turns into clicks, drags and scrolling. Each
 * test builds boxes on a canvas that has an EventSystem and a PointerInputModule, reports input to
 * the static RawInput and runs frames, since reports take effect when a frame handles them.
 * Results are read from the calls list or from the state of the controls. Positions are given in
 * world units and converted to screen points on the way in.
 */
using System.Globalization;
using System.Numerics;

namespace Orvane.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    readonly GameObject canvas = GameObject.WithRect("canvas");
    readonly List<string> calls = [];

    public PointerTests()
    {
        canvas.AddComponent<Canvas>();
        canvas.AddComponent<EventSystem>();
        canvas.AddComponent<PointerInputModule>();
        // Parks the pointer far from the boxes, so that none starts out highlighted by where an
        // earlier test left it.
        RawInput.ReportMove(new(-1000, -1000));
        Frame();
    }

    public void Dispose()
    {
        // The release is handled while the canvas still exists, so no press is carried into the
        // next test. The last frame runs after the canvas has gone.
        RawInput.ReleaseAll();
        Frame();
        canvas.DestroyNow();
        Frame();
    }

    static void Frame() => FrameLoop.Run(FrameLoop.Step);

    /// <summary>
    /// Leaving out press keeps the button as it was, so a series of calls after a press makes a
    /// drag.
    /// </summary>
    static void Mouse(Vector2 world, bool? press = null)
    {
        RawInput.ReportMove(Stage.WorldToScreen(world));
        if (press is { } down)
            RawInput.Report(PointerButton.Left, down);
        Frame();
    }

    GameObject Box(string name, float x, float y, float width = 200, float height = 200, GameObject? parent = null)
    {
        // Boxes are centred on their position: the default size at x = 50 spans -50 to 150. A
        // later sibling lies in front of an earlier one.
        var box = GameObject.WithRect(name, (parent ?? canvas).Transform);
        box.Rect.SetSize(width, height).Place(x, y);
        box.AddComponent<Image>();
        return box;
    }

    Button Push(string name, float x, float y)
    {
        var button = Box(name, x, y).AddComponent<Button>();
        button.Clicked.Add(() => calls.Add(name));
        return button;
    }

    [Fact]
    public void A_click_needs_press_and_release_on_the_same_front_most_object()
    {
        var below = Push("below", 0, 0);
        var above = Push("above", 50, 0);
        Mouse(Vector2.Zero, true);
        Assert.Equal(SelectionState.Pressed, above.State);
        Mouse(Vector2.Zero, false);
        Assert.Equal(["above"], calls);

        // At -90 there is just "below", at 100 "above" lies in front. The press and the release
        // meet different objects, so neither is clicked.
        Mouse(new(-90, 0), true);
        Mouse(new(100, 0), false);
        Assert.Equal(["above"], calls);
        Assert.Equal((SelectionState.Normal, SelectionState.Highlighted), (below.State, above.State));

        above.GameObject.AddComponent<CanvasGroup>().BlocksRaycasts = false;
        // Press and release are both reported before one frame runs and must still make a click.
        // It now falls through "above" to the box behind.
        RawInput.Report(PointerButton.Left, true);
        RawInput.Report(PointerButton.Left, false);
        Mouse(Vector2.Zero);
        Assert.Equal(["above", "below"], calls);
    }

    [Fact]
    public void A_group_that_is_off_greys_its_buttons_out_and_takes_their_clicks()
    {
        var button = Push("button", 0, 0);
        button.TargetGraphic = button.GetComponent<Image>();
        // The fourth colour is the one for a disabled button, the only one here that can be told
        // from white.
        button.Colors = new(Color.White, Color.White, Color.White, Color.Black);
        var group = canvas.AddComponent<CanvasGroup>();
        group.Interactable = false;
        Mouse(Vector2.Zero, true);
        Mouse(Vector2.Zero, false);
        Assert.Empty(calls);
        Assert.Equal(Color.Black, button.TargetGraphic!.Color);
        group.Interactable = true;
        Frame();
        // The pointer never left, so the button goes straight to Highlighted without being entered
        // anew.
        Assert.Equal(SelectionState.Highlighted, button.State);
    }

    sealed class Tile : Component, IDragHandler, IPointerUpHandler
    {
        /// <summary>
        /// Drags and releases share one count, so a single number shows that neither was heard.
        /// </summary>
        public int Calls;

        public void OnDrag(PointerEventData eventData) => Calls++;
        public void OnPointerUp(PointerEventData eventData) => Calls++;
    }

    [Fact]
    public void A_pressed_tile_that_went_and_came_back_hears_nothing_of_the_old_press()
    {
        var tile = Box("tile", 0, 0).AddComponent<Tile>();
        Mouse(Vector2.Zero, true);
        Mouse(new(50, 0));
        Assert.Equal(1, tile.Calls);
        // Going off must cut the tie to the press, and coming back must not restore it. The
        // pointer stays within the tile's 100 units either way, so leaving it cannot be the reason
        // for the silence.
        tile.GameObject.SetActive(false);
        tile.GameObject.SetActive(true);
        Mouse(new(80, 0));
        Mouse(new(80, 0), false);
        Assert.Equal(1, tile.Calls);
    }

    [Fact]
    public void Dragging_a_list_scrolls_it_takes_the_click_from_its_buttons_and_springs_back()
    {
        var view = Box("view", 0, 0, 400, 400);
        var content = Box("content", 0, 0, 400, 1000, view);
        // Hung from its top edge, the content rests at y = 0, and a larger y shows what lies
        // further down. It can scroll by 1000 - 400 = 600.
        content.Rect.At(0.5f, 1).Place(0, 0);
        var scroll = view.AddComponent<ScrollRect>();
        scroll.Content = content.Rect;
        var button = Box("button", 0, 350, parent: content).AddComponent<Button>();
        button.Clicked.Add(() => calls.Add("button"));
        Assert.Equal(1, scroll.VerticalPosition, 3);

        Mouse(new(0, 0), true);
        for (int y = 30; y <= 330; y += 30)
            Mouse(new(0, y));
        // The pointer went 330 but the content 300: the first 30 go into starting the drag. 300 of
        // 600 is a position of 0.5.
        Assert.Equal(300, content.Rect.AnchoredPosition.Y, 1);
        Assert.Equal(0.5f, scroll.VerticalPosition, 2);
        for (int y = 300; y >= -300; y -= 30)
            Mouse(new(0, y));
        // Following the hand one to one would give 300 - 630 = -330. Past the end the content
        // gives way less and less, hence the smaller range.
        Assert.InRange(content.Rect.AnchoredPosition.Y, -200, -50);
        Mouse(new(0, -300), false);
        FrameLoop.Run(1);
        Assert.Equal(0, content.Rect.AnchoredPosition.Y, 0);
        Assert.Empty(calls);

        scroll.VerticalPosition = 0;
        // Position 1 is the top and 0 the bottom, so this is the full 600.
        Assert.Equal(600, content.Rect.AnchoredPosition.Y, 1);
    }

    [Fact]
    public void A_drag_follows_the_camera_that_shows_the_list()
    {
        var camera = new GameObject("camera", canvas.Transform).AddComponent<Camera>();
        camera.Transform.Position = new(5000, 0, 0);
        // A camera that shows nothing and stands far off. Converting the pointer with it would put
        // the slider's value elsewhere.
        camera.Layers = LayerMask.None;
        var lobby = new GameObject("lobby camera", canvas.Transform).AddComponent<Camera>(c => c.Depth = 1);
        lobby.OrthographicSize = Stage.Size.Y;
        var slider = Box("slider", 0, 0, 1000, 200).AddComponent<Slider>();
        RawInput.ReportMove(lobby.WorldToScreen(new(250, 0)));
        RawInput.Report(PointerButton.Left, true);
        Frame();
        // The slider spans -500 to 500, so x = 250 gives 750 / 1000.
        Assert.Equal(0.75f, slider.Value, 2);
    }

    [Fact]
    public void Fingers_press_and_drag_a_slider_without_a_threshold()
    {
        var track = Box("track", 0, 0, 400, 60);
        var slider = track.AddComponent<Slider>();
        slider.Fill = Box("fill", 0, 0, 0, 60, track).Rect;
        // The invariant culture keeps the decimal point whatever the machine's language.
        slider.ValueChanged.Add(v => calls.Add(v.ToString("0.00", CultureInfo.InvariantCulture)));
        RawInput.ReportTouch(7, Stage.WorldToScreen(new(-100, 0)), true);
        Frame();
        // Four units are 4 / 400 = 0.01 of the track. The change must show at once, where a list
        // would wait for a longer move.
        RawInput.ReportTouch(7, Stage.WorldToScreen(new(-96, 0)), true);
        Frame();
        RawInput.ReportTouch(7, Stage.WorldToScreen(new(900, 0)), true);
        Frame();
        RawInput.ReportTouch(7, Stage.WorldToScreen(new(0, 0)), false);
        Frame();
        Frame();
        // x = 900 is clamped to 1. Lifting the finger at 0 would mean 0.50, but a release sets no
        // value.
        Assert.Equal(["0.25", "0.26", "1.00"], calls);
        Assert.Equal(400, slider.Fill.Size.X, 1);
        Assert.Empty(RawInput.Touches);
    }

    [Fact]
    public void The_first_event_system_serves_again_when_a_second_has_gone()
    {
        Push("button", 0, 0);
        // The second system is created and destroyed while the first stays as it is, so the first
        // has to take over again by itself.
        new GameObject("second").AddComponent<EventSystem>().GameObject.DestroyNow();
        Mouse(new(0, 0), true);
        Mouse(new(0, 0), false);
        Assert.Equal(["button"], calls);
    }

    [Fact]
    public void A_button_that_came_back_under_the_pointer_shows_its_press()
    {
        var button = Push("button", 0, 0);
        Mouse(new(0, 0));
        // Switching off drops the button's state although the pointer does not move, so no new
        // enter event can be relied on.
        button.Enabled = false;
        button.Enabled = true;
        Mouse(new(0, 0), true);
        Assert.Equal(SelectionState.Pressed, button.State);
    }

    [Fact]
    public void A_drag_goes_on_from_where_code_put_the_content_and_the_wheel_stops_at_the_end()
    {
        var view = Box("view", 0, 0, 400, 400);
        var content = Box("content", 0, 0, 400, 2000, view).Rect.At(0.5f, 1).Place(0, 0);
        var scroll = view.AddComponent<ScrollRect>(s => s.Content = content);
        Mouse(new(0, 0), true);
        Mouse(new(0, 50));
        content.Place(0, 500);
        Mouse(new(0, 60));
        // The drag adds the pointer's last 10 units to where the code put the content, instead of
        // returning to the place it had at the press.
        Assert.Equal(510, content.AnchoredPosition.Y, 1);
        // The jump to 500 must not count as speed. 10 units in a sixtieth of a second make 600,
        // while the jump would give many times that.
        Assert.InRange(scroll.Velocity.Y, 0, 600);
        Mouse(new(0, 60), false);
        RawInput.ReportScroll(new(0, -1));
        FrameLoop.Run(1);
        // A scroll of -1 moves the content on by one WheelStep. The margin leaves room for what
        // remains of the drag's speed.
        Assert.InRange(content.AnchoredPosition.Y, 510 + scroll.WheelStep - 1, 510 + scroll.WheelStep + 5);
        RawInput.ReportScroll(new(0, 20));
        FrameLoop.Run(0.2);
        // Twenty steps back overshoot the start by far. The content has to stand at 0 after a
        // short time, not swing past it.
        Assert.Equal(0, content.AnchoredPosition.Y, 1);
    }
}
