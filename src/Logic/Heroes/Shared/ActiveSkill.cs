using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

/// <summary>What a hero does when its mana is full.</summary>
public abstract class ActiveSkill : HeroSkill
{
    /// <summary>For <see cref="PlayerAbility.GetAiTargetingMultiplier(Unit)"/>: a target that suits the skill.</summary>
    protected static readonly Fix64 Twice = 2, Thrice = 3;

    /// <summary>So many times as hard many skills hit the one target that they ask for.</summary>
    protected const int Fitting = 5;

    const int LegendaryStars = 4;
    const float LegendaryShake = 0.5f;

    protected ActiveSkill(RechargeSpeed speed, string description, params object[] keys) : base("Active", "SkillActive", description, keys)
    {
        rechargeSpeed = speed;
        preCastVfxPrefab = Sight.SkillSign.Prefab(TileElement.None);
    }

    /// <summary>With the usual glow the skill's own sign lights up over the hero; a skin may bring another. Legends take the stage first.</summary>
    public sealed override CombatEffect? PreCast(CastOptions options, IAbilityContext context)
    {
        if (base.PreCast(options, context) is not { } glow)
            return null;
        var hero = options.caster;
        var who = new VfxDataUnitUI(hero.unitTemplateId, hero.unitSkinId);
        var sign = Fx.Visual.SpawnVfx(new UnitPositionContext(hero), GetVfxPrefab(hero, "PreCast", preCastVfxPrefab)!, new VfxDataElementUI(hero.element), who);
        var entrance = hero.GetStarUnitData()?.maxStarLvl >= LegendaryStars
            ? Fx.Control.Parallel(Fx.Visual.CameraShake(LegendaryShake), Sight.Legendary.At(new BoardPositionContext(), hero.element, isHeard: true, who))
            : null;
        return Fx.Control.Sequence(entrance, Fx.Control.Parallel(glow, sign), Fx.Audio.TriggerSfx(SoundOf(hero.element)));
    }

    static string SoundOf(TileElement element) => element switch
    {
        TileElement.Red => "SFX/Battle/CastRed",
        TileElement.Green => "SFX/Battle/CastGreen",
        TileElement.Blue => "SFX/Battle/CastBlue",
        TileElement.Yellow => "SFX/Battle/CastYellow",
        _ => "SFX/Battle/CastPurple",
    };
}
