/*
 * Compares the exact JSON of GameStatsTracker, since a change of names or order would alter what
 * is sent, and checks that Reset empties it.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.Foundation;

public class StatsTrackerTests
{
    [Fact]
    public void Counts_by_kind_and_turn_in_the_form_the_server_reads()
    {
        var stats = new GameStatsTracker();
        stats.TrackAction(GameStatsType.Spell, 2, 1);
        stats.TrackAction(GameStatsType.Spell, 1, 1);
        // Turn 2 comes twice and adds up to 1 + 3 = 4 in one entry. Entries keep the order of
        // first use, so turn 2 stands before turn 1.
        stats.TrackAction(GameStatsType.Spell, 2, 3);
        // A negative amount leaves a count of 0, not -4.
        stats.TrackAction(GameStatsType.MatchCombos, 1, -4);
        stats.AddUnitDead(MatchCombatGame.TeamSide.BottomSide, "Vaella");
        stats.AddUnitDead(MatchCombatGame.TeamSide.TopSide, "Succubus");
        Assert.Equal(
            """{"botTeamUnitIdsDead":["Vaella"],"topTeamUnitIdsDead":["Succubus"]""" +
            ""","tracker":{"Spell":[{"turn":2,"count":4},{"turn":1,"count":1}],"MatchCombos":[{"turn":1,"count":0}]}}""",
            FullSerializerUtil.Serialize(stats));

        stats.Reset();
        Assert.Equal("""{"botTeamUnitIdsDead":[],"topTeamUnitIdsDead":[],"tracker":{}}""", FullSerializerUtil.Serialize(stats));
    }
}
