/*
 * Shows what the text system can do: label styles, markup with inline icons, three ways to treat
 * text that is too long, and scripts other than plain Latin. Show fills one section after another,
 * with Styled making the labels that have a material of their own. The icons come from a sprite
 * sheet that is built on first use and registered before the text that names them.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class TextsPage
{
    [Scene("gallery/texts"), Exhibit("Texts", "Styles, markup, icons, scripts", "Quest", Tone.Green)]
    static void Show()
    {
        var page = new Page("Texts");
        // The sheet is built once and kept in a static field, so later visits register the same
        // one again.
        TextSources.Add(icons.Value);

        var styles = page.Section("Styles", 620);
        Build.Headline(styles, "Headline in gold", 120).At(0, 1).Place(10, -4);
        Build.Title(styles, "Title in white", 96).At(0, 1).Place(10, -160);
        Build.Body(styles, "Body text for sentences on a calm plate.", 1300, 54).At(0, 1).Place(10, -290).Alignment = TextAlignment.MiddleLeft;
        Styled(styles, "Glow", 0, new() { OutlineWidth = 0.05f, GlowColor = Color.Hex(0x4AB4FF), GlowSize = 0.35f });
        Styled(styles, "Shadow", 1, new() { ShadowColor = Color.Hex(0x0A0618, 0.8f), ShadowSoftness = 0.2f, ShadowOffset = new(0.04f, -0.12f) });
        Styled(styles, "Heavy", 2, new() { OutlineWidth = 0.16f, OutlineDrop = 0.1f, OutlineColor = Color.Hex(0x6B1A4A) });

        var markup = page.Section("Markup and icons", 420, Tone.Cream);
        // The sprite names in this text must match the names that the icons sheet adds, such as
        // "Gold" and "Tide".
        var rich = Build.Body(markup, """
            Hits the <color=#E8322A>target</color> for <b>240%</b> and its <i>neighbours</i> for <size=130%><color=#2F7BE0>95%</color></size>.
            Costs <sprite name="Gold"> 120 or <sprite name="Gems"> 4. Strong against <sprite name="Leaf">, weak against <sprite name="Tide">.
            <align=center><mspace=0.7em>12:34:56</mspace></align>
            """, 1300, 54).Fill(20, 0, 20, 0);
        (rich.Color, rich.Alignment) = (Look.Ink, TextAlignment.UpperLeft);

        var room = page.Section("Too long for its room", 300);
        TextOverflow[] ways = [TextOverflow.Ellipsis, TextOverflow.Truncate, TextOverflow.Show];
        for (int i = 0; i < ways.Length; i++)
        {
            var field = Build.Inset(room, 420, 190).Place((i - 1) * 452, 30);
            var text = Build.Body(field, "Mind the blue ones, I have just polished them. They lay in the sun all morning, and nobody brought a towel.", 380, 42)
                .Fill(20, 16, 20, 16);
            (text.Overflow, text.Alignment) = (ways[i], TextAlignment.UpperLeft);
            // Only the third field, which lets text overflow, is given a smallest font size of 18.
            // It can shrink its text to fit, which is why its caption reads "Shrinks".
            if (ways[i] == TextOverflow.Show)
                text.MinFontSize = 18;
            Build.Title(room, i == 2 ? "Shrinks" : ways[i].ToString(), 40).Place((i - 1) * 452, -110);
        }

        var scripts = page.Section("Other scripts", 560, Tone.Blue);
        string[] words = ["Französisch, naïveté, señor", "Добро пожаловать на арену", "Καλώς ήρθατε στην αρένα", "アリーナへようこそ", "경기장에 오신 것을 환영합니다"];
        for (int i = 0; i < words.Length; i++)
            Build.Title(scripts, words[i], 72).At(0.5f, 1).Place(0, -i * 104);
    }

    /// <summary>
    /// Art that can't be found is left out of the sheet instead of failing the page. Gold and Gems
    /// are checked one by one, while Leaf and Tide are added only if both pictures exist.
    /// </summary>
    static readonly Lazy<InlineSpriteSheet> icons = new(() =>
    {
        var sheet = new InlineSpriteSheet("gallery");
        foreach (var name in (string[])["Gold", "Gems"])
            if (Look.Thing(name) is { } thing)
                sheet.Add(name, new(thing));
        if (Look.Tile("Element_G") is { } leaf && Look.Tile("Element_B") is { } drop)
        {
            sheet.Add("Leaf", new(leaf));
            sheet.Add("Tide", new(drop));
        }
        return sheet;
    });

    /// <summary>
    /// Places a label in column 0, 1 or 2, at x = -450, 0 or 450.
    /// </summary>
    static void Styled(Component parent, string text, int column, TextMaterial material)
    {
        var label = Build.Title(parent, text, 110).At(0.5f, 0).Place((column - 1) * 450, 20);
        // The with expression makes a changed copy, so the shared title style keeps its own
        // material. The font size is set after the style, so that 110 holds whatever size the
        // style brings.
        label.Style = Look.Title with { Material = material };
        label.FontSize = 110;
    }
}
