using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane.UI.MetaUI;

/// <summary>Makes an overlay when its scene starts, and either opens it or lets it load its content unseen.</summary>
public sealed class OrvAssetOverlayInstantiator : OrvAssetPrefabInstantiator
{
    public bool open;

    /// <summary>This object when there is none.</summary>
    public Transform? parent;

    public bool matchParentLayer;

    /// <summary>Keeps a closed overlay awake, unseen, until it has preloaded; the loading screen may wait for that.</summary>
    public IEnumerator DisplayForOneFrame(UIOverlay overlay, Action? onDone)
    {
        overlay.GameObject.SetActive(true);
        (overlay.Enabled, overlay.widget.canvasGroup.Alpha) = (true, 0);
        string? token = !overlay.IsDonePreloading() && IsHoldingLoading ? "PRELOAD_" + overlay.id : null;
        if (token != null)
            MetaManager.LoadingStart(token);
        try
        {
            do
                yield return null;
            while (overlay != null && !overlay.IsDonePreloading());
        }
        finally
        {
            if (token != null && MetaManager.HasLock(token))
                MetaManager.LoadingEnd(token);
        }
        if (overlay != null && !overlay.isOpen)
        {
            overlay.GameObject.SetActive(!overlay.widget.deactivateOnHide);
            overlay.Enabled = false;
        }
        // Without waiting for the loading to end: the lock that this call gives back may be the last.
        onDone?.Invoke();
    }

    bool IsHoldingLoading => isBlockLoading && GameStateManager.instance is { isLoading: true };

    protected override GameObject? InstantiateHelper(GameObject prefab, Action? onDone)
    {
        if (prefab.GetComponent<UIOverlay>() is not { } template)
        {
            OrvDebug.LogWarning("[OrvAssetOverlayInstantiator] Not a valid UIOverlay prefab. Not initiating: " + Name, this);
            return null;
        }
        var overlay = UIOverlayController.instance!.CreateOverlay(template, parent ?? Transform, isRoot)!;
        m_instantiated = overlay.GameObject;
        if (open)
            overlay.OpenInstant();
        if (matchParentLayer && overlay.Transform.Parent is { } above)
            overlay.GameObject.Layer = above.GameObject.Layer;
        if (open)
            onDone?.Invoke();
        else
            StartTask(DisplayForOneFrame(overlay, onDone));
        return overlay.GameObject;
    }
}
