/*
 * Splits one hit into fractional parts, one for each attacker, and keeps the first values beside
 * the current ones. MulDmg, AddDmg, SetDmg and UpdateDmg work out new parts and hand them to
 * Change, which stores and logs them. Readers sum or look up the parts and round only the answer,
 * so no rounding creeps into the stored values. MatchCombatGame applies misses, dodges and
 * criticals through the interface.
 */
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The damage that each attacker does to one target, and what became of it on the way.</summary>
public interface IDamageContext
{
    uint GetDamageContextId();
    /// <summary>The whole damage as it was first worked out.</summary>
    int GetOriginalDmg();
    /// <summary>The whole damage as it stands.</summary>
    int GetDmg();
    void MulDmg(Fix64 multiplier, string reason);
    /// <summary>Adds to the whole, shared out among the attackers.</summary>
    void AddDmg(int amount, string reason);
    /// <summary>Sets the whole, shared out among the attackers.</summary>
    void SetDmg(int amount, string reason);
    /// <summary>
    /// Entries stand in the order of the changes; each holds the signed difference, not the new
    /// value.
    /// </summary>
    IReadOnlyList<(Unit unit, Fix64 change, string reason)> GetConsolidatedDamageLog();
    /// <summary>One attacker's part, rounded up.</summary>
    int GetDmg(Unit unit);
    int GetOriginalDmg(Unit unit);
    /// <summary>
    /// Replaces the part instead of adding to it. RollCritical passes a part already rounded up:
    /// 10.2 counts as 11 and becomes 22 at a multiplier of 200 percent.
    /// </summary>
    void UpdateDmg(Unit unit, Fix64 value, string reason);
    IReadOnlyList<Unit> GetAttackers();
    IDamageContext Clone();
}

public sealed class DamageContext : IDamageContext
{
    public const string DAMAGE_REASON_SHIELD = "SHIELD";
    public const string DAMAGE_REASON_MINION = "MINION";
    public const string DAMAGE_REASON_TEMP_HP = "TEMP_HP";
    public const string DAMAGE_REASON_COVER = "COVER";
    public const string DAMAGE_REASON_CRITICAL = "Critical";

    /// <summary>
    /// Shared by all contexts of the process and raised by copies too, so an id depends on what ran
    /// before.
    /// </summary>
    static uint nextId = 1000;

    readonly uint damageContextUUID = nextId++;
    /// <summary>
    /// The three arrays run in parallel: index i means the same attacker in each.
    /// </summary>
    readonly Unit[] attackers;
    readonly Fix64[] unitOriginalDmg;
    readonly Fix64[] unitCurrentDmg;
    /// <summary>
    /// Stays null until the first real change, so an untouched hit needs no list.
    /// </summary>
    List<(Unit unit, Fix64 change, string reason)>? damageLogs;

    /// <summary>
    /// Keeps the arrays without copying them. Current and original damage must be two separate
    /// arrays, or each change would alter the original as well.
    /// </summary>
    DamageContext(Unit[] attackers, Fix64[] damages, Fix64[] originalDamages)
    {
        this.attackers = attackers;
        unitCurrentDmg = damages;
        unitOriginalDmg = originalDamages;
    }

    public static DamageContext Create(Unit unit, int damage) => new([unit], [damage], [damage]);

    public static DamageContext Create(IReadOnlyList<(Unit unit, int damage)> damages)
    {
        var (attackers, parts) = (new Unit[damages.Count], new Fix64[damages.Count]);
        for (int i = 0; i < parts.Length; i++)
            (attackers[i], parts[i]) = damages[i];
        return Create(attackers, parts);
    }

    public static DamageContext Create(IReadOnlyList<(Unit unit, Fix64 damage)> damages)
    {
        var (attackers, parts) = (new Unit[damages.Count], new Fix64[damages.Count]);
        for (int i = 0; i < parts.Length; i++)
            (attackers[i], parts[i]) = damages[i];
        return Create(attackers, parts);
    }

    /// <summary>Takes both arrays over; the units are never changed.</summary>
    internal static DamageContext Create(Unit[] attackers, Fix64[] damages) => new(attackers, damages, (Fix64[])damages.Clone());

    /// <summary>A copy under a new id; the log stays behind.</summary>
    public static DamageContext Create(DamageContext other) =>
        new(other.attackers, (Fix64[])other.unitCurrentDmg.Clone(), (Fix64[])other.unitOriginalDmg.Clone());

    public IDamageContext Clone() => Create(this);

    public uint GetDamageContextId() => damageContextUUID;

    /// <summary>
    /// Sums first and rounds once, so the whole may differ from the attackers' parts added up: 1.4
    /// and 1.4 give 3 here, but 2 each from the overload for one unit.
    /// </summary>
    public int GetOriginalDmg() => Fix64Util.RoundToInt(Sum(unitOriginalDmg));

    public int GetDmg() => Fix64Util.RoundToInt(Sum(unitCurrentDmg));

    public int GetDmg(Unit unit) => Fix64Util.CeilToInt(Of(unit, unitCurrentDmg));

    public int GetOriginalDmg(Unit unit) => Fix64Util.CeilToInt(Of(unit, unitOriginalDmg));

    public IReadOnlyList<Unit> GetAttackers() => attackers;

    /// <summary>
    /// Hands out the live list, so later changes show up in it; before the first change it is an
    /// empty one.
    /// </summary>
    public IReadOnlyList<(Unit unit, Fix64 change, string reason)> GetConsolidatedDamageLog() => damageLogs ?? [];

    public void MulDmg(Fix64 multiplier, string reason)
    {
        if (multiplier == Fix64.One)
            return;
        for (int i = 0; i < attackers.Length; i++)
            Change(i, unitCurrentDmg[i] * multiplier, reason);
    }

    public void AddDmg(int amount, string reason)
    {
        // Taken before the loop, because Change alters the parts as it goes. With parts 30 and 10,
        // adding 8 gives shares of 0.75 and 0.25, so 36 and 12.
        var sum = Sum(unitCurrentDmg);
        for (int i = 0; i < attackers.Length; i++)
            Change(i, unitCurrentDmg[i] + amount * GetShare(i, sum), reason);
    }

    public void SetDmg(int amount, string reason)
    {
        // Keeps the proportions: parts 30 and 10 set to 20 become 15 and 5.
        var sum = Sum(unitCurrentDmg);
        for (int i = 0; i < attackers.Length; i++)
            Change(i, amount * GetShare(i, sum), reason);
    }

    public void UpdateDmg(Unit unit, Fix64 value, string reason)
    {
        // A unit that is not among the attackers is passed over without a log entry.
        int index = Array.IndexOf(attackers, unit);
        if (index >= 0)
            Change(index, value, reason);
    }

    /// <summary>The attacker's part of the first damage.</summary>
    public Fix64 GetOriginalRatio(Unit unit)
    {
        var sum = Sum(unitOriginalDmg);
        // Guards the division: with no original damage, each ratio is zero.
        return sum == Fix64.Zero ? Fix64.Zero : Of(unit, unitOriginalDmg) / sum;
    }

    /// <summary>
    /// When the whole is zero there are no proportions to follow, so attackers share equally:
    /// adding 10 to two parts of zero gives 5 each.
    /// </summary>
    Fix64 GetShare(int index, Fix64 sum) =>
        sum == Fix64.Zero ? Fix64Util.Ratio(1, attackers.Length) : Of(attackers[index], unitCurrentDmg) / sum;

    Fix64 Of(Unit unit, Fix64[] damages)
    {
        // Finds the first entry for the unit, so each unit should be listed once; an unknown unit
        // counts as zero.
        int index = Array.IndexOf(attackers, unit);
        return index < 0 ? Fix64.Zero : damages[index];
    }

    /// <summary>
    /// The one place that writes current damage after construction; going around it would leave the
    /// log incomplete.
    /// </summary>
    void Change(int index, Fix64 value, string reason)
    {
        // Worked out before the old part is overwritten; a difference of zero leaves no entry.
        var change = value - unitCurrentDmg[index];
        if (change == Fix64.Zero)
            return;
        unitCurrentDmg[index] = value;
        (damageLogs ??= new(4)).Add((attackers[index], change, reason));
    }

    static Fix64 Sum(Fix64[] damages)
    {
        var sum = Fix64.Zero;
        foreach (var damage in damages)
            sum += damage;
        return sum;
    }
}
