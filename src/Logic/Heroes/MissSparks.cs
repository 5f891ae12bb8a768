/// <summary>
/// The buff goes to the living ally with the largest share of mana, never the doer.
/// </summary>
public sealed class MissSparksActive() : ActiveSkill(RechargeSpeed.Fastest, "SkillDes", "_A1", nameof(level))
{
    public int[] level = [1, 2, 3, 4, 5];

    protected override void Cast(SkillCast cast) => cast.Give<BuffAbilityCastMulti>(cast.Allies.Everybody().Without(cast.Doer).Fullest(), cast[level]);
}
