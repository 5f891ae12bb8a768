/*
 * Lists the known templates as buttons, grouped into sections by the first part of their bundle
 * name. Pressing a button calls Open, which shows a live copy of that template in a dialog.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class TemplatesPage
{
    [Scene("gallery/templates"), Exhibit("Templates", "Everything that is copied by name", "Card", Tone.Grey)]
    static void Show()
    {
        var page = new Page("Templates");
        foreach (var family in Templates.Known.GroupBy(t => t.Bundle.Split('/')[0]).OrderBy(g => g.Key))
        {
            (string, string)[] all = [.. family.OrderBy(t => t.Asset)];
            // Two buttons share a row and an odd one gets its own: five make three rows, 348 high.
            var room = page.Section(family.Key, (all.Length + 1) / 2 * 116);
            for (int i = 0; i < all.Length; i++)
            {
                var (bundle, asset) = all[i];
                // Arenas are labelled with the second part of their bundle, so those bundle names
                // need a slash.
                Build.Button(room, Tone.Blue, family.Key == "arenas" ? bundle.Split('/')[1] : asset, () => Open(bundle, asset), 660, 104)
                    .At(i % 2, 1).Place(0, -i / 2 * 116);
            }
        }
    }

    static void Open(string bundle, string asset)
    {
        var stage = Build.Inset(Page.OpenDialog(asset, 1300).Room, 100, 100).Fill();
        var window = Build.Group(stage, "Window").Fill(8, 8, 8, 8);
        // The mask cuts off whatever part of the copy reaches beyond the window.
        window.GameObject.AddComponent<Mask>().CornerRadius = 28;
        Templates.Get(bundle, asset)!.Copy(window);
    }
}
