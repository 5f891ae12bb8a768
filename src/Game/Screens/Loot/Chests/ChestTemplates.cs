/*
 * Builds the objects that show a chest: its picture, the plain widget and the bubble that lists
 * its contents. MakeChest and MakeTooltip first lay out the parts that each draw one fact, then
 * Gather collects those into a UIZarkonaChest, which passes its chest on to them. Gather therefore
 * comes last, once the parts are in place. Icon and Gather can also be used around another layout,
 * as the cells of UIArenaPathChestLine do.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UI.MetaUI;

/// <summary>The picture of one kind of chest, closed or open. Closed it fills its anchor as far as its shape allows; its lid rises above that.</summary>
public sealed class ChestLid : Component
{
    const string Bundle = "ui/chests/prefabs";
    /// <summary>The shape of the closed chests' pictures.</summary>
    const float Side = 384, GiantWidth = 640;

    Image picture = null!;
    string kind = "";

    /// <summary>
    /// Each assignment looks the picture up by kind and shows it, an equal value included. The
    /// first picture doesn't come from here but from Make.
    /// </summary>
    public bool IsOpen { get; set => picture.Show(Look.Chest(kind, field = value)); }

    [Template(Bundle, "Chest_Wood"), Template(Bundle, "Chest_Silver"), Template(Bundle, "Chest_SilverStart"), Template(Bundle, "Chest_Golden")]
    [Template(Bundle, "Chest_Crown"), Template(Bundle, "Chest_Giant"), Template(Bundle, "Chest_Magical"), Template(Bundle, "Chest_SuperMagical")]
    [Template(Bundle, "Chest_Rare"), Template(Bundle, "Chest_Epic"), Template(Bundle, "Chest_Legendary"), Template(Bundle, "Chest_King")]
    [Template(Bundle, "Chest_LuckyDraw")]
    static GameObject Make(string name)
    {
        // Chest_Giant gets a box of 640 by 384, the others a square of 384.
        float width = name == "Chest_Giant" ? GiantWidth : Side;
        var (root, body) = ScaleToFit.Make(name, width, Side);
        // Chest_SilverStart borrows the picture of Chest_Silver; only the root keeps the name that
        // was asked for.
        string kind = name == "Chest_SilverStart" ? "Chest_Silver" : name;
        var picture = Build.Picture(body, Look.Chest(kind), width).Size(width, Side).At(0.5f, 0);
        (picture.Rect.Pivot, picture.Rect.AnchoredPosition) = (new(0.5f, 0), default);
        // Added switched off. UIZKChestIcon.SetIsUsePivot looks for it below its anchor and
        // enables it when wanted.
        picture.GameObject.AddComponent<SpritePivot>(static foot => (foot.setNativeSize, foot.Enabled) = (false, false));
        return root.GameObject.AddComponent<ChestLid>(lid => (lid.picture, lid.kind) = (picture, kind)).GameObject;
    }
}

/// <summary>The dress of a chest's widget, and of the bubble that says what lies in one.</summary>
static class ChestTemplates
{
    /// <summary>A smaller dash sinks to the line in the display face, and reads as a decimal point.</summary>
    internal const string RangeFormat = "{0}–{1}";

    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.ZarkonaChest))]
    static GameObject MakeChest(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        Icon(root, 100).Fill();
        return Gather(root).GameObject;
    }

    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.ZarkonaChestTooltip))]
    static GameObject MakeTooltip(string name)
    {
        var tooltip = TooltipTemplates.Frame(name, 840);
        var head = ItemTooltips.Line(tooltip, "Head", Sizes.RowHeight);
        // The texts begin after the square icon and a gap. The same indent is taken off their
        // width, so that they end with the row instead of running past it.
        float indent = Sizes.RowHeight + Sizes.Gap;
        Icon(head, Sizes.RowHeight).Left(0);
        head.GameObject.AddComponent<UIZKChestNameText>().text = Build.InkTitle(head, "", Letters.Heading, head.Size.X - indent).Left(indent, 24);
        head.GameObject.AddComponent<UIZKChestTierText>().text = Build.Note(head, "", Letters.Body, Look.SoftInk, head.Size.X - indent).Left(indent, -36);

        var contents = Row(tooltip, "Contents");
        var gold = Count(contents, "Gold", "{0}", 420);
        // The panel is the whole chip, so a chest without gold loses the icon along with the
        // number.
        contents.GameObject.AddComponent<UIZKChestGoldRange>(range => (range.rangeText, range.rangeFormat, range.panel) = (gold, RangeFormat, Chip(gold)));
        contents.GameObject.AddComponent<UIZKChestCardCount>().cardCount = Count(contents, "Card", "×{0}", 260);

        var sure = Row(tooltip, "Sure");
        Build.Note(sure, "Chest/AtLeast", Letters.Caption, Look.SoftInk, 160);
        // Sits on the head and not on the row "Sure", because it switches that row off and on and
        // so stays active itself whatever it does to the row.
        head.GameObject.AddComponent<UIZKChestCardTypeCount>(cards =>
        {
            (cards.countRare, cards.countEpic, cards.countLegendary) =
                (Count(sure, "CardRare", "×{0}", 200), Count(sure, "CardEpic", "×{0}", 176), Count(sure, "CardLegendary", "×{0}", 156));
            (cards.overallPanel, cards.objRare, cards.objEpic, cards.objLegendary) =
                (sure.GameObject, Chip(cards.countRare), Chip(cards.countEpic), Chip(cards.countLegendary));
        });
        return Gather(tooltip).GameObject;

        // Count puts the number directly into its inset, so the parent is the complete chip. With
        // another layer between them this would return that layer, and hiding it would leave the
        // inset standing.
        static GameObject Chip(UITextInt number) => number.Transform.Parent!.GameObject;
    }

    /// <summary>A widget that is nothing but the chest.</summary>
    public static UIZarkonaChest Picture(Component parent, float size) => Gather(Icon(parent, size));

    public static UIZKChestIcon Icon(Component parent, float size)
    {
        // The anchor starts without a prefab, as UIZKChestIcon sets one when it is given a chest.
        var anchor = Build.Anchor(parent, ObjectType.None, size, size);
        return anchor.GameObject.AddComponent<UIZKChestIcon>(icon => icon.iconAnchor = anchor);
    }

    static RectTransform Row(UITooltip tooltip, string name)
    {
        var row = ItemTooltips.Line(tooltip, name, Sizes.HeaderHeight);
        return row.Abreast(Sizes.DenseGap);
    }

    static UITextInt Count(Component row, string thing, string format, float width)
    {
        var chip = Build.Inset(row, width, 84);
        Build.Icon(chip, Look.Thing(thing), 72).FromLeft(48);
        return Build.Number(chip, 0, Letters.Label, format).Fill(88, 0, 14, 0);
    }

    /// <summary>Gives a chest to everything that has been built below this object and shows something of one.</summary>
    public static UIZarkonaChest Gather(Component top)
    {
        // The list is a snapshot: a part added below top afterwards gets no chest from this
        // widget. The search has to take in top itself, since in Picture the icon sits on that
        // very object.
        var parts = new List<UIZKChestComponent>();
        top.GameObject.GetComponentsInChildren(parts, includeInactive: true);
        return top.GameObject.AddComponent<UIZarkonaChest>(chest => chest.components = [.. parts]);
    }
}
