using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>Lets the label on its object drift away for a while, growing or shrinking as it goes.</summary>
public sealed class UIFloatingText : Component
{
    public enum AccelerationType { None = 0, Gravity = 1, OppositeDirection = 2 }

    public bool destroyOnEnd = true, randomDirection = true, isActive = true;

    /// <summary>Times its size, at the start and at the end.</summary>
    public float minTextSize = 1, maxTextSize = 1;

    public float minDuration = 1, maxDuration = 1, speed = 1, acceleration;
    public Vector2 direction;
    public AccelerationType accelType;

    Label? text;
    double startTime;
    float duration, startFontSize;
    Vector2 velocity, accel;

    protected override void OnStart()
    {
        var random = RandomSource.Shared;
        text = GetComponent<Label>();
        // A point on a ball, seen from the front: some fly towards the viewer, and so seem slow.
        var way = randomDirection ? MathUtil.onUnitCircle * MathF.Sqrt(1 - MathF.Pow(random.Value(), 2))
            : direction == Vector2.Zero ? direction : Vector2.Normalize(direction);
        (startTime, duration, startFontSize, velocity) = (Time.Now, random.Range(minDuration, maxDuration), text?.FontSize ?? 0, way * speed);
        accel = acceleration * accelType switch { AccelerationType.Gravity => Vector2.UnitY, AccelerationType.OppositeDirection => -way, _ => Vector2.Zero };
    }

    protected override void OnUpdate()
    {
        if (!isActive)
            return;
        float share = duration > 0 ? (float)(Time.Now - startTime) / duration : 2;
        isActive = share <= 1;
        if (!isActive && destroyOnEnd)
            GameObject.Destroy();
        text?.FontSize = MathUtil.RoundToInt(startFontSize * float.Lerp(minTextSize, maxTextSize, Math.Min(share, 1)));
        Transform.Position += new Vector3((velocity + accel * Time.Delta / 2) * Time.Delta, 0);
        velocity += accel * Time.Delta;
    }
}
