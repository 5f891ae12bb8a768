using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Where an object is, and its place in the tree. One world for everything: x to the right, y up,
/// z towards the viewer; one unit is one unit of the stage's canvas.
/// </summary>
public class Transform : Component
{
    /// <summary>For walks that must not allocate.</summary>
    internal List<Transform> children = [];

    Transform? parent;
    private protected Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 localToWorld = Matrix4x4.Identity;
    bool isStale = true;

    /// <summary>Another number whenever any object got another place in the tree.</summary>
    internal static int TreeVersion { get; set; }

    public IReadOnlyList<Transform> Children => children;

    public Transform? Parent => parent;

    public Transform Root
    {
        get
        {
            var at = this;
            while (at.parent is { } above)
                at = above;
            return at;
        }
    }

    /// <summary>Raised by every move of the object or of anything above it; whoever reads it clears it.</summary>
    public bool HasChanged { get; set; } = true;

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;
            localRotation = value;
            Moved();
        }
    }

    /// <summary>Turn within the picture, in degrees, against the clock.</summary>
    public float LocalAngle
    {
        get
        {
            var right = Vector3.Transform(Vector3.UnitX, localRotation);
            return MathF.Atan2(right.Y, right.X) * (180 / MathF.PI);
        }
        set => LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, value * (MathF.PI / 180));
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            Moved();
        }
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (!isStale)
                return localToWorld;
            localToWorld = Matrix4x4.CreateScale(localScale);
            if (!localRotation.IsIdentity)
                localToWorld *= Matrix4x4.CreateFromQuaternion(localRotation);
            localToWorld.Translation = localPosition;
            if (parent is not null)
                localToWorld *= parent.LocalToWorld;
            isStale = false;
            return localToWorld;
        }
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = parent is null ? value : parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => parent is null ? localRotation : Quaternion.Normalize(parent.Rotation * localRotation);
        set => LocalRotation = parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value);
    }

    /// <summary>The turn in the world as degrees from 0 to 360 around z, then x, then y.</summary>
    public Vector3 EulerAngles
    {
        get
        {
            var axes = Matrix4x4.CreateFromQuaternion(Rotation);
            Vector3 turn = new(MathF.Asin(Math.Clamp(-axes.M32, -1, 1)), MathF.Atan2(axes.M31, axes.M33), MathF.Atan2(axes.M12, axes.M22));
            var degrees = Vector3.RadiansToDegrees(turn) + new Vector3(360);
            return new(degrees.X % 360, degrees.Y % 360, degrees.Z % 360);
        }
        set
        {
            var turn = Vector3.DegreesToRadians(value);
            Rotation = Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
        }
    }

    /// <summary>The scale in the world; exact as long as no parent is both turned and stretched.</summary>
    public Vector3 WorldScale => parent is null ? localScale : parent.WorldScale * localScale;

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 ToLocal(Vector3 world) => Matrix4x4.Invert(LocalToWorld, out var inverse)
        ? Vector3.Transform(world, inverse)
        : new(PointUnder(new(world.X, world.Y)) ?? Vector2.Zero, 0);

    /// <summary>The point of its own plane that is seen at a point of the world; none while it is scaled or turned to nothing.</summary>
    public Vector2? PointUnder(Vector2 world) => Matrix3x2.Invert(Flat, out var back) ? Vector2.Transform(world, back) : null;

    /// <summary>From its own plane to the world as it is seen from the front.</summary>
    internal Matrix3x2 Flat
    {
        get
        {
            if (isStale)
                _ = LocalToWorld;
            return new(localToWorld.M11, localToWorld.M12, localToWorld.M21, localToWorld.M22, localToWorld.M41, localToWorld.M42);
        }
    }

    public Vector3 DirectionToWorld(Vector3 local) => Vector3.TransformNormal(local, LocalToWorld);

    /// <summary>Turns around its own axes, in degrees.</summary>
    public void Turn(Vector3 degrees)
    {
        var turn = degrees * (MathF.PI / 180);
        LocalRotation = Quaternion.Normalize(localRotation * Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z));
    }

    /// <summary>The shortest turn that brings one direction of the world onto another.</summary>
    public static Quaternion TurnBetween(Vector3 from, Vector3 to)
    {
        (from, to) = (Vector3.Normalize(from), Vector3.Normalize(to));
        float cosine = Vector3.Dot(from, to);
        if (cosine < -0.99999f)
            return Quaternion.CreateFromAxisAngle(MathF.Abs(from.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ, MathF.PI);
        return Quaternion.Normalize(new(Vector3.Cross(from, to), 1 + cosine));
    }

    public int SiblingIndex
    {
        get => parent is null ? GameObject.scene?.IndexOf(GameObject) ?? 0 : parent.children.IndexOf(this);
        set
        {
            if (SiblingIndex == Math.Clamp(value, 0, (parent?.children.Count ?? GameObject.scene?.roots.Count ?? 1) - 1))
                return;
            if (parent is null)
            {
                GameObject.scene?.MoveToIndex(GameObject, value);
                return;
            }
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.TellChildrenChanged();
        }
    }

    /// <summary>Drawn before, so below, all its siblings.</summary>
    public void SetAsFirstSibling() => SiblingIndex = 0;

    /// <summary>Drawn after, so on top of, all its siblings.</summary>
    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>Hangs the object somewhere else, or at the top of the active scene. Its local placement stays, or its place and size in the world.</summary>
    public void SetParent(Transform? to, bool keepWorldPlace = false)
    {
        // A destroyed parent is none, also for those who only look at the reference.
        if (to == null)
            to = null;
        if (IsDestroyed || ReferenceEquals(to, parent) && (to is not null || GameObject.scene is not null))
            return;
        for (var above = to; above is not null; above = above.parent)
            if (ReferenceEquals(above, this))
                throw new InvalidOperationException($"{Name} cannot hang below itself.");
        var (position, rotation, scale) = keepWorldPlace ? (Position, Rotation, WorldScale) : default;
        var size = (this as RectTransform)?.Size ?? default;
        Detach();
        if (to is null)
        {
            (Scenes.Building ?? Scenes.Active).Adopt(GameObject);
            ParentMoved();
        }
        else
        {
            AttachTo(to);
        }
        if (keepWorldPlace)
        {
            Rotation = rotation;
            var outer = to is null ? Vector3.One : to.WorldScale;
            LocalScale = new(Divide(scale.X, outer.X), Divide(scale.Y, outer.Y), Divide(scale.Z, outer.Z));
            (this as RectTransform)?.SetSize(size.X, size.Y);
            Position = position;
        }
        ParentChanged();
        LifeCycle.Activated(GameObject);

        static float Divide(float a, float b) => b == 0 ? 0 : a / b;
    }

    internal void AttachTo(Transform to)
    {
        parent = to;
        to.children.Add(this);
        ParentMoved();
        to.TellChildrenChanged();
    }

    internal void Detach()
    {
        if (parent is { } old)
        {
            old.children.Remove(this);
            parent = null;
            old.TellChildrenChanged();
        }
        else
        {
            GameObject.scene?.Release(GameObject);
        }
    }

    /// <summary>A copy without parent and children, for the copier to hang where it belongs.</summary>
    internal Transform CopyAlone()
    {
        var clone = (Transform)ShallowCopy();
        clone.children = new List<Transform>(children.Count);
        clone.parent = null;
        clone.isStale = clone.HasChanged = true;
        return clone;
    }

    internal void HangCopy(Transform child)
    {
        child.parent = this;
        children.Add(child);
    }

    /// <summary>Something above has another place or size.</summary>
    private protected virtual void ParentMoved() => Moved();

    private protected void Moved()
    {
        HasChanged = isStale = true;
        foreach (var child in children)
            child.Moved();
    }

    void TellChildrenChanged()
    {
        TreeVersion++;
        if (!GameObject.IsActive)
            return;
        for (int i = 0; i < GameObject.components.Count; i++)
            if (GameObject.components[i] is { isCreated: true, hooks.ChildrenChanged: true } component)
                LifeCycle.Call(component, Hook.ChildrenChanged);
    }

    void ParentChanged()
    {
        for (int i = 0; i < GameObject.components.Count; i++)
            if (GameObject.components[i] is { isCreated: true, hooks.ParentChanged: true } component)
                LifeCycle.Call(component, Hook.ParentChanged);
        for (int i = 0; i < children.Count; i++)
            children[i].ParentChanged();
    }
}
