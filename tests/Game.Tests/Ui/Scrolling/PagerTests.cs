/*
 * Drives a pager of five pages with drags, code, indicators and an automatic carousel, and checks
 * that it comes to rest on one whole page. The constructor builds the pager as a template, copies
 * it into Frame and starts to record page events in heard only after the pager has run for a
 * while. Most tests act on the pager and then call AssertRestsOn, which lets a second pass before
 * it looks. That second counts wherever a test measures time.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Scrolling;

/// <summary>Five pages, the middle one shown, each with a list of its own.</summary>
[Collection(SharedState.Name)]
public sealed class PagerTests : ScrollingStage
{
    readonly UIScrollPage pager;
    readonly UIScrollRect list;
    readonly List<string> heard = [];

    public PagerTests()
    {
        var made = Templates.Build(static () =>
        {
            var top = GameObject.WithRect("top").Rect.Fill();
            var pager = Build.Pager(top, 5, defaultPage: 2);
            pager.pageTogglesRect = Build.Group(top).Place(0, 900);
            pager.pageTogglePrefab = Templates.Build(static () => GameObject.WithRect("dot")).AddComponent<UIToggle>();
            // The 5,000 high group gives each list something to scroll, and parentScrollRect ties
            // the list to the pager for drags that go sideways. The two Parent steps climb from
            // the group over the content to the scroll rect.
            foreach (var page in pager.pageWidgets)
                Build.Group(Build.List(page, 0)).SetSize(100, 5000).Parent!.Parent!.GetComponent<UIScrollRect>()!.parentScrollRect = pager.scrollRect;
            return top.GameObject;
        }).Copy(Frame);
        pager = made.GetComponentInChildren<UIScrollPage>()!;
        list = pager.pageWidgets[2].GameObject.GetComponentInChildren<UIScrollRect>()!;
        FrameLoop.Run(0.2);
        pager.onPageChangeStart.Add((from, to) => heard.Add($"start {from}>{to}"));
        pager.onPageChangeEnd.Add((from, to) => heard.Add($"end {from}>{to}"));
    }

    /// <summary>
    /// At rest, index, active page and lit indicator agree, and the page stands in the middle, at
    /// world x 0.
    /// </summary>
    void AssertRestsOn(int page)
    {
        FrameLoop.Run(1);
        Assert.Equal((page, false, false), (pager.PageIndex, pager.IsScrolling, pager.IsDragging));
        Assert.Same(pager.pageWidgets[page], Assert.Single(pager.pageWidgets, p => p.GameObject.IsActive));
        Assert.Same(pager.pageToggles[page], Assert.Single(pager.pageToggles, t => t.isOn));
        Assert.Equal(0, pager.pageWidgets[page].GameObject.Rect.WorldRect.Center.X, 0.1f);
    }

    /// <summary>
    /// Pages are 1,000 wide. In one second 250 is too short to turn and 480 is enough, while 350
    /// does it in a tenth of a second. The last case runs more upwards than sideways, so the list
    /// takes it and the page stays.
    /// </summary>
    [Theory]
    [InlineData(-250, 20, 1, 2, false)]
    [InlineData(-480, 20, 1, 3, false)]
    [InlineData(-350, 20, 0.1, 3, false)]
    [InlineData(350, 20, 0.1, 1, false)]
    [InlineData(-400, 480, 0.1, 2, true)]
    public void A_drag_turns_the_page_or_moves_its_list_never_both(float x, float y, double seconds, int page, bool movesList)
    {
        Drag(x, y, seconds);
        Assert.Equal(movesList, list.Content!.AnchoredPosition.Y > 0);
        AssertRestsOn(page);
        Assert.Equal(page == 2 ? [] : [$"start 2>{page}", $"end 2>{page}"], heard);
    }

    /// <param name="snapTime">The page goes when the drag begins, or already under the resting finger.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(0.001f)]
    public void A_swipe_that_lands_on_the_page_that_is_leaving_turns_the_next(float snapTime)
    {
        pager.ScrollTo(3, snapTime);
        // The finger lands on page 2's list, but the swipe counts from page 3, the target. Drag
        // rests for its first 0.02 seconds, in which the 0.001 snap is already over.
        Drag(-450, 0, 0.2);
        AssertRestsOn(4);
        Assert.False(list.isDragging);
    }

    [Fact]
    public void A_page_that_code_sets_in_the_middle_of_a_swipe_is_the_one_that_stays()
    {
        Drag(-450, 0, 0.1, release: false);
        pager.SetPage(0);
        // The release comes after SetPage and must not turn the page by the swipe's own distance.
        RawInput.Report(PointerButton.Left, false);
        AssertRestsOn(0);
    }

    [Fact]
    public void Code_and_indicators_lead_to_a_page_which_stays_when_the_view_changes()
    {
        pager.SetPage(0);
        AssertRestsOn(0);
        pager.pageToggles[4].isOn = true;
        // On the way from 0 to 4 the pages between are shown too.
        Assert.All(pager.pageWidgets, page => Assert.True(page.IsDisplayed()));
        AssertRestsOn(4);
        // There is no page after 4, so this swipe springs back and adds nothing to heard.
        Drag(-450, 0, 0.1);
        AssertRestsOn(4);
        Frame.SetWidth(1400);
        AssertRestsOn(4);
        // SetPage reports a start without an end; the indicator reports both.
        Assert.Equal(["start 2>0", "start 0>4", "end 0>4"], heard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_drag_that_a_hold_or_a_vanished_list_cuts_short_leaves_no_page_half_turned(bool isHold)
    {
        Drag(-200, 0, release: false);
        if (isHold)
            UIHoldable.StartHold(null);
        else
            list.GameObject.SetActive(false);
        // A further move of the finger, still down, must not take the broken drag up again.
        RawInput.ReportMove(Stage.WorldToScreen(new(-210, 0)));
        AssertRestsOn(2);
    }

    [Fact]
    public void A_carousel_goes_round_and_waits_after_a_drag()
    {
        pager.SetPage(4);
        pager.GameObject.AddComponent<UIScrollPageAuto>();
        FrameLoop.Run(9.5);
        AssertRestsOn(0);
        Drag(-450, 0, 0.1);
        FrameLoop.Run(9.5);
        // By now 10.5 seconds have passed since the drag without a turn, though the same time was
        // enough for the turn from 4 to 0 before it.
        AssertRestsOn(1);
        FrameLoop.Run(2);
        AssertRestsOn(2);
    }
}
