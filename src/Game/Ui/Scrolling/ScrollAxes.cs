using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>The axis that pages follow each other along.</summary>
public enum SnapAxis
{
    Horizontal = 0,
    Vertical = 1,
}

/// <summary>Moves a scroll view along the axes that it scrolls on.</summary>
static class ScrollAxes
{
    public static bool Scrolls(this ScrollRect view, SnapAxis axis) => axis == SnapAxis.Horizontal ? view.Horizontal : view.Vertical;

    /// <summary>One smooth step towards a normalized position; without a time, the whole way.</summary>
    public static void Approach(this ScrollRect view, Vector2 target, ref Vector2 speed, float smoothTime)
    {
        if (view.Horizontal)
            view.HorizontalPosition = smoothTime > 0 ? Smooth.Damp(view.HorizontalPosition, target.X, ref speed.X, smoothTime, Time.Delta) : target.X;
        if (view.Vertical)
            view.VerticalPosition = smoothTime > 0 ? Smooth.Damp(view.VerticalPosition, target.Y, ref speed.Y, smoothTime, Time.Delta) : target.Y;
    }
}

/// <summary>Where and when a drag on a pager began.</summary>
readonly record struct SwipeStart(Vector2 ScreenPosition, double Time)
{
    public static SwipeStart Now(Vector2 screenPosition) => new(screenPosition, Engine.Time.Now);

    /// <summary>In screens a second, over the whole drag; none for one that ends in the frame in which it began.</summary>
    public float SpeedTo(Vector2 end, SnapAxis axis) =>
        Engine.Time.Now > Time ? ((end - ScreenPosition) / Stage.ScreenSize)[(int)axis] / (float)(Engine.Time.Now - Time) : 0;
}
