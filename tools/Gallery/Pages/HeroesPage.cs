/*
 * Shows the roster as a grid of cards under a row of element tabs. Choosing a tab runs Fill, which
 * throws the old shelf away and builds a new one, and the variable captured in Show remembers
 * which shelf to remove next. Pressing a card opens a dialog with that hero's figure, element,
 * stars and tier.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

static class HeroesPage
{
    [Scene("gallery/heroes"), Exhibit("Heroes", "All of them, by element and rarity", "Nav_Heroes", Tone.Gold)]
    static void Show()
    {
        var page = new Page("Heroes");
        SamplePlayer.Join();
        RectTransform? shelf = null;
        var tabs = Build.Tabs(page.List, 1440, index => shelf = Fill(page, shelf, index), "All", "Ember", "Leaf", "Tide", "Spark", "Moon");
        page.Arrive(tabs);
    }

    static RectTransform Fill(Page page, RectTransform? old, int element)
    {
        old?.GameObject.Destroy();
        // The height of 100 is a mere start; the fitter below grows the shelf to what its grid
        // needs.
        var shelf = Build.Group(page.List, "Shelf").SetSize(1440, 100);
        var grid = shelf.GameObject.AddComponent<GridGroup>();
        (grid.Columns, grid.CellSize, grid.Spacing, grid.Padding, grid.ChildAlignment) =
            (4, new(CardTemplates.Width, CardTemplates.Height), new(60, 56), new(0, 0, 20, 0), ChildAlignment.UpperCenter);
        shelf.GameObject.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
        int count = 0;
        foreach (var hero in Roster.All)
        {
            // Tab 0 is all heroes, so tab 2, Leaf, looks for Elements.At(1). The tab names must
            // keep the order of the elements.
            if (element > 0 && hero.Element != Elements.At(element - 1))
                continue;
            // Counts the cards shown, not the heroes passed over, so the arrivals follow one
            // another without gaps.
            hero.Card(shelf).OnPress(() => ShowOne(hero)).Arriving(count++, from: 0.6f);
        }
        return shelf;
    }

    static void ShowOne(Roster hero)
    {
        var room = Page.OpenDialog(hero.Name, 1500).Room;
        var light = Build.Picture(room, Look.Effect("Rays"), 1150).Place(0, 140);
        light.Color = Elements.ColorOf(hero.Element).WithAlpha(0.35f);
        light.GameObject.AddComponent<Turning>();
        var figure = Build.Picture(room, Look.Hero(hero.Art, "1"), 860).Place(0, 120);
        figure.Arriving(3, from: 0.3f);
        Build.Gem(room, hero.Element, 170).At(0, 1).Place(20, -20);
        // The tier counts from zero, so the lowest still gets one star.
        Build.Stars(room, (int)hero.Tier + 1, 110).At(0.5f, 0).Place(0, 150);
        var tier = Build.Title(room, hero.Tier.ToString(), 76).At(0.5f, 0).Place(0, 30);
        tier.Color = Look.Gold;
    }

    sealed class Turning : Component
    {
        /// <summary>
        /// Scaled by the frame's time, so the turning speed does not hang on the frame rate.
        /// </summary>
        protected override void OnUpdate() => Transform.LocalAngle += 14 * Time.Delta;
    }
}
