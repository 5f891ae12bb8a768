using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

/// <summary>Tiles fly past the bearer to whoever stands behind; skills still find it.</summary>
public sealed class BuffStealth : StateBuff, ITileTargetingBehavior
{
    // The computer player looks for this group when it weighs its swaps.
    public BuffStealth() : base("Stealth", "hood", BenignType.Benign, 2) => buffGroup = "Ghost";

    protected override CombatEffect? Switch(IAbilityContext context, Unit owner, bool isOn)
    {
        if (isOn)
            owner.GetTeam(context.GetGame())?.AddTargetingBehavior(this);
        else
            owner.GetTeam(context.GetGame())?.RemoveTargetingBehavior(this);
        return Fx.Visual.SetUnitStealthState(owner, isOn);
    }

    public byte GetTargetingBehaviorPriority() => 10;

    public bool? IsHitUnit(MatchBoardTile tile, Team team, Team.UnitLocation location) => location.unit.unitCombatId == ownerId ? false : null;

    public int? OnHitGetHitsRemaining(MatchBoardTile tile, Team team, Team.UnitLocation hitLocation, int hitsRemaining) => null;
}
