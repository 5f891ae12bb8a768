/*
 * Keeps a hero's state during a battle. The constructor takes stats and ability levels from the
 * player's record and its template; after that TakeDamage, TakeHeal and AddOrRemoveMana hold life
 * and mana in range and raise the events. Life and the temporary hit points of a buff are separate
 * pools: healing fills life first, and death depends on life alone. Casting checks that the
 * ability can be used and leaves its effects to the IAbilityContext.
 */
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
    /// <summary>What the active ability costs.</summary>
    public int manaMax;
    /// <summary>
    /// Starts full. Writing this public field directly skips both the limits and OnLifeChanged.
    /// </summary>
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
    /// <summary>
    /// A multiplier of One leaves an amount unchanged. TakeHeal does not apply healMul; it uses the
    /// amount it is given.
    /// </summary>
    public Fix64 healMul = Fix64.One;
    public Fix64 shieldMul = Fix64.One;
    public Fix64 minionHPMul = Fix64.One;
    /// <summary>Counts what shield buffs hold, for the life bar alone.</summary>
    public int shield;
    public AbilityInstance? activeAbility;
    public AbilityInstance? passiveAbility;
    public readonly BuffManager buffManager;

    /// <summary>Hears the new life.</summary>
    public event Action<int>? OnLifeChanged;
    /// <summary>Hears the new mana.</summary>
    public event Action<int>? OnManaChanged;

    /// <summary>
    /// Leaves life at 0 for a subclass to set; until then the unit counts as dead by the base rule.
    /// </summary>
    protected Unit(int combatId)
    {
        unitCombatId = combatId;
        buffManager = new BuffManager(combatId);
    }

    public Unit(PlayerUnitData record, int combatId, CombatOptions options) : this(combatId)
    {
        unitSkinId = record.skinId;
        unitTemplateId = record.playerUnitId;
        unitInstanceId = record.id ?? "";
        var template = record.GetStarUnitData();
        if (template == null)
        {
            // Element, stats and abilities all come from the template, so without one the
            // construction stops here.
            Engine.Log.Error($"[Unit] {unitTemplateId} Not Found!");
            throw new InvalidOperationException($"No hero template {unitTemplateId}");
        }

        lvl = record.lvl;
        element = template.element;
        life = lifeMax = template.GetStats(StarUnitData.StatType.hp, lvl);
        attack.baseValue = template.GetStats(StarUnitData.StatType.atk, lvl);
        defense.baseValue = template.GetStats(StarUnitData.StatType.def, lvl);
        activeAbility = new AbilityInstance(template.abilityID, record.GetAbilityLevel(PlayerUnitData.ABILITY_SLOT_ACTIVE));
        passiveAbility = new AbilityInstance(template.passiveAbilityID, record.GetAbilityLevel(PlayerUnitData.ABILITY_SLOT_PASSIVE));
        // Without an ability template, or with a recharge speed that the options do not list,
        // manaMax is 0 and IsSkillReady is never held back by mana.
        if (activeAbility.AbilityTemplate is { } ability)
            manaMax = options.maxManaBySpeed.GetValueOrDefault(ability.rechargeSpeed);
    }

    public virtual string GetInstanceId() => unitInstanceId;

    public virtual string GetTemplateId() => unitTemplateId;

    public virtual StarUnitData? GetStarUnitData() => StarUnitData.GetByTemplateID(unitTemplateId);

    public virtual SkinData? GetSkinData() => SkinData.GetSkinDataById(unitSkinId);

    public virtual int GetLevel() => lvl;

    public virtual PlayerAbility? GetAbility(int abilitySlot) => abilitySlot switch
    {
        PlayerUnitData.ABILITY_SLOT_ACTIVE => activeAbility?.AbilityTemplate,
        PlayerUnitData.ABILITY_SLOT_PASSIVE => passiveAbility?.AbilityTemplate,
        _ => null,
    };

    /// <summary>The level that the ability has in this match, whatever <paramref name="unitLevel"/> says.</summary>
    public virtual int GetAbilityLevel(int unitLevel, int abilitySlot) =>
        (abilitySlot == PlayerUnitData.ABILITY_SLOT_ACTIVE ? activeAbility : passiveAbility)?.level ?? 0;

    /// <summary>
    /// For hp this is the current life, not the maximum. Stats without a case here come from the
    /// template, or are 0 when there is none.
    /// </summary>
    public virtual int GetStat(StarUnitData.StatType statType) => statType switch
    {
        StarUnitData.StatType.hp => life,
        StarUnitData.StatType.atk => attack.value,
        StarUnitData.StatType.def => defense.value,
        _ => GetStarUnitData()?.GetStat(statType) ?? 0,
    };

    /// <summary>
    /// Temporary hit points do not count: at life 0 the unit is dead even if GetLife is above 0.
    /// </summary>
    public virtual bool IsDead() => life < 1;

    public virtual bool IsSkillReady() => mana >= manaMax && activeAbility != null && activeAbility.CanCast();

    public virtual void TakeDamage(int damage)
    {
        // Negative damage becomes 0, so it cannot heal and raises no event.
        int taken = Math.Max(0, damage);
        life = Math.Max(0, life - taken);
        if (taken > 0)
            OnLifeChanged?.Invoke(life);
    }

    /// <summary>Heals, and lets temporary hit points take what life cannot; answers how much was taken.</summary>
    public virtual int TakeHeal(int heal)
    {
        int asked = Math.Max(0, heal);
        // Comparing with the missing life, instead of adding first, keeps a huge heal from
        // overflowing. At life 90 of 100, a heal of 30 gives 10 here.
        int healed = asked < lifeMax - life ? asked : lifeMax - life;
        life = Math.Min(Math.Max(0, life + healed), lifeMax);
        if (healed > 0)
            OnLifeChanged?.Invoke(life);
        if (FindTemporaryHP() is not { } buff)
            return healed;

        // The other 20 go on to the buff: if that stands at 45 of 50, room is 5, so 5 are taken
        // and the answer is 10 + 5 = 15.
        int overflow = asked - healed;
        int room = buff.maxTempHP - buff.tempHPLeft;
        int taken = overflow < room ? overflow : room;
        buff.tempHPLeft = Math.Clamp(buff.tempHPLeft + taken, 0, Math.Max(0, buff.maxTempHP));
        return healed + taken;
    }

    /// <summary>Brings a dead unit back to a life of 1.</summary>
    public virtual void Reive()
    {
        // Only life changes here; a unit taken off the board returns when Team.ReviveDeadUnits
        // runs.
        if (life > 0)
            return;
        life = 1;
        OnLifeChanged?.Invoke(life);
    }

    public virtual void AddOrRemoveMana(int delta)
    {
        // The result stays between 0 and manaMax. The event goes by delta, so a gain at full mana
        // still raises it.
        mana = Math.Max(0, Math.Min(manaMax, mana + delta));
        if (delta != 0)
            OnManaChanged?.Invoke(mana);
    }

    /// <summary>Life with the temporary hit points that are left.</summary>
    public int GetLife() => life + (FindTemporaryHP()?.tempHPLeft ?? 0);

    public int GetLifeMax() => lifeMax + (FindTemporaryHP()?.maxTempHP ?? 0);

    public void UpdateMaxlife(int newMax)
    {
        // Raising the maximum does not heal: 80 of 100 becomes 80 of 120, while a new maximum of
        // 60 cuts life to 60.
        lifeMax = newMax;
        life = Math.Min(life, newMax);
    }

    public void CastAbility(Unit target, Team allyTeam, Team enemyTeam, IAbilityContext context)
    {
        // Does nothing when the ability is not ready. This method itself takes no mana.
        if (IsSkillReady())
            context.CastAbility(activeAbility!, this, target, allyTeam, enemyTeam);
    }

    public void CastPassive(Team allyTeam, Team enemyTeam, IAbilityContext context)
    {
        // The unit is its own target, and its mana is not asked.
        if (passiveAbility != null && passiveAbility.IsValid())
            context.CastAbility(passiveAbility, this, this, allyTeam, enemyTeam);
    }

    public List<uint> GetMinionIds() => buffManager.GetBuffMinionIds();

    public bool HasMinion(uint uuid) => buffManager.HasMinion(uuid);

    public bool HasDispellableBuff() => buffManager.HasDispellableBuff();

    /// <summary>
    /// Null means no such buff, which GetLife and GetLifeMax count as 0.
    /// </summary>
    BuffTemporaryHP? FindTemporaryHP() =>
        buffManager.BuffList.Count == 0 ? null : (BuffTemporaryHP?)buffManager.GetBuff(typeof(BuffTemporaryHP), false);
}
