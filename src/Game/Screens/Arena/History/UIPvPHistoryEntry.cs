using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.PvP;

/// <summary>One battle of the log: against whom, how it ended, and after a lost defence the way to a revenge.</summary>
public sealed class UIPvPHistoryEntry : ScrollerCellView
{
    public Image resultButton = null!;
    public LocalizedLabel resultText = null!, killScore = null!, revengeText = null!, attackTypeText = null!, attackTimeText = null!;
    public UIButton revengeButton = null!;
    public UIPvPPlayerInfo opponentInfo = null!;
    public GoodsLabel mmrChangeText = null!, otherMmr = null!;

    [NotCopied] PvPHistory? m_entry;

    /// <summary>With its sign, in green or red.</summary>
    public static void ShowChange(GoodsLabel label, int trophies)
    {
        label.Show(Goods.Thing("Trophy", $"{trophies:+0;-0;+0}"));
        label.Label.Color = trophies < 0 ? Look.Short : Look.Good;
    }

    public void SetData(PvPHistory? entry)
    {
        if (entry == null)
        {
            OrvDebug.LogWarning("[UIPvPHistoryEntry] Null entry", this);
            return;
        }
        m_entry = entry;
        resultButton.Sprite = Look.Piece(entry.IsMyVictory() ? "Row_Green" : "Row_Red");
        (resultText.Text, killScore.Text) = (entry.GetGameResultText(), $"{entry.GetMyKillScore()} : {entry.GetTargetKillScore()}");
        opponentInfo.SetInformation(entry.GetTargetPlayerId(), entry.GetTargetPlayerName(), entry.GetTargetGuildName(), entry.GetTargetGuildIconID(),
            entry.GetOtherMMR(), entry.GetTargetIsNameHighlighted());
        otherMmr.Show(Goods.Thing("Trophy", $"{entry.GetOtherMMR():n0}"));
        attackTypeText.Text = entry.GetAttackTypeText();
        attackTimeText.Term = new("Chat/TimeAgo",
            [TimeUtil.GetTimeSpanString(ServerTime.Now - entry.GetTimestamp(), TimeUtil.TimeSpanFormat.SingleLetterClosest)]);
        ShowChange(mmrChangeText, entry.GetMyScoreDelta());

        string? hindrance = entry.jsonData.isRevenged ? "Word/Revenged" : entry.isOnline ? "Word/Online" : entry.isShielded ? "Word/Shielded" : null;
        revengeButton.GameObject.SetActive(entry.IsAbleToRevenge() && hindrance == null);
        revengeText.GameObject.SetActive(entry.IsAbleToRevenge() && hindrance != null);
        revengeText.Term = hindrance ?? "";
    }

    public override void Unload()
    {
        opponentInfo.Unload();
        m_entry = null;
    }

    public void OnRevengeButtonClick()
    {
        if (m_entry?.id is not { } id)
            return;
        revengeButton.GameObject.SetActive(false);
        PvPPreEnterVerifier.BattleConfirmation(() => PvPRestAPI.FindRevengeGame(id, (error, access, _) =>
        {
            if (access != null)
            {
                DeepLinkManager.instance?.InsertDeepLink(new DeepLinkRevenge(id));
                return;
            }
            if (error is PvPRestAPI.TARGET_ONLINE or PvPRestAPI.TARGET_SHIELDED)
                MetaUIManager.DisplayErrorFloatingText(
                    (StringParamLoc)(error == PvPRestAPI.TARGET_ONLINE ? "MainView/Battle/LogTargetOnline" : "MainView/Battle/LogTargetShielded"));
            Refill();
        }), Refill);
    }

    void Refill()
    {
        if (this != null && m_entry != null)
            SetData(m_entry);
    }

    internal static UIPvPHistoryEntry Make()
    {
        const float wordsAt = 304;
        var cell = GameObject.WithRect("Battle").Rect.SetSize(Sizes.Column, Sizes.TaskRow).GameObject.AddComponent<UIPvPHistoryEntry>();
        var row = Build.Row(cell, Tone.Dark, Sizes.TaskRow);
        cell.resultButton = Build.Row(row, Tone.Green, 248, 240).Left(Sizes.RowPadding);
        cell.resultText = Build.Title(cell.resultButton, "", Letters.Heading, 208).Place(0, 44);
        cell.killScore = Build.Title(cell.resultButton, "", Letters.Label, 208).Place(0, -40);

        var person = Build.Group(row, "Opponent").SetSize(660, Sizes.RowHeight).Left(wordsAt, 56);
        cell.opponentInfo = Build.PlayerInfo(person, 0, Tone.Dark, 520);
        cell.opponentInfo.optionsButton = person.Pressable();
        cell.otherMmr = Build.Chip(row, Goods.Thing("Trophy", 0)).Left(wordsAt, -76);
        cell.attackTypeText = Build.Note(row, "", Letters.Caption, maxWidth: 400).Left(wordsAt + 260, -52);
        cell.attackTimeText = Build.Note(row, "", Letters.Caption, maxWidth: 400).Left(wordsAt + 260, -100);

        cell.mmrChangeText = Build.Chip(row, Goods.Thing("Trophy", 0), Letters.Label).Right(Sizes.RowPadding, 84);
        cell.revengeButton = Build.Button(row, Tone.Gold, "Word/Revenge", cell.OnRevengeButtonClick, 400).Right(Sizes.RowPadding, -52);
        cell.revengeText = Build.Note(row, "", Letters.Body, maxWidth: 380).Right(Sizes.Margin, -52);
        return cell;
    }
}
