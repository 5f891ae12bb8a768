/*
 * Lets a player strike back once at an attacker who won. FindRevengeGame only shows what
 * Revenge.Offer builds; EnterRevengeGame has it built again, marks the old battle as revenged and
 * leaves the entering to BattleEntry.
 */
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>One attack on somebody who has beaten the player's defence.</summary>
static class Revenge
{
    /// <summary>The same battle however often it is asked for, so nothing is kept before the entry.</summary>
    public static Ticket Offer(Person me, ulong historyId, Call call)
    {
        if (me.History.Find(historyId) is not { jsonData: { isAttackVictory: true, isRevengeAttack: false, isRevenged: false } } attack
            || attack.defenderId != me.Uid || call.People.Find(attack.attackerId) is not { } attacker)
            throw new CallError(BattleEntry.NoBattle);
        // Must come before the checks and the stakes: what the attacker missed while away can
        // change their shield and trophies.
        attacker.CatchUp();
        if (attacker.IsOnline || attacker.IsShielded)
            throw new CallError(attacker.IsOnline ? PvPRestAPI.TARGET_ONLINE : PvPRestAPI.TARGET_SHIELDED);
        var ticket = Ticket.Against(attacker, BattleKind.Revenge, Stakes.Between(me, attacker), call.Dice("revenge", (long)historyId));
        ticket.historyId = historyId;
        return ticket;
    }
}

[Answers("Matchmake", "FindRevengeGame")]
sealed class FindRevengeGame : PlayerQuery
{
    public ulong historyId;

    protected override void Run() => Revenge.Offer(Me, historyId, Call).TellFound(Me, Call);
}

[Answers("Matchmake", "EnterRevengeGame")]
sealed class EnterRevengeGame : BattleEntry
{
    public ulong historyId;

    protected override Ticket FindTicket()
    {
        // Entering again has to end here, because Offer refuses a battle that is already marked as
        // revenged.
        if (Own<Tickets>().open is { kind: BattleKind.Revenge } entered && entered.historyId == historyId)
            return entered;
        var ticket = Revenge.Offer(Me, historyId, Call);
        var attack = Me.History.Find(historyId)!;
        // Set only after Offer has succeeded, so a target who is online or shielded does not use
        // up the revenge.
        attack.jsonData!.isRevenged = true;
        Me.History.Change(attack);
        return ticket;
    }
}
