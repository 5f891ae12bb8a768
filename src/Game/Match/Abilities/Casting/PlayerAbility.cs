using Orvane;
using Orvane.Hotfix;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>
/// What a hero can do, actively or passively. The logic assembly holds one class for each ability; its single
/// object serves every unit of every battle, so it keeps no state.
/// </summary>
public partial class PlayerAbility
{
    /// <summary>Decides how much mana the ability costs.</summary>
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

    /// <summary>A term.</summary>
    public string? abilityName;
    public StringParamLoc abilityDescription;
    public RechargeSpeed rechargeSpeed;
    public DynamicTooltip.TooltipData[]? abilityDesKeyToName;
    public OrvAssetPrefab? preCastVfxPrefab;

    /// <summary>Shown before the cast.</summary>
    public virtual CombatEffect? PreCast(CastOptions options, IAbilityContext context)
    {
        if (!context.GetView().IsWatched)
            return null;
        var effects = new CombatEffectParallel();
        effects.Add(Fx.Audio.TriggerSfx("SFX/Gameplay/Ability/PreCast"));
        effects.Add(Fx.Visual.SpawnVfx(new UnitPositionContext(options.caster), "AbilityPreCast", new VfxDataElementUI(options.caster.element)));
        return effects;
    }

    public virtual CombatEffect? CastAnimations(Unit caster) => Fx.Visual.UnitAbilityCastAnim(caster);

    /// <summary>Does what the ability does, at once, and answers how to show it.</summary>
    public virtual CombatEffect? Cast(CastOptions options, IAbilityContext context) => null;

    /// <summary>How much the computer player likes that target: 1 is neutral.</summary>
    public virtual Fix64 GetAiTargetingMultiplier(Unit target) => Fix64.One;

    /// <summary>The same, for abilities that care where in its team the target stands.</summary>
    public virtual Fix64 GetAiTargetingMultiplier(Unit target, Team team) => GetAiTargetingMultiplier(target);

    /// <summary>The ability of that id, or none when nobody knows it.</summary>
    public static PlayerAbility? GetPlayerAbility(string? id)
    {
        if (string.IsNullOrEmpty(id))
            return null;
        if (HotfixLoader.instance?.Invoke("LogicProject.PlayerAbilityCollection", "GetPlayerAbility", null, [id]) is PlayerAbility ability)
            return ability;
        Orvane.Engine.Log.Error("[PlayerAbility].GetPlayerAbility Failed to find " + id);
        return null;
    }

    public string GetName() => CommonUtil.LString(abilityName ?? "");

    public string? GetRechargeSpeedName() =>
        Enum.IsDefined(rechargeSpeed) ? CommonUtil.LString("RechargeSpeed/" + (int)rechargeSpeed) : null;

    public DynamicTooltip CreateDynamicTooltip()
    {
        var tooltip = OnCreateDynamicTooltip();
        tooltip.SetDescription(CommonUtil.LString(abilityDescription));
        return tooltip;
    }

    protected virtual DynamicTooltip OnCreateDynamicTooltip()
    {
        var tooltip = new DynamicTooltip();
        foreach (var entry in abilityDesKeyToName ?? [])
            tooltip.AddKeyValuePair(entry.key, entry.valueMode, (context, mode) => GetFieldString(entry.fieldName, context!, mode));
        return tooltip;
    }

    /// <summary>The entry for each ability level: <paramref name="start"/>, and <paramref name="growth"/> more each level.</summary>
    protected static Fix64[] InitSkillStats(Fix64 start, Fix64 growth)
    {
        var table = new Fix64[MAX_SKILL_LVL];
        for (int i = 0; i < table.Length; i++)
            table[i] = start + growth * i;
        return table;
    }

    protected static int[] InitSkillStats(int start, int growth)
    {
        var table = new int[MAX_SKILL_LVL];
        for (int i = 0; i < table.Length; i++)
            table[i] = start + growth * i;
        return table;
    }

    protected static T GetStatsByLvl<T>(T[] table, int level) => table[Math.Clamp(level - 1, 0, table.Length - 1)];

    protected static T GetObjectByLvl<T>(T[] table, int abilityLevel) => GetStatsByLvl(table, abilityLevel);

    /// <summary>Picks an index by weight with one value of the stream; -1 without any weight, and then nothing is drawn.</summary>
    public static int GetRandomIndex(RandomUtil.Generator generator, params Fix64[] weights)
    {
        var rest = Fix64Util.Range(generator, Fix64.Zero, Fix64Util.Sum(weights));
        for (int i = 0; i < weights.Length; i++)
        {
            rest -= weights[i];
            if (rest <= Fix64.Zero)
                return i;
        }
        return -1;
    }

    /// <summary>What the unit's skin shows for that effect, else <paramref name="defaultPrefab"/>; also while the skin is still on its way.</summary>
    public OrvAssetPrefab? GetVfxPrefab(IUnit unit, string vfxId, OrvAssetPrefab? defaultPrefab)
    {
        foreach (var replacement in unit.GetSkinData()?.abilityPrefabs ?? [])
        {
            if (replacement.id == vfxId)
                return IsReady(replacement.prefab) ? replacement.prefab : defaultPrefab;
        }
        return defaultPrefab;
    }

    static bool IsReady(OrvAssetPrefab? prefab) =>
        prefab is not { assetType: AssetLoadType.AssetBundle, prefabBundleName: { } bundle } || OrvAssetPrefab.IsBundleReady(bundle);
}
