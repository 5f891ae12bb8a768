/*
 * Shows one hero under several materials, and pictures cut by masks of different shapes. The paint
 * and glow materials are made once and shared between the pictures and the controls below them, so
 * a gem or slider changes the hero by writing to the material. Repaint joins the last chosen
 * colour and strength, which its callers keep in captured variables.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class MaterialsPage
{
    [Scene("gallery/materials"), Exhibit("Masks and materials", "Grey, glow, paint over, cut out", "Skin", Tone.Red)]
    static void Show()
    {
        var page = new Page("Masks and materials");

        var shaders = page.Section("One hero, six ways", 900, Tone.Purple);
        var paint = new Material("UI/OverrideColor");
        var glow = new Material("Sprites/Glow");
        (string Name, Material? Material)[] ways = [("Plain", null), ("Grey", new("UI/Grayscale")), ("Paint", paint),
            ("Glow", glow), ("Light", Material.Additive), ("Tinted", null)];
        for (int i = 0; i < ways.Length; i++)
        {
            // Three to a line: the columns fall at -450, 0 and 450, and the fourth way starts the
            // lower line.
            float x = (i % 3 - 1) * 450, y = i < 3 ? 230 : -220;
            var picture = Build.Picture(shaders, Look.Hero("Hero_Pandora", "Figure"), 360).Place(x, y);
            picture.Material = ways[i].Material;
            // The last way has no material either; its tint comes from the picture's own colour.
            if (i == 5)
                picture.Color = Color.Hex(0x8CE0FF);
            Build.Title(shaders, ways[i].Name, 48).Place(x, y - 204);
        }

        var values = page.Section("Paint and glow", 300);
        string[] colors = ["Red", "Green", "Blue", "Yellow", "Purple"];
        float strength = 0.6f;
        var color = Elements.ColorOf(Model.TileElement.Red);
        void Repaint() => paint.SetColor("_OverrideColor", color.WithAlpha(strength));
        for (int i = 0; i < Elements.Count; i++)
        {
            var element = Elements.At(i);
            var gem = Build.Gem(values, element, 130).At(0, 1).Place(i * 150, -6);
            gem.OnPress(() => { color = Elements.ColorOf(element); Repaint(); });
        }
        Build.Slider(values, strength, share => { strength = share; Repaint(); }, 520).At(1, 1).Place(-20, -40);
        Build.Title(values, "Glow", 50).At(0, 0).Place(10, 30);
        // The start of 0.3 stands for 1 + 0.6, the 1.6 written to the material below.
        Build.Slider(values, 0.3f, share => glow.SetFloat("_GlowPower", 1 + share * 2), 1100).At(1, 0).Place(-20, 34);
        glow.SetFloat("_GlowPower", 1.6f);
        glow.SetFloat("_GlowTexStrength", 0);
        // Gives the paint its first colour, since until now nothing has written one.
        Repaint();

        var cuts = page.Section("Masks", 480, Tone.Blue);
        // The first two windows have no shape and differ by corner radius, 0 and 60; the other two
        // are cut by a sprite.
        Sprite?[] shapes = [null, null, Look.Tile("BasicTile_R"), Look.Effect("Heart")];
        for (int i = 0; i < shapes.Length; i++)
        {
            var window = Build.Group(cuts, "Window").SetSize(310, 310).Place((i - 1.5f) * 338, 30);
            var cut = window.GameObject.AddComponent<Mask>();
            (cut.CornerRadius, cut.Shape) = (i * 60, shapes[i]);
            // Larger than the window on purpose: moved by 180, its half width of 360 still reaches
            // 180 past the centre, beyond the window's 155, so no edge shows.
            var picture = Build.Picture(window, Look.Arena("hats", "Preview"), 720, 405);
            picture.GameObject.AddComponent<Pendulum>();
            Build.Title(cuts, new[] { "Square", "Round corners", "Hexagon", "Heart" }[i], 42).Place((i - 1.5f) * 338, -180);
        }
    }

    /// <summary>Slides to and fro behind its mask.</summary>
    sealed class Pendulum : Component
    {
        /// <summary>
        /// Worked out from the clock, not added up, so the four pictures swing together and cannot
        /// drift from the middle.
        /// </summary>
        protected override void OnUpdate() => this.Place(MathF.Sin((float)Time.Now * 0.9f) * 180, 0);
    }
}
