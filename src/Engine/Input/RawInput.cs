using System.Numerics;

namespace Orvane.Engine;

public enum PointerButton
{
    Left,
    Right,
    Middle,
}

public enum Key
{
    None, Enter, Escape, Tab, Space, Backspace, Delete, Home, End, PageUp, PageDown, Left, Right, Up, Down,
    Shift, Control, Alt, Command,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
}

/// <summary>One finger on the screen. One that was lifted is still listed in the frame in which it went.</summary>
public struct Touch
{
    public int Id;
    public Vector2 Position;
    public bool IsDown, WentDown, WentUp;
}

/// <summary>
/// What pointers and keys do in this frame. The window reports as things happen; everything reported since the last
/// frame counts for the next one, so that even a press and release between two frames is seen.
/// Positions are in pixels of the screen, y up.
/// </summary>
public static class RawInput
{
    struct Switch
    {
        public bool IsDown, WentDown, WentUp;

        public void Set(bool down)
        {
            if (down != IsDown)
                (IsDown, WentDown, WentUp) = (down, WentDown || down, WentUp || !down);
        }

        public void NextFrame() => WentDown = WentUp = false;
    }

    static readonly Switch[] buttons = new Switch[3], pendingButtons = new Switch[3];
    static readonly Switch[] keys = new Switch[Enum.GetValues<Key>().Length], pendingKeys = new Switch[keys.Length];
    static readonly List<Touch> touches = [], pendingTouches = [];
    static Vector2 pendingPosition, pendingScroll;
    static bool isTakenAway;

    public static Vector2 MousePosition { get; private set; }

    /// <summary>Lines that the wheel turned in this frame.</summary>
    public static Vector2 Scroll { get; private set; }

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>When anybody last touched anything, in real time.</summary>
    public static double LastInputTime { get; private set; }

    /// <summary>The first finger, or the left button when there is none.</summary>
    public static bool PrimaryWentDown => touches.Count > 0 ? touches[0].WentDown : buttons[0].WentDown;

    public static bool PrimaryWentUp => touches.Count > 0 ? touches[0].WentUp : buttons[0].WentUp;

    /// <summary>What went up in this frame was not let go of by the player, but taken away by the system.</summary>
    public static bool WasTakenAway { get; private set; }

    public static Vector2 PrimaryPosition => touches.Count > 0 ? touches[0].Position : MousePosition;

    public static bool AnyIsDown => Any(static s => s.IsDown) || touches.Count > 0;

    public static bool IsDown(PointerButton button) => buttons[(int)button].IsDown;

    public static bool WentDown(PointerButton button) => buttons[(int)button].WentDown;

    public static bool WentUp(PointerButton button) => buttons[(int)button].WentUp;

    public static bool IsDown(Key key) => keys[(int)key].IsDown;

    public static bool WentDown(Key key) => keys[(int)key].WentDown;

    public static bool WentUp(Key key) => keys[(int)key].WentUp;

    public static void ReportMove(Vector2 position) => pendingPosition = position;

    public static void Report(PointerButton button, bool down) => pendingButtons[(int)button].Set(down);

    public static void Report(Key key, bool down) => pendingKeys[(int)key].Set(down);

    public static void ReportScroll(Vector2 lines) => pendingScroll += lines;

    /// <param name="isMove">It says nothing of a new press: a finger that was taken away may still lie there.</param>
    public static void ReportTouch(int id, Vector2 position, bool down, bool isMove = false)
    {
        int index = pendingTouches.FindIndex(t => t.Id == id && !t.WentUp);
        if (index < 0)
        {
            if (down && !isMove)
                pendingTouches.Add(new Touch { Id = id, Position = position, IsDown = true, WentDown = true });
            return;
        }
        pendingTouches[index] = pendingTouches[index] with { Position = position, IsDown = down, WentUp = !down };
    }

    /// <summary>Lets go of everything, for example when the window loses the keyboard.</summary>
    public static void ReleaseAll()
    {
        isTakenAway |= Array.Exists(pendingButtons, static button => button.IsDown) || pendingTouches.Exists(static touch => touch.IsDown);
        for (int i = 0; i < pendingButtons.Length; i++)
            pendingButtons[i].Set(false);
        for (int i = 0; i < pendingKeys.Length; i++)
            pendingKeys[i].Set(false);
        for (int i = 0; i < pendingTouches.Count; i++)
            pendingTouches[i] = pendingTouches[i] with { IsDown = false, WentUp = true };
    }

    internal static void NextFrame()
    {
        Keyboard.NextFrame();
        (WasTakenAway, isTakenAway) = (isTakenAway, false);
        bool isBusy = MousePosition != pendingPosition || pendingScroll != Vector2.Zero || pendingTouches.Count > 0;
        MousePosition = pendingPosition;
        (Scroll, pendingScroll) = (pendingScroll, Vector2.Zero);
        Take(buttons, pendingButtons, ref isBusy);
        Take(keys, pendingKeys, ref isBusy);
        touches.Clear();
        touches.AddRange(pendingTouches);
        pendingTouches.RemoveAll(static t => t.WentUp);
        for (int i = 0; i < pendingTouches.Count; i++)
            pendingTouches[i] = pendingTouches[i] with { WentDown = false };
        if (isBusy)
            LastInputTime = Time.Real;
    }

    static void Take(Switch[] now, Switch[] pending, ref bool isBusy)
    {
        for (int i = 0; i < now.Length; i++)
        {
            now[i] = pending[i];
            isBusy |= now[i].IsDown || now[i].WentUp;
            pending[i].NextFrame();
        }
    }

    static bool Any(Func<Switch, bool> test)
    {
        foreach (var button in buttons)
            if (test(button))
                return true;
        foreach (var key in keys)
            if (test(key))
                return true;
        return false;
    }
}
