using Orvane.Zarkona.MatchCombat;

/// <summary>A hero's habit. It is cast once, at the start of the battle and without any show, and gives buffs that last.</summary>
public abstract class PassiveSkill(params object[] keys) : HeroSkill("Passive", "SkillPassive", "SkillPassiveDes", keys)
{
    public sealed override CombatEffect? PreCast(CastOptions options, IAbilityContext context) => null;

    public sealed override CombatEffect? CastAnimations(Unit caster) => null;
}
