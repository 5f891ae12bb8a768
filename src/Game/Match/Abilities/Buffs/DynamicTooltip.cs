using Orvane.Zarkona;

/// <summary>A description whose short keys, such as _A1, stand for numbers that depend on the hero.</summary>
public sealed class DynamicTooltip
{
    public enum ValueMode
    {
        Simple = 0,
        Percent = 1,
        PercentAtkToFlat = 2,
    }

    public delegate string ValueFunction(DynamicTooltipContext context, ValueMode valueMode);

    public record struct TooltipKey(string key, ValueMode valueMode, ValueFunction valueFunc);

    public sealed record TooltipData(string key, string fieldName, ValueMode valueMode);

    /// <summary>Whose numbers to show; the next level only for the preview of an upgrade.</summary>
    public sealed record DynamicTooltipContext(IUnit caster, int abilityLvl, int? nextAbilityLvl = null);

    public string? description;
    public readonly List<TooltipKey> keys = [];

    public void SetDescription(string? text) => description = text;

    public void AddKeyValuePair(string key, ValueMode valueMode, ValueFunction valueFunc) => keys.Add(new(key, valueMode, valueFunc));

    public void RemoveKeyValuePair(string key) => throw new NotImplementedException();

    public string ToDynamicString(DynamicTooltipContext context) => throw new NotImplementedException();

    public static DynamicTooltipContext CreateContext(IUnit caster, int abilityLvl) => new(caster, abilityLvl);

    public static DynamicTooltipContext CreateContext(IUnit caster, int abilityLvl, int nextAbilityLvl) => new(caster, abilityLvl, nextAbilityLvl);

    public static TooltipData CreateData(string key, string fieldName, ValueMode valueMode) => new(key, fieldName, valueMode);
}
