/*
 * Builds the templates that tiles are made from: Face makes one picture per asset name, and Frame
 * makes the tile that such a picture is later hung in by TileView.SetVisual. Frames take their
 * animator controller from one shared field, which Motion fills with four layers: landing,
 * flashes, grip and hint. TileView plays them by setting parameters whose names are its own
 * constants. The clips find what they move by the paths "View" and "View/Light", so the names
 * given in Frame and the paths in the clips must change together.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>
/// The tiles of the board: one picture for each kind and element, and the frame that carries them,
/// which answers to fingers, hints and landings by its animator.
/// </summary>
public static class TileTemplates
{
    /// <summary>Canvas units from one tile to the next.</summary>
    public const float Cell = 176;

    /// <summary>
    /// TileViewSpriteFactory looks its prefabs up under this same bundle.
    /// </summary>
    public const string Bundle = "matchboard/tiles/prefabs";

    /// <summary>
    /// 184.8 units in a cell of 176, so neighbouring pictures overlap slightly.
    /// </summary>
    const float PictureSize = Cell * 1.05f;

    /// <summary>
    /// Built once. Motion reads no other static field of this class, so its place among the
    /// initializers does not matter.
    /// </summary>
    static readonly AnimatorController motion = Motion();

    /// <summary>
    /// Each name must equal what TileViewSpriteFactory composes: a word, an underscore and the
    /// element's letter, as in CrestTile_G. A new kind needs its names here and its word there.
    /// </summary>
    [Template(Bundle, "BasicTile_R"), Template(Bundle, "BasicTile_G"), Template(Bundle, "BasicTile_B")]
    [Template(Bundle, "BasicTile_Y"), Template(Bundle, "BasicTile_P")]
    [Template(Bundle, "CrestTile_R"), Template(Bundle, "CrestTile_G"), Template(Bundle, "CrestTile_B")]
    [Template(Bundle, "CrestTile_Y"), Template(Bundle, "CrestTile_P")]
    [Template(Bundle, "DiamondTile_R"), Template(Bundle, "DiamondTile_G"), Template(Bundle, "DiamondTile_B")]
    [Template(Bundle, "DiamondTile_Y"), Template(Bundle, "DiamondTile_P")]
    [Template(Bundle, "LineBombH_R"), Template(Bundle, "LineBombH_G"), Template(Bundle, "LineBombH_B")]
    [Template(Bundle, "LineBombH_Y"), Template(Bundle, "LineBombH_P")]
    [Template(Bundle, "LineBombV_R"), Template(Bundle, "LineBombV_G"), Template(Bundle, "LineBombV_B")]
    [Template(Bundle, "LineBombV_Y"), Template(Bundle, "LineBombV_P")]
    static GameObject Face(string asset)
    {
        var face = GameObject.WithRect(asset).Rect.SetSize(Cell, Cell);
        bool isSpecial = !asset.StartsWith("Basic", StringComparison.Ordinal);
        // Special tiles stand in a light of their own, so that they are found at a glance.
        if (isSpecial)
        {
            // Rays and glow are added before the picture so that they lie behind it; at 308 and
            // 299.2 units they reach well into the neighbouring cells.
            var rays = Build.Picture(face, Look.Effect("Rays"), Cell * 1.75f).Tinted(Look.Gold);
            // The element's colour goes 45% of the way to white: a channel of 0.2 becomes 0.56.
            var glow = Build.Picture(face, Look.Effect("Glow"), Cell * 1.7f).Tinted(Color.Lerp(Elements.ColorOf(Elements.Of(asset)), Color.White, 0.45f));
            rays.Material = glow.Material = Material.Additive;
            rays.GameObject.AddComponent<Turning>();
            glow.GameObject.AddComponent<Breathing>();
        }
        Build.Picture(face, Look.Tile(asset), isSpecial ? PictureSize * 1.06f : PictureSize);
        return face.GameObject;
    }

    /// <summary>The child "View" moves and holds the picture; "View/Light" lies over it and shines when the tile is held, hinted at or matched.</summary>
    [Template(Bundle, "TileView")]
    static GameObject Frame()
    {
        var tile = GameObject.WithRect("TileView").Rect.SetSize(Cell, Cell).GameObject;
        // Input is caught on the root, which no clip moves; the clips shift and scale only "View"
        // below it.
        tile.AddComponent<InputCatcher>();
        var body = Build.Group(tile.Transform, "View").SetSize(Cell, Cell);
        // From 75 units a second, gaining 3800 each second, a tile crosses one cell of 176 in
        // roughly 0.28 seconds.
        var view = tile.AddComponent<TileView>(made => (made.startVelocity, made.acceleration) = (75, 3800));
        // This group carries the fade at the board's edge, which TileView.MoveTo sets. The light
        // has a group of its own for the clips, so the two alphas do not overwrite each other.
        view.viewCanvasGroup = body.GameObject.AddComponent<CanvasGroup>();
        // Made before the light, so that a face put in here later still lies under it.
        view.viewTransform = Build.Group(body, "Face").SetSize(Cell, Cell);
        // Only the first sprite; SetVisual replaces it with the one for the element shown.
        view.light = Build.Picture(body, Look.Tile("TileHighlight_R"), PictureSize).Named("Light");
        view.light.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        view.anim = tile.AddComponent<Animator>(made => made.Controller = motion);
        tile.AddComponent<TileControl>().tileViewComponent = view;
        return tile;
    }

    /// <summary>
    /// A parameter must be declared here before a layer can use it. Since each layer keeps its own
    /// state, a held tile can flash or land as well.
    /// </summary>
    static AnimatorController Motion()
    {
        var controller = new AnimatorController().Ornament()
            .Bool(TileView.IsPointerDown).Float(TileView.Drag_LeftRight).Float(TileView.Drag_DownUp)
            .Bool(TileView.Highlight_IsOn).Float(TileView.Highlight_LeftRight).Float(TileView.Highlight_DownUp)
            .Trigger(TileView.Spring).Float(TileView.Spring_LeftRight).Float(TileView.Spring_DownUp).Trigger(TileView.Match).Trigger(TileView.Pop);
        AddLanding(controller.Base);
        AddFlashes(controller.Layer("Flash"));
        AddGrip(controller.Layer("Pointer"));
        AddHint(controller.Layer("Highlight"));
        return controller;
    }

    /// <summary>
    /// TileView passes the direction of travel times 0.33, so a landing straight along one axis
    /// wobbles by 54 × 0.33, about 17.8 units, times the curve. The scale curves begin and end at 1
    /// and join Idle without a jump.
    /// </summary>
    static void AddLanding(AnimatorLayer layer)
    {
        const float length = 0.3f;
        var rest = layer.State("Idle");
        var spring = layer.State("Spring", new Clip(length)
            .Move("View", AnimatedProperty.X, Motions.Wobble(length).Times(54), by: TileView.Spring_LeftRight)
            .Move("View", AnimatedProperty.Y, Motions.Wobble(length).Times(54), by: TileView.Spring_DownUp)
            .Move("View", AnimatedProperty.ScaleX, Curve.Through(0, 1, 0.06f, 1.07f, 0.17f, 0.97f, length, 1))
            .Move("View", AnimatedProperty.ScaleY, Curve.Through(0, 1, 0.06f, 0.9f, 0.17f, 1.04f, length, 1)));
        layer.Any.To(spring, 0).When(TileView.Spring);
        spring.To(rest, 0);
    }

    static void AddFlashes(AnimatorLayer layer)
    {
        var rest = layer.State("Idle");
        // It stays lit until it is taken, however long the tiles before it need.
        var match = layer.State("Match", new Clip(0.14f)
            .Scale("View", Curve.Through(0, 1.04f, 0.08f, 1.17f, 0.14f, 1.1f))
            .Move("View/Light", Motions.Alpha, Curve.Steps(0, 0.4f, 0.06f, 1, 0.14f, 0.85f)));
        var pop = layer.State("Pop", new Clip(0.32f)
            .Scale("View", Motions.Pop(0.32f, from: 0.45f, over: 1.25f))
            .Move("View/Light", Motions.Alpha, Curve.Steps(0, 1, 0.1f, 1, 0.32f, 0)));
        layer.Any.To(match, 0).When(TileView.Match);
        layer.Any.To(pop, 0).When(TileView.Pop);
        // Match has no such way back: it holds scale 1.1 and light 0.85 until another trigger
        // comes.
        pop.To(rest, 0);
    }

    // No curve begins at rest: the press is seen in its first frame.
    static void AddGrip(AnimatorLayer layer)
    {
        var up = layer.State("Up");
        // The offset follows the finger and not the time, hence constant curves: half the way to a
        // swap shifts the picture by 18 units.
        var down = layer.State("Down", new Clip(0.15f)
            .Scale("View", Curve.Through(0, 1.1f, 0.07f, 1.22f, 0.15f, 1.15f))
            .Move("View", AnimatedProperty.X, Curve.Constant(36), by: TileView.Drag_LeftRight)
            .Move("View", AnimatedProperty.Y, Curve.Constant(36), by: TileView.Drag_DownUp)
            .Move("View/Light", Motions.Alpha, Curve.Linear(0.3f, 0.45f, 0.08f)));
        up.To(down, 0).When(TileView.IsPointerDown);
        down.To(up, 0.12f).When(TileView.IsPointerDown, isOn: false);
    }

    /// <summary>Two nudges, then a pause.</summary>
    static void AddHint(AnimatorLayer layer)
    {
        // Pairs of time and value: peaks at 0.2 and 0.6 seconds, then rest from 0.85 to 1.4. The
        // last key equals the clip's length, so the loop closes at 0.
        var nudge = Curve.Through(0, 0, 0.2f, 1, 0.4f, 0.1f, 0.6f, 1, 0.85f, 0, 1.4f, 0);
        var off = layer.State("Off");
        // The direction parameters are -1, 0 or 1. The tile at the far end of the hint gets 0 for
        // both and only glows, between 0.15 and 0.7.
        var on = layer.State("On", new Clip(1.4f)
            .Move("View", AnimatedProperty.X, nudge.Times(40), by: TileView.Highlight_LeftRight)
            .Move("View", AnimatedProperty.Y, nudge.Times(40), by: TileView.Highlight_DownUp)
            .Move("View/Light", Motions.Alpha, nudge.Between(0.15f, 0.7f)).Loop());
        off.To(on, 0.1f).When(TileView.Highlight_IsOn);
        on.To(off, 0.1f).When(TileView.Highlight_IsOn, isOn: false);
    }
}
