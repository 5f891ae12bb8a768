/*
 * Sets out twelve chests in rows of three, some already open, and flips the lid of the one that is
 * pressed.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ChestsPage
{
    static readonly string[] kinds = ["Wood", "Silver", "Golden", "Crown", "Magical", "SuperMagical",
        "Rare", "Epic", "Legendary", "King", "LuckyDraw", "Giant"];

    [Scene("gallery/chests"), Exhibit("Chests", "Touch one to lift its lid", "ChestOpener", Tone.Purple)]
    static void Show()
    {
        var page = new Page("Chests");
        var shelf = page.Section("The audience's thanks", 4 * 520, Tone.Purple);
        for (int i = 0; i < kinds.Length; i++)
        {
            // Column i % 3 and row i / 3: chest 4 stands at x 0, y 280. The section's height
            // allows for four rows.
            var place = Build.Anchor(shelf, width: 384, height: 384).Place((i % 3 - 1) * 446, 800 - i / 3 * 520);
            place.prefab = new("ui/chests/prefabs", $"Chest_{kinds[i]}");
            var lid = place.AddOrGetChild<ChestLid>()!;
            // Chests 2, 6 and 10 start open.
            lid.IsOpen = i % 4 == 2;
            place.OnPress(() => lid.IsOpen = !lid.IsOpen);
            Build.Title(place, kinds[i], Letters.Label).FromBottom(-48);
        }
    }
}
