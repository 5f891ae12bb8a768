using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Turns its object by 12 degrees a second.</summary>
public sealed class Turning : Ornament
{
    protected override void OnUpdate() => Transform.LocalAngle += 12 * Delta;
}

/// <summary>Lets a light swell and ebb, once in 1.2 seconds and in step with all others.</summary>
public sealed class Breathing : Ornament
{
    Graphic light = null!;

    protected override void OnCreated() => light = GetComponent<Graphic>()!;

    protected override void OnUpdate() => light.Color = light.Color.WithAlpha(0.8f + 0.2f * (float)Math.Cos(Clock * Math.Tau / 1.2));
}
