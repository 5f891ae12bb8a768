using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>
/// The end of every kind of battle. Only the moves and the claim come from the client; kills and statistics come from the
/// replay, and rewards from the features that hear of it.
/// </summary>
[Answers("CompleteEvent")]
sealed class CompleteEvent : PlayerFunction
{
    /// <summary>Battles whose moves led somewhere else, for whoever looks into it. An honest client's may be among them.</summary>
    [Record("Doubts")]
    internal sealed class Doubts
    {
        public const int Kept = 20;
        public const int MovesKept = 300;

        public int lastDay;
        public List<ValidatorRequest> battles = [];
    }

    public string dungeonAccessToken = "";
    public GameStatsManager gameStats = new();
    public bool isVictory;
    public bool isAbandoned;

    /// <summary>The ticket as it was replayed, with the moves; and what came of them.</summary>
    Ticket? replayed;
    GameStatsTracker? stats;

    internal override int Weight => 3;

    internal override bool TakesLongTexts => true;

    protected override void Prepare()
    {
        if (isAbandoned || Call.Records.Find<Tickets>(Identify())?.open is not { entered: not null } ticket || ticket.token != dungeonAccessToken)
            return;
        replayed = ticket;
        // A lesson's battle is steered by its teacher, which no replay knows of; so it counts for nothing but itself.
        stats = ticket.kind == BattleKind.Lesson ? new() : Replay.Judge(ticket, [.. gameStats.playerActions ?? []], isVictory, Backend);
    }

    protected override void Run()
    {
        Require(Tickets.Find(Me, dungeonAccessToken) is { entered: not null } && (isAbandoned || replayed != null));
        if (stats != null)
            Tickets.Close(Me, isVictory, stats);
        else if (!isAbandoned && NoteDoubt(replayed!))
            Tickets.Void(Me);
        else
            Tickets.Abandon(Me);
        Reply["lootsGranted"] = Ledger.Flat();
    }

    protected override void Tell() =>
        Reply["pvpResult"] = Own<Tickets>() is { lastResult: { } result } own && own.lastToken == dungeonAccessToken ? result : new PvPResult();

    /// <summary>True for the first of a day, which is forgiven.</summary>
    bool NoteDoubt(Ticket ticket)
    {
        Log.Warning($"[Server] The moves of player {Me.Uid} do not lead to the {(isVictory ? "victory" : "defeat")} that they claim.");
        ticket.battle.actions = [.. ticket.battle.actions!.Take(Doubts.MovesKept)];
        var doubts = Own<Doubts>();
        doubts.battles = [.. doubts.battles.TakeLast(Doubts.Kept - 1), ticket.battle];
        int today = Calendar.Day(Now).Number;
        bool isFirst = Call.PeriodOf(doubts.lastDay, Calendar.Day) < today;
        doubts.lastDay = today;
        return isFirst;
    }
}
