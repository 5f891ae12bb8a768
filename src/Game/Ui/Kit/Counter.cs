/*
 * Shows a number that runs up or down to a new value in 0.6 seconds. Value holds the target at
 * once while Number lags behind; switching off ends both tweens and shows the target.
 */
using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>A count of goods. A new value is counted to, while the icon jumps for joy.</summary>
public sealed class Counter : Component
{
    const double CountingTime = 0.6;

    Tween? counting, jump;
    int value;

    public Image Icon { get; set; } = null!;

    public UITextInt Number { get; set; } = null!;

    public int Value
    {
        get => value;
        set
        {
            // Starts from what is shown, not from the old target, so a change in mid-count goes on
            // without a jump.
            int from = Number.value;
            bool grows = value > this.value;
            this.value = value;
            counting?.Stop();
            if (!IsActiveAndEnabled)
            {
                Number.value = value;
                return;
            }
            counting = Tween.Value(this, 0, 1, CountingTime, t => Number.value = from + (int)((value - from) * (double)t));
            if (!grows)
                return;
            // Ends the last punch first, so that punches do not build on a half-swollen icon.
            jump?.Complete();
            jump = Tween.Punch(Icon.Transform, 0.25f, 0.5);
        }
    }

    protected override void OnCreated() => value = Number.value;

    protected override void OnDisabled()
    {
        counting?.Stop();
        jump?.Complete();
        Number.value = value;
    }
}
