/*
 * Shows one guild by its number, both as a panel that other screens can embed and as a page of its
 * own. SetGuild stores the number, Load or Reload asks GuildsSubManager for the listing, and Show
 * turns the answer into the guild's widget or the not-found panel. SetGuild must come before Load,
 * since number 0 leads straight to the not-found panel. While the manager isn't ready, Reload
 * waits on its onInitialized event. UIGuildProfileView wraps the panel and reloads or closes on
 * the manager's events.
 */
using Orvane.Engine;
using Orvane.Social;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>Any guild, of which only the number is known: it is fetched, and shown by whatever the anchor holds.</summary>
public sealed class UIGuildProfile : Component, IUnloadable
{
    public GameObject? loadingPanel, notFoundPanel;
    public UIWidget? profileWidget;
    public UIAnchor? anchorGuildInfo;

    [NotCopied] UIGuildInfo? m_guildInfo;
    uint m_uid;
    bool m_isDirty, m_isLoaded;

    // Only the answer to the last of them counts.
    int requests;

    /// <summary>
    /// Raised after an answer is shown, with the guild's number and whether it was found; the paths
    /// in Reload that ask nothing don't raise it.
    /// </summary>
    public event Action<uint, bool>? onLoadDone;

    public void SetGuild(uint uid)
    {
        // After Unload the number is 0, so setting the same guild again counts as a change.
        if (uid == m_uid)
            return;
        (m_uid, m_isDirty) = (uid, true);
        if (m_isLoaded)
            Reload();
    }

    public void Load()
    {
        if (m_isLoaded && !m_isDirty)
            return;
        // Only here does the loading panel appear. Reload leaves the panels alone while it asks
        // the server, so a guild already shown stays up until the new answer.
        ShowNoGuild(isLoading: true);
        Reload();
    }

    public void Reload()
    {
        int request = ++requests;
        var guilds = GuildsSubManager.instance;
        // Reload may be waiting and also be called directly; removing it first keeps it subscribed
        // at most once.
        guilds?.onInitialized -= Reload;
        if (m_uid == 0)
        {
            OrvDebug.LogWarning("[UIGuildProfile] No guild ID set");
            ShowNoGuild(isLoading: false);
        }
        else if (guilds == null)
            ShowNoGuild(isLoading: false);
        else if (!guilds.IsInit())
            guilds.onInitialized += Reload;
        else
        {
            (m_isDirty, m_isLoaded) = (false, true);
            guilds.ServerList(m_uid, isCheckJoinRequest: true, (error, listing, isJoinRequested) =>
            {
                if (request == requests)
                    Show(error, listing, isJoinRequested);
            });
        }
    }

    public void Unload()
    {
        GuildsSubManager.instance?.onInitialized -= Reload;
        if (m_isLoaded && m_guildInfo != null)
            m_guildInfo.Unload();
        (m_uid, m_isLoaded) = (0, false);
        // Drops an answer still on its way: with request 3 out, the count becomes 4 and the check
        // in the callback fails.
        requests++;
    }

    protected override void OnDestroyed()
    {
        // With the flag down, Unload leaves the child m_guildInfo alone.
        m_isLoaded = false;
        Unload();
    }

    void Show(string? error, GuildInfo? listing, bool isJoinRequested)
    {
        // The buttons depend on the player's own guild, which is being listed anew.
        if (GuildsSubManager.instance?.IsInit() == false)
        {
            Reload();
            return;
        }
        if (error != null)
            OrvDebug.LogWarning("[UIGuildProfile] Error getting profile: " + error);
        if (listing?.profile == null)
            ShowNoGuild(isLoading: false);
        else
        {
            loadingPanel?.SetActive(false);
            notFoundPanel?.SetActive(false);
            profileWidget?.DisplayInstant();
            (m_guildInfo ??= anchorGuildInfo?.AddOrGetChild<UIGuildInfo>())?.Load(listing, isJoinRequested);
        }
        onLoadDone?.Invoke(m_uid, listing?.profile != null);
    }

    void ShowNoGuild(bool isLoading)
    {
        loadingPanel?.SetActive(isLoading);
        notFoundPanel?.SetActive(!isLoading);
        profileWidget?.HideInstant();
    }
}

/// <summary>The page of a guild. It follows the player's own, and closes when they join or leave one.</summary>
public sealed class UIGuildProfileView : UIOverlay<UIGuildProfileView>
{
    public UIGuildProfile uiProfile = null!;

    [NotCopied] GuildsSubManager? guilds;
    uint m_uid;

    public void SetGuild(uint uid) => uiProfile.SetGuild(m_uid = uid);

    public void Reload() => uiProfile.Reload();

    public void Load()
    {
        Follow(GuildsSubManager.instance);
        uiProfile.Load();
    }

    public override void Unload()
    {
        base.Unload();
        uiProfile.Unload();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Load();
    }

    protected override void Detach() => Follow(null);

    /// <summary>
    /// The service is kept in a field so that the handlers come off the same object they were put
    /// on, even if the instance has changed since. Null only unsubscribes.
    /// </summary>
    void Follow(GuildsSubManager? service)
    {
        guilds?.onGuildInfoChanged -= OnGuildInfoChanged;
        guilds?.onGuildIdChanged -= OnGuildIdChanged;
        guilds = service;
        guilds?.onGuildInfoChanged += OnGuildInfoChanged;
        guilds?.onGuildIdChanged += OnGuildIdChanged;
    }

    void OnGuildInfoChanged()
    {
        if (isOpen && guilds?.IsMyGuild(m_uid) == true)
            Reload();
    }

    void OnGuildIdChanged(uint oldID, uint newID, GuildInfo? oldGuildInfo, GuildInfo? newGuildInfo) => Close();
}
