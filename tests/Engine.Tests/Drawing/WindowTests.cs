using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Orvane.Engine.Tests;

/// <summary>Runs a real window on SDL's screenless driver, which has no OpenGL either.</summary>
public sealed unsafe class WindowTests : Scenery
{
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

    static void Push(SDL_Event e) => SDL_PushEvent(&e);

    static void PushMouse(SDL_EventType type, float x, float y, bool down)
    {
        var e = new SDL_Event { type = (uint)type };
        if (type == SDL_EventType.SDL_EVENT_MOUSE_MOTION)
            (e.motion.x, e.motion.y) = (x, y);
        else
            (e.button.x, e.button.y, e.button.button, e.button.down) = (x, y, (byte)SDLButton.SDL_BUTTON_LEFT, down);
        Push(e);
    }

    [Fact]
    public void ShowsTheGameWithoutOpenGlAndReportsWhatHandsDo()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy");
        var seen = new List<string>();
        Log.PrintUpTo = LogKind.Exception;
        using var window = GameWindow.Open("test");
        Log.PrintUpTo = LogKind.Warning;
        Assert.NotNull(window);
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
            Time.IsStepped = true;
            RawInput.ReleaseAll();
        }
        Assert.Equal([$"{new Vector2(10, 20)} True True {new KeyStroke(Key.C, Command: true)}"], seen);
    }
}
