/*
 * Fills a reward cell with pass points, the kill count and a notice for when the points have run
 * out. Make builds the cell once and leaves it hidden; EndGameView calls Initialize with the
 * numbers and shows it when the report has points for kills.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>A cell among a battle's rewards: the points for the pass, and the kills that earned them.</summary>
public sealed class BattlePassEndGamePointsView : Component
{
    public UITextInt? killCountText, battlePassPointText;
    public GameObject outOfPointsText = null!;

    public void Initialize(int killCount, OrvBattlePassPointsReport battlePassPointsReport)
    {
        killCountText?.value = killCount;
        battlePassPointText?.value = battlePassPointsReport.GetTotalPoints();
        outOfPointsText.SetActive(battlePassPointsReport.isOutOfPoints);
    }

    internal static BattlePassEndGamePointsView Make(Component row)
    {
        // The "+0" only holds the place until Initialize sets the value; with the format below, 25
        // reads "+25".
        var cell = Build.RewardCell(row, Goods.Thing("BattlePassPoints", "+0"), size: Sizes.ResultCell).Named("PassPoints").Arriving(6, from: 0.4f);
        var made = cell.GameObject.AddComponent<BattlePassEndGamePointsView>();
        made.battlePassPointText = cell.Amount.GameObject.AddComponent<UITextInt>(static number => number.format = "+{0}");
        made.killCountText = Build.Title(cell, "", Letters.Body, Sizes.ResultCell * 1.15f).FromBottom(-44).GameObject
            .AddComponent<UITextInt>(static number => (number.localizedFormat, number.useLocalizedFormat) = ("BattlePass/Benched", true));
        made.outOfPointsText = Build.Tag(cell, Tone.Red, "BattlePass/OutOfPoints", Letters.Caption, Sizes.ResultCell + Sizes.Gap).FromTop(0).GameObject;
        // Hidden until EndGameView.FillRewards decides whether there is anything to show.
        cell.GameObject.SetActive(false);
        return made;
    }
}
