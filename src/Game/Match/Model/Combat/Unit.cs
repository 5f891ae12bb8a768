#pragma warning disable CS0067 // until the bodies below are written
using Orvane.Util;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.Skins;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// One hero in a match: life, mana, the stats that combat reads, two abilities and its buffs.
/// A unit never calls a view; views follow it through its two events.
/// </summary>
public class Unit : IUnit
{
    public string? unitSkinId;
    public string unitTemplateId = "";
    public string unitInstanceId = "";
    /// <summary>The unit's id within the match: 1 to 5 for the bottom team, 6 to 10 for the top team.</summary>
    public int unitCombatId;
    public TileElement element;
    public int lifeMax;
    public int manaMax;
    public int life;
    public int mana;
    public int lvl;
    public StatsInt attack = new();
    public StatsInt defense = new();
    public StatsInt critChance = new(5) { maxValue = 100 };
    public StatsInt hitChance = new(100) { maxValue = 100 };
    public StatsInt dodgeChance = new() { maxValue = 100 };
    /// <summary>Percent applied to every gain of mana.</summary>
    public StatsInt manaChargeSpeed = new(100);
    public Fix64 healMul = Fix64.One;
    public Fix64 shieldMul = Fix64.One;
    public Fix64 minionHPMul = Fix64.One;
    public int shield;
    public AbilityInstance? activeAbility;
    public AbilityInstance? passiveAbility;
    public readonly BuffManager buffManager;

    /// <summary>Hears the new life.</summary>
    public event Action<int>? OnLifeChanged;
    /// <summary>Hears the new mana.</summary>
    public event Action<int>? OnManaChanged;

    protected Unit(int combatId)
    {
        unitCombatId = combatId;
        buffManager = new BuffManager(combatId);
    }

    public Unit(PlayerUnitData record, int combatId, CombatOptions options) : this(combatId) =>
        throw new NotImplementedException();

    public virtual string GetInstanceId() => unitInstanceId;

    public virtual string GetTemplateId() => unitTemplateId;

    public virtual StarUnitData? GetStarUnitData() => throw new NotImplementedException();

    public virtual SkinData? GetSkinData() => throw new NotImplementedException();

    public virtual int GetLevel() => lvl;

    public virtual PlayerAbility? GetAbility(int abilitySlot) => throw new NotImplementedException();

    public virtual int GetAbilityLevel(int unitLevel, int abilitySlot) => throw new NotImplementedException();

    public virtual int GetStat(StarUnitData.StatType statType) => throw new NotImplementedException();

    public virtual bool IsDead() => life < 1;

    public virtual bool IsSkillReady() => throw new NotImplementedException();

    public virtual void TakeDamage(int damage) => throw new NotImplementedException();

    /// <summary>Heals, and lets temporary hit points take what life cannot; answers how much was taken.</summary>
    public virtual int TakeHeal(int heal) => throw new NotImplementedException();

    /// <summary>Brings a dead unit back to a life of 1.</summary>
    public virtual void Reive() => throw new NotImplementedException();

    public virtual void AddOrRemoveMana(int delta) => throw new NotImplementedException();

    /// <summary>Life with the temporary hit points that are left.</summary>
    public int GetLife() => throw new NotImplementedException();

    public int GetLifeMax() => throw new NotImplementedException();

    public void UpdateMaxlife(int newMax) => throw new NotImplementedException();

    public void CastAbility(Unit target, Team allyTeam, Team enemyTeam, IAbilityContext context) => throw new NotImplementedException();

    public void CastPassive(Team allyTeam, Team enemyTeam, IAbilityContext context) => throw new NotImplementedException();

    public List<uint> GetMinionIds() => buffManager.GetBuffMinionIds();

    public bool HasMinion(uint uuid) => buffManager.HasMinion(uuid);

    public bool HasDispellableBuff() => buffManager.HasDispellableBuff();
}
