using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>Changes numbers of its bearer.</summary>
public abstract class StatBuff(string text, string icon, Buff.BenignType benignType, int turns) : StateBuff(text, icon, benignType, turns)
{
    /// <summary>The main number as a share: 0.2 for twenty percent.</summary>
    protected Fix64 Share => Fix64Util.Percent(inc);

    /// <param name="sign">1 to give, -1 to take back.</param>
    protected abstract void Change(Unit owner, int sign);

    protected sealed override CombatEffect? Switch(IAbilityContext context, Unit owner, bool isOn)
    {
        Change(owner, isOn ? 1 : -1);
        return null;
    }
}
