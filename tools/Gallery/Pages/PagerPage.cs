/*
 * Builds five long task lists side by side in a pager, with a numbered toggle for each in a band
 * at the bottom. Show makes the pager and its toggles first, then fills each page through AddRow
 * with the tone and picture that the table gives it. All 400 rows are built in that one call.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>As heavy as a lobby: five pages of some 4,000 objects in all, none of them recycled.</summary>
static class PagerPage
{
    const int Rows = 80;

    static readonly (Tone Tone, string Thing)[] pages =
        [(Tone.Gold, "Trophy"), (Tone.Blue, "Medal_2"), (Tone.Purple, "Medal_1"), (Tone.Green, "Trophy"), (Tone.Red, "Medal_3")];

    [Scene("gallery/pager"), Exhibit("Pager", "Swipe sideways, scroll up and down", "Medal_2", Tone.Green)]
    static void Show()
    {
        var canvas = GameObject.WithRect("Page").AddComponent<Canvas>();
        Page.AddInput();
        Build.Ground(canvas);
        var pager = Build.Pager(canvas, pages.Length, defaultPage: 2).Fill(0, 220, 0, 190);
        Build.TitleBar(canvas, "Pager", Page.Leave);
        var band = Build.Band(canvas, 220, isTop: false);
        var group = band.GameObject.AddComponent<UIToggleGroup>();
        // Five toggles stand at -580, -290, 0, 290 and 580. The 2 is the middle index, so another
        // number of pages needs another centre.
        pager.pageToggles = [.. pages.Select((_, i) => Build.Choice(band, $"{i + 1}", group, width: 260).Place((i - 2) * 290, -6))];
        for (int i = 0; i < pages.Length; i++)
        {
            var list = Build.List(pager.pageWidgets[i], 0, Sizes.Gap);
            // Links the list to the pager's scroll rect, so that a sideways swipe begun on a list
            // can still turn the page.
            list.Parent!.GetComponent<UIScrollRect>()!.parentScrollRect = pager.scrollRect;
            for (int row = 0; row < Rows; row++)
                AddRow(list, pages[i].Tone, pages[i].Thing, row);
        }
    }

    static void AddRow(Component list, Tone tone, string thing, int index)
    {
        var plate = Build.Panel(list, Tone.Dark, Sizes.Column, 240);
        Build.Picture(Build.Inset(plate, 180, 180).Place(-590, 4), Look.Thing(thing), 140);
        Build.Title(plate, $"Task {index + 1}", 60).At(0, 0.5f).Place(260, 52);
        // Steps of 7 modulo 20 give 0, 7, 14, 1, 8: twenty rows show each value from 0 to 19 once,
        // and no meter is full.
        Build.Meter(plate, "Green", index * 7 % 20, 20, 680).At(0, 0.5f).Place(260, -40);
        Build.Button(plate, tone, "Go", width: 340).At(1, 0.5f).Place(-44, 4);
    }
}
