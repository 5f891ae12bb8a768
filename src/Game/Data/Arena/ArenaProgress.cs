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

    public bool IsRewardsUnlocked(int tier, int subTier) => FindStep(tier, subTier) is { } step && seasonTopMmr >= step.trophies;

    public bool IsRewardsClaimed(int tier, int subTier) =>
        FindStep(tier, subTier) != null && Array.Exists(rewardsClaimed ?? [], claim => claim.tier == tier && claim.subTier == subTier);

    public bool IsHaveUnclaimedRewards()
    {
        foreach (var tier in CurrentPlayer.season?.tiers ?? [])
            foreach (var step in tier.subNodes ?? [])
                if (IsRewardsUnlocked(tier.tier, step.subTier) && !IsRewardsClaimed(tier.tier, step.subTier))
                    return true;
        return false;
    }

    static ArenaTierSubNode? FindStep(int tier, int subTier) => CurrentPlayer.season?.GetArenaTier(tier)?.GetSubTier(subTier);
}

public sealed class ArenaRewardClaims
{
    public int tier;
    public int subTier;
    public int seasonId;
    public DateTimeOffset claimedAt;
}
