using Orvane.Zarkona;

namespace Orvane.Mordrel.Leaderboard;

public enum LeaderboardType
{
    Player = 0,
    Guild = 1,
}

public delegate void LeaderboardUpdatedDelegate();

/// <summary>A service that has boards to show.</summary>
public interface ILeaderboardManager
{
    bool IsLeaderboardReady();
    string? GetLeaderboardSeasonId();
    ILeaderboardData? GetLeaderboardData(LeaderboardType type);
    void RegisterLeaderboardUpdatedCallback(LeaderboardUpdatedDelegate callback);
    void UnregisterLeaderboardUpdatedCallback(LeaderboardUpdatedDelegate callback);
    /// <summary>Places won since <see cref="SaveRank"/>.</summary>
    int GetRankChange();
    void SaveRank();
}

/// <summary>One board. A bracket is a run of ranks with the same reward.</summary>
public interface ILeaderboardData
{
    int GetBracketCount();
    int GetEntryCount();
    ILeaderboardEntry? GetMyEntry();
    LeaderboardLeague.LeagueType GetLeague();
    LootData.Chest[]? GetBracketRewards(int bracketIndex);
    IReadOnlyList<ILeaderboardEntry>? GetSortedCompetitors();
    ILeaderboardEntry? GetEntryByIndex(int index);
    LeaderboardType GetLeaderboardType();
    bool IsHaveFloorNum();
    int GetEntryBracketIndex(ILeaderboardEntry entry);
    int GetRankBracketIndex(int rank);
}

/// <summary>One row of a board.</summary>
public interface ILeaderboardEntry
{
    int GetRank();
    bool IsMyEntry();
    bool IsInSpecialBracket();
    uint GetEntryId();
    string? GetEntryName();
    OrvAssetSprite? GetScoreSprite();
    int GetScore();
    void OverwriteScore(int score);
}

/// <summary>The row of a player, who shows a team.</summary>
public interface ILeaderboardPlayerEntry : ILeaderboardEntry
{
    int GetTeamLevel();
    PlayerUnitData?[]? GetUnits();
    PlayerUnitData? GetLeaderUnit();
}
