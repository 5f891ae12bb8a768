using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>
/// Keeps a button that spends something, or closes a screen, deaf for a moment after it has come up, or a screen over it has come or gone.
/// It may lie just where the player has tapped for that, and the second half of a double tap is not a yes.
/// </summary>
public sealed class SecondTapGuard : Component
{
    const double Seconds = 0.45;

    [NotCopied] double cameUpAt;

    /// <param name="pressedAt">In unscaled time: a press that began too early does not count however long it is held.</param>
    public static bool Ignores(Component button, double pressedAt) => button.GetComponent<SecondTapGuard>() is { } guard
        && pressedAt < Math.Max(guard.cameUpAt, UIOverlayController.instance?.lastChangedAt ?? 0) + Seconds;

    protected override void OnEnabled() => cameUpAt = Time.Unscaled;
}
