using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ParticlesPage
{
    static readonly (string Bundle, string Asset, string Name, string Subject)[] effects =
    [
        ("matchboard/tiles/prefabs", "VFX_TileBurst_R", "Match", "BasicTile_R"), ("matchcombat/abilities/shared/prefabs", "VFX_HitSplash_R", "Ember hit", "Hero_Birch"), ("matchcombat/abilities/shared/prefabs", "VFX_HitSplash_G", "Leaf hit", "Hero_Selina"),
        ("matchcombat/abilities/shared/prefabs", "VFX_HitSplash_B", "Tide hit", "Hero_Fang"), ("matchcombat/abilities/shared/prefabs", "VFX_HitSplash_Y", "Spark hit", "Hero_Nether"), ("matchcombat/abilities/shared/prefabs", "VFX_HitSplash_P", "Moon hit", "Hero_Osmia"),
        ("matchcombat/abilities/shared/prefabs", "VFX_Heal", "Heal", "Hero_Omomo"), ("matchcombat/effects/modifymana/prefabs", "VFX_ManaGain", "Mana", "Hero_FrostGuard"), ("matchcombat/abilities/shared/prefabs", "VFX_AbilityPreCast", "Before a skill", "Hero_Tara"),
        ("matchboard/tiles/prefabs", "VFX_SpecialTile_Form", "Special tile", "LineBombH_B"), ("matchboard/tiles/prefabs", "Vfx_Crest_Burst", "Crest", "CrestTile_Y"), ("matchcombat/abilities/shared/prefabs", "VFX_Death", "Farewell", "Hero_Rue"),
    ];

    [Scene("gallery/particles"), Exhibit("Particles", "A wall of effects. Touch to play", "BattlePass", Tone.Red)]
    static void Show()
    {
        var page = new Page("Particles");
        var wall = page.Section("In battle", 4 * 400, Tone.Purple);
        for (int i = 0; i < effects.Length; i++)
        {
            var (bundle, asset, name, subject) = effects[i];
            Cell(wall, name, (i % 3 - 1) * 446, 600 - i / 3 * 400, i * 0.23f, Templates.Get(bundle, asset)!.Copy().GetComponent<Burst>()!, 0, subject);
        }
        var others = page.Section("Elsewhere", 2 * 400, Tone.Blue);
        Cell(others, "Confetti", -446, 200, 0, Burst.Make("Confetti", false, (Festive.Confetti(60), false)));
        Cell(others, "Fountain", 0, 200, 0.6f, Burst.Make("Fountain", false, (Festive.Fountain(Color.Hex(0xFFD34A)), true)));
        Cell(others, "Smoke", 446, 200, 0, Burst.Make("Smoke", false, (Festive.Smoke(Color.Hex(0xE8E4FF)), false)));
        Cell(others, "Snow", -446, -200, 0, Burst.Make("Snow", false, (Festive.Falling("Snowflake", 380), false)), 150);
        Cell(others, "Leaves", 0, -200, 0, Burst.Make("Leaves", false, (Festive.Falling("Leaf", 380), false)), 150);
        Cell(others, "Petals", 446, -200, 0, Burst.Make("Petals", false, (Festive.Falling("Petal", 380), false)), 150);
    }

    static void Cell(Component wall, string name, float x, float y, float after, Burst burst, float height = 0, string? subject = null)
    {
        var field = Build.Inset(wall, 420, 372).Place(x, y);
        var room = Build.Group(field, "Room").Fill(6, 6, 6, 6);
        room.GameObject.AddComponent<Mask>().CornerRadius = 30;
        if (subject != null)
            (subject.StartsWith("Hero_") ? Build.Picture(room, Look.Hero(subject, "Figure"), 250) : Build.Picture(room, Look.Tile(subject), 170)).Place(0, 24);
        burst.Transform.SetParent(room);
        burst.Place(0, height + 16).Transform.LocalScale = new(0.75f, 0.75f, 1);
        Build.Title(field, name, 42).At(0.5f, 0).Place(0, 8);
        field.OnPress(burst.Play);
        field.GameObject.AddComponent<Repeat>(r => (r.Burst, r.Next) = (burst, after));
    }

    /// <summary>Plays an effect again whenever it has ended and rested.</summary>
    sealed class Repeat : Component
    {
        public Burst Burst { get; set; } = null!;

        public float Next { get; set; }

        protected override void OnUpdate()
        {
            if (Burst.IsAlive || (Next -= Time.Delta) > 0)
                return;
            Burst.Play();
            Next = 0.35f;
        }
    }
}
