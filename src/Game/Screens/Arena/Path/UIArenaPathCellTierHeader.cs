/*
 * Shows one arena with its picture, its stop on the rail and a chip that counts the trophies still
 * missing. The list fills a pooled row through Initialize, and the arena stored there is what the
 * info button opens.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>An arena on the road: its picture, its name, and how far off it still is.</summary>
public sealed class UIArenaPathCellTierHeader : UIArenaPathCell
{
    const float Height = 640;

    public ArenaPoster poster = null!;
    public UIButton infoButton = null!;

    GoodsLabel toGo = null!;

    [field: NotCopied]
    public ArenaTier? arenaTier_ { get; private set; }

    public void Initialize(ArenaTier? arenaTier)
    {
        // Without an arena the row keeps its old look, but the info button no longer opens
        // anything.
        if ((arenaTier_ = arenaTier) == null)
            return;
        poster.Show(arenaTier!);
        ShowStop(arenaTier!.trophies);
        // An arena at 2,000 shows 150 to a player with 1,850; from 2,000 on the chip is hidden.
        int missing = arenaTier.trophies - CurrentPlayer.trophies;
        toGo.GameObject.SetActive(missing > 0);
        toGo.Show(new(Look.Piece("Lock"), new StringParamLoc("MainView/ArenaPath/ToGo", [$"{missing:n0}"])));
    }

    /// <summary>
    /// The rail does not ask here for the arena's threshold; LayRail takes it from
    /// CellData.Threshold.
    /// </summary>
    public override int GetMmrAtDivide() => 0;

    public override void Unload() => poster.Unload();

    public void OnInfoButton()
    {
        if (arenaTier_ != null)
            UIOverlayManager.instance?.OpenArenaInfoDialog(arenaTier_);
    }

    internal static UIArenaPathCellTierHeader Make()
    {
        var (cell, column) = Row<UIArenaPathCellTierHeader>(Height + Sizes.Gap);
        cell.AddStop(column, 140);
        cell.poster = ArenaPoster.Make(column, PlateWidth, Height).Right(0);
        cell.infoButton = Build.InfoButton(cell.poster, cell.OnInfoButton).Pin(1, 1, -88, -90);
        cell.toGo = Build.Chip(cell.poster, new(Look.Piece("Lock")), Letters.Label).At(0, 1).Place(32, -40);
        return cell;
    }
}
