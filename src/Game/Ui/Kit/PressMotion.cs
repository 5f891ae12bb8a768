using Orvane.Audio;
using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>Lets a button answer the finger at once: it sinks, sounds, and springs back.</summary>
public sealed class PressMotion : Component, IPointerDownHandler, IPointerUpHandler
{
    [NotCopied] Tween? running;
    [NotCopied] ScaleFactor scale;
    [NotCopied] float? current;

    /// <summary>Size while it is held, of what it is at rest.</summary>
    public float Sunk { get; set; } = 0.94f;

    /// <summary>Empty for a button whose deed has a sound of its own.</summary>
    public string Sound { get; set; } = "SFX/UI/ButtonDecide";

    public string DisabledSound { get; set; } = "SFX/UI/ButtonInvalid";

    bool IsOn => GetComponent<Selectable>() switch
    {
        UIButton { triggerOnNonInteractable: true } button => button.IsCanReceiveInteractEvent(null),
        { } control => control.Enabled && control.IsInteractable(),
        _ => true,
    };

    public void OnPointerDown(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left && IsOn && !SecondTapGuard.Ignores(this, Time.Unscaled))
            Go(Sunk, 0.06, Ease.OutQuad);
    }

    // The sound is chosen before the click runs, which may switch the button off or hide it.
    public void OnPointerUp(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left)
            return;
        if (running != null)
            Go(1, 0.25, Ease.OutBack);
        bool isClick = eventData is { EligibleForClick: true, IsDragging: false } && !SecondTapGuard.Ignores(this, eventData.ClickTime)
            && PointerEvents.FindHandler<IPointerClickHandler>(eventData.CurrentHit.Object) == GameObject;
        if (isClick && (IsOn ? Sound : DisabledSound) is { Length: > 0 } sound)
            AudioTrigger.Play(sound);
    }

    protected override void OnDisabled()
    {
        running?.Stop();
        Resize(1);
    }

    void Go(float factor, double seconds, Ease ease)
    {
        running?.Stop();
        running = Tween.Value(this, current ?? 1, factor, seconds, Resize).Ease(ease).Unscaled();
    }

    void Resize(float factor)
    {
        current = factor;
        if (GetComponent<PopMotion>() is { } arrival)
            arrival.Press(factor);
        else
            scale.Apply(Transform, factor);
    }
}
