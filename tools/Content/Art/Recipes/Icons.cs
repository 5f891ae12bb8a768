/*
 * Makes one shared bundle of signs and plates, and one bundle for each row of the skills table.
 * Signs fills the shared one from the list of lone icons plus a few special cases; Skills fills a
 * hero's own, taking the colour and shape of the ground from the hero's element. Both draw through
 * Sign, which fits an icon into a box and gives it its dark edge. The two tables at the end decide
 * what is drawn, so a new sign or hero usually needs only a new entry there.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>
/// Signs of skills, buffs and relics. A sign alone is white with a dark edge and goes on any plate;
/// each hero's bundle has its skills ready on the plate of its element, and the sign as a ghost of light for the cast.
/// </summary>
static class Icons
{
    /// <summary>
    /// Worked out anew on each read, when the static tables are already filled. A field initialised
    /// in this place would run before skills, which stands further down, and would find it null.
    /// Folder changes only the path: the Assassin's bundle lies under seeker, but its sprites are
    /// still named Assassin_Active and so on.
    /// </summary>
    public static Recipe[] Recipes =>
    [
        new("matchcombat/buffs/textures.hd", Signs),
        .. skills.Select(s => new Recipe($"matchcombat/abilities/{Folder(s.Hero)}/textures.hd", bundle => Skills(bundle, s)) { Uses = "Cast" }),
    ];

    /// <summary>The signs of a hero's skills; none for somebody who is not in the book.</summary>
    public static (string? Hero, string? Active, string? Passive) Of(string hero) => Array.Find(skills, skill => skill.Hero == hero);

    /// <summary>The assassin's effects kept the name that the first draft of her had.</summary>
    static string Folder(string hero) => hero == "Assassin" ? "seeker" : hero.ToLowerInvariant();

    static void Signs(Bundle bundle)
    {
        // Each name serves twice, as the icon to load and as the name of the sprite, so renaming
        // an entry changes both.
        foreach (var name in alone)
            bundle.Sprite(name, 112, 112, c => Sign(c, Source.Icon(name), SKRect.Create(12, 11, 88, 88), 5));
        bundle.Sprite("BuffIconMissing", 112, 112, c => Sign(c, Source.Letters("?", 200), SKRect.Create(20, 11, 72, 88), 5));
        bundle.Sprite("MinionIconMissing", 112, 112, c => Sign(c, Source.Letters("?", 200), SKRect.Create(20, 11, 72, 88), 5));
        // Drawn apart from the list because the sprite's name differs from that of its icon.
        bundle.Sprite("BuffIconCounterattack", 112, 112, c => Sign(c, Source.Icon("hearts"), SKRect.Create(12, 11, 88, 88), 5));
        (string Name, uint Light, uint Deep, uint Edge)[] plates =
        [
            ("Plate_Good", 0x6BDDF5, 0x1F7FC4, 0x0E2F5C), ("Plate_Bad", 0xFF8A7A, 0xC22A3E, 0x4E0A1E), ("Plate_Plain", 0xB9B2D8, 0x655C90, 0x2A2348),
            ("Plate_Relic", 0xFFE27A, 0xE58A12, 0x6B3204), ("Plate_Minion", 0xB8F078, 0x4C9E2C, 0x1C4A12),
        ];
        // The border of 44 is wider than the corner radius of 38, so the round corners stay out of
        // the part that stretches, which is the middle 40 of 128 units.
        foreach (var (name, light, deep, edge) in plates)
            bundle.Sprite(name, 128, 128, c => Plate.Draw(c, SKRect.Create(128, 128), 38, new(name, Paint.Rgb(light), Paint.Rgb(deep), Paint.Rgb(edge)), 4),
                SpriteBorder.All(44));
    }

    static void Skills(Bundle bundle, (string Hero, string Active, string? Passive) skill)
    {
        // First throws when no hero has this Id, so each row of skills must match a hero's Id
        // exactly, capitals included.
        var element = Hero.All.First(h => h.Id == skill.Hero).Element;
        void Ready(string name, string icon) => bundle.Sprite(name, 144, 144, c =>
        {
            Ground(c, element);
            Sign(c, Source.Icon(icon), SKRect.Create(31, 22, 82, 82), 5);
        });
        // The active skill is there for each hero, the passive one only where the table names it.
        // Adwaita gets Adwaita_Active and Adwaita_Cast, while Askari gets Askari_Passive as well.
        Ready($"{skill.Hero}_Active", skill.Active);
        if (skill.Passive != null)
            Ready($"{skill.Hero}_Passive", skill.Passive);
        bundle.Sprite($"{skill.Hero}_Cast", 320, 320, c =>
        {
            // The sign fills at most 224 of 320 units, which leaves 48 on each side for the glow
            // to fade out in. The wide glow in the element's colour goes first, then the narrow
            // white one, then the sign itself; in another order the glows would veil it.
            using var raw = Source.Icon(skill.Active);
            using var sign = raw.Fit(SKRect.Create(48, 48, 224, 224));
            c.Soft(sign, element.Color.Lighter(.2f).Fade(.9f), 18);
            c.Soft(sign, SKColors.White.Fade(.8f), 6);
            c.Fill(sign, Paint.Down(48, 272, SKColors.White, element.Color.Lighter(.7f)));
        });
    }

    /// <summary>Small enough for its shadow to end inside the picture.</summary>
    static void Ground(SKCanvas canvas, Element element)
    {
        using var outline = element.Outline(72, 64, 120);
        Gem.Body(canvas, outline, element.Color.Darker(.12f), 120);
    }

    static void Sign(SKCanvas canvas, SKPath shape, SKRect box, float edge)
    {
        using var sign = shape.Fit(box);
        // The dark edge is a copy of the sign, moved down and drawn thicker, so it shows more
        // below than above. With an edge of 5 the copy drops by 2.5 and its line of 8.5 reaches
        // 4.25 outwards: 6.75 units show under the sign but only 1.75 over it. A box that ends at
        // 99 thus needs room down to 105.75, within the 112 of a lone sign.
        using var low = sign.Moved(0, edge * .5f);
        canvas.Line(low, Paint.Ink.Fade(.9f), edge * 1.7f);
        canvas.Fill(low, Paint.Ink.Fade(.9f));
        // The shading runs over the box and not over the sign's own bounds, so a flat sign takes
        // just its part of the gradient.
        canvas.Fill(sign, Paint.Down(box.Top, box.Bottom, SKColors.White, Paint.Rgb(0xDCE2F6)));
    }

    /// <summary>
    /// One row for each hero: the Id, the icon of the active skill, and that of the passive one or
    /// null. Keep heroes unique, as Of returns the first match and a second row would make another
    /// recipe with the same path. For an unknown hero Array.Find gives the default tuple, in which
    /// all three values are null.
    /// </summary>
    static readonly (string Hero, string Active, string? Passive)[] skills =
    [
        ("Adwaita", "turtle-shell", null),
        ("Aleksandra", "parachute", "astronaut-helmet"),
        ("Antonio", "paddles", null),
        ("Askari", "elephant", "elephant-head"),
        ("Assassin", "cloak-dagger", "footprint"),
        ("Birch", "dam", null),
        ("Bleeder", "amber-mosquito", "wine-glass"),
        ("BrotherStein", "beer-stein", null),
        ("CaptainRazor", "razor", null),
        ("Catalina", "high-heel", null),
        ("Coral", "life-buoy", null),
        ("DoctorBella", "medical-pack", "ambulance"),
        ("DragonTrainer", "dragon-breath", "teacher"),
        ("EarthShaker", "weight-lifting-down", null),
        ("Erika", "plastic-duck", "gears"),
        ("Esperanza", "sunflower", "ground-sprout"),
        ("Excalibur", "sword-slice", null),
        ("Fang", "tooth", null),
        ("Fenria", "wolf-howl", null),
        ("FrostGuard", "snowing", null),
        ("Goemon", "robber-mask", "robber-hand"),
        ("Grekka", "stone-path", null),
        ("Ilyana", "swan", null),
        ("JackFrost", "snowman", null),
        ("Josie", "kangaroo", null),
        ("KingBarros", "crown", null),
        ("Kong", "grand-piano", "gorilla"),
        ("LadyKnight", "chess-knight", "shield-bash"),
        ("LeeJun", "teapot", null),
        ("Lilith", "evil-moon", null),
        ("Maximus", "lion", null),
        ("Medusa", "medusa-head", null),
        ("MiloAndOliver", "paw-print", "paw-heart"),
        ("MissSparks", "microphone", null),
        ("Nether", "floating-ghost", null),
        ("Nikola", "tesla-coil", "static-waves"),
        ("Omomo", "pillow", "night-sleep"),
        ("OneEyeClint", "rooster", null),
        ("Osmia", "bee", null),
        ("Paladin", "umbrella", null),
        ("Pandora", "cardboard-box-closed", null),
        ("Pele", "volcano", "burning-eye"),
        ("Regina", "chess-rook", "chess-queen"),
        ("Rue", "raven", "scroll-quill"),
        ("Scorch", "primitive-torch", null),
        ("Selina", "juggling-seal", "clapperboard"),
        ("Smaranda", "standing-potion", "poison-bottle"),
        ("Succubus", "brick-wall", null),
        ("Tara", "lotus-flower", null),
        ("Triton", "big-wave", "wave-crest"),
        ("Vaella", "broom", null),
        ("VanHelsing", "garlic", null),
        ("Violet", "paint-bucket", null),
        ("Waruk", "boxing-glove", "boxing-glove-surprise"),
        ("Yutu", "pestle-mortar", null),
        ("Zion", "alarm-clock", null),
        ("Zoirot", "magnifying-glass", "notebook"),
    ];

    /// <summary>What buffs, minions and relics show. A skill's own sign is among them only where one of them shares it.</summary>
    static readonly string[] alone =
    [
        "acoustic-megaphone", "alarm-clock", "armor-downgrade", "armor-upgrade", "banana-peel", "barrel", "bee", "binoculars", "bleeding-wound",
        "blindfold", "boxing-glove-surprise", "brick-wall", "broken-arrow", "broken-heart", "broken-shield", "bullseye", "burning-eye", "butterfly",
        "cactus", "cake-slice", "charm", "checked-shield", "chopsticks", "coffee-cup", "crossed-swords", "dam", "dodging", "droplets", "drum", "fangs",
        "firework-rocket", "flame", "guards", "healing", "heart-beats", "heart-plus", "hood", "ladle", "linked-rings", "love-letter", "match-tip",
        "megaphone", "metal-plate", "microphone", "muscle-up", "night-sleep", "paw-print", "plastic-duck", "poison-bottle", "riposte", "round-shield",
        "sandwich", "scroll-quill", "shield-echoes", "shirt", "silenced", "spell-book", "teacher", "three-friends", "towel", "trowel", "turtle-shell",
        "wine-glass", "wooden-chair",
    ];
}
