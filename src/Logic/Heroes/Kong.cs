/*
 * Hits the target, harder if it is the sturdiest, and drags it out of its row; the passive gives a
 * lasting counterattack.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class KongActive() : ActiveSkill(RechargeSpeed.Slow, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(95, 10);

    protected override void Cast(SkillCast cast)
    {
        var (team, target) = (cast.Enemies, cast.Target);
        cast.Hit(target, cast[damage] * (team.IsSturdiest(target) ? Fitting : 1));
        // Neighbours in the target's own row are left out, so the swap moves it to another row,
        // trading with the frailest there.
        cast.Swap(target, team.NeighboursOf(target).Only(other => team.GetRow(other) != team.GetRow(target)).Frailest());
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.IsSturdiest(target) ? Fitting : Fix64.One;
}

public sealed class KongPassive() : PassiveSkill("_A1", nameof(answer), Percent)
{
    public int[] answer = InitSkillStats(15, 2);

    protected override void Cast(SkillCast cast) => cast.Give<BuffCounterAttackPermanent>(cast.Doer, cast[answer]);
}
