using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>Costs life at the start of each turn and spoils heals. Several add up.</summary>
public sealed class BuffPoison : StatBuff
{
    static readonly Fix64 SpoiledHeal = Fix64Util.Percent(20);

    public BuffPoison() : base("Poison", "poison-bottle", BenignType.Malign, 3) => stackingBehavior = StackingBehavior.AddNew;

    protected override void Change(Unit owner, int sign) => owner.healMul -= sign * SpoiledHeal;

    public override Sight Arrival => Sight.Poison;

    public override CombatEffect? OnBuffStartTurn(IAbilityContext context) => WearDown(context, DamageTypes.Poison, Sight.Poison);
}
