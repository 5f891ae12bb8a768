/*
 * Shows three kinds of scrolling: a pager that turns by itself, an endless loop of a hundred
 * pages, and a list whose tapped row moves to the middle. Carousel fills a real page for each of
 * the things and ties toggles and a timed bar to the pager. Loop is instead the data source of a
 * recycling list, which asks it for the number, the width and the content of its pages.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>The small pagers that stand inside a page, and a list that brings a row into sight.</summary>
static class CarouselsPage
{
    const float Height = 420, Inset = 9;

    static readonly string[] things = ["Gift", "Gems", "Trophy", "Soup"];

    [Scene("gallery/carousels"), Exhibit("Carousels", "A carousel, a loop, rows that come into sight", "Quest", Tone.Gold)]
    static void Show()
    {
        var list = Page.Sewn("Carousels");
        Build.Header(list, "Turns by itself");
        Carousel(Build.Patch(list, Tone.Purple, Sizes.Column, Height));
        Build.Header(list, "A hundred pages in a loop");
        Loop.Make(Build.Patch(list, Tone.Blue, Sizes.Column, Height));
        Build.Header(list, "A tapped row comes to the middle");
        var rows = Build.List(Build.Group(Build.Hollow(list, Sizes.Column, 760)).Fill(Inset, Inset, Inset, Inset), 0, Sizes.DenseGap);
        for (int i = 1; i <= 12; i++)
        {
            var row = Build.Row(rows, Tone.Dark, width: Sizes.DialogWidth);
            Build.Title(row, $"Row {i}", Letters.Label).Left(Sizes.RowPadding);
            row.Pressable().GameObject.AddComponent<UIScrollRectEnsureVisible>().tryScrollToCenter = true;
        }
    }

    static void Carousel(Component plate)
    {
        var pager = Build.Pager(plate, things.Length).Fill(Inset, 0, Inset, 0);
        foreach (var (i, thing) in things.Index())
            Build.Icon(pager.pageWidgets[i], Look.Thing(thing), 220).Place(0, 40);
        var group = plate.GameObject.AddComponent<UIToggleGroup>();
        // One toggle for each page, in page order and in one group; they are in place before
        // InitUI runs.
        pager.pageToggles = [.. things.Select((_, i) =>
            Build.Choice(plate, $"{i + 1}", group).Scaled(0.6f).FromBottom(84, Placing.Spread(i, things.Length, 96)))];
        pager.InitUI();
        var bar = Build.Bar(plate, "Gold", 240, 32).Pin(1, 0, -180, 84);
        pager.GameObject.AddComponent<UIScrollPageAuto>(auto => (auto.stayTime, auto.progressBar) = (3, bar));
    }

    sealed class Loop : Component, IScrollerDataSource
    {
        RecyclingScroller scroller = null!;
        ScrollerCellView template = null!;

        public static void Make(Component plate)
        {
            var scroller = Build.RecyclingList(plate, 0, 0, isVertical: false).Fill(Inset, 0, Inset, 0);
            // Root climbs from the headline to the top of what was built, so that the whole leaf
            // becomes the template.
            var leaf = Templates.Build(static () => Build.Headline(GameObject.WithRect("Leaf").Rect, "", Letters.Display).Transform.Root.GameObject);
            scroller.loop = true;
            var template = leaf.AddComponent<ScrollerCellView>();
            // Both fields are null until this callback sets them, and the answers to the list
            // depend on them.
            scroller.dataSource = plate.GameObject.AddComponent<Loop>(loop => (loop.scroller, loop.template) = (scroller, template));
            var back = Build.SignButton(plate, Tone.Gold, "Arrow_Left").FromLeft(120);
            var on = Build.SignButton(plate, Tone.Gold, "Arrow_Right").FromRight(120);
            scroller.GameObject.AddComponent<UIEnhancedScrollPage>(pager => (pager.scroller, pager.previousButton, pager.nextButton) = (scroller, back, on));
        }

        public int GetNumberOfCells() => 100;

        /// <summary>
        /// As long as the visible part, so that one page fills it.
        /// </summary>
        public float GetCellViewSize(int dataIndex) => scroller.viewportSize;

        /// <summary>
        /// Views are reused, so the number is written anew on each call. It follows dataIndex, 0 to
        /// 99 shown as 1 to 100, so a page that comes round again in the loop reads the same.
        /// </summary>
        public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
        {
            var leaf = scroller.GetCellView(template);
            leaf.GameObject.GetComponentInChildren<Label>()!.Text = $"{dataIndex + 1}";
            return leaf;
        }
    }
}
