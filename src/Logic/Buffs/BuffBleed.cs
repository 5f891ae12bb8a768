using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Costs life at the end of each turn until any heal closes the wound. Several add up.</summary>
public sealed class BuffBleed : SkillBuff
{
    public BuffBleed() : base("Bleed", "bleeding-wound", BenignType.Malign, 2) => stackingBehavior = StackingBehavior.AddNew;

    public override Sight Arrival => Sight.Bleed;

    public override CombatEffect? OnBuffEndTurn(IAbilityContext context) => WearDown(context, DamageTypes.Bleed, Sight.Bleed);

    public override CombatEffect? OnBuffTakeHeal(IAbilityContext context, Unit? caster, int finalHealAmt) =>
        this.GetOwner(context) is { } owner ? Fx.Buff.Remove(context, owner, uuid, DeactivateReason.Depleted) : null;
}
