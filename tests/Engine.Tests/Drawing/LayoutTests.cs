/*
 * Checks how layout components place and size rectangles, against numbers worked out by hand.
 * xUnit makes a new instance for a test case, so the canvas from the constructor serves one case
 * and goes in Dispose. Group and Child build a tree under it, and Spans runs a layout pass and
 * writes the outcome as text. The tests let a pass run, through Spans, LayoutPass or a frame,
 * before they read a result.
 */
using System.Numerics;

namespace Orvane.Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    readonly GameObject canvas = GameObject.WithRect("canvas");

    public LayoutTests() => canvas.AddComponent<Canvas>();

    public void Dispose() => canvas.DestroyNow();

    T Group<T>(float width, float height, params ReadOnlySpan<float> childWidths) where T : Component, new()
    {
        var group = GameObject.WithRect("group", canvas.Transform);
        group.Rect.SetSize(width, height);
        foreach (float child in childWidths)
            Child(group, child);
        return group.AddComponent<T>();
    }

    static GameObject Child(GameObject group, float width, float height = 20)
    {
        var child = GameObject.WithRect("child", group.Transform);
        child.Rect.SetSize(width, height);
        return child;
    }

    /// <summary>Left edges and widths of the children, from the group's left edge on.</summary>
    static string Spans(GameObject group)
    {
        LayoutPass.Run();
        // LocalPosition is taken from the group's pivot and Rect.X from the child's own, so taking
        // off the group's left edge makes the group start at 0. With pivots in the middle, a 50
        // wide child at the left of a 300 wide group gives -125 - 25 + 150 = 0.
        return string.Join(' ', group.Transform.Children.Where(c => c.GameObject.IsActive).Cast<RectTransform>()
            .Select(c => $"{c.LocalPosition.X + c.Rect.X - group.Rect.Rect.X:0}+{c.Size.X:0}"));
    }

    [Theory]
    [InlineData(ChildAlignment.UpperLeft, "10+50 70+100")]
    [InlineData(ChildAlignment.UpperCenter, "70+50 130+100")]
    [InlineData(ChildAlignment.LowerRight, "130+50 190+100")]
    public void ChildrenStandInLineWhereTheGroupAligns(ChildAlignment alignment, string expected)
    {
        // Children and gap take 50 + 10 + 100 = 160 of the 280 within the padding. Of the spare
        // 120 none, half or the whole goes before the first child, which then starts at 10, 70 or
        // 130.
        var group = Group<HorizontalGroup>(300, 100, 50, 100);
        group.Padding = Padding.All(10);
        group.Spacing = 10;
        group.ChildAlignment = alignment;
        Assert.Equal(expected, Spans(group.GameObject));
    }

    [Fact]
    public void AGroupMakesRoomForChildrenThatFitThemselves()
    {
        var outer = Group<HorizontalGroup>(500, 100, 50);
        outer.GameObject.AddComponent<SizeFitter>().Horizontal = SizeFit.Preferred;
        var inner = Child(outer.GameObject, 10);
        // This inner group must grow from 10 to its child's 120 before the outer one can add up 50
        // + 120 + 30 and shrink from 500 to 200.
        inner.AddComponent<HorizontalGroup>();
        inner.AddComponent<SizeFitter>().Horizontal = SizeFit.Preferred;
        Child(inner, 120);
        Child(outer.GameObject, 30);
        Assert.Equal("0+50 50+120 170+30", Spans(outer.GameObject));
        Assert.Equal(200, outer.GameObject.Rect.Size.X);
    }

    [Fact]
    public void RoomGoesToThoseWhoTakeIt()
    {
        var group = Group<HorizontalGroup>(300, 100, 0, 0);
        group.ControlChildWidth = true;
        var first = group.Transform.Children[0].GameObject.AddComponent<LayoutElement>();
        (first.MinWidth, first.PreferredWidth) = (20, 100);
        var second = group.Transform.Children[1].GameObject.AddComponent<LayoutElement>();
        (second.MinWidth, second.PreferredWidth, second.FlexibleWidth) = (60, 100, 1);
        Assert.Equal("0+100 100+200", Spans(group.GameObject));
        // Halfway between what they need and what they want.
        group.GameObject.Rect.SetWidth(140);
        // The minimum widths add up to 80 and the preferred ones to 200, so 140 gives 20 + 40 and
        // 60 + 20.
        Assert.Equal("0+60 60+80", Spans(group.GameObject));
        group.ForceExpandWidth = true;
        group.GameObject.Rect.SetWidth(300);
        Assert.Equal("0+150 150+150", Spans(group.GameObject));
    }

    [Fact]
    public void EveryChangeOfAChildIsSeen()
    {
        var group = Group<HorizontalGroup>(300, 100, 50, 50, 50).GameObject;
        Assert.Equal("0+50 50+50 100+50", Spans(group));
        group.Transform.Children[0].GameObject.SetActive(false);
        Assert.Equal("0+50 50+50", Spans(group));
        // An ignored child keeps the place it had, here 0, and still shows in Spans, while its
        // neighbour moves up to the same edge.
        group.Transform.Children[1].GameObject.AddComponent<LayoutElement>().IgnoreLayout = true;
        Assert.Equal("0+50 0+50", Spans(group));
        group.Transform.Children[2].GameObject.AddComponent<Image>().Rect.SetWidth(80);
        Child(group, 30);
        Assert.Equal("0+50 0+80 80+30", Spans(group));
        group.Transform.Children[3].SetAsFirstSibling();
        Assert.Equal("0+30 0+50 30+80", Spans(group));
    }

    sealed class Counted : HorizontalGroup
    {
        public int Passes;

        public override void SetLayoutHorizontal()
        {
            Passes++;
            base.SetLayoutHorizontal();
        }
    }

    [Fact]
    public void AFrameLaysOutOnceAndThenTellsWhoWantsToMoveSomethingBeforeDrawing()
    {
        var counted = Group<Counted>(400, 100, 50);
        var group = counted.GameObject;
        FrameLoop.Run(FrameLoop.Step);
        counted.Passes = 0;
        string seen = "";
        // Adding half the group's width of 400 counts from its left edge: the second child's
        // middle lies at 50 + 60 / 2 = 80.
        void Look() => seen = $"{group.Transform.Children[1].LocalPosition.X + 200:0} after {counted.Passes}";
        FrameLoop.AboutToDraw += Look;
        for (int width = 60; width <= 100; width += 20)
            Child(group, width);
        group.Rect.SetWidth(500);
        group.Rect.SetWidth(400);
        FrameLoop.Run(FrameLoop.Step);
        Assert.Equal("80 after 1", seen);
        // Nothing has changed since the last frame, so this one must not add a pass.
        FrameLoop.Run(FrameLoop.Step);
        FrameLoop.AboutToDraw -= Look;
        Assert.Equal(1, counted.Passes);
    }

    [Fact]
    public void GroupsWithinGroupsGrowFromTheInside()
    {
        var list = Group<VerticalGroup>(100, 0).GameObject;
        list.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
        list.GetComponent<VerticalGroup>()!.ControlChildHeight = true;
        for (int i = 0; i < 2; i++)
        {
            var inner = GameObject.WithRect("inner", list.Transform);
            inner.AddComponent<VerticalGroup>().Spacing = 5;
            Child(inner, 10, 20);
            Child(inner, 10, 20);
        }
        LayoutPass.Run();
        Assert.Equal(90, list.Rect.Size.Y);
        var last = (RectTransform)list.Transform.Children[1];
        Child(last.GameObject, 10, 30);
        LayoutPass.Run();
        // The inner group needs 20 + 5 + 20 + 5 + 30 = 80, and the list 45 + 80 = 125.
        Assert.Equal((125f, 80f), (list.Rect.Size.Y, last.Size.Y));
    }

    [Fact]
    public void GridsBreakAtTheirWidth()
    {
        // Three cells and two gaps take 230 of the 250 and a fourth cell would need 310, so the
        // last two children go to a second row.
        var group = Group<GridGroup>(250, 300, 1, 1, 1, 1, 1);
        (group.CellSize, group.Spacing) = (new(70, 40), new(10, 10));
        Assert.Equal("0+70 80+70 160+70 0+70 80+70", Spans(group.GameObject));
        Assert.Equal(150 - 50 - 20, group.Transform.Children[4].LocalPosition.Y);
    }

    [Theory]
    [InlineData(AspectFit.InsideParent, 100, 50)]
    [InlineData(AspectFit.AroundParent, 400, 200)]
    public void ShapesFitTheirParent(AspectFit mode, float width, float height)
    {
        var parent = GameObject.WithRect("parent", canvas.Transform);
        parent.Rect.SetSize(300, 200);
        var child = Child(parent, 10);
        child.AddComponent<AspectFitter>(f => (f.Mode, f.Ratio) = (mode, 2));
        LayoutPass.Run();
        // The fitter must follow a later change of the parent. At a ratio of 2, the parent's width
        // of 100 gives 100 by 50 inside, and its height of 200 gives 400 by 200 around.
        parent.Rect.SetSize(100, 200);
        LayoutPass.Run();
        Assert.Equal(new Vector2(width, height), child.Rect.Size);
    }
}
