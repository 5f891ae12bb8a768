using Orvane.Loot;
using Orvane.Util;

namespace Orvane.Zarkona.Arena;

/// <summary>How far a player has come on the ladder, and which rewards were fetched.</summary>
public sealed class ArenaProgress
{
    public int lifetimeTopTier;
    public int lifetimeTopSubTier;
    public int seasonTopTier;
    public int seasonTopSubTier;
    public int seasonTopMmr;
    public ArenaRewardClaims[]? rewardsClaimed;

    public void Deserialize(string text, JsonMapper serializer) => serializer.ReadInto(this, text);

    public bool IsRewardsUnlocked(int tier, int subTier) =>
        CurrentPlayer.season?.GetArenaTier(tier)?.GetSubTier(subTier) is { } step && seasonTopMmr >= step.trophies;

    /// <summary>Leagues pay anew in every season; but not in one that a clock which was set back shows again.</summary>
    public bool IsRewardsClaimed(int tier, int subTier)
    {
        if (CurrentPlayer.season?.GetArenaTier(tier) is not { } arena || arena.GetSubTier(subTier) == null)
            return false;
        return Array.Exists(rewardsClaimed ?? [], claim =>
            claim.tier == tier && claim.subTier == subTier && (arena.seasonId <= 0 || claim.seasonId >= arena.seasonId));
    }

    public bool IsHaveUnclaimedRewards()
    {
        foreach (var tier in CurrentPlayer.season?.tiers ?? [])
            foreach (var step in tier.subNodes ?? [])
                if (IsRewardsUnlocked(tier.tier, step.subTier) && !IsRewardsClaimed(tier.tier, step.subTier))
                    return true;
        return false;
    }

    /// <summary>Fetches the reward of one step. The callback gets the player as before and what was granted, or neither.</summary>
    public void RequestClaimRewards(int tier, int subTier, Action<PlayerData?, LootReport[]?>? onComplete)
    {
        if (CurrentPlayer.season?.GetArenaTier(tier) is { } arena && AccountManager.Instance is { } accounts)
            accounts.RequestClaimRewards(arena.seasonId, tier, subTier, (_, before, loot) => onComplete?.Invoke(before, loot));
        else
            onComplete?.Invoke(null, null);
    }
}

public sealed class ArenaRewardClaims
{
    public int tier;
    public int subTier;
    public int seasonId;
    public DateTimeOffset claimedAt;
}
