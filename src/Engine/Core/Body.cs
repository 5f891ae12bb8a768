using System.Numerics;

namespace Orvane.Engine;

/// <summary>Lets a thing fall and spin freely, like a coin thrown into the air. There are no collisions.</summary>
public sealed class Body : Component
{
    public static Vector2 Gravity { get; set; } = new(0, -2500);

    public Vector2 Velocity { get; set; }

    /// <summary>Degrees a second.</summary>
    public float AngularVelocity { get; set; }

    public float GravityScale { get; set; } = 1;

    /// <summary>Held by somebody else: it stays put.</summary>
    public bool IsKinematic { get; set; }

    protected override void OnUpdate()
    {
        if (IsKinematic)
            return;
        Velocity += Gravity * GravityScale * Time.Delta;
        Transform.Position += new Vector3(Velocity * Time.Delta, 0);
        if (AngularVelocity != 0)
            Transform.LocalAngle += AngularVelocity * Time.Delta;
    }
}
