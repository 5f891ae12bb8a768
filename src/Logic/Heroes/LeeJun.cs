/// <summary>
/// Gives mana and faster mana gain to every ally but the caster, who cannot refill its own bar this
/// way.
/// </summary>
public sealed class LeeJunActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(mana))
{
    const int Faster = 50;

    public int[] mana = InitSkillStats(2800, 280);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody().Without(cast.Doer), ally =>
    {
        cast.GiveMana(ally, cast[mana]);
        cast.Give<BuffManaGenUp>(ally, Faster);
    });
}
