/// <summary>The numbers in an ability's description.</summary>
public partial class PlayerAbility
{
    /// <summary>Reads key, field name and, optionally, value mode, again and again: "_A1", "damagePct", ValueMode.Percent, ...</summary>
    protected DynamicTooltip.TooltipData[] InitAbilityDesKeyNames(params object?[] tokens) => throw new NotImplementedException();

    protected string GetFieldString(string fieldName, DynamicTooltip.DynamicTooltipContext context, DynamicTooltip.ValueMode valueMode) =>
        throw new NotImplementedException();

    protected string GetFieldStringCustomInt(int value, int? nextValue) => throw new NotImplementedException();
}
