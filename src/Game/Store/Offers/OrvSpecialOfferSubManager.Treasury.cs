/*
 * Sells the treasury pass and collects its daily reward for the special offer manager. A purchase
 * is predicted on the local pass and then goes through GoToTill. QueueClaim puts a deep link in
 * the queue when a reward is due; that link opens the claim dialog, and closing the dialog sends
 * the claim to the server. ReadPass replaces the local pass with the one in a server reply.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.DeepLink;
using DoneDelegate = Orvane.Mordrel.Market.OrvStoreSubManager.DoneDelegate;

namespace Orvane.Mordrel.Market;

/// <summary>The treasury pass: bought at the till, and handed out day by day as soon as the lobby is free.</summary>
public sealed partial class OrvSpecialOfferSubManager
{
    public const string TREASURY_PASS_CLAIM_DEEP_LINK_ID = "TREASURY_PASS_CLAIM_ID";

    const string ClaimLock = "DeepLinkTreasuryPass";
    const byte ClaimPriority = 150;

    /// <summary>None until the server has told.</summary>
    public TreasuryPassManager? treasuryPassManager { get; private set; }

    bool IsClaimDue => treasuryPassManager?.IsCanClaim() == true;

    public bool IsHaveMonthlyDeals() => IsTreasuryPassUnlocked();

    public bool IsTreasuryPassUnlocked() => treasuryPassManager?.IsUnlocked() == true;

    public void PurchaseTreasuryPass(string? productId, DoneDelegate? doneCallback)
    {
        var rules = TreasuryPassData.GetData();
        // The order matters: the id and the rules are known to exist before the last test uses
        // them, and the code below relies on that when no fault was found.
        string? fault = productId == null ? "Invalid Treasury Pass Id"
            : treasuryPassManager == null || rules == null ? "TreasuryPassManager needs to be initialized"
            : rules.IsTreasuryPassLow(productId) || rules.IsTreasuryPassHigh(productId) ? null : "Is not treasuryPassId: " + productId;
        if (fault != null)
        {
            doneCallback?.Invoke(fault, null);
            return;
        }
        bool isHigh = rules!.IsTreasuryPassHigh(productId!);
        // Predicted before the till is asked, so listeners of onInitialized already see the pass
        // as bought. GoToTill marks the manager dirty at its end, whichever way the purchase went.
        treasuryPassManager!.ClientPredictPurchased((short)(isHigh ? rules.passDaysHigh : rules.passDaysLow),
            (isHigh ? rules.dailyRewardsHigh : rules.dailyRewardsLow) ?? []);
        onInitialized?.Invoke();
        GoToTill(productId!, doneCallback);
    }

    public void DeepLinkClaimTreasuryPass() => ClaimTreasuryPassDaily();

    /// <summary>Shows what is due, and fetches it however that is closed.</summary>
    public void ClaimTreasuryPassDaily()
    {
        // The lock is held while the dialog is open, so a second call meanwhile does nothing.
        if (!IsClaimDue || NumApiCalls(ClaimLock) > 0)
            return;
        NumApiCallsInc(ClaimLock);
        // Without a dialog the claim goes out at once, so a missing prefab does not cost the
        // player the reward. Claim runs on both ways and gives the lock back.
        var dialog = UIOverlayManager.Open<UITreasuryClaimDialog>(TreasuryPassData.GetData()?.dailyClaimDialogPrefab, made => made.Show(treasuryPassManager!));
        if (dialog == null)
            Claim();
        else
            dialog.AppendOnCloseOneTimeCallback(Claim, isAfterClose: true);
    }

    public void ServerTreasuryPassClaimDaily(DoneDelegate? doneCallback)
    {
        // Asked again here, because the dialog may have been open for a while and the pass
        // replaced since.
        if (IsClaimDue)
            Fetch("TreasuryPass", "claim", [], doneCallback);
        else
            doneCallback?.Invoke("Not Ready To Claim", null);
    }

    /// <summary>
    /// A reply without a pass keeps the one already known.
    /// </summary>
    void ReadPass(Dictionary<string, object?>? reply) =>
        treasuryPassManager = Reply.Record<TreasuryPassManager>(reply, "treasuryPassManager") ?? treasuryPassManager;

    void QueueClaim()
    {
        // Called again and again from OnUpdateFourFPS, so a link still waiting must not be joined
        // by another.
        if (IsClaimDue && DeepLinkManager.instance is { } links && !links.HasDeepLinkOfId(TREASURY_PASS_CLAIM_DEEP_LINK_ID))
            links.InsertDeepLink(new DeepLinkGeneric(TREASURY_PASS_CLAIM_DEEP_LINK_ID, false, DeepLinkClaimTreasuryPass, priority: ClaimPriority));
    }

    void Claim()
    {
        // Ends the dialog's lock; the request that follows takes its own in Send.
        NumApiCallsDec(ClaimLock, 1);
        ServerTreasuryPassClaimDaily((error, reports) =>
        {
            if (error != null)
            {
                Log.Error("[OrvSpecialOfferSubManager].ClaimTreasuryPassDaily: " + error);
                return;
            }
            LootGainManager.instance?.PlayLootGain(reports);
            onInitialized?.Invoke();
        });
    }
}
