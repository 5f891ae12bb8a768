using System.Numerics;
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Scales a thing for a moment without forgetting how large it was made, even when somebody sets its scale meanwhile.</summary>
struct ScaleFactor
{
    Vector3 rest;
    Vector3? written;

    public void Apply(Transform target, float value)
    {
        if (target.LocalScale != written)
            rest = target.LocalScale;
        written = target.LocalScale = rest * new Vector3(value, value, 1);
    }
}
