using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane;

public sealed partial class PopupMessageManager
{
    /// <summary>One message. Each of its callbacks runs at most once, and the closed one however it ends.</summary>
    public sealed class MessageData(StringParamLoc title, StringParamLoc content, StringParamLoc acceptButtonText, StringParamLoc? footnote = null,
        bool isShowRejectButton = false, StringParamLoc? rejectButtonText = null, LootData.Chest? acceptCostChest = null,
        DialogCallback? acceptedCallback = null, DialogCallback? rejectedCallback = null, DialogCallback? closedCallback = null,
        bool isClickBackgroundToCancel = false, bool isBlurBackground = true, bool? isRejectOnClose = null, bool closeOnUnfocus = false,
        UIPlayerStatus.StatusType statusDisplay = 0, RectTransform? customWidget = null, string? requesterId = null,
        UIDialogGeneric.Mode mode = UIDialogGeneric.Mode.Normal, string? guid = null, bool isBinding = false)
    {
        public string guid = guid ?? ShortGuid.NewGuid();

        /// <summary>An ordinary message becomes an alert while the player waits, so that it shows over the waiting screen.</summary>
        public UIDialogGeneric.Mode mode =
            mode == UIDialogGeneric.Mode.Normal && (isBinding || MetaManager.isShowPleaseWaitCanvas) ? UIDialogGeneric.Mode.Alert : mode;

        /// <summary>Only a press ends it, whatever becomes of the game around it. Until then no state begins, and others of its kind wait.</summary>
        public readonly bool isBinding = isBinding;

        public StringParamLoc title = title, content = content, rejectButtonText = rejectButtonText ?? default;
        public string? footnote = footnote?.ToString(), requesterId = requesterId;
        public string acceptButtonText = acceptButtonText.ToString();
        public LootData.Chest? acceptCostChest = acceptCostChest;
        public DialogCallback? acceptedCallback = acceptedCallback, rejectedCallback = rejectedCallback, closedCallback = closedCallback;
        public bool isShowRejectButton = isShowRejectButton, isClickBackgroundToCancel = isClickBackgroundToCancel;
        public bool isBlurBackground = isBlurBackground, closeOnUnfocus = closeOnUnfocus;
        public bool? isRejectOnClose = isRejectOnClose;
        public UIPlayerStatus.StatusType statusDisplay = statusDisplay;
        public RectTransform? customWidget = customWidget;

        bool isAnswered;

        /// <summary>None without a display.</summary>
        internal UIDialogGeneric? screen;

        internal bool RejectsOnClose => !isBinding && (isRejectOnClose ?? !isClickBackgroundToCancel);

        /// <summary>Answers in the player's place.</summary>
        public void Accept() => End(static shown => shown.dialog.Accept(), acceptedCallback);

        public void Reject() => End(static shown => shown.dialog.Reject(), rejectedCallback);

        /// <summary>Turns away without pressing a button.</summary>
        public void Close() => End(static shown => shown.Close(), RejectsOnClose ? rejectedCallback : null);

        internal void OnAnswered(bool isAccepted)
        {
            var callback = isAccepted ? acceptedCallback : rejectedCallback;
            (acceptedCallback, rejectedCallback, isAnswered) = (null, null, true);
            if (closedCallback == null)
                open.Remove(this);
            callback?.Invoke();
        }

        /// <summary>A dialog closes as part of an answer, and tells of that answer afterwards.</summary>
        internal void OnClosed(bool isAnswerComing)
        {
            var callback = closedCallback;
            closedCallback = null;
            if (isAnswered || !isAnswerComing)
                open.Remove(this);
            callback?.Invoke();
        }

        void End(Action<UIDialogGeneric> onScreen, DialogCallback? answer)
        {
            if (isAnswered || !open.Contains(this))
                return;
            if (screen != null)
            {
                if (screen.isOpen)
                    onScreen(screen);
                return;
            }
            OnClosed(isAnswerComing: false);
            answer?.Invoke();
        }
    }
}
