using System.Globalization;
using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>With a new season, trophies above the leagues' threshold fall towards it, and the leagues' rewards can be won anew.</summary>
sealed class SeasonEnd : ICatchesUp
{
    public IEnumerable<Missed> CatchUp(Person who, Call call)
    {
        var (standing, season) = (who.Standing, Calendar.Season(call.Now));
        if (standing.season > season.Number && standing.before?.number == season.Number)
            return [new(season.Start, () => GoBack(who))];
        int last = call.PeriodOf(standing.season, Calendar.Season);
        // A tick after all else that ends with a season, and pays by the arena of the old trophies.
        return last < season.Number ? [new(season.TurnAfter(last).AddTicks(1), () => Turn(who, last, call))] : [];
    }

    static void Turn(Person who, int ended, Call call)
    {
        var (standing, season, progress) = (who.Standing, call.Season, who.Data.arenaProgress!);
        if (ended == 0)
        {
            SetSeason(who, season.seasonId);
            return;
        }

        standing.lastSeason = standing.trophies;
        var owed = Owed(progress, season);
        if (owed.Length > 0)
            call.Post.Send(who, "Mail/LeagueRewards", [.. owed.Select(static step => step.Reward)]);
        progress.rewardsClaimed = [.. progress.rewardsClaimed ?? [],
            .. owed.Select(step => new ArenaRewardClaims { tier = step.Tier, subTier = step.SubTier, seasonId = ended, claimedAt = call.Now })];
        int swept = (int)(Math.Max(0, standing.trophies - season.mmrCutoff) * season.mmrCutOffDecay);
        // What was reached below the leagues and not fetched yet stays within reach.
        Enter(who, standing.before?.number == season.seasonId ? standing.before
            : new() { number = season.seasonId, top = Math.Min(progress.seasonTopMmr, season.mmrCutoff) }, ended, swept);
        who.Did(new EndedSeason(ended, standing.lastSeason, swept));
        who.AddTrophies(-swept);
    }

    /// <summary>The clock was ahead: the season has not ended yet, and gives back what it took.</summary>
    static void GoBack(Person who)
    {
        var back = who.Standing.before!;
        Enter(who, back, who.Standing.season, 0);
        who.AddTrophies(back.swept);
    }

    static void Enter(Person who, LeagueSeason next, int left, int swept)
    {
        var progress = who.Data.arenaProgress!;
        var claims = (progress.rewardsClaimed ?? []).ToLookup(static claim => claim.seasonId > 0);
        who.Standing.before = new() { number = left, swept = swept, top = progress.seasonTopMmr, claims = [.. claims[true]] };
        (progress.rewardsClaimed, progress.seasonTopMmr) = ([.. claims[false], .. next.claims], next.top);
        SetSeason(who, next.number);
    }

    static void SetSeason(Person who, int season) =>
        (who.Standing.season, who.Data.pvpPlayerDataObject!.seasonId) = (season, season.ToString(CultureInfo.InvariantCulture));

    /// <summary>The leagues' steps that were reached in the old season and not fetched; all claims that are still kept belong to it.</summary>
    static (int Tier, int SubTier, LootData.Chest Reward)[] Owed(ArenaProgress progress, ArenaData ladder) =>
    [
        .. from league in ladder.tiers!
           where league.seasonId > 0
           from step in league.subNodes!
           where step.trophies <= progress.seasonTopMmr
               && !Array.Exists(progress.rewardsClaimed ?? [], claim => claim.tier == league.tier && claim.subTier == step.subTier)
           let reward = step.GetReward()
           where reward != null
           select (league.tier, step.subTier, reward),
    ];
}
