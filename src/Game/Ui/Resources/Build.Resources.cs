/*
 * Builds the icon-and-number rows that show goods, so that one UIResource drives each. Amounted
 * lays out the row for Resource and Cost; ResourceInfo then gathers the info parts below it into a
 * list, and whatever the UIResource is told passes through that list to the parts. The Template
 * methods set the same pieces under roots of their own for the pools.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using ColorChangeMode = Orvane.UI.MetaUI.UIResourceInfoCount.ColorChangeMode;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.Zarkona.Kit;

/// <summary>Goods that are told their kind and count while the game runs.</summary>
public static partial class Build
{
    /// <summary>The format of every count of goods.</summary>
    public const string Grouped = "{0:n0}";

    /// <summary>An icon and its number, as wide as the two need.</summary>
    public static UIResource Resource(Component parent, float size = Letters.Label) =>
        Amounted(Group(parent, "Resource").SetSize(100, size * 1.35f), size, 0, isPrice: false);

    /// <summary>A price in a dark pill: red when the player has too little, "Free" for nothing.</summary>
    public static UIResource Cost(Component parent, float size = Letters.Label) =>
        Amounted(Inset(parent, 100, size + 28).Named("Cost"), size, 22, isPrice: true);

    /// <summary>Puts a price after the words of a plain button, and guards it.</summary>
    public static UIResource CostOn(UIButton button)
    {
        float height = button.GameObject.Rect.Size.Y;
        var line = Group(button.Guarded(), "Line").Fill(28, height * 0.09f, 28, 0);
        line.GameObject.AddComponent<HorizontalGroup>(static row =>
            (row.Spacing, row.ChildAlignment, row.ControlChildWidth) = (Sizes.Gap, ChildAlignment.MiddleCenter, true));
        button.buttonText!.At(0.5f, 0.5f).Size(100, height * 0.8f).Transform.SetParent(line);
        var cost = Cost(line, height >= Sizes.Large ? Letters.Heading : Letters.Body);
        // The line already sets the width of its children, so the fitter that Amounted put on the
        // price would compete with it.
        cost.GetComponent<SizeFitter>()!.Enabled = false;
        return cost;
    }

    /// <summary>Gives goods to everything that has been built below this object and shows something of them.</summary>
    public static UIResource ResourceInfo(Component top)
    {
        // Gathered before the new list is added, so that the list does not hold itself and pass
        // calls round without end. Hidden parts are found too; a part added below later is not
        // reached.
        var parts = new List<UIResourceInfo>();
        top.GameObject.GetComponentsInChildren(parts, includeInactive: true);
        var all = top.GameObject.AddComponent<UIResourceInfoList>(list => list.infos = [.. parts]);
        return top.GameObject.AddComponent<UIResource>(goods => goods.info = all);
    }

    /// <summary>
    /// The info sits on the room and only the picture is its container, so hiding the picture
    /// leaves the info's own object active.
    /// </summary>
    public static UIResourceInfoIcon ResourceIcon(Component parent, float size)
    {
        var room = Group(parent, "Icon").SetSize(size, size);
        var icon = Picture(room, new OrvAssetSprite(), size, size).Fill();
        icon.PreserveAspect = true;
        return room.GameObject.AddComponent<UIResourceInfoIcon>(info =>
            (info.iconContainer, info.rndr) = (icon.GameObject, icon.GetComponent<OrvAssetSpriteRenderer>()));
    }

    static UIResource Amounted(Component plate, float size, float padding, bool isPrice)
    {
        plate.GameObject.AddComponent<HorizontalGroup>(row => (row.Spacing, row.Padding, row.ChildAlignment, row.ControlChildWidth) =
            (size * 0.1f, new(padding, padding, 0, 0), ChildAlignment.MiddleCenter, true));
        plate.GameObject.AddComponent<SizeFitter>().Horizontal = SizeFit.Preferred;
        // Its picture takes part in the row itself, so that it leaves no gap when it is hidden.
        var icon = ResourceIcon(plate, size * 1.35f);
        // From here on the room only carries the info, so it must take no width in the row.
        icon.GameObject.AddComponent<LayoutElement>().IgnoreLayout = true;
        icon.rndr!.At(0.5f, 0.5f).Size(size * 1.35f, size * 1.35f).Transform.SetParent(plate.Transform);
        // The row controls the width of its children, so the picture has to state its own: 54 for
        // a size of 40.
        icon.iconContainer!.AddComponent<LayoutElement>(room => room.MinWidth = room.PreferredWidth = size * 1.35f);
        var number = Number(plate, 0, size, Grouped);
        // A price reads "Free" below 1 and changes colour when it is too dear; a plain amount has
        // mode 0 and stays in its default colour.
        plate.GameObject.AddComponent<UIResourceInfoCount>(info => (info.countText, info.showFreeOnZero, info.colorChangeMode) =
            (number, isPrice, isPrice ? ColorChangeMode.Free | ColorChangeMode.NotEnough : 0));
        return ResourceInfo(plate);
    }

    /// <summary>
    /// The pool looks for components on the root, while Cost and Resource put theirs on the plate
    /// below it, so the root gets a UIResource that shares the plate's info.
    /// </summary>
    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.Resource)), Template(UIObjectPoolManager.Bundle, nameof(ObjectType.CostPanel))]
    static GameObject PooledGoods(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        var shown = name == nameof(ObjectType.CostPanel) ? Cost(root) : Resource(root);
        return root.GameObject.AddComponent<UIResource>(goods => goods.info = shown.info).GameObject;
    }

    /// <summary>
    /// No number is drawn, yet the count matters: a fresh copy told only a kind has a count of 0
    /// and hides its icon, unless the kind is an advert.
    /// </summary>
    [Template(UIObjectPoolManager.Bundle, "ResourceIcon")]
    static GameObject PooledGoodsIcon(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        ResourceIcon(root, 100).Fill();
        return ResourceInfo(root).GameObject;
    }

    [Template(UIObjectPoolManager.Bundle, nameof(ObjectType.ResourceTooltip))]
    static GameObject GoodsTooltip(string name)
    {
        var tooltip = TooltipTemplates.Frame(name);
        var head = ItemTooltips.Line(tooltip, "Head", Letters.Title);
        var title = InkTitle(head, "", Letters.Heading, head.Size.X / 2).Left(0);
        var words = Paragraph(tooltip.bubble!, "", head.Size.X, Look.Ink);
        var owned = Cost(head, Letters.Body).Right(0);
        // Undoes the price rules that Cost set, so 0 is shown as a number in the default colour.
        var count = owned.GetComponent<UIResourceInfoCount>()!;
        (count.showFreeOnZero, count.colorChangeMode) = (false, 0);
        UIResourceInfo[] parts = [owned.info!, title.GameObject.AddComponent<UIResourceInfoName>(info => info.nameText = title),
            words.GameObject.AddComponent<UIResourceInfoDescription>(info => info.descriptionText = words)];
        return tooltip.GameObject.AddComponent<UIResourceInfoList>(list => list.infos = parts).GameObject;
    }
}
