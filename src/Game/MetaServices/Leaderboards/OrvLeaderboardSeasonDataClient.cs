namespace Orvane.Zarkona.Leaderboard;

/// <summary>The time for which groups are ranked, and what each league's places win.</summary>
public sealed class OrvLeaderboardSeasonDataClient
{
    public int seasonId;
    public string leaderboardType = dbLeaderboardGrp.Seasons;
    public OrvLeaderboardTierClient[]? leaderboardTiersClient;
    public DateTimeOffset start;
    public DateTimeOffset end;
    /// <summary>Goes back to the server, which leaves an unchanged season out.</summary>
    public uint hash;

    public bool IsExpired() => end < ServerTime.Now;

    public OrvLeaderboardTierClient? GetTierData(uint tier) => Array.Find(leaderboardTiersClient ?? [], league => league.tier == tier);
}

/// <summary>One league of a season.</summary>
public sealed class OrvLeaderboardTierClient
{
    public uint tier;
    public uint maxPlayers;
    public DateTimeOffset start;
    public DateTimeOffset end;
    public OrvLeaderboardRank[]? ranks;
    /// <summary>The last rank that rises and the first that falls; 0 or less for none.</summary>
    public int promoteRank, demoteRank;

    /// <exception cref="ArgumentException">The brackets leave a place out, or the same place would rise and fall.</exception>
    public OrvLeaderboardTierClient(uint tier, uint maxPlayers, int promoteRank, int demoteRank, DateTimeOffset start, DateTimeOffset end,
        OrvLeaderboardRank[]? ranks)
    {
        (this.tier, this.maxPlayers, this.promoteRank, this.demoteRank) = (tier, maxPlayers, promoteRank, demoteRank);
        (this.start, this.end, this.ranks) = (start, end, ranks);
        if (FindFlaw() is { } flaw)
            throw new ArgumentException(flaw);
    }

    public OrvLeaderboardRank? GetRankData(long rank) => Array.Find(ranks ?? [], bracket => bracket.Holds(rank));

    public OrvLeaderboardRank? GetTopRankData() => Enumerable.Reverse(ranks ?? []).MinBy(static bracket => bracket.topRank);

    string? FindFlaw()
    {
        if (promoteRank > 0 && promoteRank >= maxPlayers)
            return "Promote Rank must be < maxPlayers";
        if (demoteRank > 0 && promoteRank >= demoteRank)
            return $"Promote Rank {promoteRank} must be less (i.e. higher ranked) than demote Rank {demoteRank}";
        if (start > end)
            return $"[OrvLeaderboardTierClient] start ({start}) must be < end ({end})";
        if (ranks is not [var first, ..])
            return null;
        if (first.topRank != 1)
            return "OrvLeaderboardDefinition.Create topRank's first place is not 1: " + first.topRank;
        foreach (var (above, below) in ranks.Zip(ranks.Skip(1)))
            if (below.topRank != above.botRank + 1)
                return $"OrvLeaderboardDefinition.Create Ranks not consecutive: {above.botRank} vs {below.topRank}";
        return ranks[^1].botRank < maxPlayers ? $"OrvLeaderboardDefinition.Create ranks must cover all players: {ranks[^1].botRank} vs {maxPlayers}" : null;
    }
}

/// <summary>A bracket: a run of ranks with the same rewards, both ends included.</summary>
public sealed class OrvLeaderboardRank
{
    public int topRank;
    public int botRank;
    public LootData.Chest[]? rewards;

    public static OrvLeaderboardRank Create(int topRank, int botRank, LootData.Chest[]? rewards) => botRank < topRank
        ? throw new ArgumentException($"[OrvLeaderboardRank].Create top rank {topRank} should be less than botRank {botRank}")
        : new() { topRank = topRank, botRank = botRank, rewards = rewards };

    public bool Holds(long rank) => rank >= topRank && rank <= botRank;
}
