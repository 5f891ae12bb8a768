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
public abstract class AnimatedProperty(AnimatedAs kind)
{
    public static readonly AnimatedProperty X = new AnimatedProperty<Transform>(static t => t.LocalPosition.X, static (t, v) => t.LocalPosition = t.LocalPosition with { X = v }, AnimatedAs.Offset);
    public static readonly AnimatedProperty Y = new AnimatedProperty<Transform>(static t => t.LocalPosition.Y, static (t, v) => t.LocalPosition = t.LocalPosition with { Y = v }, AnimatedAs.Offset);
    public static readonly AnimatedProperty Angle = new AnimatedProperty<Transform>(static t => t.LocalAngle, static (t, v) => t.LocalAngle = v, AnimatedAs.Offset);
    public static readonly AnimatedProperty Scale = new AnimatedProperty<Transform>(static t => t.LocalScale.X, static (t, v) => t.LocalScale = new(v, v, 1), AnimatedAs.Factor);
    public static readonly AnimatedProperty ScaleX = new AnimatedProperty<Transform>(static t => t.LocalScale.X, static (t, v) => t.LocalScale = t.LocalScale with { X = v }, AnimatedAs.Factor);
    public static readonly AnimatedProperty ScaleY = new AnimatedProperty<Transform>(static t => t.LocalScale.Y, static (t, v) => t.LocalScale = t.LocalScale with { Y = v }, AnimatedAs.Factor);

    /// <summary>On from one half upward.</summary>
    public static readonly AnimatedProperty Active = new AnimatedProperty<Transform>(static t => t.GameObject.ActiveSelf ? 1 : 0, static (t, v) => t.GameObject.SetActive(v >= 0.5f), AnimatedAs.Value);

    public AnimatedAs Kind => kind;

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
}

public sealed class AnimatedProperty<T>(Func<T, float> read, Action<T, float> write, AnimatedAs kind = AnimatedAs.Value) : AnimatedProperty(kind)
    where T : Component
{
    public override Component? Find(GameObject on) => on.GetComponent<T>();

    public override float Read(Component from) => read((T)from);

    public override void Write(Component to, float value) => write((T)to, value);
}
