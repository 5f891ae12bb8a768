/*
 * Turns quests, battles and event wins into pass points and money box gold, counted in the
 * player's Pass record. Hear sorts the deeds, and ignores them all while the pass is not open to
 * the player. Battle and event points go through Earn, which also notes them in the reply's
 * report; quest points go straight to Give. Give passes items to the ledger, and Grant adds such
 * items to the record.
 */
using Orvane.Util;
using Orvane.Zarkona.BattlePass;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>What earns points for the pass and gold for its money box, and where both are counted.</summary>
sealed class PassPoints : IHears, IGrants
{
    const string ReportKey = "battlePassPointsReport";

    public bool Owns(SpecType kind) => kind is SpecType.BATTLE_PASS_POINTS or SpecType.GOLD_BANK;

    public void Grant(Person who, Item item, Call call)
    {
        var record = who.Own<Pass>().record;
        // The ref makes the check and the addition below act on the chosen counter in the record
        // itself.
        ref int count = ref item.specType == SpecType.GOLD_BANK ? ref record.goldBank : ref record.battlePassPoints;
        // Subtracts because the sum could overflow: at 2147483000 only 647 more fit, and a larger
        // grant is refused.
        Refusal.Unless(item.dropCount <= int.MaxValue - count);
        count += item.dropCount;
        record.updatedAt = call.Now;
    }

    public void Hear(Person who, Deed deed, Call call)
    {
        if (!Pass.IsOpenTo(who))
            return;
        var rules = who.Own<Pass>().Rules(call);
        switch (deed)
        {
            case ClaimedQuest quest:
                Give(who, SpecType.BATTLE_PASS_POINTS, quest.Points * Fix64Util.RoundToInt(rules.questPointsToBattlePassPoints));
                break;
            case Fought { Kind: not BattleKind.Lesson, IsAbandoned: false } fight:
                PayKills(who, fight.Kills, rules, call);
                if (fight is { Kind: BattleKind.Draft, IsWon: true })
                    Earn(who, "draft", rules.battlePassPointsPerWinDraft, call);
                break;
            case ScoredInEvent { Fight.IsWon: true, Points: > 0 }:
                Earn(who, "event", rules.battlePassPointsPerWinWithEventPoints, call);
                break;
        }
    }

    static void PayKills(Person who, int kills, BattlePassData rules, Call call)
    {
        // A report of nothing would take the place of the tip after a defeat.
        if (kills == 0)
            return;
        var (pool, record) = (who.Data.resources[SpecType.BATTLE_PASS_POINTS], who.Own<Pass>().record);
        // Kills draw on a limited pool: with 30 left, 4 kills at 10 each pay 30, and the report
        // then says it is empty.
        int points = Math.Min(pool.count, kills * rules.battlePassPointsPerKill);
        pool.count -= points;
        Earn(who, OrvBattlePassPointsReport.Kills, points, call).isOutOfPoints = pool.count == 0;
        // Gold does not depend on the pool, only on the room left in the box; with no room, Give
        // does nothing.
        Give(who, SpecType.GOLD_BANK, Math.Min(kills * rules.goldPerKill, rules.GetGoldBankSize(record) - record.goldBank));
    }

    /// <summary>Several deeds of one battle write into the same report, in whatever order they are heard.</summary>
    static OrvBattlePassPointsReport Earn(Person who, string source, int points, Call call)
    {
        var report = call.Reply.GetValueOrDefault(ReportKey) as OrvBattlePassPointsReport ?? new() { breakdown = [] };
        (call.Reply[ReportKey], report.breakdown![source]) = (report, points);
        Give(who, SpecType.BATTLE_PASS_POINTS, points);
        return report;
    }

    static void Give(Person who, SpecType kind, int count)
    {
        if (count > 0)
            who.Ledger.Grant(new Item(kind, count));
    }
}
