using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View.Effects;

/// <summary>An effect on its way from one point to another, which tells when it has hit. Without a way to go it hits at once.</summary>
public abstract class Projectile : Component, IProjectile
{
    public readonly Signal onHit = new();

    protected double startTime_;
    protected Vector2 startPosition_, destination_, directionNormalized_;
    protected float totalDistance_;

    [NotCopied] Action? onHit_;

    /// <summary>Also before its first flight.</summary>
    public bool IsDone { get; private set; } = true;

    /// <summary>Where a flight begins that is only told its end.</summary>
    protected virtual Vector3 Origin => Transform.Position;

    public virtual void Initialize(Vector2 from, Vector2 to, Action? onHit)
    {
        (IsDone, startTime_, startPosition_, destination_, onHit_) = (false, Time.Now, from, to, onHit);
        totalDistance_ = Vector2.Distance(from, to);
        directionNormalized_ = totalDistance_ > 0 ? (to - from) / totalDistance_ : Vector2.Zero;
        if (totalDistance_ == 0)
            OnHit();
    }

    public virtual void Initialize(Vector2 to, Action? onHit) => Initialize(new(Origin.X, Origin.Y), to, onHit);

    public virtual void OnHit()
    {
        IsDone = true;
        onHit_?.Invoke();
        onHit.Raise();
    }

    /// <summary>One that is put away in mid-air must not keep anybody waiting.</summary>
    protected void Abandon() => (IsDone, onHit_) = (true, null);

    /// <summary>Turns its upper end the way it goes.</summary>
    protected void Aim(Transform part) =>
        part.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-directionNormalized_.X, directionNormalized_.Y));
}

/// <summary>A picture stretched over the whole way, which counts as a hit after some time.</summary>
public sealed class ProjectileBeam : Projectile
{
    public float duration = 1;
    public bool isSetThisTransformToStart = true;
    public bool ignoreSetSize;

    /// <summary>Its pivot is at its lower end.</summary>
    public RectTransform? containerTransform;

    protected override Vector3 Origin => (containerTransform ?? Transform).Position;

    public override void Initialize(Vector2 from, Vector2 to, Action? onHit)
    {
        base.Initialize(from, to, onHit);
        if (isSetThisTransformToStart)
            Transform.Position = new(from, 0);
        if (IsDone)
            return;
        if (containerTransform is { } beam)
        {
            Aim(beam);
            beam.Position = new(from, beam.Position.Z);
            if (!ignoreSetSize)
                beam.SetHeight((beam.ToLocal(new(to, beam.Position.Z)) with { Z = 0 }).Length());
        }
        if (duration <= 0)
            OnHit();
    }

    protected override void OnUpdate()
    {
        if (!IsDone && Time.Now - startTime_ >= duration)
            OnHit();
    }
}
