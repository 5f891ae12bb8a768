using Orvane.Leaderboard;
using Orvane.Zarkona.LiveEvents;

namespace Orvane.Zarkona.Leaderboard;

/// <summary>The group in which the player is ranked for a season or an event, with its rows in order.</summary>
public sealed class DynamicLeaderboardInfo
{
    public dbLeaderboardGrp? dbLeaderboardGrp;
    public SoloLeaderboardEntry[]? leaderboardEntries;
    /// <summary>The rank before the battle whose result brought this record; below 1 when there was none.</summary>
    public short playerStartRank;
    public OrvLiveEventPointsReport? pointsReport;
    public bool isRewardsClaimed;

    public ushort GetMyRank() => GetMyEntry()?.rank ?? 0;
    public SoloLeaderboardEntry? GetMyEntry() => GetMyEntryIndex() is >= 0 and var index ? leaderboardEntries![index] : null;
    public int GetMyEntryIndex() => Array.FindIndex(leaderboardEntries ?? [], static entry => entry.uid == CurrentPlayer.uid);
    public uint GetSeasonId() => dbLeaderboardGrp?.seasonId ?? 0;
    public bool IsLiveEventsLeaderboard() => dbLeaderboardGrp?.IsLiveEvent() ?? false;
}

/// <summary>Which group a board is of.</summary>
public sealed class dbLeaderboardGrp
{
    public const string Seasons = "SEASONS", LiveEvents = "LiveEvents";

    public uint leaderboardId;
    public string? leaderboardType;
    public uint seasonId;
    /// <summary>Its league, from 0.</summary>
    public uint tier;
    public uint numPlayers;
    public DateTimeOffset updatedAt;
    public DateTimeOffset createdAt;

    public bool IsLiveEvent() => leaderboardType == LiveEvents;
}
