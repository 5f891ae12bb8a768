/*
 * Eases two lengths towards one value. Setting the value only stores it and notes the time of a
 * loss; each frame then moves the shown length after the value, and the trail after the shown
 * length once the pause is over.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>A share of something. Gains glide in; after a loss a pale trail shows for a moment how much it was.</summary>
public sealed class Bar : Component
{
    const float TrailPause = 0.35f;

    float value = 1, shown = 1, trailed = 1, speed, trailSpeed;
    double lostAt = double.MinValue;

    public Image Fill { get; set; } = null!;

    public Image? Trail { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            // Compared before the old value is overwritten; a further loss starts the pause anew.
            if (value < this.value)
                lostAt = Time.Now;
            this.value = value;
        }
    }

    /// <summary>Shows a value without any motion.</summary>
    public void Set(float share)
    {
        value = shown = trailed = Math.Clamp(share, 0, 1);
        Show();
    }

    protected override void OnEnabled() => Set(value);

    protected override void OnUpdate()
    {
        if (shown == value && trailed == value)
            return;
        // Damping only creeps closer, so the last 0.001 is jumped; otherwise the early return
        // above might never take hold.
        shown = Math.Abs(shown - value) < 0.001f ? value : Smooth.Damp(shown, value, ref speed, 0.06f, Time.Delta);
        // A gain that overtakes the trail carries it along.
        if (trailed <= shown)
            trailed = shown;
        else if (Time.Now - lostAt > TrailPause)
            trailed = trailed - shown < 0.001f ? shown : Smooth.Damp(trailed, shown, ref trailSpeed, 0.12f, Time.Delta);
        Show();
    }

    void Show()
    {
        Stretch(Fill, shown);
        if (Trail is { } trail)
            Stretch(trail, trailed);
    }

    static void Stretch(Image part, float share)
    {
        part.Enabled = share > 0.004f;
        part.Rect.AnchorMax = part.Rect.AnchorMax with { X = share };
    }
}
