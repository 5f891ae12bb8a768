/*
 * Keeps a shared list of messages that wait for an answer and announces each new one to listeners.
 * PopupMessage builds the message, puts it on the list, logs it and raises the event, then returns
 * its id. Whoever shows it later calls Accept, Reject or Close on it. All three end in Answer,
 * which takes the message off the list and runs its callbacks.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;

namespace Orvane;

public static class UIDialogGeneric
{
    public enum Mode
    {
        Normal = 0,
        Alert = 1,
        Error = 2,
    }
}

/// <summary>
/// Messages that wait for the player's answer. Whoever draws them listens to <see cref="onDialogOpen"/>;
/// without a screen they are only logged, and wait.
/// </summary>
public static class PopupMessageManager
{
    public delegate void DialogCallback();

    /// <summary>One message. Each callback runs at most once.</summary>
    public sealed class MessageData
    {
        public string guid { get; } = ShortGuid.NewGuid();
        public UIDialogGeneric.Mode mode { get; init; }
        public StringParamLoc title { get; init; }
        public StringParamLoc content { get; init; }
        public StringParamLoc acceptButtonText { get; init; }
        public bool isShowRejectButton { get; init; }
        public string? rejectButtonText { get; init; }
        public bool isClickBackgroundToCancel { get; init; }
        public bool isBlurBackground { get; init; }
        public bool isRejectOnClose { get; init; }
        public string? requesterId { get; init; }
        internal DialogCallback? accepted, rejected, closed;

        public void Accept() => Answer(accepted);

        public void Reject() => Answer(rejected);

        /// <summary>The player turned away without pressing a button.</summary>
        public void Close() => Answer(isRejectOnClose ? rejected : null);

        void Answer(DialogCallback? answer)
        {
            // The list itself is the guard: a second answer, or one that comes after a restart has
            // emptied the list, finds nothing to remove and runs no callback. Removal comes before
            // the callbacks, so one that reads Open or answers again no longer meets this message.
            if (!open.Remove(this))
                return;
            // Runs for all three kinds of answer, and before the callback of the answer itself.
            closed?.Invoke();
            answer?.Invoke();
        }
    }

    static readonly List<MessageData> open = [];

    static PopupMessageManager() => RestartHelper.AtEveryRestart(static () => open.Clear());

    public static event Action<MessageData>? onDialogOpen;

    /// <summary>Messages without an answer, oldest first.</summary>
    public static IReadOnlyList<MessageData> Open => open;

    /// <param name="isRejectOnClose">When not given, closing rejects unless a click beside the message may close it.</param>
    /// <returns>The message's id.</returns>
    public static string PopupMessage(StringParamLoc title, StringParamLoc content, StringParamLoc acceptButtonText,
        bool isShowRejectButton = false, string? rejectButtonText = null,
        DialogCallback? acceptedCallback = null, DialogCallback? rejectedCallback = null, DialogCallback? closedCallback = null,
        bool isClickBackgroundToCancel = false, bool isBlurBackground = true, bool? isRejectOnClose = null,
        string? requesterId = null, UIDialogGeneric.Mode mode = UIDialogGeneric.Mode.Normal)
    {
        // With neither option given, isRejectOnClose becomes true, so Close runs the rejected
        // callback. With only isClickBackgroundToCancel set it becomes false, and Close runs
        // nothing but the closed callback.
        var message = new MessageData
        {
            title = title,
            content = content,
            acceptButtonText = acceptButtonText,
            isShowRejectButton = isShowRejectButton,
            rejectButtonText = rejectButtonText,
            isClickBackgroundToCancel = isClickBackgroundToCancel,
            isBlurBackground = isBlurBackground,
            isRejectOnClose = isRejectOnClose ?? !isClickBackgroundToCancel,
            requesterId = requesterId,
            mode = mode,
            accepted = acceptedCallback,
            rejected = rejectedCallback,
            closed = closedCallback,
        };
        // Must come before the event: a listener that answers at once would otherwise not find the
        // message in the list, and its callbacks would be lost.
        open.Add(message);
        if (mode == UIDialogGeneric.Mode.Error)
            Log.Error($"[PopupMessageManager] Error: {title} - {content}");
        else
            OrvDebug.LogWarning($"[PopupMessageManager] Message: {title} - {content}");
        // Listeners run inside this call, so the message may already be answered when the caller
        // gets its id.
        onDialogOpen?.Invoke(message);
        return message.guid;
    }
}
