using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>Turns an object the way it is going.</summary>
public sealed class OrientToPath : Component
{
    public enum Axis
    {
        X = 0,
        Y = 1,
        Z = 2,
    }

    public Axis aimAxis;

    /// <summary>In frames.</summary>
    public float smoothTime = 0.3f;

    public bool useStartAimPosition;
    public Vector3 startAimPosition;

    Vector3 prevPos, direction, smoothing;

    public void Aim(Vector3 direction)
    {
        if (direction.LengthSquared() <= 0.001f)
            return;
        var axis = aimAxis switch { Axis.Y => Vector3.UnitY, Axis.Z => Vector3.UnitZ, _ => Vector3.UnitX };
        Transform.Rotation = Quaternion.Normalize(Transform.TurnBetween(Vector3.Transform(axis, Transform.Rotation), direction) * Transform.Rotation);
    }

    protected override void OnStart()
    {
        prevPos = Transform.Position;
        if (useStartAimPosition)
            Aim(startAimPosition - prevPos);
    }

    protected override void OnUpdate()
    {
        if (Time.Delta <= 0)
            return;
        direction = Smooth.Damp(direction, Transform.Position - prevPos, ref smoothing, smoothTime * Time.Delta, Time.Delta);
        Aim(direction);
        prevPos = Transform.Position;
    }
}

/// <summary>Spins an object around its own axes, steadily or at speeds that chance draws. Speeds are degrees a second.</summary>
public sealed class AutoRotate : Component
{
    public Vector3 speed;
    public bool randomize;
    public Vector3 minSpeed, maxSpeed;

    /// <summary>Seconds until the next speed is drawn; with 0, one speed holds for good.</summary>
    public float minSpeedChangeInterval = 1, maxSpeedChangeInterval = 1;

    Vector3 m_curSpeed;
    double nextChange;

    protected override void OnEnabled() => Draw();

    protected override void OnUpdate()
    {
        if (randomize && Time.Now > nextChange)
            Draw();
        Transform.Turn((randomize ? m_curSpeed : speed) * Time.Delta);
    }

    void Draw()
    {
        var dice = RandomSource.Shared;
        m_curSpeed = minSpeed + (maxSpeed - minSpeed) * new Vector3(dice.Value(), dice.Value(), dice.Value());
        nextChange = minSpeedChangeInterval > 0 && maxSpeedChangeInterval > 0
            ? Time.Now + dice.Range(minSpeedChangeInterval, maxSpeedChangeInterval) : double.MaxValue;
    }
}

/// <summary>Drifts and turns an object along its own axes, by so much a second.</summary>
public sealed class AutoMove : Component
{
    public Vector3 translateSpeed, rotateSpeed;

    protected override void OnUpdate()
    {
        Transform.Position += Vector3.Transform(translateSpeed * Time.Delta, Transform.Rotation);
        Transform.Turn(rotateSpeed * Time.Delta);
    }
}

/// <summary>Puts an object back to a mark when its renderer has left the view of every camera.</summary>
public sealed class MoveOnInvisible : Component
{
    public Transform? moveTo;

    bool wasVisible;

    Renderer? Own => field ??= GetComponent<Renderer>();

    protected override void OnLateUpdate()
    {
        bool isVisible = Own is { IsVisible: true };
        if (wasVisible && !isVisible && moveTo != null)
            Transform.Position = moveTo.Position;
        wasVisible = isVisible;
    }
}
