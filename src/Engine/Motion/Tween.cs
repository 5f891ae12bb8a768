using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// A value on its way from one end to the other, handed to a setter each frame. It ends quietly
/// when the object that it moves is destroyed, and can be waited for like any task.
/// </summary>
public sealed class Tween : FrameTask
{
    static readonly List<Tween> running = [];
    static bool hasEnded;

    readonly EngineObject? target;
    readonly double length;
    readonly Action<float>? apply;
    Ease ease = Engine.Ease.OutQuad;
    Curve? curve;
    Action? completed;
    Tween? companion;
    double time;
    double delay;
    bool isUnscaled;
    bool isDone;

    Tween(EngineObject? target, double length, Action<float>? apply)
    {
        (this.target, this.length, this.apply) = (target, length, apply);
        running.Add(this);
    }

    public override bool IsDone => isDone;

    /// <summary>Its own pace, on top of the game's.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Hands out values from <paramref name="from"/> to <paramref name="to"/>. The target only decides when to give up.</summary>
    public static Tween Value(EngineObject? target, float from, float to, double seconds, Action<float> apply) =>
        new(target, seconds, t => apply(from + (to - from) * t));

    public static Tween Call(double seconds, Action action, EngineObject? target = null) => new Tween(target, seconds, null).OnComplete(action);

    public static Tween Move(Transform target, Vector3 to, double seconds)
    {
        var from = target.Position;
        return new(target, seconds, t => target.Position = from + (to - from) * t);
    }

    public static Tween MoveLocal(Transform target, Vector3 to, double seconds)
    {
        var from = target.LocalPosition;
        return new(target, seconds, t => target.LocalPosition = from + (to - from) * t);
    }

    public static Tween Scale(Transform target, float to, double seconds)
    {
        var (from, end) = (target.LocalScale, new Vector3(to, to, 1));
        return new(target, seconds, t => target.LocalScale = from + (end - from) * t);
    }

    public static Tween Rotate(Transform target, float toAngle, double seconds)
    {
        float from = target.LocalAngle;
        return new(target, seconds, t => target.LocalAngle = from + (toAngle - from) * t);
    }

    /// <summary>Swells and comes back, as an answer to a touch or an arrival.</summary>
    public static Tween Punch(Transform target, float strength, double seconds)
    {
        var rest = target.LocalScale;
        return new Tween(target, seconds, t => target.LocalScale = t >= 1
            ? rest
            : rest * (1 + strength * MathF.Sin(t * MathF.PI * 3) * (1 - t)))
        { ease = Engine.Ease.Linear };
    }

    public static Tween Fade(CanvasGroup target, float to, double seconds)
    {
        float from = target.Alpha;
        return new(target, seconds, t => target.Alpha = from + (to - from) * t);
    }

    public static Tween Fade(Graphic target, float to, double seconds)
    {
        float from = target.Color.a;
        return new(target, seconds, t => target.Color = target.Color.WithAlpha(from + (to - from) * t));
    }

    /// <summary>Ties another one to this: whoever stops or completes this one does the same to it.</summary>
    public Tween With(Tween other)
    {
        var last = this;
        while (last.companion is { } next)
            last = next;
        last.companion = other;
        return this;
    }

    public Tween Ease(Ease value)
    {
        ease = value;
        return this;
    }

    public Tween Ease(Curve value)
    {
        curve = value;
        return this;
    }

    public Tween After(double seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Goes on while the game's clock stands still.</summary>
    public Tween Unscaled()
    {
        isUnscaled = true;
        return this;
    }

    /// <summary>Called when the end is reached, not when it is stopped before.</summary>
    public Tween OnComplete(Action action)
    {
        completed += action;
        return this;
    }

    /// <summary>Stays where it is now.</summary>
    public override void Stop()
    {
        hasEnded = isDone = true;
        companion?.Stop();
    }

    /// <summary>Jumps to the end, as if the time had passed.</summary>
    public void Complete()
    {
        End();
        companion?.Complete();
    }

    void End()
    {
        if (isDone)
            return;
        hasEnded = isDone = true;
        if (target is { IsDestroyed: true })
            return;
        apply?.Invoke(Progress(1));
        completed?.Invoke();
    }

    public static void StopAll()
    {
        foreach (var tween in running)
            tween.Stop();
    }

    public static void StopAll(EngineObject target)
    {
        foreach (var tween in running)
            if (ReferenceEquals(tween.target, target))
                tween.Stop();
    }

    internal static void Step()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (tween.isDone)
                continue;
            try
            {
                tween.Advance();
            }
            catch (Exception error)
            {
                Log.Exception(error, tween.target);
                tween.Stop();
            }
        }
        if (!hasEnded)
            return;
        running.RemoveAll(static t => t.isDone);
        hasEnded = false;
    }

    void Advance()
    {
        if (target is { IsDestroyed: true })
        {
            hasEnded = isDone = true;
            return;
        }
        double passed = (isUnscaled ? Time.UnscaledDelta : Time.Delta) * (double)TimeScale;
        if (delay > 0)
        {
            delay -= passed;
            if (delay > 0)
                return;
            passed = -delay;
        }
        time += passed;
        if (time >= length)
            End();
        else
            apply?.Invoke(Progress((float)(time / length)));
    }

    float Progress(float t) => curve is null ? Easing.At(ease, t) : curve.At(t * curve.Length);
}
