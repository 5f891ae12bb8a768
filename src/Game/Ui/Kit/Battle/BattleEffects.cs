/*
 * Builds the particle templates of a battle by stacking layers and handing them to Burst.Make.
 * Most layers come from four recipes at the end, for a still glow, a widening ring, flying sparks
 * and falling glyphs, to which each effect gives its own colours, sizes and counts. A method with
 * several asset names receives the one asked for and reads the element from it, so one body serves
 * five colours. The curves and the gradient at the top are shared, so a change to one shows in
 * several effects.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Kit;

/// <summary>The sparks of a battle. Whoever copies one of these templates plays it, moves it and puts it away.</summary>
static class BattleEffects
{
    const string Tiles = "matchboard/tiles/prefabs", Shared = "matchcombat/abilities/shared/prefabs";

    /// <summary>
    /// Pairs of time and size: a particle still has 0.9 of its size at 0.4 of its life and shrinks
    /// to nothing at the end.
    /// </summary>
    static readonly Curve shrink = Curve.Through(0, 1, 0.4f, 0.9f, 1, 0);
    static readonly Curve swell = Curve.Eased(Ease.OutCubic, 0.2f, 1);
    static readonly Gradient fade = Gradient.FadeOut(Color.White, 0.35f);

    /// <summary>Where a matched tile was.</summary>
    [Template(Tiles, "VFX_TileBurst_R"), Template(Tiles, "VFX_TileBurst_G"), Template(Tiles, "VFX_TileBurst_B"), Template(Tiles, "VFX_TileBurst_Y"), Template(Tiles, "VFX_TileBurst_P")]
    static GameObject TileBurst(string asset)
    {
        var color = Elements.ColorOf(Elements.Of(asset));
        return Burst.Make(asset, false,
            (Flash(color, 300, 0.25f), true),
            (Sparks(color, 9, 700, 70), true)).GameObject;
    }

    /// <summary>Where a tile strikes a hero.</summary>
    [Template(Shared, "VFX_HitSplash_R"), Template(Shared, "VFX_HitSplash_G"), Template(Shared, "VFX_HitSplash_B"), Template(Shared, "VFX_HitSplash_Y"), Template(Shared, "VFX_HitSplash_P")]
    static GameObject HitSplash(string asset)
    {
        // Kept apart from its colour, because the glyphs need the element itself to find their
        // picture.
        var element = Elements.Of(asset);
        var color = Elements.ColorOf(element);
        return Burst.Make(asset, false,
            (Flash(color.WithAlpha(0.55f), 400, 0.18f), true),
            (Wave(color.WithAlpha(0.65f), 360, 0.3f), true),
            (Sparks(color, 14, 1100, 84), true),
            (Signs(element, 5), false)).GameObject;
    }

    /// <summary>
    /// Three puffs of four hearts start within a quarter of a second. Together they make 12, the
    /// same as MaxCount, so whoever adds hearts must raise both. The directions keep within 10
    /// degrees of 90, which makes the hearts rise as a loose column.
    /// </summary>
    [Template(Shared, "VFX_Heal")]
    static GameObject Heal() => Burst.Make("VFX_Heal", false,
        (Flash(Color.Hex(0x7CFF9A), 480, 0.5f), true),
        (new ParticleSettings
        {
            Sprite = Look.Effect("Heart"), Bursts = [(0, 4), (0.12f, 4), (0.24f, 4)], Duration = 0.4f, MaxCount = 12,
            Life = (0.6f, 0.95f), Speed = (180, 380), Direction = (80, 100), Size = (44, 80), Area = new(230, 120),
            Color = ParticleColor.Between(Color.Hex(0x5CE66E), Color.Hex(0xC9FFB0)), ColorOverLife = fade, SizeOverLife = Curve.Through(0, 0.2f, 0.2f, 1.1f, 1, 0.8f),
        }, false),
        (Sparks(Color.Hex(0xB8FFC4), 10, 360, 60), true)).GameObject;

    /// <summary>Light gathers on a hero that is about to use its skill.</summary>
    [Template(Shared, "VFX_AbilityPreCast")]
    static GameObject PreCast() => Burst.Make("VFX_AbilityPreCast", false,
        (new ParticleSettings
        {
            Sprite = Look.Effect("Dot"), Bursts = [(0, 7), (0.1f, 7), (0.2f, 7)], Duration = 0.4f, MaxCount = 21,
            Life = 0.35f, Speed = (-900, -700), Size = (16, 26), Area = new(600, 600), Ring = 0.8f, FromCenter = true, Stretch = 5,
            Color = Color.Hex(0xFFD98A, 0.7f), ColorOverLife = Gradient.FadeOut(Color.White, 0.7f),
        }, true),
        (Flash(Color.Hex(0xFFC45A), 520, 0.5f), true)).GameObject;

    /// <summary>A crest goes off in all directions.</summary>
    [Template(Tiles, "Vfx_Crest_Burst")]
    static GameObject CrestBurst() => Burst.Make("Vfx_Crest_Burst", false,
        (Flash(Color.Hex(0xFFE08A), 900, 0.35f), true),
        (Wave(Color.Hex(0xFFD34A), 900, 0.45f), true),
        (Sparks(Color.Hex(0xFFE9A0), 34, 1700, 110), true)).GameObject;

    /// <summary>
    /// Streaks along a whole row: two long rays lie over each other while sparks fly off along
    /// their length.
    /// </summary>
    [Template(Tiles, "VFX_LineBombH_R"), Template(Tiles, "VFX_LineBombH_G"), Template(Tiles, "VFX_LineBombH_B"), Template(Tiles, "VFX_LineBombH_Y"), Template(Tiles, "VFX_LineBombH_P")]
    static GameObject LineBomb(string asset)
    {
        var color = Elements.ColorOf(Elements.Of(asset));
        // The ray gets its length from the huge stretch and not from travel: at a speed of 0.1 and
        // a life of 0.35 it moves by only 0.035 units. Direction 0 lays it level.
        var ray = new ParticleSettings
        {
            Sprite = Look.Effect("Beam"), Bursts = [(0, 2)], MaxCount = 2, Life = 0.35f, Speed = 0.1f, Size = 190, Stretch = 80_000, Direction = 0,
            Color = Color.Lerp(color, Color.White, 0.5f), ColorOverLife = Gradient.FadeOut(Color.White, 0.2f), SizeOverLife = Curve.Through(0, 0.3f, 0.15f, 1.1f, 1, 0.2f),
        };
        // The usual sparks start in a patch of 60 by 60; this copy spreads them over 1400 by 60,
        // so that they come from all along the ray.
        return Burst.Make(asset, false,
            (ray, true),
            (Sparks(color, 40, 700, 90) with { Area = new(1400, 60) }, true)).GameObject;
    }

    /// <summary>Tiles have become a special one.</summary>
    [Template(Tiles, "VFX_SpecialTile_Form")]
    static GameObject SpecialForm() => Burst.Make("VFX_SpecialTile_Form", false,
        (Flash(Color.Hex(0xFFF3C4), 420, 0.4f), true),
        (Wave(Color.Hex(0xFFE08A), 420, 0.5f), true),
        (Sparks(Color.Hex(0xFFE9A0), 12, 520, 80), true)).GameObject;

    /// <summary>
    /// Five drops start in a flat strip of 200 by 40 and leave within 15 degrees of 90.
    /// </summary>
    [Template("matchcombat/effects/modifymana/prefabs", "VFX_ManaGain")]
    static GameObject ManaGain() => Burst.Make("VFX_ManaGain", false,
        (new ParticleSettings
        {
            Sprite = Look.Effect("Drop"), Bursts = [(0, 5)], MaxCount = 5, Life = (0.4f, 0.6f), Speed = (140, 260), Direction = (75, 105), Size = (30, 50), Area = new(200, 40),
            Color = Color.Hex(0x6FE0FF), ColorOverLife = fade,
        }, true)).GameObject;

    /// <summary>A hero leaves the field in a cloud.</summary>
    [Template(Shared, "VFX_Death")]
    static GameObject Death() => Burst.Make("VFX_Death", false,
        (new ParticleSettings
        {
            Sprite = Look.Effect("Smoke"), Bursts = [(0, 12)], MaxCount = 12, Life = (0.5f, 0.9f), Speed = (120, 420), Size = (130, 240), Drag = 0.9f, Spin = (-90, 90), Angle = (0, 360),
            Area = new(140, 160), Color = ParticleColor.Between(Color.Hex(0xFFFFFF, 0.9f), Color.Hex(0xB9B2D6, 0.9f)), ColorOverLife = fade, SizeOverLife = swell,
        }, false)).GameObject;

    /// <summary>
    /// One glow that stays where it is. The alpha is multiplied and not replaced, so a caller can
    /// soften it: 0.55 from a hit splash becomes 0.33. It reaches full size after a quarter of its
    /// life and ends at 0.85, so it goes by fading and not by shrinking.
    /// </summary>
    static ParticleSettings Flash(Color color, float size, float seconds) => new()
    {
        Sprite = Look.Effect("Glow"), Bursts = [(0, 1)], MaxCount = 2, Duration = seconds, Life = seconds, Speed = 0, Size = size,
        Color = color.WithAlpha(color.a * 0.6f), ColorOverLife = Gradient.FadeOut(Color.White, 0.15f), SizeOverLife = Curve.Through(0, 0.4f, 0.25f, 1, 1, 0.85f),
    };

    /// <summary>
    /// One ring that opens from a fifth of its size to the whole while it fades; a size of 900
    /// starts at 180. The easing puts most of the growth at the beginning, which reads as a shock.
    /// </summary>
    static ParticleSettings Wave(Color color, float size, float seconds) => new()
    {
        Sprite = Look.Effect("Ring_Soft"), Bursts = [(0, 1)], MaxCount = 2, Duration = seconds, Life = seconds, Speed = 0, Size = size,
        Color = color, ColorOverLife = fade, SizeOverLife = swell,
    };

    /// <summary>
    /// Speed and size are upper limits: 700 and 70 give sparks of 210 to 700 and 35 to 70. The
    /// count sets both the burst and the maximum, so none is cut off. Colours run from the given
    /// one to four fifths of the way to white.
    /// </summary>
    static ParticleSettings Sparks(Color color, int count, float speed, float size) => new()
    {
        Sprite = Look.Effect("Spark"), Bursts = [(0, count)], MaxCount = count, Duration = 0.5f, Life = (0.28f, 0.6f), Speed = (speed * 0.3f, speed), Drag = 0.97f,
        Size = (size * 0.5f, size), Spin = (-360, 360), Gravity = new(0, -500), Area = new Vector2(60),
        Color = ParticleColor.Between(color, Color.Lerp(color, Color.White, 0.8f)), SizeOverLife = shrink,
    };

    /// <summary>
    /// Signs fall much harder than sparks, 1400 against 500: one thrown straight up at 640 turns
    /// back within about 0.46 seconds, so many are seen to drop before they end.
    /// </summary>
    static ParticleSettings Signs(TileElement element, int count) => new()
    {
        Sprite = Elements.Picture("Glyph", element), Bursts = [(0, count)], MaxCount = count, Duration = 0.6f, Life = (0.4f, 0.6f), Speed = (300, 640), Drag = 0.9f,
        Size = (40, 64), Spin = (-200, 200), Angle = (-30, 30), Gravity = new(0, -1400), Color = Color.Lerp(Elements.ColorOf(element), Color.White, 0.25f),
        SizeOverLife = shrink,
    };
}
