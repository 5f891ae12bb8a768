/*
 * Builds the tooltip bubbles of a hero and of a costume. Both start from the same tooltip frame,
 * take their lines from top to bottom, share Head for the name, and get their UIUnitInfo only when
 * the parts are in place. The parts start empty and are filled when a hero or skin is set on that
 * UIUnitInfo.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;
using StatType = Orvane.Zarkona.StarUnitData.StatType;

namespace Orvane.UI.MetaUI;

/// <summary>The bubbles at a hero and at a costume.</summary>
static class HeroTooltips
{
    /// <summary>
    /// Room is the inner width of the hero's bubble only; the costume's is 640 wide, so Head
    /// measures its line there instead.
    /// </summary>
    const float Width = 920, Room = Width - Sizes.Margin * 2;

    [Template(CardTemplates.Bundle, nameof(ObjectType.UnitTooltip))]
    static GameObject MakeHero(string name)
    {
        var tooltip = TooltipTemplates.Frame(name, Width);
        var head = Head(tooltip, Letters.Title);
        Build.UnitGem(head, Letters.Title).Left(0);
        var level = Build.Note(head, "", Letters.Caption, Look.SoftInk, 280).Right(0);
        level.GameObject.AddComponent<UIUnitInfoLevel>().fullLevelText = level;

        var stats = ItemTooltips.Line(tooltip, "Stats", 116);
        foreach (var (i, stat) in ((StatType[])[StatType.atk, StatType.hp, StatType.def]).Index())
        {
            // The step between cells is a cell plus a gap: (Room - 2 gaps) / 3 + gap = (Room +
            // gap) / 3. Were Room 900 and the gap 30, cells of 280 would stand 310 apart and fill
            // the line exactly.
            var cell = Build.Inset(stats, (Room - Sizes.DenseGap * 2) / 3, 116, isLight: true).Place(Placing.Spread(i, 3, (Room + Sizes.DenseGap) / 3), 0);
            var (word, value) = (Build.Note(cell, "", Letters.Caption, Look.SoftInk, 240).Place(0, 26), Build.Number(cell, 0, format: "{0:n0}").Place(0, -22));
            (value.text.Style, value.fontSize) = (Look.InkTitle, Letters.Label);
            cell.GameObject.AddComponent<UIUnitInfoStat>(info => (info.statType, info.nameText, info.valueText) = (stat, word, value));
        }

        var skill = Build.InkTitle(tooltip.bubble!, "", Letters.Label).Size(Room, Letters.Heading);
        var words = Build.Body(tooltip.bubble!, "", Room).Tinted(Look.Ink);
        words.GameObject.AddComponent<UIUnitInfoActiveSkill>(info => (info.nameText, info.descripText) = (skill, words));
        return Build.UnitInfo(tooltip).GameObject;
    }

    [Template(CardTemplates.Bundle, nameof(ObjectType.UnitSkinTooltip))]
    static GameObject MakeSkin(string name)
    {
        var tooltip = TooltipTemplates.Frame(name, 640);
        Build.UnitImage(ItemTooltips.Line(tooltip, "Figure", 440), UIUnitImage.UiType.FullFigure, 440);
        // Comes after the figure, so the name stands below it; an indent of 0 means that there is
        // no gem before it.
        Head(tooltip, 0);
        var info = Build.UnitInfo(tooltip);
        return tooltip.GameObject.AddComponent<UIUnitSkin>(skin => skin.unitInfo = info).GameObject;
    }

    /// <summary>The name; centred unless something stands before it.</summary>
    static RectTransform Head(UITooltip tooltip, float indent)
    {
        var head = ItemTooltips.Line(tooltip, "Head", Letters.Title);
        // After a gem, 300 is kept free at the right for the level note, which is 280 wide, so a
        // long name does not run into it.
        var title = Build.InkTitle(head, "", Letters.Heading, indent > 0 ? Room - indent - 300 : head.Size.X);
        if (indent > 0)
            title.Left(indent + Sizes.DenseGap);
        title.GameObject.AddComponent<UIUnitInfoName>().nameText = title;
        return head;
    }
}
