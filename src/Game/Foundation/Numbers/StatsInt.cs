namespace Orvane.Util;

/// <summary>A whole-number stat of a unit with its percentages, flat bonus and limits.</summary>
public sealed class StatsInt
{
    int baseStat, flat, min, max;
    Fix64 additive, multiplier = Fix64.One;
    int? current;

    public StatsInt(int baseValue = 0) => baseStat = baseValue;

    /// <summary>Raised by every setter, also when the value stays the same.</summary>
    public event Action? onValueChanged;

    public int baseValue { get => baseStat; set => Set(ref baseStat, value); }

    /// <summary>The sum of the additive bonuses: 0.1 is ten percent more.</summary>
    public Fix64 additivePercentage { get => additive; set => Set(ref additive, value); }

    public Fix64 multiplierPercentage { get => multiplier; set => Set(ref multiplier, value); }

    public int flatBonus { get => flat; set => Set(ref flat, value); }

    public int minValue { get => min; set => Set(ref min, value); }

    /// <summary>The upper limit; 0 or less means none.</summary>
    public int maxValue { get => max; set => Set(ref max, value); }

    /// <summary>Worked out once after each change: it is read for every tile that strikes.</summary>
    public int value => current ??= WorkOut();

    public static implicit operator int(StatsInt stat) => stat.value;

    public Fix64 GetTotalMul() => (Fix64.One + additive) * multiplier;

    int WorkOut()
    {
        int result = Math.Max((int)(baseStat * GetTotalMul()) + flat, min);
        return max > 0 ? Math.Min(result, max) : result;
    }

    void Set<T>(ref T field, T newValue)
    {
        field = newValue;
        current = null;
        onValueChanged?.Invoke();
    }
}
