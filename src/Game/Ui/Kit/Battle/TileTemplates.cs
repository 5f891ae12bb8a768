/*
 * Builds the templates for the board's tiles and the animator controller that moves them. Face
 * makes a bare picture for each asset name, while Frame makes the carrier: a root, a moving child
 * "View", and in it the face with a light above. The clips in Motion find their targets by the
 * paths "View" and "View/Light", so these names must stay the same in Frame and Motion. Landing
 * and matching play on the base layer; pressing and hinting have a layer each, so their states
 * change independently of it.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>
/// The tiles of the board: one picture for each kind and element, and the frame that carries them,
/// which answers to fingers, hints and landings by its animator.
/// </summary>
public static class TileTemplates
{
    /// <summary>Canvas units from one tile to the next.</summary>
    public const float Cell = 176;

    const string Bundle = "matchboard/tiles/prefabs";

    static readonly AnimatorController motion = Motion();

    /// <summary>
    /// The asset name serves twice: as the template's name and, through Look.Tile, as the key of
    /// its sprite. A new kind or colour needs an attribute here and a tile picture of the same
    /// name.
    /// </summary>
    [Template(Bundle, "BasicTile_R"), Template(Bundle, "BasicTile_G"), Template(Bundle, "BasicTile_B"), Template(Bundle, "BasicTile_Y"), Template(Bundle, "BasicTile_P")]
    [Template(Bundle, "CrestTile_R"), Template(Bundle, "CrestTile_G"), Template(Bundle, "CrestTile_B"), Template(Bundle, "CrestTile_Y"), Template(Bundle, "CrestTile_P")]
    [Template(Bundle, "DiamondTile_R"), Template(Bundle, "DiamondTile_G"), Template(Bundle, "DiamondTile_B"), Template(Bundle, "DiamondTile_Y"), Template(Bundle, "DiamondTile_P")]
    [Template(Bundle, "LineBombH_R"), Template(Bundle, "LineBombH_G"), Template(Bundle, "LineBombH_B"), Template(Bundle, "LineBombH_Y"), Template(Bundle, "LineBombH_P")]
    [Template(Bundle, "LineBombV_R"), Template(Bundle, "LineBombV_G"), Template(Bundle, "LineBombV_B"), Template(Bundle, "LineBombV_Y"), Template(Bundle, "LineBombV_P")]
    static GameObject Face(string asset) => Picture(null, asset).GameObject;

    /// <summary>The child "View" moves and holds the picture; "View/Light" lies over it and shines when the tile is held, hinted at or matched.</summary>
    [Template(Bundle, "TileView")]
    static GameObject Frame()
    {
        // The root keeps the cell's size and is not animated, so whatever places it on the board
        // is not disturbed by the clips, which move View inside it.
        var tile = GameObject.WithRect("TileView").Rect.SetSize(Cell, Cell);
        var view = Build.Group(tile, "View").SetSize(Cell, Cell);
        view.GameObject.AddComponent<CanvasGroup>();
        Picture(view.Transform, "BasicTile_R").Named("Face");
        // Added after the face, so it is drawn over it. The clips fade it through its CanvasGroup,
        // and it starts at zero because no resting state has a clip to hide it.
        Picture(view.Transform, "TileHighlight_R").Named("Light").GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        tile.GameObject.AddComponent<Animator>().Controller = motion;
        return tile.GameObject;
    }

    static Image Picture(Transform? parent, string asset)
    {
        var image = GameObject.WithRect(asset, parent).AddComponent<Image>();
        image.Sprite = Look.Tile(asset);
        image.RaycastTarget = false;
        // Slightly larger than the cell: 176 * 1.05 = 184.8, so pictures in neighbouring cells
        // overlap by 8.8 units.
        return image.Size(Cell * 1.05f, Cell * 1.05f);
    }

    static AnimatorController Motion()
    {
        var controller = new AnimatorController()
            .Bool("IsPointerDown").Bool("Highlight_IsOn").Float("Highlight_LeftRight").Float("Highlight_DownUp")
            .Trigger("Spring").Float("Spring_LeftRight").Float("Spring_DownUp").Trigger("Match");

        const float springing = 0.32f;
        // The two floats give the wobble its direction and strength on each axis. The scales work
        // against each other: at 0.07 seconds the tile is wide and flat (1.09 by 0.88), at 0.18
        // narrow and tall (0.97 by 1.05), and both end at 1.
        var landing = new Clip(springing)
            .Move("View", AnimatedProperty.X, Motions.Wobble(springing).Times(60), by: "Spring_LeftRight")
            .Move("View", AnimatedProperty.Y, Motions.Wobble(springing).Times(60), by: "Spring_DownUp")
            .Move("View", AnimatedProperty.ScaleX, Curve.Through(0, 1, 0.07f, 1.09f, 0.18f, 0.97f, springing, 1))
            .Move("View", AnimatedProperty.ScaleY, Curve.Through(0, 1, 0.07f, 0.88f, 0.18f, 1.05f, springing, 1));
        var rest = controller.Base.State("Idle");
        var spring = controller.Base.State("Spring", landing);
        rest.To(spring, 0).When("Spring");
        spring.To(rest, 0.05f);

        // A matched tile flashes and swells for a moment before it leaves.
        var flash = controller.Base.State("Match", new Clip(0.2f)
            .Scale("View", Curve.Through(0, 1, 0.12f, 1.16f, 0.2f, 1.1f))
            .Move("View/Light", Motions.Alpha, Curve.Steps(0, 0, 0.07f, 1, 0.2f, 0.9f)));
        // Starting from Any lets a match cut into a landing that is still playing.
        controller.Base.Any.To(flash, 0).When("Match");
        flash.To(rest, 0);

        var pointer = controller.Layer("Pointer");
        var up = pointer.State("Up");
        // The clip does not loop; the tile stays at its last values, 1.14 in size and 0.7 in
        // light, until the bool is cleared.
        var down = pointer.State("Down", new Clip(0.15f)
            .Scale("View", Curve.Through(0, 1, 0.09f, 1.2f, 0.15f, 1.14f))
            .Move("View/Light", Motions.Alpha, Curve.Linear(0, 0.7f, 0.08f)));
        up.To(down, 0).When("IsPointerDown");
        down.To(up, 0.12f).When("IsPointerDown", isOn: false);

        var hint = controller.Layer("Highlight");
        var off = hint.State("Off");
        // Begins and ends at 0, so the loop has no jump. Times 34, the tile leans about a fifth of
        // a cell towards its partner and returns.
        var beckon = Curve.Through(0, 0, 0.3f, 1, 0.6f, 0);
        var on = hint.State("On", new Clip(0.6f)
            .Move("View", AnimatedProperty.X, beckon.Times(34), by: "Highlight_LeftRight")
            .Move("View", AnimatedProperty.Y, beckon.Times(34), by: "Highlight_DownUp")
            .Move("View/Light", Motions.Alpha, beckon.Times(0.8f)).Loop());
        off.To(on, 0.1f).When("Highlight_IsOn");
        on.To(off, 0.1f).When("Highlight_IsOn", isOn: false);
        return controller;
    }
}
