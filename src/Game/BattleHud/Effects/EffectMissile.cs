using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>A projectile that flies along curves, and can be given another target on its way without a jolt.</summary>
public sealed class EffectMissile : EffectProjectile
{
    const float SecondsToDieDown = 1;

    /// <summary>Over the flight from 0 to 1: the share of the way behind it, and how far it has swung to the right.</summary>
    public Curve travelForward = Curve.Linear(), travelSide = Curve.Linear();

    readonly VectorPath smoothPath = new();
    Vector3 forwardDir, sideDir;
    float travelDistance, percentAtSmooth;
    [NotCopied] FrameTask? dyingDown;

    float Share => travelTime > 0 ? m_timeSinceFire / travelTime : 1;

    public override void FireProjectileHelper()
    {
        dyingDown?.Stop();
        base.FireProjectileHelper();
        smoothPath.Clear();
        (forwardDir, travelDistance) = Course();
        sideDir = RightOf(forwardDir);
    }

    public override void UpdateTarget(ITargetableEntity? target)
    {
        if (target == null)
            return;
        this.target = target;
        if (m_projectileEffect == null)
            return;
        // Without its swing, which is added again in every frame.
        var here = m_projectileEffect.Transform.Position;
        sideDir = RightOf(targetPosition - here);
        here -= sideDir * travelSide.At(Share);
        smoothPath.SetPoints([here, (here + targetPosition) / 2, targetPosition]);
        percentAtSmooth = Share;
    }

    public override void OnHit()
    {
        Hit();
        m_idleEffect.Transform.SetParent(Transform);
        m_idleEffect.SetActive(false);
        // Not a task of its own object, which may be switched off meanwhile.
        dyingDown = ((Component?)EffectManager.instance ?? this).StartTask(DieDown());
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!m_isFired)
            return;
        var onCourse = smoothPath.GetPoints() is [var from, var between, var to]
            ? MathUtil.GetBezierPoint(from, between, to, percentAtSmooth < 1 ? (Share - percentAtSmooth) / (1 - percentAtSmooth) : 1)
            : sourcePosition + forwardDir * travelDistance * travelForward.At(Share);
        m_projectileEffect.Transform.Position = onCourse + sideDir * travelSide.At(Share);
    }

    static Vector3 RightOf(Vector3 way) => way is { X: 0, Y: 0 } ? Vector3.UnitX : Vector3.Normalize(Vector3.Cross(way, Vector3.UnitZ));

    IEnumerator DieDown()
    {
        yield return Wait.Seconds(SecondsToDieDown);
        if (!IsDestroyed)
            FinishBoth(true);
    }
}

/// <summary>A projectile that does not fly: after its time it stands from source to target, and hits at once.</summary>
public sealed class EffectBeam : EffectProjectile
{
    /// <summary>Of the template, up to its child "EndPoint".</summary>
    float m_beamLength;

    public override void FireProjectile(ITargetableEntity? target, float delay = 0, bool isAoe = false, bool isFirstAoe = false) =>
        Fire(target, delay, travelTime + delay, !isAoe || isFirstAoe);

    public override void FireProjectileHelper()
    {
        base.FireProjectileHelper();
        // Its time has been spent waiting.
        m_timeSinceFire = travelTime;
        var (direction, distance) = Course();
        m_projectileEffect.Transform.LocalAngle = float.RadiansToDegrees(MathF.Atan2(-direction.X, direction.Y));
        if (m_beamLength != 0)
            m_projectileEffect.Transform.LocalScale = new(distance / m_beamLength);
    }

    public override void OnHit()
    {
        Hit();
        Finish();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        var end = m_projectileEffect.GameObject.Find("EndPoint") ?? throw new GameError($"The beam of {Name} has no EndPoint");
        m_beamLength = Vector3.Distance(m_projectileEffect.Transform.Position, end.Transform.Position);
    }
}
