/*
 * Raises the bearer's heal multiplier by Share; a negative sign removes it.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffHealUp() : StatBuff("HealUp", "heart-plus", BenignType.Benign, 3)
{
    protected override void Change(Unit owner, int sign) => owner.healMul += sign * Share;
}
