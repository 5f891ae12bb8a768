/*
 * Lowers the bearer's additive defense percentage by Share; a negative sign gives it back.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffDefenseDown() : StatBuff("DefenseDownDes", "armor-downgrade", BenignType.Malign, 2)
{
    protected override void Change(Unit owner, int sign) => owner.defense.additivePercentage -= sign * Share;
}
