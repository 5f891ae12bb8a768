using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>Lets a button open the profile of the player that it was last told of.</summary>
public sealed class UIPlayerProfile : Component
{
    public Button? button;

    uint m_uid;
    string? m_playerId;

    public void SetPlayer(uint uid) => (m_uid, m_playerId) = (uid, null);

    public void SetPlayer(string? playerId) => (m_uid, m_playerId) = (0, playerId);

    protected override void OnEnabled() => button?.Clicked.Add(OpenProfile);

    protected override void OnDisabled() => button?.Clicked.Remove(OpenProfile);

    void OpenProfile()
    {
        if (m_uid != 0)
            UIOverlayManager.instance?.OpenPlayerProfile(m_uid);
        else if (!string.IsNullOrEmpty(m_playerId))
            UIOverlayManager.instance?.OpenPlayerProfile(m_playerId);
    }
}

/// <summary>The labels of a summary of an attacker. Nothing fills or opens it: <see cref="UIPlayerProfileView"/> shows everybody.</summary>
public sealed class UIPlayerProfileZarkona : UIOverlay<UIPlayerProfileZarkona>
{
    public Label? playerNameText, playerIdText, curMMRText, playerLevelText, guildNameText, curArenaText, seasonHighestMMRText, seasonEndTime;
    public Label? prevSeasonMMRText, highestMMRText, winsText, enemiesKilledText, totalDonationsText, cardsFoundText;

    public void SetEntry(PvPDefendHistory history) { }
}
