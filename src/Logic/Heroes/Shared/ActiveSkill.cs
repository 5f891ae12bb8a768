using Orvane;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>What a hero does when its mana is full.</summary>
public abstract class ActiveSkill : HeroSkill
{
    /// <summary>For <see cref="PlayerAbility.GetAiTargetingMultiplier"/>: a target that suits the skill.</summary>
    protected static readonly Fix64 Twice = 2;

    protected ActiveSkill(RechargeSpeed speed, string description, params object[] keys) : base("Active", "SkillActive", description, keys)
    {
        rechargeSpeed = speed;
        preCastVfxPrefab = new OrvAssetPrefab($"matchcombat/abilities/{Hero.ToLowerInvariant()}/prefabs", "VFX_PreCast");
    }

    /// <summary>With the usual glow the skill's own sign lights up over the hero; a skin may bring another.</summary>
    public sealed override CombatEffect? PreCast(CastOptions options, IAbilityContext context) => base.PreCast(options, context) is { } glow
        ? Fx.Control.Parallel(glow, Fx.Visual.SpawnVfx(new UnitPositionContext(options.caster), GetVfxPrefab(options.caster, "PreCast", preCastVfxPrefab)!))
        : null;
}
