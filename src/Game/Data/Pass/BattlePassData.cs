using Orvane.Util;

namespace Orvane.Zarkona.BattlePass;

/// <summary>One season of the pass: what earns points, and the two rows of rewards that they lead along. Some lists have an entry for each cohort.</summary>
public sealed class BattlePassData
{
    public string id = "";
    /// <summary>Both belong to the season.</summary>
    public DateTimeOffset start, end;
    /// <summary>Players above the one are spread over the cohorts; from the other on, unless it is 0, all are in the last.</summary>
    public uint minUid, maxUid;
    public List<BattlePassRewardTier[]>? rewardTiers;
    /// <summary>Comes again and again, for so many points beyond the last tier.</summary>
    public LootData.Chest? completionReward;
    public int battlePassPointsCompletionReward = -1;
    public LootData.Chest? priceLow, priceHigh;
    public Fix64 questPointsToBattlePassPoints;
    public int battlePassPointsPerWinWithEventPoints, battlePassPointsPerWinDraft, battlePassPointsPerKill;
    /// <summary>Kills are paid from a pool: its size, and how much comes back how often.</summary>
    public int battlePassPointsByKillMax, battlePassPointsByKillRegenCount, battlePassPointsByKillRegenCDSec;
    public ushort goldPerKill;
    /// <summary>What the high price brings on top.</summary>
    public List<LootData.Chest[]>? elitePassBonus;
    public LootData.Chest? tierUnlockCost;
    public AssetData? textSpriteAsset;
    /// <summary>Shows the season's point inside a text.</summary>
    public string? pointIconText;
    public OrvAssetPrefab[]? purchaseContentPrefab;
    public uint hash;

    public bool IsActive() => start <= ServerTime.Now && ServerTime.Now <= end;

    public BattlePassRewardTier[]? GetRewardTiers() => OfCohort(rewardTiers);

    public LootData.Chest[]? GetElitePassBonus() => OfCohort(elitePassBonus);

    public OrvAssetPrefab? GetPurchaseContentPrefab() => OfCohort(purchaseContentPrefab);

    public int GetTierCount() => GetRewardTiers()?.Length ?? 0;

    /// <summary>An empty one where there is none.</summary>
    public BattlePassRewardTier GetRewardTier(int tierIndex) => (uint)tierIndex < GetTierCount() ? GetRewardTiers()![tierIndex] : default;

    public int GetRewardTierIndexByPoints(int battlePassPoints) =>
        Math.Max(0, Array.FindLastIndex(GetRewardTiers() ?? [], tier => tier.req <= battlePassPoints));

    /// <summary>-1 when no later tier has anything in that row.</summary>
    public int GetNextItemIndex(int tierIndex, bool isPremium)
    {
        for (int i = Math.Max(0, tierIndex + 1); i < GetTierCount(); i++)
            if (GetRewardTier(i).GetItem(isPremium) != null)
                return i;
        return -1;
    }

    /// <summary>The largest money box among the paid rewards that were claimed.</summary>
    public int GetGoldBankSize(dbBattlePass record) => GetClaimedPerks(record, SpecType.PERK_BANK).Select(static box => box.dropCount).DefaultIfEmpty().Max();

    public IEnumerable<LootData.Chest> GetClaimedPerks(dbBattlePass record, SpecType kind) => (GetRewardTiers() ?? []).Take(record.premiumClaimIndex + 1)
        .Select(static tier => tier.premItem).OfType<LootData.Chest>().Where(item => item.specType == kind);

    /// <summary>Nothing is left in the rows that the player has.</summary>
    public bool IsAllClaimed(dbBattlePass record) =>
        GetNextItemIndex(record.freeClaimIndex, false) < 0 && (!record.isPurchased || GetNextItemIndex(record.premiumClaimIndex, true) < 0);

    /// <summary>Below 0 until the last tier is reached.</summary>
    public int GetPointsBeyondLastTier(int battlePassPoints) => battlePassPoints - GetRewardTier(GetTierCount() - 1).req;

    public bool IsCanClaimCompletionReward(dbBattlePass record) =>
        completionReward != null && IsAllClaimed(record) && GetPointsBeyondLastTier(record.battlePassPoints) >= battlePassPointsCompletionReward;

    /// <summary>The same rules and rewards for another season.</summary>
    public BattlePassData During(string seasonId, DateTimeOffset from, DateTimeOffset until)
    {
        var dated = (BattlePassData)MemberwiseClone();
        (dated.id, dated.start, dated.end) = (seasonId, from, until);
        return dated;
    }

    T? OfCohort<T>(IReadOnlyList<T>? list) where T : class
    {
        if (list is not { Count: > 0 })
            return null;
        uint uid = CurrentPlayer.data?.uid ?? 0;
        return list[maxUid != 0 && uid >= maxUid ? list.Count - 1 : uid > minUid ? (int)(uid % list.Count) : 0];
    }
}

public struct BattlePassRewardTier
{
    /// <summary>The points that reach it.</summary>
    public int req;
    public LootData.Chest? freeItem, premItem;
    public DateTimeOffset? pointLockTill;

    public readonly LootData.Chest? GetItem(bool isPremium) => isPremium ? premItem : freeItem;
}
