/*
 * Shows messages in dialogs that are kept and used again. PopupMessage adds a message to the
 * static open list and calls Show, which takes an idle dialog or makes one, fills it and opens it.
 * The dialog's signals find their way back through MessageOf, which looks for the open message
 * whose screen is that dialog. Among binding messages one is shown at a time: a further one stays
 * in open without a screen until a dialog closes and ShowNextBinding picks it.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane;

/// <summary>Puts messages into dialogs, and uses each dialog again once it has closed.</summary>
public sealed partial class PopupMessageManager
{
    public OrvAssetPrefab? dialogGenericPrefab = DialogTemplates.Generic;

    readonly List<UIDialogGeneric> m_dialogs = [];

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The list is static and outlives this manager, so messages bound to its dialogs are
        // dropped here, without OnAnswered or OnClosed being called. Those without a screen stay
        // and go on waiting.
        open.RemoveAll(static message => message.screen is not null);
    }

    void Show(MessageData message)
    {
        // The message is already in open, but its own screen is still null, so it does not block
        // itself.
        if (message.isBinding && open.Exists(static other => other is { isBinding: true, screen: not null }))
            return;
        // A new dialog takes the message's guid as its id, while a reused one keeps its own, so
        // the guid is overwritten below. PopupMessage reads it only after this.
        if ((FindUnusedDialog() ?? CreateDialog(message.guid)) is not { } screen)
            return;
        (message.screen, message.guid) = (screen, screen.id);
        (screen.mode, screen.closeOnUnfocus, screen.statusDisplay) = (message.mode, message.closeOnUnfocus, message.statusDisplay);
        screen.isBinding = message.isBinding;
        (screen.closeOnBackgroundClick, screen.blurPreviousLayer) = (message.isClickBackgroundToCancel, message.isBlurBackground);
        screen.rejectOnClose = message.RejectsOnClose;
        screen.SetTitle(message.title);
        screen.picture?.Show(message.customWidget == null ? MessagePicture.Of(message) : null);
        screen.dialog.SetDescription(message.content);
        screen.SetFootnote(message.footnote);
        screen.SetCost(message.acceptCostChest);
        SetButtons(screen.dialog, message);

        // Written for Normal too, so that a dialog last used for an Alert or Error loses these
        // flags.
        bool isUrgent = screen.stayOnTop = screen.isOverrideLayer = screen.isOverrideSortLayer = message.mode != UIDialogGeneric.Mode.Normal;
        if (isUrgent)
        {
            screen.overrideLayer = Layer.Notifications;
            screen.canvas?.SortingLayer = SortingLayer.ForegroundVFX;
        }
        screen.Open();
        screen.AddCustomWidget(message.customWidget);
    }

    static void SetButtons(UIDialog dialog, MessageData message)
    {
        // A price alone keeps the accept button, even with an empty text. When neither button is
        // shown, an urgent message gets its close button after all.
        bool canAccept = message.acceptButtonText.Length > 0 || message.acceptCostChest != null;
        dialog.SetAcceptButtonEnabled(canAccept);
        dialog.SetAcceptButtonText(message.acceptButtonText);
        dialog.SetRejectButtonEnabled(message.isShowRejectButton);
        dialog.SetRejectButtonText(message.rejectButtonText);
        // What is urgent wants to be read and answered, not swept away.
        dialog.closeButton?.GameObject.SetActive(message.mode == UIDialogGeneric.Mode.Normal || !canAccept && !message.isShowRejectButton);
        // An error, and what has to be pressed, can be answered while a tutorial holds the input.
        foreach (var button in (ReadOnlySpan<UIButton?>)[dialog.acceptButton, dialog.rejectButton])
        {
            // Removed as well as added, because a reused dialog would otherwise carry the mark
            // into a message that selective input should hold back.
            if (message.isBinding || message.mode == UIDialogGeneric.Mode.Error)
                button?.GameObject.GetOrAddComponent<SelectiveInputTarget>();
            else
                button?.GetComponent<SelectiveInputTarget>()?.DestroyNow();
        }
    }

    /// <summary>One that is still fading away keeps its words.</summary>
    UIDialogGeneric? FindUnusedDialog()
    {
        m_dialogs.RemoveAll(static screen => screen == null);
        // Being closed is not enough: isUnloaded returns only at the end of
        // UIDialogGeneric.OnClosed, after price, tone and widgets are cleared, and no open message
        // may still point here.
        return m_dialogs.Find(static screen =>
            screen is { openState: UIOverlay.OpenState.Closed, isWanted: false, isUnloaded: true } && MessageOf(screen) == null);
    }

    UIDialogGeneric? CreateDialog(string id)
    {
        if (UIOverlayController.instance?.CreateOverlay<UIDialogGeneric>(dialogGenericPrefab, Transform, overrideId: id) is not { } screen)
            return null;
        m_dialogs.Add(screen);
        // Added once per dialog. Each handler looks up the message when it runs, so reuse needs no
        // new wiring, and without a message nothing happens.
        screen.dialog.onDialogAccepted.Add(_ => MessageOf(screen)?.OnAnswered(true));
        screen.dialog.onDialogRejected.Add(_ => MessageOf(screen)?.OnAnswered(false));
        screen.dialog.onDialogClosed.Add((_, _) => MessageOf(screen)?.OnClosed(screen.isAcceptedOrRejected));
        // Closed from outside, the dialog itself tells of nothing.
        screen.onClose.Add(_ => MessageOf(screen)?.OnClosed(screen.isAcceptedOrRejected));
        screen.onClosed.Add(_ => ShowNextBinding());
        return screen;
    }

    void ShowNextBinding()
    {
        // New messages are appended, so this finds the oldest one waiting. Show checks again, and
        // leaves it waiting if another binding message still has a screen.
        if (open.Find(static message => message is { isBinding: true, screen: null }) is { } next)
            Show(next);
    }

    static MessageData? MessageOf(UIDialogGeneric screen) => open.Find(message => message.screen == screen);
}
