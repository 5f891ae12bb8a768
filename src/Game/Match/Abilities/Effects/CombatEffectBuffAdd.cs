/*
 * Does its work in the constructor; OnPlay has nothing of its own, so Play goes straight to the
 * chained arrival effects.
 */
using System.Collections;
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Makes a buff and puts it on a unit. What the arrival shows hangs on the effect's chain.</summary>
public sealed class CombatEffectBuffAdd : CombatEffect
{
    readonly Buff buff;

    public CombatEffectBuffAdd(IAbilityContext context, BuffData buffData, Unit owner, Unit? caster)
    {
        buff = buffData.CreateBuff(out var added, context, owner, caster);
        buff.originalBuffData = buffData;
        Then(added);

        // A dead owner gets its death handling after the arrival, and no statistic. Otherwise only
        // a dispellable buff with a kind and an icon counts; a kind other than Benign counts as
        // EnemyDebuff.
        if (owner.IsDead())
            Then(owner.buffManager.HandleBuffOwnerDead(context));
        else if (buff.isDispellable && buff.benignType != Buff.BenignType.None && buff.GetIconPrefab() is not null)
            context.GetGame().StatsTrack(buff.benignType == Buff.BenignType.Benign ? GameStatsType.AllyBuff : GameStatsType.EnemyDebuff, caster);
    }

    public uint GetBuffId() => buff.uuid;

    public override IEnumerator? OnPlay(IMatchCombatGameView view) => null;
}
