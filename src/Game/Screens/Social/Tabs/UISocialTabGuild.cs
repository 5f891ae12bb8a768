/*
 * Holds the guild tabs: the guild's chat, the search for a guild and the form for a new one. The
 * base waits for the guild service: Load either calls SetupUI at once or subscribes to
 * onInitialized, whose handler comes back through Reload to Load. The subclasses name their host
 * and fill it in SetupUI, and two of them decide from the guild info when they are locked.
 */
namespace Orvane.UI.MetaUI;

/// <summary>A tab that has nothing to show until the guild service knows whether the player is in a guild.</summary>
public abstract class UISocialTabGuildBase : UISocialTab
{
    /// <summary>
    /// True until a Load has found the guild service ready and called SetupUI. Unload leaves it as
    /// it is, because clearing m_isLoaded is enough to let the next Load through.
    /// </summary>
    protected bool m_isDirty = true;

    /// <summary>Holds what the tab shows.</summary>
    protected abstract UIWidgetLoadDelay Host { get; }

    public bool IsDirty() => m_isDirty;

    public override bool IsReadyToLoad() => Guilds?.IsInit() == true;

    /// <summary>
    /// While the service is not ready the host has not been asked for anything, so the tab counts
    /// as done without it.
    /// </summary>
    public override bool IsDoneLoading() => m_isLoaded && (!IsReadyToLoad() || Host.IsLoaded());

    public override void Load()
    {
        if (m_isLoaded && !m_isDirty)
            return;
        base.Load();
        // AddListeners first removes both handlers, so the onInitialized subscription below must
        // come after it or it would be lost.
        AddListeners();
        m_isDirty = !IsReadyToLoad();
        if (m_isDirty)
            Guilds?.onInitialized += OnGuildUpdated;
        else
            SetupUI();
    }

    public override void Reload() => Load();

    public override void OnDisplay()
    {
        base.OnDisplay();
        // A tab that is still dirty gets another try here, which matters if there was no service
        // to subscribe to; one that is set up returns at the top of Load.
        Reload();
    }

    public override void Unload()
    {
        base.Unload();
        RemoveListeners();
        UnloadContent(Host);
    }

    public void AddListeners()
    {
        RemoveListeners();
        Guilds?.onGuildInfoChanged += OnGuildUpdated;
    }

    public void RemoveListeners()
    {
        Guilds?.onInitialized -= OnGuildUpdated;
        Guilds?.onGuildInfoChanged -= OnGuildUpdated;
    }

    public void OnGuildUpdated()
    {
        Guilds?.onInitialized -= OnGuildUpdated;
        if (m_isLoaded)
            Reload();
        else
            m_isDirty = true;
    }

    protected virtual void SetupUI() { }
}

/// <summary>The table of the player's own guild.</summary>
public sealed class UISocialTabGuild : UISocialTabGuildBase
{
    public UIWidgetLoadDelay chatLoadWidget = null!;

    protected override UIWidgetLoadDelay Host => chatLoadWidget;

    /// <summary>
    /// Locked only once the service is ready and knows of no guild: a null guildInfo gives 0, just
    /// as a UID of 0 does. Before that the tab stays open.
    /// </summary>
    public override bool IsLocked() => Guilds is { } guilds && guilds.IsInit() && (guilds.guildInfo?.GetGuildUID() ?? 0) == 0;

    public override void Reload()
    {
        base.Reload();
        if (m_isDirty && chatLoadWidget.IsLoaded())
            chatLoadWidget.GetLoadedWidget<UIGuildChat>()!.Reload();
    }

    protected override void SetupUI()
    {
        if (chatLoadWidget.IsLoaded())
            chatLoadWidget.GetLoadedWidget<UIGuildChat>()!.Reload();
        else
            LoadContent<UIGuildChat>(chatLoadWidget, OnChatViewLoadDone);
    }

    void OnChatViewLoadDone(UIGuildChat chat)
    {
        chat.Preload();
        // The page comes from Preload, which must have run before the chat is loaded.
        chat.Initialize(m_parentPage!);
    }
}

/// <summary>
/// The search for a guild. A host that is already loaded is left alone, so setting up again does
/// not start a second search widget.
/// </summary>
public sealed class UISocialTabFindGuild : UISocialTabGuildBase
{
    public UIWidgetLoadDelay searchLoadDelay = null!;

    protected override UIWidgetLoadDelay Host => searchLoadDelay;

    protected override void SetupUI()
    {
        if (!searchLoadDelay.IsLoaded())
            LoadContent<UIGuildSearch>(searchLoadDelay, search =>
            {
                search.Load();
                m_parentPage?.TakeSwipesOf(search.guildList.guildScroller);
            });
    }
}

public sealed class UISocialTabCreateGuild : UISocialTabGuildBase
{
    public UIWidgetLoadDelay createGuildLoadWidget = null!;

    protected override UIWidgetLoadDelay Host => createGuildLoadWidget;

    /// <summary>
    /// The reverse of the guild tab: a ready service with a guildInfo locks the form, and an
    /// unknown state leaves it open.
    /// </summary>
    public override bool IsLocked() => Guilds is { guildInfo: not null } guilds && guilds.IsInit();

    protected override void SetupUI()
    {
        if (!createGuildLoadWidget.IsLoaded())
            LoadContent<UIGuildCreate>(createGuildLoadWidget, static form => form.Load());
    }
}
