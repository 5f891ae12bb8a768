/*
 * Lowers the bearer's shield multiplier by Share; a negative sign restores it.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffShieldDown() : StatBuff("ShieldDown", "broken-shield", BenignType.Malign, 2)
{
    protected override void Change(Unit owner, int sign) => owner.shieldMul -= sign * Share;
}
