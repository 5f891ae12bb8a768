/*
 * Input of a frame ends up in downKey and upKey, which callers poll through GetKeyDown and
 * GetKeyUp. OnUpdate prefers touches, then arrows, then the mouse; presses of fingers and mouse
 * buttons are kept in activeSwipes until Follow judges them by time and distance. OnLateUpdate
 * empties both keys, so a key must be asked for in the frame that set it.
 */
using System.Numerics;
using Orvane.Engine;
using Arrow = Orvane.Engine.Key;

namespace Orvane;

/// <summary>Where in the world, and when, a finger or a mouse button went down.</summary>
public readonly record struct TouchInfoV1(int id, double startTime, Vector2 startPosition)
{
    public TouchInfoV1(Touch touch) : this(touch.Id, Time.Now, InWorld(touch.Position)) { }

    public TouchInfoV1(int mouseButton) : this(mouseButton, Time.Now, InWorld(RawInput.MousePosition)) { }

    /// <summary>
    /// Without a main camera the pixel itself is returned, and swipe distances are then measured in
    /// pixels.
    /// </summary>
    internal static Vector2 InWorld(Vector2 pixel) => Camera.Main?.ScreenToWorld(pixel) ?? pixel;
}

/// <summary>Turns swipes, taps, the arrow keys and two buttons on the screen into one key a frame.</summary>
public sealed class InputManagerV1 : Component
{
    public enum Key
    {
        None = 0,
        Left = 1,
        Right = 2,
        Down = 3,
        RotateCW = 4,
        RotateACW = 5,
    }

    /// <summary>
    /// The first entry that changes wins the frame, so the order here is the order of precedence.
    /// </summary>
    static readonly (Arrow Arrow, Key Key)[] arrows = [(Arrow.Down, Key.Down), (Arrow.Left, Key.Left), (Arrow.Right, Key.Right), (Arrow.Up, Key.RotateACW)];

    public Key downKey, upKey;
    public ButtonInput? leftButton, rightButton;

    /// <summary>A swipe is at least so fast, in units a second, and so long; and over after so many seconds.</summary>
    public float swipeThreshold = 0.25f, swipeMinDistance, swipeTime = 0.5f;

    /// <summary>
    /// Keyed by touch id or by the number of the mouse button.
    /// </summary>
    readonly Dictionary<int, TouchInfoV1> activeSwipes = [];

    public static InputManagerV1? instance { get; private set; }

    /// <summary>
    /// Without an instance this is false even for Key.None, since null equals no key.
    /// </summary>
    public static bool GetKeyDown(Key key) => instance?.downKey == key;

    public static bool GetKeyUp(Key key) => instance?.upKey == key;

    /// <summary>
    /// A swipe or tap goes down and up in one frame. With Key.None it clears both.
    /// </summary>
    public void OnSwipe(Key key) => downKey = upKey = key;

    protected override void OnCreated()
    {
        if (instance != null)
            Destroy();
        else
            instance = this;
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    protected override void OnUpdate()
    {
        // While a press is being followed the arrows are not read, so that ReadMouse sees its
        // release.
        if (RawInput.Touches.Count > 0)
            ReadTouches(RawInput.Touches);
        else if (activeSwipes.Count > 0 || !ReadArrows())
            ReadMouse();
    }

    protected override void OnLateUpdate() => OnSwipe(Key.None);

    void ReadTouches(IReadOnlyList<Touch> touches)
    {
        for (int i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            // A further finger going down presses Key.Down, and one of two lifting releases it.
            // Forgetting the presses keeps the remaining finger from also counting as a swipe or
            // tap.
            if (touch.WentDown && touches.Count > 1 || touch.WentUp && touches.Count == 2)
            {
                (touch.WentDown ? ref downKey : ref upKey) = Key.Down;
                activeSwipes.Clear();
                return;
            }
            if (touch.WentDown)
                activeSwipes[touch.Id] = new(touch);
            Follow(touch.Id, touch.Position, touch.WentUp);
        }
    }

    bool ReadArrows()
    {
        foreach (var (arrow, key) in arrows)
        {
            // An arrow merely held reports nothing, and the mouse gets its turn.
            if (!RawInput.WentDown(arrow) && !RawInput.WentUp(arrow))
                continue;
            (RawInput.WentDown(arrow) ? ref downKey : ref upKey) = key;
            return true;
        }
        return false;
    }

    void ReadMouse()
    {
        for (var button = PointerButton.Left; button <= PointerButton.Middle; button++)
        {
            if (RawInput.WentDown(button))
                activeSwipes[(int)button] = new((int)button);
            Follow((int)button, RawInput.MousePosition, RawInput.WentUp(button));
        }
    }

    /// <summary>A press that is over in time is a swipe or a tap; one that outstays it is a hold.</summary>
    void Follow(int id, Vector2 pixel, bool isReleased)
    {
        // Either never pressed here, already judged, or forgotten after a second finger.
        if (!activeSwipes.TryGetValue(id, out var press))
            return;
        double seconds = Time.Now - press.startTime;
        if (seconds <= swipeTime && !isReleased)
            return;
        // Removed before it is judged, so a hold reports once and its later release does nothing.
        activeSwipes.Remove(id);
        var way = TouchInfoV1.InWorld(pixel) - press.startPosition;
        // A hold sets downKey alone and keeps it if neither button is pressed. A swipe released
        // after 0.4 seconds needs 0.25 * 0.4 = 0.1 units by default; upwards gives RotateACW,
        // level or downwards RotateCW. Zero movement is ruled out apart, because the default least
        // distance of 0 would let it through at zero seconds.
        if (seconds > swipeTime)
            downKey = Side(leftButton?.isPressed, rightButton?.isPressed, downKey);
        else if (way != Vector2.Zero && way.Length() >= swipeMinDistance && way.Length() >= swipeThreshold * seconds)
            OnSwipe(way.Y > 0 ? Key.RotateACW : Key.RotateCW);
        else
            OnSwipe(Side(leftButton?.isUp, rightButton?.isUp, Key.None));

        // Left wins if both apply, and a button that is not set counts as untouched.
        static Key Side(bool? isLeft, bool? isRight, Key otherwise) => isLeft == true ? Key.Left : isRight == true ? Key.Right : otherwise;
    }
}
