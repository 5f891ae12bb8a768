/*
 * Sends the season's requests to the server and folds the answers into the held season, record and
 * money box. Apart from the check before a purchase, requests go through Call, which counts them,
 * updates the player, lets a take step change the fields and then tells the caller, so a callback
 * already sees the new state. Some methods turn a request down locally and call back at once, with
 * nothing sent. Buying runs from a local check of the product to the server's word and then to the
 * store. SetDirty asks for a fresh full list.
 */
using Orvane.Loot;
using Orvane.Mordrel.Market;
using Keys = System.Collections.Generic.Dictionary<string, object?>;

namespace Orvane.Zarkona.BattlePass;

/// <summary>The calls. A claim that the server turns down comes back without an error and without loot.</summary>
public sealed partial class BattlePassSubManager
{
    const string NoRecord = "dbBattlePass not initialized", Owned = "Already Purchased";

    /// <summary>
    /// Sends the hash of the season held now, null before the first list. A key that is missing
    /// from the reply leaves its field as it was; one that is there replaces it, even with null if
    /// no record can be read from it.
    /// </summary>
    public void ServerList(Action<bool>? doneCallback) =>
        Call(nameof(ServerList), "list", new() { ["battlePassHash"] = battlePassData?.hash }, (error, _) => doneCallback?.Invoke(error == null), reply =>
        {
            if (reply.ContainsKey("battlePassData"))
                battlePassData = Reply.Record<BattlePassData>(reply, "battlePassData");
            if (reply.ContainsKey("dbBattlePass"))
                dbBattlePass = Reply.Record<dbBattlePass>(reply, "dbBattlePass");
            if (reply.ContainsKey("claimableGoldBank"))
                claimableGoldBank = Number(reply, "claimableGoldBank", 0);
        });

    /// <summary>
    /// Refreshes the progress in the held record. Without a record of the running season there is
    /// nothing to merge a summary into, so it asks for the full list instead.
    /// </summary>
    public void ServerSummaryList(Action<bool>? doneCallback)
    {
        if (IsRecordCurrent)
            Call(nameof(ServerList), "summaryList", new() { ["battlePassId"] = dbBattlePass!.battlePassId },
                (error, _) => doneCallback?.Invoke(error == null), TakeSummary);
        else
            ServerList(doneCallback);
    }

    /// <summary>
    /// Claims must follow the order of the row. If the row's claim index is 3 and the next tier
    /// with an item is 5, a claimIndex of 5 is sent and 4 or 6 is refused here. When no later tier
    /// has an item, next is null, which also counts as a mismatch.
    /// </summary>
    public void ServerClaim(int claimIndex, bool isFree, bool isLoadingWheel, Action<string?, LootReport[]?>? doneCallback)
    {
        if (dbBattlePass == null)
            doneCallback?.Invoke(NoRecord, null);
        else if (GetNextIndexWithReward(dbBattlePass.GetClaimIndex(!isFree), isFree) is var next && next != claimIndex)
            doneCallback?.Invoke($"[BattlePassSubManager].ClaimReward claimIndex {claimIndex} is not the same as nextIndex {next}", null);
        else
            Call(nameof(ServerList), "claim", new() { ["claimIndex"] = claimIndex, ["isPremium"] = !isFree }, doneCallback, TakeRecord, isLoadingWheel);
    }

    /// <summary>
    /// The reply is not read for the new amount, so a success sets the box to 0 here; otherwise the
    /// same sum would still look claimable until the next list.
    /// </summary>
    public void ServerClaimGoldBank(Action<string?, LootReport[]?>? doneCallback)
    {
        if (claimableGoldBank < 1)
            doneCallback?.Invoke("ServerClaimGoldBank not initialized", null);
        else
            Call("ServerClaimBank", "claimBank", [], doneCallback, _ => claimableGoldBank = 0);
    }

    public void ServerUnlockNextTier(int tierToUnlock, Action<string?>? doneCallback)
    {
        if (dbBattlePass == null)
            doneCallback?.Invoke(NoRecord);
        else
            Call(nameof(ServerList), "unlockNextTier", new() { ["nextTier"] = tierToUnlock }, (error, _) => doneCallback?.Invoke(error), TakeRecord, true);
    }

    /// <summary>
    /// Listeners of onInitialized are told after the new record is in place but before doneCallback
    /// runs.
    /// </summary>
    public void ServerClaimCompletionReward(Action<string?, LootReport[]?>? doneCallback) =>
        Call(nameof(ServerClaimCompletionReward), "claim-completion-reward", [], doneCallback, reply =>
        {
            TakeRecord(reply);
            onInitialized?.Invoke();
        });

    /// <summary>An error only means no.</summary>
    public void ServerPrePurchaseCheck(Action<bool>? doneCallback)
    {
        NumApiCallsInc(nameof(ServerPrePurchaseCheck));
        ServerAction.Send("BattlePass", "prepurchase-check", [], (_, reply) =>
        {
            NumApiCallsDec(nameof(ServerPrePurchaseCheck), 1);
            // A missing reply or an unreadable flag gives null, which is not true and so counts as
            // a no.
            doneCallback?.Invoke(Flag(reply, "isCanPurchase") == true);
        }, ServerAction.AllErrors, isLoadingIcon: true);
    }

    public void Purchase(bool isHigh, Action<string?, LootReport[]?>? doneCallback)
    {
        // Falls back to the low price's product when the season has no high price.
        string? product = (GetCost(isHigh) ?? GetCost(false))?.prop2;
        // Both tests are needed: a purchased record left from an earlier season must not block
        // buying the running one.
        if (IsRecordCurrent && IsPurchased)
            doneCallback?.Invoke(Owned, null);
        // The store would never call back for what it does not sell.
        else if (string.IsNullOrEmpty(product) || OrvStoreSubManager.instance?.IsCanPurchase(product) != true)
            doneCallback?.Invoke($"Failed to get valid battle pass product: {isHigh}", null);
        else
            ServerPrePurchaseCheck(isAllowed => Buy(product, isAllowed, doneCallback));
    }

    static int Number(Keys reply, string key, int otherwise) => (int)(Reply.Number(reply, key) ?? otherwise);

    /// <summary>
    /// Null means absent or unreadable, as distinct from false, so that TakeSummary can keep the
    /// old value.
    /// </summary>
    static bool? Flag(Keys? reply, string key) => bool.TryParse(Reply.Text(reply, key), out bool flag) ? flag : null;

    void Buy(string product, bool isAllowed, Action<string?, LootReport[]?>? done)
    {
        if (!isAllowed)
        {
            // The server's no means that the held record may be out of date, hence the new list.
            // The caller hears of the refusal once the popup is closed.
            SetDirty();
            PopupMessageManager.PopupMessage("Error/PreviouslyPurchased", "Error/PreviouslyPurchasedDes", "Word/Ok",
                closedCallback: () => done?.Invoke(Owned, null), mode: UIDialogGeneric.Mode.Error);
            return;
        }
        OrvStoreSubManager.instance!.Purchase(product, (error, loot) =>
        {
            // The store's answer does not touch the record, so the purchase shows up in it through
            // the next full list.
            if (error == null)
                SetDirty();
            done?.Invoke(error, error == null ? loot : null);
        });
    }

    /// <summary>
    /// Keeps the held record when the reply carries none.
    /// </summary>
    void TakeRecord(Keys reply) => dbBattlePass = Reply.Record<dbBattlePass>(reply, "dbBattlePass") ?? dbBattlePass;

    /// <summary>
    /// Changes the held record in place, field by field. A reply with nothing but battlePassPoints
    /// 120 sets the points and leaves purchase, claim indexes and gold bank alone.
    /// </summary>
    void TakeSummary(Keys reply)
    {
        if (dbBattlePass is { } record)
        {
            record.isPurchased = Flag(reply, "isPurchased") ?? record.isPurchased;
            record.freeClaimIndex = Number(reply, "freeClaimIndex", record.freeClaimIndex);
            record.premiumClaimIndex = Number(reply, "premiumClaimIndex", record.premiumClaimIndex);
            record.battlePassPoints = Number(reply, "battlePassPoints", record.battlePassPoints);
            record.goldBank = Number(reply, "goldBank", record.goldBank);
        }
        if (Reply.Text(reply, "isNeedFullList") == "true")
            SetDirty();
    }

    /// <summary>
    /// Calls with the same lockId share one count. The count drops before anything else in the
    /// answer, on errors too, since OnUpdateFourFPS does nothing while a call is counted. On an
    /// error take is skipped and the fields stay as they were.
    /// </summary>
    void Call(string lockId, string action, Keys keys, Action<string?, LootReport[]?>? done, Action<Keys> take, bool isLoadingIcon = false)
    {
        NumApiCallsInc(lockId);
        ServerAction.Send("BattlePass", action, keys, (error, reply) =>
        {
            NumApiCallsDec(lockId, 1);
            if (error == null)
            {
                Reply.UpdatePlayer(reply);
                take(reply ?? []);
            }
            done?.Invoke(error, Reply.Loot(reply));
        }, isLoadingIcon: isLoadingIcon);
    }
}
