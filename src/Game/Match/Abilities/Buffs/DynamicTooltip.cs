using System.Reflection;
using System.Text.RegularExpressions;
using Orvane.Util;
using Orvane.Zarkona;

/// <summary>A description whose short keys, such as _A1, stand for numbers that depend on the hero.</summary>
public sealed partial class DynamicTooltip
{
    public enum ValueMode
    {
        Simple = 0,
        Percent = 1,
        PercentAtkToFlat = 2,
    }

    public delegate string ValueFunction(DynamicTooltipContext? context, ValueMode valueMode);

    public record struct TooltipKey(string key, ValueMode valueMode, ValueFunction valueFunc);

    public sealed record TooltipData(string key, string fieldName, ValueMode valueMode);

    /// <summary>Whose numbers to show; the next level only for the preview of an upgrade.</summary>
    public sealed record DynamicTooltipContext(IUnit caster, int abilityLvl, int? nextAbilityLvl = null);

    public string? description;
    public readonly List<TooltipKey> keys = [];

    public void SetDescription(string? text) => description = text;

    /// <summary>The same key may come twice; both entries then apply in order.</summary>
    public void AddKeyValuePair(string key, ValueMode valueMode, ValueFunction valueFunc) => keys.Add(new(key, valueMode, valueFunc));

    public void RemoveKeyValuePair(string key)
    {
        int index = keys.FindIndex(entry => entry.key == key);
        if (index >= 0)
            keys.RemoveAt(index);
    }

    /// <summary>The description with every key replaced. A later key also applies to what an earlier one put in.</summary>
    public string ToDynamicString(DynamicTooltipContext? context)
    {
        string text = description ?? "";
        foreach (var entry in keys)
            if (text.Contains(entry.key))
                text = text.Replace(entry.key, entry.valueFunc(context, entry.valueMode));
        return text;
    }

    public static DynamicTooltipContext CreateContext(IUnit caster, int abilityLvl) => new(caster, abilityLvl);

    public static DynamicTooltipContext CreateContext(IUnit caster, int abilityLvl, int nextAbilityLvl) => new(caster, abilityLvl, nextAbilityLvl);

    public static TooltipData CreateData(string key, string fieldName, ValueMode valueMode) => new(key, fieldName, valueMode);

    /// <summary>
    /// Reads a compact list such as "_A1", "damagePct", ValueMode.Percent, "_B1", "turns" into one entry for each key.
    /// </summary>
    public static TooltipData[] ParseTokens(params object?[] tokens)
    {
        var entries = new List<TooltipData>();
        string key = "", field = "";
        var mode = ValueMode.Simple;
        for (int i = 0; i < tokens.Length; i++)
        {
            switch (tokens[i])
            {
                case string text when KeyPattern().IsMatch(text):
                    if (i > 0)
                    {
                        if (key == "" || field == "")
                            throw new ArgumentException("Unexpected Key: " + key);
                        entries.Add(new(key, field, mode));
                    }
                    (key, field, mode) = (text, "", ValueMode.Simple);
                    break;
                case string text:
                    if (field != "")
                        throw new ArgumentException("UnexpectedField: " + field);
                    field = text;
                    break;
                case ValueMode given:
                    mode = given;
                    break;
                default:
                    throw new ArgumentException("Unexpected token type: " + tokens[i]);
            }
        }
        if (key == "" || field == "")
            throw new ArgumentException("Unfulfilled: Key: " + key + " fieldName " + field);
        entries.Add(new(key, field, mode));
        return [.. entries];
    }

    /// <summary>The value of a public field or property of the object's own class.</summary>
    public static bool TryReadMember(object target, string name, out object? value)
    {
        var type = target.GetType();
        if (type.GetField(name, BindingFlags.Public | BindingFlags.Instance) is { } field)
        {
            value = field.GetValue(target);
            return true;
        }
        var property = type.GetProperty(name, BindingFlags.Public | BindingFlags.Instance);
        value = property?.GetValue(target);
        return property != null;
    }

    [GeneratedRegex("^[_][A-Z][0-9]$")]
    private static partial Regex KeyPattern();
}
