using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Zarkona.Kit;

/// <summary>A count of goods. A new value is counted to, while the icon jumps for joy.</summary>
public sealed class Counter : Component
{
    const double CountingTime = 0.6;

    Tween? counting, jump;
    long value;

    public Image Icon { get; set; } = null!;

    public NumberLabel Number { get; set; } = null!;

    public long Value
    {
        get => value;
        set
        {
            long from = Number.Value;
            bool grows = value > this.value;
            this.value = value;
            counting?.Stop();
            if (!IsActiveAndEnabled)
            {
                Number.Value = value;
                return;
            }
            counting = Tween.Value(this, 0, 1, CountingTime, t => Number.Value = from + (long)((value - from) * (double)t));
            if (!grows)
                return;
            jump?.Complete();
            jump = Tween.Punch(Icon.Transform, 0.25f, 0.5);
        }
    }

    protected override void OnCreated() => value = Number.Value;

    protected override void OnDisabled()
    {
        counting?.Stop();
        jump?.Complete();
        Number.Value = value;
    }
}
