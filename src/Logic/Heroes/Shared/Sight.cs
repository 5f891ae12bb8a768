using Orvane;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

/// <summary>
/// How one kind of deed looks and sounds. These are all the effects that the logic asks for by name; each is told the element
/// of whoever acts. Nothing of it is made while nobody watches.
/// </summary>
/// <param name="Template">What appears where it happens.</param>
/// <param name="Bolt">What flies there first, when it is a hit.</param>
public sealed record Sight(string Template, string? Sound = null, string Bolt = "Projectile_Skill")
{
    public const string Bundle = "matchcombat/abilities/shared/prefabs";

    /// <summary>The splash has a template for each element.</summary>
    public static readonly Sight Blow = new("VFX_HitSplash_", "SFX/Battle/HitMedium");
    public static readonly Sight Fire = new("VFX_Fire", "SFX/Battle/HitMedium", "Projectile_Fire");
    public static readonly Sight Frost = new("VFX_Frost", "SFX/Battle/HitMedium", "Projectile_Frost");
    public static readonly Sight Bleed = new("VFX_Bleed", "SFX/Battle/HitLight");
    public static readonly Sight Poison = new("VFX_Poison", "SFX/Battle/HitLight");
    public static readonly Sight Doom = new("VFX_Doom", "SFX/Battle/HitHeavy");
    public static readonly Sight Heal = new("VFX_Heal", "SFX/Battle/Heal");
    public static readonly Sight Revive = new("VFX_Revive", "SFX/Battle/Revive");
    public static readonly Sight Shield = new("VFX_Shield", "SFX/Battle/Shield");
    public static readonly Sight Good = new("VFX_BuffGood", "SFX/Battle/BuffGood");
    public static readonly Sight Bad = new("VFX_BuffBad", "SFX/Battle/BuffBad");
    public static readonly Sight Dispel = new("VFX_Dispel", "SFX/Battle/Miss");
    public static readonly Sight Summon = new("VFX_Summon", "SFX/Battle/BuffGood");
    public static readonly Sight Swap = new("VFX_Swap", "SFX/Battle/Swap");
    public static readonly Sight ManaUp = new("VFX_ManaUp", "SFX/Battle/BuffGood");
    public static readonly Sight ManaDown = new("VFX_ManaDown");
    public static readonly Sight TileClear = new("VFX_TileClear", "SFX/Gameplay/Tiles/SpecialCrest");
    public static readonly Sight TileTurn = new("VFX_TileTurn", "SFX/Gameplay/Tiles/SpecialForm");

    /// <summary>These two are also told who the hero is.</summary>
    public static readonly Sight SkillSign = new("VFX_SkillSign");
    public static readonly Sight Legendary = new("VFX_Legendary", "SFX/Battle/HitHeavy");

    /// <summary>Is also told which relic has acted.</summary>
    public static readonly Sight Relic = new("VFX_Relic");

    public OrvAssetPrefab Prefab(TileElement element) => new(Bundle, this == Blow ? Template + element.GetSpriteNameSuffixFromElement() : Template);

    /// <summary>Appears on a hero together with what it stands for.</summary>
    public CombatEffect? On(IAbilityContext context, Unit unit, TileElement element, CombatEffect? effect, bool isHeard = true) =>
        context.GetView().IsWatched ? Fx.Control.Parallel(At(new UnitPositionContext(unit), element, isHeard), effect) : effect;

    /// <summary>Flies from one hero to another before it appears there.</summary>
    public CombatEffect? Thrown(IAbilityContext context, Unit doer, Unit target, CombatEffect? effect, bool isHeard = true)
    {
        if (!context.GetView().IsWatched)
            return effect;
        var bolt = new OrvAssetPrefab(Bundle, Bolt);
        return Fx.Control.Sequence(
            Fx.Visual.Projectile(new UnitPositionContext(doer), new UnitPositionContext(target), bolt, new VfxDataElementUI(doer.element)),
            On(context, target, doer.element, effect, isHeard));
    }

    /// <summary>Marks tiles before anything happens to them.</summary>
    public CombatEffect? Over(IAbilityContext context, List<VecInt2> cells, TileElement element) => context.GetView().IsWatched
        ? Fx.Control.Parallel([.. cells.Select((cell, index) => At(new TilePositionContext(cell), element, isHeard: index == 0))])
        : null;

    public CombatEffect? At(IPositionContext position, TileElement element, bool isHeard, params VfxData[] more) => Fx.Control.Parallel(
        isHeard && Sound != null ? Fx.Audio.TriggerSfx(Sound) : null,
        Fx.Visual.SpawnVfx(position, Prefab(element), [new VfxDataElementUI(element), .. more]));
}
