/*
 * Keeps a dialog and its overlay closing together, whichever of them starts. An answer arrives at
 * OnAnswered, which closes the dialog and then the overlay; a close from the overlay's side
 * arrives at OnClose, which rejects a dialog still without an answer. Two flags, cleared at each
 * opening, keep these paths from setting each other off again.
 */
namespace Orvane.UI.MetaUI;

/// <summary>
/// An overlay around the <see cref="UIDialog"/> on the same object: an answer closes it, and closing it by any other
/// means counts as a no.
/// </summary>
public class UIOverlayDialog : UIOverlay
{
    public bool rejectOnClose = true;

    UIDialog? _dialog;
    /// <summary>
    /// The first holds the dialog's own setting, taken over in OnCreated; the second is true from
    /// the overlay's close until its next opening.
    /// </summary>
    bool m_isCloseOnAcceptOrReject = true, m_isOverlayClose;

    public UIDialog dialog => _dialog ??= GetComponent<UIDialog>()!;

    /// <summary>Since it was last opened.</summary>
    public bool isAcceptedOrRejected { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The overlay does the closing.
        (m_isCloseOnAcceptOrReject, dialog.closeOnAcceptOrReject) = (dialog.closeOnAcceptOrReject, false);
        dialog.isRejectOnClose = rejectOnClose;
        closeButton ??= dialog.closeButton;
        dialog.onDialogAccepted.Add(OnAccepted);
        dialog.onDialogRejected.Add(OnRejected);
        dialog.onDialogClosed.Add(OnDialogClosed);
    }

    protected override void OnOpen()
    {
        dialog.isRejectOnClose = rejectOnClose;
        m_isOverlayClose = isAcceptedOrRejected = false;
        base.OnOpen();
    }

    protected override void OnClose()
    {
        m_isOverlayClose = true;
        if (!isAcceptedOrRejected && rejectOnClose)
        {
            // Set before Reject, so that an OnAnswered call coming out of it is not the first and
            // returns without closing again.
            isAcceptedOrRejected = true;
            dialog.Reject();
        }
        base.OnClose();
    }

    protected virtual void OnAccepted(UIDialog dialog) => OnAnswered();

    protected virtual void OnRejected(UIDialog dialog) => OnAnswered();

    void OnAnswered()
    {
        bool isFirst = !isAcceptedOrRejected;
        isAcceptedOrRejected = true;
        if (!isFirst || !m_isCloseOnAcceptOrReject)
            return;
        // Unhooked around Close, so the handler runs once, through the direct call below.
        dialog.onDialogClosed.Remove(OnDialogClosed);
        dialog.Close();
        OnDialogClosed(dialog.isAccepted, dialog);
        dialog.onDialogClosed.Add(OnDialogClosed);
    }

    void OnDialogClosed(bool isAccepted, UIDialog dialog)
    {
        if (!m_isOverlayClose)
            Close();
    }
}
