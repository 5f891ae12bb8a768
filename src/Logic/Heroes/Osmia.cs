using static DynamicTooltip.ValueMode;

public sealed class OsmiaActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(soaks), Percent)
{
    public int[] soaks = InitSkillStats(105, 10);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody(), ally => cast.Summon<MinionBee>(ally, cast[soaks], moreAttack: 10));
}
