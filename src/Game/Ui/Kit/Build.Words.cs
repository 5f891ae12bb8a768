using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.Zarkona.Localize;

namespace Orvane.Zarkona.Kit;

/// <summary>
/// Words and numbers. Each takes a term, such as "Word/Free", and is as wide as its words in any language;
/// beyond its greatest width, or in a box that it was given, the letters shrink.
/// </summary>
public static partial class Build
{
    const float SmallestShare = 0.5f;

    /// <summary>White with a dark rim: names, numbers, buttons.</summary>
    public static LocalizedLabel Title(Component parent, StringParamLoc text, float size = Letters.Heading, float maxWidth = Sizes.Column) =>
        Line(parent, text, size, Look.Title, maxWidth);

    /// <summary>Gold: only the name of a page, a banner or a ceremony.</summary>
    public static LocalizedLabel Headline(Component parent, StringParamLoc text, float size = Letters.Title, float maxWidth = Sizes.Column) =>
        Line(parent, text, size, Look.Headline, maxWidth);

    /// <summary>The display face without its rim, for Light and Cream plates.</summary>
    public static LocalizedLabel InkTitle(Component parent, StringParamLoc text, float size = Letters.Label, float maxWidth = Sizes.Column) =>
        Line(parent, text, size, Look.InkTitle, maxWidth);

    /// <summary>One quiet line: pale on dark plates, <see cref="Look.SoftInk"/> on paper.</summary>
    public static LocalizedLabel Note(Component parent, StringParamLoc text, float size = Letters.Caption, Color? color = null,
        float maxWidth = Sizes.Column) => Line(parent, text, size, Look.Body, maxWidth).Tinted(color ?? Look.Pale);

    /// <summary>Centred sentences that wrap at their width, as high as the first text needs. They do not shrink unless told how far.</summary>
    public static LocalizedLabel Body(Component parent, StringParamLoc text, float width, float size = Letters.Body)
    {
        var label = Words(parent, text, size, Look.Body);
        return label.Size(width, label.HeightFor(width));
    }

    /// <summary>The same from the upper left.</summary>
    public static LocalizedLabel Paragraph(Component parent, StringParamLoc text, float width, Color color)
    {
        var label = Body(parent, text, width).Tinted(color);
        label.Alignment = TextAlignment.UpperLeft;
        return label;
    }

    /// <summary>For what players wrote: it is never markup, and what has no room ends in "…". Give it its words through Text, never through Term.</summary>
    public static T ForPlayers<T>(this T label) where T : Label
    {
        (label.IsMarkup, label.Overflow) = (false, TextOverflow.Ellipsis);
        if (label.MinFontSize > 0)
            label.MinFontSize = label.FontSize * 0.75f;
        return label;
    }

    /// <param name="format">A term or a plain format with the number as {0}; with several, see <see cref="UITextInt.SetValueCount"/>.</param>
    public static UITextInt Number(Component parent, int value, float size = Letters.Label, string format = "{0}")
    {
        var label = Title(parent, "", size).Named("Number");
        label.Wrap = false;
        var number = label.GameObject.AddComponent<UITextInt>(made =>
        {
            (made.format, made.localizedFormat, made.useLocalizedFormat) = (format, format, LocalizationTable.Has(format));
            made.value = value;
        });
        number.UpdateText();
        return number;
    }

    /// <summary>Lets a number count to each new value.</summary>
    public static UITextInt Counting(this UITextInt number)
    {
        number.GameObject.AddComponent<UITextIntAnim>(count => (count.uiTextInt, count.maxAnimTime, count.easeType) = (number, 0.6f, Ease.OutQuad));
        return number;
    }

    /// <summary>An icon and its number. The icon always comes first.</summary>
    public static GoodsLabel Amount(Component parent, Goods goods, float size = Letters.Label, Color? color = null, float maxWidth = Sizes.Column) =>
        Hold(Group(parent, "Amount").SetSize(100, size * 1.35f), goods, size, color, 0, maxWidth);

    /// <summary>The same in a dark pill that only informs.</summary>
    public static GoodsLabel Chip(Component parent, Goods goods, float size = Letters.Body, Color? color = null, float maxWidth = Sizes.Column) =>
        Hold(Inset(parent, 100, size + 28).Named("Chip"), goods, size, color, 22, maxWidth);

    /// <summary>A word or two in colour. It is matt, so that nobody takes it for a button.</summary>
    public static GoodsLabel Tag(Component parent, Tone tone, StringParamLoc text, float size = Letters.Body, float maxWidth = Sizes.Half)
    {
        var plate = Inset(parent, 100, size + 36).Named("Tag");
        uint dye = tone switch { Tone.Blue => 0x38A4FF, Tone.Green => 0x58F840, Tone.Red => 0xFF4848, Tone.Gold => 0xFFC020, _ => 0xA070FF };
        Inset(plate, 100, 100, isLight: true).Fill(5, 5, 5, 5).Tinted(Color.Hex(dye)).BorderScale = 0.82f;
        var tag = Hold(plate, new(null, text), size, null, 28, maxWidth);
        tag.Label.Place(tag.Padding, 2);
        return tag;
    }

    public static Image Ribbon(Component parent, Tone tone, StringParamLoc text, float width = 800)
    {
        var ribbon = Picture(parent, Look.Piece($"Ribbon_{tone}"), width, 150).Named("Ribbon");
        // Sewn on here: stitches in the picture would stretch with it.
        foreach (var (edge, y) in (ReadOnlySpan<(float, float)>)[(1, -18), (0, 42)])
            SeamLine(ribbon, 0, 0.42f).Wide(edge, 0, 70).Place(0, y).Gauge = 0.55f;
        Title(ribbon, text, 72).Fill(100, 34, 100, 4);
        return ribbon;
    }

    /// <summary>Starts a part of a list: its name, and a seam from there to what stands at its right.</summary>
    public static RectTransform Header(Component parent, StringParamLoc text, float roomAtRight = 0, float width = Sizes.Column)
    {
        var header = Group(parent, "Header").SetSize(width, Sizes.HeaderHeight);
        var line = Group(header, "Line").Fill(8, 0, roomAtRight + 8, 0);
        line.GameObject.AddComponent<HorizontalGroup>(row =>
            (row.Spacing, row.ChildAlignment, row.ControlChildWidth) = (32, ChildAlignment.MiddleLeft, true));
        Title(line, text, Letters.Heading, width - roomAtRight - 16);
        SeamLine(line, 0).GameObject.AddComponent<LayoutElement>().FlexibleWidth = 1;
        return header;
    }

    static LocalizedLabel Line(Component parent, StringParamLoc text, float size, TextStyle style, float maxWidth)
    {
        var label = Words(parent, text, size, style);
        (label.MinFontSize, label.MaxWidth) = (size * SmallestShare, maxWidth);
        return label;
    }

    static LocalizedLabel Words(Component parent, StringParamLoc text, float size, TextStyle style)
    {
        var label = GameObject.WithRect("Text", parent.Transform).AddComponent<LocalizedLabel>();
        (label.Style, label.FontSize, label.Alignment, label.RaycastTarget) = (style, size, TextAlignment.MiddleCenter, false);
        label.Term = text;
        return label;
    }

    static GoodsLabel Hold(Component plate, Goods goods, float size, Color? color, float padding, float maxWidth)
    {
        var icon = Icon(plate, null, size * 1.35f).Named("Icon");
        var label = Title(plate, "", size, maxWidth - padding * 2 - (goods.HasPicture ? size * 1.45f : 0)).Tinted(color ?? Color.White);
        var both = plate.GameObject.AddComponent<GoodsLabel>(made => (made.Icon, made.Label, made.Padding) = (icon, label, padding));
        label.Wrap = false;
        label.Resized.Add(both.Fit);
        both.Show(goods);
        return both;
    }
}
