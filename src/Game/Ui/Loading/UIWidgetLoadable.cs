using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>A widget that builds its content when it is displayed or its overlay opens, and drops it when that has closed.</summary>
public class UIWidgetLoadable : UIWidget, IUIOverlayLoadable
{
    protected bool m_isLoaded;

    public virtual UIOverlayLoader.LoadEvent GetDefaultPreloadEvent() => UIOverlayLoader.LoadEvent.None;

    public virtual UIOverlayLoader.LoadEvent GetDefaultLoadEvent() => UIOverlayLoader.LoadEvent.OnOpen;

    public virtual UIOverlayLoader.LoadEvent GetDefaultReloadEvent() => UIOverlayLoader.LoadEvent.None;

    public virtual UIOverlayLoader.UnloadEvent GetDefaultUnloadEvent() => UIOverlayLoader.UnloadEvent.OnClosed;

    public virtual void OnOpen() => Refresh();

    public virtual void OnClosed()
    {
        if (m_isLoaded)
            Unload();
    }

    public virtual bool IsCanLoad() => true;

    public virtual void Load()
    {
        if (m_isLoaded || !IsCanLoad())
            return;
        Reload();
        m_isLoaded = true;
    }

    /// <summary>Builds the content, for the first time or anew.</summary>
    public virtual void Reload() { }

    public virtual void OnOverlayPreload() { }

    public virtual void OnOverlayLoad() => Load();

    public virtual void OnOverlayReload() => Refresh();

    public virtual void OnOverlayUnload() => Unload();

    public override void OnDisplay()
    {
        base.OnDisplay();
        Load();
    }

    public override void Unload()
    {
        base.Unload();
        m_isLoaded = false;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        try
        {
            Unload();
        }
        catch (Exception error)
        {
            // What it wants to give back may have gone before it, and that is no fault.
            Log.Info(error.Message, this);
        }
    }

    void Refresh()
    {
        if (m_isLoaded)
            Reload();
        else
            Load();
    }
}
