using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>How dialogs, menus and bubbles come and go: they grow past their size and settle, and shrink a little as they fade.</summary>
public sealed class PopMotion : Component
{
    public const float ArrivingTime = 0.3f, LeavingTime = 0.14f;

    [NotCopied] Tween? running;

    /// <summary>The share of its size that it grows from.</summary>
    public float From { get; set; } = 0.6f;

    public void Arrive() => Play(From, 1, ArrivingTime, Ease.OutBack);

    public void Leave() => Play(Transform.LocalScale.X, 0.85f, LeavingTime, Ease.InQuad);

    protected override void OnDisabled()
    {
        running?.Stop();
        Resize(1);
    }

    void Play(float from, float to, float seconds, Ease ease)
    {
        running?.Stop();
        if (!IsActiveAndEnabled)
            return;
        Resize(from);
        running = Tween.Value(this, from, to, seconds, Resize).Ease(ease).Unscaled();
    }

    void Resize(float share) => Transform.LocalScale = new(share, share, 1);
}
