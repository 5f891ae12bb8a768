/*
 * Lowers the bearer's additive attack percentage by Share; a negative sign gives it back.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffAttackDown() : StatBuff("AttackDownDes", "broken-arrow", BenignType.Malign, 2)
{
    protected override void Change(Unit owner, int sign) => owner.attack.additivePercentage -= sign * Share;
}
