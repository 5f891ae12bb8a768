using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>
/// What one hero does to others, in the words of the hero pages; percentages are of its attack. Each call has changed the battle
/// when it returns, and adds to what will be shown.
/// </summary>
public class Deed(IAbilityContext context, Unit doer)
{
    readonly CombatEffectSequence shown = new();
    ICombatEffectList? together;

    protected IAbilityContext Context => context;

    public Unit Doer => doer;
    public Team Allies => doer.GetTeam(context.GetGame())!;
    public Team Enemies => doer.GetOtherTeam(context.GetGame())!;

    /// <summary>Everything that was done, to be shown in that order.</summary>
    public CombatEffect Shown => shown;

    public int Amount(int percent) => (percent * doer.attack.value + 99) / 100;

    /// <summary>Does something to one unit after the other, and shows it all at once.</summary>
    public void Each(SlotList<Unit> units, Action<Unit> what)
    {
        var all = new CombatEffectParallel();
        foreach (var unit in units)
        {
            var one = new CombatEffectSequence();
            together = one;
            what(unit);
            all.Add(one);
        }
        together = null;
        shown.Add(all);
    }

    /// <summary>It can miss or be dodged, and the fallen feel nothing.</summary>
    public void Hit(Unit? target, int percent)
    {
        if (target == null || target.IsDead())
            return;
        int done = 0;
        var multiplier = Fix64Util.Percent(percent);
        Show(DeedShow.Hit(context, doer, target, together == null
            ? Fx.Damage.AbilitySingleTarget(context, doer, target, multiplier, ref done)
            : Fx.Damage.AbilityMultiTarget(context, doer, target, multiplier, ref done)));
    }

    public void Heal(Unit? ally, int percent)
    {
        if (ally != null)
            Show(DeedShow.Heal(context, ally, Fx.Heal(context, doer, ally, Amount(percent))));
    }

    /// <summary>The last tenth of a bar is earned on the board, or skills would feed each other for ever.</summary>
    public virtual void GiveMana(Unit ally, int amount)
    {
        // What arrives depends on how fast the ally charges.
        int room = (ally.manaMax * 9 / 10 - ally.mana) * 100 / Math.Max(1, ally.manaChargeSpeed.value);
        if (Math.Min(amount, room) is > 0 and var gain)
            Show(Fx.ModifyMana(ally, gain, ManaModReason.Ability));
    }

    public void TakeMana(Unit enemy, int amount)
    {
        if (amount > 0 && !enemy.IsDead())
            Show(Fx.ModifyMana(enemy, -amount, ManaModReason.Ability));
    }

    /// <param name="inc">The buff's main number.</param>
    /// <param name="turns">None for as long as the buff usually lasts.</param>
    public void Give<T>(Unit unit, int inc = 0, int? turns = null) where T : SkillBuff
    {
        if (!unit.IsDead())
            Show(global::Give.To<T>(context, unit, doer, inc, turns));
    }

    protected void Show(CombatEffect? effect) => (together ?? shown).Add(effect);
}
