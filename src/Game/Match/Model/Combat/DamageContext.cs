using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The damage that each attacker does to one target, and what became of it on the way.</summary>
public interface IDamageContext
{
    uint GetDamageContextId();
    int GetOriginalDmg();
    int GetDmg();
    void MulDmg(Fix64 multiplier, string reason);
    void AddDmg(int amount, string reason);
    void SetDmg(int amount, string reason);
    IReadOnlyList<(Unit unit, Fix64 change, string reason)> GetConsolidatedDamageLog();
    int GetDmg(Unit unit);
    int GetOriginalDmg(Unit unit);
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

    public sealed class DamageInfo(Unit unit, Fix64 damage)
    {
        public readonly Unit unit = unit;
        public Fix64 damage = damage;
    }

    public uint damageContextUUID;
    public readonly List<DamageInfo> unitOriginalDmg = [];
    public readonly List<DamageInfo> unitCurrentDmg = [];
    public readonly List<(Unit unit, Fix64 change, string reason)> damageLogs = [];

    DamageContext() => throw new NotImplementedException();

    public static DamageContext Create(Unit unit, int damage) => throw new NotImplementedException();

    public static DamageContext Create(IEnumerable<(Unit unit, int damage)> damages) => throw new NotImplementedException();

    public static DamageContext Create(IEnumerable<(Unit unit, Fix64 damage)> damages) => throw new NotImplementedException();

    /// <summary>A copy under a new id; the log stays behind.</summary>
    public static DamageContext Create(DamageContext other) => throw new NotImplementedException();

    public uint GetDamageContextId() => damageContextUUID;
    public int GetOriginalDmg() => throw new NotImplementedException();
    public int GetDmg() => throw new NotImplementedException();
    public void MulDmg(Fix64 multiplier, string reason) => throw new NotImplementedException();
    public void AddDmg(int amount, string reason) => throw new NotImplementedException();
    public void SetDmg(int amount, string reason) => throw new NotImplementedException();
    public IReadOnlyList<(Unit unit, Fix64 change, string reason)> GetConsolidatedDamageLog() => damageLogs;
    public int GetDmg(Unit unit) => throw new NotImplementedException();
    public int GetOriginalDmg(Unit unit) => throw new NotImplementedException();
    public void UpdateDmg(Unit unit, Fix64 value, string reason) => throw new NotImplementedException();
    public Fix64 GetOriginalRatio(Unit unit) => throw new NotImplementedException();
    public IReadOnlyList<Unit> GetAttackers() => throw new NotImplementedException();
    public IDamageContext Clone() => Create(this);
}
