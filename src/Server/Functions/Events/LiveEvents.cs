/*
 * Answers what players ask about the present event: its season, their leaderboard and the next
 * start, and pays out rank prizes and milestones. State lives in the player's own Challenge, which
 * also yields the group they compete in; where there is no group, the queries leave the board out
 * of the reply. Both claiming functions compare the season number that the client sends with the
 * player's own, so a late claim for one event cannot draw on another.
 */
using Orvane.Leaderboard;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>The present event, running or ended, for players of any level.</summary>
[Answers("LiveEvents", "list")]
sealed class ListEvent : PlayerQuery
{
    public uint? liveEventDataHash;

    protected override void Run()
    {
        var (own, season) = (Own<Challenge>(), Challenge.Describe(Me, Call));
        // The season goes out only when its hash differs from the one the client already holds.
        if (season.hash != liveEventDataHash)
            Reply["liveEventSeasonDataClient"] = season;
        if (own.GroupOf(Me, Call) is { } group)
        {
            group.SetPoints(Me, group.PointsOf(Me));
            var board = group.Describe();
            // The && binds first: once the event has ended, a rank without a prize counts as
            // claimed, so the client has nothing left to offer.
            board.isRewardsClaimed = own.isClaimed || Now >= group.End && group.PrizeOf(Me, group.RankOf(Me)) == null;
            Reply["dynamicLeaderboardInfo"] = board;
        }
        Reply["nextEventStartAt"] = Calendar.Event(Now).Next;
        (Reply["leagueIndex"], Reply["questPts"], Reply["questIndex"]) = (own.league, own.questPts, own.questIndex);
    }
}

[Answers("LiveEvents", "summaryList")]
sealed class SummarizeEvent : PlayerQuery
{
    protected override void Run()
    {
        var own = Own<Challenge>();
        if (own.GroupOf(Me, Call) is { } group)
            Reply["leaderboardSummary"] =
                new LeaderboardSummary { leaderboardType = Challenge.Kind, playerRank = (uint)group.RankOf(Me), totalPlayers = (uint)group.Size };
        (Reply["questPts"], Reply["questIndex"]) = (own.questPts, own.questIndex);
    }
}

[Answers("LiveEvents", "listNextEventAt")]
sealed class ListNextEvent : ServerFunction
{
    protected override void Run() => Reply["nextEventStartAt"] = Calendar.Event(Now).Next;
}

/// <summary>What the final rank has won, from the event's end until the next one begins.</summary>
[Answers("LiveEvents", "claimRewards")]
sealed class ClaimEventRewards : PlayerFunction
{
    public int seasonId;

    protected override void Run()
    {
        var own = Own<Challenge>();
        var group = Require(own.GroupOf(Me, Call));
        Require(seasonId == own.number && Now >= group.End && !own.isClaimed);
        own.isClaimed = true;
        // A rank without a prize yields null and grants nothing, yet the event is marked as
        // claimed all the same.
        Ledger.Grant(group.TakePrize(Me, group.RankOf(Me)) ?? []);
    }
}

[Answers("LiveEvents", "claimChallengeMilestone")]
sealed class ClaimChallengeMilestone : PlayerFunction
{
    public int seasonId;

    protected override void Run()
    {
        Require(seasonId == Own<Challenge>().number);
        // No milestone to take means null, which Require refuses before the ledger is touched.
        Ledger.Grant(Require(Own<Challenge>().TakeMilestone(Me, Call)));
    }

    protected override void Tell() => (Reply["questPts"], Reply["questIndex"]) = (Own<Challenge>().questPts, Own<Challenge>().questIndex);
}
