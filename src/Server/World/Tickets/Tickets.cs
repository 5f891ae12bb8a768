using Orvane.Util;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server;

/// <summary>
/// A player's one battle at a time. Whichever feature enters a ticket, its end comes through the same door, and
/// everybody hears of it as <see cref="Fought"/>.
/// </summary>
[Record("Tickets")]
sealed class Tickets
{
    /// <summary>Found or entered.</summary>
    public Ticket? open;
    /// <summary>An opponent who was found waits while another kind of battle is fought, which would else be a way around them.</summary>
    public Ticket? waiting;

    // For a client that asks again about a battle that is over.
    public string? lastToken;
    public PvPResult? lastResult;

    public static Ticket? Find(Person who, string token) => who.Own<Tickets>().open is { } ticket && ticket.token == token ? ticket : null;

    /// <summary>A battle that was entered and left behind counts as abandoned.</summary>
    public static void SettleLeft(Person who)
    {
        if (who.Own<Tickets>().open is { entered: not null })
            Abandon(who);
    }

    /// <summary>The battle begins; one that was left ends first.</summary>
    public static void Enter(Person who, Ticket ticket, Call call)
    {
        var own = who.Own<Tickets>();
        if (own.open != ticket)
        {
            SettleLeft(who);
            (own.waiting, own.open) = (own.open, ticket);
        }
        ticket.entered = call.Now;
        ticket.arena = who.Arena.tier;
        ticket.hadRoom = who.Data.chestUnlocks!.HasFreeSlot();
        ticket.battle.botTeam ??= Lineups.Field(who.Data, who.Teams.lastFielded);
    }

    /// <summary>A defeat without kills.</summary>
    public static void Abandon(Person who) => Close(who, isWon: false, new(), isAbandoned: true);

    public static void Close(Person who, bool isWon, GameStatsTracker stats, bool isAbandoned = false)
    {
        var result = new PvPResult
        {
            isVictory = isWon,
            attackerUnitsLost = stats.botTeamUnitIdsDead.Count,
            defenderUnitsLost = stats.topTeamUnitIdsDead.Count,
        };
        var ticket = Take(who, result);
        int before = who.Standing.trophies;
        result.attackerMMRDelta = who.AddTrophies(isWon ? ticket.stakes.Gain : -ticket.stakes.Loss);
        who.Standing.kills += result.defenderUnitsLost;
        who.Did(new Fought(ticket, result, stats, isAbandoned, before));
    }

    /// <summary>As if it had never been fought.</summary>
    public static void Void(Person who) => Take(who, new());

    static Ticket Take(Person who, PvPResult result)
    {
        var own = who.Own<Tickets>();
        var ticket = own.open ?? throw new InvalidOperationException("There is no battle to end.");
        (own.open, own.waiting, own.lastToken, own.lastResult) = (own.waiting, null, ticket.token, result);
        return ticket;
    }
}
