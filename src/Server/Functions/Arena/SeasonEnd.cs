using System.Globalization;
using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>With a new season, trophies above the leagues' threshold fall towards it, and the leagues' rewards can be won anew.</summary>
sealed class SeasonEnd : ICatchesUp
{
    public IEnumerable<Missed> CatchUp(Person who, Call call)
    {
        var season = Calendar.Season(call.Now);
        int last = call.PeriodOf(who.Standing.season, Calendar.Season);
        // A tick after all else that ends with a season, and pays by the arena of the old trophies.
        return last < season.Number ? [new(season.TurnAfter(last).AddTicks(1), () => Turn(who, last, call))] : [];
    }

    static void Turn(Person who, int ended, Call call)
    {
        var (standing, season) = (who.Standing, call.Season);
        // While the clock was ahead, the season has ended before, and has taken its share of these trophies.
        int taken = standing.season > season.seasonId ? Swept(standing.lastSeason, season) : 0;
        standing.season = season.seasonId;
        who.Data.pvpPlayerDataObject!.seasonId = season.seasonId.ToString(CultureInfo.InvariantCulture);
        if (ended == 0)
            return;

        standing.lastSeason = standing.trophies + taken;
        var progress = who.Data.arenaProgress!;
        if (Owed(progress, season) is { Length: > 0 } owed)
            call.Post.Send(who, "Mail/LeagueRewards", owed);
        progress.rewardsClaimed = Array.FindAll(progress.rewardsClaimed ?? [], claim => claim.seasonId == 0);
        // What was reached below the leagues and not fetched yet stays within reach.
        progress.seasonTopMmr = Math.Min(progress.seasonTopMmr, season.mmrCutoff);
        int swept = Swept(standing.lastSeason, season) - taken;
        who.Did(new EndedSeason(ended, standing.lastSeason, swept));
        who.AddTrophies(-swept);
    }

    static int Swept(int trophies, ArenaData ladder) => (int)(Math.Max(0, trophies - ladder.mmrCutoff) * ladder.mmrCutOffDecay);

    /// <summary>The leagues' steps that were reached in the old season and not fetched; all claims that are still kept belong to it.</summary>
    static LootData.Chest[] Owed(ArenaProgress progress, ArenaData ladder) =>
    [
        .. ladder.tiers!.Where(league => league.seasonId > 0).SelectMany(league => league.subNodes!
            .Where(step => step.trophies <= progress.seasonTopMmr
                && !Array.Exists(progress.rewardsClaimed ?? [], claim => claim.tier == league.tier && claim.subTier == step.subTier))
            .Select(step => step.GetReward()).OfType<LootData.Chest>()),
    ];
}
