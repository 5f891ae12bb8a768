using Orvane.Engine;
using Orvane.UI;

namespace Orvane.UI
{
    /// <summary>The events of a screen that make what is heavy on it come and go.</summary>
    public sealed partial class UIOverlayLoader
    {
        public enum LoadEvent { None = -1, OnOpen = 0, OnFocus = 1, OnOpened = 2, OnDisplay = 3, OnDisplayed = 4 }

        public enum UnloadEvent { None = -1, OnClose = 0, OnUnfocus = 1, OnClosed = 2, OnHide = 3, OnHidden = 4 }
    }

    /// <summary>Something heavy on a screen, which is told when to load and when to let go.</summary>
    public interface IUIOverlayLoadable
    {
        UIOverlayLoader.LoadEvent GetDefaultPreloadEvent();
        UIOverlayLoader.LoadEvent GetDefaultLoadEvent();
        UIOverlayLoader.LoadEvent GetDefaultReloadEvent();
        UIOverlayLoader.UnloadEvent GetDefaultUnloadEvent();
        void OnOverlayPreload();
        void OnOverlayLoad();
        void OnOverlayReload();
        void OnOverlayUnload();
    }
}

namespace Orvane
{
    /// <summary>Holds an asset while it is enabled. A screen switches it on when it opens and off when it has closed.</summary>
    public abstract class AssetLoader : Component, IUIOverlayLoadable, IUnloadable
    {
        public abstract void Unload();

        public UIOverlayLoader.LoadEvent GetDefaultPreloadEvent() => UIOverlayLoader.LoadEvent.None;
        public UIOverlayLoader.LoadEvent GetDefaultLoadEvent() => UIOverlayLoader.LoadEvent.OnOpen;
        public UIOverlayLoader.LoadEvent GetDefaultReloadEvent() => UIOverlayLoader.LoadEvent.None;
        public UIOverlayLoader.UnloadEvent GetDefaultUnloadEvent() => UIOverlayLoader.UnloadEvent.OnClosed;
        public void OnOverlayPreload() { }
        public void OnOverlayLoad() => Enabled = true;
        public void OnOverlayReload() { }
        public void OnOverlayUnload() => Enabled = false;

        protected override void OnDisabled() => Unload();
    }
}
