using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane.UI.MetaUI;

/// <summary>The steps of opening and closing, which only the controller and the view take.</summary>
public partial class UIOverlay
{
    [NotCopied] FrameTask? m_displayCoroutine;
    [NotCopied] Action? m_displayDoneCallback;

    /// <summary>What the controller was asked last. A transition that had to wait does not act against it.</summary>
    internal bool isWanted { get; set; }

    /// <summary>Counts openings and closings, so that one which was overtaken by the next does not end it.</summary>
    internal int turn { get; private set; }

    internal FrameTask? runningFade => m_displayCoroutine is { IsDone: false } fade ? fade : null;

    internal void _OnOpen()
    {
        Begin(OpenState.Opening);
        // First, or it would open under the root of a scene that is switched off.
        if (canvas is { IsRoot: true } && GetComponent<GameStateDoNotReparent>() == null
            && GameStateManager.GetSceneRootObject() is { } root && root != Transform.Root.GameObject)
            Transform.SetParent(root.Transform);
        Live(nameof(OnOpen), OnOpen);
    }

    internal void _OnOpened()
    {
        openState = OpenState.Opened;
        Live(nameof(OnOpened), OnOpened);
    }

    internal void _OnFocus()
    {
        isInFocus = true;
        Live(nameof(OnFocus), OnFocus);
    }

    internal void _OnUnfocus()
    {
        isInFocus = false;
        Live(nameof(OnUnfocus), OnUnfocus);
    }

    internal void _OnClose()
    {
        Begin(OpenState.Closing);
        Live(nameof(OnClose), OnClose);
    }

    internal void _OnClosed()
    {
        openState = OpenState.Closed;
        _OnSort(false, false);
        if (!StaysLoaded)
            Live(nameof(Unload), Unload);
        Live(nameof(OnClosed), OnClosed);
    }

    /// <summary>It takes touches when it is in front, or when the front one is a part of it.</summary>
    internal void _OnSort(bool isFrontOverlay, bool forceEnable)
    {
        OrvDebug.Log("[UIOverlay] OnSort(): " + id, this);
        bool takesInput = isFrontOverlay || forceEnable;
        for (var at = UIOverlayController.instance?.GetFrontOverlay()?.Transform; at != null; at = at.Parent)
            takesInput |= at == Transform;
        canvas?.TakesInput = takesInput;
    }

    /// <param name="isSkip">Asked while it fades; the fade ends at once when it holds.</param>
    internal void _Open(Func<bool>? isSkip, Action? doneCallback)
    {
        if (widget.easeTime > 0 && isSkip?.Invoke() != true)
        {
            Fade(true, isSkip, doneCallback);
            return;
        }
        _OpenInstant();
        doneCallback?.Invoke();
    }

    internal void _Close(Func<bool>? isSkip, Action? doneCallback)
    {
        if (widget.easeOutTime > 0 && isSkip?.Invoke() != true || closeOnServerIdle && OrvRestAPI.instance is { isAPIQueueEmpty: false })
        {
            Fade(false, isSkip, doneCallback);
            return;
        }
        _CloseInstant();
        doneCallback?.Invoke();
    }

    internal void _OpenInstant()
    {
        Enabled = true;
        DisplayInstant();
    }

    internal void _CloseInstant()
    {
        Enabled = false;
        HideInstant();
        if (destroyOnClose)
            Controller.overlayView.StartTask(DestroyOverlay());
    }

    /// <summary>A fade that still runs ends at once, in the new direction.</summary>
    void Begin(OpenState state)
    {
        openState = state;
        turn++;
        UIOverlayController.instance?.lastChangedAt = Time.Unscaled;
        if (runningFade is not { } fade)
            return;
        widget.SetDisplayInstant(isOpen);
        openState = isOpen ? OpenState.Opened : OpenState.Closed;
        fade.Stop();
        var done = m_displayDoneCallback;
        m_displayDoneCallback = null;
        done?.Invoke();
    }

    /// <summary>A screen that fails must not leave the stack half-way through a transition.</summary>
    void Live(string name, Action step)
    {
        OrvDebug.Log($"[UIOverlay] {name}(): {id}", this);
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    void Fade(bool isDisplay, Func<bool>? isSkip, Action? doneCallback)
    {
        Enabled = isDisplay;
        m_displayDoneCallback = doneCallback;
        m_displayCoroutine = Controller.StartTask(SetDisplayCoroutine(isDisplay, isSkip));
    }

    IEnumerator SetDisplayCoroutine(bool isDisplay, Func<bool>? isSkip)
    {
        if (!isDisplay && closeOnServerIdle && OrvRestAPI.instance is { } server)
            yield return server.WaitTillServerIdle();
        if (this == null)
            yield break;
        widget.SetDisplay(isDisplay);
        yield return widget.WaitForDisplayComplete(isSkip);
        var done = m_displayDoneCallback;
        m_displayDoneCallback = null;
        done?.Invoke();
        if (!isDisplay && destroyOnClose)
            Controller.overlayView.StartTask(DestroyOverlay());
        openState = isDisplay ? OpenState.Opened : OpenState.Closed;
    }

    IEnumerator DestroyOverlay()
    {
        yield return Wait.EndOfFrame;
        if (this != null && !isOpen && !isWanted)
            GameObject.Destroy();
    }

    static IEnumerator DelayCallbackToNextFrame(Action? callback)
    {
        yield return null;
        callback?.Invoke();
    }
}
