/*
 * Shows a leaderboard of a thousand rows in a recycling scroller, with one button that scrolls to
 * the top and one that scrolls to the player's own row. Show puts a room where the page's own list
 * was and passes it to Ranks.Make, which builds the scroller and one template row and attaches a
 * Ranks component as the data source. The scroller then gets its row count, row heights and filled
 * rows from that component.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ScrollerPage
{
    [Scene("gallery/scroller"), Exhibit("Long list", "A thousand rows, of which a dozen exist", "Trophy", Tone.Gold)]
    static void Show()
    {
        var page = new Page("Long list");
        // The page's own list is hidden, and the new room takes its sibling index below, so it
        // keeps the same place in the drawing order.
        page.List.Parent!.GameObject.SetActive(false);
        var room = Build.Group(page.Canvas, "Room").Fill(0, 230, 0, 190);
        room.SiblingIndex = page.List.Parent.SiblingIndex;
        var scroller = Ranks.Make(room, 1000);
        Build.Button(page.Canvas, Tone.Blue, "To the top", () => scroller.JumpToPositionFactor(0, tweenTime: 0.6f)).At(0.5f, 0).Place(-330, 40);
        Build.Button(page.Canvas, Tone.Gold, "Find me", () => scroller.JumpToDataIndex(Ranks.Mine, 0.5f, 0.5f, tweenTime: 0.6f)).At(0.5f, 0).Place(330, 40);
    }
}

/// <summary>A leaderboard of any length; the first three rows are higher than the rest.</summary>
sealed class Ranks : Component, IScrollerDataSource
{
    /// <summary>
    /// Counts from zero, so this row shows rank 412 and a score of 9400 - 411 * 9 = 5701.
    /// </summary>
    public const int Mine = 411;

    static readonly string[] names = ["Pip", "Ottoline", "Barnaby", "Wilhelmina", "Fitz", "Clementine", "Hugo", "Marigold", "Ludo", "Persimmon"];

    RecyclingScroller scroller = null!;
    Row template = null!;
    int count;

    sealed class Row : ScrollerCellView
    {
        public Image Plate = null!, Medal = null!;
        public UITextInt Rank = null!, Score = null!;
        public Label Player = null!;
    }

    public static RecyclingScroller Make(Component parent, int count, float width = Sizes.Column)
    {
        var scroller = Build.RecyclingList(parent, padding: 48);
        var row = Templates.Build(() => MakeRow(width)).GetComponent<Row>()!;
        // The callback fills the fields before the component becomes the dataSource, because the
        // data source methods read them.
        scroller.dataSource = scroller.GameObject.AddComponent<Ranks>(ranks => (ranks.scroller, ranks.template, ranks.count) = (scroller, row, count));
        return scroller;
    }

    public int GetNumberOfCells() => count;

    public float GetCellViewSize(int dataIndex) => dataIndex < 3 ? 200 : template.cellSize;

    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        // A row may come back still holding another entry, so whatever differs between entries is
        // set again here, including which of medal and rank is visible.
        var row = scroller.GetCellView(template);
        row.Plate.Sprite = Look.Piece(dataIndex == Mine ? "Row_Gold" : "Row_Dark");
        row.Medal.GameObject.SetActive(dataIndex < 3);
        row.Rank.GameObject.SetActive(dataIndex >= 3);
        if (dataIndex < 3)
            row.Medal.Sprite = Look.Thing($"Medal_{dataIndex + 1}");
        (row.Rank.value, row.Score.value) = (dataIndex + 1, 9400 - dataIndex * 9);
        // Stepping by 7 through ten names gives ten different names in ten successive rows: 0 is
        // Pip, 1 Marigold, 2 Fitz.
        row.Player.Text = dataIndex == Mine ? "You" : names[dataIndex * 7 % names.Length];
        return row;
    }

    static GameObject MakeRow(float width)
    {
        var row = GameObject.WithRect("Row").Rect.SetSize(width, 150).GameObject.AddComponent<Row>();
        row.Plate = Build.Picture(row, Look.Piece("Row_Dark")).Fill();
        row.Medal = Build.Picture(row, Look.Thing("Medal_1"), 150).At(0, 0.5f).Place(30, 0);
        row.Rank = Build.Number(row, 0, 60).At(0, 0.5f).Place(20, 0).Size(170, 80);
        row.Player = Build.Title(row, "", 60).ForPlayers().At(0, 0.5f).Place(220, 0).Size(760, 80);
        row.Player.Alignment = TextAlignment.MiddleLeft;
        Build.Picture(row, Look.Thing("Trophy"), 92).At(1, 0.5f).Place(-250, 0);
        row.Score = Build.Number(row, 0, 56).At(1, 0.5f).Place(-40, 0).Size(200, 70);
        return row.GameObject;
    }
}
