using Orvane.Engine;
using Orvane.Social;

namespace Orvane.UI.MetaUI;

/// <summary>A tab of the Social page. It makes what it shows when it is first chosen, and lets go of it when the page is left.</summary>
public class UISocialTab : UIWidget
{
    public delegate void SocialTabDelegate();

    public UIAnchor? attnCountAnchor;

    [NotCopied] protected UIMainPageSocial? m_parentPage;
    protected bool m_isLoaded;

    public event SocialTabDelegate? onAttentionCountChanged;

    protected static GuildsSubManager? Guilds => GuildsSubManager.instance;

    public virtual bool IsLocked() => false;

    public virtual string? GetLockedText() => null;

    public virtual void Preload(UIMainPageSocial parentPage) => m_parentPage = parentPage;

    public virtual bool IsDonePreloading() => true;

    public virtual bool IsDoneLoading() => m_isLoaded;

    public virtual void Load()
    {
        if (m_isLoaded)
            return;
        m_isLoaded = true;
        OnAttnCountChanged();
    }

    public virtual void Reload() { }

    public virtual int GetAttentionCount() => 0;

    public virtual bool IsReadyToLoad() => true;

    public void OnAttnCountChanged() => onAttentionCountChanged?.Invoke();

    public override void Unload()
    {
        base.Unload();
        if (attnCountAnchor != null)
            attnCountAnchor.RemoveChild();
        m_isLoaded = false;
    }

    /// <summary>The host may keep its widget for a while, but that must stop listening now.</summary>
    protected static void UnloadContent(UIWidgetLoadDelay host)
    {
        if (host == null)
            return;
        host.GetLoadedWidget<IUnloadable>()?.Unload();
        host.Unload();
    }

    /// <summary>Hands over the host's widget as soon as the tab is ready for it.</summary>
    protected void LoadContent<T>(UIWidgetLoadDelay host, Action<T> loaded) where T : class
    {
        if (IsReadyToLoad())
            host.Load(OnLoadDone);
        else
            host.LoadWithFunc(IsReadyToLoad, OnLoadDone);

        void OnLoadDone(UIWaitToLoadWidget _, GameObject widget, Dictionary<string, object?>? args) => loaded(widget.GetComponent<T>()!);
    }
}

/// <summary>The player's mail.</summary>
public sealed class UISocialTabMailbox : UISocialTab
{
    public UIWidgetLoadDelay messageViewLoadWidget = null!;

    [NotCopied] UIMailboxMessagesView? m_messageView;

    public override bool IsDoneLoading() => m_isLoaded && messageViewLoadWidget.IsLoaded();

    public override void Load()
    {
        if (m_isLoaded)
            return;
        base.Load();
        if (IsDisplayed() && m_messageView == null)
            ReloadUI();
    }

    public override void OnDisplay()
    {
        base.OnDisplay();
        ReloadUI();
    }

    /// <summary>The list marks the mail as read, once it has noted which of it is new.</summary>
    public void ReloadUI()
    {
        if (m_messageView != null)
            m_messageView.ReloadUI();
        else
            LoadContent<UIMailboxMessagesView>(messageViewLoadWidget, view =>
            {
                (m_messageView = view).Load();
                m_parentPage?.TakeSwipesOf(view.messageScroller);
            });
    }

    public override void Unload()
    {
        base.Unload();
        UnloadContent(messageViewLoadWidget);
        m_messageView = null;
    }
}
