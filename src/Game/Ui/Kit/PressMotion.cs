using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Lets a button answer the finger at once: it sinks, sounds, and springs back.</summary>
public sealed class PressMotion : Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler
{
    Tween? running;

    /// <summary>Size while it is held, of what it is at rest.</summary>
    public float Sunk { get; set; } = 0.94f;

    public string Sound { get; set; } = "SFX/UI/ButtonDecide";

    public string DisabledSound { get; set; } = "SFX/UI/ButtonInvalid";

    public void OnPointerDown(PointerEventData eventData)
    {
        if (IsOn)
            Go(Sunk, 0.06, Ease.OutQuad);
    }

    public void OnPointerUp(PointerEventData eventData) => Go(1, 0.25, Ease.OutBack);

    public void OnPointerClick(PointerEventData eventData) => AudioMixer.Shared.Play(IsOn ? Sound : DisabledSound);

    protected override void OnDisabled()
    {
        running?.Stop();
        Transform.LocalScale = new(1, 1, 1);
    }

    bool IsOn => GetComponent<Selectable>()?.IsInteractable() != false;

    void Go(float scale, double seconds, Ease ease)
    {
        running?.Stop();
        running = Tween.Scale(Transform, scale, seconds).Ease(ease).Unscaled();
    }
}
