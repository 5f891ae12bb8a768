using System.Numerics;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View.Effects;

/// <summary>A thing that flies: straight and ever faster, or along two curves in a set time.</summary>
public class ProjectileFlyover : Projectile
{
    public enum MoveMode
    {
        Speed = 0,
        Time = 1,
    }

    public MoveMode moveMode;
    public bool followRotation = true;
    public float startSpeed = 1;

    /// <summary>How many times its first speed it gains in a frame, along the way to <see cref="maxSpeedDistance"/>.</summary>
    public Curve easeCurve = Curve.Linear();

    public float maxSpeedDistance;
    public float moveTime = 1;

    /// <summary>How far it has come sideways and upwards at each share of its time.</summary>
    public Curve offsetCurveX = Curve.Linear(), offsetCurveY = Curve.Linear();

    public Animator? anim;
    public string paramPercent = "DistancePercent";

    float currSpeed_, currDistance_;

    public override void Initialize(Vector2 from, Vector2 to, Action? onHit)
    {
        (currDistance_, currSpeed_) = (0, startSpeed);
        Transform.Position = new(from, 0);
        base.Initialize(from, to, onHit);
    }

    public void SetMaxSpeedDistance(float maxSpeedDist)
    {
        if (totalDistance_ > 0)
            maxSpeedDistance = maxSpeedDist <= 0 ? totalDistance_ : Math.Min(totalDistance_, maxSpeedDist);
    }

    public override void OnHit()
    {
        Transform.Position = new(destination_, 0);
        base.OnHit();
    }

    protected virtual void OnMove(float distancePercent) => anim?.SetFloat(paramPercent, distancePercent);

    protected override void OnUpdate()
    {
        if (IsDone || Time.Delta <= 0)
            return;
        float share = Math.Min(1, moveMode == MoveMode.Speed ? Speed(Time.Delta) : moveTime > 0 ? (float)(Time.Now - startTime_) / moveTime : 1);
        var way = moveMode == MoveMode.Speed ? new Vector2(share) : new(offsetCurveX.At(share), offsetCurveY.At(share));
        Transform.Position = new(startPosition_ + (destination_ - startPosition_) * way, 0);
        if (followRotation)
            Aim(Transform);
        OnMove(share);
        if (share >= 1)
            OnHit();
    }

    /// <summary>Goes on by one frame, and answers the share of the way that is done.</summary>
    float Speed(float seconds)
    {
        currDistance_ += currSpeed_ * seconds;
        float runUp = currDistance_ / (maxSpeedDistance > 0 ? maxSpeedDistance : totalDistance_);
        if (runUp <= 1)
            currSpeed_ += easeCurve.At(runUp) * startSpeed;
        return currDistance_ / totalDistance_;
    }
}

/// <summary>A matched tile on its way up or down its column.</summary>
public sealed class ProjectileTile : ProjectileFlyover, IUnloadable
{
    public UIByElement? uiByElement;

    /// <summary>The float that is 0 for down and 1 for up.</summary>
    public string paramDirection = "MoveDirection";

    public override void Initialize(Vector2 from, Vector2 to, Action? onHit)
    {
        base.Initialize(from, to, onHit);
        anim?.SetFloat(paramDirection, directionNormalized_.Y < 0 ? 0 : 1);
        anim?.SetTrigger("StartMove");
    }

    public void SetElement(TileElement element) => uiByElement?.SetElement(element);

    public void Unload()
    {
        Abandon();
        uiByElement?.Unload();
    }
}
