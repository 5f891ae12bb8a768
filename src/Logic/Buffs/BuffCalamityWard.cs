using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Turns away a number of harmful effects, each on its arrival. The main number is how many are left.</summary>
public sealed class BuffCalamityWard() : PassiveBuff("CalamityWard", "charm")
{
    public override CombatEffect? OnBuffAddBuff(IAbilityContext context, Buff buffInstance)
    {
        if (inc < 1 || buffInstance.benignType != BenignType.Malign || this.GetOwner(context) is not { } owner)
            return null;
        inc--;
        var turnedAway = Fx.Buff.Remove(context, owner, buffInstance.uuid, DeactivateReason.Dispelled);
        return inc > 0 ? turnedAway : Fx.Control.Sequence(turnedAway, Fx.Buff.Remove(context, owner, uuid, DeactivateReason.Depleted));
    }
}
