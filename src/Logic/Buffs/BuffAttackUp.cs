/*
 * Raises the bearer's additive attack percentage by Share; a negative sign takes it back.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffAttackUp() : StatBuff("AttackUpDes", "muscle-up", BenignType.Benign, 2)
{
    protected override void Change(Unit owner, int sign) => owner.attack.additivePercentage += sign * Share;
}
