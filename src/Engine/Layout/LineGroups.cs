/*
 * Lines children up along one axis, sharing the group's room among them, and fits each child on
 * its own across the other. LayoutPass drives it: for each axis, Calculate combines the children's
 * wishes into the group's own recorded size, and Place later reads that record back, so measuring
 * has to come first. The list of children is gathered in the horizontal measuring step and reused
 * by the steps after it. The two concrete groups differ only in the main axis they name.
 */
namespace Orvane.Engine;

/// <summary>Children side by side, from left to right.</summary>
public class HorizontalGroup : LineGroup
{
    protected sealed override int MainAxis => 0;
}

/// <summary>Children one below the other.</summary>
public class VerticalGroup : LineGroup
{
    protected sealed override int MainAxis => 1;
}

/// <summary>Children in a line. They keep their own sizes unless the group is told to set them.</summary>
public abstract class LineGroup : LayoutGroup
{
    float spacing;
    bool controlWidth, controlHeight, expandWidth, expandHeight;

    protected abstract int MainAxis { get; }

    public float Spacing { get => spacing; set => SetProperty(ref spacing, value); }

    /// <summary>Gives children the width that they want, in place of the one that they have.</summary>
    public bool ControlChildWidth { get => controlWidth; set => SetProperty(ref controlWidth, value); }

    public bool ControlChildHeight { get => controlHeight; set => SetProperty(ref controlHeight, value); }

    /// <summary>Spreads children over all the room there is.</summary>
    public bool ForceExpandWidth { get => expandWidth; set => SetProperty(ref expandWidth, value); }

    public bool ForceExpandHeight { get => expandHeight; set => SetProperty(ref expandHeight, value); }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        Calculate(0);
    }

    public override void CalculateLayoutInputVertical() => Calculate(1);

    public override void SetLayoutHorizontal() => Place(0);

    public override void SetLayoutVertical() => Place(1);

    void Calculate(int axis)
    {
        float min = 0, preferred = 0, flexible = 0;
        foreach (var child in RectChildren)
        {
            var size = SizeOf(child, axis);
            if (axis == MainAxis)
                (min, preferred, flexible) = (min + size.Min, preferred + size.Preferred, flexible + size.Flexible);
            else
                (min, preferred, flexible) = (Math.Max(min, size.Min), Math.Max(preferred, size.Preferred), Math.Max(flexible, size.Flexible));
        }
        // Gaps lie only between children: three with a spacing of 10 take 20, and an empty group
        // takes 0 rather than minus one gap.
        float gaps = axis == MainAxis ? spacing * Math.Max(0, RectChildren.Count - 1) : 0;
        min += gaps + PaddingAlong(axis);
        SetLayoutInputForAxis(min, Math.Max(min, preferred + gaps + PaddingAlong(axis)), flexible, axis);
    }

    void Place(int axis)
    {
        if (axis == MainAxis)
            PlaceAlong(axis);
        else
            PlaceAcross(axis);
    }

    void PlaceAlong(int axis)
    {
        float room = Rect.Size[axis];
        var total = GetLayoutSize(axis);
        // The total includes the padding, which GetStartOffset counts by itself, so it comes off
        // here. When children fill or overflow the room, the whole inner room is passed: nothing
        // is left to align and the line begins at the leading padding.
        float position = GetStartOffset(axis, total.Flexible > 0 || total.Preferred > room ? room - PaddingAlong(axis) : total.Preferred - PaddingAlong(axis));
        // With totals of 100 and 200 and a room of 150 this is 0.5, so each child goes halfway
        // from its minimum to its preferred size. Padding and gaps are in both totals and cancel
        // out.
        float fromMinToPreferred = total.Preferred > total.Min ? Math.Clamp((room - total.Min) / (total.Preferred - total.Min), 0, 1) : 0;
        // A room of 300, a preferred total of 200 and 4 flexible units give 25 per unit.
        float perFlexible = room > total.Preferred && total.Flexible > 0 ? (room - total.Preferred) / total.Flexible : 0;
        foreach (var child in RectChildren)
        {
            var size = SizeOf(child, axis);
            float length = size.Min + (size.Preferred - size.Min) * fromMinToPreferred + size.Flexible * perFlexible;
            Put(child, axis, position, length);
            position += length + spacing;
        }
    }

    void PlaceAcross(int axis)
    {
        float room = Rect.Size[axis] - PaddingAlong(axis);
        foreach (var child in RectChildren)
        {
            var size = SizeOf(child, axis);
            // Math.Clamp throws when its upper bound is below the lower one, hence the inner Max.
            // A room of 50 and a minimum of 80 give 80, so the child sticks out.
            float length = Math.Clamp(room, size.Min, Math.Max(size.Min, size.Flexible > 0 ? room : size.Preferred));
            Put(child, axis, GetStartOffset(axis, length), length);
        }
    }

    /// <summary>A child that keeps its own size lies in its part of the room as the group aligns.</summary>
    void Put(RectTransform child, int axis, float position, float length)
    {
        if (Controls(axis))
            SetChildAlongAxis(child, axis, position, length);
        else
            SetChildAlongAxis(child, axis, position + (length - child.Size[axis]) * AlignmentAlong(axis), child.Size[axis]);
    }

    LayoutSize SizeOf(RectTransform child, int axis)
    {
        var size = Controls(axis) ? LayoutSize.Of(child.GameObject, axis) : new(child.Size[axis], child.Size[axis], 0);
        // For a child that keeps its own size, this widens only its part of the room, in which Put
        // then aligns it.
        return (axis == 0 ? expandWidth : expandHeight) ? size with { Flexible = Math.Max(1, size.Flexible) } : size;
    }

    bool Controls(int axis) => axis == 0 ? controlWidth : controlHeight;
}
