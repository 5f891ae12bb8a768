using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>The player has been shown how far they have come. Every talk on the way pays once, also one that was passed over.</summary>
[Answers("ArenaPromotion")]
sealed class ArenaPromotion : PlayerFunction
{
    public int trophies;

    protected override void Run()
    {
        var counters = Player.pvpPlayerDataObject!;
        Require(counters.lastPromoteMMR < trophies && trophies <= Me.Standing.highest);
        // Not only as far as asked: the same promotion would be shown again.
        int reached = Math.Max(trophies, Me.Standing.trophies);
        Ledger.Grant(ArenaPromotionDialogData.GetData()!.dialogs!
            .Where(talk => counters.lastPromoteMMR < talk.trophies && talk.trophies <= reached).Select(talk => talk.reward));
        (counters.lastPromoteMMR, counters.lastPromoteMMRSeason) = (reached, Call.Season.seasonId);
        Reply["lootsGranted"] = Ledger.Flat();
    }
}

/// <summary>A reward on the way through an arena. Those of the leagues belong to one season.</summary>
[Answers("Inventory", "ClaimArenaRewards")]
sealed class ClaimArenaRewards : PlayerFunction
{
    public int seasonId;
    public int tier;
    public int subTier;

    protected override void Run()
    {
        var (arena, progress) = (Require(Call.Season.GetArenaTier(tier)), Player.arenaProgress!);
        Require(arena.seasonId == seasonId && progress.IsRewardsUnlocked(tier, subTier) && !progress.IsRewardsClaimed(tier, subTier));
        // The season that the trophies belong to is a later one than is shown when the clock was ahead, or is behind now.
        int season = seasonId == 0 ? 0 : Me.Standing.season;
        progress.rewardsClaimed = [.. progress.rewardsClaimed ?? [], new() { tier = tier, subTier = subTier, seasonId = season, claimedAt = Now }];
        Ledger.Grant(arena.GetSubTier(subTier)!.GetReward());
        Me.Did(new ClaimedStep(tier, subTier));
    }
}
