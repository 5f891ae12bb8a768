/*
 * Paints the game's name and four loading pictures, each showing five heroes in one of the arenas.
 * Fill first runs the arenas' own recipes into private bundles, side by side, then turns each
 * result into one flat picture through Meeting. Meeting stacks the arena's layers, a glow, the
 * heroes from back to front and two bands of dusk. The arena images are only needed until their
 * picture is drawn and are disposed straight after it.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>What the player sees first: the game's name, and friends in the places where they will meet.</summary>
static class Titles
{
    /// <summary>
    /// X and Foot are the middle and the lower edge of a hero in place units. Friends is also the
    /// painting order, and its last entry is treated as the one in front.
    /// </summary>
    sealed record Group(string Name, Recipe Place, uint Shade, (string Hero, float X, float Foot, float Height)[] Friends);

    static readonly Group[] groups =
    [
        new("Loading_1", Field.Recipe, 0x0E3B33, [("Paladin", 490, 1350, 600), ("Zion", 950, 1350, 600),
            ("EarthShaker", 330, 1740, 600), ("FrostGuard", 1120, 1740, 600), ("Vaella", 720, 1850, 740)]),
        new("Loading_2", Harbour.Recipe, 0x0C1E3C, [("CaptainRazor", 480, 1350, 600), ("Triton", 980, 1350, 600),
            ("Selina", 320, 1740, 600), ("Coral", 1120, 1740, 600), ("DoctorBella", 720, 1850, 720)]),
        new("Loading_3", Kitchens.Recipe, 0x2A0A18, [("LeeJun", 490, 1350, 600), ("Esperanza", 960, 1350, 600),
            ("BrotherStein", 330, 1740, 600), ("Waruk", 1110, 1740, 600), ("VanHelsing", 720, 1850, 740)]),
        new("Loading_4", OldBowl.Recipes[0], 0x1E1230,
            [("Lilith", 480, 1350, 600), ("Medusa", 970, 1350, 600), ("Maximus", 320, 1740, 600), ("Nether", 1120, 1740, 600), ("Succubus", 720, 1850, 720)]),
    ];

    public static Recipe Recipe => new("ui/loading/textures.hd", Fill) { Uses = "Cast" };

    static void Fill(Bundle bundle)
    {
        bundle.Picture("Logo", 1100, 440, Logo);
        // The recipes run at the same time, so each gets a bundle of its own, and static state
        // they share must only be read. AsOrdered keeps the results in the order of groups, on
        // which the Zip below relies, and ToList waits for the last one.
        var places = groups.AsParallel().AsOrdered().Select(group =>
        {
            var place = new Bundle();
            group.Place.Fill(place);
            return place;
        }).ToList();
        foreach (var (group, place) in groups.Zip(places))
        {
            // At .75 detail the 1472 by 2356 strip becomes 1104 by 1767 pixels. The drawing must
            // be finished when this call returns, because the next line disposes the images it
            // reads.
            bundle.Layer(group.Name, Scenery.Part(0, Scenery.Height), canvas => Meeting(canvas, place, group), 88, .75f);
            place.Alone.ForEach(layer => layer.Image.Dispose());
        }
    }

    static void Meeting(SKCanvas canvas, Bundle place, Group group)
    {
        // Preview is a small copy of the whole place and would be pasted over it; Near would fill
        // the foreground where the heroes stand. Near_Top stays.
        Scenery.Compose(canvas, place.Alone.Where(layer => layer.Name != "Preview" && layer.Name != "Near"));
        var shade = Paint.Rgb(group.Shade);
        using (var middle = Shapes.Oval(720, 1300, 620, 640))
            canvas.Fill(middle, Paint.Round(720, 1240, 640, Paint.Rgb(0xFFF6D8, 130), Paint.Rgb(0xFFF6D8, 50), Paint.Rgb(0xFFF6D8, 0)));
        foreach (var (id, x, foot, height) in group.Friends)
        {
            // Busts end in a straight line, which must lie in the dark.
            if (id == group.Friends[^1].Hero)
                Dusk(1500, 1730);
            // An id that no hero has makes First throw and stops the build. Ids must also be
            // unique within a group, since the check above finds the front hero by id.
            var hero = Hero.All.First(h => h.Id == id);
            using (var shadow = Shapes.Oval(x, foot, height * .38f, height * .06f))
                canvas.Soft(shadow, shade.Fade(.7f), 22);
            hero.Draw(canvas, SKRect.Create(x - height * .46f, foot - height, height * .92f, height));
        }
        // The front hero ends at 1850, so this second dusk reaches its full shade at 1845, just
        // above that line.
        Dusk(1600, 1845);

        void Dusk(float from, float to)
        {
            using var ground = Shapes.Box(-20, from, Scenery.Width + 40, Scenery.Height, 0);
            // For 1500 to 1730 the shade is nothing at 1500, .6 at about 1627 and solid at 1730,
            // ten above the feet of the middle row.
            canvas.Fill(ground, Paint.Stops(new(0, from), new(0, to), (0, shade.Fade(0)), (.55f, shade.Fade(.6f)), (1, shade)));
        }
    }

    /// <summary>The name, letter by letter, cut from gold cloth and sewn on.</summary>
    static void Logo(SKCanvas canvas)
    {
        const string Name = "Zarkona";
        const float Size = 268, Foot = 312;
        var letters = new List<SKPath>();
        float x = 0;
        for (int i = 0; i < Name.Length; i++)
        {
            float size = i == 0 ? Size * 1.22f : Size;
            using var letter = Source.Letters(Name[i].ToString(), size);
            var bounds = letter.TightBounds;
            // Letters lean left and right in turn and follow an arch: the first and last rise 0,
            // the fourth of seven rises 30.
            float lean = i % 2 == 0 ? -3.5f : 3, rise = MathF.Sin(i / (Name.Length - 1f) * MathF.PI) * 30;
            var placed = new SKPath(letter);
            // The letter turns about its own middle first and is moved afterwards. In the other
            // order the turn would swing it off its place.
            placed.Transform(SKMatrix.CreateRotationDegrees(lean, bounds.MidX, bounds.MidY)
                .PostConcat(SKMatrix.CreateTranslation(x - bounds.Left, Foot - rise + (i == 0 ? 14 : 0))));
            letters.Add(placed);
            x += bounds.Width + 9;
        }
        // Only now is x the full width of the word, so it can be centred in the picture's 1100.
        // What follows is drawn in this shifted frame.
        canvas.Translate((1100 - x) / 2, 0);
        using var word = Shapes.Together([.. letters]);
        // Growing by 21 bridges the gaps of about 9 between letters, so the backing becomes one
        // patch.
        using var edge = word.Grown(21);
        canvas.Soft(edge, Paint.Ink.Fade(.6f), 12, 0, 16);
        using (var low = edge.Moved(0, 17))
            canvas.Fill(low, Paint.Rgb(0x1E1048));
        canvas.Fill(edge, Paint.Down(60, 340, Paint.Rgb(0x8A5CF0), Paint.Rgb(0x4A2CA8)));
        canvas.Rim(edge, SKColors.White.Fade(.55f), 2, 0, 5);
        using (var low = word.Moved(0, 11))
        {
            canvas.Line(low, Paint.Rgb(0x5A2604), 9);
            canvas.Fill(low, Paint.Rgb(0x9A4A08));
        }
        // The fills below cover the inner half of this stroke, which leaves a thin outline.
        canvas.Line(word, Paint.Rgb(0x5A2604), 7);
        foreach (var letter in letters)
        {
            var box = letter.TightBounds;
            canvas.Fill(letter, Paint.Stops(new(0, box.Top), new(0, box.Bottom), (0, Paint.Rgb(0xFFFBE0)),
                (.42f, Paint.Rgb(0xFFE06A)), (.56f, Paint.Rgb(0xFFC02E)), (1, Paint.Rgb(0xF28A14))));
            canvas.Rim(letter, SKColors.White, 1.5f, 0, 5);
            canvas.Rim(letter, Paint.Rgb(0xB8560A, 150), 6, 0, -7);
            using var seam = letter.Grown(-11);
            canvas.Stitch(seam, SKColors.White.Fade(.85f), 3.4f);
        }
        Figure.Of("1faa1").DrawOutlined(canvas, SKRect.Create(x - 92, 20, 150, 130), Paint.Rgb(0x1E1048), 5);
        // The letters are still used by the loop above, so they are released at the very end.
        letters.ForEach(l => l.Dispose());
    }
}
