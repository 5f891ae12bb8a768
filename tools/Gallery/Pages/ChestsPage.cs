using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ChestsPage
{
    static readonly string[] kinds = ["Wood", "Silver", "Golden", "Crown", "Magical", "SuperMagical", "Rare", "Epic", "Legendary", "King", "LuckyDraw", "Giant"];

    [Scene("gallery/chests"), Exhibit("Chests", "Touch twice: once to knock, once to open", "ChestOpener", Tone.Purple)]
    static void Show()
    {
        var page = new Page("Chests");
        var shelf = page.Section("The audience's thanks", 4 * 520, Tone.Purple);
        for (int i = 0; i < kinds.Length; i++)
        {
            float x = (i % 3 - 1) * 446, y = 780 - i / 3 * 520;
            var chest = Templates.Get("ui/chests/prefabs", $"Chest_{kinds[i]}")!.Copy(shelf).GetComponent<Chest>()!.Place(x, y);
            if (kinds[i] == "Giant")
                chest.Transform.LocalScale = new(0.72f, 0.72f, 1);
            int touches = 0;
            chest.OnPress(() =>
            {
                touches = (touches + 1) % 3;
                chest.IsOpen = touches == 2;
                if (touches == 1)
                    chest.Shake();
            });
            Build.Title(shelf, kinds[i], 48).Place(x, y - 232);
        }
    }
}
