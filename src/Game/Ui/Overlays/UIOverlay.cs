using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI.MetaUI;

/// <summary>
/// A screen, dialog or menu on the screen stack. It says how it wants to be shown and hears of its life; the controller
/// decides what opens and closes, and the view plays it.
/// </summary>
public partial class UIOverlay : Component, IUnloadable
{
    public enum OpenState
    {
        Closed = 0,
        Opened = 1,
        Opening = 2,
        Closing = 3,
    }

    /// <summary>What the status bar shows while this is in front.</summary>
    public UIPlayerStatus.StatusType statusDisplay;

    /// <summary>Counters of its own, which loot flies to instead of the bar's.</summary>
    public UIPlayerStatusElement[] statusElements = [];

    /// <summary>Leaves the status bar as it is.</summary>
    public bool ignoreStatusDisplay;

    /// <summary>The overlay right below can still be touched.</summary>
    public bool forceEnableRaycastBehind;

    public bool allowDuplicates;
    public bool closeOnBackgroundClick;
    public bool blurPreviousLayer = true;
    public bool dimBackground = true;
    public bool destroyOnClose;

    /// <summary>Opening and closing wait while the game is loading.</summary>
    public bool isBlockedByLoad = true;

    /// <summary>Comes to the front again when another opens over it.</summary>
    public bool stayOnTop;

    /// <summary>Nobody but the player closes it, not even a change of state.</summary>
    public bool isBinding;

    /// <summary>Hides all below it.</summary>
    public bool isFullScreen;

    /// <summary>Stays on <see cref="overrideLayer"/>, and so is never blurred.</summary>
    public bool isOverrideLayer;

    public bool isOverrideSortLayer;

    /// <summary>Hides only when the server has answered all calls.</summary>
    public bool closeOnServerIdle;

    public bool ignoreBackButton;

    /// <summary>Comes and goes without changing anybody's focus, as a tooltip does.</summary>
    public bool isVolatile;

    public bool doNotSleepOnStart;

    /// <summary>The screen goes black for a moment between this and the one below.</summary>
    public bool blackWipeIn;

    public bool disableQuickChat, ignoreQuickChat;

    /// <summary>What a dialog is written on, in the middle of the screen.</summary>
    public RectTransform? paper;

    /// <summary>Its own way out, which the escape key presses too.</summary>
    public Button? closeButton;

    public readonly Signal<UIOverlay> onOpen = new(), onClose = new(), onOpened = new(), onClosed = new(), onFocus = new(), onUnfocus = new();

    string m_id = "";
    Layer? m_overrideLayer;
    [NotCopied] bool m_isAlive;
    [NotCopied] Queue<Action?>? m_onBeforeCloseCallbackQueue, m_onAfterCloseCallbackQueue;

    /// <summary>The controller makes one overlay for each id and keeps it.</summary>
    public string id
    {
        get => m_id;
        set
        {
            if (m_id == value)
                return;
            var controller = m_isAlive ? UIOverlayController.instance : null;
            controller?.UnregisterOverlay(this);
            m_id = value;
            controller?.RegisterOverlay(this);
        }
    }

    public OpenState openState { get; private set; }

    public bool isOpen => openState is OpenState.Opened or OpenState.Opening;

    public bool isInFocus { get; private set; }

    public Canvas? canvas => GetComponent<Canvas>();

    public bool hasCanvas => canvas != null;

    public UIWidget widget => GetComponent<UIWidget>()!;

    public Layer overrideLayer
    {
        get => m_overrideLayer ?? GameObject.Layer;
        set
        {
            m_overrideLayer = value;
            if (isOpen && isOverrideLayer)
                MoveTo(value);
        }
    }

    /// <summary>Closing does not unload it, so that it is back at once.</summary>
    protected virtual bool StaysLoaded => false;

    static UIOverlayController Controller => UIOverlayController.instance!;

    public virtual void Open() => Controller.OpenOverlay(this);

    public virtual void OpenWithCallback(Action? doneCallback) => Controller.OpenOverlay(this, doneCallback);

    public void OpenInstant() => Controller.OpenOverlayInstant(this);

    public virtual void Close() => Controller.CloseOverlay(this);

    public void CloseInstant() => Controller.CloseOverlayInstant(this);

    public void ToggleOpen()
    {
        if (isOpen)
            Close();
        else
            Open();
    }

    public virtual void HideInstant() => widget.HideInstant();

    public virtual void DisplayInstant() => widget.DisplayInstant();

    public virtual UIPlayerStatus.StatusType GetStatusDisplay() => statusDisplay;

    public virtual bool IsDonePreloading() => true;

    /// <summary>The status bar slides in only when it is.</summary>
    public virtual bool IsDoneLoading() => true;

    /// <summary>Gives back what it shows: whenever it has closed, before anybody hears of that and may open it again. Detaches it too.</summary>
    public virtual void Unload() => Detach();

    /// <summary>Calls back once: in the frame after the next close began, or when that close is done.</summary>
    public void AppendOnCloseOneTimeCallback(Action? callback, bool isAfterClose) =>
        (isAfterClose ? m_onAfterCloseCallbackQueue ??= new() : m_onBeforeCloseCallbackQueue ??= new()).Enqueue(callback);

    public Transform? GetStatusTransform(UIPlayerStatus.StatusType statusType) => GetPlayerStatusElement(statusType)?.GetIconTransform();

    public UIPlayerStatusElement? GetPlayerStatusElement(UIPlayerStatus.StatusType statusType) => UIPlayerStatusElement.Find(statusElements, statusType);

    public void ResetCamera()
    {
        if (MetaUIManager.instance is { } ui)
            canvas?.WorldCamera = GameObject.Layer == Layer.Overlays ? ui.overlayCamera : ui.metaCamera;
    }

    internal void MoveTo(Layer layer)
    {
        GameObject.Layer = layer;
        ResetCamera();
    }

    protected override void OnCreated()
    {
        if (widget == null)
        {
            OrvDebug.LogWarning("UIWidget not found. Creating it", this);
            GameObject.AddComponent<UIWidget>();
        }
        if (m_id.Length == 0)
        {
            OrvDebug.LogWarning("Overlay ID not set. Setting to: " + Name, this);
            m_id = Name;
        }
        (openState, m_isAlive) = (OpenState.Closed, true);
        m_overrideLayer ??= GameObject.Layer;
        canvas?.OverrideSorting = true;
        UIOverlayController.instance?.RegisterOverlay(this);
        _OnSort(false, false);
        ResetCamera();
    }

    protected override void OnStart()
    {
        Enabled = isOpen;
        if (doNotSleepOnStart)
            return;
        if (!isOpen)
        {
            CommonUtil.SetSleepingOnChildObjects(GameObject, true);
            widget.HideInstant();
        }
        List<IUIOverlayLoadable> loadables = [];
        GameObject.GetComponentsInChildren(loadables, includeInactive: true);
        foreach (var loadable in loadables)
            if (!IsBorrowed(((Component)loadable).Transform))
                UIOverlayLoader.AddTo(loadable);

        // What comes from a pool goes back there with all its parts, and this screen must not switch them.
        bool IsBorrowed(Transform? part) => part != null && part != Transform && (part.GetComponent<GameObjectPoolChild>() != null || IsBorrowed(part.Parent));
    }

    protected override void OnDestroyed()
    {
        LeaveStack();
        Detach();
    }

    /// <summary>One that was opened under a scene on its way out never woke, but is on the stack all the same.</summary>
    protected override void OnDestroyedAsleep()
    {
        if (isWanted)
            LeaveStack();
    }

    /// <summary>Lets go of services and wait screens: on unloading, and on being destroyed, when its own parts are gone already.</summary>
    protected virtual void Detach() { }

    /// <summary>It begins to open. Overrides of these six call their base.</summary>
    protected virtual void OnOpen()
    {
        CommonUtil.SetSleepingOnChildObjects(GameObject, false);
        isInFocus = true;
        GameObject.SetActive(true);
        onOpen.Raise(this);
    }

    protected virtual void OnOpened() => onOpened.Raise(this);

    /// <summary>At every change of the stack that leaves it in front, also when it was there before.</summary>
    protected virtual void OnFocus() => onFocus.Raise(this);

    protected virtual void OnUnfocus() => onUnfocus.Raise(this);

    protected virtual void OnClose()
    {
        isInFocus = false;
        onClose.Raise(this);
        // On the controller, since this object may be off or gone by the next frame.
        while (m_onBeforeCloseCallbackQueue?.Count > 0)
            Controller.StartTask(DelayCallbackToNextFrame(m_onBeforeCloseCallbackQueue.Dequeue()));
    }

    protected virtual void OnClosed()
    {
        CommonUtil.SetSleepingOnChildObjects(GameObject, true);
        onClosed.Raise(this);
        for (int left = m_onAfterCloseCallbackQueue?.Count ?? 0; left > 0 && m_onAfterCloseCallbackQueue!.TryDequeue(out var callback); left--)
            callback?.Invoke();
    }

    void LeaveStack()
    {
        if (!FrameLoop.IsQuitting)
            UIOverlayController.instance?._OnOverlayDestroy(this);
    }
}
