/*
 * Casting hits harder the fuller the target's mana bar is, then takes half of that mana.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class MedusaActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(120, 12);

    protected override void Cast(SkillCast cast)
    {
        var target = cast.Target;
        // Must precede the mana loss: 120 against a half-full bar gives 240, a full one 360.
        cast.Hit(target, cast[damage] + 2 * cast[damage] * target.mana / Math.Max(1, target.manaMax));
        cast.TakeMana(target, target.mana / 2);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target) => target.mana * 2 > target.manaMax ? Thrice : Fix64.One;
}
