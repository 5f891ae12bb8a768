/*
 * Adds the main number to critical chance; a negative sign removes it.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffTileCritUp() : StatBuff("TileCritUp", "bullseye", BenignType.Benign, 2)
{
    protected override void Change(Unit owner, int sign) => owner.critChance.flatBonus += sign * inc;
}
