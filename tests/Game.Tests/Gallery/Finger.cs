using System.Numerics;
using Orvane.Engine;

namespace Orvane.Game.Tests.Gallery;

/// <summary>Touches what is on the stage, as a hand at the window would.</summary>
static class Finger
{
    public static void Tap(Component target)
    {
        Press(PlaceOf(target));
        Release();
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
