/*
 * Checks how many points Scoring.PointsFor gives for a deed under a challenge rule. One table
 * pairs rules with deeds (battles, donated cards, a request for cards) and the points expected,
 * and one assertion runs through it. The battles share a team, a stats object and default
 * arguments, and a row names just what it changes, so two rows that differ in one argument show
 * what that argument does to the points.
 */
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.Server;
using Orvane.Zarkona.Server.Functions;

namespace Orvane.Server.Tests;

public sealed class ScoringTests : WorldTest
{
    [Fact]
    public async Task Each_kind_of_rule_counts_what_it_names()
    {
        var gamer = await Join();
        InWorld(call =>
        {
            call.Visit(gamer.Uid);
            var heroes = StarUnitData.GetAllStarUnitData()!;
            // First throws if the game data has no one-star hero of the colour, so such a change
            // of data stops the test here and not with wrong points.
            StarUnitData Of(TileElement element) => heroes.First(hero => hero.element == element && hero.GetStarLevel() == 1);
            var (red, green, blue, legend) = (Of(TileElement.Red), Of(TileElement.Green), Of(TileElement.Blue), heroes.First(hero => hero.GetStarLevel() == 4));
            // The battles in the table hold this same object, so a rule that changed it would
            // shift the points of other rows. It records healing but no shield, hence 0 for NoHeal
            // and the 48 of a plain win for NoShield.
            var stats = new GameStatsTracker { topTeamUnitIdsDead = [red.unitID, legend.unitID] };
            stats.TrackAction(GameStatsType.Heal, 10, 2);
            stats.TrackAction(GameStatsType.Heal, 11, 5);
            // The team is one red, one green and one blue hero, and no yellow one. So AllColors
            // gives 0, two heroes fit red or blue (60 points), and just one fits red or yellow,
            // where the rule made with 2 and 4 gives 0.
            Fought Battle(bool isWon = true, int trophies = 1000, bool hadRoom = true, BattleKind kind = BattleKind.Arena) => new(
                new()
                {
                    kind = kind, hadRoom = hadRoom,
                    battle = new() { botTeam = [.. new[] { red, green, blue }.Select(hero => PlayerUnitData.Create(hero.unitID, 1, ""))] }
                },
                new() { isVictory = isWon }, stats, IsAbandoned: false, trophies);

            (OrvChallengeRule Rule, Deed Deed, int Points)[] cases =
            [
                (new OrvChallengeRuleHeal(), Battle(isWon: false), 20),
                (new OrvChallengeRuleHeal(), Battle(hadRoom: false), 0),
                (new OrvChallengeRuleHeal(), Battle(kind: BattleKind.Draft), 0),
                (new OrvChallengeRuleKills(), Battle(), 14),
                (new OrvChallengeRuleJustWin(), Battle(), 48),
                (new OrvChallengeRuleJustWin(), Battle(trophies: 0), 12),
                (new OrvChallengeRuleJustWin(), Battle(trophies: 3301), 132),
                (new OrvChallengeRuleJustWin(), Battle(isWon: false), 0),
                (new OrvChallengeRuleNoHeal(), Battle(), 0),
                (new OrvChallengeRuleNoShield(), Battle(), 48),
                (new OrvChallengeRuleAllColors(), Battle(), 0),
                (new OrvChallengeRuleNoSpecificColor(TileElement.Red), Battle(), 0),
                (new OrvChallengeRuleNoSpecificColor(TileElement.Yellow), Battle(), 48),
                (new OrvChallengeRuleSpecificColor(1, 3, TileElement.Red, TileElement.Blue), Battle(), 60),
                (new OrvChallengeRuleSpecificColor(2, 4, TileElement.Red, TileElement.Yellow), Battle(), 0),
                (new OrvChallengeRuleSpecificHero(red.unitID, green.unitID, blue.unitID), Battle(), 72),
                (new OrvChallengeRuleSpecificHero(red.unitID, legend.unitID, null), Battle(), 48),
                (new OrvChallengeRuleDonateCardByStars(), new Donated(red, 4), 12),
                (new OrvChallengeRuleDonateAnyCard(), new Donated(legend, 2), 12),
                (new OrvChallengeRuleRequestCards(), new AskedForCards(), 40),
                (new OrvChallengeRuleOpenChests(), new AskedForCards(), 0),
            ];
            Assert.All(cases, each => Assert.Equal(each.Points, Scoring.PointsFor(each.Rule, each.Deed)));
            return true;
        });
    }
}
