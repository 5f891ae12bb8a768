/*
 * Raises attack by Share and mana charge speed by a fixed 30, both undone by a negative sign.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffAdrenaline() : StatBuff("Adrenaline", "heart-beats", BenignType.Benign, 3)
{
    const int FasterMana = 30;

    protected override void Change(Unit owner, int sign)
    {
        owner.attack.additivePercentage += sign * Share;
        owner.manaChargeSpeed.flatBonus += sign * FasterMana;
    }
}
