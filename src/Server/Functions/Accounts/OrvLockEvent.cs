namespace Orvane.Zarkona.Server.Functions;

/// <summary>Asks for the number of the player's latest change, which every answer to a player carries anyway.</summary>
[Answers("OrvLockEvent")]
sealed class OrvLockEvent : PlayerQuery
{
    protected override void Run() { }
}
