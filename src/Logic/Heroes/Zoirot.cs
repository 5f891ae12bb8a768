/*
 * Weakens and strikes one enemy, while the passive marks each enemy with a BuffDeduction that pays
 * mana to the watching hero when that enemy uses a skill.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class ZoirotActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    const int LessDefence = 40;

    public int[] damage = InitSkillStats(75, 7);

    protected override void Cast(SkillCast cast)
    {
        // The loss of defence is given first, so that it is in place for the hit below.
        cast.Give<BuffDefenseDown>(cast.Target, LessDefence);
        cast.Hit(cast.Target, cast[damage] * (cast.Enemies.IsEmptiest(cast.Target) ? Fitting : 1));
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.IsEmptiest(target) ? Fitting : Fix64.One;
}

public sealed class ZoirotPassive() : PassiveSkill("_A1", nameof(mana))
{
    public int[] mana = InitSkillStats(700, 80);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Enemies.Everybody(), suspect => cast.Give<BuffDeduction>(suspect, cast[mana]));
}

/// <summary>Gives the detective mana whenever its bearer uses a skill.</summary>
public sealed class BuffDeduction : WatchingBuff
{
    public override CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted)
    {
        // The bearer is the enemy who cast, but the deed is made for the watcher, so clue.Doer
        // below is the one who gains the mana.
        var clue = this.IsBearersSkill(context, spellCasted) ? ByWatcher(context) : null;
        clue?.GiveMana(clue.Doer, inc);
        return clue?.Shown;
    }
}
