using System.Numerics;
using System.Runtime.CompilerServices;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Game.Tests;

/// <summary>Touches what is on the stage, as a hand at the window would.</summary>
static class Finger
{
    public static void Tap(Component target)
    {
        Press(PlaceOf(target));
        Release();
    }

    /// <summary>Taps the one thing on the stage that has this name, or this path of names from some parent down.</summary>
    public static void Tap(string name) => Tap(Find<RectTransform>(name));

    public static void Tap(Vector2 place)
    {
        Press(place);
        Release();
    }

    /// <summary>As the window reports letters: without the keys that made them.</summary>
    public static void Type(string text)
    {
        Keyboard.Report(new(Key.None, text));
        FrameLoop.Run(FrameLoop.Step);
    }

    public static void Type(Key key, bool shift = false, bool command = false)
    {
        RawInput.Report(key, true);
        Keyboard.Report(new(key, null, shift, command));
        FrameLoop.Run(FrameLoop.Step);
        RawInput.Report(key, false);
        FrameLoop.Run(FrameLoop.Step);
    }

    /// <summary>Lets frames pass until something has come about.</summary>
    public static void WaitUntil(Func<bool> isReached, [CallerArgumentExpression(nameof(isReached))] string what = "")
    {
        for (int frame = 0; !isReached(); frame++)
        {
            Assert.True(frame < 1200, "Waited in vain for " + what);
            FrameLoop.Run(FrameLoop.Step);
        }
    }

    public static T Find<T>(string name) where T : Component
    {
        var all = new List<T>();
        foreach (var root in Scenes.AllRoots())
            root.GetComponentsInChildren(all);
        return Assert.Single(all, found => ("/" + found.GameObject.GetFullPath()).EndsWith("/" + name, StringComparison.Ordinal));
    }

    public static void Press(Vector2 place)
    {
        RawInput.ReportMove(Stage.WorldToScreen(place));
        FrameLoop.Run(FrameLoop.Step);
        RawInput.Report(PointerButton.Left, true);
        FrameLoop.Run(0.1);
    }

    /// <summary>Moves there in a few steps while it is down.</summary>
    public static void MoveTo(Vector2 place)
    {
        var from = RawInput.MousePosition;
        var to = Stage.WorldToScreen(place);
        for (int i = 1; i <= 5; i++)
        {
            RawInput.ReportMove(Vector2.Lerp(from, to, i / 5f));
            FrameLoop.Run(FrameLoop.Step);
        }
    }

    public static void Release()
    {
        RawInput.Report(PointerButton.Left, false);
        FrameLoop.Run(0.1);
    }

    public static Vector2 PlaceOf(Component target) => target.GameObject.Rect.WorldRect.Center;
}
