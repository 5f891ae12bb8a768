/*
 * Builds the templates of the board's light effects: a matched tile, a crest, a line bomb, and a
 * special tile being gathered and formed. Each starts with Root, which sets how long the object
 * lives, then adds pictures and particles through Ray, Wave, Sparks and Light. Play wraps a clip
 * in an animator, and the clip finds its targets by child name, so the names in both places must
 * agree. Parts given to Tinted take the element's colour later through ElementDress; LineBomb
 * fixes its colour while it is built.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>The bursts of the board. Each plays when it is handed out, and goes back to its pool by itself.</summary>
static class BoardBursts
{
    const string Bundle = TileTemplates.Bundle;
    const float Cell = TileTemplates.Cell;

    /// <summary>
    /// Both run over a particle's life, from 0 to 1: shrink keeps nine tenths of the size until 0.4
    /// and then falls to nothing, swell opens from a quarter to full size.
    /// </summary>
    static readonly Curve shrink = Curve.Through(0, 1, 0.4f, 0.9f, 1, 0), swell = Curve.Eased(Ease.OutCubic, 0.25f, 1);
    static readonly Gradient fade = Gradient.FadeOut(Color.White, 0.35f);

    /// <summary>Where a matched tile was. Its shape glows on, so that the eye sees what was matched although the board goes on at once.</summary>
    [Template(Bundle, "VFX_TileBurst")]
    static GameObject TileBurst()
    {
        // Ends the clip and both its curves; the root lives on to 0.55 because sparks may last 0.5
        // seconds.
        const float length = 0.3f;
        var root = Root("VFX_TileBurst", 0.55f);
        var shape = Build.Picture(root, Look.Tile("TileHighlight_R"), Cell * 1.05f).Named("Shape");
        // The clip fades the shape through this group.
        shape.GameObject.AddComponent<CanvasGroup>();
        Play(root, new Clip(length)
            .Scale("Shape", Curve.Through(0, 1.04f, 0.08f, 1.17f, length, 1.1f)).Move("Shape", Motions.Alpha, Curve.Steps(0, 1, 0.12f, 0.85f, length, 0)));
        // Must come before the next line, which fetches the ElementDress that Tinted adds.
        Tinted(root, Light(root, Wave(Cell * 1.45f, 0.26f)), Light(root, Sparks(7, 760, 72)));
        root.GetComponent<ElementDress>()!.Picture(shape, "TileHighlight");
        return root.GameObject;
    }

    /// <summary>A cross of light, as far as the crest reaches.</summary>
    [Template(Bundle, "Vfx_Crest_Burst")]
    static GameObject CrestBurst()
    {
        var root = Root("Vfx_Crest_Burst", 0.7f);
        var wave = Light(root, Wave(Cell * 4.6f, 0.45f)).Tinted(Color.White.WithAlpha(0.6f));
        // Each ray is centred, so a length of 3.8 cells reaches 1.9 cells to either side. The
        // names are those that Blast animates below.
        Image[] rays = [Ray(root, "Across", Cell * 3.8f, 0), Ray(root, "Upright", Cell * 3.8f, 90)];
        Light(root, Sparks(26, 1600, 104) with { Color = Color.Hex(0xFFE9A0) });
        Play(root, Blast(Blast(new(0.45f), "Across"), "Upright"));
        // The sparks are left out and keep their own warm colour, whatever the element.
        return Tinted(root, [wave, .. rays]);
    }

    /// <summary>A beam along the whole row, wherever in it the tile lay.</summary>
    [Template(Bundle, "VFX_LineBombH_R"), Template(Bundle, "VFX_LineBombH_G"), Template(Bundle, "VFX_LineBombH_B")]
    [Template(Bundle, "VFX_LineBombH_Y"), Template(Bundle, "VFX_LineBombH_P")]
    static GameObject LineBomb(string asset)
    {
        // One method serves five templates, so the element is read from the asset's name. A fifth
        // of white is mixed in: a channel at 0 becomes 0.2.
        var color = Color.Lerp(Elements.ColorOf(Elements.Of(asset)), Color.White, 0.2f);
        var root = Root(asset, 0.7f);
        // Centred on the tile, so 18 cells reach nine to each side. Only the ray takes the colour;
        // its core stays white.
        Ray(root, "Across", Cell * 18, 0).Color = color;
        Light(root, Wave(Cell * 3, 0.35f) with { Color = color });
        // Shared by two systems that differ in direction alone: each throws 18 sparks within 4
        // degrees of the row, 36 in all. Without gravity they stay in line.
        var sparks = Sparks(18, 4200, 96) with { Gravity = default, Color = ParticleColor.Between(color, Color.White) };
        Light(root, sparks with { Direction = (-4, 4) });
        Light(root, sparks with { Direction = (176, 184) });
        Play(root, Blast(new(0.45f), "Across"));
        return root.GameObject;
    }

    /// <summary>Tiles have become a special one.</summary>
    [Template(Bundle, "VFX_SpecialTile_Form")]
    static GameObject SpecialForm()
    {
        var root = Root("VFX_SpecialTile_Form", 0.6f);
        root.GameObject.AddComponent<FollowObject>();
        root.GameObject.AddComponent<VfxWait>().duration = 0.16f;
        Light(root, Sparks(12, 640, 84) with { Color = Color.Hex(0xFFE9A0), Gravity = default });
        return Tinted(root, Light(root, Wave(Cell * 2.8f, 0.45f)));
    }

    /// <summary>Light that runs from a tile of the match into the special one. The floats say how many cells away that is.</summary>
    [Template(Bundle, "VFX_SpecialTile_Gather")]
    static GameObject SpecialGather()
    {
        const float length = 0.2f;
        // Outlives the clip by a little, so that its last frames are not cut off.
        var root = Root("VFX_SpecialTile_Gather", length + 0.05f);
        var glow = Build.Picture(root, Look.Effect("Flare"), Cell * 1.6f).Named("Glow");
        glow.Material = Material.Additive;
        // One cell's travel, which the two floats multiply. With LeftRight at 2, the glow is half
        // a cell along after 0.1 seconds, since InQuad has covered a quarter by then, and two
        // cells along at 0.2; a negative value sends it the other way.
        var way = Curve.Eased(Ease.InQuad, 0, Cell, length);
        var controller = new AnimatorController().Float("LeftRight").Float("BottomTop");
        controller.Base.State("Flow", new Clip(length)
            .Move("Glow", AnimatedProperty.X, way, by: "LeftRight").Move("Glow", AnimatedProperty.Y, way, by: "BottomTop")
            .Move("Glow", AnimatedProperty.Alpha, Curve.Steps(0, 1, length * 0.8f, 1, length, 0)));
        root.GameObject.AddComponent<Animator>().Controller = controller;
        return Tinted(root, glow);
    }

    /// <summary>
    /// The seconds must cover the longest part: sparks can last 0.5, waves and clips up to 0.45.
    /// </summary>
    static RectTransform Root(string name, float seconds)
    {
        var root = GameObject.WithRect(name).Rect.SetSize(10, 10);
        root.GameObject.AddComponent<ShortLived>().seconds = seconds;
        return root;
    }

    /// <summary>
    /// Adds a new ElementDress at each call, so it is called once for a root, with all the parts to
    /// colour. It returns the object so that a template can end with it.
    /// </summary>
    static GameObject Tinted(RectTransform root, params Graphic[] parts)
    {
        var dress = root.GameObject.AddComponent<ElementDress>();
        foreach (var part in parts)
            dress.Tint(part, pale: 0.2f);
        return root.GameObject;
    }

    static ParticleSystem Light(RectTransform root, ParticleSettings settings) => Build.Particles(root, settings, isLight: true);

    /// <summary>Coloured light with a white core.</summary>
    static Image Ray(RectTransform root, string name, float length, float angle)
    {
        // The core is a child of the ray, so it turns, stretches and fades along with it; at 0.4
        // of a cell it is a third as thick.
        var ray = Build.Picture(root, Look.Effect("Beam"), length, Cell * 1.2f).Named(name).Scaled(1, angle);
        var core = Build.Picture(ray, Look.Effect("Beam"), length * 0.94f, Cell * 0.4f).Tinted(Color.White.WithAlpha(0.7f));
        ray.Material = core.Material = Material.Additive;
        ray.GameObject.AddComponent<CanvasGroup>();
        return ray;
    }

    /// <summary>
    /// Returns the clip, so that calls can be nested and one clip can drive several rays. The
    /// curves end at 0.45, the length that the callers give the clip; change them together.
    /// </summary>
    static Clip Blast(Clip clip, string ray) => clip
        .Move(ray, AnimatedProperty.ScaleX, Curve.Eased(Ease.OutQuad, 0.15f, 1, 0.2f))
        .Move(ray, AnimatedProperty.ScaleY, Curve.Through(0, 0.6f, 0.14f, 1.15f, 0.45f, 0.1f))
        .Move(ray, Motions.Alpha, Curve.Steps(0, 1, 0.28f, 1, 0.45f, 0));

    /// <summary>
    /// The only state has no trigger and no way out, so the clip runs once the object is live.
    /// </summary>
    static void Play(RectTransform root, Clip clip)
    {
        var controller = new AnimatorController();
        controller.Base.State("Play", clip);
        root.GameObject.AddComponent<Animator>().Controller = controller;
    }

    /// <summary>
    /// A single particle that stands still and grows: a size of 3 cells starts at three quarters of
    /// a cell.
    /// </summary>
    static ParticleSettings Wave(float size, float seconds) => new()
    {
        Sprite = Look.Effect("Ring_Soft"), Bursts = [(0, 1)], MaxCount = 1, Duration = seconds, Life = seconds, Speed = 0, Size = size,
        ColorOverLife = fade, SizeOverLife = swell,
    };

    /// <summary>
    /// The speed and size given are upper bounds: 760 and 72 yield sparks between 228 and 760, and
    /// between 36 and 72. MaxCount equals the one burst, so none of it is dropped; callers adjust
    /// the rest using "with".
    /// </summary>
    static ParticleSettings Sparks(int count, float speed, float size) => new()
    {
        Sprite = Look.Effect("Spark"), Bursts = [(0, count)], MaxCount = count, Duration = 0.1f, Life = (0.25f, 0.5f), Speed = (speed * 0.3f, speed),
        Drag = 0.97f, Size = (size * 0.5f, size), Spin = (-360, 360), Gravity = new(0, -500), Area = new(60, 60), SizeOverLife = shrink,
    };
}
