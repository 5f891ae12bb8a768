/*
 * Two overlays that show past battles in a UIPvPHistory list. Each builds its page in Make, asks
 * PvPManager for battles when it opens, and fills the list from the answer if it is still open by
 * then. The defence overlay also adds up the trophies, shows a loading panel until the answer is
 * in, and keeps the answer so that closing can acknowledge it.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.PvP;

/// <summary>The battle log: the player's last battles, asked for anew at every opening.</summary>
public sealed class UIPvPFullHistory : UIOverlay<UIPvPFullHistory>
{
    public const string Bundle = "meta/battlelog/prefabs", Asset = "Overlay_BattleLog";

    public UIPvPHistory historyList = null!;

    public override void Unload() => historyList.Unload();

    protected override void OnOpen()
    {
        base.OnOpen();
        PvPManager.instance?.ServerUpdateHistory((error, battles) =>
        {
            // The answer may come after the player has closed the overlay, and must not fill a
            // list that was already unloaded.
            if (error == null && this != null && isOpen)
                historyList.SetHistory(battles);
        });
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var (screen, room, _) = Build.Page<UIPvPFullHistory>(Asset, "MainView/Battle/LogTitle");
        screen.historyList = UIPvPHistory.Make(room);
        return screen.GameObject;
    }
}

/// <summary>The attacks that came while the player was away, and what they cost or brought. Closing it marks them as seen.</summary>
public sealed class UIPvPDefendHistory : UIOverlay<UIPvPDefendHistory>
{
    public const string Asset = "Overlay_DefendHistory";

    public UIPvPHistory historyList = null!;
    public GameObject loadingPanel = null!;
    public GoodsLabel totalMmrChangeText = null!;

    /// <summary>
    /// Set when an answer is shown and needed again in OnClose; null while none has come.
    /// </summary>
    [NotCopied] PvPDefendHistory? m_entry;

    /// <summary>
    /// A null history is valid: the list shows its empty notice and the total reads +0.
    /// </summary>
    public void SetEntry(PvPDefendHistory? history)
    {
        m_entry = history;
        loadingPanel.SetActive(false);
        historyList.SetHistory(history?.GetDefenderHistory());
        totalMmrChangeText.GameObject.SetActive(true);
        UIPvPHistoryEntry.ShowChange(totalMmrChangeText, history?.GetMyMMRDelta() ?? 0);
    }

    public override void Unload() => historyList.Unload();

    protected override void OnOpen()
    {
        base.OnOpen();
        // The loading panel and the total take turns: one shows until SetEntry swaps them, so no
        // total from an earlier opening is seen.
        loadingPanel.SetActive(true);
        totalMmrChangeText.GameObject.SetActive(false);
        PvPManager.instance?.ServerGetDefendHistory((error, attacks) =>
        {
            if (error != null)
                OrvDebug.LogWarning("[UIPvPHistory].OnDefendHistoryUpdated Error: " + error);
            else if (this != null && isOpen)
                SetEntry(attacks);
        });
    }

    protected override void OnClose()
    {
        // Needs the entry, so it must run before the field is cleared below. If the overlay closes
        // before an answer, it passes null.
        PvPRestAPI.AckDefenderHistory(m_entry);
        // A list that came meanwhile has named the same attacks, and would open this again with nothing in it.
        PvPManager.instance?.ClientPredictAckPvPHistory();
        m_entry = null;
        base.OnClose();
    }

    [Template(UIPvPFullHistory.Bundle, Asset)]
    static GameObject Make()
    {
        var (screen, room, head) = Build.Page<UIPvPDefendHistory>(Asset, "MainView/Battle/LogAway");
        screen.historyList = UIPvPHistory.Make(room);
        screen.loadingPanel = Build.Title(room, "Common/Loading").Arriving(8, from: 0).GameObject;
        screen.totalMmrChangeText = Build.Chip(head.Column, Goods.Thing("Trophy", 0), Letters.Heading).Right(0);
        return screen.GameObject;
    }
}
