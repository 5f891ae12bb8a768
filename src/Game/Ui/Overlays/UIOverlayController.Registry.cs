using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>All overlays that exist, by id. A screen is made once and then used again, open or closed, until it is destroyed.</summary>
public sealed partial class UIOverlayController
{
    /// <summary>Raised whenever a registered overlay raises its own event of that name.</summary>
    public readonly Signal<UIOverlay> onOpen = new(), onClose = new(), onOpened = new(), onClosed = new(), onFocus = new(), onUnfocus = new();

    readonly Dictionary<string, UIOverlay> m_createdOverlays = [];

    public IReadOnlyCollection<UIOverlay> GetAllRegisteredOverlays() => m_createdOverlays.Values;

    public UIOverlay? FindOverlayById(string? id) => string.IsNullOrEmpty(id) ? null : m_createdOverlays.GetValueOrDefault(id);

    /// <summary>The overlay of the template's id, or of the given one; made, and closed, when there is none yet.</summary>
    /// <param name="parent">The main canvas when there is none.</param>
    /// <param name="isRoot">Hangs it under the active scene instead, with which it hides and goes.</param>
    public T? CreateOverlay<T>(T? prefab, Transform? parent = null, bool isRoot = false, string? overrideId = null) where T : UIOverlay
    {
        if (prefab == null)
        {
            Log.Error("[UIOverlayController] Invalid UIOverlay prefab", this);
            return null;
        }
        string id = overrideId ?? (prefab.id.Length > 0 ? prefab.id : prefab.Name);
        if (FindOverlayById(id) is T cached && !(prefab.allowDuplicates && m_overlayStack.Contains(cached)))
        {
            Note(cached, $"Overlay has already been created ({id})");
            return cached;
        }
        OrvDebug.Log("[UIOverlayController] Creating overlay: " + id, this);
        var made = UIUtil.CreateUI(prefab, parent, isRoot);
        made.id = id;
        return made;
    }

    /// <summary>The same from a template's name. The overlay holds the template while it lives.</summary>
    public T? CreateOverlay<T>(OrvAssetPrefab? prefab, Transform? parent = null, bool isRoot = false, string? overrideId = null) where T : UIOverlay
    {
        var loaded = prefab?.GetPrefab();
        var overlay = CreateOverlay(loaded?.GetComponent<T>(), parent, isRoot, overrideId);
        if (overlay != null && overlay.GetComponent<OrvAssetPrefabUnloader>() == null)
            OrvAssetPrefabUnloader.Attach(overlay.GameObject, prefab!, loaded!);
        else if (loaded != null)
            prefab!.Unload(loaded);
        return overlay;
    }

    public T? CreateOrOpenOverlay<T>(T? prefab, Transform? parent = null, bool isRoot = false, Action? doneCallback = null, bool instant = false)
        where T : UIOverlay => OpenCreated(CreateOverlay(prefab, parent, isRoot), doneCallback, instant);

    public T? CreateOrOpenOverlay<T>(OrvAssetPrefab? prefab, Transform? parent = null, bool isRoot = false, Action? doneCallback = null, bool instant = false)
        where T : UIOverlay => OpenCreated(CreateOverlay<T>(prefab, parent, isRoot), doneCallback, instant);

    /// <summary>An id that is taken stays with its owner, unless the newcomer allows duplicates.</summary>
    public void RegisterOverlay(UIOverlay overlay)
    {
        if (!overlay.allowDuplicates && m_createdOverlays.ContainsKey(overlay.id))
            return;
        UnregisterOverlay(overlay);
        OrvDebug.Log("Registered: " + overlay.id, overlay);
        m_createdOverlays[overlay.id] = overlay;
        foreach (var (own, shared) in EventsOf(overlay))
            own.Add(shared.Raise);
    }

    public void UnregisterOverlay(UIOverlay overlay)
    {
        foreach (var (own, shared) in EventsOf(overlay))
            own.Remove(shared.Raise);
        if (ReferenceEquals(FindOverlayById(overlay.id), overlay))
            m_createdOverlays.Remove(overlay.id);
    }

    T? OpenCreated<T>(T? overlay, Action? doneCallback, bool instant) where T : UIOverlay
    {
        if (overlay != null)
            OpenOverlayHelper(overlay, instant, instant ? null : doneCallback);
        return overlay;
    }

    (Signal<UIOverlay> Own, Signal<UIOverlay> Shared)[] EventsOf(UIOverlay overlay) =>
    [
        (overlay.onOpen, onOpen), (overlay.onOpened, onOpened), (overlay.onFocus, onFocus),
        (overlay.onClose, onClose), (overlay.onClosed, onClosed), (overlay.onUnfocus, onUnfocus),
    ];
}
