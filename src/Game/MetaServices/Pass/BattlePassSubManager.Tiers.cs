/*
 * Answers questions about tiers, perks and prices from the season data and the player's record,
 * without calling the server or changing either. Tiers turns a missing season into an empty array,
 * so searches over it simply find nothing. A claim index is the position of the last tier claimed
 * in a row, free or premium, and the tests for claimed and claimable rewards compare against it.
 */
namespace Orvane.Zarkona.BattlePass;

/// <summary>What screens ask about tiers and perks. Each row is claimed from its first tier on, without gaps.</summary>
public sealed partial class BattlePassSubManager
{
    BattlePassRewardTier[] Tiers => battlePassData?.GetRewardTiers() ?? [];

    /// <summary>
    /// IsRecordCurrent implies that both season and record are there, which the null-forgiving
    /// marks rely on. The perk counts from a claimed tier or, for elite buyers, from the bonus.
    /// </summary>
    public bool IsHasNoAdsPerk() => IsRecordCurrent && (battlePassData!.GetClaimedPerks(dbBattlePass!, SpecType.PERK_NO_ADS).Any()
        || dbBattlePass!.isPurchasedElite && Array.Exists(battlePassData.GetElitePassBonus() ?? [], static item => item.specType == SpecType.PERK_NO_ADS));

    public int GetGoldBankSize() => IsRecordCurrent ? battlePassData!.GetGoldBankSize(dbBattlePass!) : 0;

    /// <summary>-1 in a season without a money box.</summary>
    public int GetGoldBankUnlockPointRequirement() =>
        Array.FindIndex(Tiers, static tier => tier.premItem?.specType == SpecType.PERK_BANK) is >= 0 and var index ? Tiers[index].req : -1;

    /// <summary>
    /// Free comes before premium within a tier, so if the last tier with a skin has two, the
    /// premium one is taken.
    /// </summary>
    public string? GetFeaturedSkinId() =>
        Tiers.SelectMany(static tier => new[] { tier.freeItem, tier.premItem })
        .LastOrDefault(static item => item?.specType == SpecType.SKIN)?.GetDropTypeString();

    public LootData.Chest? GetCost(bool isHigh) => isHigh ? battlePassData?.priceHigh : battlePassData?.priceLow;

    /// <summary>None when no later tier has one; -1 when there are no tiers at all.</summary>
    public int? GetNextIndexWithReward(int currentIndex, bool isFree) =>
        battlePassData?.GetRewardTiers() == null ? -1 : battlePassData.GetNextItemIndex(currentIndex, !isFree) is >= 0 and var next ? next : null;

    /// <summary>The lowest tier that has something to claim, or -1.</summary>
    public int GetNextIndexWithRewardFreeOrPremium(out bool isFreeClaimable, out bool isPremClaimable)
    {
        var (tiers, record) = (Tiers, dbBattlePass ?? new());
        // Stops at the first tier out of reach, so tiers must be sorted by rising req. With reqs
        // 0, 100 and 250 and 120 points, it looks at tiers 0 and 1.
        for (int i = 0; i < tiers.Length && tiers[i].req <= record.battlePassPoints; i++)
        {
            isFreeClaimable = record.freeClaimIndex < i && tiers[i].freeItem != null;
            isPremClaimable = record.isPurchased && record.premiumClaimIndex < i && tiers[i].premItem != null;
            if (isFreeClaimable || isPremClaimable)
                return i;
        }
        isFreeClaimable = isPremClaimable = false;
        return -1;
    }

    public bool IsHaveReward(int index, bool isFree) => battlePassData?.GetRewardTier(index).GetItem(!isFree) != null;

    /// <summary>
    /// Once rewards are mailed, every tier with an item counts as claimed. Otherwise a claim index
    /// of 4 means that tier 4 is claimed and tier 5 is not.
    /// </summary>
    public bool IsRewardClaimed(int index, bool isFree) =>
        IsHaveReward(index, isFree) && dbBattlePass is { } record && (record.isRewardsMailed || record.GetClaimIndex(!isFree) >= index);

    public bool IsHaveCompletionReward() => battlePassData?.completionReward != null;

    /// <summary>
    /// The last tier's req is the bar; a season without tiers never unlocks it.
    /// </summary>
    public bool IsCompletionRewardUnlocked() => IsHaveCompletionReward() && dbBattlePass != null && Tiers is [.., var last] && Points >= last.req;

    public bool IsCanClaimCompletionReward() => dbBattlePass != null && battlePassData?.IsCanClaimCompletionReward(dbBattlePass) == true;

    public bool IsCanClaimAnyReward() => dbBattlePass != null && (GetNextIndexWithRewardFreeOrPremium(out _, out _) >= 0 || IsCanClaimCompletionReward());

    public bool IsCompleted() => IsPurchased && battlePassData?.IsAllClaimed(dbBattlePass!) == true;
}
