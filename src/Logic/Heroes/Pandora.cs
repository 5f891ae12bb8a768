/*
 * Each cast draws one of four parcels: damage for the enemies, or healing, mana or a moth for the
 * allies.
 */
using static DynamicTooltip.ValueMode;

public sealed class PandoraActive()
    : ActiveSkill(RechargeSpeed.Average, "SkillDes", "_A1", nameof(damage), Percent, "_B1", nameof(heal), Percent, "_C1", nameof(soaks), Percent)
{
    const int Mana = 4000;

    public int[] damage = InitSkillStats(170, 17);
    public int[] heal = InitSkillStats(150, 15);
    public int[] soaks = InitSkillStats(85, 8);

    protected override void Cast(SkillCast cast)
    {
        // Drawn once, outside Each, so everybody gets the same parcel. The weights add up to 100.
        int parcel = cast.OneOf(30, 25, 25, 20);
        // The number picks both the side and the deed, so the two choices must agree.
        cast.Each(parcel == 0 ? cast.Enemies.Everybody() : cast.Allies.Everybody(), parcel switch
        {
            0 => enemy => cast.Hit(enemy, cast[damage]),
            1 => ally => cast.Heal(ally, cast[heal]),
            2 => ally => cast.GiveMana(ally, Mana),
            _ => ally => cast.Summon<MinionMoth>(ally, cast.Amount(cast[soaks])),
        });
    }
}
