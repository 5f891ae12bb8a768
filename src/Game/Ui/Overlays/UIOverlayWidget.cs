using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>The base of a part of a screen that follows the screen's life. One made inside an open screen catches up at its start.</summary>
public class UIOverlayWidget : Component
{
    /// <summary>The nearest above, unless the template names one.</summary>
    public UIOverlay? overlay;

    public bool isInFocus => overlay != null && overlay.isInFocus;

    public virtual bool IsDoneLoading() => true;

    protected override void OnStart()
    {
        if (overlay == null)
            overlay = GameObject.GetComponentInParent<UIOverlay>();
        if (overlay == null)
        {
            Log.Warning("[UIOverlayWidget] No overlay found in parent", this);
            return;
        }
        overlay.onOpen.Add(OnOverlayOpen);
        overlay.onOpened.Add(OnOverlayOpened);
        overlay.onClose.Add(OnOverlayClose);
        overlay.onClosed.Add(OnOverlayClosed);
        if (!overlay.isOpen)
            return;
        OnOverlayOpen(overlay);
        OnOverlayOpened(overlay);
    }

    protected override void OnDestroyed()
    {
        overlay?.onOpen.Remove(OnOverlayOpen);
        overlay?.onOpened.Remove(OnOverlayOpened);
        overlay?.onClose.Remove(OnOverlayClose);
        overlay?.onClosed.Remove(OnOverlayClosed);
    }

    protected virtual void OnOverlayOpen(UIOverlay openOverlay) { }

    protected virtual void OnOverlayOpened(UIOverlay openOverlay) { }

    protected virtual void OnOverlayClose(UIOverlay closeOverlay) { }

    protected virtual void OnOverlayClosed(UIOverlay closeOverlay) { }
}
