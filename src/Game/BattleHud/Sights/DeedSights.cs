/*
 * Builds the prefabs for effects on heroes and tiles, such as blows, healing, poison, shields and
 * mana. Each template method describes its particles with the helpers of SightKit and changes
 * single settings through "with". Simple sights are handed to Of as a list; those that need an
 * offset or the colour of an element set later use a SightKit directly. In the settings a positive
 * speed or gravity points up and a negative one down. Times have to fit together: a particle's
 * delay and life should end within the length given to the sight.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.View.SightKit;

namespace Orvane.Zarkona.View;

/// <summary>
/// What is seen where something is done to a hero or a tile. Each has a shape of its own as well as a colour;
/// what is good rises, what is bad sinks.
/// </summary>
static class DeedSights
{
    /// <summary>
    /// The third argument shared by most sights here. Doom, Swap and the tile sights give a longer
    /// one, and those that should act at once give 0.
    /// </summary>
    const float Moment = 0.15f;

    static readonly Color leaf = Color.Hex(0x5CE66E), blood = Color.Hex(0xE8243C), venom = Color.Hex(0xA4E020);
    static readonly Color gloom = Color.Hex(0xB45CFF), steel = Color.Hex(0xBFE3FF);

    /// <summary>
    /// One method serves all five prefabs. The name it is called with decides the element, and so
    /// the colour and the glyph of the sparks.
    /// </summary>
    [Template(Bundle, "VFX_HitSplash_R"), Template(Bundle, "VFX_HitSplash_G"), Template(Bundle, "VFX_HitSplash_B"), Template(Bundle, "VFX_HitSplash_Y")]
    [Template(Bundle, "VFX_HitSplash_P")]
    static GameObject Blow(string name)
    {
        var element = Elements.Of(name);
        var color = Elements.ColorOf(element);
        // The longest sparks live 0.55 seconds, just inside the 0.6 of the whole sight.
        return Of(name, 0.6f, 0,
            Pop("Ring_Soft", 470, 0.3f, color),
            Pop("Flare", 560, 0.22f) with { Angle = (0, 90) },
            Pop("Slash", 380, 0.32f) with { Angle = (-30, 30), SizeOverLife = Spring },
            Sparks(8, 1300, 84, Color.Lerp(color, Color.White, 0.25f)) with { Sprite = Elements.Picture("Glyph", element), Life = (0.35f, 0.55f) });
    }

    /// <summary>
    /// The gravity is positive, so the sparks are carried upwards along with the flames.
    /// </summary>
    [Template(Bundle, "VFX_Fire")]
    static GameObject Fire(string name) => Of(name, 0.9f, Moment,
        Pop("Glow", 480, 0.5f, Ember),
        Drift(Look.Effect("Flame"), 15, 420, 190, Flames) with { SizeOverLife = Curve.Through(0, 0.5f, 0.25f, 1, 1, 0.3f), Angle = (-12, 12) },
        Sparks(8, 900, 44, Flames, "Dot") with { Gravity = new(0, 900), Life = (0.4f, 0.7f) });

    /// <summary>
    /// The shard springs to its size and fades late, so it stands clear for most of its 0.8 seconds
    /// while the flakes sink around it.
    /// </summary>
    [Template(Bundle, "VFX_Frost")]
    static GameObject Frost(string name) => Of(name, 0.9f, Moment,
        Pop("Glow", 480, 0.6f, Ice),
        Pop("Shard", 330, 0.8f, Color.Hex(0xC8F2FF, 0.9f)) with { SizeOverLife = Spring, ColorOverLife = LateFade },
        Sparks(12, 800, 96, Snow, "Snowflake") with { Life = (0.5f, 0.85f), Gravity = new(0, -260) });

    /// <summary>
    /// The drops start downwards and gravity speeds them up: drag aside, -200 becomes -650 after
    /// half a second.
    /// </summary>
    [Template(Bundle, "VFX_Bleed")]
    static GameObject Bleed(string name) => Of(name, 0.9f, Moment,
        Pop("Claw", 320, 0.5f, blood) with { SizeOverLife = Spring },
        Drift(Look.Effect("Drop"), 6, -200, 70, blood) with { Gravity = new(0, -900) });

    [Template(Bundle, "VFX_Poison")]
    static GameObject Poison(string name) => Of(name, 0.9f, Moment,
        Cloud(5, venom.WithAlpha(0.6f)),
        Drift(Look.Effect("Soap"), 9, 260, 96, venom),
        Emblem("poison-bottle", 150, venom, 60));

    /// <summary>
    /// The longer wait of 0.25 seconds gives the clock time to be recognised.
    /// </summary>
    [Template(Bundle, "VFX_Doom")]
    static GameObject Doom(string name) => Of(name, 0.9f, 0.25f,
        Cloud(8, Color.Hex(0x3A1C66, 0.9f)),
        Pop("Ring", 560, 0.4f, gloom),
        Emblem("alarm-clock", 270, Color.Hex(0xE2C0FF)) with { Angle = -14, Spin = 40 });

    /// <summary>
    /// Fewer and slower hearts follow the plus signs, so the signs stay the main message.
    /// </summary>
    [Template(Bundle, "VFX_Heal")]
    static GameObject Heal(string name) => Of(name, 0.9f, Moment,
        Pop("Glow", 440, 0.6f, leaf.WithAlpha(0.75f)),
        Drift(Look.Piece("Sign_Plus"), 9, 380, 120, ParticleColor.Between(leaf, Color.Hex(0xC9FFB0))),
        Drift(Look.Effect("Heart"), 3, 300, 84, Color.Hex(0xFFB0C8)));

    /// <summary>
    /// Built by hand because the parts need different heights: the cone of light stands 170 above
    /// the middle and the ring lies 120 below it, at the hero's feet. The cone's 1.1 seconds set
    /// the length of 1.2.
    /// </summary>
    [Template(Bundle, "VFX_Revive")]
    static GameObject Revive(string name)
    {
        var sight = new SightKit(name, 1.2f, 0.25f);
        sight.Add(Pop("Cone", 380, 1.1f, Sunny) with { SizeOverLife = Spring }, y: 170);
        sight.Add(Pop("Ground_Ring", 460, 0.7f, Sunny), y: -120);
        sight.Add(Drift(Look.Effect("Feather"), 9, 380, 96, Color.White) with { Spin = (-120, 120), Life = (0.6f, 0.9f) });
        return sight.Root;
    }

    /// <summary>
    /// Both rings have nearly the same size and the same life, so they read as one rim that holds
    /// and then fades.
    /// </summary>
    [Template(Bundle, "VFX_Shield")]
    static GameObject Shield(string name) => Of(name, 0.9f, Moment,
        Pop("Ring_Soft", 430, 0.85f, steel) with { SizeOverLife = Spring, ColorOverLife = LateFade },
        Pop("Ring", 440, 0.85f) with { SizeOverLife = Spring, ColorOverLife = LateFade },
        Emblem("checked-shield", 210, steel));

    /// <summary>
    /// The counterpart of Bad, with the same number and size of arrows. The direction of picture
    /// and movement tells them apart even without the colour.
    /// </summary>
    [Template(Bundle, "VFX_BuffGood")]
    static GameObject Good(string name) => Of(name, 0.9f, Moment,
        Pop("Glow", 400, 0.5f, Sunny.WithAlpha(0.7f)),
        Drift(Look.Piece("Arrow_Up"), 9, 460, 110, Look.Gold));

    /// <summary>
    /// The negative speed makes the arrows sink, in keeping with the way they point.
    /// </summary>
    [Template(Bundle, "VFX_BuffBad")]
    static GameObject Bad(string name) => Of(name, 0.9f, Moment,
        Pop("Glow", 400, 0.5f, Color.Hex(0x5A1C8C, 0.85f)),
        Drift(Look.Piece("Arrow_Down"), 9, -340, 110, ParticleColor.Between(gloom, Look.Short)));

    /// <summary>
    /// The positive gravity lets the bubbles float up after they have burst outwards.
    /// </summary>
    [Template(Bundle, "VFX_Dispel")]
    static GameObject Dispel(string name) => Of(name, 0.8f, Moment,
        Pop("Ring", 480, 0.35f),
        Sparks(14, 750, 110, Color.White, "Soap") with { Life = (0.45f, 0.75f), Gravity = new(0, 300) });

    /// <summary>
    /// Strong gravity turns the burst into a shower: drag aside, a piece thrown straight up at 1000
    /// begins to fall after about 0.83 seconds.
    /// </summary>
    [Template(Bundle, "VFX_Summon")]
    static GameObject Summon(string name) => Of(name, 0.9f, Moment,
        Cloud(5, Color.White.WithAlpha(0.8f)),
        Sparks(16, 1000, 44, ParticleColor.Between(Look.Gold, Color.Hex(0xFF6AC8)), "Confetti") with { Life = (0.5f, 0.85f), Gravity = new(0, -1200) });

    /// <summary>
    /// Emblem asks for an icon's name, but its sprite is replaced at once, so the swap sign is what
    /// is seen.
    /// </summary>
    [Template(Bundle, "VFX_Swap")]
    static GameObject Swap(string name) => Of(name, 0.8f, 0.25f,
        Cloud(5, Color.White.WithAlpha(0.7f)),
        Emblem("dodging", 170, Look.Gold, seconds: 0.55f) with { Sprite = Look.Piece("Sign_Swap") });

    /// <summary>
    /// Shares its drop with ManaDown; here nine of them rise, there three fall.
    /// </summary>
    [Template(Bundle, "VFX_ManaUp")]
    static GameObject ManaUp(string name) => Of(name, 0.9f, Moment,
        Pop("Glow", 380, 0.5f, ManaBlue.WithAlpha(0.7f)),
        Drift(Look.Effect("Drop"), 9, 420, 110, ParticleColor.Between(ManaBlue, Color.Hex(0xC8F8FF))));

    [Template(Bundle, "VFX_ManaDown")]
    static GameObject ManaDown(string name) => Of(name, 0.9f, 0,
        Drift(Look.Effect("Drop"), 3, -300, 100, Color.Hex(0x4A78D8)) with { Gravity = new(0, -700) });

    /// <summary>Where a tile has hit nobody, and brings back all the more mana.</summary>
    [Template(ManaBundle, "VFX_ManaGain")]
    static GameObject ManaGain(string name) => Of(name, 0.9f, 0,
        Pop("Glow", 420, 0.7f, ManaBlue),
        Pop("Ring", 380, 0.5f),
        Sparks(7, 900, 110, ManaBlue, "Drop") with { Spin = 0, Life = (0.5f, 0.8f) });

    /// <summary>
    /// The cloud comes only at 0.3 seconds, so its duration is raised from 0.1 to 0.4; otherwise
    /// emission would be over before the burst. The last smoke is gone by 1.05 seconds, within the
    /// 1.2 of the sight. The stars fly up in a fan between 30 and 150 degrees and then drop.
    /// </summary>
    [Template(Bundle, "VFX_Death")]
    static GameObject Death(string name) => Of(name, 1.2f, 0,
        Cloud(7, Color.Hex(0xE8E4FF, 0.85f)) with { Bursts = [(0.3f, 7)], Duration = 0.4f },
        Sparks(6, 800, 84, Color.White) with { Sprite = Look.Piece("Star"), Life = (0.5f, 0.8f), Direction = (30, 150), Gravity = new(0, -1300) });

    /// <summary>Sights close in on a tile that is about to go.</summary>
    [Template(Bundle, "VFX_TileClear")]
    static GameObject TileClear(string name)
    {
        var sight = new SightKit(name, 0.6f, 0.3f);
        // Factors of the size over the particle's life: the target shrinks from 340 to 180 at 0.2
        // seconds and settles at 200.
        var closing = Curve.Through(0, 1.7f, 0.5f, 0.9f, 1, 1);
        sight.InElement(Pop("Target", 200, 0.4f) with { SizeOverLife = closing, ColorOverLife = LateFade, Spin = 240 }, pale: 0.6f);
        // The flash starts shortly before the wait of 0.3 seconds is over and so covers the moment
        // the tile goes.
        sight.Add(Pop("Flare", 280, 0.22f, after: 0.26f));
        return sight.Root;
    }

    /// <summary>A star spins on a tile, in a haze of its new element.</summary>
    [Template(Bundle, "VFX_TileTurn")]
    static GameObject TileTurn(string name)
    {
        // Haze and ring take the element's colour when it is set, while the star keeps its own.
        // The ring opens at 0.28 seconds, close to the end of the wait, and is gone by 0.58.
        var sight = new SightKit(name, 0.65f, 0.3f);
        sight.InElement(Pop("Puff", 240, 0.55f) with { ColorOverLife = LateFade }, pale: 0.2f);
        sight.InElement(Pop("Ring", 260, 0.3f, after: 0.28f), pale: 0.5f);
        sight.Add(Pop("Spark", 190, 0.5f) with { Spin = 540 });
        return sight.Root;
    }

    /// <summary>
    /// The count is both the burst and the limit, so every puff appears. All come at time 0; a
    /// caller that moves the burst must lengthen the duration as well, as Death does.
    /// </summary>
    static ParticleSettings Cloud(int count, Color color) => new()
    {
        Sprite = Look.Effect("Smoke"), Bursts = [(0, count)], MaxCount = count, Duration = 0.1f, Life = (0.45f, 0.75f), Speed = (120, 380), Size = (150, 230),
        Drag = 0.9f, Spin = (-90, 90), Angle = (0, 360), Area = new(140, 140), Color = color, ColorOverLife = Fade, SizeOverLife = Swell,
    };
}
