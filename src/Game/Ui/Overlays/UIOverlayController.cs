using System.Collections;
using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The one owner of the screens: it keeps those that are open on a stack and is the only way to open and close them.
/// How that looks is the view's affair.
/// </summary>
public sealed partial class UIOverlayController : SceneSingleton<UIOverlayController>
{
    public delegate void OverlayChangedDelegate(UIOverlay? oldOverlay, UIOverlay? newOverlay);

    public UIOverlayView overlayView = null!;

    /// <summary>Another overlay has come to the front of the stack.</summary>
    public OverlayChangedDelegate? onOverlayChanged;

    readonly ListStack<UIOverlay> m_overlayStack = new();
    readonly Queue<UIOverlay?> m_openSequence = new();
    UIPlayerStatus.StatusType m_originalPlayerStatus = UIPlayerStatus.GetDefaultStatusDisplay();
    FrameTask? m_openSequenceCoroutine;
    bool m_isSortDue;

    /// <summary>One flag for all: whichever transition ends clears it.</summary>
    public bool isTransitioning { get; private set; }

    /// <summary>When a screen last began to open or to close, in unscaled time.</summary>
    public double lastChangedAt { get; internal set; }

    public int overlayCount => m_overlayStack.Count;

    public bool isOpenSequenceDone => m_openSequenceCoroutine is not { IsDone: false };

    public UIOverlay? GetFrontOverlay() => m_overlayStack.Peek();

    public bool IsFrontOverlay(UIOverlay? overlay) => overlay != null && overlay == GetFrontOverlay();

    public T? GetOpenedOverlay<T>() where T : class => m_overlayStack.OfType<T>().FirstOrDefault();

    /// <summary>The stack itself, front first: copy it before closing any.</summary>
    public ListStack<UIOverlay> GetAllOpenedOverlays() => m_overlayStack;

    public UIOverlay? GetFrontOverlayForBackButton() => m_overlayStack.FirstOrDefault(static overlay => !overlay.ignoreBackButton);

    public void OpenOverlay(UIOverlay toOpen, Action? doneCallback = null) => OpenOverlayHelper(toOpen, false, doneCallback);

    public void OpenOverlayInstant(UIOverlay toOpen) => OpenOverlayHelper(toOpen, true, null);

    /// <summary>One that is open further down comes to the front.</summary>
    public void OpenOverlayHelper(UIOverlay toOpen, bool isInstantOpen, Action? doneCallback)
    {
        var pushedBack = GetFrontOverlay();
        if (toOpen == pushedBack)
        {
            Note(toOpen, $"Overlay already opened, skipping ({toOpen.id})");
            doneCallback?.Invoke();
            return;
        }
        isTransitioning = toOpen.isWanted = true;
        if (!isInstantOpen)
        {
            overlayView._OpenOverlay(toOpen, pushedBack, Done);
            return;
        }
        overlayView._OpenOverlayInstant(toOpen, pushedBack, true);
        Done();

        void Done()
        {
            isTransitioning = false;
            KeepOnTop(pushedBack, toOpen);
            doneCallback?.Invoke();
        }
    }

    /// <summary>It leaves the stack at once; the one below gets the focus when it has faded.</summary>
    public void CloseOverlay(UIOverlay toClose, Action? doneCallback = null)
    {
        Note(toClose, "Closing overlay: " + toClose.id);
        TakeOffForClosing(toClose);
        isTransitioning = true;
        overlayView._CloseOverlay(toClose, GetFrontOverlay(), () =>
        {
            isTransitioning = false;
            doneCallback?.Invoke();
        });
    }

    public void CloseOverlayInstant(UIOverlay toClose)
    {
        Note(toClose, "Closing overlay instantly: " + toClose.id);
        TakeOffForClosing(toClose);
        overlayView._CloseOverlayInstant(toClose, GetFrontOverlay(), true);
    }

    /// <summary>Closes all in front of this one; false, and none, when it is not on the stack.</summary>
    public bool CloseOverlaysUntil(UIOverlay? resultFrontOverlay)
    {
        while (resultFrontOverlay != null && m_overlayStack.Contains(resultFrontOverlay))
        {
            var front = m_overlayStack.First(overlay => overlay == resultFrontOverlay || !overlay.isBinding);
            if (front == resultFrontOverlay)
                return true;
            CloseOverlayInstant(front);
        }
        return false;
    }

    public void ClearOverlays()
    {
        var all = m_overlayStack.Where(static overlay => !overlay.isBinding).ToList();
        foreach (var overlay in all)
        {
            m_overlayStack.Remove(overlay);
            overlay.isWanted = false;
        }
        overlayView._CloseOverlays(all);
    }

    /// <summary>What the status bar shows now, and whenever no overlay is open.</summary>
    public void SetBasePlayerStatus(UIPlayerStatus.StatusType playerStatus)
    {
        m_originalPlayerStatus = playerStatus;
        RestoreBasePlayerStatus();
        OrvDebug.Log("Setting original player status: " + playerStatus, this);
    }

    public void RestoreBasePlayerStatus() => UIPlayerStatus.instance?.EnableStatusTypes(m_originalPlayerStatus);

    /// <summary>Opens each when the one before it has closed.</summary>
    public void OpenOverlaySequence(IEnumerable<UIOverlay?> overlays)
    {
        foreach (var overlay in overlays)
            m_openSequence.Enqueue(overlay);
        if (isOpenSequenceDone)
            m_openSequenceCoroutine = StartTask(OpenOneByOne());
    }

    public void ResetOverlaySequence() => m_openSequence.Clear();

    public int GetNumOpenSequence() => m_openSequence.Count;

    internal void _PutOverlayToTopOfStack(UIOverlay toOpen)
    {
        var old = GetFrontOverlay();
        Note(toOpen, m_overlayStack.Remove(toOpen) ? $"Stack already contains overlay. Moving it to front ({toOpen.id})" : "Opening overlay: " + toOpen.id);
        m_overlayStack.Push(toOpen);
        if (old != toOpen)
            onOverlayChanged?.Invoke(old, toOpen);
    }

    internal void _OnOverlayDestroy(UIOverlay destroyed)
    {
        if (TakeOff(destroyed))
        {
            OrvDebug.Log("[UIOverlayController] Overlay destroyed (" + destroyed.id, this);
            // Its dimmer must not outlive it; but later, since a whole scene may be going just now.
            m_isSortDue = true;
        }
        UnregisterOverlay(destroyed);
    }

    protected override void OnLateUpdate()
    {
        if (!m_isSortDue)
            return;
        m_isSortDue = false;
        overlayView.SortOverlayViews(null, true);
    }

    /// <summary>All that stay on top, also those that came while the other waited: an alert is drawn over everything, so it must get the touches.</summary>
    void KeepOnTop(UIOverlay? oldFront, UIOverlay opened)
    {
        if (opened.stayOnTop && oldFront is { stayOnTop: true, isWanted: true })
            OrvDebug.LogWarningFormat("[UIOverlayController] There're multiple overlays trying to stay on top: {0}, {1}", opened.id, oldFront.id);
        if (opened.stayOnTop || !m_overlayStack.SkipWhile(static overlay => overlay.stayOnTop).Any(static overlay => overlay.stayOnTop))
            return;
        foreach (var kept in m_overlayStack.Where(static overlay => overlay.stayOnTop).Reverse().ToArray())
            if (kept.isWanted)
                OpenOverlayInstant(kept);
    }

    void TakeOffForClosing(UIOverlay toClose)
    {
        if (!TakeOff(toClose))
            OrvDebug.LogWarning("[UIOverlayController] Overlay not found in stack (" + toClose.id, toClose);
    }

    bool TakeOff(UIOverlay overlay)
    {
        overlay.isWanted = false;
        bool wasFront = ReferenceEquals(overlay, GetFrontOverlay());
        if (!m_overlayStack.Remove(overlay))
            return false;
        if (wasFront)
            onOverlayChanged?.Invoke(overlay, GetFrontOverlay());
        return true;
    }

    IEnumerator OpenOneByOne()
    {
        while (m_openSequence.TryDequeue(out var overlay))
        {
            if (overlay == null)
                continue;
            overlay.Open();
            while (overlay != null && (overlay.isOpen || overlay.isWanted))
                yield return null;
        }
    }

    static void Note(UIOverlay overlay, string text)
    {
        if (!overlay.isVolatile)
            OrvDebug.Log("[UIOverlayController] " + text, overlay);
    }
}
