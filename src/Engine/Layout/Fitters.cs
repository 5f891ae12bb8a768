/*
 * Two components that size their own rect during layout. A changed setting, enabling or a changed
 * rect marks the object with LayoutPass, and the sizes are written in SetLayoutHorizontal and
 * SetLayoutVertical. AspectFitter's WidthDecides reads the width in the vertical step, so the
 * horizontal step has to come first.
 */
using System.Numerics;

namespace Orvane.Engine;

public enum SizeFit { Free, Min, Preferred }

/// <summary>Gives its own object the size that the things on it want.</summary>
public sealed class SizeFitter : Component, ILayoutController
{
    SizeFit horizontal, vertical;

    public SizeFit Horizontal { get => horizontal; set => Set(ref horizontal, value); }

    public SizeFit Vertical { get => vertical; set => Set(ref vertical, value); }

    public void SetLayoutHorizontal()
    {
        // Free leaves the width as it is.
        if (horizontal != SizeFit.Free)
            GameObject.Rect.SetWidth(Wanted(0, horizontal));
    }

    public void SetLayoutVertical()
    {
        if (vertical != SizeFit.Free)
            GameObject.Rect.SetHeight(Wanted(1, vertical));
    }

    float Wanted(int axis, SizeFit fit)
    {
        var size = LayoutSize.Of(GameObject, axis);
        return fit == SizeFit.Min ? size.Min : size.Preferred;
    }

    protected override void OnEnabled() => LayoutPass.Mark(GameObject);

    protected override void OnRectChanged() => LayoutPass.Mark(GameObject);

    void Set(ref SizeFit field, SizeFit value)
    {
        field = value;
        // Before the component has an object, the value is only stored; OnEnabled marks later.
        if (GameObject is not null)
            LayoutPass.Mark(GameObject);
    }
}

public enum AspectFit
{
    /// <summary>The height follows from the width.</summary>
    WidthDecides,
    HeightDecides,

    /// <summary>As large as the parent has room for.</summary>
    InsideParent,

    /// <summary>As small as covers the whole parent.</summary>
    AroundParent,
}

/// <summary>Keeps its own object in one shape.</summary>
public sealed class AspectFitter : Component, ILayoutController
{
    AspectFit mode;
    float ratio = 1;

    public AspectFit Mode
    {
        get => mode;
        set
        {
            mode = value;
            Mark();
        }
    }

    /// <summary>Width over height.</summary>
    public float Ratio
    {
        get => ratio;
        set
        {
            // Zero and negative values become 0.001, because heights are found by dividing by the
            // ratio.
            ratio = Math.Max(0.001f, value);
            Mark();
        }
    }

    public void SetLayoutHorizontal()
    {
        var rect = GameObject.Rect;
        // Uses the height as it stands in this step: height 50 and ratio 2 give width 100.
        if (mode == AspectFit.HeightDecides)
            rect.SetWidth(rect.Size.Y * ratio);
        else if (mode != AspectFit.WidthDecides && rect.Parent is RectTransform parent)
        {
            // Spanned over the parent, it hears when that changes.
            (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (Vector2.Zero, Vector2.One, Vector2.Zero);
            // For a parent of 200 by 100 and ratio 1, 2 < 1 is false: InsideParent goes by height
            // and gives 100 by 100, AroundParent goes by width and gives 200 by 200.
            bool byWidth = parent.Size.X / parent.Size.Y < ratio == (mode == AspectFit.InsideParent);
            rect.SetSize(byWidth ? parent.Size.X : parent.Size.Y * ratio, byWidth ? parent.Size.X / ratio : parent.Size.Y);
        }
    }

    public void SetLayoutVertical()
    {
        // The other modes do their sizing in the horizontal step.
        if (mode == AspectFit.WidthDecides)
            GameObject.Rect.SetHeight(GameObject.Rect.Size.X / ratio);
    }

    protected override void OnEnabled() => Mark();

    protected override void OnRectChanged() => Mark();

    void Mark()
    {
        if (GameObject is not null)
            LayoutPass.Mark(GameObject);
    }
}
