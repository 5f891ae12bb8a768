/*
 * Shows a ranking that scrolls inside an inset, and a sideways row of sixteen hero cards inside
 * the page's own scrolling list. The sideways view is put together by hand from a mask, an input
 * catcher and a scroll rect.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ListsPage
{
    [Scene("gallery/lists"), Exhibit("Lists", "Scroll, fling, and pull past the ends", "Medal_1", Tone.Blue)]
    static void Show()
    {
        var page = new Page("Lists");
        SamplePlayer.Join();

        var ranks = page.Section("Ranks", 900, Tone.Purple);
        var bed = Build.Inset(ranks, 1340, 890).Fill();
        Ranks.Make(Build.Group(bed, "View").Fill(8, 8, 8, 8), 100, 1280);

        var cards = page.Section("Sideways", 470, Tone.Blue);
        var view = Build.Group(cards, "View").Fill();
        view.GameObject.AddComponent<InputCatcher>();
        view.GameObject.AddComponent<Mask>();
        var row = Build.Group(view, "Content");
        (row.AnchorMin, row.AnchorMax, row.Pivot) = (new(0, 0.5f), new(0, 0.5f), new(0, 0.5f));
        // The width of 100 gives way to the fitter's, which follows the cards; the left pivot
        // makes the row grow rightwards.
        row.SetSize(100, 460);
        var line = row.GameObject.AddComponent<HorizontalGroup>();
        (line.Spacing, line.Padding, line.ChildAlignment) = (36, new(20, 20, 0, 0), ChildAlignment.MiddleCenter);
        row.GameObject.AddComponent<SizeFitter>().Horizontal = SizeFit.Preferred;
        // Links to the page's scroll rect, since this one moves sideways alone.
        var scroll = view.GameObject.AddComponent<UIScrollRect>(s => s.parentScrollRect = page.List.Parent!.GetComponent<UIScrollRect>());
        (scroll.Content, scroll.Horizontal, scroll.Vertical) = (row, true, false);
        foreach (var hero in Roster.All.Take(16))
            hero.Card(row);
    }
}
