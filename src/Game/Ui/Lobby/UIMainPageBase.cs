using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>
/// A page of the lobby. It may be loaded, opened and focused again without having been closed, so whatever it listens
/// to it first stops listening to. Overrides call their base first.
/// </summary>
public abstract class UIMainPageBase : Component, IUnloadable
{
    /// <summary>What the status bar shows while this is the current page.</summary>
    public UIPlayerStatus.StatusType statusDisplay = UIPlayerStatus.GetDefaultStatusDisplay();

    public Action? onFocusAction, onUnfocusAction, onOpenAction, onCloseAction;

    public bool IsOpen { get; private set; }
    public bool IsInFocus { get; private set; }
    public UIMainView? MainView { get; private set; }

    public virtual void Load(UIMainView mainView) => MainView = mainView;

    /// <summary>A drag sideways over this list turns the lobby's pages.</summary>
    public void TakeSwipesOf(RecyclingScroller list) => (list.scrollRect as UIScrollRect)?.parentScrollRect = MainView?.scrollPage.scrollRect;

    public virtual void OnOpen()
    {
        IsOpen = true;
        onOpenAction?.Invoke();
    }

    public virtual void OnClose()
    {
        IsOpen = false;
        onCloseAction?.Invoke();
    }

    public virtual void OnFocus()
    {
        IsInFocus = true;
        GetComponent<PictureKeeper>()?.KeepShown();
        onFocusAction?.Invoke();
    }

    public virtual void OnUnfocus()
    {
        IsInFocus = false;
        GetComponent<PictureKeeper>()?.KeepShown();
        onUnfocusAction?.Invoke();
    }

    public virtual void Unload() { }

    public virtual UIPlayerStatus.StatusType GetStatusDisplay() => statusDisplay;
}
