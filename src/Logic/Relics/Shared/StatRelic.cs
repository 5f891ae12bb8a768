using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>Changes a number of its bearer for as long as that is deserved: heroes change rows, fall and come back.</summary>
public abstract class StatRelic(string icon, params object?[] numbers) : Relic(icon, numbers)
{
    int given;

    /// <summary>What the bearer should have now.</summary>
    protected abstract int Deserved(IAbilityContext context);

    /// <param name="amount">Below 0 to take back.</param>
    protected abstract void Change(Unit owner, int amount);

    public override CombatEffect? OnBuffActivate(IAbilityContext context) => Update(context);
    public override CombatEffect? OnBuffEnabled(IAbilityContext context) => Update(context);
    public override CombatEffect? OnBuffDisabled(IAbilityContext context) => Set(context, 0);
    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) => Set(context, 0);

    public override CombatEffect? OnBuffSwap(IAbilityContext context, Unit caster, Team.UnitLocation oldPos, Team.UnitLocation newPos) => Update(context);

    protected CombatEffect? Update(IAbilityContext context) => Set(context, isEnabled ? Deserved(context) : 0);

    CombatEffect? Set(IAbilityContext context, int amount)
    {
        if (amount == given || this.GetOwner(context) is not { } owner)
            return null;
        // All of the old, then all of the new: shares do not add up without a rest.
        Change(owner, -given);
        Change(owner, given = amount);
        return null;
    }

    /// <summary>The same share either way, however it is rounded.</summary>
    protected static Fix64 Share(int percent) => Math.Sign(percent) * Fix64Util.Percent(Math.Abs(percent));
}
