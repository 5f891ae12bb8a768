using Orvane.Util;

/// <summary>Raises a computer-led hero's defence and mana speed with the opponent's rating.</summary>
public sealed class BuffMMRSystemStatsUp : Buff
{
    public int mmr;
    public Fix64 defBonusMul;
    public Fix64 manaBonusMul;
    public bool isBonusAdded;

    public void InitBonusMul(int mmr) => throw new NotImplementedException();
}
