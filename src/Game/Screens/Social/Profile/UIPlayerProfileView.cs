using Orvane.Engine;
using Orvane.Social;

namespace Orvane.UI.MetaUI;

/// <summary>Anybody's public profile. It is fetched when the page opens, and the player's own again after they have changed.</summary>
public sealed class UIPlayerProfileView : UIOverlay<UIPlayerProfileView>
{
    public GameObject? loadingPanel, notFoundPanel;
    public UIWidget? profileWidget;
    public ScrollRect? profileScrollRect;
    public UIAnchor? anchorPlayerInfo;

    UIPlayerInfo? m_playerInfo;
    [NotCopied] GuildsSubManager? guilds;
    uint m_uid, shownGid;
    string? m_playerId;
    bool m_isDirty, m_isLoaded;

    // Only the answer to the last of them counts.
    int requests;

    public static OrvAssetPrefab Prefab => new(ProfileTemplates.Bundle, ProfileTemplates.Page);

    public void SetPlayer(uint uid) => SetPlayer(uid, null);

    public void SetPlayer(string playerId) => SetPlayer(0, playerId);

    public void Load()
    {
        if (m_isLoaded && !m_isDirty)
            return;
        Follow(GuildsSubManager.instance);
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
        ShowNoProfile(isLoading: true);
        Reload();
    }

    public void Reload()
    {
        int request = ++requests;
        if (m_uid == 0 && string.IsNullOrEmpty(m_playerId))
        {
            OrvDebug.LogWarning("[UIPlayerProfileView] No player ID set");
            ShowNoProfile(isLoading: false);
            return;
        }
        (m_isDirty, m_isLoaded) = (false, true);
        MetaManager.instance!.GetSubManager<SocialSubManager>()!.ServerGetProfile(m_playerId, m_uid, (error, profile) =>
        {
            if (request == requests && !IsDestroyed)
                OnGetProfileServerDone(error, profile);
        });
    }

    public override void Unload()
    {
        base.Unload();
        m_playerInfo?.Unload();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Load();
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        if (m_isLoaded && m_isDirty)
            Reload();
    }

    protected override void Detach()
    {
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
        Follow(null);
        (m_uid, m_playerId, m_isLoaded, shownGid) = (0, null, false, 0);
        requests++;
    }

    void SetPlayer(uint uid, string? playerId)
    {
        if ((m_uid, m_playerId) == (uid, playerId))
            return;
        (m_uid, m_playerId, m_isDirty) = (uid, playerId, true);
        if (m_isLoaded)
            Load();
    }

    void Follow(GuildsSubManager? service)
    {
        guilds?.onGuildInfoChanged -= OnGuildInfoChanged;
        guilds?.onGuildIdChanged -= OnGuildIdChanged;
        guilds = service;
        guilds?.onGuildInfoChanged += OnGuildInfoChanged;
        guilds?.onGuildIdChanged += OnGuildIdChanged;
    }

    /// <summary>Also for somebody who has only just come in.</summary>
    void OnGuildInfoChanged()
    {
        if (guilds!.IsMyGuild(shownGid) || guilds.IsGuildMate(m_uid))
            Reload();
    }

    void OnGuildIdChanged(uint oldID, uint newID, Zarkona.GuildInfo? oldGuildInfo, Zarkona.GuildInfo? newGuildInfo)
    {
        if (shownGid != 0 && (shownGid == oldID || shownGid == newID))
            Reload();
    }

    void OnPlayerDataChanged(Zarkona.PlayerData? player) => m_isDirty |= player != null && (player.uid == m_uid || player.id == m_playerId);

    void OnGetProfileServerDone(string? error, PlayerProfile? profile)
    {
        if (profile == null || OrvRestAPI.IsValidErr(error))
        {
            ShowNoProfile(isLoading: false);
            return;
        }
        bool isAnew = profileWidget?.IsDisplayed() != true;
        shownGid = profile.guildUid;
        notFoundPanel?.SetActive(false);
        loadingPanel?.SetActive(false);
        profileWidget?.DisplayInstant();
        (m_playerInfo ??= anchorPlayerInfo?.AddOrGetChild<UIPlayerInfo>())?.Load(profile);
        if (isAnew)
            profileScrollRect?.VerticalPosition = 1;
    }

    void ShowNoProfile(bool isLoading)
    {
        loadingPanel?.SetActive(isLoading);
        notFoundPanel?.SetActive(!isLoading);
        profileWidget?.HideInstant();
    }
}
