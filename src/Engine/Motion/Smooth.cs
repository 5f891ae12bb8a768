/*
 * Moves a value towards its target like a damped spring, one step per call. The caller keeps the
 * speed and hands the same variable in each frame. DampAngle aims at the nearest turn, so from 350
 * to 10 it heads for 370 and may return more than 360.
 */
using System.Numerics;

namespace Orvane.Engine;

/// <summary>Follows a moving target without overshoot, keeping its speed from frame to frame.</summary>
public static class Smooth
{
    public static float Damp(float position, float target, ref float speed, float smoothTime, float delta)
    {
        if (delta <= 0)
            return position;
        float w = 2 / Math.Max(smoothTime, 0.0001f), x = w * delta;
        // Stands in for e^-x and stays between 0 and 1, so long frames don't blow up.
        float fade = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        float distance = position - target, travel = (speed + w * distance) * delta;
        float result = target + (distance + travel) * fade;
        speed = (speed - w * travel) * fade;
        // True once the target is passed: from 10 towards 0, a result of -0.1 becomes 0 and the
        // speed is dropped.
        if (distance > 0 == result < target)
        {
            speed = 0;
            return target;
        }
        return result;
    }

    public static Vector3 Damp(Vector3 position, Vector3 target, ref Vector3 speed, float smoothTime, float delta) => new(
        Damp(position.X, target.X, ref speed.X, smoothTime, delta),
        Damp(position.Y, target.Y, ref speed.Y, smoothTime, delta),
        Damp(position.Z, target.Z, ref speed.Z, smoothTime, delta));

    /// <summary>The same for degrees, the short way round.</summary>
    public static float DampAngle(float angle, float target, ref float speed, float smoothTime, float delta) =>
        Damp(angle, angle + MathF.IEEERemainder(target - angle, 360), ref speed, smoothTime, delta);
}
