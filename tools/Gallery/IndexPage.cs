/*
 * Builds the gallery's start page: a large plate for the battle and a grid of two columns with an
 * entry for each other listed scene. Battle and Entry both build on Door, which makes a plate that
 * loads its scene when pressed. PlaceKeeper stores the scroll position in a static field when the
 * page goes and restores it when the page is built again.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Where the gallery begins: the battle on top, below it everything that it is made of.</summary>
static class IndexPage
{
    const float Gap = 36, Width = 1440;

    /// <summary>
    /// Static, so that it outlives the page; it stays 1 until a page has been left.
    /// </summary>
    static float place = 1;

    [Scene("gallery")]
    static void Show()
    {
        var page = new Page("Gallery", hasWayBack: false);
        page.Arrive(Battle(page.List));
        var grid = Build.Group(page.List, "Grid").SetSize(Width, 100);
        var group = grid.GameObject.AddComponent<GridGroup>();
        (group.Columns, group.CellSize, group.Spacing) = (2, new((Width - Gap) / 2, 270), new(Gap, Gap));
        // The height of 100 above is only a start; the fitter sets it from the rows.
        grid.GameObject.AddComponent<SizeFitter>().Vertical = SizeFit.Preferred;
        foreach (var (scene, exhibit) in ExhibitAttribute.All)
            if (scene != "gallery/battle")
                page.Arrive(Entry(grid, scene, exhibit));
        // Its OnStart measures the list, so the entries have to be in place by then.
        page.Canvas.GameObject.AddComponent<PlaceKeeper>();
    }

    /// <summary>Comes back to where somebody left the list.</summary>
    sealed class PlaceKeeper : Component
    {
        ScrollRect? list;

        protected override void OnStart()
        {
            list = GameObject.GetComponentInChildren<ScrollRect>();
            // The position is relative to the height of the content, so the layout must be done
            // before it is set.
            LayoutPass.Run();
            list!.VerticalPosition = place;
        }

        /// <summary>
        /// If the page goes before OnStart has run, there is no list yet and the place falls back
        /// to 1.
        /// </summary>
        protected override void OnDisabled() => place = list?.VerticalPosition ?? 1;
    }

    static Component Battle(Component list)
    {
        var plate = Door(list, Tone.Gold, Width, 560, "gallery/battle");
        var window = Build.Group(plate, "Window").Fill(16, 18, 16, 16);
        // The picture below is 1440 * 9 / 16 = 810 high in a plate of 560, and the mask cuts off
        // what hangs over.
        window.GameObject.AddComponent<Mask>().CornerRadius = 46;
        Build.Picture(window, Look.Arena("kitchens", "Preview"), Width, Width * 9 / 16);
        Build.Picture(window, Look.Piece("Shade_Down")).Wide(0, 300);
        // Each x is measured from the middle of the window's lower edge, so negative ones stand to
        // the left.
        foreach (var (art, x, size) in ((string, float, float)[])[("Hero_Maximus", -470, 400),
            ("Hero_Lilith", -170, 340), ("Hero_Triton", 160, 340), ("Hero_Pele", 470, 390)])
            Build.Picture(window, Look.Hero(art, "Figure"), size).At(0.5f, 0).Place(x, 96);
        Build.Headline(plate, "The battle", 110).At(0.5f, 0).Place(0, 34);
        return plate;
    }

    static Component Entry(Component grid, string scene, ExhibitAttribute exhibit)
    {
        // The texts start at 226 to clear the picture, which takes 30 to 206.
        var plate = Door(grid, exhibit.Tone, 700, 270, scene);
        Build.Picture(plate, Look.Thing(exhibit.Picture), 176).At(0, 0.5f).Place(30, 0);
        var title = Build.Title(plate, exhibit.Title, 64).Fill(226, 132, 30, 40);
        var text = Build.Body(plate, exhibit.Text, 440, 38).Fill(226, 26, 30, 136);
        (title.Alignment, text.Alignment, text.Color) = (TextAlignment.MiddleLeft, TextAlignment.UpperLeft, Color.White.WithAlpha(0.9f));
        (title.MinFontSize, text.MinFontSize) = (30, 24);
        return plate;
    }

    static Plate Door(Component parent, Tone tone, float width, float height, string scene)
    {
        // The scene's name serves both as the plate's name and as what a press loads.
        var plate = Build.Panel(parent, tone, width, height).Named(scene).OnPress(() => Scenes.Load(scene));
        plate.GetComponent<PressMotion>()!.Sunk = 0.97f;
        return plate;
    }
}
