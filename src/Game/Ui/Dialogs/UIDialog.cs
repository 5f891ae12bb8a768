/*
 * Turns clicks, and calls to Accept or Reject, into one answer and tells listeners by signals.
 * Both paths lead to Answer, which asks the vetoes, raises the about-to signal with their verdict,
 * and if allowed raises the answer, hides the dialog and raises onDialogClosed. The close button
 * takes OnClosed instead and asks no veto. Close and CloseInstant give no answer at all and only
 * report a closing.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>A message box that waits for yes or no. Others may veto either answer, and hear of it when they did.</summary>
public class UIDialog : UIMessageBox
{
    public delegate bool CanAcceptOrRejectEvent();

    public Label? acceptButtonText, rejectButtonText;
    public Button? closeButton;

    /// <summary>The close button says no as well.</summary>
    public bool isRejectOnClose = true;

    /// <summary>
    /// When off, an answer leaves the dialog showing and onDialogClosed unraised. A later Close
    /// then reports false, even after a yes.
    /// </summary>
    public bool closeOnAcceptOrReject = true;

    /// <summary>Gets whether it was accepted.</summary>
    public readonly Signal<bool, UIDialog> onDialogClosed = new();

    /// <summary>
    /// Raised after the vetoes have passed. A rejection by the close button comes without
    /// onDialogAboutToReject before it.
    /// </summary>
    public readonly Signal<UIDialog> onDialogAccepted = new(), onDialogRejected = new();

    /// <summary>Gets whether the answer goes through.</summary>
    public readonly Signal<bool> onDialogAboutToAccept = new(), onDialogAboutToReject = new();

    /// <summary>All are asked in turn, and the first no holds.</summary>
    public CanAcceptOrRejectEvent? isCanAccept, isCanReject;

    public UIButton? acceptButton { get; set => Listen(ref field, value, OnAcceptClicked); }

    public UIButton? rejectButton { get; set => Listen(ref field, value, OnRejectClicked); }

    /// <summary>The last answer, also when it was vetoed.</summary>
    public bool isAccepted { get; private set; }

    /// <summary>
    /// Skips the disabled check that a click goes through, but the vetoes are still asked.
    /// </summary>
    public void Accept() => OnAccepted();

    public void Reject() => OnRejected();

    public void SetAcceptButtonEnabled(bool isEnabled) => acceptButton?.GameObject.SetActive(isEnabled);

    public void SetRejectButtonEnabled(bool isEnabled) => rejectButton?.GameObject.SetActive(isEnabled);

    public void SetAcceptButtonText(string? text) => Write(acceptButtonText, text);

    public void SetRejectButtonText(string? text) => Write(rejectButtonText, text);

    public void Close()
    {
        if (TellClosed())
            Hide(-1);
    }

    public void CloseInstant()
    {
        if (TellClosed())
            HideInstant();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Hooked up once here, so a close button assigned later gets no listener, unlike the
        // accept and reject buttons, whose setters move theirs.
        closeButton?.Clicked.Add(OnClosed);
    }

    protected virtual void OnAccepted() => Answer(true, isCanAccept, onDialogAboutToAccept, onDialogAccepted);

    protected virtual void OnRejected() => Answer(false, isCanReject, onDialogAboutToReject, onDialogRejected);

    /// <summary>The close button, which nobody can veto.</summary>
    protected virtual void OnClosed()
    {
        Hide(-1);
        if (isRejectOnClose)
        {
            // Without isRejectOnClose this keeps the value of an earlier answer, while the signal
            // below passes false either way.
            isAccepted = false;
            onDialogRejected.Raise(this);
        }
        onDialogClosed.Raise(false, this);
    }

    void Answer(bool isYes, CanAcceptOrRejectEvent? vetoes, Signal<bool> aboutTo, Signal<UIDialog> answered)
    {
        isAccepted = isYes;
        bool isAllowed = true;
        // After a no, the rest are not called: with yes, no, yes the third never runs. Without any
        // veto the answer is allowed.
        foreach (var allows in Delegate.EnumerateInvocationList(vetoes))
            isAllowed = isAllowed && allows();
        // Raised for a refusal too, before returning, so a listener can react to it, as
        // UIDialogGeneric does when the price cannot be paid.
        aboutTo.Raise(isAllowed);
        if (!isAllowed)
            return;
        // The answer comes before the closing, so listeners of onDialogClosed run when those of
        // the answer are done.
        answered.Raise(this);
        if (!closeOnAcceptOrReject)
            return;
        Hide(-1);
        onDialogClosed.Raise(isYes, this);
    }

    bool TellClosed()
    {
        // Must be checked before hiding. A dialog that is not displayed raises nothing and is not
        // hidden again.
        if (!isDisplayed)
            return false;
        onDialogClosed.Raise(false, this);
        return true;
    }

    void OnAcceptClicked()
    {
        if (acceptButton?.IsDisabled() != true)
            OnAccepted();
    }

    void OnRejectClicked()
    {
        if (rejectButton?.IsDisabled() != true)
            OnRejected();
    }

    static void Listen(ref UIButton? slot, UIButton? button, Action listener)
    {
        // Taken off the old button first, so a replaced button no longer answers. Setting null
        // only detaches.
        slot?.onClick.Remove(listener);
        slot = button;
        slot?.onClick.Add(listener);
    }

    static void Write(Label? label, string? text)
    {
        // Switches the label's whole object off when the text is empty, where the texts of
        // UIMessageBox only disable the label.
        label?.GameObject.SetActive(!string.IsNullOrEmpty(text));
        label?.Text = text ?? "";
    }
}
