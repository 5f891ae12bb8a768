/*
 * Answers the leaderboard request with three lists: this season's players, the previous season's
 * and the guilds. Run first seats the caller in their season group, then gathers the 200
 * neighbours with the highest numbers once and hands them to Best for both seasons. BestGuilds
 * works apart from that and orders guilds by their points.
 */
using Orvane.Leaderboard;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>The best of everybody, real or not: this season's players, last season's, and the guilds.</summary>
[Answers("Leaderboard", "list")]
sealed class ListBoards : PlayerQuery
{
    const int Players = 100, Remembered = 3, BestOfGuilds = 50;

    internal override int Weight => 6;

    protected override void Run()
    {
        // Comes before the boards are read, so that the caller's row already holds their present
        // trophies.
        SeasonGroups.Seat(Me, Call);
        int season = Calendar.Season(Now).Number;
        // Trophies rise with the number, to a few dozen: the best are among these, last season too.
        Person[] neighbours =
            [.. Enumerable.Range(WorldData.Neighbours - 2 * Players, 2 * Players).Select(number => Call.People.Find(Neighbour.FirstUid + (uint)number)!)];
        Reply["soloLeaderboard"] = Best(season, Players, neighbours, static standing => standing.trophies);
        Reply["soloPrevLeaderboard"] = Best(season - 1, Remembered, neighbours, static standing => standing.lastSeason);
        Reply["guildLeaderboard"] = BestGuilds();
    }

    /// <summary>
    /// Players and neighbours each bring up to count of their own best, so nobody who belongs in
    /// the merged top is cut too early.
    /// </summary>
    SoloLeaderboardEntry[] Best(int season, int count, Person[] neighbours, Func<Standing, int> trophies) => Group.Ranked(
    [
        .. Group.BestPlayers(SeasonGroups.Kind, season, count, Call),
        .. neighbours.OrderByDescending(who => trophies(who.Standing)).Take(count).Select(who => Group.RowOf(who, trophies(who.Standing))),
    ], count);

    GuildLeaderboardEntry[] BestGuilds()
    {
        var guilds = new Guilds(Call);
        return [.. guilds.OfPlayers().Concat(guilds.Near(0)).Select(RowOf).OrderByDescending(static row => row.guildPoints).Take(BestOfGuilds)];
    }

    static GuildLeaderboardEntry RowOf(Guild guild)
    {
        var profile = guild.Describe();
        return new()
        {
            uid = profile.uid, id = profile.id, name = profile.name, iconID = profile.iconID,
            numPlayers = profile.numPlayers, guildPoints = profile.guildPoints,
        };
    }
}
