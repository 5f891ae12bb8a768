using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>
/// What one hero does to others, in the words of the hero pages; percentages are of its attack. Each call has changed the battle
/// when it returns, and adds to what will be shown. Nothing is done to nobody or to the fallen.
/// </summary>
public partial class Deed(IAbilityContext context, Unit doer)
{
    /// <summary>From this share of the attack on, a hit shakes the camera.</summary>
    const int HeavyHit = 300;
    const float HeavyShake = 0.35f;

    readonly CombatEffectSequence shown = new();
    ICombatEffectList? together;

    /// <summary>Of several that happen at once only the first makes a sound.</summary>
    bool isHeard = true;

    protected IAbilityContext Context => context;

    public Unit Doer => doer;
    public Team Allies => doer.GetTeam(context.GetGame())!;
    public Team Enemies => doer.GetOtherTeam(context.GetGame())!;

    /// <summary>How its hits and harmful effects look, when not as usual.</summary>
    public Sight? Manner { get; init; }

    /// <summary>Everything that was done, to be shown in that order.</summary>
    public CombatEffect Shown => shown;

    public int Amount(int percent) => (percent * doer.attack.value + 99) / 100;

    public Unit? RandomEnemy() => Enemies.GetRandomUnit(context.Random(), ignoreDead: true);

    /// <summary>Different ones, and fewer when there are not so many.</summary>
    public SlotList<Unit> RandomEnemies(int count)
    {
        var drawn = new SlotList<Unit>();
        for (var rest = Enemies.Everybody(); drawn.Count < count && rest.Count > 0; rest = rest.Without(drawn[drawn.Count - 1]))
            drawn.Add(rest[context.Random().Range(0, rest.Count)]);
        return drawn;
    }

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
            isHeard = false;
        }
        (together, isHeard) = (null, true);
        shown.Add(all);
    }

    /// <summary>It can miss or be dodged.</summary>
    public void Hit(Unit? target, int percent, DamageTypes type = DamageTypes.Ability)
    {
        if (!target.IsStanding())
            return;
        int done = 0;
        var multiplier = Fix64Util.Percent(percent);
        CombatEffect? blow = together == null
            ? Fx.Damage.AbilitySingleTarget(context, doer, target, multiplier, ref done, damageType: type)
            : Fx.Damage.AbilityMultiTarget(context, doer, target, multiplier, ref done, damageType: type);
        if (percent >= HeavyHit && done > 0 && context.GetView().IsWatched)
            blow = Fx.Control.Parallel(Fx.Visual.CameraShake(HeavyShake), blow);
        Show((Manner ?? Sight.Blow).Thrown(context, doer, target, blow, isHeard));
    }

    public void Heal(Unit? ally, int percent) => Restore(ally, Amount(percent));

    /// <summary>Heals by so many points.</summary>
    public void Restore(Unit? ally, int life)
    {
        if (ally.IsStanding())
            Show(Sight.Heal, ally, Fx.Heal(context, doer, ally, life));
    }

    /// <summary>It returns with an empty bar.</summary>
    public void BringBack(Unit fallen, int percentOfLife)
    {
        Show(Fx.ModifyMana(fallen, -fallen.mana, ManaModReason.Ability));
        Show(Sight.Revive, fallen, Fx.Heal(context, doer, fallen, fallen.ShareOfLife(percentOfLife)));
    }

    /// <summary>The last tenth of a bar is earned on the board, or skills would feed each other for ever.</summary>
    public virtual void GiveMana(Unit? ally, int amount)
    {
        if (!ally.IsStanding())
            return;
        // What arrives depends on how fast the ally charges.
        int room = (ally.manaMax * 9 / 10 - ally.mana) * 100 / Math.Max(1, ally.manaChargeSpeed.value);
        if (Math.Min(amount, room) is > 0 and var gain)
            Show(Sight.ManaUp, ally, Fx.ModifyMana(ally, gain, ManaModReason.Ability));
    }

    /// <summary>To the very end of the bar: only for what no skill can bring about.</summary>
    public void FillMana(Unit ally) => Show(Sight.ManaUp, ally, Fx.ModifyMana(ally, ally.manaMax, ManaModReason.Ability));

    /// <summary>Answers how much there was to take.</summary>
    public int TakeMana(Unit? enemy, int amount)
    {
        if (!enemy.IsStanding() || Math.Min(amount, enemy.mana) is not (> 0 and var loss))
            return 0;
        Show(Sight.ManaDown, enemy, Fx.ModifyMana(enemy, -loss, ManaModReason.Ability));
        return loss;
    }

    /// <summary>Two of one team change places.</summary>
    public void Swap(Unit? one, Unit? other)
    {
        if (!one.IsStanding() || !other.IsStanding() || one.GetTeam(context.GetGame()) is not { } team)
            return;
        var swap = Fx.PositionSwap(context, team, team.FindUnit(one.unitCombatId)!, team.FindUnit(other.unitCombatId)!, doer);
        Show(Sight.Swap, one, Sight.Swap.On(context, other, doer.element, swap, isHeard: false));
    }

    /// <summary>The weakest in front and the sturdiest at the back change places. Answers those of the two that there are.</summary>
    public SlotList<Unit> Castle()
    {
        var (tired, fresh) = (Allies.FrontRow().Weakest(), Allies.BackRow().Sturdiest());
        Swap(tired, fresh);
        return Choice.These(tired, fresh);
    }

    protected void Show(CombatEffect? effect) => (together ?? shown).Add(effect);

    void Show(Sight? sight, Unit on, CombatEffect? effect) => Show(sight == null ? effect : sight.On(context, on, doer.element, effect, isHeard));
}
