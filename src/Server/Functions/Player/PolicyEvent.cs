namespace Orvane.Zarkona.Server.Functions;

/// <summary>The player has accepted the terms.</summary>
[Answers("PolicyEvent")]
sealed class PolicyEvent : PlayerFunction
{
    protected override void Run() => Player.tosAcceptAt ??= Now;
}
