/*
 * Shows queued lines in a bubble through a single coroutine. Display, ForceDisplay and
 * QueueMessages fill m_messageQueue, and Speak starts ShowLines unless it is still running;
 * OnUpdate calls Speak too while lines wait. ShowLines takes lines from the front, Show keeps each
 * one up until time, a tap or a dismissal ends it, and Animate waits for the animator in between.
 * Taps and Hide only set isTapped and isDismissed, which take effect when the coroutine next asks
 * IsInterrupted, whereas ForceHide stops the coroutine itself.
 */
using System.Collections;
using Orvane.Animation;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane.UI.MetaUI;

/// <summary>What a wait for a press needs of the bubble that stays up meanwhile.</summary>
public interface IFloatMessage
{
    bool GetIsInterruptable();
    void SetIsInterruptable(bool isInterruptable);
    void Hide();
}

/// <summary>
/// What is behind every speech bubble: it shows its lines one after the other, each for its time or until a tap.
/// A line of higher priority cuts the shown one short.
/// </summary>
public partial class FloatMessage : Component, IFloatMessage
{
    public record struct AnimTriggers(string displayTrigger, string hideTrigger, string nextTrigger);

    /// <summary>Tags of the animator's states.</summary>
    public const string ShownTag = "IsDisplayed", HiddenTag = "Hidden";

    public bool useRealTime = true;

    /// <summary>Shown exactly while a tap would end the line.</summary>
    public GameObject? interruptIndicator;

    /// <summary>
    /// Used for a line without a duration of its own. Zero or less means no time limit: the line
    /// stays until a tap or a dismissal.
    /// </summary>
    public float defaultTextTime = -1;
    public Label messageText = null!;
    public AnimatorTriggerCallback animatorTriggerCallback = null!;
    public AnimTriggers animTriggers = new("Show", "Leave", "Next");

    public readonly Signal onDisplay = new(), onHide = new();

    readonly List<Message> m_messageQueue = [];
    /// <summary>
    /// Null between lines too, while the bubble swaps or waits out a load, so null doesn't mean
    /// that nothing is being spoken.
    /// </summary>
    [NotCopied] Message? m_curDisplayedMessage;
    [NotCopied] FrameTask? displayTask;
    bool m_isInterruptable = true, m_isPaused, m_isAllowInterruptOnStart, isTapped, isDismissed;
    /// <summary>
    /// Animate raises the first count and the animator's callback brings the second up to it; with
    /// 3 asked and 2 ended, the coroutine still waits.
    /// </summary>
    int animationsAsked, animationsEnded;
    double m_curStartTime = -1, m_curDisplayTime = -1;

    public UIWidget widget => GetComponent<UIWidget>()!;

    public bool isDisplayed { get; private set; }

    /// <summary>From the call that gives it lines until the last has gone.</summary>
    public bool isSpeaking => displayTask is { IsDone: false };

    public string message => messageText.Text;

    public double currentTime => useRealTime ? Time.Real : Time.Now;

    public bool isInterruptable
    {
        get => m_isInterruptable;
        set
        {
            m_isInterruptable = value;
            interruptIndicator?.SetActive(value);
        }
    }

    bool IsAnimating => animationsEnded < animationsAsked;

    public virtual bool GetIsInterruptable() => isInterruptable;

    public virtual void SetIsInterruptable(bool isInterruptable) => this.isInterruptable = isInterruptable;

    public void SetIsAllowInterruptOnStart(bool setting) => m_isAllowInterruptOnStart = setting;

    /// <summary>
    /// Only a strictly higher priority cuts the shown line: against a shown 1, a new 1 waits and a
    /// new 2 calls Hide. The new lines join the back of the queue either way, so lines that already
    /// wait still come before them.
    /// </summary>
    public virtual void Display(params Message[] messages)
    {
        if (isSpeaking && (m_curDisplayedMessage is not { } shown || Array.Exists(messages, line => line.priority > shown.priority)))
            Hide();
        QueueMessages(messages);
        Speak();
    }

    public virtual void ForceDisplay(params Message[] messages)
    {
        ForceHide();
        QueueMessages(messages);
        Speak();
    }

    /// <summary>
    /// Needs no Speak: a running ShowLines picks the new lines up, and otherwise OnUpdate starts
    /// one.
    /// </summary>
    public void HideAndDisplay(params Message[] messages)
    {
        Hide();
        QueueMessages(messages);
    }

    public void QueueMessages(params Message[] messages) => m_messageQueue.AddRange(messages);

    /// <summary>Ends the shown line; those that wait still come.</summary>
    public virtual void Hide() => Hide(null);

    /// <summary>
    /// A line that isn't the shown one is only taken out of the queue, its first equal entry if
    /// there are several. Null, or the shown line itself, dismisses what is up.
    /// </summary>
    public void Hide(Message? targetMessage)
    {
        if (targetMessage is { } line && line != m_curDisplayedMessage)
        {
            m_messageQueue.Remove(line);
            return;
        }
        if (m_curDisplayedMessage is { } shown)
            OrvDebug.Log("[FloatMessage].Hide Interrupting: " + shown.text);
        isDismissed = true;
    }

    /// <summary>
    /// Skips the leaving animation. The stopped ShowLines never reaches its own ending, so onHide
    /// and the widget are dealt with here.
    /// </summary>
    public void ForceHide()
    {
        StopSpeaking();
        ClearQueue();
        OnHide();
        widget.Hide();
    }

    /// <summary>Ends the shown line and all that wait.</summary>
    public void Interrupt()
    {
        isDismissed = true;
        ClearQueue();
    }

    public void ClearQueue() => m_messageQueue.Clear();

    public Message? GetDisplayMessage() => m_curDisplayedMessage;

    /// <summary>
    /// A line of 3 seconds started at 10 has 1 left at 12; an untimed one has infinity.
    /// </summary>
    public float GetDisplayTimeRemaining() => m_curDisplayTime < 0 ? float.PositiveInfinity : (float)(m_curDisplayTime - (currentTime - m_curStartTime));

    /// <summary>
    /// Counts afresh from now. Show decides only once, at the start of a line, whether it is timed,
    /// so a time given to an untimed line logs the error and doesn't end it. A negative value lets
    /// a timed line stay until it is interrupted.
    /// </summary>
    public void SetDisplayTimeRemaining(float newTimeRemaining)
    {
        if (newTimeRemaining >= 0 && m_curDisplayTime < 0)
            Log.Error("[FloatMessage].SetDisplayTimeRemaining will not correctly switch out of loop");
        (m_curDisplayTime, m_curStartTime) = (newTimeRemaining, currentTime);
    }

    public void Pause() => m_isPaused = true;

    public void Unpause() => m_isPaused = false;

    /// <summary>
    /// A pause masks the flags without clearing them, so a Hide during the pause takes effect after
    /// Unpause.
    /// </summary>
    public virtual bool IsInterrupted() => !m_isPaused && (isTapped || isDismissed);

    public virtual void SetExpression(Expression? expression) { }

    public void OnDisplay() => onDisplay.Raise();

    public virtual void OnHide()
    {
        isDisplayed = false;
        onHide.Raise();
    }

    /// <summary>For a clip's event: ends the wait for the running animation.</summary>
    public void OnAnimationDone(string? parameters) => animationsEnded = animationsAsked;

    public IEnumerator WaitUntilHidden()
    {
        while (isSpeaking)
            yield return null;
    }

    /// <summary>Bubbles that move take their place here.</summary>
    protected virtual void OnPreNextMessage() { }

    /// <summary>
    /// Sends the field through the property, so that the indicator matches it from the start.
    /// </summary>
    protected override void OnCreated() => isInterruptable = m_isInterruptable;

    protected override void OnDisabled() => StopSpeaking();

    protected override void OnUpdate()
    {
        if (m_messageQueue.Count > 0)
            Speak();
        if (!isDisplayed || !isInterruptable || m_isPaused || !RawInput.PrimaryWentDown)
            return;
        AudioManagerMeta.Play("SFX/UI/ButtonSelectSmall");
        isTapped = true;
        OrvDebug.Log("[FloatMessage].IsInterrupting");
    }

    void Speak()
    {
        // The task may run on MetaUIManager rather than on this component, which is why OnDisabled
        // has to stop it explicitly.
        if (!isSpeaking && !IsDestroyed)
            displayTask = (MetaUIManager.instance ?? (Component)this).StartTask(ShowLines());
    }

    void StopSpeaking()
    {
        displayTask?.Stop();
        m_curDisplayedMessage = null;
    }

    IEnumerator ShowLines()
    {
        isTapped = isDismissed = false;
        while (m_isPaused || GameStateManager.instance is { isLoading: true })
            yield return null;
        OnDisplay();
        // Reached when Display got no lines, or when the queue was cleared during the wait above.
        // OnHide still answers the OnDisplay that was just raised.
        if (m_messageQueue.Count == 0)
        {
            OrvDebug.LogWarning("Not texts provided");
            OnHide();
            yield break;
        }
        widget.Display();
        // Once more for lines that came while the bubble was leaving, or whoever waits for them would go on too soon.
        while (m_messageQueue.Count > 0)
        {
            for (bool isBubbleUp = false; m_messageQueue is [var line, ..];)
            {
                m_messageQueue.RemoveAt(0);
                isTapped = isDismissed = false;
                // The first line has no bubble to put away; each later one waits until the one
                // before it has gone.
                if (isBubbleUp)
                    yield return Animate(animTriggers.nextTrigger, HiddenTag, null);
                // The flag was cleared just above, so only a tap during the swap counts here. With
                // lines A, B and C, a tap while A leaves skips B, and C then comes without another
                // wait.
                isBubbleUp = !(m_isAllowInterruptOnStart && isTapped);
                if (isBubbleUp)
                    yield return Show(line);
            }
            yield return Animate(animTriggers.hideTrigger, HiddenTag, null);
        }
        OnHide();
        widget.Hide();
    }

    IEnumerator Show(Message line)
    {
        OnPreNextMessage();
        OrvDebug.Log("[FloatingMessage] Displaying: " + line.text);
        messageText.Text = line.text;
        SetExpression(line.expression);
        (isTapped, isDisplayed, m_curDisplayedMessage) = (false, true, line);
        AudioManagerMeta.PlaySFX(SFX.BubbleBounce);
        // Skipped if the bubble already stands in its shown state. Passing IsInterrupted lets a
        // tap or dismissal cut the arrival short.
        if (IsAnimating || animatorTriggerCallback.animator.CurrentTag() != ShownTag)
            yield return Animate(animTriggers.displayTrigger, ShownTag, IsInterrupted);

        (m_curStartTime, m_curDisplayTime) = (currentTime, line.duration ?? defaultTextTime);
        bool isTimed = m_curDisplayTime > 0;
        // A tap that was meant for the line before must not take this one away unread.
        double deafUntil = currentTime + (isTimed || m_isAllowInterruptOnStart ? -1 : ABTestManager.Current.speechBubbleMinInterruptWait);
        while (true)
        {
            // Drops early taps on an untimed line: shown at 10 with a wait of 0.5, a tap at 10.3
            // is lost and one at 10.6 counts. Dismissals aren't held back.
            isTapped &= currentTime > deafUntil;
            if (IsInterrupted() || isTimed && GetDisplayTimeRemaining() <= 0)
                break;
            double last = currentTime;
            yield return null;
            // Moves the start along with the clock, so a pause of 2 seconds leaves the remaining
            // time as it was.
            if (m_isPaused)
                m_curStartTime += currentTime - last;
        }
        m_curDisplayedMessage = null;
    }

    IEnumerator Animate(string trigger, string endTag, Func<bool>? isSkip)
    {
        // One that found no way out of its state would go off with the next.
        foreach (string old in (string[])[animTriggers.displayTrigger, animTriggers.hideTrigger, animTriggers.nextTrigger])
            animatorTriggerCallback.animator.ResetTrigger(old);
        // The number tells this wait from older ones: if the count already stands at 4, a late
        // callback for 3 can't lower it, thanks to Math.Max.
        int number = ++animationsAsked;
        animatorTriggerCallback.StartTriggerNextFrame(trigger, 0, endTag, isSkip, _ => animationsEnded = Math.Max(animationsEnded, number));
        while (IsAnimating)
            yield return null;
    }
}
