/*
 * Fills a player's row from PlayerDataSimple and reports presses on it through onSelected. Load
 * stores the data, listens to the button once and calls Reload, which can be repeated to draw the
 * same data anew. Unload empties the anchors, stops listening and forgets the player. Nearly all
 * parts are optional, and those a template leaves null are passed over.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI.Widgets;

/// <summary>A player in a row: name, team level and when they were last seen. A template gives it the parts that it wants.</summary>
public sealed class UIPlayerDataSimple : Component, IUnloadable
{
    public delegate void SelectionDelegate(RectTransform? target, PlayerDataSimple? playerData);

    public Button? button;
    public UIAnchor? uiUnitAnchor, anchorFriendTag;
    public Label? nameText, facebookNameText;
    public UIPlayerNameHighlight? playerNameHighlight;
    public UITextInt? teamLvlText;
    public LocalizedLabel? lastOnlineText;
    public GameObject? youTag, facebookGroup, facebookIcon;
    [NotCopied] public SelectionDelegate? onSelected;

    [NotCopied] PlayerDataSimple? m_playerData;
    bool m_isLoaded;

    /// <summary>The label is off for a player of whom that is not known.</summary>
    public static void ShowLastSeen(LocalizedLabel label, DateTimeOffset? time, TimeUtil.TimeSpanFormat format)
    {
        label.Enabled = time != null;
        if (time != null)
            label.Term = new("Misc/LastUpdated", [TimeUtil.GetTimeSpanString(ServerTime.Now - time.Value, format)]);
    }

    public void Load(PlayerDataSimple? data)
    {
        // Null leaves the row as it was, with the earlier player still shown; emptying it takes
        // Unload.
        if (data == null)
            return;
        // A row loaded again for another player already listens, and a second handler would report
        // each press twice.
        if (!m_isLoaded)
            button?.Clicked.Add(OnButtonClick);
        (m_isLoaded, m_playerData) = (true, data);
        Reload();
    }

    public void Reload()
    {
        if (m_playerData is not { } player)
            return;
        bool isYou = player.uid == CurrentPlayer.data?.uid;
        nameText?.Text = player.playerName ?? "";
        playerNameHighlight?.Initialize(player.isNameHighlight);
        teamLvlText?.value = player.teamLvl;
        // For the player's own row the time is passed as null, which turns the label off and
        // leaves the "you" tag to speak.
        if (lastOnlineText != null)
            ShowLastSeen(lastOnlineText, isYou ? null : player.updatedAt, TimeUtil.TimeSpanFormat.SingleLetterClosest);
        youTag?.SetActive(isYou);
        // The social network parts and the friend tag are reset on each Reload, so whoever wants
        // them must set them after Load or Reload.
        facebookNameText?.GameObject.SetActive(false);
        anchorFriendTag?.RemoveChild();
        facebookIcon?.SetActive(false);
    }

    public void Unload()
    {
        uiUnitAnchor?.RemoveChild();
        anchorFriendTag?.RemoveChild();
        playerNameHighlight?.Unload();
        button?.Clicked.Remove(OnButtonClick);
        (m_isLoaded, m_playerData) = (false, null);
    }

    public void OnButtonClick() => onSelected?.Invoke(button?.Transform as RectTransform, m_playerData);

    /// <summary>
    /// Reports the same player as OnButtonClick, but with the unit's container as the target
    /// instead of the button.
    /// </summary>
    public void OnUnitButtonClick() => onSelected?.Invoke(uiUnitAnchor?.GetContainer(), m_playerData);
}
