/*
 * Run starts a countdown that OnUpdate lowers each frame, redrawing ring and number through Show,
 * until it raises Ended and idles.
 */
using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>Counts down; the last seconds beat.</summary>
public sealed class RadialTimer : Component
{
    const float LastSeconds = 3;

    float length = 1, left;

    /// <summary>Once, when the time is up.</summary>
    public event Action? Ended;

    public Image Ring { get; set; } = null!;

    public UITextInt Number { get; set; } = null!;

    public void Run(float seconds)
    {
        // The minimum keeps Show from dividing by zero and lets even a zero-second run reach Ended
        // on a later update.
        length = left = Math.Max(seconds, 0.01f);
        Show();
    }

    protected override void OnUpdate()
    {
        if (left <= 0)
            return;
        float before = left;
        left = Math.Max(0, left - Time.Delta);
        Show();
        // Beats when the shown number drops: 3.01 to 2.99 turns 4 into 3.
        if (left <= LastSeconds && MathF.Ceiling(left) < MathF.Ceiling(before))
            Tween.Punch(Transform, 0.12f, 0.35);
        if (left <= 0)
            Ended?.Invoke();
    }

    void Show()
    {
        Ring.FillAmount = left / length;
        Ring.Color = left > LastSeconds ? Look.Gold : Color.Hex(0xFF5A4A);
        Number.value = (int)MathF.Ceiling(left);
    }
}
