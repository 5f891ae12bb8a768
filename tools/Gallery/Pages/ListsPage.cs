using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ListsPage
{
    static readonly string[] names = ["Pip", "Ottoline", "Barnaby", "Wilhelmina", "Fitz", "Clementine", "Hugo", "Marigold", "Ludo", "Persimmon"];

    [Scene("gallery/lists"), Exhibit("Lists", "Scroll, fling, and pull past the ends", "Medal_1", Tone.Blue)]
    static void Show()
    {
        var page = new Page("Lists");

        var ranks = page.Section("Ranks", 900, Tone.Purple);
        var bed = Build.Inset(ranks, 1340, 890).Fill();
        var list = Build.List(Build.Group(bed, "View").Fill(8, 8, 8, 8), 0, 14, 1280);
        for (int i = 0; i < 100; i++)
            Rank(list, i);

        var cards = page.Section("Sideways", 470, Tone.Blue);
        var view = Build.Group(cards, "View").Fill();
        view.GameObject.AddComponent<InputCatcher>();
        view.GameObject.AddComponent<Mask>();
        var row = Build.Group(view, "Content");
        (row.AnchorMin, row.AnchorMax, row.Pivot) = (new(0, 0.5f), new(0, 0.5f), new(0, 0.5f));
        row.SetSize(100, 460);
        var line = row.GameObject.AddComponent<HorizontalGroup>();
        (line.Spacing, line.Padding, line.ChildAlignment) = (36, new(20, 20, 0, 0), ChildAlignment.MiddleCenter);
        row.GameObject.AddComponent<SizeFitter>().Horizontal = SizeFit.Preferred;
        var scroll = view.GameObject.AddComponent<ScrollRect>();
        (scroll.Content, scroll.Horizontal, scroll.Vertical) = (row, true, false);
        foreach (var hero in Roster.All.Take(16))
            hero.Show(Templates.Get("ui/kit/prefabs", "HeroCard")!.Copy(row).GetComponent<HeroCard>()!);
    }

    static void Rank(Component list, int index)
    {
        var row = Build.Picture(list, Look.Piece(index == 3 ? "Row_Gold" : "Row_Dark"), 1280, 132).Named("Rank");
        if (index < 3)
            Build.Picture(row, Look.Thing($"Medal_{index + 1}"), 112).At(0, 0.5f).Place(20, 0);
        else
            Build.Number(row, index + 1, 60, "{0}").At(0, 0.5f).Place(6, 0).Size(140, 80);
        var name = Build.Title(row, index == 3 ? "You" : names[index * 7 % names.Length], 56).At(0, 0.5f).Place(170, 0).Size(700, 70);
        name.Alignment = TextAlignment.MiddleLeft;
        Build.Picture(row, Look.Thing("Trophy"), 84).At(1, 0.5f).Place(-220, 0);
        Build.Number(row, 4210 - index * 37, 52).At(1, 0.5f).Place(-20, 0).Size(200, 70);
    }
}
