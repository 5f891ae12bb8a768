/*
 * Fills a section with six particle effects, each in a masked cell that plays when touched. Cell
 * builds the window and the effect, then adds a Repeat that starts the effect again by itself.
 * Touch and Repeat drive the same particle system, so Repeat looks at whether it is alive before
 * it counts.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ParticlesPage
{
    [Scene("gallery/particles"), Exhibit("Particles", "A wall of effects. Touch to play", "BattlePass", Tone.Red)]
    static void Show()
    {
        var page = new Page("Particles");
        var others = page.Section("Feasts and weather", 2 * 400, Tone.Blue);
        Cell(others, "Confetti", -446, 200, 0, Festive.Confetti(60));
        Cell(others, "Fountain", 0, 200, 0.6f, Festive.Fountain(Color.Hex(0xFFD34A)));
        Cell(others, "Smoke", 446, 200, 0, Festive.Smoke(Color.Hex(0xE8E4FF)));
        Cell(others, "Snow", -446, -200, 0, Festive.Falling("Snowflake", 380), 150);
        Cell(others, "Leaves", 0, -200, 0, Festive.Falling("Leaf", 380), 150);
        Cell(others, "Petals", 446, -200, 0, Festive.Falling("Petal", 380), 150);
    }

    /// <summary>
    /// The argument after is the wait before the first showing, and height lifts the source: 150
    /// puts falling things 166 above the middle, so that they drift down through the cell.
    /// </summary>
    static void Cell(Component wall, string name, float x, float y, float after, ParticleSettings settings, float height = 0)
    {
        var field = Build.Inset(wall, 420, 372).Place(x, y);
        var room = Build.Group(field, "Room").Fill(6, 6, 6, 6);
        room.GameObject.AddComponent<Mask>().CornerRadius = 30;
        var burst = Build.Particles(room, settings);
        burst.Place(0, height + 16).Transform.LocalScale = new(0.75f, 0.75f, 1);
        Build.Title(field, name, 42).At(0.5f, 0).Place(0, 8);
        field.OnPress(burst.Play);
        field.GameObject.AddComponent<Repeat>(r => (r.Burst, r.Next) = (burst, after));
    }

    /// <summary>Plays an effect again whenever it has ended and rested.</summary>
    sealed class Repeat : Component
    {
        public ParticleSystem Burst { get; set; } = null!;

        public float Next { get; set; }

        protected override void OnUpdate()
        {
            // The order matters: while the effect lives, the right side is not evaluated and the
            // rest does not run down. With 0.6 the Fountain waits 0.6 seconds, plays to its end,
            // then rests 0.35 before the next round.
            if (Burst.IsAlive || (Next -= Time.Delta) > 0)
                return;
            Burst.Play();
            Next = 0.35f;
        }
    }
}
