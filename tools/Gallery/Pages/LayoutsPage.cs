/*
 * Lets the layout groups be tried by hand: a row, a grid and a line of parts that share their
 * room. Buttons and sliders write straight to the groups' properties or add gems, and the groups
 * arrange their children anew. The row and the grid both get their gems from AddGem.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class LayoutsPage
{
    [Scene("gallery/layouts"), Exhibit("Layouts", "Rows, columns and grids that make room", "Bank", Tone.Green)]
    static void Show()
    {
        var page = new Page("Layouts");
        LineGroup row = null!;
        GridGroup grid = null!;

        var line = page.Section("A row. Touch a gem to take it out", 400);
        var bed = Build.Inset(line, 1340, 200).At(0.5f, 1);
        row = bed.GameObject.AddComponent<HorizontalGroup>();
        (row.Spacing, row.Padding, row.ChildAlignment) = (16, Padding.All(24), ChildAlignment.MiddleCenter);
        for (int i = 0; i < 5; i++)
            AddGem(row, 140);
        Build.Button(line, Tone.Green, "Add", () => AddGem(row, RandomSource.Shared.Range(90, 150)), 320, 130).At(0, 0);
        // Steps through the nine alignments and wraps, as (8 + 1) % 9 is 0.
        Build.Button(line, Tone.Blue, "Align", () => row.ChildAlignment = (ChildAlignment)(((int)row.ChildAlignment + 1) % 9), 320, 130).At(0, 0).Place(340, 0);
        // The slider's start of 0.2 times 80 is the 16 set above, so the knob agrees with the row.
        Build.Slider(line, 0.2f, share => row.Spacing = share * 80, 560).At(1, 0).Place(-30, 36);

        var field = page.Section("A grid", 700, Tone.Purple);
        var cells = Build.Inset(field, 1340, 500).At(0.5f, 1);
        grid = cells.GameObject.AddComponent<GridGroup>();
        (grid.CellSize, grid.Spacing, grid.Padding) = (new(136), new(16), Padding.All(24));
        for (int i = 0; i < 19; i++)
            AddGem(grid, 136);
        Build.Button(field, Tone.Green, "Add", () => AddGem(grid, 136), 320, 130).At(0, 0);
        // Cells go from 90 at a share of 0 to 190 at a share of 1.
        Build.Slider(field, 0.45f, share => grid.CellSize = new Vector2(90 + share * 100), 900).At(1, 0).Place(-30, 36);

        var stretch = page.Section("Room that is shared", 330, Tone.Blue);
        var shared = Build.Inset(stretch, 1340, 150).At(0.5f, 1);
        var parts = shared.GameObject.AddComponent<HorizontalGroup>();
        (parts.ControlChildWidth, parts.ControlChildHeight, parts.ForceExpandHeight, parts.Spacing, parts.Padding) = (true, true, true, 14, Padding.All(18));
        Tone[] tones = [Tone.Red, Tone.Gold, Tone.Purple];
        for (int i = 0; i < tones.Length; i++)
        {
            var part = Build.Picture(shared, Look.Piece($"Row_{tones[i]}"));
            // Of the 1340, padding takes 36, gaps 28 and the minimum widths 270. The 1006 left
            // over is split by the flexible widths, at first 1 : 2 : 3.
            var wish = part.GameObject.AddComponent<LayoutElement>();
            (wish.MinWidth, wish.PreferredWidth, wish.FlexibleWidth) = (90, 90, i + 1);
            // Starting at (i + 1) / 4 and multiplying by 4 gives back the i + 1 set above.
            Build.Slider(stretch, (i + 1) / 4f, share => wish.FlexibleWidth = share * 4, 400).At(0, 0).Place(i * 460, 40);
        }
    }

    static void AddGem(Component group, float size)
    {
        // The colour follows the number of children now in the group: with two there, the next
        // gets Elements.At(2).
        var element = Elements.At(group.Transform.Children.Count % Elements.Count);
        var cell = Build.Group(group, "Cell").SetSize(size, size);
        var gem = Build.Picture(cell, Elements.Picture("BasicTile", element)).Fill();
        gem.Arriving(from: 0.4f);
        // The gem shrinks inside its cell, which holds the room open until the tween ends;
        // destroying the cell then lets the others close up.
        gem.OnPress(() => Tween.Scale(gem.Transform, 0, 0.15).Ease(Ease.InBack).OnComplete(cell.GameObject.Destroy));
    }
}
