namespace Orvane.Zarkona.Server;

/// <summary>
/// A player is still there. Nothing is asked, but the world catches up before every function, and so it moves while
/// somebody watches.
/// </summary>
sealed class SessionPing : PlayerFunction
{
    protected override void Run() { }
}
