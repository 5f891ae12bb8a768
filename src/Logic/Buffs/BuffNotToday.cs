using Orvane.Zarkona.MatchCombat;

/// <summary>Keeps a hero of the first lesson on her feet: life cannot fall below 1. The lesson finds it by its group.</summary>
public sealed class BuffNotToday : PassiveBuff
{
    public BuffNotToday() : base("NotToday", "") => (buffGroup, buffPriority) = ("BuffTutorialPlayerUnit", BuffRank.LastWord);

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (this.GetOwner(context) is { } owner && damageContext.GetDmg() >= owner.life)
            damageContext.SetDmg(Math.Max(0, owner.life - 1), "NOT_TODAY");
        return null;
    }
}
