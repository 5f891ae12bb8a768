/*
 * Moves target between its resting place and that place plus targetPos, as a task that runs over
 * frames. Each Play method ends in Play, which finishes the slide before it, stores the new
 * callbacks and starts Slide, or jumps straight to the end if there is nothing to animate. Stop,
 * Slide and OnDisabled all report through CallOnce, so a callback is used up by whichever comes
 * first.
 */
using System.Collections;
using System.Numerics;
using Orvane.Engine;
using Orvane.UI.MetaUI;

namespace Orvane.UI;

/// <summary>Slides a part of the status bar out of view and back. Callers always hear of the end, also of a slide that was cut short.</summary>
public sealed class UIPlayerStatusAnim : Component
{
    public enum PlayType
    {
        Forward = 0,
        Backwards = 1,
        ForwardAndBackwards = 2,
    }

    public RectTransform? target;

    /// <summary>From its place to where it is out of view.</summary>
    public Vector2 targetPos;

    public Curve posX = Curve.EaseInOut(), posY = Curve.EaseInOut();

    /// <summary>
    /// The resting place, and where the latest slide is to end; OnDisabled puts the target at the
    /// latter.
    /// </summary>
    Vector2? m_idlePos, m_endPos;
    [NotCopied] FrameTask? m_slide;
    [NotCopied] Action? m_forwardDoneCallback, m_doneCallback;

    /// <summary>
    /// Read once and kept, since a later reading could take a place halfway through a slide for
    /// home. The target must be set before the first read, or zero is kept instead.
    /// </summary>
    Vector2 Idle => m_idlePos ??= target?.AnchoredPosition ?? default;

    public void PlayForward(float duration, Action? done = null) => Play(duration, 0, PlayType.Forward, null, done);

    public void PlayBackwards(float duration, Action? done = null) => Play(0, duration, PlayType.Backwards, null, done);

    public void PlayForwardAndBackwards(float outDuration, float backDuration, Action? forwardDone = null, Action? done = null) =>
        Play(outDuration, backDuration, PlayType.ForwardAndBackwards, forwardDone, done);

    /// <summary>
    /// At rest on (0, 0) with a targetPos of (0, 100), Forward ends on (0, 100) and both other
    /// types on (0, 0).
    /// </summary>
    public Vector2 GetTargetPosition(PlayType playType) => playType == PlayType.Forward ? Idle + targetPos : Idle;

    /// <summary>
    /// Leaves the target where it is; the next MoveTo starts from there, so a slide cut short does
    /// not jump.
    /// </summary>
    public void Stop()
    {
        m_slide?.Stop();
        CallOnce(ref m_forwardDoneCallback);
        CallOnce(ref m_doneCallback);
    }

    protected override void OnCreated() => m_idlePos = Idle;

    // Left halfway, it would stay there: nobody asks again for what is meant to show already.
    protected override void OnDisabled()
    {
        if (target != null && m_endPos is { } end)
            target.AnchoredPosition = end;
        Stop();
    }

    void Play(float outDuration, float backDuration, PlayType playType, Action? forwardDone, Action? done)
    {
        var end = GetTargetPosition(playType);
        // Comes before the new callbacks are stored, or it would call those at once and lose the
        // old ones.
        Stop();
        (m_endPos, m_forwardDoneCallback, m_doneCallback) = (end, forwardDone, done);
        if (target != null && IsActiveAndEnabled && (outDuration > 0 || backDuration > 0))
        {
            m_slide = StartTask(Slide(outDuration, backDuration, playType));
            return;
        }
        target?.AnchoredPosition = end;
        // No task is running here, so this just calls both callbacks, in the order a full slide
        // would.
        Stop();
    }

    IEnumerator Slide(float outDuration, float backDuration, PlayType playType)
    {
        if (playType != PlayType.Backwards)
            yield return MoveTo(Idle + targetPos, outDuration);
        // The target is out of view now, which is when the element changes its children unseen.
        CallOnce(ref m_forwardDoneCallback);
        if (playType != PlayType.Forward)
        {
            // Stays out of view until the front overlay has loaded; with no overlay the comparison
            // is false and the way back starts at once.
            while (UIOverlayController.instance?.GetFrontOverlay()?.IsDoneLoading() == false)
                yield return null;
            yield return MoveTo(Idle, backDuration);
        }
        CallOnce(ref m_doneCallback);
    }

    IEnumerator MoveTo(Vector2 to, float duration)
    {
        var from = target!.AnchoredPosition;
        for (float elapsed = 0; elapsed < duration; elapsed += Time.SmoothDelta)
        {
            target.AnchoredPosition = from + (to - from) * new Vector2(posX.At(elapsed / duration), posY.At(elapsed / duration));
            yield return null;
        }
        // The loop ends without drawing the last step, so this sets the exact place. With a
        // duration of 0 it is the whole move, and nothing is divided by 0.
        target.AnchoredPosition = to;
    }

    static void CallOnce(ref Action? callback)
    {
        var call = callback;
        // Emptied before the call, so that a callback which starts or stops a slide is not called
        // again by it.
        callback = null;
        call?.Invoke();
    }
}
