/*
 * Raises the bearer's additive defense percentage by Share; a negative sign takes it back.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffDefenseUp() : StatBuff("DefenseUpDes", "armor-upgrade", BenignType.Benign, 2)
{
    protected override void Change(Unit owner, int sign) => owner.defense.additivePercentage += sign * Share;
}
