using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>A shelf of the store: one cell of the page's list. It asks at most one question at a time, and turns a yes into a purchase.</summary>
public abstract class UIMarketSubPanel : UIMainPageSubPanel, IUnloadable
{
    [NotCopied] ScrollerCellView? cellView_;
    [NotCopied] UIMarketBuyConfirmDialog? confirmDialog_;

    public ScrollerCellView? CellView => cellView_ ??= GetComponent<ScrollerCellView>();

    protected UIMainPageStore? Store => m_parentPage as UIMainPageStore;

    /// <summary>The page asks the template, before any shelf is made of it.</summary>
    public virtual float GetSize() => CellView?.cellSize ?? 0;

    public void OnSizeChanged(float newSize) => CellView?.onSizeChanged?.Invoke(CellView, newSize);

    public void OnVisibilityChanged(ScrollerCellView cellView, bool isVisible)
    {
        if (!isVisible)
            OnUnload();
    }

    public void Unload() => OnUnload();

    /// <summary>The caller then tells it the item and the price.</summary>
    public UIMarketBuyConfirmDialog? OpenConfirmDialog(OrvAssetPrefab? dialogPrefab)
    {
        WithdrawQuestion();
        if (dialogPrefab == null)
        {
            Log.Error($"[{GetType().Name}] There is no dialog to confirm this purchase", this);
            return null;
        }
        return UIOverlayManager.Open<UIMarketBuyConfirmDialog>(dialogPrefab, question =>
        {
            confirmDialog_ = question;
            question.dialog.onDialogAccepted.Add(OnBuyConfirmed);
            question.dialog.onDialogRejected.Add(OnBuyCancel);
        });
    }

    public void OnBuyConfirmed(UIDialog dialog)
    {
        if (TakeQuestion() is { } question && question.GetItemId() is { } id)
            OnClientPurchaseConfirm(id, question.IsWatchedAd());
    }

    public void OnBuyCancel(UIDialog dialog) => TakeQuestion();

    public virtual void OnClientPurchaseConfirm(string uuid, bool isWatchedAd) { }

    protected virtual void OnUnload() { }

    protected override void OnUnfocus()
    {
        if (UIOverlayController.instance?.IsFrontOverlay(confirmDialog_) != true)
            WithdrawQuestion();
    }

    void WithdrawQuestion()
    {
        if (TakeQuestion() is not { } question)
            return;
        question.dialog.Reject();
        question.Close();
    }

    /// <summary>All shelves share the dialogs, so one that is answered is no longer this shelf's.</summary>
    UIMarketBuyConfirmDialog? TakeQuestion()
    {
        (var question, confirmDialog_) = (confirmDialog_, null);
        if (question == null)
            return null;
        question.dialog.onDialogAccepted.Remove(OnBuyConfirmed);
        question.dialog.onDialogRejected.Remove(OnBuyCancel);
        return question;
    }
}
