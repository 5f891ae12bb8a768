using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>Holds a falling thing in the air, and lets it go on as it was going.</summary>
public sealed class Rigidbody2DPause : Component
{
    (Vector2 Velocity, float Spin)? saved;

    public void Pause()
    {
        if (saved == null && GetComponent<Body>() is { } body)
            (saved, body.IsKinematic) = ((body.Velocity, body.AngularVelocity), true);
    }

    public void Resume()
    {
        if (saved is var (velocity, spin) && GetComponent<Body>() is { } body)
            (body.Velocity, body.AngularVelocity, body.IsKinematic, saved) = (velocity, spin, false, null);
    }
}
