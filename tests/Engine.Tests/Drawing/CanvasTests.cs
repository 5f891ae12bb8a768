/*
 * Switches, resizes, scales, reparents, lays out and animates rectangles, then checks a pixel, a
 * number of hits or a reported size. Scenery supplies the canvas and the Add and At helpers, with
 * places counted from the middle. Groups set their sizes in a layout pass, so the tests run
 * LayoutPass or a frame before they read them; clips need frames to move.
 */
using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine.Tests;

/// <summary>What is drawn and hit follows the tree, however that was switched, moved or scaled.</summary>
public sealed class CanvasTests : Scenery
{
    static readonly Color red = new(1, 0, 0);

    /// <summary>
    /// Stage.Raycast takes a point of the window, so the stage point is converted first. The result
    /// counts the graphics hit, not just the topmost.
    /// </summary>
    static int HitsAt(float x, float y)
    {
        var hits = new List<RaycastHit>();
        Stage.Raycast(Stage.WorldToScreen(new(x, y)), hits);
        return hits.Count;
    }

    [Fact]
    public void A_picture_follows_a_size_that_it_got_while_off_and_its_pivot()
    {
        var image = Add(0, 0, 200, 200, red);
        Assert.Equal(SKColors.Black, At(350, 0));
        image.GameObject.SetActive(false);
        // Changed while off, so the picture of the old size must not come back. The point at 350
        // is outside a width of 200 and inside one of 800, which reaches 400.
        image.Rect.SetSize(800, 800);
        image.GameObject.SetActive(true);
        Assert.Equal(SKColors.Red, At(350, 0));
        // The place now marks the lower left corner, so the square covers 0 to 800 on both axes.
        image.Rect.Pivot = Vector2.Zero;
        Assert.Equal((SKColors.Black, SKColors.Red), (At(-100, -100), At(700, 700)));
    }

    /// <summary>
    /// A width or height of zero leaves no area to hit, while z plays no part in a flat picture.
    /// The far point shows that a scale which can't be inverted does not count as a hit everywhere.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 0)]
    [InlineData(1, 0, 1, 0)]
    [InlineData(1, 1, 0, 1)]
    public void What_is_scaled_to_nothing_is_not_hit(float x, float y, float z, int hitsOnIt)
    {
        Add(0, 0, 200, 200, red).Transform.LocalScale = new(x, y, z);
        Assert.Equal((hitsOnIt, 0), (HitsAt(0, 0), HitsAt(600, 600)));
    }

    [Fact]
    public void A_canvas_below_another_has_switches_of_its_own()
    {
        var inner = Add(0, 0, 200, 200, red).GameObject.AddComponent<Canvas>();
        Assert.Equal(1, HitsAt(0, 0));
        // Taking no input leaves the picture in place. Disabling the canvas removes both the
        // picture and the hits.
        inner.TakesInput = false;
        Assert.Equal((0, SKColors.Red), (HitsAt(0, 0), At(0, 0)));
        (inner.TakesInput, inner.Enabled) = (true, false);
        Assert.Equal((0, SKColors.Black), (HitsAt(0, 0), At(0, 0)));
    }

    [Fact]
    public void A_stretched_rectangle_keeps_its_size_with_its_place()
    {
        var inner = Add(0, 0, 1, 1, red, Add(100, 0, 300, 400, red)).Rect.Fill();
        // The inner rectangle fills 300 by 400 around (100, 0), so its corner is at (100 - 150, 0
        // - 200). Keeping the place must also keep that size, although the new parent that it
        // stretches with is 1500 by 900.
        inner.SetParent(Add(0, 200, 1500, 900, red).Rect, keepWorldPlace: true);
        Assert.Equal(new Rect(-50, -200, 300, 400), inner.WorldRect);
    }

    [Fact]
    public void A_stretched_canvas_that_was_topmost_fits_its_new_parent()
    {
        var loose = GameObject.WithRect("loose").Rect.Fill();
        loose.GameObject.AddComponent<Canvas>();
        // The stage changes shape while the loose canvas has no parent, so the size it had before
        // no longer fits when it is attached.
        Stage.Resize(720, 1500);
        loose.SetParent(Canvas.Transform);
        Assert.Equal(Stage.Size, loose.Size);
    }

    [Fact]
    public void A_layout_inside_a_plain_child_of_a_group_follows()
    {
        var row = Add(0, 0, 1000, 100, red).GameObject.AddComponent<HorizontalGroup>(Stretch);
        // The panel has no group of its own. When its sibling goes, the panel grows to the row's
        // full 1000, and that width has to pass through it to the inner group and the leaf.
        var (panel, sibling) = (Add(0, 0, 1, 100, red, row), Add(0, 0, 1, 100, red, row));
        var inner = Add(0, 0, 1, 100, red, panel).Rect.Fill().GameObject.AddComponent<HorizontalGroup>(Stretch);
        var leaf = Add(0, 0, 1, 100, red, inner);
        LayoutPass.Run();
        sibling.GameObject.SetActive(false);
        LayoutPass.Run();
        Assert.Equal(1000, leaf.Rect.Size.X);

        static void Stretch(HorizontalGroup group) => group.ControlChildWidth = group.ForceExpandWidth = true;
    }

    [Fact]
    public void A_clip_moves_from_where_the_layout_or_the_anchors_put_its_object()
    {
        var slide = new AnimatorController();
        slide.Base.State("Display", new Clip(0.2f).Move("", AnimatedProperty.Y, Curve.Linear(-100, 0, 0.2f)));
        var column = Add(0, 0, 200, 600, red).GameObject.AddComponent<VerticalGroup>();
        Image[] rows = [Add(0, 0, 200, 200, red, column), Add(0, 0, 200, 200, red, column)];
        foreach (var row in rows)
            row.GameObject.AddComponent<Animator>(a => a.Controller = slide);
        FrameLoop.Run(FrameLoop.Step);
        // In a column 600 high the first row's middle belongs at 300 - 100 = 200. The clip starts
        // 100 below that and has risen only a little after one step.
        Assert.InRange(rows[0].Transform.Position.Y, 100, 120);
        column.GameObject.Rect.SetHeight(1000);
        FrameLoop.Run(0.5);
        // The taller column has its top at 500, so the rows belong at 400 and 200. The clip is
        // over by now and adds 0, so a base remembered from the old layout would show here.
        Assert.Equal([400, 200], rows.Select(r => r.Transform.Position.Y));
    }

    [Fact]
    public void Clips_tint_fade_size_and_fill_and_a_disabled_animator_still_lets_go()
    {
        var half = Curve.Constant(0.5f);
        var pose = new AnimatorController();
        pose.Base.State("Pose", new Clip(1).Tint("", red, new(0, 0, 1), half).Move("", AnimatedProperty.Alpha, half)
            .Move("", AnimatedProperty.FillAmount, half).Move("", AnimatedProperty.Width, Curve.Constant(50)));
        var image = Add(0, 0, 200, 200, Color.White);
        var animator = image.GameObject.AddComponent<Animator>(a => a.Controller = pose);
        FrameLoop.Run(0.1);
        // Halfway from red to blue is (0.5, 0, 0.5), and the separate alpha curve sets the fourth
        // value.
        Assert.Equal((new Color(0.5f, 0, 0.5f, 0.5f), 0.5f, 50), (image.Color, image.FillAmount, image.Rect.Size.X));
        // Disabled before the object is switched off, so the animator has to give back the values
        // it found even when it is no longer running.
        animator.Enabled = false;
        image.GameObject.SetActive(false);
        Assert.Equal((Color.White, 1, 200), (image.Color, image.FillAmount, image.Rect.Size.X));
    }

    /// <summary>
    /// An object made with new has no rectangle, unlike one from GameObject.WithRect, and adding
    /// the image is refused with an error instead of drawing nothing.
    /// </summary>
    [Fact]
    public void A_graphic_needs_a_rectangle() =>
        Assert.Throws<InvalidOperationException>(() => new GameObject("flat", Canvas.Transform).AddComponent<Image>());
}
