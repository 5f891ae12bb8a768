using System.Numerics;

namespace Orvane.Engine;

/// <summary>A rectangle in the space that it is given in, y up.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    public float Top => Y + Height;

    public Vector2 Min => new(X, Y);

    public Vector2 Max => new(Right, Top);

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;

    public bool Overlaps(Rect other) => other.X < Right && other.Right > X && other.Y < Top && other.Top > Y;

    public Rect Grown(float by) => new(X - by, Y - by, Width + by * 2, Height + by * 2);

    public static Rect Between(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
}

/// <summary>
/// A rectangle that hangs on its parent's: the anchors are shares of the parent's size, and the offsets
/// measure from there. Whoever changes a size gets all that depends on it in the same moment.
/// </summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), anchoredPosition, sizeDelta = new(100);
    Vector2 size = new(100), fittedPivot = new(0.5f);

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }

    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>The point, in shares of its own size, that the rectangle is placed, turned and scaled by.</summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>Where the pivot lies, seen from the anchors.</summary>
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }

    /// <summary>How much larger the rectangle is than the stretch between its anchors.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    public Vector2 Size => size;

    /// <summary>The rectangle around the pivot, in its own space.</summary>
    public Rect Rect => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            sizeDelta -= change;
            anchoredPosition += change * (Vector2.One - pivot);
            Fit();
        }
    }

    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            sizeDelta += change;
            anchoredPosition += change * pivot;
            Fit();
        }
    }

    public override Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            anchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
            Moved();
        }
    }

    /// <summary>Sets anchors to one point of the parent and the pivot to the same point of itself.</summary>
    public RectTransform At(float x, float y)
    {
        anchorMin = anchorMax = pivot = new(x, y);
        Fit();
        return this;
    }

    /// <summary>Fills the parent, less these margins.</summary>
    public RectTransform Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        sizeDelta = new(-left - right, -bottom - top);
        anchoredPosition = new Vector2(left, bottom) + sizeDelta * pivot;
        Fit();
        return this;
    }

    /// <summary>Gives it this size whatever the anchors are.</summary>
    public RectTransform SetSize(float width, float height)
    {
        SizeDelta = new Vector2(width, height) - ParentSize * (anchorMax - anchorMin);
        return this;
    }

    public void SetWidth(float width) => SizeDelta = sizeDelta with { X = width - ParentSize.X * (anchorMax.X - anchorMin.X) };

    public void SetHeight(float height) => SizeDelta = sizeDelta with { Y = height - ParentSize.Y * (anchorMax.Y - anchorMin.Y) };

    public RectTransform Place(float x, float y)
    {
        AnchoredPosition = new(x, y);
        return this;
    }

    /// <summary>Bottom left, top left, top right, bottom right, in the world.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new(rect.X, rect.Y, 0));
        corners[1] = ToWorld(new(rect.X, rect.Top, 0));
        corners[2] = ToWorld(new(rect.Right, rect.Top, 0));
        corners[3] = ToWorld(new(rect.Right, rect.Y, 0));
    }

    /// <summary>The upright rectangle around it in the world.</summary>
    public Rect WorldRect
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            GetWorldCorners(corners);
            var min = Vector3.Min(Vector3.Min(corners[0], corners[1]), Vector3.Min(corners[2], corners[3]));
            var max = Vector3.Max(Vector3.Max(corners[0], corners[1]), Vector3.Max(corners[2], corners[3]));
            return Rect.Between(new(min.X, min.Y), new(max.X, max.Y));
        }
    }

    private protected override void ParentMoved() => Fit();

    Vector2 ParentSize => Parent is RectTransform above ? above.size : Vector2.Zero;

    /// <summary>Where the anchors put the pivot when nothing moves it away.</summary>
    Vector2 AnchorPoint => Parent is RectTransform above
        ? above.size * (anchorMin + (anchorMax - anchorMin) * pivot - above.pivot)
        : Vector2.Zero;

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Fit();
    }

    /// <summary>Works out size and place anew, and hands a new size on to children and components.</summary>
    void Fit()
    {
        var place = AnchorPoint + anchoredPosition;
        var newSize = ParentSize * (anchorMax - anchorMin) + sizeDelta;
        localPosition = new(place, localPosition.Z);
        Moved();
        bool hasChanged = newSize != size || pivot != fittedPivot;
        (size, fittedPivot) = (newSize, pivot);
        FitChildren();
        for (int i = 0; hasChanged && i < GameObject.components.Count; i++)
        {
            if (GameObject.components[i] is not { isCreated: true, hooks.RectChanged: true } component)
                continue;
            if (GameObject.IsActive)
                LifeCycle.Call(component, Hook.RectChanged);
            else
                component.hasMissedRect = true;
        }
    }

    // Children hang on the corners, so they move with the pivot as well as with the size.
    void FitChildren()
    {
        var children = Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is RectTransform rect && rect.NeedsFit())
                rect.Fit();
    }

    bool NeedsFit()
    {
        var place = AnchorPoint + anchoredPosition;
        return localPosition.X != place.X || localPosition.Y != place.Y || size != ParentSize * (anchorMax - anchorMin) + sizeDelta;
    }
}
