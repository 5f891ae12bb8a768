using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

/// <summary>Says how much is in a reward cell, and lets the picture take the room where there is no number.</summary>
public sealed class LootCellCount : UIChestInfo
{
    internal RewardCell cell = null!;

    /// <summary>It was won just now, and has a plus.</summary>
    internal bool isGain;

    protected override void OnChestChanged(LootData.Chest chest)
    {
        bool isCurrency = chest.specType.IsResource() || chest.specType is SpecType.QUEST_POINTS or SpecType.BATTLE_PASS_POINTS or SpecType.GOLD_BANK;
        var count = GetComponent<UIChestInfoCount>()!;
        count.countText!.format = (!isCurrency ? "×" : isGain ? "+" : "") + Build.Grouped;
        if (isCurrency)
            count.panelContainer!.SetActive(true);
        cell.MakeRoom(forAmount: count.panelContainer!.ActiveSelf);
    }
}

public static partial class Build
{
    /// <summary>A reward cell for any item of loot, which tells more when it is pressed. Its <see cref="Kit.RewardCell"/> has the states.</summary>
    /// <param name="isGain">Goods get a plus.</param>
    /// <param name="isNamed">The item's name stands below it.</param>
    public static UIChest LootCell(Component parent, float size = Sizes.Cell, bool isGain = false, bool isNamed = false)
    {
        var cell = RewardCell(parent, size: size).Named("Loot");
        var anchor = cell.HoldAnchor();
        var number = cell.Amount.GameObject.AddComponent<UITextInt>();
        List<UIChestInfo> parts =
        [
            anchor.GameObject.AddComponent<UIChestInfoIcon>(icon => (icon.anchorLoot, icon.useSmallIcon) = (anchor, true)),
            cell.GameObject.AddComponent<UIChestInfoCount>(count => (count.countText, count.panelContainer) = (number, number.GameObject)),
            cell.GameObject.AddComponent<LootCellCount>(count => (count.cell, count.isGain) = (cell, isGain)),
            cell.GameObject.AddComponent<UIChestInfoTooltipButton>(press => press.button = cell.Pressable()),
        ];
        if (isNamed)
        {
            // From the same height down: long names take two lines before they shrink.
            var title = Title(cell, "", Letters.Body).Size(size * 1.15f, 108).FromBottom(-72);
            title.Alignment = TextAlignment.UpperCenter;
            parts.Add(cell.GameObject.AddComponent<UIChestInfoName>(name => name.nameText = title));
        }
        var all = cell.GameObject.AddComponent<UIChestInfoList>(list => list.chestInfos = [.. parts]);
        return cell.GameObject.AddComponent<UIChest>(line => line.chestInfo = all);
    }

    /// <summary>The bare picture of an item of loot.</summary>
    public static UIChest LootIcon(Component parent, float size)
    {
        var anchor = Anchor(parent, width: size, height: size);
        var icon = anchor.GameObject.AddComponent<UIChestInfoIcon>(made => (made.anchorLoot, made.useSmallIcon) = (anchor, true));
        return anchor.GameObject.AddComponent<UIChest>(chest => chest.chestInfo = icon);
    }

    /// <summary>For paper: goods in a row, and below them sixteen places for loot, four across.</summary>
    public static UILootGainPanel LootPanel(Component parent, float width = Sizes.DialogRoom)
    {
        const int across = 4, headerGoods = 3;
        var root = Group(parent, "LootPanel").SetSize(width, Sizes.HeaderHeight + across * (Sizes.Cell + Sizes.Gap));
        var header = Group(root, "Header").Wide(1, Sizes.HeaderHeight).Abreast(Sizes.Margin);
        var places = Group(root, "Places").Fill(0, 0, 0, Sizes.HeaderHeight + Sizes.Gap);
        places.GameObject.AddComponent<GridGroup>(static grid =>
            (grid.Columns, grid.CellSize, grid.Spacing, grid.ChildAlignment) = (across, new(Sizes.Cell), new(Sizes.Gap), ChildAlignment.UpperCenter));
        return root.GameObject.AddComponent<UILootGainPanel>(panel =>
        {
            (panel.headerLootsPanel, panel.lootRewardsPool) = (header.GameObject.AddComponent<CanvasGroup>(), Pool(places, LootPlace));
            panel.headerLootUIs = [.. Enumerable.Range(0, headerGoods).Select(_ => Resource(header, Letters.Heading))];
        });
    }

    static UILootGain LootPlace()
    {
        var root = GameObject.WithRect("Place").Rect.SetSize(Sizes.Cell, Sizes.Cell);
        Inset(root, Sizes.Cell, Sizes.Cell, isLight: true);
        var chest = Icon(root, null, Sizes.TightCell);
        var loot = LootCell(root, isGain: true).Arriving(from: 0.4f);
        return root.GameObject.AddComponent<UILootGain>(place =>
        {
            (place.chestPanel, place.chestImage, place.lootPanel, place.uiChest) = (chest.GameObject, chest, loot.GameObject, loot);
            place.onLootSet.Add(static () => AudioManagerMeta.PlaySFX(SFX.LootCollect));
        });
    }
}
