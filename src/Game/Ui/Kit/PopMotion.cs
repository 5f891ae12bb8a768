using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>How things come and go, from dialogs to rows: they grow past their size and settle, and shrink a little as they fade.</summary>
public sealed class PopMotion : Component
{
    public const float ArrivingTime = 0.3f, LeavingTime = 0.14f;

    [NotCopied] Tween? running;
    [NotCopied] ScaleFactor scale;
    [NotCopied] float? share, pressed;

    /// <summary>The share of its size that it grows from.</summary>
    public float From { get; set; } = 0.6f;

    /// <summary>With this it arrives by itself whenever it is switched on, unseen for so many seconds first.</summary>
    public float? After { get; set; }

    /// <summary>What the finger makes of its size. Would both write the scale, each took the other's half-way size for the one at rest.</summary>
    internal void Press(float factor)
    {
        pressed = factor;
        Resize(share ?? 1);
    }

    public void Arrive() => Play(From, 1, ArrivingTime, Ease.OutBack, After ?? 0);

    public void Leave() => Play(share ?? 1, 0.85f, LeavingTime, Ease.InQuad, 0);

    protected override void OnEnabled()
    {
        if (After != null)
            Arrive();
    }

    protected override void OnDisabled()
    {
        running?.Stop();
        Resize(1);
    }

    void Play(float from, float to, float seconds, Ease ease, float wait)
    {
        running?.Stop();
        if (!IsActiveAndEnabled)
            return;
        Resize(wait > 0 ? 0 : from);
        running = Tween.Value(this, from, to, seconds, Resize).Ease(ease).After(wait).Unscaled();
    }

    void Resize(float value)
    {
        share = value;
        scale.Apply(Transform, value * (pressed ?? 1));
    }
}
