using System.Numerics;
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Scales a thing for a moment without forgetting how large it was made, even when somebody sets its scale meanwhile.</summary>
struct ScaleFactor
{
    Vector3 rest;
    Vector3? written;
    float? factor;

    public readonly float Current => factor ?? 1;

    public void Apply(Transform target, float value)
    {
        if (target.LocalScale != written)
            rest = target.LocalScale;
        factor = value;
        written = target.LocalScale = rest * new Vector3(value, value, 1);
    }
}
