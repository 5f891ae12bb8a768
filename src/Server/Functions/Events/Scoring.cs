/*
 * Prices the deeds of players under the rules of the present event and adds the points to their
 * Challenge. Hear asks PointsFor about each rule and stops when nothing scores or the event is not
 * open for the player. A battle's points are added at once and reported with the new board in the
 * reply. Those of other deeds go through the ledger as EVENT_POINTS loot, the kind that Owns
 * claims and Grant adds to the same Challenge.
 */
using Orvane.Util;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Turns deeds into the points of the running event, by the very rules that the client shows.</summary>
sealed class Scoring : IHears, IGrants
{
    /// <summary>
    /// The order of the arms matters: the first two rule out battles before any scoring arm can
    /// match, and a pair that fits no arm scores 0. A fallen unit without data is priced as one
    /// star. Donations by stars use the star level less one as index, and a level beyond the list
    /// gives 0: with points 5, 10, 20, two cards of three stars give 2 * 20 = 40, of four stars
    /// nothing.
    /// </summary>
    public static int PointsFor(OrvChallengeRule rule, Deed deed) => (rule, deed) switch
    {
        (_, Fought { IsInArena: false } or Fought { IsAbandoned: true }) => 0,
        ({ isNeedFreeChestSlot: true }, Fought { HadRoom: false }) => 0,
        (OrvChallengeRuleKills kills, Fought fight) => fight.Stats.topTeamUnitIdsDead.Sum(fallen => kills.GetPoints(Hero(fallen)?.GetStarLevel() ?? 1)),
        (OrvChallengeRuleCoreCombat { Counted: { } kind }, Fought fight) =>
            rule.points[0] * Count(fight, kind, rule.GetInt(OrvChallengeRuleCoreCombat.KEY_TURN_LIMIT)),
        (FeaturedHeroesRule featured, Fought { IsWon: true } fight) => PointsForTeam(featured, fight),
        (OrvChallengeRuleMetaCombat win, Fought { IsWon: true } fight) when IsKept(win, fight) =>
            win.GetPoints(win.GetPointsPerArenaTier(), win.GetPointsPerChallengerTier(), fight.TrophiesBefore),
        (OrvChallengeRuleDonateAnyCard, Donated gift) => gift.Count * rule.points[0],
        (OrvChallengeRuleDonateCardByStars, Donated gift) => gift.Count * rule.points.ElementAtOrDefault(gift.Hero.GetStarLevel() - 1),
        (OrvChallengeRuleOpenChests, OpenedChest) or (OrvChallengeRuleQuestCompleted, ClaimedQuest) or (OrvChallengeRuleRequestCards, AskedForCards)
            or (OrvChallengeRuleStoreItemBought, Bought) => rule.points[0],
        _ => 0,
    };

    public void Hear(Person who, Deed deed, Call call)
    {
        // Rules that score must have different ids, since ToDictionary throws on a duplicate key.
        var breakdown = Challenge.Of(Calendar.Event(call.Now), call).rules.Select(rule => (rule.id, Points: PointsFor(rule, deed)))
            .Where(static rule => rule.Points > 0).ToDictionary();
        if (breakdown.Count == 0 || !Challenge.IsOpen(who, call))
            return;
        int total = breakdown.Values.Sum();
        if (deed is not Fought fight)
        {
            who.Ledger.Grant(new LootData.Chest(SpecType.EVENT_POINTS, total));
            return;
        }
        // A battle's points have a panel of their own, so they are not among its loot.
        var own = who.Own<Challenge>();
        // Must be read before Add changes the points, or the report would start from the new rank.
        // 0 stands for a player who had no group yet.
        int before = own.GroupOf(who, call)?.RankOf(who) ?? 0;
        var board = own.Add(who, total, call).Describe();
        (board.playerStartRank, board.pointsReport) = ((short)before, new() { totalPoints = total, breakdown = breakdown });
        (call.Reply["liveEventDynamicLeaderboardInfo"], call.Reply["liveEventQuestPts"], call.Reply["liveEventQuestIndex"]) =
            (board, own.questPts, own.questIndex);
        // The client has not listed since the battle began, and would show these points under the rules of the event before.
        if (fight.Ticket.entered < Calendar.Event(call.Now).Start + Challenge.NewsTime)
            call.Reply["liveEventSeasonDataClient"] = Challenge.Describe(who, call);
        who.Did(new ScoredInEvent(fight, total));
    }

    public bool Owns(SpecType kind) => kind == SpecType.EVENT_POINTS;

    public void Grant(Person who, LootData.Chest item, Call call)
    {
        // Points that arrive while the event is not open for this player are dropped without an
        // error.
        if (item.dropCount > 0 && Challenge.IsOpen(who, call))
            who.Own<Challenge>().Add(who, item.dropCount, call);
    }

    static StarUnitData? Hero(string template) => StaticDataService.GetInstanceModel<StarUnitDataModel>()!.GetByID(template);

    static IEnumerable<StarUnitData> TeamOf(Fought fight) => fight.Team.Select(static hero => hero.GetStarUnitData()!);

    /// <summary>
    /// A negative limit means the whole battle. With a limit of 3, entries of turn 3 still count
    /// and those of turn 4 do not; a kind that was not tracked gives 0.
    /// </summary>
    static int Count(Fought fight, GameStatsType kind, int turnLimit = -1) =>
        fight.Stats.tracker.GetValueOrDefault(kind)?.Where(entry => turnLimit < 0 || entry.turn <= turnLimit).Sum(static entry => entry.count) ?? 0;

    /// <summary>
    /// Says whether the won battle met the rule's condition. A meta rule of a kind without an arm
    /// here counts as not met and scores nothing, so a new kind needs its own arm.
    /// </summary>
    static bool IsKept(OrvChallengeRuleMetaCombat rule, Fought fight) => rule switch
    {
        OrvChallengeRuleAllColors colors => !colors.Elements.Except(TeamOf(fight).Select(static hero => hero.element)).Any(),
        OrvChallengeRuleNoSpecificColor => TeamOf(fight).All(hero => hero.element != rule.GetElement(OrvChallengeRuleNoSpecificColor.KEY_NO_ELEMENT)),
        OrvChallengeRuleNoHeal => Count(fight, GameStatsType.Heal) == 0,
        OrvChallengeRuleNoShield => Count(fight, GameStatsType.Shield) == 0,
        OrvChallengeRuleNoMinion => Count(fight, GameStatsType.Minion) == 0,
        _ => rule is OrvChallengeRuleJustWin,
    };

    /// <summary>Evenly from the fewest heroes to the most.</summary>
    static int PointsForTeam(FeaturedHeroesRule rule, Fought fight)
    {
        var (fewest, most) = rule.Counts;
        var (count, low, high) = (TeamOf(fight).Count(rule.IsFeatured), rule.FewestPoints(fight.TrophiesBefore), rule.MostPoints(fight.TrophiesBefore));
        // Testing for the most before dividing also keeps equal bounds from dividing by zero.
        // Multiplying comes before the whole-number division, which rounds down: with bounds 1 and
        // 4 and points from 100 to 200, two heroes give 100 + 100 * 1 / 3 = 133.
        return count < fewest ? 0 : count >= most ? high : low + (high - low) * (count - fewest) / (most - fewest);
    }
}
