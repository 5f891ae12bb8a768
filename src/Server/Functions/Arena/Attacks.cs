using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>What an attack in the arena means beyond the attacker's trophies: the counts of wins, the defender's lot and the history.</summary>
sealed class Attacks : IHears
{
    const int DefenceStakes = 5;

    static readonly TimeSpan shieldAfterDefeat = TimeSpan.FromHours(2);

    public void Hear(Person who, Deed deed, Call call)
    {
        if (deed is not Fought { IsInArena: true } fight)
            return;
        var counters = who.Data.pvpPlayerDataObject!;
        counters.isLastAtkWin = fight.IsWon;
        _ = fight.IsWon ? counters.numWins++ : counters.numLoss++;
        // One that was left may be settled days later, and belongs to its own hour.
        var at = fight is { IsAbandoned: true, Ticket.entered: { } entered } && entered < call.Now ? entered : call.Now;
        Settle(who, call.People.Find(fight.Ticket.opponent.uid)!, at, call, fight.Result, new()
        {
            attackerMmr = fight.TrophiesBefore,
            isAbandoned = fight.IsAbandoned,
            isRevengeAttack = fight.Kind == BattleKind.Revenge,
        });
    }

    /// <summary>The defender's side of it, and the row for both.</summary>
    public static void Settle(Person attacker, Person defender, DateTimeOffset at, Call call, PvPResult result, PvPHistoryJSONData details)
    {
        defender.CatchUp();
        details.defenderMmr = defender.Standing.trophies;
        // Whoever had found the player before may still come, but takes nothing from under a shield.
        int stakes = !result.isVictory ? DefenceStakes : defender.Standing.shield > at ? 0 : -DefenceStakes;
        details.defenderMmrDelta = result.defenderMMRDelta = defender.AddTrophies(stakes);
        if (result.isVictory)
            Shields.Raise(defender, at, at + shieldAfterDefeat);

        (details.version, details.isAttackVictory, details.attackerMmrDelta) = (1, result.isVictory, result.attackerMMRDelta);
        (details.attackerUnitsLost, details.defenderUnitsLost) = (result.attackerUnitsLost, result.defenderUnitsLost);
        (details.attackerPlayerName, details.attackerNameIsHighlight) = (attacker.Data.playerName, attacker.IsNameHighlighted);
        (details.defenderPlayerName, details.defenderNameIsHighlight) = (defender.Data.playerName, defender.IsNameHighlighted);
        var battle = new PvPHistory
        {
            seasonId = (uint)call.Season.seasonId,
            attackerId = attacker.Uid,
            defenderId = defender.Uid,
            timestamp = at,
            jsonData = details,
        };
        attacker.History.Add(battle);
        defender.History.Add(battle);
        call.Outbox.Push(defender.Uid, "pvp");
    }
}

/// <summary>Time in which nobody may attack a player. A shield that is bought comes on top of the one that stands.</summary>
sealed class Shields : IGrants
{
    public bool Owns(SpecType kind) => kind == SpecType.SHIELD;

    public void Grant(Person who, LootData.Chest item, Call call) =>
        Raise(who, call.Now, (who.IsShielded ? who.Standing.shield : call.Now).AddSeconds(item.dropCount));

    public static void Raise(Person who, DateTimeOffset from, DateTimeOffset until)
    {
        if (who.Standing.shield <= from)
            who.Data.pvpPlayerDataObject!.shieldAtkTimes = 0;
        if (who.Standing.shield < until)
            who.Standing.shield = until;
    }
}

/// <summary>The arena's gold for a victory, so many times a day.</summary>
sealed class VictoryGold : IHears
{
    [Record("VictoryGold")]
    sealed class Paid
    {
        public int day;
        public int times;
    }

    public void Hear(Person who, Deed deed, Call call)
    {
        if (deed is not Fought { IsInArena: true, IsWon: true } fight)
            return;
        var (paid, today, arena) = (who.Own<Paid>(), Calendar.Day(call.Now).Number, call.Season.GetArenaTier(fight.Ticket.arena)!);
        if (call.PeriodOf(paid.day, Calendar.Day) < today)
            (paid.day, paid.times) = (today, 0);
        if (paid.times++ < arena.GetVictoryGoldDailyMaxTimes())
            who.Ledger.Grant(arena.GetVictoryGold());
    }
}
