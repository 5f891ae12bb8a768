/*
 * Drives a GameWindow through SDL's event queue and checks what the game draws and hears. The
 * tests push made-up events and then call Step by hand, or let Run loop until a Script component
 * has played its steps and pushed the quit event. Small components count pictures or write down
 * pointer calls as the evidence. GameWindow.IgnoresFocus, Time and RawInput are static, so tests
 * that change them put them back for whoever runs next.
 */
using System.Diagnostics;
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Orvane.Engine.Tests;

/// <summary>Runs a real window on SDL's screenless driver, which has no OpenGL either.</summary>
public sealed unsafe class WindowTests : Scenery
{
    /// <summary>
    /// Plays one queued action per update. The update after the last action ends GameWindow.Run by
    /// pushing a quit event, so a script needs no end of its own.
    /// </summary>
    sealed class Script : Component
    {
        public Queue<Action> Steps = [];

        protected override void OnUpdate()
        {
            // A window that is late runs several frames before it looks at its events again.
            if (SDL_HasEvent(SDL_EventType.SDL_EVENT_KEY_DOWN))
                return;
            if (Steps.Count == 0)
                Push(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT });
            else
                Steps.Dequeue()();
        }
    }

    sealed class Restless : Renderer
    {
        public int Pictures;

        protected internal override Rect Bounds => new(-10, -10, 20, 20);

        /// <summary>
        /// Counts calls of Draw, where Counted counts frames.
        /// </summary>
        protected internal override void Draw(DrawContext context) => Pictures++;
    }

    sealed class Lamp : Ornament
    {
        /// <summary>
        /// Turns 120 degrees a second, so an ornament is in motion in each frame.
        /// </summary>
        protected override void OnUpdate() => Transform.LocalAngle += 120 * Delta;
    }

    sealed class Counted : Image
    {
        long frame;

        public int Pictures;

        protected internal override bool IsStill => true;

        // One picture can be drawn in several bands.
        protected internal override void Draw(DrawContext context) => Pictures += frame != (frame = Time.Frame) ? 1 : 0;
    }

    sealed class Bell : Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler
    {
        public string Heard = "";

        public void OnPointerDown(PointerEventData eventData) => Heard += "press ";

        /// <summary>
        /// A press that was cancelled arrives as a release whose hit is not this object, which is
        /// written as "slip". The words carry their own spaces, so the expected strings must match
        /// them exactly.
        /// </summary>
        public void OnPointerUp(PointerEventData eventData) => Heard += eventData.CurrentHit.Object == GameObject ? "release " : "slip";

        public void OnPointerClick(PointerEventData eventData) => Heard += "click";
    }

    static GameWindow Open()
    {
        // The hint has to be set before the window opens, since SDL picks its video driver when it
        // starts up. Less severe messages are muted just while opening.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy");
        Log.PrintUpTo = LogKind.Exception;
        var window = GameWindow.Open("test");
        Log.PrintUpTo = LogKind.Warning;
        Assert.NotNull(window);
        return window;
    }

    /// <summary>
    /// SDL copies the event into its queue, so the address of the parameter is needed no longer
    /// than the call.
    /// </summary>
    static void Push(SDL_Event e) => SDL_PushEvent(&e);

    static void PushMouse(SDL_EventType type, float x, float y, bool down)
    {
        var e = new SDL_Event { type = (uint)type };
        // SDL_Event is a union: motion and button lay their fields out differently, so the type
        // decides which of them is filled.
        if (type == SDL_EventType.SDL_EVENT_MOUSE_MOTION)
            (e.motion.x, e.motion.y) = (x, y);
        else
            (e.button.x, e.button.y, e.button.button, e.button.down) = (x, y, (byte)SDLButton.SDL_BUTTON_LEFT, down);
        Push(e);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void WithoutEverHavingTheFocusItDrawsSeldomExceptForTools(bool isTool)
    {
        const int steps = 30;
        using var window = Open();
        // This driver focuses whatever it shows. The window must hear neither of that nor of its end.
        SDL_HideWindow(SDL_GetKeyboardFocus());
        SDL_FlushEvent(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
        SDL_FlushEvent(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST);
        var thing = new GameObject("restless", Canvas.Transform).AddComponent<Restless>();
        var watch = Stopwatch.StartNew();
        GameWindow.IgnoresFocus = isTool;
        for (int i = 0; i < steps; i++)
            window.Step();
        GameWindow.IgnoresFocus = false;
        // A tool draws in each of the 30 steps. Otherwise the limit follows the real time spent:
        // half a second allows 1 + 0.5 * 10 = 6 pictures.
        Assert.InRange(thing.Pictures, isTool ? steps : 2, isTool ? steps : 1 + watch.Elapsed.TotalSeconds * 10);
    }

    [Fact]
    public void AtRestItShowsOrnamentsSeldomAndAllElseAtOnce()
    {
        const int steps = 30;
        using var window = Open();
        GameWindow.IgnoresFocus = true;
        // Lamp turns the very object that Counted draws, so the count tells how often the
        // ornament's motion is shown.
        var lamp = GameObject.WithRect("lamp", Canvas.Transform).AddComponent<Lamp>().GameObject.AddComponent<Counted>();
        var stone = Add(0, 0, 100, 100, Color.White);
        window.Step();
        FrameLoop.Run(6);
        var watch = Stopwatch.StartNew();
        // Arguments are evaluated from left to right, so the watch is read after the 30 steps have
        // run. If they took 0.5 seconds, up to 2 + 10 pictures are allowed.
        Assert.InRange(Pictures(static () => { }), 2, 2 + (int)(watch.Elapsed.TotalSeconds / 0.046));
        // The stone is no ornament. Its turning must bring a picture in each step, and the lamp is
        // drawn along with it.
        Assert.Equal(steps, Pictures(() => stone.Transform.LocalAngle++));
        // A long rest without input, after which even the ornament stops being shown.
        FrameLoop.Run(60);
        // One for what moved before it fell asleep.
        Assert.InRange(Pictures(static () => { }), 0, 1);
        // From the very frame of the touch on.
        PushMouse(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 30, 40, false);
        Assert.Equal(steps, Pictures(static () => { }));
        GameWindow.IgnoresFocus = false;

        int Pictures(Action change)
        {
            int before = lamp.Pictures;
            for (int i = 0; i < steps; i++)
            {
                change();
                window.Step();
            }
            return lamp.Pictures - before;
        }
    }

    [Theory]
    [InlineData(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, false, "press release click")]
    [InlineData(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, false, "press slip")]
    [InlineData(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED, false, "press slip")]
    [InlineData(SDL_EventType.SDL_EVENT_FINGER_UP, true, "press release click")]
    [InlineData(SDL_EventType.SDL_EVENT_FINGER_CANCELED, true, "press slip")]
    [InlineData(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, true, "press slip")]
    public void OnlyWhatAHandLetsGoOfIsClicked(SDL_EventType end, bool isFinger, string heard)
    {
        using var window = Open();
        // Large enough that the pointer is over it throughout, so "slip" can come from nothing but
        // the cancelled press.
        var bell = Add(0, 0, 2000, 3000, Color.White).GameObject.AddComponent<Bell>();
        Canvas.GameObject.AddComponent<EventSystem>();
        Canvas.GameObject.AddComponent<PointerInputModule>();
        Report(isFinger ? SDL_EventType.SDL_EVENT_FINGER_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, true);
        window.Step();
        // For the rows that end with a lost focus, a minimized window or a cancelled finger, this
        // ends the press without a hand letting go. The real release further down must then add
        // nothing to what was heard.
        Report(end, false);
        window.Step();
        // Undoes the minimizing, so the later release reaches a window that is shown again.
        Push(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_RESTORED });
        window.Step();
        if (isFinger)
            // It may still lie there, and tremble.
            Report(SDL_EventType.SDL_EVENT_FINGER_MOTION, true);
        window.Step();
        Report(isFinger ? SDL_EventType.SDL_EVENT_FINGER_UP : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, false);
        window.Step();
        Assert.Equal(heard, bell.Heard);

        void Report(SDL_EventType type, bool down)
        {
            if (type is SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP)
                PushMouse(type, 100, 100, down);
            else
                Push(new SDL_Event { type = (uint)type, tfinger = { fingerID = (SDL_FingerID)1, x = 0.5f, y = 0.5f } });
        }
    }

    /// <param name="deeds">d: down, m: on by a good way, b: back again, u: up; a space shows a picture.</param>
    [Theory]
    [InlineData("dmu", false, "press release "), InlineData("dmu", true, "press release ")]
    [InlineData("d mud u", false, "press release press release click"), InlineData("d mud u", true, "press release press release click")]
    [InlineData("dududu", false, "press release click"), InlineData("dud udu", false, "press release clickpress release click")]
    [InlineData("d udu", false, "press press release click")]
    [InlineData("dmub", false, "press release "), InlineData("dum", false, "press release click"), InlineData("d um", false, "press release click")]
    public void WhatFallsIntoOneLatePictureIsHeardInItsOrder(string deeds, bool isFinger, string heard)
    {
        using var window = Open();
        var bell = Add(0, 0, 2000, 3000, Color.White).GameObject.AddComponent<Bell>();
        // The list around the bell takes over a press that moves far enough, which is why "dmu"
        // ends without a click.
        Canvas.GameObject.AddComponent<ScrollRect>();
        Canvas.GameObject.AddComponent<EventSystem>();
        Canvas.GameObject.AddComponent<PointerInputModule>();
        float y = 100;
        // The four added spaces are pictures without new events. They let input that was held back
        // for later pictures play out before the check.
        foreach (char deed in deeds + "    ")
        {
            // Positions add up: "dmub" goes from 100 to 300 and back to 100. It still gives no
            // click, so the way there must count even when it is undone before the next picture.
            y += deed == 'm' ? 200 : deed == 'b' ? -200 : 0;
            if (deed == ' ')
                window.Step();
            else if (isFinger)
                Push(new SDL_Event
                {
                    type = (uint)(deed == 'd' ? SDL_EventType.SDL_EVENT_FINGER_DOWN : deed == 'm' ? SDL_EventType.SDL_EVENT_FINGER_MOTION
                        : SDL_EventType.SDL_EVENT_FINGER_UP),
                    tfinger = { fingerID = (SDL_FingerID)1, x = 0.5f, y = y / 1000 },
                });
            else
                PushMouse(deed == 'd' ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : deed == 'u' ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                    : SDL_EventType.SDL_EVENT_MOUSE_MOTION, 100, y, deed == 'd');
        }
        // Presses crowded into one picture may merge: "dududu" is heard as one click, while "dud
        // udu", split by a picture, is heard as two.
        Assert.Equal(heard, bell.Heard);
    }

    [Fact]
    public void TheGameGoesOnWhileTheWindowIsHeld()
    {
        using var window = Open();
        window.Step();
        long frame = Time.Frame;
        var held = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_EXPOSED };
        held.window.data1 = 1;
        Push(held);
        // No Step follows the push, so the frame must have run inside SDL_PushEvent itself.
        Assert.InRange(Time.Frame, frame + 1, long.MaxValue);
    }

    [Fact]
    public void ShowsTheGameWithoutOpenGlAndReportsWhatHandsDo()
    {
        var seen = new List<string>();
        using var window = Open();
        var script = new GameObject("script", Canvas.Transform);
        script.AddComponent<Script>(s => s.Steps = new(
        [
            () =>
            {
                // The stage fills the upright window: a point near the lower left corner.
                PushMouse(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 10, Stage.ScreenSize.Y - 20, false);
                PushMouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 10, Stage.ScreenSize.Y - 20, true);
                var key = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_KEY_DOWN };
                (key.key.key, key.key.down, key.key.mod) = (SDL_Keycode.SDLK_C, true, SDL_Keymod.SDL_KMOD_LCTRL);
                Push(key);
            },
            () => seen.Add($"{RawInput.PrimaryPosition} {RawInput.PrimaryWentDown} {RawInput.IsDown(Key.C)} {Keyboard.Strokes.Single()}"),
        ]));
        try
        {
            window.Run();
        }
        finally
        {
            // Stepped time and released keys are what the other tests count on, so both are
            // restored even if Run throws.
            Time.IsStepped = true;
            RawInput.ReleaseAll();
        }
        // SDL counts y from the top and RawInput from the bottom, so ScreenSize.Y - 20 comes back
        // as 20. The left control key is reported as Command.
        Assert.Equal([$"{new Vector2(10, 20)} True True {new KeyStroke(Key.C, Command: true)}"], seen);
    }
}
