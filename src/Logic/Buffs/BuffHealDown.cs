/*
 * Lowers the bearer's heal multiplier by Share; a negative sign restores it.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffHealDown() : StatBuff("HealDown", "broken-heart", BenignType.Malign, 2)
{
    protected override void Change(Unit owner, int sign) => owner.healMul -= sign * Share;
}
