/*
 * Runs the opening and closing of overlays as tasks, by a black wipe, a fade or at once. The
 * controller calls the internal methods; the animated ones note their overlay in
 * m_changingOverlay, and waits and fades that poll SkipOverlayFade stop when that field names
 * another. After a change SortOverlayViews settles order and focus, so the stack must be up to
 * date before it runs. Handlers may open or close overlays themselves, so the code checks isWanted
 * and turn again after calling them or waiting.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Plays what the controller decides: waits, wipes and fades, and tells each overlay of its life at the right moment.
/// A transition that is overtaken by another ends at once.
/// </summary>
public sealed partial class UIOverlayView : Component
{
    public UIOverlayController overlayManager = null!;
    public ScreenWipe screenWipe = null!;

    /// <summary>The veil behind dialogs; it has a button and a canvas.</summary>
    public UIWidget dimmer = null!;

    /// <summary>Swallows all touches while it is on.</summary>
    public GameObject inputBlocker = null!;

    /// <summary>The one whose transition began last.</summary>
    UIOverlay? m_changingOverlay;

    public bool isInTransition => m_changingOverlay != null;

    Button DimmerButton => dimmer.GetComponent<Button>()!;

    /// <summary>
    /// True as soon as another overlay's transition has begun, or none is noted. If B starts while
    /// A is fading, this turns true for A and its fade is cut short, while B's goes on.
    /// </summary>
    public bool SkipOverlayFade(UIOverlay changing) => m_changingOverlay != changing;

    public void SetInputEnabled(bool isEnabled) => inputBlocker.SetActive(!isEnabled);

    public bool IsInputEnabled() => !inputBlocker.ActiveSelf;

    public void DimBackground(bool toDim, bool toBlur)
    {
        // The dimmer and the camera blur are set apart from each other, so an overlay can dim
        // without blurring.
        dimmer.SetDisplay(toDim);
        MetaUIManager.instance?.BlurMainCamera(toBlur);
    }

    internal void _OpenOverlay(UIOverlay toOpen, UIOverlay? toPushBack, Action? doneCallback)
    {
        // Set before the task starts: from here on the overlay's own waits hold, and those of the
        // transition before it end.
        m_changingOverlay = toOpen;
        StartTask(OpenOverlay(toOpen, toPushBack, doneCallback));
    }

    internal void _CloseOverlay(UIOverlay toClose, UIOverlay? toPushFront, Action? doneCallback)
    {
        m_changingOverlay = toClose;
        StartTask(CloseOverlay(toClose, toPushFront, doneCallback));
    }

    internal void _OpenOverlayInstant(UIOverlay toOpen, UIOverlay? toPushBack, bool isSetPlayerStatus)
    {
        // One that is open already skips its opening steps and is only brought to the top.
        if (toOpen.openState != UIOverlay.OpenState.Opened)
        {
            toOpen._OnOpen();
            // It may have closed itself on opening.
            if (!toOpen.isWanted)
                return;
            toOpen._OpenInstant();
        }
        // A blur that is already there is kept, so a plain dialog over a blurring one does not
        // lift it before the sort.
        if (toOpen.dimBackground)
            DimBackground(true, toOpen.blurPreviousLayer || MetaUIManager.instance?.IsCameraBlurred() == true);
        // The sort walks the stack, so the overlay must be on top of it first.
        overlayManager._PutOverlayToTopOfStack(toOpen);
        toOpen._OnOpened();
        SortOverlayViews(toOpen, isSetPlayerStatus);
    }

    internal void _CloseOverlayInstant(UIOverlay toClose, UIOverlay? toPushFront, bool isSetPlayerStatus)
    {
        if (toClose.openState != UIOverlay.OpenState.Closed)
            CloseAtOnce(toClose);
        // Sorts even when the overlay was closed before, so order and focus are settled either
        // way.
        SortOverlayViews(toClose, isSetPlayerStatus);
    }

    internal void _CloseOverlays(List<UIOverlay> overlays)
    {
        // One that an earlier one has opened again on closing is back on the stack.
        foreach (var overlay in overlays)
            if (overlay != null && !overlay.isWanted)
                CloseAtOnce(overlay);
        // One sort serves the whole list. With no processed overlay it does not count as quiet, so
        // the front one is given the focus.
        SortOverlayViews(null, true);
        SetInputEnabled(true);
    }

    protected override void OnCreated() => DimmerButton.Clicked.Add(OnDimmerClick);

    protected override void OnEnabled() => SetInputEnabled(true);

    /// <summary>
    /// Wipe lifts the blocker only at its end, so the view lifts it here too, lest touches stay
    /// swallowed.
    /// </summary>
    protected override void OnDisabled() => SetInputEnabled(true);

    IEnumerator OpenOverlay(UIOverlay toOpen, UIOverlay? toPushBack, Action? doneCallback)
    {
        yield return WaitForLoading(toOpen);
        // During the wait it may have been destroyed or closed again. The callback still runs, so
        // whoever waits for it is not left hanging.
        if (toOpen == null || !toOpen.isWanted)
        {
            doneCallback?.Invoke();
        }
        else if (toOpen.isOpen)
        {
            overlayManager._PutOverlayToTopOfStack(toOpen);
            doneCallback?.Invoke();
            // The callback may have closed it, so this is asked again.
            if (toOpen.isOpen)
                toOpen._OnOpened();
            // The callback has run already; null keeps it from running twice.
            Finish(toOpen, "opening", null);
            SortOverlayViews(toOpen, true);
        }
        else
        {
            yield return IsWiped(toOpen, toPushBack) ? Wipe(toOpen, toPushBack, isOpening: true) : FadeIn(toOpen);
            Finish(toOpen, "opening", doneCallback);
        }
        m_changingOverlay = null;
    }

    IEnumerator CloseOverlay(UIOverlay toClose, UIOverlay? toPushFront, Action? doneCallback)
    {
        yield return WaitForLoading(toClose);
        // Wanted again means that it was reopened during the wait, so nothing is closed and only
        // the callback runs.
        if (toClose == null || toClose.isWanted)
        {
            doneCallback?.Invoke();
            yield break;
        }
        if (toClose.isOpen)
        {
            yield return IsWiped(toClose, toPushFront) ? Wipe(toClose, toPushFront, isOpening: false) : FadeOut(toClose);
        }
        else
        {
            toClose._OnUnfocus();
            SortOverlayViews(toClose, true);
        }
        // Another transition may have taken the field over, or this overlay may have been reopened
        // or still be fading; in those cases the field is left alone.
        if (m_changingOverlay == toClose && !toClose.isWanted && toClose.runningFade == null)
            m_changingOverlay = null;
        Finish(toClose, "Closing", doneCallback);
    }

    IEnumerator WaitForLoading(UIOverlay overlay)
    {
        // Only overlays blocked by loading wait, and only while a load runs. A newer transition
        // ends the wait too.
        while (overlay.isBlockedByLoad && GameStateManager.instance is { isLoading: true } && !SkipOverlayFade(overlay))
            yield return null;
    }

    /// <summary>It takes the front and the focus before it can be seen.</summary>
    IEnumerator FadeIn(UIOverlay toOpen)
    {
        // The turn is expected to rise by exactly one in _OnOpen. With turn 4 before, 5 means all
        // went well; any other number means that a handler opened or closed it again, and this
        // task gives way.
        int turn = toOpen.turn + 1;
        toOpen._OnOpen();
        if (toOpen.turn != turn)
            yield break;
        toOpen._Open(() => SkipOverlayFade(toOpen), null);
        overlayManager._PutOverlayToTopOfStack(toOpen);
        SortOverlayViews(toOpen, true);
        if (toOpen.runningFade is { } fade)
            yield return fade;
        if (toOpen != null && toOpen.turn == turn)
            toOpen._OnOpened();
    }

    /// <summary>It keeps its place until it has faded; only then the one below gets the focus.</summary>
    IEnumerator FadeOut(UIOverlay toClose)
    {
        int turn = toClose.turn + 1;
        // Off until the fade is over, so that a tap on the veil meanwhile closes nothing more.
        DimmerButton.Enabled = false;
        toClose._OnUnfocus();
        toClose._OnClose();
        // If _OnClose led to a reopening, the turn has moved on and no fade out is started.
        if (toClose.turn == turn)
            toClose._Close(() => SkipOverlayFade(toClose), null);
        if (toClose.turn == turn && toClose.runningFade is { } fade)
            yield return fade;
        SortOverlayViews(toClose, true);
        DimmerButton.Enabled = true;
        if (toClose != null && toClose.turn == turn)
            toClose._OnClosed();
    }

    IEnumerator Wipe(UIOverlay overlay, UIOverlay? other, bool isOpening)
    {
        var settings = ABTestManager.instance!.GetData();
        bool isDone = false;
        // Awaited twice, for the way in and the way out. It reads isDone anew each time, and being
        // overtaken ends either wait.
        var wiped = Wait.Until(() => isDone || SkipOverlayFade(overlay));
        SetInputEnabled(false);
        UIPlayerStatus.instance?.EnableStatusTypes(0);
        screenWipe.DoWipeIn(true, settings.overlayWipeInTime, screenWipe.easeIn, () => isDone = true);
        yield return null;
        yield return wiped;
        // The change is made behind the black, and only if it is still wanted. The false keeps the
        // sort from bringing back the status bar, which was emptied above.
        if (overlay != null && overlay.isWanted && isOpening)
            _OpenOverlayInstant(overlay, other, false);
        else if (overlay != null && !overlay.isWanted && !isOpening)
            _CloseOverlayInstant(overlay, other, false);
        // Without this reset the second wait would end at once, before the wipe out is done.
        isDone = false;
        screenWipe.DoWipeOut(true, settings.overlayWipeOutTime, screenWipe.easeOut, () => isDone = true);
        yield return wiped;
        // The front overlay is asked afresh, since the stack may have changed during the wipe.
        if (overlayManager.GetFrontOverlay() is { ignoreStatusDisplay: false } front)
            UIPlayerStatus.instance?.EnableStatusTypes(front.GetStatusDisplay());
        SetInputEnabled(true);
    }

    /// <summary>
    /// A wipe needs a second, different overlay to lead to or from, and settings that are loaded
    /// and allow it. Otherwise the overlay fades. Wipe relies on this check when it reads the
    /// settings.
    /// </summary>
    static bool IsWiped(UIOverlay overlay, UIOverlay? other) =>
        overlay.blackWipeIn && other != null && other != overlay && ABTestManager.instance is { } sets && sets.IsInit() && sets.GetData().isOverlayWipe;

    static void CloseAtOnce(UIOverlay overlay)
    {
        int turn = overlay.turn + 1;
        overlay._OnUnfocus();
        overlay._OnClose();
        // A handler has reopened it, so closing stops here and _OnClosed is not sent.
        if (overlay.turn != turn)
            return;
        overlay._CloseInstant();
        overlay._OnClosed();
    }

    static void Finish(UIOverlay overlay, string what, Action? doneCallback)
    {
        // Volatile overlays are only kept out of the log; their callback runs all the same.
        if (!overlay.isVolatile)
            OrvDebug.Log($"[UIOverlayView] Finished {what}: {overlay.id}");
        doneCallback?.Invoke();
    }

    /// <summary>The second half of a double click is meant for the button that has opened it.</summary>
    void OnDimmerClick()
    {
        // Only the front overlay is asked. If it does not close on a background click, nothing
        // beneath it closes either.
        if (!SecondTapGuard.Ignores(dimmer, Time.Unscaled) && overlayManager.GetFrontOverlay() is { closeOnBackgroundClick: true } front)
            overlayManager.CloseOverlay(front);
    }
}
