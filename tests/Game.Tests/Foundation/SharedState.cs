using Orvane.Engine;

namespace Orvane.Game.Tests.Foundation;

/// <summary>Tests that touch what the whole process shares run one after the other, on preferences that nobody keeps.</summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class SharedState : ICollectionFixture<SharedState>
{
    public const string Name = "Shared state";

    public SharedState() => Preferences.Shared = new(null);
}
