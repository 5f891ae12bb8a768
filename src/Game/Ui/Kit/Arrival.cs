using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Lets a thing grow into its place with a short overshoot whenever it is switched on.</summary>
public sealed class Arrival : Component
{
    Tween? running;

    public float After { get; set; }

    public float Seconds { get; set; } = 0.3f;

    public float From { get; set; } = 0.4f;

    protected override void OnEnabled()
    {
        Transform.LocalScale = new(After > 0 ? 0 : From);
        running = Tween.Value(this, From, 1, Seconds, s => Transform.LocalScale = new(s, s, 1)).Ease(Ease.OutBack).After(After).Unscaled();
    }

    protected override void OnDisabled() => running?.Stop();
}
