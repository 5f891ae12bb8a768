using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// Short notices in the lobby, one at a time: each stays for a moment unless it is answered, and makes room for the next.
/// A change of the game's state drops them all.
/// </summary>
public sealed class AutoPopupManager : SceneSingleton<AutoPopupManager>
{
    /// <param name="minDisplayTime">The game time before which it does not show.</param>
    public sealed record PopupData(string message, string? buttonText, Func<GameObject?>? iconFunc, Action? acceptedCallback, Action? rejectedCallback,
        UIDialog? customDialog, double minDisplayTime, Action? droppedCallback = null)
    {
        static uint s_id;

        public uint id { get; } = ++s_id;
    }

    /// <summary>Seconds that a notice stays.</summary>
    public float duration = 3;

    public OrvAssetPrefab? popupDialogPrefab = DialogTemplates.Notice;
    public RectTransform? popupParent;

    /// <summary>The first is the one that shows, or is about to.</summary>
    readonly ListQueue<PopupData> m_popupQueue = new();

    UIDialog? m_defaultDialog, m_curDialog;
    FrameTask? m_display;

    bool IsShowing => m_curDialog != null && m_curDialog.IsDisplayed();

    /// <summary>Outside the lobby the notice is dropped. When its time runs out, neither callback runs.</summary>
    /// <param name="forceImmediate">Takes the place of the one that shows.</param>
    /// <param name="droppedCallback">Runs when the lobby is left while it is in line.</param>
    public void AppendPopup(string message, string? buttonText = null, Func<GameObject?>? iconFunc = null, Action? acceptedCallback = null,
        Action? rejectedCallback = null, bool forceImmediate = false, UIDialog? customDialog = null, float delay = 0, Action? droppedCallback = null)
    {
        if (GameStateManager.instance is not { isGameStateChanging: false } states || states.GetGameState() != GameState.Main)
            return;
        var notice = new PopupData(message, buttonText, iconFunc, acceptedCallback, rejectedCallback, customDialog, Time.Now + delay, droppedCallback);
        if (forceImmediate && IsShowing && m_popupQueue.Count > 0)
            m_popupQueue.RemoveFirst();
        if (forceImmediate)
            m_popupQueue.InsertFirst(notice);
        else
            m_popupQueue.Enqueue(notice);
        if (forceImmediate || m_display is not { IsDone: false })
            ShowNext();
    }

    /// <summary>Whether such a dialog of a notice's own is in line, showing or still leaving.</summary>
    public bool IsInUse(UIDialog dialog) => dialog.isAnimating || m_popupQueue.Any(notice => notice.customDialog == dialog);

    protected override void OnStart() => GameStateManager.instance?.onGameStateBeginChange += OnGameStateBeginChange;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        GameStateManager.instance?.onGameStateBeginChange -= OnGameStateBeginChange;
        StopListening();
    }

    void ShowNext()
    {
        m_display?.Stop();
        StopListening();
        if (IsShowing)
            m_curDialog!.Close();
        if (m_popupQueue.Count > 0)
            m_display = StartTask(Display(m_popupQueue.Peek()));
    }

    IEnumerator Display(PopupData notice)
    {
        // A dialog that was just answered still has to hide itself.
        do
            yield return null;
        while (m_curDialog != null && m_curDialog.isAnimating);
        if (m_defaultDialog == null && notice.customDialog == null)
            m_defaultDialog = popupDialogPrefab?.Instantiate<UIDialog>(popupParent);
        m_curDialog = notice.customDialog != null ? notice.customDialog : m_defaultDialog;
        if (m_curDialog is { } dialog)
        {
            dialog.Transform.SetParent(popupParent);
            yield return Wait.Until(() => Time.Now >= notice.minDisplayTime);
            dialog.SetDescription(notice.message);
            dialog.SetIcon(notice.iconFunc?.Invoke()?.Rect);
            dialog.SetAcceptButtonText(string.IsNullOrEmpty(notice.buttonText) ? CommonUtil.LString("Word/Ok") : notice.buttonText);
            dialog.onDialogAccepted.Add(OnAnswered);
            dialog.onDialogRejected.Add(OnAnswered);
            dialog.Display();
            yield return dialog.WaitForDisplayComplete();
            yield return Wait.Seconds(duration);
        }
        m_popupQueue.RemoveFirst();
        ShowNext();
    }

    void OnAnswered(UIDialog dialog)
    {
        var notice = m_popupQueue.Dequeue();
        ShowNext();
        (dialog.isAccepted ? notice.acceptedCallback : notice.rejectedCallback)?.Invoke();
    }

    void StopListening()
    {
        m_curDialog?.onDialogAccepted.Remove(OnAnswered);
        m_curDialog?.onDialogRejected.Remove(OnAnswered);
    }

    void OnGameStateBeginChange(GameState current, GameState next)
    {
        var dropped = m_popupQueue.ToList();
        m_popupQueue.Clear();
        if (IsShowing)
            m_curDialog!.CloseInstant();
        ShowNext();
        dropped.ForEach(static notice => notice.droppedCallback?.Invoke());
    }
}
