/*
 * Draws one battle as a recycled cell and starts the revenge for it. SetData fills each part from
 * the entry and picks between the revenge button, a word saying why there is none, or neither. A
 * click hides the button, asks for confirmation and then for a revenge game; success goes on
 * through a deep link, and failure comes back through Refill, which draws the entry again.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.PvP;

/// <summary>One battle of the log: who fought it, how it ended, and after a lost defence the way to a revenge.</summary>
public sealed class UIPvPHistoryEntry : ScrollerCellView
{
    public Image resultButton = null!, sign = null!;
    public LocalizedLabel resultText = null!, killScore = null!, revengeText = null!, attackTypeText = null!, attackTimeText = null!;
    public UIButton revengeButton = null!;
    public UIPvPPlayerInfo localPlayerInfo = null!, opponentInfo = null!;
    public GoodsLabel mmrChangeText = null!, myMmr = null!, otherMmr = null!;

    /// <summary>
    /// Kept for the click and for Refill. Unload clears it, so an answer that comes later changes
    /// nothing.
    /// </summary>
    [NotCopied] PvPHistory? m_entry;

    /// <summary>With its sign, in green or red.</summary>
    public static void ShowChange(GoodsLabel label, int trophies)
    {
        // The three parts of the format are for positive, negative and zero: 12 gives +12, -7
        // gives -7 and 0 gives +0, which is coloured as a gain.
        label.Show(Goods.Thing("Trophy", $"{trophies:+0;-0;+0}"));
        label.Label.Color = trophies < 0 ? Look.Short : Look.Good;
    }

    /// <summary>
    /// Cells are reused, so each changing part is written again, or the last battle would show
    /// through. A null entry leaves the cell as it was.
    /// </summary>
    public void SetData(PvPHistory? entry)
    {
        if (entry == null)
        {
            OrvDebug.LogWarning("[UIPvPHistoryEntry] Null entry", this);
            return;
        }
        m_entry = entry;
        resultButton.Sprite = Look.Piece(entry.IsMyVictory() ? "Row_Green" : "Row_Red");
        sign.Sprite = Look.Thing(entry.IsMyVictory() ? "Trophy" : "Soup");
        (resultText.Text, killScore.Text) = (entry.GetGameResultText(), $"{entry.GetMyKillScore()} : {entry.GetTargetKillScore()}");
        opponentInfo.SetInformation(entry.GetTargetPlayerId(), entry.GetTargetPlayerName(), entry.GetTargetGuildName(), entry.GetTargetGuildIconID(),
            entry.GetOtherMMR(), entry.GetTargetIsNameHighlighted());
        localPlayerInfo.ShowLocalPlayer();
        myMmr.Show(Goods.Thing("Trophy", $"{entry.GetMyMMR():n0}"));
        otherMmr.Show(Goods.Thing("Trophy", $"{entry.GetOtherMMR():n0}"));
        attackTypeText.Text = entry.GetAttackTypeText();
        // The age is worked out against the server's time when the cell is filled, and does not
        // move on until it is filled again.
        attackTimeText.Term = new("Chat/TimeAgo",
            [TimeUtil.GetTimeSpanString(ServerTime.Now - entry.GetTimestamp(), TimeUtil.TimeSpanFormat.SingleLetterClosest)]);
        ShowChange(mmrChangeText, entry.GetMyScoreDelta());

        // The first match wins: an opponent who is both online and shielded is shown as online.
        string? hindrance = entry.jsonData.isRevenged ? "Word/Revenged" : entry.isOnline ? "Word/Online" : entry.isShielded ? "Word/Shielded" : null;
        // Button and word never show together. If the battle allows no revenge, both are hidden;
        // if it does, the button shows when nothing hinders it, and the word otherwise.
        revengeButton.GameObject.SetActive(entry.IsAbleToRevenge() && hindrance == null);
        revengeText.GameObject.SetActive(entry.IsAbleToRevenge() && hindrance != null);
        revengeText.Term = hindrance ?? "";
    }

    public override void Unload()
    {
        localPlayerInfo.Unload();
        opponentInfo.Unload();
        m_entry = null;
    }

    public void OnRevengeButtonClick()
    {
        // The id is held in a local because the cell may show another battle by the time the
        // answer comes; the search and the link must still mean the one that was clicked.
        if (m_entry?.id is not { } id)
            return;
        // Hidden at once, so a second press cannot start another search while this one runs.
        revengeButton.GameObject.SetActive(false);
        PvPPreEnterVerifier.BattleConfirmation(() => PvPRestAPI.FindRevengeGame(id, (error, access, _) =>
        {
            if (access != null)
            {
                DeepLinkManager.instance?.InsertDeepLink(new DeepLinkRevenge(id));
                return;
            }
            // An error without a known reason shows no text, but the cell is still refilled below
            // so the button can return.
            if (PvPRestAPI.ReasonOf(error) is { } reason)
                MetaUIManager.DisplayErrorFloatingText((StringParamLoc)reason);
            Refill();
        }), Refill);
    }

    /// <summary>
    /// Draws whatever battle the cell holds now, which may not be the one clicked. The button comes
    /// back only if that entry still allows a revenge.
    /// </summary>
    void Refill()
    {
        if (this != null && m_entry != null)
            SetData(m_entry);
    }

    internal static UIPvPHistoryEntry Make()
    {
        const float height = 432, wordsAt = 304, upper = 124, lower = 0, foot = -132, sideWidth = Sizes.Column - wordsAt - Sizes.RowPadding;
        var cell = GameObject.WithRect("Battle").Rect.SetSize(Sizes.Column, height).GameObject.AddComponent<UIPvPHistoryEntry>();
        var row = Build.Row(cell, Tone.Dark, height);
        cell.resultButton = Build.Row(row, Tone.Green, height - Sizes.RowPadding * 2, 240).Left(Sizes.RowPadding);
        cell.resultText = Build.Title(cell.resultButton, "", Letters.Heading, 208).Place(0, -44);
        cell.killScore = Build.Title(cell.resultButton, "", Letters.Label, 208).Place(0, -116);
        cell.sign = Build.Icon(cell.resultButton, null, Sizes.RowHeight).Place(0, 80);

        (cell.opponentInfo, cell.otherMmr) = Side("Opponent", upper, Color.Hex(0xA03458));
        (cell.localPlayerInfo, cell.myMmr) = Side("Own", lower, Color.Hex(0x4A64B8));
        cell.attackTypeText = Build.Note(row, "", Letters.Caption, maxWidth: 660).Left(wordsAt + Sizes.Gap, foot + 24);
        cell.attackTimeText = Build.Note(row, "", Letters.Caption, maxWidth: 660).Left(wordsAt + Sizes.Gap, foot - 24);

        cell.mmrChangeText = Build.Chip(row, Goods.Thing("Trophy", 0), Letters.Body).Right(Sizes.PlatePadding, lower);
        cell.revengeButton = Build.IconButton(row, Tone.Blue, Goods.Thing("Nav_Battle", "Word/Revenge"), cell.OnRevengeButtonClick, 400, Sizes.Small)
            .Right(Sizes.RowPadding, foot);
        // Sits at the same height as the button, which works because SetData shows only one of
        // them.
        cell.revengeText = Build.Note(row, "", Letters.Body, maxWidth: 380).Right(Sizes.Margin, foot);
        return cell;

        // Each on the colour of its half of the board.
        (UIPvPPlayerInfo, GoodsLabel) Side(string name, float up, Color cloth)
        {
            // The halves start 124 apart and each band is 120 high (124 - 0 - 4), which leaves a
            // gap of 4 between them.
            Build.Inset(row, sideWidth, upper - lower - 4, isLight: true).Left(wordsAt - 8, up).Tinted(cloth);
            var person = Build.Group(row, name).SetSize(620, upper - lower).Left(wordsAt, up);
            var info = Build.PlayerInfo(person, 0, Tone.Blue, 480);
            // The whole group around the player opens the options, not just a small button.
            info.optionsButton = person.Pressable();
            return (info, Build.Chip(row, Goods.Thing("Trophy", 0)).Left(wordsAt + 620, up));
        }
    }
}
