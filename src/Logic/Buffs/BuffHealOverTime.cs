/*
 * Heals a living bearer by the main number at the end of its turn, with the buff's caster as
 * healer.
 */
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

public sealed class BuffHealOverTime() : SkillBuff("HealOverTime", "healing", BenignType.Benign, 3)
{
    public override CombatEffect? OnBuffEndTurn(IAbilityContext context) => this.GetOwner(context) is { } owner && !owner.IsDead()
        ? Sight.Heal.On(context, owner, owner.element, Fx.Heal(context, this.GetCaster(context), owner, inc))
        : null;
}
