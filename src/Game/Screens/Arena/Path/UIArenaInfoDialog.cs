/*
 * Adds a row of victory gold to the inherited chest dialog: Make builds the layout and sets the
 * inherited fields along with its own two, and Initialize lets the base do its share before it
 * fills in the gold.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>What a win in one arena brings: its chests, and its gold so many times a day.</summary>
public sealed class UIArenaInfoDialog : UIChestContentsDialog
{
    /// <summary>
    /// Hides the inherited name, so that the attribute on Make takes this one.
    /// </summary>
    public new const string Asset = "Overlay_ArenaInfo";

    public GoodsLabel goldCountText = null!;
    public LocalizedLabel goldTimesText = null!;

    public override void Initialize(ArenaTier? arenaTier, string? header, IReadOnlyList<ChestTypes>? chestTypes)
    {
        // The title comes from GetHeaderText(), not from the header passed in.
        base.Initialize(arenaTier, GetHeaderText(), chestTypes);
        // Without an arena the base has still run, but the gold row keeps what it showed.
        if (arenaTier == null)
            return;
        goldCountText.Show(Goods.Thing("Gold", arenaTier.GetVictoryGold()?.dropCount ?? 0));
        goldTimesText.Term = new("MainView/ArenaPath/GoldTimes", [arenaTier.GetVictoryGoldDailyMaxTimes()]);
    }

    [Template(UIArenaRewardPath.Bundle, Asset)]
    static GameObject Make()
    {
        var (screen, room, _, _, title, _) = Build.Dialog<UIArenaInfoDialog>(Asset, "");
        room.GetComponent<VerticalGroup>()!.Spacing = Sizes.Gap;
        (screen.headerText, screen.arenaNameText) = (title, Build.InkTitle(room, "", Letters.Heading, Sizes.DialogRoom));
        var gold = Build.Row(room, Tone.Dark, Sizes.RowHeight, Sizes.DialogRoom);
        screen.goldCountText = Build.Amount(gold, Goods.Thing("Gold", 0), Letters.Heading).Left(Sizes.RowPadding);
        screen.goldTimesText = Build.Note(gold, "", Letters.Body, maxWidth: 820).Right(Sizes.Margin);
        // Made after the gold row, so the chest lines follow below it in the column.
        screen.rewardLinePrefabPool = Build.Pool(room, UIArenaPathChestLine.Make);
        return screen.GameObject;
    }
}
