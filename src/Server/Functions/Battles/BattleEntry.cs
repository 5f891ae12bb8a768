using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>The way into an attack. Whoever enters twice is told the same battle again.</summary>
abstract class BattleEntry : PlayerFunction
{
    /// <summary>The client says so and goes back to the lobby.</summary>
    public const string NoBattle = PvPRestAPI.NO_BATTLE;

    /// <summary>By place. In place of a team that is not allowed, the last one that was fights.</summary>
    public string?[] unitIds = [];

    protected abstract Ticket FindTicket();

    protected sealed override void Run()
    {
        var ticket = FindTicket();
        if (ticket.entered == null)
        {
            if (Lineups.CanFight(Player, unitIds))
                Me.Teams.lastFielded = Lineups.Whole(unitIds);
            Tickets.Enter(Me, ticket, Call);
            WearShield();
        }
    }

    protected sealed override void Tell() => (Own<Tickets>().open is { entered: not null } ticket ? ticket : throw new CallError(NoBattle)).TellEntered(Call);

    /// <summary>Each attack from under one shield takes more of it than the one before.</summary>
    void WearShield()
    {
        var (counters, losses) = (Player.pvpPlayerDataObject!, MetaSettingsData.Settings.shieldAtkSecLost!);
        if (Me.IsShielded)
            Me.Standing.shield -= TimeSpan.FromSeconds(losses[Math.Min(counters.shieldAtkTimes++, losses.Count - 1)]);
    }
}

[Answers("Matchmake", "EnterGame")]
sealed class EnterGame : BattleEntry
{
    public string dungeonAccessToken = "";

    protected override Ticket FindTicket() => Tickets.Find(Me, dungeonAccessToken) ?? throw new CallError(NoBattle);
}
