/*
 * Adds the main number to mana charge speed; a negative sign removes it.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffManaGenUp() : StatBuff("ManaGenUp", "droplets", BenignType.Benign, 3)
{
    protected override void Change(Unit owner, int sign) => owner.manaChargeSpeed.flatBonus += sign * inc;
}
