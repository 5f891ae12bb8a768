/*
 * Keeps each player's row in a season group up to date and rewards the place reached. Seat makes
 * sure of the row, and is called when boards are listed and after arena fights. Hear reports how a
 * fight moved the player, and at the season's end stores the placing that profiles show and mails
 * the prize. ListSeasonGroup tells the client the season's dates and brackets along with its own
 * group.
 */
using Orvane.Zarkona.Leaderboard;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Where somebody finished, for their profile.</summary>
sealed class Placing
{
    public int league, points, rank, size;
}

[Record("SeasonPlacing")]
sealed class SeasonPlacing
{
    public Placing last = new();
}

/// <summary>Ranks every player who shows up in a season by trophies in a group, and sends what their place has won when it is over.</summary>
sealed class SeasonGroups : IHears
{
    public const string Kind = dbLeaderboardGrp.Seasons;

    /// <summary>With the player's row as it is now; none before the end of the lessons.</summary>
    public static Group? Seat(Person who, Call call, int? trophies = null)
    {
        if (!who.IsPastLessons)
            return null;
        var group = Group.Seat(who, Kind, Calendar.Season(call.Now), who.Arena.tier, call);
        // Runs on every call, so a row that was there before is refreshed too. Trophies passed in
        // take the place of the present ones.
        group.SetPoints(who, trophies ?? who.Standing.trophies);
        return group;
    }

    public void Hear(Person who, Deed deed, Call call)
    {
        // Seating with the trophies from before the fight lets RankOf give the old place. Going
        // from 500 to 520, the row reads 500 while that rank is taken and 520 when the board is
        // described.
        if (deed is Fought { IsInArena: true } fight && Seat(who, call, fight.TrophiesBefore) is { } group)
        {
            int before = group.RankOf(who);
            group.SetPoints(who, who.Standing.trophies);
            var board = group.Describe();
            board.playerStartRank = (short)before;
            call.Reply["dynamicLeaderboardInfo"] = board;
        }
        else if (deed is EndedSeason ended && Group.Of(who, Kind, ended.Number, call) is { } old)
        {
            // The final trophies go in first, because the rank, and with it the placing and the
            // prize, is taken from this row.
            old.SetPoints(who, ended.Trophies);
            int rank = old.RankOf(who);
            who.Own<SeasonPlacing>().last = new() { points = ended.Trophies, rank = rank, size = old.Size };
            call.Post.Send(who, new Mail
            {
                type = nameof(Mail.MailType.SYS), iconType = nameof(Mail.MailIconType.PvPLeaderboardRewardBronze),
                msg = ended.Swept > 0 ? new("Mail/SeasonPlaceInLeagues", new object?[] { rank, ended.Swept }) : new("Mail/SeasonPlace", new object?[] { rank }),
                grantChests = old.TakePrize(who, rank) ?? [],
            });
        }
    }
}

[Answers("Leaderboard", "dynamicLeaderboardList")]
sealed class ListSeasonGroup : PlayerQuery
{
    public uint? seasonsDataHash;

    protected override void Run()
    {
        var period = Calendar.Season(Now);
        var brackets = Group.BracketsFor(Me, SeasonGroups.Kind, 0, Call);
        var season = new OrvLeaderboardSeasonDataClient
        {
            seasonId = period.Number, start = period.Start, end = period.End,
            leaderboardTiersClient = [new(0, (uint)brackets[^1].botRank, 0, 0, period.Start, period.End, brackets)],
        };
        // The hash is worked out before it is assigned, so it never covers itself. A client that
        // sends the same hash already has this data and isn't sent it again.
        if ((season.hash = Group.HashOf(season)) != seasonsDataHash)
            Reply["seasonsLeaderboardData"] = season;
        // Null for a player who is still in the lessons.
        Reply["dynamicLeaderboardInfo"] = SeasonGroups.Seat(Me, Call)?.Describe();
    }
}
