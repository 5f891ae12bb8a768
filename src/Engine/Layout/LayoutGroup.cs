using System.Numerics;

namespace Orvane.Engine;

/// <summary>Room between a group's edge and its children.</summary>
public readonly record struct Padding(float Left, float Right, float Top, float Bottom)
{
    public static Padding All(float width) => new(width, width, width, width);
}

/// <summary>Where children lie in a group that has room to spare.</summary>
public enum ChildAlignment
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

/// <summary>
/// Places its object's children. Those that are inactive or ignore layout are left alone.
/// Along the vertical axis, positions run downwards from the upper edge.
/// </summary>
public abstract class LayoutGroup : Component, ILayoutElement, ILayoutController
{
    [NotCopied] List<RectTransform>? rectChildren;
    LayoutSize width, height;
    Padding padding;
    ChildAlignment childAlignment;

    public Padding Padding { get => padding; set => SetProperty(ref padding, value); }

    public ChildAlignment ChildAlignment { get => childAlignment; set => SetProperty(ref childAlignment, value); }

    /// <summary>The children to place, gathered when the pass begins.</summary>
    protected List<RectTransform> RectChildren => rectChildren ??= [];

    protected RectTransform Rect => GameObject.Rect;

    public LayoutSize GetLayoutSize(int axis) => axis == 0 ? width : height;

    /// <summary>Gathers the children; an override calls it first and then works out the group's width.</summary>
    public virtual void CalculateLayoutInputHorizontal()
    {
        RectChildren.Clear();
        var children = Transform.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is RectTransform { GameObject.IsActive: true } rect
                && rect.GetComponent<LayoutElement>() is not { Enabled: true, IgnoreLayout: true })
                RectChildren.Add(rect);
    }

    public abstract void CalculateLayoutInputVertical();

    public abstract void SetLayoutHorizontal();

    public abstract void SetLayoutVertical();

    /// <summary>Records how large the group itself wants to be.</summary>
    protected void SetLayoutInputForAxis(float min, float preferred, float flexible, int axis)
    {
        if (axis == 0)
            width = new(min, preferred, flexible);
        else
            height = new(min, preferred, flexible);
    }

    protected float PaddingAlong(int axis) => axis == 0 ? padding.Left + padding.Right : padding.Top + padding.Bottom;

    /// <summary>0 at the start of the axis, 1 at its end.</summary>
    protected float AlignmentAlong(int axis) => (axis == 0 ? (int)childAlignment % 3 : (int)childAlignment / 3) * 0.5f;

    /// <summary>Where a block of this size begins, padding not counted in.</summary>
    protected float GetStartOffset(int axis, float size) =>
        (axis == 0 ? padding.Left : padding.Top) + (Rect.Size[axis] - size - PaddingAlong(axis)) * AlignmentAlong(axis);

    protected static void SetChildAlongAxis(RectTransform child, int axis, float position, float size)
    {
        if (axis == 0)
        {
            child.AnchorMin = child.AnchorMin with { X = 0 };
            child.AnchorMax = child.AnchorMax with { X = 0 };
            child.SizeDelta = child.SizeDelta with { X = size };
            child.AnchoredPosition = child.AnchoredPosition with { X = position + size * child.Pivot.X };
        }
        else
        {
            child.AnchorMin = child.AnchorMin with { Y = 1 };
            child.AnchorMax = child.AnchorMax with { Y = 1 };
            child.SizeDelta = child.SizeDelta with { Y = size };
            child.AnchoredPosition = child.AnchoredPosition with { Y = -position - size * (1 - child.Pivot.Y) };
        }
    }

    protected void SetDirty() => LayoutPass.Mark(GameObject);

    protected void SetProperty<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (GameObject is not null)
            SetDirty();
    }

    protected override void OnEnabled() => SetDirty();

    protected override void OnDisabled() => LayoutPass.Mark(GameObject);

    protected override void OnRectChanged() => SetDirty();

    protected override void OnChildrenChanged() => SetDirty();

    protected override void OnAnimated() => SetDirty();
}
