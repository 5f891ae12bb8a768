using System.Numerics;
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Shakes the view of the camera on the same object. A stronger shake takes the place of a weaker one.</summary>
public sealed class CameraShaker : Component
{
    const float Reach = 34, Speed = 22;

    Camera? view;
    float strength, left, length;

    /// <param name="strength">1 for a blow that hurts.</param>
    public void Shake(float strength)
    {
        if (strength < this.strength * left / Math.Max(length, 0.001f))
            return;
        this.strength = strength;
        left = length = 0.2f + strength * 0.18f;
    }

    protected override void OnCreated() => view = GetComponent<Camera>();

    protected override void OnUpdate()
    {
        if (left <= 0 || view is not { } camera)
            return;
        left = Math.Max(0, left - Time.Delta);
        float share = left / length, reach = Reach * strength * share * share, time = (float)Time.Now * Speed;
        camera.Offset = new Vector2(Noise.At(time, 0.5f) - 0.5f, Noise.At(0.5f, time) - 0.5f) * 2 * reach;
    }
}
