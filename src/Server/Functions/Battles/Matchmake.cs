namespace Orvane.Zarkona.Server.Functions;

/// <summary>An opponent who was found stays until they are fought, rerolled or given up: searching again is no way around them.</summary>
[Answers("Matchmake", "StartFindGame")]
class StartFindGame : PlayerFunction
{
    protected override void Run()
    {
        Tickets.SettleLeft(Me);
        var tickets = Own<Tickets>();
        tickets.open = Features<IArrangesBattles>.All.Select(feature => feature.Arrange(Me, Call)).FirstOrDefault(ticket => ticket != null)
            ?? (tickets.open is { kind: BattleKind.Arena } found ? found : Search());
    }

    protected override void Tell() => (Own<Tickets>().open ?? throw new CallError(BattleEntry.NoBattle)).TellFound(Me, Call);

    protected Ticket Search()
    {
        var rival = Own<Rivals>().Find(Me, Call);
        return Ticket.Against(rival, BattleKind.Arena, Stakes.Between(Me, rival), Call.Luck);
    }
}

/// <summary>Another opponent, for an ad.</summary>
[Answers("Matchmake", "RerollFindGame")]
sealed class RerollFindGame : StartFindGame
{
    public string dungeonAccessToken = "";

    protected override void Run()
    {
        var found = Require(Tickets.Find(Me, dungeonAccessToken));
        Require(found is { kind: BattleKind.Arena, entered: null } && found.ToAccess(Me, Call).IsCanReroll());
        var other = Own<Tickets>().open = Search();
        other.rerolls = (short)(found.rerolls + 1);
    }
}

/// <summary>The player has seen the opponent and leaves.</summary>
[Answers("Matchmake", "ForfeitGame")]
sealed class ForfeitGame : PlayerFunction
{
    public string dungeonAccessToken = "";

    protected override void Run()
    {
        Require(Tickets.Find(Me, dungeonAccessToken));
        Tickets.Abandon(Me);
    }
}
