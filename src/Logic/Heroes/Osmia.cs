/*
 * Casting gives each living ally a bee.
 */
using static DynamicTooltip.ValueMode;

public sealed class OsmiaActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(soaks), Percent)
{
    public int[] soaks = InitSkillStats(100, 10);

    protected override void Cast(SkillCast cast)
    {
        // Before her own bee has made her stronger.
        int life = cast.Amount(cast[soaks]);
        // Life is the same for all, but attack follows each ally's own base, rounded up: 205 gives
        // 21.
        cast.Each(cast.Allies.Everybody(), ally => cast.Summon<MinionBee>(ally, life, moreAttack: 10));
    }
}
