using System.Collections;
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>Makes its own object tremble around the local origin, so it belongs on a child that nothing else moves.</summary>
public sealed class EffectShake : Effect
{
    /// <summary>Seconds; 0 or less goes on until somebody finishes it.</summary>
    public float shakeDuration = 0.3f;

    /// <summary>The widest swing in the world.</summary>
    public Vector3 shakePosition = new(0.05f, 0.05f, 0);
    public float frequency = 20;

    [NotCopied] FrameTask? shaking;

    public float xOffset { get; private set; }

    public float yOffset { get; private set; }

    /// <summary>One that shakes already goes on, and the callback is called at once.</summary>
    public override void PlayWithCallback(Action? doneCallback)
    {
        if (shaking is { IsDone: false } && IsPlaying())
        {
            doneCallback?.Invoke();
            return;
        }
        base.PlayWithCallback(doneCallback);
        shaking?.Stop();
        shaking = StartTask(Shake());
    }

    public Vector3 GetShakeLocalOffset(out float x, out float y)
    {
        float time = (float)Time.Now * frequency;
        x = xOffset = shakePosition.X * 2 * (Noise.At(time, 0) - 0.5f);
        y = yOffset = shakePosition.Y * 2 * (Noise.At(0, time) - 0.5f);
        return Transform.ToLocal(new(x, y, 0)) - Transform.ToLocal(Vector3.Zero);
    }

    protected override void OnFinish()
    {
        Transform.LocalPosition = Vector3.Zero;
        xOffset = yOffset = 0;
    }

    IEnumerator Shake()
    {
        double start = Time.Now;
        while (!isFinished && (shakeDuration <= 0 || Time.Now - start < shakeDuration))
        {
            Transform.LocalPosition = GetShakeLocalOffset(out _, out _);
            yield return null;
        }
        if (!isFinished)
            Finish();
    }
}
