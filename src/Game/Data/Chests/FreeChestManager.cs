using Orvane.Loot;
using Orvane.Zarkona.Loot;

namespace Orvane.Zarkona;

/// <summary>Free chests, which come in one after the other while nobody fetches them.</summary>
public sealed class FreeChestManager
{
    public enum Mode
    {
        WatchAdPerChest = 0,
        WatchAdUpgradeChest = 1,
    }

    /// <summary>In stock at <see cref="lastRestock"/>.</summary>
    public int currentStock;
    public DateTimeOffset lastRestock;
    public int freeChestIndex;

    public Mode GetMode()
    {
        var client = ABTestManager.Current;
        return CurrentPlayer.PickFrom(client.freeChestModes, client.freeChestModeMinUid);
    }

    public int GetMaxStock() => Rules.maxFreeChests;

    public int GetRefreshedCurrentStock(out TimeSpan timeToNextRestock)
    {
        var cooldown = TimeSpan.FromSeconds(Rules.freeChestCooldownSec);
        var elapsed = ServerTime.Now - lastRestock;
        int missing = Math.Max(0, GetMaxStock() - currentStock);
        int arrived = cooldown > TimeSpan.Zero ? (int)Math.Clamp(Math.Floor(elapsed / cooldown), 0, missing) : missing;
        elapsed -= arrived * cooldown;
        timeToNextRestock = elapsed >= cooldown ? TimeSpan.Zero : cooldown - elapsed;
        return currentStock + arrived;
    }

    public bool IsAtMaxStock() => GetRefreshedCurrentStock(out _) >= GetMaxStock();
    public bool IsCanClaim() => GetRefreshedCurrentStock(out _) > 0;

    public TimeSpan GetTimeToNextRestock()
    {
        GetRefreshedCurrentStock(out var time);
        return time;
    }

    /// <summary>Whether an ad would turn the free chest <paramref name="offset"/> places after the next one into a better one.</summary>
    public bool IsCanUpgrade(int offset) =>
        GetMode() == Mode.WatchAdUpgradeChest && Rules.upgradeChestMod > 0
        && (offset + freeChestIndex) % Rules.upgradeChestMod == Rules.upgradeChestMod - 1;

    public ChestTypes GetChestType(int offset, bool isWatchedAd) =>
        (isWatchedAd && IsCanUpgrade(offset) ? Rules.upgradeChestType : Rules.freeChestType).ToChestTypes();

    /// <summary>Fetches one free chest. The callback gets the player as before and what was in it, or neither.</summary>
    public void Claim(bool isWatchedAd, Action<PlayerData?, LootReport[]?>? doneCallback) =>
        ServerAction.Send("Inventory", "ClaimFreeChest", new() { ["isWatchAd"] = isWatchedAd && GetMode() == Mode.WatchAdUpgradeChest }, (_, reply) =>
        {
            Reply.UpdatePlayer(reply);
            doneCallback?.Invoke(Reply.OriginalPlayer(reply), Reply.Loot(reply));
        }, ServerAction.AllErrors);

    static ChestUnlockClientData Rules => ChestUnlockClientData.GetData() ?? new();
}
