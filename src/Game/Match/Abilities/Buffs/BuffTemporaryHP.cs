using Orvane.Zarkona.MatchCombat;

/// <summary>Hit points on top of the owner's life that take damage first.</summary>
public sealed class BuffTemporaryHP : Buff
{
    public int startingTempHP;
    public int maxTempHP;
    public int tempHPLeft;

    public CombatEffect? AddTemporaryHP(IAbilityContext context, int bonus) => throw new NotImplementedException();
}
