using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

/// <summary>Giving and taking effects.</summary>
public partial class Deed
{
    /// <param name="inc">The buff's main number.</param>
    /// <param name="turns">None for as long as the buff usually lasts.</param>
    public void Give<T>(Unit? unit, int inc = 0, int? turns = null) where T : SkillBuff => Give(typeof(T), unit, inc, turns);

    /// <summary>For a buff with more than one number.</summary>
    public void Give(Unit unit, BuffData buff) => Add(buff, unit, null);

    public void Shield(Unit? ally, int percent) => Give<BuffShield>(ally, Amount(percent));

    public void GiveTemporaryLife(Unit ally, int percent) =>
        Add(new BuffData(typeof(BuffTemporaryHP), "startingTempHP", Amount(percent)), ally, Sight.Heal);

    /// <param name="moreAttack">In percent of the ally's own attack.</param>
    public void Summon<T>(Unit? ally, int life, int moreAttack = 0) where T : Minion =>
        Add(new BuffData(typeof(T), "hp", life, "atk", (ally?.attack.baseValue * moreAttack + 99) / 100), ally, Sight.Summon);

    /// <summary>No tiles of the element fall for a while.</summary>
    public void Starve(TileElement element) => Give<BuffDrought>(Doer, (int)element);

    /// <summary>Removes the good or the harmful effects that can be removed, and answers how many that were.</summary>
    public int Remove(Unit unit, Buff.BenignType kind)
    {
        int count = Removable(unit, kind).Count;
        if (count > 0)
            Show(Sight.Dispel, unit, Fx.Buff.Dispel(Context, unit, kind));
        return count;
    }

    /// <summary>The good effects move to the doer with what is left of them.</summary>
    public void Steal(Unit victim)
    {
        var loot = Removable(victim, Buff.BenignType.Benign).OfType<SkillBuff>().Select(buff => (buff.GetType(), buff.inc, buff.remainingTurns)).ToList();
        Remove(victim, Buff.BenignType.Benign);
        foreach (var (kind, inc, turns) in loot)
            Give(kind, Doer, inc, turns);
    }

    /// <summary>Ends an effect that has served its purpose.</summary>
    public void UseUp(Buff buff) => Show(Fx.Buff.Remove(Context, [buff.uuid], Buff.DeactivateReason.Depleted));

    static List<Buff> Removable(Unit unit, Buff.BenignType kind) => unit.buffManager.GetBuffsByBenignTypes(kind).FindAll(buff => buff.isDispellable);

    void Give(Type kind, Unit? unit, int inc, int? turns) => Add(global::Give.Describe(kind, inc, turns), unit, null);

    void Add(BuffData buff, Unit? unit, Sight? sight)
    {
        if (!unit.IsStanding())
            return;
        uint uuid = 0;
        var added = Fx.Buff.Add(Context, ref uuid, buff, unit, Doer);
        sight ??= (unit.buffManager.GetBuff(uuid) as SkillBuff)?.Arrival;
        Show(sight == Sight.Bad ? Manner ?? sight : sight, unit, added);
    }
}
