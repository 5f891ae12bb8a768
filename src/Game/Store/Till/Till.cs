/*
 * Carries a purchase from the tap to the receipt. InitiatePurchase claims the counter and asks the
 * server for the purse, Ask puts the question to the player, and Leave frees the counter and
 * either reports a failure or stores a receipt and hands it to the listener. The receipt stays in
 * the preferences until ConfirmPendingPurchase drops it. Initialize has to come first, because it
 * sets the listener that the other steps answer.
 */
using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>
/// Sells for buttons, the game's play money. It shows the purse and asks; what the player agrees to is written down on the
/// device, so that it is delivered even if the game ends in the next moment. The server takes the buttons as it delivers.
/// </summary>
public sealed class Till : IPurchaseService
{
    readonly Dictionary<string, StoreProduct> products = [];
    IStoreListener listener = null!;
    /// <summary>
    /// Id of the product whose purchase is under way, or null. It is set before the server is
    /// asked, so a second tap is caught while the reply is still out.
    /// </summary>
    string? atCounter;

    static string ReceiptsKey => "Till.Receipts." + CurrentPlayer.uid;

    /// <summary>Those of this player that are not settled, oldest first.</summary>
    static List<Receipt> Receipts
    {
        // A line that does not split into exactly two words is dropped, so the empty text saved
        // for an empty list reads back as no receipts. The list is built anew at each read, so a
        // change counts only once it is assigned back.
        get =>
        [
            .. Preferences.Shared.GetString(ReceiptsKey)!.Split('\n').Select(static line => line.Split(' '))
                .Where(static words => words.Length == 2).Select(static words => new Receipt(words[0], words[1])),
        ];
        set
        {
            // Space and line break are the separators, so neither id may contain one.
            Preferences.Shared.SetString(ReceiptsKey, string.Join('\n', value.Select(static receipt => $"{receipt.ProductId} {receipt.TransactionId}")));
            Preferences.Shared.Save();
        }
    }

    /// <summary>As every price is written: its picture, then the number.</summary>
    public static string PriceTag(int buttons) => $"{TooltipConstants.ConvertToTag("Button", 0)} {buttons}";

    public void Initialize(IReadOnlyList<(string Id, ProductType Type)> wanted, IStoreListener listener)
    {
        this.listener = listener;
        products.Clear();
        foreach (var (id, type) in wanted)
            if (OrvStoreData.GetData()?.FindMoneyProduct(id) is { } known)
                products[id] = new(id, type, new(PriceTag(known.GetButtons()), known.GetButtons(), "XXX"));
        listener.OnInitialized(this);
        // Comes after OnInitialized, so the listener already has the controller it confirms with.
        // The loop runs over its own copy, so confirming inside ProcessPurchase does not disturb
        // it.
        Receipts.ForEach(listener.ProcessPurchase);
    }

    public StoreProduct? FindProduct(string id) => products.GetValueOrDefault(id);

    public void InitiatePurchase(StoreProduct product)
    {
        // A second tap belongs to the purchase that the first has begun.
        if (atCounter == product.Id)
            return;
        // Paid for but not settled: the old receipt is delivered again instead of a second sale.
        // This precedes the counter check, so it works even while another product is being bought.
        if (Receipts.Find(receipt => receipt.ProductId == product.Id) is { } paid)
        {
            listener.ProcessPurchase(paid);
            return;
        }
        if (atCounter != null)
        {
            listener.OnPurchaseFailed(product, PurchaseFailureReason.ExistingPurchasePending);
            return;
        }
        atCounter = product.Id;
        ServerAction.Send("PlayMoney", "list", [], (_, reply) =>
        {
            if (Reply.Number(reply, "purse") is { } purse)
                Ask(product, (int)purse);
            else
                Leave(product, PurchaseFailureReason.PurchasingUnavailable);
        });
    }

    public void ConfirmPendingPurchase(Receipt receipt) => Receipts = Receipts.FindAll(other => other != receipt);

    void Ask(StoreProduct product, int purse)
    {
        var ware = OrvStoreData.GetData()!.FindMoneyProduct(product.Id)!;
        // An exact purse is enough: at a price of 100, 100 can pay and 99 is short.
        bool canPay = purse >= ware.GetButtons();
        var refusal = canPay ? PurchaseFailureReason.UserCancelled : PurchaseFailureReason.PaymentDeclined;
        MetaManager.isPlayerAtTill = true;
        // With a short purse there is no reject button, and accepting or closing both end in
        // PaymentDeclined.
        string id = PopupMessageManager.PopupMessage("Till/Title", canPay ? "Till/PlayMoney" : "Till/Short",
            canPay ? new StringParamLoc("Till/Pay", [PriceTag(ware.GetButtons())]) : "Word/Ok", canPay ? "Till/PocketMoney" : "Till/PlayMoney",
            isShowRejectButton: canPay, rejectButtonText: "Word/Cancel", isRejectOnClose: true,
            acceptedCallback: () => Leave(product, canPay ? null : refusal), rejectedCallback: () => Leave(product, refusal));
        var question = PopupMessageManager.GetDialog(id);
        question?.picture?.Show(null);
        question?.AddCustomWidget<TillCounter>(TillCounter.Prefab, destroyOnRemove: true)?.Show(ware, purse);
    }

    void Leave(StoreProduct product, PurchaseFailureReason? failure)
    {
        (atCounter, MetaManager.isPlayerAtTill) = (null, false);
        // The counter is already free here, so the listener may start another purchase from its
        // callback.
        if (failure is { } reason)
        {
            listener.OnPurchaseFailed(product, reason);
            return;
        }
        var receipt = new Receipt(product.Id, ShortGuid.NewGuid());
        Receipts = [.. Receipts, receipt];
        listener.ProcessPurchase(receipt);
    }
}
