namespace Orvane.Server.Tests;

/// <summary>A clock that stands, at noon on the second day of a season, until a test moves it.</summary>
public sealed class StandingClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2025, 1, 28, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}
