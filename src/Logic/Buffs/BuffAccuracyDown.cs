/*
 * Subtracts the main number from the bearer's hit chance; a negative sign restores it.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffAccuracyDown() : StatBuff("AccuracyDown", "blindfold", BenignType.Malign, 1)
{
    protected override void Change(Unit owner, int sign) => owner.hitChance.flatBonus -= sign * inc;
}
