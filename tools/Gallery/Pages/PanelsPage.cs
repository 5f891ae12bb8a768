/*
 * Shows the kit's flat surfaces in three sections of one page: a plate for each tone, a sheet of
 * text under tabs, and ribbons above a row of framed heroes. Show builds it all in one pass.
 * Afterwards only the callbacks act: a touched plate opens a tooltip, and a chosen tab changes the
 * text.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class PanelsPage
{
    [Scene("gallery/panels"), Exhibit("Panels", "Plates, tabs, ribbons, frames", "Mail", Tone.Purple)]
    static void Show()
    {
        var page = new Page("Panels");

        var plates = page.Section("Touch one and it explains itself", 640, Tone.Blue);
        foreach (var tone in Enum.GetValues<Tone>())
        {
            int i = (int)tone;
            // The enum's number picks the cell, three to a row from the top left: 4 gives column 0
            // and row 0, the centre. This counts on tones numbered from 0 without gaps.
            var plate = Build.Panel(plates, tone, 420, 190).Place((i % 3 - 1) * 452, (1 - i / 3) * 216);
            Build.Title(plate, tone.ToString(), 60).Fill();
            plate.OnPress(() => UITooltipManager.Open(TooltipTemplates.Manager)!.OpenTooltip(plate.Transform, tone.ToString(),
                "It has an edge, a light above and a shadow below, at any size."));
        }

        var tabbed = page.Section("Tabs", 480);
        var sheet = Build.Panel(tabbed, Tone.Purple, 1340, 350).At(0.5f, 0);
        var text = Build.Body(sheet, "", 1200, 52).Fill(70, 40, 70, 40);
        string[] words = ["Keep to the left bank, where the geese are.", "Soup is served after each battle, also to the losers.",
            "The locksmith is paid by the hour."];
        // The callback gets the tab's index and reads words with it, so there must be a sentence
        // for each tab, in the same order.
        var tabs = Build.Tabs(tabbed, 1280, i => { text.Text = words[i]; Tween.Punch(text.Transform, 0.03f, 0.25); }, "Field", "Kitchen", "Chests");
        tabs.At(0.5f, 1).Place(0, -6);

        var ribbons = page.Section("Ribbons and frames", 560);
        Build.Ribbon(ribbons, Tone.Red, "Defeat", 640).Place(-340, 190);
        Build.Ribbon(ribbons, Tone.Gold, "Victory", 640).Place(340, 190);
        string[] tiers = ["Common", "Rare", "Epic", "Legendary", "Mythic", "Celestial"];
        for (int i = 0; i < tiers.Length; i++)
        {
            // Half steps centre six frames on the section, from -555 to 555.
            var frame = Build.Picture(ribbons, Look.Piece($"Frame_{tiers[i]}"), 208, 208).Place((i - 2.5f) * 222, -40);
            Build.Title(ribbons, tiers[i], 40).Place((i - 2.5f) * 222, -190).Size(210, 50).MinFontSize = 20;
            // Heroes pair with tiers by index, so a seventh tier needs a seventh hero, or the
            // lookup throws.
            Build.Picture(frame, Look.Hero(new[] { "Hero_Josie", "Hero_LadyKnight", "Hero_Maximus", "Hero_Adwaita", "Hero_Coral", "Hero_Tara" }[i], "Icon"),
                168).Transform.SetAsFirstSibling();
        }
    }
}
