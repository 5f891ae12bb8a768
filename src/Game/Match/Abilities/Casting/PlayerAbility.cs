using Orvane;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;

/// <summary>
/// What a hero can do, actively or passively. The logic assembly holds one class for each ability; its single
/// object serves every unit of every battle, so it keeps no state.
/// </summary>
public partial class PlayerAbility
{
    public enum RechargeSpeed
    {
        VerySlow = 0,
        Slow = 1,
        Average = 2,
        Fast = 3,
        VeryFast = 4,
        Fastest = 5,
    }

    public const int MAX_SKILL_LVL = 5;

    public string? abilityName;
    public StringParamLoc abilityDescription;
    public RechargeSpeed rechargeSpeed;
    public DynamicTooltip.TooltipData[]? abilityDesKeyToName;
    public OrvAssetPrefab? preCastVfxPrefab;

    protected virtual DynamicTooltip OnCreateDynamicTooltip() => throw new NotImplementedException();

    /// <summary>Shown before the cast.</summary>
    public virtual CombatEffect? PreCast(CastOptions options, IAbilityContext context) => throw new NotImplementedException();

    public virtual CombatEffect? CastAnimations(Unit caster) => throw new NotImplementedException();

    /// <summary>Does what the ability does, at once, and answers how to show it.</summary>
    public virtual CombatEffect? Cast(CastOptions options, IAbilityContext context) => null;

    /// <summary>How much the computer player likes that target: 1 is neutral.</summary>
    public virtual Fix64 GetAiTargetingMultiplier(Unit target) => Fix64.One;

    /// <summary>The ability of that id, or none when nobody knows it.</summary>
    public static PlayerAbility? GetPlayerAbility(string? id) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string? GetRechargeSpeedName() => throw new NotImplementedException();

    public DynamicTooltip CreateDynamicTooltip() => throw new NotImplementedException();

    /// <summary>The entry for each ability level: <paramref name="start"/>, and <paramref name="growth"/> more each level.</summary>
    protected static Fix64[] InitSkillStats(Fix64 start, Fix64 growth) => throw new NotImplementedException();

    protected static int[] InitSkillStats(int start, int growth) => throw new NotImplementedException();

    protected static T GetStatsByLvl<T>(T[] table, int level) => table[Math.Clamp(level - 1, 0, table.Length - 1)];

    protected static T GetObjectByLvl<T>(T[] table, int abilityLevel) => GetStatsByLvl(table, abilityLevel);

    /// <summary>Picks an index by weight; -1 without any.</summary>
    public static int GetRandomIndex(RandomUtil.Generator generator, params Fix64[] weights) => throw new NotImplementedException();

    /// <summary>What the unit's skin shows for that effect, else <paramref name="defaultPrefab"/>.</summary>
    public OrvAssetPrefab? GetVfxPrefab(IUnit unit, string vfxId, OrvAssetPrefab? defaultPrefab) => throw new NotImplementedException();
}
