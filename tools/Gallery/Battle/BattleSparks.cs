/*
 * Keeps the mock battle's effects and numbers in stocks, so that nothing has to be copied during
 * play. The fields fill in while the object is constructed, so both parent groups must exist by
 * then. The battle asks a stock for its next copy and plays that at a place.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Every effect and number of the mock battle, copied once before it begins.</summary>
sealed class BattleSparks(Transform effects, Transform numbers)
{
    const string Tiles = "matchboard/tiles/prefabs", Shared = "matchcombat/abilities/shared/prefabs", Texts = "matchcombat/prefabs";

    /// <summary>
    /// Stocks by element are asked with the tile's element; the plain ones below look the same for
    /// everyone and need none.
    /// </summary>
    public readonly ElementStock TileBurst = new(Tiles, "VFX_TileBurst", 6, effects);
    public readonly ElementStock HitSplash = new(Shared, "VFX_HitSplash", 5, effects);
    public readonly ElementStock LineBomb = new(Tiles, "VFX_LineBombH", 1, effects);
    public readonly Stock<Burst> CrestBurst = new(Tiles, "Vfx_Crest_Burst", 2, effects);
    public readonly Stock<Burst> SpecialForm = new(Tiles, "VFX_SpecialTile_Form", 2, effects);
    public readonly Stock<Burst> PreCast = new(Shared, "VFX_AbilityPreCast", 1, effects);
    public readonly Stock<Burst> Heal = new(Shared, "VFX_Heal", 5, effects);
    public readonly Stock<Burst> Death = new(Shared, "VFX_Death", 3, effects);
    /// <summary>
    /// Texts go under their own parent, apart from the bursts.
    /// </summary>
    public readonly Stock<DamageText> Strong = new(Texts, "DamageText_Strong", 10, numbers);
    public readonly Stock<DamageText> Normal = new(Texts, "DamageText_Normal", 10, numbers);
    public readonly Stock<DamageText> Weak = new(Texts, "DamageText_Weak", 10, numbers);
    public readonly Stock<DamageText> Healing = new(Texts, "DamageText_Heal", 5, numbers);
}
