/*
 * Plays a state or sets a trigger on an Animator, after an optional delay, and calls back when the
 * run ends. The start methods store the run in fields through Prepare, and StartWhenDue begins it
 * at once or from a later OnLateUpdate. OnLateUpdate then watches for the skip test, the end state
 * or the end event, and EndAnim clears the run and calls back. One component holds one run, so a
 * new start replaces a pending callback without calling it. AnimSpeed works apart from this and
 * reapplies its speed on enabling.
 */
using Orvane.Engine;

namespace Orvane;

/// <summary>Starts an animation and says, once, when it has reached its end state, was skipped, or has sent its end event.</summary>
public sealed class AnimCallback : Component
{
    /// <summary>A state of one layer.</summary>
    public struct AnimData(Animator controller, string stateName, string? layerName)
    {
        /// <summary>
        /// A default AnimData skips this initializer, so its isValid is false; that marks an absent
        /// state.
        /// </summary>
        public bool isValid = true;
        /// <summary>
        /// IndexOf gives -1 for an unknown layer name, and Max turns that into layer 0.
        /// </summary>
        public readonly int layerIndex = Math.Max(0, controller.Layers.Select(static layer => layer.Name).ToList().IndexOf(layerName ?? ""));
        public readonly string stateName = stateName;

        public void Invalidate() => isValid = false;
    }

    public Animator? toControl;

    /// <summary>The start has been played, and the end is awaited.</summary>
    public bool isPlayStarted;

    [NotCopied] Action<Dictionary<string, object?>?>? m_doneCallback;
    [NotCopied] Func<bool>? m_isSkip;
    [NotCopied] Dictionary<string, object?>? m_doneParams;
    string? m_startTrigger;

    /// <summary>Seconds until the start; none when nothing waits to start.</summary>
    float? m_timeToStart;

    AnimData m_startAnim, m_endAnim;
    bool m_isEndEventFired, m_isListenToEndEvent;

    Animator Controller => toControl != null ? toControl : throw new GameError("toControl is null");

    public void StartAnimation(string startAnim, string endAnim, Func<bool>? isSkip, Action<Dictionary<string, object?>?>? doneCallback,
        string? animLayer = null, bool isListenToEndEvent = false, float delayStart = 0, Dictionary<string, object?>? doneParams = null)
    {
        (m_startAnim, m_endAnim, m_startTrigger) = (new(Controller, startAnim, animLayer), new(Controller, endAnim, animLayer), null);
        Prepare(isSkip, doneCallback, isListenToEndEvent, delayStart, doneParams);
        StartWhenDue();
    }

    /// <summary>Ends only when it is skipped, or by its end event.</summary>
    public void StartAnimationByTrigger(string trigger, Func<bool>? isSkip, Action<Dictionary<string, object?>?>? doneCallback,
        bool isListenToEndEvent = false, float delayStart = 0, Dictionary<string, object?>? doneParams = null) =>
        StartAnimationByTrigger(trigger, null, isSkip, doneCallback, null, isListenToEndEvent, delayStart, doneParams);

    public void StartAnimationByTrigger(string trigger, string? endAnim, Func<bool>? isSkip, Action<Dictionary<string, object?>?>? doneCallback,
        string? animLayer = null, bool isListenToEndEvent = false, float delayStart = 0, Dictionary<string, object?>? doneParams = null)
    {
        // Read before any field changes, so a missing animator throws while the earlier run is
        // still intact.
        var controller = Controller;
        (m_startAnim, m_endAnim, m_startTrigger) = (default, endAnim == null ? default : new AnimData(controller, endAnim, animLayer), trigger);
        Prepare(isSkip, doneCallback, isListenToEndEvent, delayStart, doneParams);
        // A run that is already skipped or in its end state finishes here, without waiting for
        // delayStart.
        if (controller.IsInitialized && (isSkip?.Invoke() == true || IsEndAnim()))
        {
            PlayStartAnim();
            EndAnim(true);
        }
        // After EndAnim the timer is null and this does nothing, unless the callback has set up
        // another run.
        StartWhenDue();
    }

    public void PlayStartAnim()
    {
        if (m_startAnim.isValid)
            Controller.Play(m_startAnim.stateName, m_startAnim.layerIndex);
        else if (m_startTrigger != null)
            Controller.SetTrigger(m_startTrigger);
        (isPlayStarted, m_timeToStart) = (true, null);
    }

    public bool IsEndAnim() => m_endAnim.isValid && Controller.CurrentState(m_endAnim.layerIndex) == m_endAnim.stateName;

    /// <param name="isPlayAnim">Whether the animation jumps to its end state.</param>
    public void EndAnim(bool isPlayAnim)
    {
        (isPlayStarted, m_timeToStart, m_startTrigger) = (false, null, null);
        m_startAnim.Invalidate();
        if (isPlayAnim && m_endAnim.isValid)
        {
            Controller.Play(m_endAnim.stateName, m_endAnim.layerIndex);
            m_endAnim.Invalidate();
        }
        // Forgotten first: the callback may start the next one.
        var (callback, parameters) = (m_doneCallback, m_doneParams);
        (m_doneCallback, m_doneParams, m_isSkip) = (null, null, null);
        callback?.Invoke(parameters);
    }

    public void PlayAnimation(string animName) => Controller.Play(animName);

    /// <summary>
    /// Unlike PlayAnimation, this does nothing when toControl is null.
    /// </summary>
    public void SetTrigger(string trigger)
    {
        if (toControl != null)
            toControl.SetTrigger(trigger);
    }

    /// <summary>For a call at the end of a clip.</summary>
    public void FireStopEvent() => m_isEndEventFired = true;

    protected override void OnLateUpdate()
    {
        // Null stays null here. A delay of 0.5 with frames of 0.2 goes to 0.3, 0.1, -0.1 and
        // starts on the third.
        m_timeToStart -= Time.Delta;
        StartWhenDue();
        // The skip test is not asked during the delay; if it holds once the start is played, the
        // run ends in the same update.
        if (isPlayStarted && (m_isListenToEndEvent && m_isEndEventFired || m_isSkip?.Invoke() == true || IsEndAnim()))
            EndAnim(true);
    }

    void Prepare(Func<bool>? isSkip, Action<Dictionary<string, object?>?>? doneCallback, bool isListenToEndEvent, float delayStart,
        Dictionary<string, object?>? doneParams)
    {
        (m_isSkip, m_doneCallback, m_doneParams, m_isListenToEndEvent, m_timeToStart) = (isSkip, doneCallback, doneParams, isListenToEndEvent, delayStart);
        // An end event left over from an earlier run could otherwise finish this one at once.
        isPlayStarted = m_isEndEventFired = false;
    }

    void StartWhenDue()
    {
        // The timer is tested first: null <= 0 is false, so an idle component without an animator
        // does not throw. With an uninitialized animator the next update tries again.
        if (m_timeToStart <= 0 && Controller.IsInitialized)
            PlayStartAnim();
    }
}

/// <summary>Keeps an animator at its speed, however often its object is switched off and on.</summary>
public sealed class AnimSpeed : Component
{
    float m_speed = 1;

    public float speed { get => m_speed; set => SetSpeed(value); }

    public void SetSpeed(float speed)
    {
        m_speed = speed;
        // Without an Animator the speed is just remembered, and OnEnabled tries again.
        GetComponent<Animator>()?.Speed = speed;
    }

    protected override void OnEnabled() => SetSpeed(m_speed);
}
