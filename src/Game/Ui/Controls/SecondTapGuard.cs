using Orvane.Engine;

namespace Orvane.UI;

/// <summary>
/// Keeps a button that spends something deaf for a moment after it has come up. It may lie just where the player has
/// tapped to open its dialog, and the second half of a double tap is not a yes.
/// </summary>
public sealed class SecondTapGuard : Component
{
    const double Seconds = 0.45;

    double deafUntil;
    CanvasGroup? deafened;

    public static void Raise(UIButton? button)
    {
        if (button == null)
            return;
        var guard = button.GameObject.GetOrAddComponent<SecondTapGuard>();
        (guard.deafUntil, guard.deafened) = (Time.Real + Seconds, button.GameObject.GetOrAddComponent<CanvasGroup>());
        guard.deafened.Interactable = false;
    }

    protected override void OnUpdate()
    {
        if (deafened != null && Time.Real >= deafUntil)
            (deafened.Interactable, deafened) = (true, null);
    }
}
