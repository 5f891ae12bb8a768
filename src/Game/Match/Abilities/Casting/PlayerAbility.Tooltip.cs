using System.Globalization;
using Orvane.Mordrel.Constants;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Model;

/// <summary>The numbers in an ability's description.</summary>
public partial class PlayerAbility
{
    /// <summary>Reads key, field name and, optionally, value mode, again and again: "_A1", "damagePct", ValueMode.Percent, ...</summary>
    protected DynamicTooltip.TooltipData[] InitAbilityDesKeyNames(params object?[] tokens) => DynamicTooltip.ParseTokens(tokens);

    /// <summary>
    /// The value of a public stat table at the context's level and, in a preview, what the next level adds.
    /// A name that the ability does not have is shown as it stands, so a wrong key table can be seen.
    /// </summary>
    protected string GetFieldString(string fieldName, DynamicTooltip.DynamicTooltipContext context, DynamicTooltip.ValueMode valueMode)
    {
        if (!DynamicTooltip.TryReadMember(this, fieldName, out object? field))
            return fieldName;
        if (field is TileElement element)
            return LocalizeUtil.TileElementToLocalizedString(element);

        string? gain = null;
        string value;
        switch (field)
        {
            case int[] table:
                int whole = GetStatsByLvl(table, context.abilityLvl);
                int wholeGain = GetStatsByLvl(table, context.nextAbilityLvl ?? context.abilityLvl) - whole;
                value = whole.ToString(CultureInfo.InvariantCulture);
                gain = wholeGain == 0 ? null : wholeGain.ToString(CultureInfo.InvariantCulture);
                break;
            case Fix64[] table:
                var number = GetStatsByLvl(table, context.abilityLvl);
                var numberGain = GetStatsByLvl(table, context.nextAbilityLvl ?? context.abilityLvl) - number;
                value = Decimal(number);
                gain = numberGain == Fix64.Zero ? null : Decimal(numberGain);
                break;
            case string[] table:
                value = GetStatsByLvl(table, context.abilityLvl);
                break;
            default:
                value = field?.ToString() ?? "";
                break;
        }

        (value, gain) = valueMode switch
        {
            DynamicTooltip.ValueMode.Percent => (value + "%", gain == null ? null : $" (+{gain}%)"),
            DynamicTooltip.ValueMode.PercentAtkToFlat => (OfAttack(value, context.caster) ?? value,
                gain == null ? null : $" (+{(OfAttack(value, context.caster) == null ? gain : OfAttack(gain, context.caster) ?? gain)})"),
            _ => (value, gain == null ? null : $" (+{gain})"),
        };
        return TooltipConstants.ToColorString(value, TooltipConstants.ColorType.Special)
            + TooltipConstants.ToColorString(gain ?? "", TooltipConstants.ColorType.Good);
    }

    protected string GetFieldStringCustomInt(int value, int? nextValue) => TooltipConstants.ToColorString(
        nextValue > value ? $"{value} (+{nextValue - value})" : value.ToString(CultureInfo.InvariantCulture), TooltipConstants.ColorType.Special);

    static string Decimal(Fix64 number) => number.ToString("0.##########", CultureInfo.CurrentCulture);

    /// <summary>That many percent of the hero's attack, taken up; none when the text is no whole number.</summary>
    static string? OfAttack(string percent, IUnit caster) =>
        int.TryParse(percent, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int p)
            ? Fix64Util.CeilToInt(Fix64Util.Percent(p) * caster.GetStat(StarUnitData.StatType.atk)).ToString(CultureInfo.InvariantCulture)
            : null;
}
