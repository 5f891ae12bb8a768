/*
 * Turns the events of a screen into calls on the IUIOverlayLoadable components beside it. Setting
 * the overlay or one of the four event kinds goes through Change, which drops the old
 * subscriptions, makes new ones and lets CatchUp act on the state the screen is already in. From
 * then on a signal reaches an OnWidget method, which hands Preload, Load, Reload or Unload to Run,
 * and Run stops the waiting tasks it overtakes. EventOf is the one table that links an event kind
 * to its signal and to the test for whether it already holds.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>
/// Listens to the screen around it and tells what is heavy on its own object when to load and when to let go, as a rule a frame later.
/// A load wins over an unload that still waits for its frame, and the other way round. What sleeps with its closed screen is told
/// nothing: pictures let go by themselves then, and the rest keeps what it has for the next opening.
/// </summary>
public sealed class UIOverlayLoader : Component
{
    /// <summary>
    /// Serves preload, load and reload alike. None has no signal and never holds, so that step is
    /// not triggered by the screen.
    /// </summary>
    public enum LoadEvent { None = -1, OnOpen = 0, OnFocus = 1, OnOpened = 2, OnDisplay = 3, OnDisplayed = 4 }

    public enum UnloadEvent { None = -1, OnClose = 0, OnUnfocus = 1, OnClosed = 2, OnHide = 3, OnHidden = 4 }

    public bool delayOneFrame = true;

    [NotCopied] UIOverlay? m_overlay;
    LoadEvent m_preloadEvent = LoadEvent.None, m_loadEvent = LoadEvent.OnOpened, m_reloadEvent = LoadEvent.OnFocus;
    UnloadEvent m_unloadEvent = UnloadEvent.OnClosed;
    [NotCopied] FrameTask? pendingLoad, pendingReload, pendingUnload;
    [NotCopied] Action? stopListening;
    /// <summary>
    /// True when the last call was Unload rather than Load; OnParentChanged uses it to bring
    /// content back.
    /// </summary>
    bool isUnloaded;

    public UIOverlay? overlay { get => m_overlay; set => Change(ref m_overlay, value); }

    public LoadEvent preloadEvent { get => m_preloadEvent; set => Change(ref m_preloadEvent, value); }

    public LoadEvent loadEvent { get => m_loadEvent; set => Change(ref m_loadEvent, value); }

    public LoadEvent reloadEvent { get => m_reloadEvent; set => Change(ref m_reloadEvent, value); }

    public UnloadEvent unloadEvent { get => m_unloadEvent; set => Change(ref m_unloadEvent, value); }

    /// <summary>
    /// Collected anew on each call, so components added later are included and destroyed ones left
    /// out.
    /// </summary>
    public IUIOverlayLoadable[] loadables => [.. GameObject.Components.Where(static part => !part.IsDestroyed).OfType<IUIOverlayLoadable>()];

    /// <summary>Gives a loadable a loader that is set to its own events, unless its object has one.</summary>
    public static void AddTo(IUIOverlayLoadable loadable)
    {
        // The first loadable to ask decides the events; a second one on the same object shares
        // that loader, whatever its own defaults are.
        if (loadable is Component { GameObject: var owner } && owner.GetComponent<UIOverlayLoader>() == null)
            owner.AddComponent<UIOverlayLoader>(loader => (loader.m_preloadEvent, loader.m_loadEvent, loader.m_reloadEvent, loader.m_unloadEvent) =
                (loadable.GetDefaultPreloadEvent(), loadable.GetDefaultLoadEvent(), loadable.GetDefaultReloadEvent(), loadable.GetDefaultUnloadEvent()));
    }

    public void Preload() => Array.ForEach(loadables, static part => part.OnOverlayPreload());

    public void Load()
    {
        isUnloaded = false;
        Array.ForEach(loadables, static part => part.OnOverlayLoad());
    }

    public void Reload() => Array.ForEach(loadables, static part => part.OnOverlayReload());

    public void Unload()
    {
        isUnloaded = true;
        Array.ForEach(loadables, static part => part.OnOverlayUnload());
    }

    /// <summary>
    /// Cancels a load still waiting for its frame; one that has already run is not undone.
    /// </summary>
    public void StopLoad() => pendingLoad?.Stop();

    public void StopReload() => pendingReload?.Stop();

    public void StopUnload() => pendingUnload?.Stop();

    /// <summary>
    /// Its task is not kept, so no later event cancels a preload.
    /// </summary>
    public void OnWidgetPreload() => Run(Preload);

    public void OnWidgetLoad() => pendingLoad = Run(Load, pendingLoad, pendingUnload);

    /// <summary>
    /// Leaves a waiting load alone, so when both are due, both run.
    /// </summary>
    public void OnWidgetReload() => pendingReload = Run(Reload, pendingReload, pendingUnload);

    public void OnWidgetUnload() => pendingUnload = Run(Unload, pendingLoad, pendingReload, pendingUnload);

    public void OnPreload(UIOverlay screen) => OnWidgetPreload();

    public void OnLoad(UIOverlay screen) => OnWidgetLoad();

    public void OnReload(UIOverlay screen) => OnWidgetReload();

    public void OnUnload(UIOverlay screen) => OnWidgetUnload();

    public static IEnumerator DelayOneFrame(Action action)
    {
        yield return null;
        action();
    }

    /// <summary>
    /// An overlay set earlier through the property is already listened to, and assigning it again
    /// changes nothing.
    /// </summary>
    protected override void OnStart() => overlay = m_overlay != null ? m_overlay : GameObject.GetComponentInParent<UIOverlay>();

    /// <summary>
    /// Run drops events while this is inactive, so the screen's present state has to make up for
    /// them.
    /// </summary>
    protected override void OnEnabled() => CatchUp();

    protected override void OnDestroyed() => stopListening?.Invoke();

    protected override void OnParentChanged()
    {
        overlay = GameObject.GetComponentInParent<UIOverlay>();
        // Taken out of a closed screen, it would wait for ever for another to open.
        if (m_overlay == null && isUnloaded)
            Load();
    }

    FrameTask? Run(Action hook, params ReadOnlySpan<FrameTask?> overtaken)
    {
        if (!IsActiveAndEnabled)
            return null;
        foreach (var task in overtaken)
            task?.Stop();
        // The caller keeps the returned task so a later event can stop it. Without the delay the
        // hook has run by the time this returns, and there is nothing to stop.
        if (delayOneFrame)
            return StartTask(DelayOneFrame(hook));
        hook();
        return null;
    }

    void Change<T>(ref T setting, T value)
    {
        // An equal value must stop here, or CatchUp would load again for no change.
        if (EqualityComparer<T>.Default.Equals(setting, value))
            return;
        setting = value;
        // All four subscriptions are renewed, whichever setting changed. Moving loadEvent from
        // OnOpened to OnFocus on a focused screen therefore loads at once, and any other event
        // that holds runs again too.
        stopListening?.Invoke();
        stopListening = null;
        if (m_overlay is not { IsDestroyed: false } screen)
            return;
        Listen(EventOf(screen, m_preloadEvent), OnPreload, OnWidgetPreload);
        Listen(EventOf(screen, m_loadEvent), OnLoad, OnWidgetLoad);
        Listen(EventOf(screen, m_reloadEvent), OnReload, OnWidgetReload);
        Listen(EventOf(screen, m_unloadEvent), OnUnload, OnWidgetUnload);
        CatchUp();
    }

    void Listen((Signal<UIOverlay>? OfScreen, Signal? OfWidget, bool) source, Action<UIOverlay> toScreen, Action toWidget)
    {
        source.OfScreen?.Add(toScreen);
        source.OfWidget?.Add(toWidget);
        // The removers gather in one delegate and hold on to the signals they were added to, so
        // they still find them after the overlay or an event kind has changed.
        stopListening += () =>
        {
            source.OfScreen?.Remove(toScreen);
            source.OfWidget?.Remove(toWidget);
        };
    }

    // What has happened already counts as if it happened now.
    void CatchUp()
    {
        if (m_overlay is not { IsDestroyed: false } screen)
            return;
        if (EventOf(screen, m_preloadEvent).Holds)
            OnWidgetPreload();
        if (EventOf(screen, m_loadEvent).Holds)
            OnWidgetLoad();
        if (EventOf(screen, m_reloadEvent).Holds)
            OnWidgetReload();
        // Unload comes last, so it wins when both hold. With load on OnOpen and unload on
        // OnUnfocus, a screen that is open but out of focus starts a load, which is stopped here
        // while it waits; without the delay, both run in this order.
        if (EventOf(screen, m_unloadEvent).Holds)
            OnWidgetUnload();
    }

    /// <summary>
    /// Holds tells whether the event's state is true now. OnDisplay and OnDisplayed differ in their
    /// signal but share one test, so catching up treats them alike.
    /// </summary>
    static (Signal<UIOverlay>?, Signal?, bool Holds) EventOf(UIOverlay screen, LoadEvent kind) => kind switch
    {
        LoadEvent.OnOpen => (screen.onOpen, null, screen.isOpen),
        LoadEvent.OnOpened => (screen.onOpened, null, screen.openState == UIOverlay.OpenState.Opened),
        LoadEvent.OnFocus => (screen.onFocus, null, screen.isInFocus),
        LoadEvent.OnDisplay => (null, screen.widget.onDisplay, screen.widget.IsDisplayed()),
        LoadEvent.OnDisplayed => (null, screen.widget.onDisplayed, screen.widget.IsDisplayed()),
        _ => default,
    };

    /// <summary>
    /// Most tests are the opposite of their load counterpart, but OnClosed asks for the Closed
    /// state itself, so not being Opened is not enough.
    /// </summary>
    static (Signal<UIOverlay>?, Signal?, bool Holds) EventOf(UIOverlay screen, UnloadEvent kind) => kind switch
    {
        UnloadEvent.OnClose => (screen.onClose, null, !screen.isOpen),
        UnloadEvent.OnClosed => (screen.onClosed, null, screen.openState == UIOverlay.OpenState.Closed),
        UnloadEvent.OnUnfocus => (screen.onUnfocus, null, !screen.isInFocus),
        UnloadEvent.OnHide => (null, screen.widget.onHide, !screen.widget.IsDisplayed()),
        UnloadEvent.OnHidden => (null, screen.widget.onHidden, !screen.widget.IsDisplayed()),
        _ => default,
    };
}
