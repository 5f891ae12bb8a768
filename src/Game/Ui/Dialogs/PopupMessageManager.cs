using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// The one way to tell or ask the player something; several messages can be open at once, each in a dialog of its own.
/// Anybody may call it at any time: without a display a message is logged, and waits in <see cref="Open"/> for its answer.
/// </summary>
public sealed partial class PopupMessageManager : SceneSingleton<PopupMessageManager>
{
    public delegate void DialogCallback();

    public delegate void DialogChangedDelegate(string guid);

    static readonly List<MessageData> open = [];

    static PopupMessageManager() => RestartHelper.AtEveryRestart(open.Clear);

    public static event DialogChangedDelegate? onDialogOpen;

    /// <summary>Messages that are not done with, oldest first.</summary>
    public static IReadOnlyList<MessageData> Open => open;

    /// <param name="isRejectOnClose">When not given, closing rejects unless a tap beside the message may close it.</param>
    /// <param name="requesterId">A name to find or close it by.</param>
    /// <param name="isBinding">See <see cref="MessageData.isBinding"/>.</param>
    /// <returns>The message's id.</returns>
    public static string PopupMessage(StringParamLoc title, StringParamLoc content, StringParamLoc acceptButtonText, StringParamLoc? footnote = null,
        bool isShowRejectButton = false, string? rejectButtonText = null, LootData.Chest? acceptCostChest = null, bool isVIPCost = false,
        DialogCallback? acceptedCallback = null, DialogCallback? rejectedCallback = null, DialogCallback? closedCallback = null,
        bool isClickBackgroundToCancel = false, bool isBlurBackground = true, bool? isRejectOnClose = null, bool closeOnUnfocus = false,
        UIPlayerStatus.StatusType statusDisplay = 0, StringParamLoc tooltipTitle = default, StringParamLoc tooltipDescription = default,
        RectTransform? customWidget = null, string? requesterId = null, UIDialogGeneric.Mode mode = UIDialogGeneric.Mode.Normal,
        bool isBinding = false) =>
        PopupMessage(new MessageData(title, content, acceptButtonText, footnote, isShowRejectButton, rejectButtonText, acceptCostChest,
            acceptedCallback, rejectedCallback, closedCallback, isClickBackgroundToCancel, isBlurBackground, isRejectOnClose, closeOnUnfocus,
            statusDisplay, customWidget, requesterId, mode, isBinding: isBinding));

    /// <returns>The message's id, which is that of its dialog when one is used again.</returns>
    public static string PopupMessage(MessageData message)
    {
        open.Add(message);
        instance?.Show(message);
        if (message.mode == UIDialogGeneric.Mode.Error)
            Log.Error($"[PopupMessageManager] Error: {message.title} - {message.content}");
        else
            OrvDebug.LogWarning($"[PopupMessageManager] Message: {message.title} - {message.content}");
        onDialogOpen?.Invoke(message.guid);
        return message.guid;
    }

    public static UIDialogGeneric? GetDialog(string? guid) => UIOverlayController.instance?.FindOverlayById(guid) as UIDialogGeneric;

    public static void CloseDialog(string? dialogId) => open.Find(message => message.guid == dialogId)?.Close();

    /// <summary>The player has to press something before the game may go on.</summary>
    public static bool IsPressDue() => open.Exists(static message => message.isBinding);

    public static bool IsErrorDialogOpen() => open.Exists(static message => message.mode == UIDialogGeneric.Mode.Error);

    public static UIDialogGeneric? GetDialogByRequestId(string? requesterId) => FrontFirst().Find(message => message.requesterId == requesterId)?.screen;

    /// <summary>Only the one in front, when there are several.</summary>
    public static void CloseDialogsByRequestId(string? requesterId)
    {
        if (!string.IsNullOrEmpty(requesterId))
            FrontFirst().Find(message => message.requesterId == requesterId)?.Close();
    }

    public static void CloseDialogsByRequestIdPrefix(string? requesterIdPrefix)
    {
        foreach (var message in string.IsNullOrEmpty(requesterIdPrefix) ? [] : FrontFirst())
            if (message.requesterId?.StartsWith(requesterIdPrefix!, StringComparison.Ordinal) == true)
                message.Close();
    }

    /// <summary>Those that still show, or would with a display.</summary>
    static List<MessageData> FrontFirst()
    {
        var stack = UIOverlayController.instance?.GetAllOpenedOverlays().ToList() ?? [];
        return [.. Enumerable.Reverse(open).Where(static message => message.screen is not { isOpen: false })
            .OrderBy(message => stack.IndexOf(message.screen!))];
    }
}
