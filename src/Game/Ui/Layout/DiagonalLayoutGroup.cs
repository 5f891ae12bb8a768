/*
 * Treats the two axes alike and apart from each other. The calculating pass reports how much the
 * group needs; the setting pass reads those totals back, lets Fit choose the step and the length,
 * and places the children one after another.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Children like a hand of cards, each a step from the one before along both axes. The step adapts so that they fill the group.</summary>
public sealed class DiagonalLayoutGroup : LayoutGroup
{
    /// <summary>From one child to the next, y downwards.</summary>
    public Vector2 spacing { get; set => SetProperty(ref field, value); }

    /// <summary>Whether the step grows where there is room to spare.</summary>
    public bool forceExpandSpaceWidth { get; set => SetProperty(ref field, value); } = true;

    public bool forceExpandSpaceHeight { get; set => SetProperty(ref field, value); } = true;

    /// <summary>Whether the step adapts at all.</summary>
    public bool resizeSpace { get; set => SetProperty(ref field, value); } = true;

    public bool reverse { get; set => SetProperty(ref field, value); }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        CalcAlongAxis(0);
    }

    public override void CalculateLayoutInputVertical() => CalcAlongAxis(1);

    public override void SetLayoutHorizontal() => SetChildrenAlongAxis(0);

    public override void SetLayoutVertical() => SetChildrenAlongAxis(1);

    /// <summary>
    /// The last child in the list is measured for all. With a padding of 20, three children, a
    /// spacing of -50 and a last child that prefers 200, the group prefers 20 + 100 + 200 = 320.
    /// The minimum counts no steps, as these can shrink to nothing.
    /// </summary>
    public void CalcAlongAxis(int axis)
    {
        var last = RectChildren.Count > 0 ? LayoutSize.Of(RectChildren[^1].GameObject, axis) : default;
        float padding = PaddingAlong(axis), steps = MathF.Abs(spacing[axis]) * Math.Max(0, RectChildren.Count - 1);
        SetLayoutInputForAxis(padding + last.Min, padding + steps + last.Preferred, last.Flexible, axis);
    }

    public void SetChildrenAlongAxis(int axis)
    {
        int count = RectChildren.Count;
        if (count == 0)
            return;
        var total = GetLayoutSize(axis);
        float room = Rect.Size[axis];
        var (step, length) = Fit(axis, room, total.Preferred);
        // Alignment matters only when space is left that no flexible child takes up; otherwise the
        // row starts at the padding.
        float position = room > length && total.Flexible == 0 ? GetStartOffset(axis, length - PaddingAlong(axis)) : axis == 0 ? Padding.Left : Padding.Top;
        // How far the children get from their minimum to their preferred size, from 0 to 1. The
        // test avoids dividing by zero when both are the same.
        float toPreferred = total.Min != length ? Math.Clamp((room - total.Min) / (length - total.Min), 0, 1) : 0;
        float perFlexible = room > length && total.Flexible > 0 ? (room - length) / total.Flexible : 0;
        for (int i = 0; i < count; i++)
        {
            var child = RectChildren[reverse ? count - 1 - i : i];
            var wish = LayoutSize.Of(child.GameObject, axis);
            float size = perFlexible * wish.Flexible + float.Lerp(wish.Min, wish.Preferred, toPreferred);
            // A negative step walks backwards, so the first child starts at the far end: with a
            // length of 320, a padding of 20 and a size of 200 it is moved by 100, and steps of
            // -50 bring the third back to the padding.
            if (i == 0 && step < 0)
                position += length - PaddingAlong(axis) - size;
            SetChildAlongAxis(child, axis, position, size);
            // An adapted step fits already; a fixed one shrinks together with the children.
            position += step * (resizeSpace ? 1 : toPreferred);
        }
    }

    /// <summary>The step between children, and the length that they take with it.</summary>
    (float Step, float Length) Fit(int axis, float room, float preferred)
    {
        float step = spacing[axis], excess = preferred - room;
        int gaps = RectChildren.Count - 1;
        // The step stays as set when it may not adapt, when all fits exactly, or when there is
        // room to spare but this axis may not grow.
        if (!resizeSpace || excess == 0 || excess < 0 && !(axis == 0 ? forceExpandSpaceWidth : forceExpandSpaceHeight))
            return (step, preferred);
        float steps = MathF.Abs(step) * gaps;
        // With a step of 50 and two gaps, an excess of 40 gives 30 and a lack of 40 gives 70; a
        // step of -50 becomes -30 or -70. From an excess of 100 on, the children lie on one spot
        // and must shrink themselves. Max covers the single child, which has no gap.
        return excess >= steps ? (0, preferred - steps) : (step - excess * (step < 0 ? -1 : 1) / Math.Max(1, gaps), room);
    }
}
