namespace Orvane.Zarkona.MatchCombat;

/// <summary>One ability slot of a unit.</summary>
public sealed class AbilityInstance
{
    public readonly string abilityID;
    public readonly int level;
    public bool isSilenced;

    public AbilityInstance(string? abilityID, int level)
    {
        this.abilityID = abilityID ?? "";
        this.level = level;
        if (this.abilityID != "")
            AbilityTemplate = PlayerAbility.GetPlayerAbility(this.abilityID);
    }

    public PlayerAbility? AbilityTemplate { get; }

    public DynamicTooltip? Tooltip => throw new NotImplementedException();

    public bool IsValid() => AbilityTemplate != null;

    public bool CanCast() => AbilityTemplate != null && !isSilenced;
}
