using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class PanelsPage
{
    [Scene("gallery/panels"), Exhibit("Panels", "Plates, tabs, bubbles, dialogs, notices", "Mail", Tone.Purple)]
    static void Show()
    {
        var page = new Page("Panels");
        var tooltip = Tooltip.Make(page.Canvas);

        var plates = page.Section("Touch one and it explains itself", 640, Tone.Blue);
        foreach (var tone in Enum.GetValues<Tone>())
        {
            int i = (int)tone;
            var plate = Build.Panel(plates, tone, 420, 190).Place((i % 3 - 1) * 452, (1 - i / 3) * 216);
            Build.Title(plate, tone.ToString(), 60).Fill();
            plate.OnPress(() => tooltip.ShowAt(plate, $"This plate is called {tone}. It has an edge, a light above and a shadow below, at any size."));
        }

        var talks = page.Section("Dialogs and notices", 200);
        Build.Button(talks, Tone.Gold, "Ask me", () => Ask(page), 620).Place(-340, 0);
        Build.Button(talks, Tone.Blue, "Tell me", () => page.Notices.Show("They clapped. Even the geese."), 620).Place(340, 0);

        var tabbed = page.Section("Tabs", 480);
        var sheet = Build.Panel(tabbed, Tone.Purple, 1340, 350).At(0.5f, 0);
        var text = Build.Body(sheet, "", 1200, 52).Fill(70, 40, 70, 40);
        string[] words = ["Keep to the left bank, where the geese are.", "Soup is served after each battle, also to the losers.", "The locksmith is paid by the hour."];
        var tabs = Build.Tabs(tabbed, 1280, i => { text.Text = words[i]; Tween.Punch(text.Transform, 0.03f, 0.25); }, "Field", "Kitchen", "Chests");
        tabs.At(0.5f, 1).Place(0, -6);

        var ribbons = page.Section("Ribbons and frames", 560);
        Build.Ribbon(ribbons, Tone.Red, "Defeat", 640).Place(-340, 190);
        Build.Ribbon(ribbons, Tone.Gold, "Victory", 640).Place(340, 190);
        string[] tiers = ["Common", "Rare", "Epic", "Legendary", "Mythic", "Celestial"];
        for (int i = 0; i < tiers.Length; i++)
        {
            var frame = Build.Picture(ribbons, Look.Piece($"Frame_{tiers[i]}"), 208, 208).Place((i - 2.5f) * 222, -40);
            Build.Title(ribbons, tiers[i], 40).Place((i - 2.5f) * 222, -190).Size(210, 50).MinFontSize = 20;
            Build.Picture(frame, Look.Hero(new[] { "Hero_Josie", "Hero_LadyKnight", "Hero_Maximus", "Hero_Adwaita", "Hero_Coral", "Hero_Tara" }[i], "Icon"), 168).Transform.SetAsFirstSibling();
        }
    }

    static void Ask(Page page)
    {
        var dialog = Dialog.Open(page.Canvas, "Leave the battle?", 1180, 760);
        var text = Build.Body(dialog.Content, "Leave now and the other side gets to tell the story.", 960, 60).At(0.5f, 1).Place(0, -70);
        (text.Color, text.Alignment) = (Look.Ink, TextAlignment.UpperCenter);
        Build.Button(dialog.Content, Tone.Red, "Leave", () => { dialog.Close(); page.Notices.Show("The geese are disappointed"); }, 460).At(0, 0).Place(30, 20);
        Build.Button(dialog.Content, Tone.Green, "Stay", () => { dialog.Close(); page.Notices.Show("That is the spirit"); }, 460).At(1, 0).Place(-30, 20);
    }
}
