namespace Orvane.Game.Tests.Data;

/// <summary>Stands still until it is told to move on.</summary>
sealed class TestClock : TimeProvider
{
    public DateTimeOffset Now = new(2026, 6, 1, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}
