using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>The passes that a player has bought, and when the next day's reward is due.</summary>
public sealed class TreasuryPassManager
{
    public enum Mode
    {
        /// <summary>Offered only to players who still have days left.</summary>
        OffForNew = 0,
        AlwaysOn = 1,
    }

    static readonly TimeSpan day = TimeSpan.FromHours(24);

    public DateTimeOffset nextClaimAt;
    /// <summary>One for each pass, the oldest first, which is used up first.</summary>
    public List<TreasuryPassDailyRewards>? dailyRewards;
    public DateTimeOffset nextInstantSilverChest;
    public DateTimeOffset instantSilverExpireAt;

    public static Mode GetMode()
    {
        var client = ABTestManager.Current;
        return CurrentPlayer.PickFrom(client.treasuryPassModes, client.treasuryPassModeMinUid);
    }

    public bool IsUnlocked() =>
        CurrentPlayer.data?.teamLvl >= TreasuryPassData.GetData()?.unlockLvl && (GetMode() != Mode.OffForNew || GetNumClaimsLeft() > 0);

    public int GetNumClaimsLeft() => dailyRewards?.Sum(pass => pass.claimsLeft) ?? 0;
    public bool IsCanBuy() => IsUnlocked() && TreasuryPassData.GetData()?.claimsLeftToBuyMore >= GetNumClaimsLeft();
    public bool IsCanClaim() => GetNumClaimsLeft() > 0 && nextClaimAt <= ServerTime.Now;
    public bool IsPurchased() => dailyRewards is { Count: > 0 };
    public bool IsPurchasedHighPass() => IsBoughtHighPass() ?? false;
    /// <summary>No answer when no pass was bought.</summary>
    public bool? IsBoughtHighPass() => dailyRewards is [var first, ..] ? first.isHigh : null;
    public int GetNumClaimableDays() => GetDueClaims().Count();
    public List<LootData.Chest>? GetConsolidatedRewardsOnClaim() => LootData.Chest.Consolidate(GetDueClaims().SelectMany(pass => pass.dailyRewards ?? []));
    public DateTimeOffset GetPassEndTime() => IsUnlocked() && IsPurchased() ? instantSilverExpireAt : default;

    /// <summary>Counts a pass just bought, until the server has told about it.</summary>
    public void ClientPredictPurchased(short numCount, LootData.Chest[] rewards)
    {
        (dailyRewards ??= []).Add(new() { claimsLeft = numCount, dailyRewards = rewards });
        nextClaimAt = ServerTime.Now + day;
    }

    /// <summary>One for every day since the first that was missed.</summary>
    IEnumerable<TreasuryPassDailyRewards> GetDueClaims()
    {
        var due = nextClaimAt;
        foreach (var pass in dailyRewards ?? [])
            for (int i = 0; i < pass.claimsLeft && due <= ServerTime.Now; i++, due += day)
                yield return pass;
    }
}

/// <summary>What is left of one pass.</summary>
public sealed class TreasuryPassDailyRewards
{
    public short claimsLeft;
    public LootData.Chest[]? dailyRewards;
    public bool isHigh;
}
