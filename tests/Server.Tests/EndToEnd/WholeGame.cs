namespace Orvane.Server.Tests.EndToEnd;

/// <summary>Tests that run the game itself take turns: one process has one of it.</summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class WholeGame
{
    public const string Name = "Whole game";
}
