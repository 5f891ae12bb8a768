using System.Numerics;

namespace Orvane.Engine;

/// <summary>How a track's value meets what the property was at rest.</summary>
public enum AnimatedAs
{
    /// <summary>The value itself.</summary>
    Value,

    /// <summary>So much more than at rest.</summary>
    Offset,

    /// <summary>So many times what it is at rest.</summary>
    Factor,
}

/// <summary>One number of an object that a clip can write. Declare further ones as static fields beside the component they belong to.</summary>
[Shared]
public abstract class AnimatedProperty(AnimatedAs kind)
{
    public static readonly AnimatedProperty X = Place(0), Y = Place(1);
    public static readonly AnimatedProperty Angle =
        new AnimatedProperty<Transform>(static t => t.LocalAngle, static (t, v) => t.LocalAngle = v, AnimatedAs.Offset);
    public static readonly AnimatedProperty Scale = Scaling(static (_, v) => new(v, v, 1), 0);
    public static readonly AnimatedProperty ScaleX = Scaling(static (s, v) => s with { X = v }, 0), ScaleY = Scaling(static (s, v) => s with { Y = v }, 1);

    /// <summary>On from one half upward.</summary>
    public static readonly AnimatedProperty Active =
        new AnimatedProperty<Transform>(static t => t.GameObject.ActiveSelf ? 1 : 0, static (t, v) => t.GameObject.SetActive(v >= 0.5f));

    /// <summary>Of a rectangle, in canvas units.</summary>
    public static readonly AnimatedProperty
        Width = new AnimatedProperty<RectTransform>(static r => r.Size.X, static (r, v) => r.SetWidth(v)) { IsPlacement = true },
        Height = new AnimatedProperty<RectTransform>(static r => r.Size.Y, static (r, v) => r.SetHeight(v)) { IsPlacement = true };

    /// <summary>Of a graphic's colour; <see cref="Clip.Tint"/> moves the first three together.</summary>
    public static readonly AnimatedProperty
        Red = new AnimatedProperty<Graphic>(static g => g.Color.r, static (g, v) => g.Color = g.Color with { r = v }),
        Green = new AnimatedProperty<Graphic>(static g => g.Color.g, static (g, v) => g.Color = g.Color with { g = v }),
        Blue = new AnimatedProperty<Graphic>(static g => g.Color.b, static (g, v) => g.Color = g.Color with { b = v }),
        Alpha = new AnimatedProperty<Graphic>(static g => g.Color.a, static (g, v) => g.Color = g.Color.WithAlpha(Math.Clamp(v, 0, 1)));

    public static readonly AnimatedProperty GroupAlpha = new AnimatedProperty<CanvasGroup>(static g => g.Alpha, static (g, v) => g.Alpha = Math.Clamp(v, 0, 1));
    public static readonly AnimatedProperty FillAmount = new AnimatedProperty<Image>(static i => i.FillAmount, static (i, v) => i.FillAmount = v);

    /// <summary>Layouts write it too, and where they put it is its rest from then on.</summary>
    internal bool IsPlacement { get; private init; }

    public AnimatedAs Kind => kind;

    internal abstract Type Holder { get; }

    /// <summary>The component that holds the number, or null when the object has none.</summary>
    public abstract Component? Find(GameObject on);

    public abstract float Read(Component from);

    public abstract void Write(Component to, float value);

    internal float Meet(float rest, float value) => kind switch
    {
        AnimatedAs.Offset => rest + value,
        AnimatedAs.Factor => rest * value,
        _ => value,
    };

    // A rectangle is moved from its anchors, so that it stays with them when its parent gets another size.
    static AnimatedProperty<Transform> Place(int axis) => new(t => t is RectTransform rect ? rect.AnchoredPosition[axis] : t.LocalPosition[axis], (t, v) =>
    {
        if (t is RectTransform rect)
            rect.AnchoredPosition = rect.AnchoredPosition.WithElement(axis, v);
        else
            t.LocalPosition = t.LocalPosition.WithElement(axis, v);
    }, AnimatedAs.Offset)
    { IsPlacement = true };

    static AnimatedProperty<Transform> Scaling(Func<Vector3, float, Vector3> change, int axis) =>
        new(t => t.LocalScale[axis], (t, v) => t.LocalScale = change(t.LocalScale, v), AnimatedAs.Factor);
}

public sealed class AnimatedProperty<T>(Func<T, float> read, Action<T, float> write, AnimatedAs kind = AnimatedAs.Value) : AnimatedProperty(kind)
    where T : Component
{
    internal override Type Holder => typeof(T);

    public override Component? Find(GameObject on) => on.GetComponent<T>();

    public override float Read(Component from) => read((T)from);

    public override void Write(Component to, float value) => write((T)to, value);
}
