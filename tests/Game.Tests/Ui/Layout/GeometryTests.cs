/*
 * Checks rectangle arithmetic on UI elements laid on a test canvas: measuring, pushing back into
 * view, following a target, squeezing into bounds, pooling and resting a list at the bottom. Tests
 * build elements with Box, let frames pass where a component works per frame, and compare the
 * outcome through Near or directly. World coordinates have their origin in the middle of the
 * canvas, so a centred box 200 wide starts at -100.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Layout;

public sealed class GeometryTests : WidgetTest
{
    RectTransform Box(float width, float height, float x = 0, float y = 0) => Build.Group(Root).SetSize(width, height).Place(x, y);

    /// <summary>
    /// The distances of both corners are added before the comparison, so 0.05 is the allowance for
    /// the whole rectangle, not for one corner.
    /// </summary>
    static void Near(Rect expected, Rect actual) =>
        Assert.True(Vector2.Distance(expected.Min, actual.Min) + Vector2.Distance(expected.Max, actual.Max) < 0.05f, $"{actual}, not {expected}");

    [Fact]
    public void An_element_measures_the_same_in_pixels_as_it_was_laid_and_nothing_without_a_canvas()
    {
        var box = Box(10, 10).At(0, 1);
        box.MatchTransform(new Rect(72, 640, 360, 128));
        Near(new(72, 640, 360, 128), box.GetRect(null, UISpace.Screen));
        // The screen measures 720 by 1280 here: 72/720 = 0.1, 640/1280 = 0.5, 360/720 = 0.5 and
        // 128/1280 = 0.1.
        Near(new(0.1f, 0.5f, 0.5f, 0.1f), box.GetRect(null, UISpace.Viewport));
        Assert.Equal(default, GameObject.WithRect("Loose").Rect.GetRect(null, UISpace.World));
    }

    /// <summary>
    /// The canvas reaches 768.375 to either side. A box 200 wide at 760 ends at 860, so it moves
    /// left until it starts at 768.375 - 200 = 568.375. One 2000 wide cannot fit and is aligned
    /// with the left edge at -768.375.
    /// </summary>
    [Theory]
    [InlineData(200, 0, false, -100)]
    [InlineData(200, 760, true, 568.375f)]
    [InlineData(2000, 600, true, -768.375f)]
    public void What_sticks_out_is_moved_in_and_what_is_too_wide_ends_at_the_left(float width, float x, bool isMoved, float left)
    {
        var box = Box(width, 100, x);
        Assert.Equal(isMoved, box.FitInCanvas());
        Assert.Equal(left, box.WorldRect.X, 0.05f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void All_followers_keep_covering_their_target_with_their_margins_and_go_with_it(bool useWorldSpace)
    {
        var target = Box(100, 50).At(1, 1);
        var followers = Enumerable.Range(0, 2).Select(_ => Add<FollowRectTransform>(f =>
            (f.useWorldSpace, f.leftMargin, f.rightMargin, f.topMargin, f.botMargin, f.target) = (useWorldSpace, 10, 10, 10, 10, target))).ToArray();
        Frames();
        target.Place(-300, -200);
        Frames();
        Assert.All(followers, follower => Near(target.WorldRect.Grown(10), follower.GameObject.Rect.WorldRect));
        target.GameObject.SetActive(false);
        Frames();
        Assert.Equal((0, false), (followers[0].canvasGroup.Alpha, followers[0].canvasGroup.BlocksRaycasts));
    }

    [Fact]
    public void A_squeezed_element_goes_back_when_there_is_room()
    {
        // The box spans -30 to 270 and the bounds -100 to 100, so it is cut to the full 200. With
        // bounds of 900 it regains both its width and its old place, which means the keeper
        // remembers the unsqueezed shape.
        RectTransform bounds = Box(200, 200), box = Box(300, 50, 120);
        box.GameObject.AddComponent<UIEnsureInBounds>(keeper => keeper.targetRect = bounds);
        Near(new(-100, -25, 200, 50), box.WorldRect);
        bounds.SetWidth(900);
        Frames();
        Near(new(-30, -25, 300, 50), box.WorldRect);
    }

    [Fact]
    public void A_pooled_element_can_stay_unseen_outside_the_layout_and_comes_back_as_its_template_is()
    {
        var pool = Build.Pool(Box(900, 900), () => GameObject.WithRect("Cell").Rect.At(0, 1).SetSize(80, 40).Place(5, -5));
        (pool.deactivateOnRelease, pool.ignoreLayoutOnDeactivate) = (false, true);
        var cell = pool.Get()!;
        var fresh = new RectTransformProperties(cell.Rect);
        // The rectangle is spoiled before release, so the comparison with fresh proves that Get
        // restores the template's layout.
        pool.Release(cell.Rect.Fill().Scaled(2));
        Assert.Equal((true, 0, true), (cell.IsActive, cell.GetComponent<CanvasGroup>()!.Alpha, cell.GetComponent<LayoutElement>()!.IgnoreLayout));
        Assert.Same(cell, pool.Get());
        Assert.Equal((true, 1), (fresh == cell.Rect, cell.GetComponent<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void A_short_list_can_rest_at_the_bottom()
    {
        var list = Build.Scroller(Root, 0);
        Build.Row(list, Tone.Dark);
        list.Parent!.GetComponent<ScrollRect>()!.RestsAtBottom = true;
        FrameLoop.Run(2);
        Assert.Equal(-Stage.Size.Y / 2, list.WorldRect.Y, 1f);
    }
}
