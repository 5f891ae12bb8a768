/*
 * Hits harder against the front row and then gives its own hero BuffAdrenaline; the passive
 * separately gives the hero a tile-punching buff.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class WarukActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(attack), Percent)
{
    public int[] damage = InitSkillStats(105, 10);
    public int[] attack = InitSkillStats(20, 2);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage] * (cast.Enemies.GetRow(cast.Target) == Choice.Front ? Fitting : 1));
        // Comes after the hit, so this blow is struck before the buff is given.
        cast.Give<BuffAdrenaline>(cast.Doer, cast[attack]);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.GetRow(target) == Choice.Front ? Fitting : Fix64.One;
}

public sealed class WarukPassive() : PassiveSkill("_A1", nameof(punch), Percent)
{
    const int Tiles = 4;

    public int[] punch = InitSkillStats(45, 5);

    /// <summary>
    /// Two numbers are needed, so they go in as name and value pairs; the names are plain strings
    /// that the compiler does not check.
    /// </summary>
    protected override void Cast(SkillCast cast) => cast.Give(cast.Doer, new BuffData(typeof(BuffWarukLeftHook), "inc", Tiles, "damagePct", cast[punch]));
}
