using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Enemy skills must aim at the bearer. It ends before a fallen bearer leaves the board, so there is always somebody to aim at.</summary>
public sealed class BuffTaunt() : StateBuff("Taunt", "megaphone", BenignType.Benign, 2)
{
    protected override CombatEffect? Switch(IAbilityContext context, Unit owner, bool isOn)
    {
        owner.GetTeam(context.GetGame())?.SetTaunt(owner.unitCombatId, isOn);
        return Fx.Visual.SetUnitTauntState(owner, isOn);
    }
}
