using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>Costs life at the end of each turn, and whoever burns burns better: Ember tiles hit harder.</summary>
public sealed class BuffScorch() : SkillBuff("ScorchDes", "flame", BenignType.Malign, 2)
{
    static readonly Fix64 EmberTiles = Fix64Util.Percent(130);

    public override CombatEffect? OnBuffEndTurn(IAbilityContext context) => WearDown(context, DamageTypes.Holy, Sight.Fire);

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (damageProperty is { dmgType: DamageTypes.Tile, damageSource: TileElement.Red })
            damageContext.MulDmg(EmberTiles, "SCORCH");
        return null;
    }
}
