using Orvane.Zarkona.MatchCombat;

/// <summary>Does nothing until its time is up. Whoever loses it earlier gets away. Several add up.</summary>
public sealed class BuffCurse : SkillBuff
{
    public BuffCurse() : base("Curse", "alarm-clock", BenignType.Malign, 2) => stackingBehavior = StackingBehavior.AddNew;

    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) =>
        reason == DeactivateReason.Expired ? WearDown(context, DamageTypes.Doom, Sight.Doom) : null;
}
