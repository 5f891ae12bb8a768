using Orvane.Engine;

namespace Orvane.UI;

/// <summary>
/// Something heavy on a screen, which is told when to load and when to let go.
/// Unless it says otherwise, that is when the screen opens and when it has closed.
/// </summary>
public interface IUIOverlayLoadable
{
    UIOverlayLoader.LoadEvent GetDefaultPreloadEvent() => UIOverlayLoader.LoadEvent.None;
    UIOverlayLoader.LoadEvent GetDefaultLoadEvent() => UIOverlayLoader.LoadEvent.OnOpen;
    UIOverlayLoader.LoadEvent GetDefaultReloadEvent() => UIOverlayLoader.LoadEvent.None;
    UIOverlayLoader.UnloadEvent GetDefaultUnloadEvent() => UIOverlayLoader.UnloadEvent.OnClosed;
    void OnOverlayPreload() { }
    void OnOverlayLoad();
    void OnOverlayReload() { }
    void OnOverlayUnload();
}

/// <summary>Keeps some components on only while its screen is displayed, and tells of it.</summary>
public sealed class UIOverlayLoadable : Component, IUIOverlayLoadable
{
    /// <summary>Off, it does nothing at all.</summary>
    public bool setEnableState = true;

    public Component?[] switchedComponents = [];

    public readonly Signal onPreload = new(), onLoad = new(), onReload = new(), onUnload = new();

    public UIOverlayLoader.LoadEvent GetDefaultLoadEvent() => UIOverlayLoader.LoadEvent.OnDisplay;
    public UIOverlayLoader.UnloadEvent GetDefaultUnloadEvent() => UIOverlayLoader.UnloadEvent.OnHidden;
    public void OnOverlayPreload() => Tell(onPreload);
    public void OnOverlayLoad() => Tell(onLoad, switchTo: true);
    public void OnOverlayReload() => Tell(onReload);
    public void OnOverlayUnload() => Tell(onUnload, switchTo: false);

    void Tell(Signal news, bool? switchTo = null)
    {
        if (!setEnableState)
            return;
        if (switchTo is { } isOn)
            foreach (var component in switchedComponents)
                component?.Enabled = isOn;
        news.Raise();
    }
}
