using System.Collections;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>
/// Shows and hides its element by fading it, and tells when either begins and ends. Screens, dialogs, tabs and tooltips all stand on it.
/// Without a fade the end comes before the beginning is told: <see cref="onDisplayed"/>, then <see cref="onDisplay"/>.
/// </summary>
public class UIWidget : Component, IUnloadable
{
    /// <summary>When the element moves in front of its siblings.</summary>
    public enum SetToTopMode { None = 0, Always = 1, OnDisplay = 2 }

    public SetToTopMode setToTopMode;
    public bool interactable = true, blockRaycasts = true, displayOnAwake = true, deactivateOnHide = true;

    /// <summary>Off, only the timing of the fades is kept, for an animator that does the showing.</summary>
    public bool animateAlpha = true;

    /// <summary>Seconds to fade in and out; 0 or less is at once.</summary>
    public float easeTime = -1, easeOutTime = -1;

    public Ease easeType = Ease.Linear, easeOutType = Ease.Linear;

    public readonly Signal onDisplay = new(), onDisplayed = new(), onHide = new(), onHidden = new();

    protected bool isDisplayed;

    CanvasGroup? m_canvasGroup;
    Animator? m_animator;
    Action? onEaseEndCallback;
    bool onEaseEndOneTime;
    [NotCopied] bool isInitialized, manualStartDisplay, initDisplay;
    [NotCopied] FrameTask? fade, delayedRequest;

    public bool isAnimating { get; set; }

    public CanvasGroup canvasGroup => m_canvasGroup != null ? m_canvasGroup : m_canvasGroup = GameObject.GetOrAddComponent<CanvasGroup>();

    public Animator? animator => m_animator != null ? m_animator : m_animator = GetComponent<Animator>();

    /// <summary>True from the start of a display to the start of a hide.</summary>
    public bool IsDisplayed() => isDisplayed;

    /// <summary>Displays after so many seconds, or now. A later request takes the place of one that still waits.</summary>
    public virtual void Display(float delay = -1)
    {
        if (delay > 0)
            Postpone(delay, () => DisplayHelper(easeTime));
        else
            DisplayHelper(easeTime);
    }

    public virtual void Hide(float delay = -1)
    {
        if (delay > 0)
            Postpone(delay, () => HideHelper(easeOutTime));
        else
            HideHelper(easeOutTime);
    }

    public void SetDisplay(bool display)
    {
        if (display)
            Display(-1);
        else
            Hide(-1);
    }

    public void ToggleDisplay() => SetDisplay(!isDisplayed);

    public void DisplayInstant() => DisplayHelper(-1);

    public void HideInstant() => HideHelper(-1);

    public void SetDisplayInstant(bool display)
    {
        if (display)
            DisplayInstant();
        else
            HideInstant();
    }

    /// <summary>Ends a running fade as if its time had passed.</summary>
    public void Complete()
    {
        ShowFinalAlpha();
        if (isAnimating)
            EndFade();
    }

    public void SetEaseEndCallback(Action? callback, bool isOneTime)
    {
        if (onEaseEndCallback != null)
            OrvDebug.LogWarning("Ease end callback already exists. Overwriting", this);
        (onEaseEndCallback, onEaseEndOneTime) = (callback, isOneTime);
    }

    /// <summary>Ends with the current fade, which is cut short as soon as <paramref name="isSkip"/> says so.</summary>
    public IEnumerator WaitForDisplayComplete(Func<bool>? isSkip = null)
    {
        while (!IsDestroyed && (!isInitialized || isAnimating))
        {
            if (isInitialized && isSkip?.Invoke() == true)
            {
                Complete();
                yield break;
            }
            yield return null;
        }
    }

    public virtual void Unload() { }

    public virtual void OnDisplay()
    {
        onDisplay.Raise();
        Trigger("Display");
    }

    public virtual void OnDisplayed() => onDisplayed.Raise();

    public virtual void OnHide()
    {
        onHide.Raise();
        Trigger("Hide");
    }

    public virtual void OnHidden() => onHidden.Raise();

    protected override void OnCreated()
    {
        isAnimating = false;
        TakeInput(displayOnAwake);
        if (OrvAssetBundle.IsHD())
            return;
        foreach (var visibilityEvent in (ReadOnlySpan<Signal>)[onDisplay, onDisplayed, onHide, onHidden])
            visibilityEvent.DisableDOTweenCallbacks();
    }

    protected override void OnEnabled() => ShowFinalAlpha();

    protected override void OnStart()
    {
        isInitialized = true;
        if (setToTopMode == SetToTopMode.Always)
            Transform.SetAsLastSibling();
        if (manualStartDisplay)
        {
            // What was asked for since then still has its time to come.
            var later = delayedRequest;
            delayedRequest = null;
            SetDisplay(initDisplay);
            delayedRequest ??= later;
            return;
        }
        isDisplayed = displayOnAwake;
        if (isDisplayed)
            OnDisplay();
        else
            OnHide();
        Fade(-1, Ease.Linear);
    }

    protected override void OnUpdate()
    {
        if (setToTopMode == SetToTopMode.Always && Transform.Parent?.Children[^1] != Transform)
            Transform.SetAsLastSibling();
    }

    void Postpone(float delay, Action request)
    {
        delayedRequest?.Stop();
        delayedRequest = Delay(delay, request);
    }

    void DisplayHelper(float seconds)
    {
        GameObject.SetActive(true);
        if (IsKeptForFirstFrame(display: true))
            return;
        if (setToTopMode != SetToTopMode.None)
            Transform.SetAsLastSibling();
        bool isNews = !isDisplayed || manualStartDisplay;
        (isDisplayed, manualStartDisplay) = (true, false);
        Fade(seconds, easeType);
        if (isNews)
            OnDisplay();
        // A listener may have hidden it again.
        TakeInput(isDisplayed);
    }

    void HideHelper(float seconds)
    {
        if (IsKeptForFirstFrame(display: false))
            return;
        bool isNews = isDisplayed || manualStartDisplay;
        (isDisplayed, manualStartDisplay) = (false, false);
        Fade(seconds, easeOutType);
        if (isNews)
            OnHide();
        TakeInput(isDisplayed);
    }

    bool IsKeptForFirstFrame(bool display)
    {
        delayedRequest?.Stop();
        if (!isInitialized)
            (manualStartDisplay, initDisplay) = (true, display);
        return !isInitialized;
    }

    void Fade(float seconds, Ease ease)
    {
        fade?.Stop();
        if (seconds <= 0 || !OrvAssetBundle.IsHD())
        {
            EndFade();
            return;
        }
        isAnimating = true;
        if (!animateAlpha && isDisplayed)
            ShowFinalAlpha();
        fade = animateAlpha ? Tween.Fade(canvasGroup, isDisplayed ? 1 : 0, seconds).Ease(ease).OnComplete(EndFade) : Delay(seconds, EndFade);
    }

    void EndFade()
    {
        fade?.Stop();
        (fade, isAnimating) = (null, false);
        ShowFinalAlpha();
        if (deactivateOnHide)
            GameObject.SetActive(isDisplayed);
        var callback = onEaseEndCallback;
        if (onEaseEndOneTime)
            onEaseEndCallback = null;
        callback?.Invoke();
        if (isDisplayed)
            OnDisplayed();
        else
            OnHidden();
    }

    void ShowFinalAlpha() => canvasGroup.Alpha = isDisplayed ? 1 : 0;

    void TakeInput(bool isShown) => (canvasGroup.BlocksRaycasts, canvasGroup.Interactable) = (isShown && blockRaycasts, isShown && interactable);

    void Trigger(string name)
    {
        if (animator is { } motions && motions.HasParameter(name, AnimatorParameter.Trigger))
            motions.SetTrigger(name);
    }
}
