using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Engine;

/// <summary>The window on the desktop: shows the stage, lets the frames run and reports what hands do.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    const double LongestFarewell = 10;

    /// <summary>Seconds between two pictures while the player is busy with another window. The game itself keeps its pace.</summary>
    const double AsideStep = 0.1;

    /// <summary>The same for what moves only for show, once nobody has touched anything for so long. A little less than three frames.</summary>
    const double ShowStep = 0.046, RestsAfter = 5;

    /// <summary>The one that is open.</summary>
    static GameWindow? current;

    SDL_Window* window;
    Pacer? pacer;
    WindowSurface surface;
    bool isClosed, isMinimized;
    long drawnAt, shownAt;
    bool? maySleep;
    Rect? typingArea;
    Vector2 edge;
    Vector2? pressedAt;

    GameWindow(SDL_Window* window, WindowSurface surface)
    {
        this.window = window;
        this.surface = surface;
        Clipboard.HasWindow = true;
        current = this;
        SDL_AddEventWatch(&OnEvent, 0);
    }

    /// <summary>For tools that need a certain size, whatever the screen has room for.</summary>
    public static (int Width, int Height)? WantedSize { get; set; }

    /// <summary>For tools that play or measure while nobody gives their window the focus.</summary>
    public static bool IgnoresFocus { get; set; }

    /// <summary>Opens the window where it was left; none, with a line in the log, when there is no screen.</summary>
    public static GameWindow? Open(string title)
    {
        NativeHeap.Tune();
        // On X11 the older way to OpenGL crashes inside some drivers, and may be missing. Windows has no EGL. Once video has started it is too late.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_VIDEO_FORCE_EGL, "1");
        // Or a finger would be a mouse, too.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            Log.Warning($"There is no screen to open a window on ({SDL_GetError()}). Under xvfb-run the game plays on a virtual one.");
            return null;
        }
        var place = WindowPlace.Recall();
        var (width, height) = WantedSize ?? (place.Width, place.Height);
        const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        OpenGlSurface.Prepare();
        var window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        WindowSurface? surface = window == null ? null : OpenGlSurface.Create(window);
        if (surface == null)
        {
            Log.Warning($"OpenGL does not work here, so drawing will be slow ({SDL_GetError()}).");
            if (window != null)
                SDL_DestroyWindow(window);
            window = SDL_CreateWindow(title, width, height, flags);
            if (window == null)
            {
                Log.Warning($"The window does not open ({SDL_GetError()}).");
                SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
                return null;
            }
            surface = new MemorySurface(window);
        }
        SDL_SetWindowMinimumSize(window, 270, 360);
        if (WantedSize == null)
            SDL_SetWindowPosition(window, place.Left, place.Top);
        SDL_ShowWindow(window);
        BundleFile.DecodesAhead = true;
        return new(window, surface);
    }

    public void SetIcon(SKImage picture)
    {
        using var bitmap = SKBitmap.FromImage(picture);
        using var pixels = bitmap.Copy(SKColorType.Rgba8888);
        var icon = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, pixels.GetPixels(), pixels.RowBytes);
        if (icon == null)
            return;
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>As a person would by its corner; the stage follows when the system has done it.</summary>
    public void Resize(int width, int height) => SDL_SetWindowSize(window, width, height);

    public bool IsClosed => isClosed;

    /// <summary>Asked of the system, as no event tells of a focus that never came.</summary>
    bool IsAside => !IgnoresFocus && (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) == 0;

    public void Close() => isClosed = true;

    /// <summary>Says something in a box of the system's, for a program that cannot go on; without a screen, only on the console.</summary>
    public static void Apologize(string title, string text)
    {
        Console.Error.WriteLine(text);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text, null);
    }

    /// <summary>Runs the game until the window is closed.</summary>
    /// <param name="isBusy">While this holds the game goes on unseen, to finish what must not be lost.</param>
    public void Run(Func<bool>? isBusy = null)
    {
        Time.IsStepped = false;
        while (!isClosed)
            Step();
        SDL_HideWindow(window);
        AudioDevice.IsResting = true;
        RawInput.ReleaseAll();
        FrameLoop.Quit();
        for (double end = Time.Real + LongestFarewell; isBusy?.Invoke() == true && Time.Real < end; Thread.Sleep(2))
            FrameLoop.Run(FrameLoop.Step);
        Preferences.Shared.Save();
    }

    /// <summary>Waits until a frame is due, and runs and shows it; more than one when it is late.</summary>
    public void Step()
    {
        if (pacer == null)
            FitStage();
        pacer ??= new();
        HandleEvents();
        RunFrame();
    }

    /// <summary>
    /// While its title or edge is held, Windows hands out no events, and macOS none while it is resized. SDL then asks for
    /// every picture here, within the call that waits for events.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool OnEvent(nint _, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 != 0 && current is { pacer: not null } window)
        {
            window.FitStage();
            window.RunFrame();
        }
        return true;
    }

    void RunFrame()
    {
        Notices.Deliver(isMinimized);
        if (isMinimized)
        {
            // Waiting for an event instead would ask a thousand times a second on some systems.
            SDL_Delay(100);
            return;
        }
        for (int steps = pacer!.Next(); steps > 0; steps--)
        {
            FrameLoop.Update();
            if (steps > 1)
                FrameLoop.End();
        }
        if (!IsAside || Stopwatch.GetElapsedTime(drawnAt).TotalSeconds >= AsideStep)
            Draw();
        FrameLoop.End();
    }

    /// <summary>The machine has slept. Where that has cost the card its pictures, they are all brought there anew.</summary>
    internal static void WakeUp()
    {
        if (current is not { surface: OpenGlSurface { ForgetsInSleep: true } } awake)
            return;
        awake.surface.Dispose();
        awake.surface = OpenGlSurface.Create(awake.window) ?? (WindowSurface)new MemorySurface(awake.window);
    }

    /// <summary>A minimised game stands still and is silent.</summary>
    internal void SetMinimized(bool value)
    {
        if (value == isMinimized)
            return;
        AudioDevice.IsResting = isMinimized = value;
        if (value)
            RawInput.ReleaseAll();
        FrameLoop.Pause(value);
    }

    public void Dispose()
    {
        if (window == null)
            return;
        Clipboard.HasWindow = false;
        SDL_RemoveEventWatch(&OnEvent, 0);
        current = null;
        surface.Dispose();
        SDL_DestroyWindow(window);
        window = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    void Draw()
    {
        drawnAt = Stopwatch.GetTimestamp();
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        if (surface.Begin(width, height) is not { } canvas)
            return;
        try
        {
            bool isShowDue = Time.Real - RawInput.LastInputTime < RestsAfter || Stopwatch.GetElapsedTime(shownAt).TotalSeconds > ShowStep;
            if (!Stage.DrawIfChanged(surface.Context, canvas, width, height, isShowDue))
                return;
            shownAt = drawnAt;
            surface.Show();
        }
        catch (Exception error)
        {
            Log.Exception(error);
            canvas.RestoreToCount(1);
        }
    }

    void FitStage()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Stage.Resize(width, height);
        edge = (new Vector2(width, height) - Stage.ScreenSize) / 2;
    }

    /// <summary>Tells the system where letters go, so that its own windows for foreign scripts open there.</summary>
    void FollowTyping()
    {
        if (Keyboard.TypingArea == typingArea)
            return;
        typingArea = Keyboard.TypingArea;
        if (typingArea is not { } area)
        {
            SDL_StopTextInput(window);
            Keyboard.ReportComposition("", 0);
            return;
        }
        float density = SDL_GetWindowPixelDensity(window);
        Vector2 min = Stage.WorldToScreen(area.Min), max = Stage.WorldToScreen(area.Max);
        var place = new SDL_Rect
        {
            x = (int)((min.X + edge.X) / density), y = (int)((Stage.ScreenSize.Y - max.Y + edge.Y) / density),
            w = (int)((max.X - min.X) / density), h = (int)((max.Y - min.Y) / density),
        };
        SDL_SetTextInputArea(window, &place, 0);
        SDL_StartTextInput(window);
    }

    void HandleEvents()
    {
        FollowTyping();
        if (maySleep != Device.MaySleep)
            _ = (maySleep = Device.MaySleep) == true ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
        SDL_PumpEvents();
        TakeEvents();
    }

    /// <summary>
    /// A frame knows of a pointer's last place alone, and takes presses for older than releases. A drag that it would misunderstand waits for the
    /// next one, or a swipe that falls into one late picture would be a click, and a drag would miss its end. Hasty clicks at one place do not wait:
    /// the second would answer what the first has opened, before anybody has seen it.
    /// </summary>
    void TakeEvents()
    {
        bool isNew = false, hasDragged = false;
        Vector2? liftedAt = null;
        SDL_Event e;
        while (Read(&e, SDL_EventAction.SDL_PEEKEVENT))
        {
            bool isPress = e.Type is SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_FINGER_DOWN;
            bool isRelease = e.Type is SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP or SDL_EventType.SDL_EVENT_FINGER_UP;
            var place = PlaceOf(in e);
            bool isFar = (pressedAt ?? liftedAt) is { } from && place is { } to && Vector2.Distance(from, to) > EventSystem.Current?.DragThreshold;
            bool isDrag = isFar && pressedAt != null;
            // What a hand does elsewhere once it has let go would move the place where it did.
            if (pressedAt == null ? isFar || isPress && hasDragged
                // A finger drags nothing in the frame in which it is lifted.
                : isDrag && isNew && !isPress || hasDragged && e.Type == SDL_EventType.SDL_EVENT_FINGER_UP)
                return;
            isNew |= isPress;
            hasDragged |= isDrag;
            if (isPress || isRelease)
                (pressedAt, liftedAt) = (isPress ? place : null, isPress ? null : place);
            Read(&e, SDL_EventAction.SDL_GETEVENT);
            Handle(in e);
        }

        static bool Read(SDL_Event* e, SDL_EventAction how) =>
            SDL_PeepEvents(e, 1, how, (uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST) > 0;
    }

    Vector2? PlaceOf(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                return ToStage(e.motion.x, e.motion.y);
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                return ToStage(e.button.x, e.button.y);
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION or SDL_EventType.SDL_EVENT_FINGER_UP:
                int width, height;
                SDL_GetWindowSize(window, &width, &height);
                return ToStage(e.tfinger.x * width, e.tfinger.y * height);
            default:
                return null;
        }
    }

    void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                isClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                FitStage();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                surface.Context.Still?.Distrust();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOVED or SDL_EventType.SDL_EVENT_WINDOW_RESIZED when WantedSize == null:
                WindowPlace.Keep(window);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                SetMinimized(e.Type == SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                RawInput.ReleaseAll();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                RawInput.ReportMove(PlaceOf(in e)!.Value);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                RawInput.ReportMove(PlaceOf(in e)!.Value);
                if (KeyMap.ButtonOf(e.button.Button) is { } button)
                    RawInput.Report(button, e.button.down);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                RawInput.ReportScroll(new(e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION or SDL_EventType.SDL_EVENT_FINGER_UP:
                RawInput.ReportTouch((int)e.tfinger.fingerID, PlaceOf(in e)!.Value, e.Type != SDL_EventType.SDL_EVENT_FINGER_UP,
                    isMove: e.Type == SDL_EventType.SDL_EVENT_FINGER_MOTION);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                var key = KeyMap.KeyOf(e.key.key);
                RawInput.Report(key, e.key.down);
                if (e.key.down)
                    Keyboard.Report(new(key, null, (e.key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0,
                        (e.key.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Keyboard.Report(new(Key.None, e.text.GetText()));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Keyboard.ReportComposition(e.edit.GetText() ?? "", e.edit.start);
                break;
        }
    }

    /// <summary>From the window's units, y down, to the stage's pixels, y up.</summary>
    Vector2 ToStage(float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(window);
        return new(x * density - edge.X, Stage.ScreenSize.Y - (y * density - edge.Y));
    }
}
