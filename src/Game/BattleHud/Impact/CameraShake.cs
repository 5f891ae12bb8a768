using System.Collections;
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Shakes the view by moving its own object, which is that of the main camera. One on any other object holds settings of its own
/// and has the main camera's do the work.
/// </summary>
public sealed class CameraShake : Component
{
    public float shakeDuration = 0.3f;
    public Vector3 shakePosition = new(0.05f, 0.05f, 0);

    /// <summary>Whether it dies away or builds up.</summary>
    public bool isDiminishing = true;
    public Ease easeType = Ease.OutQuad;
    public float frequency = 20;
    public Curve strengthToDuration = Curve.Constant(1), strengthToPosition = Curve.Constant(1), strengthToFrequency = Curve.Constant(1);

    Tween? tweener;

    public static CameraShake? instance => Camera.Main?.GetComponent<CameraShake>();

    /// <summary>Gives a camera the game's own shake: strength 1 is a blow that hurts.</summary>
    public static CameraShake AddTo(Camera camera) => camera.GameObject.AddComponent<CameraShake>(static shake =>
    {
        (shake.shakeDuration, shake.shakePosition, shake.frequency, shake.easeType) = (0.42f, new(46, 46, 0), 24, Ease.InQuad);
        (shake.strengthToDuration, shake.strengthToPosition) = (Curve.Steps(0, 0.5f, 1, 1, 3, 2), Curve.Linear(0, 3, 3));
    });

    public void PlayShake() => instance?.Shake(shakeDuration, shakePosition, isDiminishing, easeType, frequency, 1);

    public void PlayShakeByStrength(float strength) => instance?.Shake(shakeDuration * strengthToDuration.At(strength),
        shakePosition * strengthToPosition.At(strength), isDiminishing, easeType, frequency * strengthToFrequency.At(strength), 1);

    /// <summary>Of shakes that overlap, the latest is seen.</summary>
    public void Shake(float duration, Vector3 position, bool isDiminishing, Ease easeType, float frequency, float strength)
    {
        if (duration <= 0 || !IsActiveAndEnabled)
            return;
        tweener?.Complete();
        StartTask(Run(duration * strengthToDuration.At(strength), position * strengthToPosition.At(strength), frequency * strengthToFrequency.At(strength)));

        IEnumerator Run(float length, Vector3 reach, float speed)
        {
            for (float left = length; left > 0; left -= Time.Delta)
            {
                float share = Easing.At(easeType, left / length);
                OffsetCameraObliqueness(NoiseOffset(reach, speed) * (isDiminishing ? share : 1 - share));
                yield return null;
            }
            Rest();
        }
    }

    public void PlayWithCallback(Action? doneCallback)
    {
        tweener?.Stop();
        tweener = Tween.Value(this, isDiminishing ? 1 : 0, isDiminishing ? 0 : 1, shakeDuration,
            amount => OffsetCameraObliqueness(NoiseOffset(shakePosition, frequency) * amount)).Ease(easeType).OnComplete(() =>
        {
            Rest();
            doneCallback?.Invoke();
        });
    }

    public void OffsetCameraObliqueness(Vector2 offset)
    {
        for (int i = 0; i < Camera.All.Count; i++)
            if (Camera.All[i].GetComponent<CameraShakeIgnore>() == null)
                Transform.LocalPosition = new(offset, Transform.LocalPosition.Z);
    }

    /// <summary>Moves the middle of every camera's picture.</summary>
    public void SetVanishingPoint(Vector2 offset)
    {
        foreach (var camera in Camera.All)
            camera.Offset = -offset;
    }

    /// <summary>For column vectors.</summary>
    public static Matrix4x4 PerspectiveOffCenter(float left, float right, float bottom, float top, float near, float far) => new(
        2 * near / (right - left), 0, (right + left) / (right - left), 0,
        0, 2 * near / (top - bottom), (top + bottom) / (top - bottom), 0,
        0, 0, -(far + near) / (far - near), -2 * far * near / (far - near),
        0, 0, -1, 0);

    protected override void OnDisabled()
    {
        StopTasks();
        tweener?.Stop();
        Rest();
    }

    void Rest() => OffsetCameraObliqueness(Vector2.Zero);

    // Beside the axes, where the noise is too calm.
    static Vector2 NoiseOffset(Vector3 reach, float speed)
    {
        float time = (float)(Time.Now * speed % 4096);
        return new Vector2(reach.X * (Noise.At(time, 0.5f) - 0.5f), reach.Y * (Noise.At(0.5f, time) - 0.5f)) * 2;
    }
}

/// <summary>Lets buttons and clips shake the main camera.</summary>
public sealed class CameraShakeTrigger : Component
{
    public void PlayShake() => CameraShake.instance?.PlayShake();

    public void PlayShakeByStrength(float strength) => CameraShake.instance?.PlayShakeByStrength(strength);
}

/// <summary>Marks a camera that keeps still.</summary>
public sealed class CameraShakeIgnore : Component;
