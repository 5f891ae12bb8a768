using Orvane.Engine;

namespace Orvane;

/// <summary>
/// The hit-stop: freezes the game for moments that grow shorter, with one fast frame between them,
/// and then lets time come back to its pace. All its seconds are real ones.
/// </summary>
public sealed class FrameBreak : Component
{
    public float duration = 1.6f;

    /// <summary>The first freeze.</summary>
    public float pauseTime = 0.25f;

    /// <summary>The time scale of the frames between the freezes.</summary>
    public float pauseTimeScale = 2;
    public float scaleAfterPause = 0.25f;
    public readonly Signal<float> onTimeScaleChanged = new();

    readonly List<Tween> affectedTweeners = [];
    double startTime, stepTime;
    float currentPause;
    bool isBreaking, isPausing;
    Tween? recovery;

    public void StartBreak(float duration, float pauseTime, float pauseTimeScale)
    {
        (this.duration, this.pauseTime, this.pauseTimeScale) = (duration, pauseTime, pauseTimeScale);
        Play();
    }

    public void Play()
    {
        recovery?.Stop();
        (isBreaking, startTime, currentPause) = (true, Time.Real, pauseTime);
        Step(isFreeze: true);
    }

    public void Stop()
    {
        recovery?.Stop();
        isBreaking = false;
        Pace(1);
        Time.Scale = 1;
    }

    /// <summary>For tweens that would go on in a frozen game.</summary>
    public void AddAffectedTweener(Tween tween) => affectedTweeners.Add(tween);

    protected override void OnUpdate()
    {
        if (!isBreaking)
            return;
        float share = (float)(Time.Real - startTime) / duration;
        if (share > 1)
        {
            isBreaking = false;
            Pace(1);
            // On the wall's clock, or it would stand still with the game that it is to wake.
            recovery = Tween.Value(this, scaleAfterPause, 1, currentPause, SetScale).Ease(Ease.InQuad).Unscaled();
        }
        else if (!isPausing)
        {
            Step(isFreeze: true);
        }
        else if (Time.Real - stepTime > currentPause)
        {
            currentPause = pauseTime * (1 - share * share);
            Step(isFreeze: false);
        }
    }

    /// <summary>Nobody else would ever start the clock again.</summary>
    protected override void OnDisabled()
    {
        if (isBreaking || recovery is { IsDone: false })
            Stop();
    }

    void Step(bool isFreeze)
    {
        (isPausing, stepTime) = (isFreeze, Time.Real);
        Pace(isFreeze ? 0 : pauseTimeScale);
        SetScale(isFreeze ? 0 : pauseTimeScale);
    }

    void Pace(float scale)
    {
        affectedTweeners.RemoveAll(static tween => tween.IsDone);
        foreach (var tween in affectedTweeners)
            tween.TimeScale = scale;
    }

    void SetScale(float scale)
    {
        Time.Scale = scale;
        onTimeScaleChanged.Raise(scale);
    }
}
