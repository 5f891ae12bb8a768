using Orvane.Engine;
using Orvane.UI;

namespace Orvane;

/// <summary>Holds an asset while it is enabled. A screen switches it on when it opens and off when it has closed.</summary>
public abstract class AssetLoader : Component, IUIOverlayLoadable, IUnloadable
{
    public abstract void Unload();

    public void OnOverlayLoad() => Enabled = true;
    public void OnOverlayUnload() => Enabled = false;

    protected override void OnCreated() => UIOverlayLoader.AddTo(this);

    protected override void OnDisabled() => Unload();
}
