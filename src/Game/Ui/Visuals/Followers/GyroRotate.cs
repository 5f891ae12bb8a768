using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>Tilts its object softly after the way that the device is held. A computer lies still, so there it settles in one pose.</summary>
public sealed class GyroRotate : Component
{
    public Vector3 neutralRotation = new(0.4f, 0, 0);

    /// <summary>The least and the most degrees around each axis.</summary>
    public Vector2 minMaxX = new(-360, 360), minMaxY = new(-360, 360), minMaxZ = new(-360, 360);
    public Vector3 multiplier = Vector3.One;
    public float smoothTime = 0.3f;

    Vector3 speed;

    /// <summary>How the device is held, as its sensor tells it.</summary>
    public Quaternion attitude { get; set; } = Quaternion.Identity;

    /// <summary>Sensors count the other way round.</summary>
    public static Quaternion GyroToEngine(Quaternion attitude) => new(attitude.X, attitude.Y, -attitude.Z, -attitude.W);

    public void GyroModify()
    {
        var held = GyroToEngine(attitude);
        Vector3 now = Transform.EulerAngles, wanted = (new Vector3(held.X, held.Y, held.Z) - neutralRotation) * multiplier;
        Transform.EulerAngles = new(
            Follow(now.X, wanted.X, minMaxX, ref speed.X), Follow(now.Y, wanted.Y, minMaxY, ref speed.Y), Follow(now.Z, wanted.Z, minMaxZ, ref speed.Z));
    }

    protected override void OnUpdate() => GyroModify();

    float Follow(float angle, float wanted, Vector2 range, ref float speed) =>
        Smooth.DampAngle(angle, Math.Clamp(wanted, range.X, range.Y), ref speed, smoothTime, Time.Delta);
}
