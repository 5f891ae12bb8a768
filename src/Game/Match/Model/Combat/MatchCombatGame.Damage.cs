using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Formulas and rolls. How many draws each makes is part of every recorded battle.</summary>
public sealed partial class MatchCombatGame
{
    public int DamageFormulaDMRScaling(int attack, int defense, int targetLevel) => throw new NotImplementedException();
    public int DamageFormulaElemental(int damage, TileElement attacker, TileElement defender) => throw new NotImplementedException();
    public bool IsDamageTypeNormalized(DamageTypes type) => type is DamageTypes.Tile or DamageTypes.Ability;
    public bool IsDamageTypeRollHit(DamageTypes type) => type is DamageTypes.Tile or DamageTypes.Ability
        or DamageTypes.AbilityIgnoreShield or DamageTypes.AbilityIgnoreMinion or DamageTypes.AbilityIgnoreShieldAndMinion;
    public bool IsDamageTypeRollCrit(DamageTypes type) => type is DamageTypes.Tile;
    public void RollCritical(IDamageContext damageContext) => throw new NotImplementedException();
    public bool IsDamageTypeAllowNewEvents(DamageTypes type) => !CombatOptions.damageTypesNoNewEvent.Contains(type);
    public bool IsDamageTypeCanMitigate(DamageTypes type) => !CombatOptions.damageTypesNotMitigatable.Contains(type);
    public bool IsDamageTypeCanMitigateByShield(DamageTypes type) => !CombatOptions.damageTypesNotMitigatableByShields.Contains(type);
    public bool IsDamageTypeCanMitigateByMinion(DamageTypes type) => !CombatOptions.damageTypesNotMitigatableByMinions.Contains(type);
    public bool RollHit(IReadOnlyList<Unit> attackers) => throw new NotImplementedException();
    public bool RollDodge(Unit target) => throw new NotImplementedException();
    public DamageFlags GetAbilityDamage(Unit attacker, Unit target, bool isRollHit, bool isRollCrit, IDamageContext damageContext) =>
        throw new NotImplementedException();
}
