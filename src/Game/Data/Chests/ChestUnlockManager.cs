using Orvane.Util;
using Orvane.Zarkona.Loot;

namespace Orvane.Zarkona;

/// <summary>The chests that a player has won and must wait for.</summary>
public sealed partial class ChestUnlockManager
{
    /// <summary>One place for a chest.</summary>
    public sealed class ChestUnlock
    {
        /// <summary>The chest's id; none while the place is empty.</summary>
        public string? lootbox;
        /// <summary>When it can be opened; none until the lock has been started.</summary>
        public DateTimeOffset? unlockAt;

        public bool IsEmpty() => string.IsNullOrEmpty(lootbox);
        public bool IsUnlocking() => unlockAt != null;
        public bool CanOpen() => unlockAt <= ServerTime.Now;
        public ZarkonaChestClient? GetZarkonaChestClient() => ZarkonaChestClient.GetById(lootbox);

        /// <summary>Some chests do not count down: they show their full time until it is over.</summary>
        public TimeSpan GetUnlockTimeRemaining()
        {
            var chest = GetZarkonaChestClient();
            var whole = TimeSpan.FromSeconds(chest?.unlockSec ?? 0);
            if (unlockAt == null)
                return whole;
            var left = unlockAt.Value - ServerTime.Now;
            return left > TimeSpan.Zero && chest is { isTickDown: false } ? whole : left;
        }

        /// <summary>What the time that is left costs, unless the chest has a price of its own.</summary>
        public int GetUnlockGemCost()
        {
            double seconds = GetUnlockTimeRemaining().TotalSeconds;
            return seconds <= 0 ? 0
                : GetZarkonaChestClient() is { quickUnlockGemCostOverride: >= 0 and var price } ? price
                : GemsFor(seconds);
        }
    }

    public List<ChestUnlock?>? slots;
    public int numOpened;
    public LuckyDrawManager? luckyDraw;

    /// <summary>The price of so much waiting.</summary>
    public static int GemsFor(double seconds) => (int)Math.Ceiling(seconds / Math.Max(1, ChestUnlockClientData.GetData()?.quickOpenSecondsPerCost ?? 1));

    public void Deserialize(string value, JsonMapper serializer) => serializer.ReadInto(this, value);

    public ChestUnlock? GetSlot(int slotIndex) => slotIndex >= 0 && slotIndex < slots?.Count ? slots[slotIndex] : null;

    public bool HasFreeSlot()
    {
        for (int i = 0; i < ChestUnlockClientData.GetData()?.maxChestSlots; i++)
            if (GetSlot(i)?.IsEmpty() ?? true)
                return true;
        return false;
    }

    public int GetUnlocksInProgress()
    {
        int count = 0;
        for (int i = 0; i < slots?.Count; i++)
            if (slots[i] is { } slot && slot.IsUnlocking() && !slot.CanOpen())
                count++;
        return count;
    }

    public int GetMaxUnlocks() => ChestUnlockClientData.GetData() is { maxUnlocks: > 0 } rules ? rules.maxUnlocks : 1;

    public bool CanUnlockMore() => GetUnlocksInProgress() < GetMaxUnlocks();

    /// <summary>How long until the first chest is ready, and where it lies; -1 when none is on its way.</summary>
    public TimeSpan GetFastestToUnlock(out int slotToUnlock)
    {
        slotToUnlock = -1;
        var fastest = TimeSpan.Zero;
        for (int i = 0; i < slots?.Count; i++)
        {
            if (slots[i]?.unlockAt is not { } unlockAt)
                continue;
            var left = unlockAt - ServerTime.Now;
            if (slotToUnlock < 0 || left < fastest)
                (slotToUnlock, fastest) = (i, left);
        }
        return fastest;
    }

    public bool IsCanWatchAdToSpeedUp(int slotIndex)
    {
        var client = ABTestManager.Current;
        return GetSlot(slotIndex) is { } slot && !slot.IsEmpty() && slot.IsUnlocking()
            && ClientData.GetABTestValue(client.watchAdsToSpeedUp, client.watchAdsToSpeedUpMinUid, client.watchAdsToSpeedUpMaxUid);
    }

    public bool IsHaveLuckyDraw() => luckyDraw is { numDraws: > 0 };
}

public sealed class LuckyDrawManager
{
    public short numDraws;
}
