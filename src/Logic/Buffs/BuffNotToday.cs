using Orvane.Zarkona.MatchCombat;

/// <summary>Keeps a hero of the first lesson on her feet: life cannot fall below 1. The lesson finds it by its group.</summary>
public sealed class BuffNotToday : PassiveBuff
{
    public BuffNotToday() => (buffGroup, buffPriority) = ("BuffTutorialPlayerUnit", BuffRank.LastWord);

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        this.Survive(context, damageContext);
        return null;
    }
}
