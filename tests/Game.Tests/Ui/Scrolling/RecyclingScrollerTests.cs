/*
 * Checks the list that reuses its cell views, and with it cells used as pages, loaders that report
 * visibility, and a diagonal layout group. Most tests fill a scroller through Rows, move it by
 * code or by Drag, and compare world positions from PlaceOf with places worked out by hand. The
 * view is 1,000 high and centred on the origin, so its top is at 500 and its bottom at -500.
 * Scrolling on raises the cells, which is why positions are added to a cell's height.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Scrolling;

[Collection(SharedState.Name)]
public sealed class RecyclingScrollerTests : ScrollingStage
{
    /// <summary>
    /// Works only for a cell that has a view at the moment; for one out of sight there may be none,
    /// and the call fails.
    /// </summary>
    static Rect PlaceOf(RecyclingScroller scroller, int dataIndex) => scroller.GetCellViewAtDataIndex(dataIndex)!.GameObject.Rect.WorldRect;

    [Fact]
    public void Wherever_it_stands_the_cells_in_sight_exist_in_their_places_and_few_others()
    {
        // The fixed seed makes each run repeat the same sizes and moves.
        var random = new Random(3);
        var scroller = Build.RecyclingList(Frame, spacing: 10, padding: 20);
        // Every seventh row has size 0, for which Rows hands out no view at all.
        var sizes = Rows.Show(scroller, Enumerable.Range(0, 1000).Select(i => i % 7 == 3 ? 0f : random.Next(80, 300))).Sizes;
        int inSight = scroller.activeCellViews.Count();
        // Keeps a count from the events alone, to be compared with the children that are really
        // active.
        scroller.onCellViewVisibilityChanged.Add(cell => inSight += cell.active ? 1 : -1);
        for (int turn = 0; turn < 200; turn++)
        {
            // Every twentieth turn leaps far enough to replace all cells at once; the others move
            // by less than half a view and replace cells at the edges.
            scroller.scrollPosition += turn % 20 == 0 ? random.Next(-30_000, 60_000) : random.Next(-400, 400);
            // At position 0 the first cell's top is at 500 - 20 = 480. With a size of 100 it
            // reaches down to 380, and the next starts at 370. An empty row still takes its
            // spacing of 10.
            float top = 500 + scroller.scrollPosition - 20;
            for (int i = 0; i < sizes.Count; top -= sizes[i++] + 10)
                if (sizes[i] > 0 && top > -500 && top - sizes[i] < 500)
                    Assert.Equal(new Rect(-50, top - sizes[i], 100, sizes[i]), PlaceOf(scroller, i));
            Assert.Equal(inSight, scroller.scrollRect.Content!.Children.Count(c => c.GameObject.IsActive));
        }
        // A thousand rows are served by a handful of views, the inactive ones included.
        Assert.InRange(scroller.scrollRect.Content!.Children.Count, 4, 16);
    }

    sealed class Failing(Rows rows) : IScrollerDataSource
    {
        public int GetNumberOfCells() => rows.GetNumberOfCells();

        public float GetCellViewSize(int dataIndex) => rows.GetCellViewSize(dataIndex);

        /// <summary>
        /// The row is fetched before the index is tested, so the scroller has already given out a
        /// view when row 2 throws.
        /// </summary>
        public ScrollerCellView? GetCellView(int dataIndex, int cellIndex) =>
            rows.GetCellView(dataIndex, cellIndex) is var view && dataIndex != 2 ? view : throw new InvalidOperationException("No such player");
    }

    [Fact]
    public void A_row_that_fails_while_it_is_filled_leaves_no_view_behind()
    {
        var scroller = Build.RecyclingList(Frame, 0, 0);
        scroller.dataSource = new Failing(new Rows(scroller, Enumerable.Repeat(200f, 20)));
        scroller.ReloadData();
        // Five rows of 200 fill the view and row 2 fails, so four remain. The exception must not
        // leave ReloadData either.
        Assert.Equal(4, scroller.scrollRect.Content!.Children.Count(c => c.GameObject.IsActive));
    }

    [Fact]
    public void Jumps_bring_a_cell_where_it_is_wanted_as_far_as_the_list_goes()
    {
        var scroller = Build.RecyclingList(Frame, 0, 0);
        Rows.Show(scroller, Enumerable.Repeat(200f, 100));
        int done = 0;
        // The middle of cell 50 goes to three quarters of the view: 500 - 750 = -250. The cell
        // then spans -150 to -350 and cell 51 spans -350 to -550, cut by the lower edge.
        scroller.JumpToDataIndex(50, 0.75f, 0.5f, tweenTime: 0.3f, jumpComplete: () => done++);
        FrameLoop.Run(0.1);
        Assert.Equal((0, true), (done, scroller.isTweening));
        FrameLoop.Run(0.5);
        Assert.Equal((1, -250, true, false), (done, PlaceOf(scroller, 50).Center.Y, scroller.IsPartlyVisible(51), scroller.IsFullyVisible(51)));
        // Cell 49 is wholly in sight already, so nothing moves.
        scroller.MakeVisible(49);
        Assert.Equal(-250, PlaceOf(scroller, 50).Center.Y);
        scroller.MakeVisible(51);
        // The list moves just the 50 units that cell 51 lacked, until its lower edge meets the
        // view's.
        Assert.Equal(-500, PlaceOf(scroller, 51).Y);
        scroller.JumpToDataIndex(99);
        // The content is 20,000 long, so the position stops at 19,000. Cell 99 cannot reach the
        // top, and 19,000 / 200 = 95 is the first one shown.
        Assert.Equal((1, 95, 99), (scroller.scrollPositionFactor, scroller.startDataIndex, scroller.endDataIndex));
    }

    [Fact]
    public void A_reload_or_a_cell_that_grows_leaves_the_list_under_the_finger()
    {
        var scroller = Build.RecyclingList(Frame, 0, 0);
        var rows = Rows.Show(scroller, Enumerable.Repeat(200f, 100));
        Drag(0, 350, release: false);
        float before = PlaceOf(scroller, 3).Y;
        // The rows that go lie far below, so the ones under the finger keep their indexes.
        rows.Sizes.RemoveRange(50, 50);
        scroller.ReloadDataKeepingPosition();
        var above = scroller.GetCellViewAtDataIndex(1)!;
        // Cell 1 lies across the top edge. Its 300 extra units have to go upwards, or the cells
        // under the finger would jump.
        above.onSizeChanged!(above, 500);
        RawInput.ReportMove(Stage.WorldToScreen(new(0, 360)));
        FrameLoop.Run(FrameLoop.Step);
        // Only the finger's last 10 units may show.
        Assert.Equal(before + 10, PlaceOf(scroller, 3).Y, 0.5f);
        Assert.Equal(50 * 200 + 300, scroller.contentSize);
    }

    [Fact]
    public void A_cell_that_is_being_read_stays_in_its_place_when_cells_before_it_go()
    {
        var scroller = Build.RecyclingList(Frame, 0, 0);
        var rows = Rows.Show(scroller, Enumerable.Range(0, 100).Select(row => 100f + row));
        scroller.JumpToDataIndex(50);
        float before = PlaceOf(scroller, 52).Y;
        rows.Sizes.RemoveRange(0, 2);
        // The pair names the cell to hold still by its old and its new index. Two rows of 100 and
        // 101 went before it, so the position has to drop by 201.
        scroller.ReloadDataKeepingPosition((52, 50));
        Assert.Equal(before, PlaceOf(scroller, 50).Y, 0.5f);
    }

    [Fact]
    public void A_chat_rests_at_the_bottom_short_or_long()
    {
        var scroller = Build.RecyclingList(Frame, 0, 0);
        scroller.restsAtEnd = true;
        var rows = Rows.Show(scroller, [100, 100]);
        FrameLoop.Run(0.5);
        // Two cells of 100 do not fill the view, yet they lie at its bottom and not at its top.
        Assert.Equal(-500, PlaceOf(scroller, 1).Y);
        rows.Sizes.AddRange(Enumerable.Repeat(100f, 30));
        scroller.ReloadData(1);
        Frame.SetHeight(600);
        // Frame shrinks around its middle, so its lower edge is now at -300 and the last cell must
        // follow it.
        Assert.Equal(-300, PlaceOf(scroller, 31).Y);
    }

    [Fact]
    public void A_loop_has_no_end_and_snaps_to_a_cell()
    {
        var scroller = Build.RecyclingList(Frame, 0, 0, isVertical: false);
        (scroller.loop, scroller.snapping) = (true, true);
        // Two cells cover 600 of the 1,000 wide view, so the loop has to show each of them more
        // than once.
        Rows.Show(scroller, [300, 300]);
        for (int i = 0; i < 6; i++)
            Drag(730, 0, 0.2);
        FrameLoop.Run(3);
        // One cell is centred on 0. Those at 600 still count, since they begin at 450, inside the
        // edge at 500.
        Assert.Equal([-600, -300, 0, 300, 600], scroller.activeCellViews.Select(c => MathF.Round(c.Transform.Position.X)));
        // Neighbours differ also where the end of the data meets its start.
        Assert.All(scroller.activeCellViews.Zip(scroller.activeCellViews.Skip(1)), pair => Assert.NotEqual(pair.First.dataIndex, pair.Second.dataIndex));
    }

    [Fact]
    public void Scrolling_allocates_nothing_and_unloading_leaves_nothing_in_sight()
    {
        var scroller = Build.RecyclingList(Frame, 0, 0);
        Rows.Show(scroller, Enumerable.Repeat(170f, 1000));
        long before = 0;
        for (int i = 0; i < 200; i++)
        {
            // The first hundred turns create views and fill caches; the measurement starts after
            // them. The hundred that follow cover 7,000 units, so about forty rows of 170 go by.
            before = i == 100 ? GC.GetAllocatedBytesForCurrentThread() : before;
            scroller.scrollPosition += 70;
            FrameLoop.Run(FrameLoop.Step);
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        scroller.Unload();
        FrameLoop.Run(0.1);
        Assert.DoesNotContain(scroller.scrollRect.Content!.Children, c => c.GameObject.IsActive);
    }

    /// <summary>
    /// Starting on page 0, a drag of 200 is too short and one of 400 turns a single page, slow or
    /// fast. Dragging back leads nowhere without a loop, and to page 3 with one.
    /// </summary>
    [Theory]
    [InlineData(false, -200, 1, 0)]
    [InlineData(false, -400, 1, 1)]
    [InlineData(false, -400, 0.1, 1)]
    [InlineData(false, 600, 0.1, 0)]
    [InlineData(true, 600, 0.1, 3)]
    public void Cells_as_pages_are_turned_one_at_a_time(bool loop, float way, double seconds, int page)
    {
        var scroller = Build.RecyclingList(Frame, 0, 0, isVertical: false);
        scroller.loop = loop;
        Rows.Show(scroller, Enumerable.Repeat(1000f, 4));
        var pager = scroller.GameObject.AddComponent<UIEnhancedScrollPage>(p => p.scroller = scroller);
        FrameLoop.Run(0.1);
        Drag(way, 0, seconds);
        FrameLoop.Run(1.5);
        Assert.Equal((page, false), (pager.GetCurrentPage(), pager.isScrolling));
        Assert.Equal(0, PlaceOf(scroller, page).Center.X, 0.1f);
    }

    [Fact]
    public void An_element_is_brought_into_sight_and_its_loader_hears_of_it()
    {
        var list = Build.List(Frame, 0, 0, 1000);
        var last = Enumerable.Range(0, 20).Select(_ => Build.Group(list).SetSize(100, 200)).ToArray()[15].GameObject;
        FrameLoop.Run(0.1);
        var heard = new List<bool>();
        last.AddComponent<UIScrollRectLoader>(l => l.onVisibilityChanged.Add(heard.Add));
        last.AddComponent<UIScrollRectEnsureVisible>().Activate();
        FrameLoop.Run(2);
        // The row comes in just far enough for its lower edge to reach the view's.
        Assert.Equal(-500, last.Rect.WorldRect.Y, 4f);
        // The loader first reports that the row is out of sight, then that it has come in.
        Assert.Equal([false, true], heard);
    }

    [Fact]
    public void A_row_hears_that_it_is_in_sight_when_the_view_grows_or_the_rows_before_it_go()
    {
        var list = Build.List(Frame, 0, 0);
        var rows = Enumerable.Range(0, 20).Select(_ => Build.Group(list).SetSize(100, 200).GameObject.AddComponent<UIScrollRectLoader>()).ToArray();
        Assert.Equal(5, InSight());
        Frame.SetSize(1000, 1400);
        Assert.Equal(7, InSight());
        // The rows below move up, so the eighth takes the place of the first and the number stays.
        rows[0].GameObject.SetActive(false);
        Assert.Equal(7, InSight());

        // Runs frames first, so that layout and loaders catch up, and leaves out rows that are
        // switched off whatever their isVisible says.
        int InSight()
        {
            FrameLoop.Run(0.1);
            return rows.Count(row => row.GameObject.IsActive && row.isVisible);
        }
    }

    /// <summary>
    /// The step is (width - 100) / 2 for three children of 100: 100 at width 300, 25 at 150, and 0
    /// at 80, where it would be negative. The given spacing of 50 does not limit it; its sign sets
    /// the direction.
    /// </summary>
    [Theory]
    [InlineData(300, 50, 0, 100, 200)]
    [InlineData(150, 50, 0, 25, 50)]
    [InlineData(80, 50, 0, 0, 0)]
    [InlineData(300, -50, 200, 100, 0)]
    public void A_diagonal_group_spreads_its_children_over_its_width(float width, float step, params int[] lefts)
    {
        var group = Build.Group(Frame).SetSize(width, 100).GameObject.AddComponent<DiagonalLayoutGroup>(g => g.spacing = new(step, 30));
        var children = lefts.Select(_ => Build.Group(group).GameObject.AddComponent<LayoutElement>(static e => e.PreferredWidth = 100)).ToArray();
        LayoutPass.Run();
        // The group is centred on 0, so half its width turns world positions into distances from
        // its left edge.
        Assert.Equal(lefts, children.Select(c => (int)(c.GameObject.Rect.WorldRect.X + width / 2)));
    }
}
