using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona.Server;

/// <summary>Where somebody stands among the others. Trophies are moved by <see cref="Person.AddTrophies"/>.</summary>
[Record("Standing")]
sealed class Standing : ISearchable
{
    public int trophies;
    public int highest;
    /// <summary>The season that the trophies belong to.</summary>
    public int season;
    /// <summary>The trophies at the end of the season before.</summary>
    public int lastSeason;
    /// <summary>The season that was left last. It goes on when the clock was ahead and is set back.</summary>
    public LeagueSeason? before;
    /// <summary>Nobody may attack until then.</summary>
    public DateTimeOffset shield;
    /// <summary>The one that stood when the clock last moved by more than a month.</summary>
    public DateTimeOffset shieldBefore;
    /// <summary>When they were last here, to a few minutes.</summary>
    public DateTimeOffset seen;
    /// <summary>When a neighbour last attacked.</summary>
    public DateTimeOffset attacked;
    public int kills;
    /// <summary>Cards given away in guilds.</summary>
    public int donated;

    public void Index(Store store, uint owner) =>
        store.Do("INSERT OR REPLACE INTO standings (uid, trophies, seen) VALUES (@0, @1, @2)", owner, trophies, seen.ToUnixTimeSeconds());
}

/// <summary>How far somebody had come in the leagues of one season when they left it.</summary>
sealed class LeagueSeason
{
    public int number, top;
    /// <summary>The trophies that its end took.</summary>
    public int swept;
    public ArenaRewardClaims[] claims = [];
}
