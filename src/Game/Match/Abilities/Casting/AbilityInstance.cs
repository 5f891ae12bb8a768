namespace Orvane.Zarkona.MatchCombat;

/// <summary>One ability slot of a unit.</summary>
public sealed class AbilityInstance
{
    public readonly string abilityID;
    public readonly int level;
    public bool isSilenced;
    DynamicTooltip? tooltip;

    public AbilityInstance(string? abilityID, int level) : this(abilityID, level, PlayerAbility.GetPlayerAbility(abilityID)) { }

    public AbilityInstance(string? abilityID, int level, PlayerAbility? template)
    {
        this.abilityID = abilityID ?? "";
        this.level = level;
        AbilityTemplate = template;
    }

    public PlayerAbility? AbilityTemplate { get; }

    /// <summary>Made when somebody first asks: most battles are fought without a reader.</summary>
    public DynamicTooltip? Tooltip => tooltip ??= AbilityTemplate?.CreateDynamicTooltip();

    public bool IsValid() => AbilityTemplate != null;

    public bool CanCast() => AbilityTemplate != null && !isSilenced;
}
