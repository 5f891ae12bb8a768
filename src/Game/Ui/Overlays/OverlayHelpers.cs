using Orvane.Engine;
using Orvane.EventSystems;

namespace Orvane.UI.MetaUI;

/// <summary>Makes or opens an overlay when a button or another event asks for it.</summary>
public sealed class UIOverlaySpawn : Component
{
    public OrvAssetPrefab? prefab;
    public Transform? parent;

    /// <summary>Keeps the first overlay that it made.</summary>
    public bool isSingleton = true;

    public bool isRoot;

    public UIOverlay? overlay { get; private set; }

    public void SpawnOrOpen() => GetOrCreate()?.Open();

    public void Spawn() => GetOrCreate();

    UIOverlay? GetOrCreate()
    {
        if (overlay != null)
            return overlay;
        var made = UIOverlayController.instance!.CreateOverlay<UIOverlay>(prefab, parent, isRoot);
        overlay = isSingleton ? made : null;
        return made;
    }
}

/// <summary>Keeps some components off while the overlay on its object is closed.</summary>
public sealed class UIOverlayOptimizer : Component
{
    public List<Component> behavioursToDisable = [];

    /// <summary>At once, since a closed overlay's object has no next update.</summary>
    public void SetDirty(UIOverlay overlay)
    {
        foreach (var behaviour in behavioursToDisable)
            behaviour.Enabled = overlay.openState != UIOverlay.OpenState.Closed;
    }

    protected override void OnCreated()
    {
        if (GetComponent<UIOverlay>() is { } overlay)
        {
            overlay.onOpen.Add(SetDirty);
            overlay.onClosed.Add(SetDirty);
            return;
        }
        OrvDebug.LogWarning("Source overlay unassigned. Removing UIOverlayOptimizer", this);
        Destroy();
    }
}

/// <summary>Closes the overlay on its object when the player presses outside its window.</summary>
public sealed class UIOverlayHover : Component
{
    /// <summary>Only when that press ends.</summary>
    public bool closeOnInputUp = true;

    public RectTransform? windowRect;

    bool isWatching, isPressedOutside;

    public UIOverlay overlay => field ??= GetComponent<UIOverlay>()!;

    public void OnOpened(UIOverlay overlay) => (isWatching, isPressedOutside) = (true, false);

    public void OnClosed(UIOverlay overlay) => isWatching = false;

    // For as long as it lives: the overlay may open before its object is on.
    protected override void OnCreated()
    {
        overlay.onOpened.Add(OnOpened);
        overlay.onClose.Add(OnClosed);
    }

    protected override void OnUpdate()
    {
        if (!isWatching)
            return;
        if (RawInput.PrimaryWentDown)
            isPressedOutside = !SelectiveInputModule.IsRestricted && !UIHover.IsPointerIn(windowRect, overlay.canvas?.WorldCamera);
        if (!isPressedOutside || closeOnInputUp && !RawInput.PrimaryWentUp)
            return;
        isWatching = false;
        overlay.Close();
    }
}

/// <summary>Gives a canvas that has no camera the one that draws the screens.</summary>
public sealed class CanvasAttachCamera : Component
{
    protected override void OnStart() => GetComponent<Canvas>()?.WorldCamera ??= MetaUIManager.instance?.metaCamera;
}
