/*
 * Ranks the leagues by number, from None at 0 to Diamond.
 */
namespace Orvane.Mordrel.Leaderboard;

public static partial class LeaderboardLeague
{
    public enum LeagueType
    {
        None = 0,
        Bronze = 1,
        Silver = 2,
        Gold = 3,
        Platinum = 4,
        Diamond = 5,
    }
}
