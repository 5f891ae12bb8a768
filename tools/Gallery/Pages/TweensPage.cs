/*
 * Draws the curve of every ease in a grid, with a dot that runs along it and a gem that shows the
 * ease in motion when touched. Show works out the grid and calls Plot for each ease. The curve and
 * the Runner that moves the dot both take their heights from HeightOf, so the dot stays on its
 * line.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class TweensPage
{
    const float Width = 300, Height = 190;

    [Scene("gallery/tweens"), Exhibit("Tweens", "How motions spend their time", "InstantSilver", Tone.Purple)]
    static void Show()
    {
        var page = new Page("Tweens");
        var eases = Enum.GetValues<Ease>();
        // Rounds up, so ten eases make three rows. Their centres are then spread evenly about the
        // middle of the section: 350, 20 and -310.
        int rows = (eases.Length + 3) / 4;
        var room = page.Section("Every ease. Touch one and it shows off", rows * 330);
        for (int i = 0; i < eases.Length; i++)
            Plot(room, eases[i], (i % 4 - 1.5f) * 340, (rows - 1) * 165 - i / 4 * 330 + 20);
    }

    static void Plot(Component parent, Ease ease, float x, float y)
    {
        var field = Build.Inset(parent, Width + 30, Height + 80).Place(x, y);
        // 49 points make 48 equal steps and include both ends.
        var points = new Vector2[49];
        for (int i = 0; i < points.Length; i++)
            points[i] = new(i / 48f * Width, HeightOf(ease, i / 48f));
        var line = GameObject.WithRect("Curve", field.Transform).AddComponent<LineGraphic>().Size(Width, Height);
        (line.Points, line.LineThickness, line.Color, line.RaycastTarget) = (points, 9, Elements.ColorOf(Elements.At((int)ease % 5)), false);
        var dot = Build.Picture(field, Look.Effect("Dot"), 46);
        var gem = Build.Gem(field, Elements.At((int)ease % 5), 62).Place(Width / 2 - 10, -Height / 2 + 22);
        Build.Title(parent, ease.ToString(), 38).Place(x, y - 158).Size(320, 48);
        field.OnPress(() =>
        {
            // Motions from an earlier touch are stopped before the gem is reset, or they would go
            // on moving it against the new ones.
            Tween.StopAll(gem.Transform);
            gem.Transform.LocalScale = Vector3.Zero;
            Tween.Scale(gem.Transform, 1, 0.8).Ease(ease);
            gem.Transform.LocalAngle = -180;
            Tween.Rotate(gem.Transform, 0, 0.8).Ease(ease);
        });
        // Curve points count from the lower left corner and the dot from the field's centre, so
        // the offset is (-150, -95).
        field.GameObject.AddComponent<Runner>(r => (r.Dot, r.Ease, r.Offset) = (dot, ease, new(-Width / 2, -Height / 2)));
    }

    // Some swing far beyond their ends.
    static float HeightOf(Ease ease, float time) => 40 + Easing.At(ease, time) * 120;

    /// <summary>Runs a dot along its curve again and again.</summary>
    sealed class Runner : Component
    {
        const float Length = 1.3f, Rest = 0.5f;

        public Image Dot { get; set; } = null!;

        public Ease Ease { get; set; }

        public Vector2 Offset { get; set; }

        protected override void OnUpdate()
        {
            // A round lasts 1.8 seconds: 0.65 seconds in, the dot is halfway, and from 1.3 on it
            // is held at 1 and rests. Since the clock is shared, all dots run in step.
            float time = Math.Min((float)(Time.Now % (Length + Rest)) / Length, 1);
            Dot.Rect.AnchoredPosition = Offset + new Vector2(time * Width, HeightOf(Ease, time));
        }
    }
}
