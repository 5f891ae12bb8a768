/*
 * Wraps the effect of a hit or a heal in visuals, so that what a deed does and what it shows
 * travel as one CombatEffect.
 */
using Orvane;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

/// <summary>How deeds look. Nothing of it is made while nobody watches.</summary>
static class DeedShow
{
    const string Bundle = "matchcombat/abilities/shared/prefabs";
    static readonly OrvAssetPrefab bolt = new(Bundle, "Projectile_Skill");

    /// <summary>Something in the hero's colour flies over and bursts on the target.</summary>
    public static CombatEffect? Hit(IAbilityContext context, Unit doer, Unit target, CombatEffect blow)
    {
        // Unwatched, the blow goes back bare, so it works the same and no projectile or splash is
        // built.
        if (!context.GetView().IsWatched)
            return blow;
        var at = new UnitPositionContext(target);
        var splash = new OrvAssetPrefab(Bundle, "VFX_HitSplash_" + doer.element.GetSpriteNameSuffixFromElement());
        // The sequence holds the blow back until the projectile's step is over; the parallel then
        // lets it land together with its splash.
        return Fx.Control.Sequence(
            Fx.Visual.Projectile(new UnitPositionContext(doer), at, bolt, new VfxDataElementUI(doer.element)),
            Fx.Control.Parallel(Fx.Visual.SpawnVfx(at, splash), blow));
    }

    public static CombatEffect? Heal(IAbilityContext context, Unit ally, CombatEffect heal) => context.GetView().IsWatched
        ? Fx.Control.Parallel(Fx.Visual.SpawnVfx(new UnitPositionContext(ally), "HealGreen"), heal)
        : heal;
}
