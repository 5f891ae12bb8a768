using Orvane.Loot;
using Orvane.Zarkona.Ads;

namespace Orvane.Zarkona;

/// <summary>What a player does with the chests. The server decides; every callback runs once, with an error or with none.</summary>
public sealed partial class ChestUnlockManager
{
    const string Function = "Inventory";
    const string AdCancelled = "Ad Cancelled";

    public void StartUnlockChest(int slot, Action<string?>? doneCallback)
    {
        if (FindChest(slot) is not { } chest)
            doneCallback?.Invoke(InvalidSlot(slot));
        else if (chest.IsUnlocking())
            doneCallback?.Invoke(null);
        else
            ServerAction.Change(Function, "StartUnlockLockedChest", new() { ["slot"] = slot, ["clientPredictedTime"] = ServerTime.Now }, doneCallback, true);
    }

    /// <summary>Ends the wait at once, for gems or for a chest opener.</summary>
    public void QuickUnlockChest(int slot, bool isUseChestOpener, Action<string?>? doneCallback)
    {
        if (FindChest(slot) == null)
            doneCallback?.Invoke(InvalidSlot(slot));
        else
            ServerAction.Change(Function, "QuickUnlockChest", new() { ["slot"] = slot, ["isUseChestOpener"] = isUseChestOpener }, doneCallback);
    }

    /// <summary>The callback gets an error, or the chest's id, the player as before and the loot; nothing at all for a chest that is still locked.</summary>
    public void OpenChest(int slot, Action<string?, string?, PlayerData?, LootReport[]?>? doneCallback)
    {
        var chest = FindChest(slot);
        if (chest == null || !chest.CanOpen())
        {
            doneCallback?.Invoke(chest == null ? InvalidSlot(slot) : null, null, null, null);
            return;
        }
        string? chestId = chest.lootbox;
        ServerAction.Send(Function, "OpenUnlockedChest", new() { ["slot"] = slot }, (error, reply) =>
        {
            Reply.UpdatePlayer(reply);
            var loot = Reply.Loot(reply);
            // The server's clock may be a moment behind: then the chest still lies in its slot.
            bool isOpened = error == null && (loot != null || FindChest(slot) == null);
            doneCallback?.Invoke(error, isOpened ? chestId : null, Reply.OriginalPlayer(reply), loot);
        });
    }

    public void ServerWatchAdToSpeedUpChest(int slot, Action<string?>? doneCallback) =>
        ServerAction.Change(Function, "WatchAdSpeedUpChest", new() { ["slot"] = slot }, doneCallback);

    public void ServerWatchAdToLuckyDraw(Action<string?, LootReport[]?>? doneCallback) =>
        ServerAction.Send(Function, "WatchAdUnlockLuckyDraw", [], (error, reply) =>
        {
            Reply.UpdatePlayer(reply);
            doneCallback?.Invoke(error, Reply.Loot(reply));
        });

    /// <summary>Shows an ad, which takes time off a running lock. That shows at once; the server's word follows.</summary>
    public void WatchAdToSpeedUpChest(int slot, Action<string?>? doneCallback)
    {
        void OnAdEnded(bool isWatched)
        {
            if (!isWatched)
            {
                doneCallback?.Invoke(AdCancelled);
                return;
            }
            // Looked up anew: an answer that came during the ad has replaced the slots.
            GetSlot(slot)?.unlockAt -= TimeSpan.FromSeconds(MetaSettingsData.Settings.adsChestOpenSpeedUpSec);
            CurrentPlayer.data?.ads?.ClientPredictOnWatchAds();
            ServerWatchAdToSpeedUpChest(slot, doneCallback);
        }

        if (GetSlot(slot) is not { } chest || chest.CanOpen() || !chest.IsUnlocking())
            doneCallback?.Invoke("Invalid Chest Slot");
        else if (!OrvAdsSubManager.IsOnOffer)
            doneCallback?.Invoke("Ads Not Ready");
        else
            OrvAdsSubManager.Watch(OnAdEnded);
    }

    /// <summary>Shows an ad, which turns one lucky draw into loot.</summary>
    public void WatchAdForLuckyDrawChest(Action<string?, LootReport[]?>? doneCallback)
    {
        void OnAdEnded(bool isWatched)
        {
            if (isWatched)
                ServerWatchAdToLuckyDraw(doneCallback);
            else
                doneCallback?.Invoke(AdCancelled, null);
        }

        if (!IsHaveLuckyDraw())
            doneCallback?.Invoke("No Lucky Draw", null);
        else
            OrvAdsSubManager.Watch(OnAdEnded);
    }

    static string InvalidSlot(int slot) => $"[ChestUnlockManager] Invalid slot: {slot}";

    ChestUnlock? FindChest(int slot) => GetSlot(slot) is { } place && !place.IsEmpty() ? place : null;
}
