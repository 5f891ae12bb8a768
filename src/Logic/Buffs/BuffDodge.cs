/*
 * Adds the main number to dodge chance; a negative sign removes it.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffDodge() : StatBuff("DodgeDes", "dodging", BenignType.Benign, 2)
{
    protected override void Change(Unit owner, int sign) => owner.dodgeChance.flatBonus += sign * inc;
}
