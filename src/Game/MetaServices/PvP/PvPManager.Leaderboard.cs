/*
 * Answers for the arena where any leaderboard can be asked, with one object as both manager and
 * data: GetLeaderboardData hands back this same manager for the player type and null for others.
 * Readiness and season id both rest on m_curSeasonData, which stays null until a server list with
 * a season has been taken. Ranks, counts and brackets are fixed answers.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.Mordrel.Leaderboard;

namespace Orvane.Zarkona.PvP;

/// <summary>The arena as a leaderboard. It has a season but no entries: the boards that players see have a service of their own.</summary>
public sealed partial class PvPManager : ILeaderboardManager, ILeaderboardData
{
    /// <summary>The rank that a player last saw.</summary>
    public sealed class RankSaveData
    {
        public uint pid;
        public string? sid;
        public int rank;
    }

    public const string PlayerPrefs_Key_Rank = "PvPLeaderboard_Rank";

    public PvPLeaderboardEntryEx[]? m_leaderboardEntries;
    public LeaderboardLeague.LeagueType league = LeaderboardLeague.LeagueType.Bronze;
    public LeaderboardUpdatedDelegate? onLeaderboardUpdated;

    public bool IsLeaderboardReady() => IsLoaded();
    /// <summary>
    /// Null until a season is loaded; the invariant culture keeps the text independent of the
    /// device's language.
    /// </summary>
    public string? GetLeaderboardSeasonId() => m_curSeasonData?.seasonId.ToString(CultureInfo.InvariantCulture);
    public ILeaderboardData? GetLeaderboardData(LeaderboardType type) => type == LeaderboardType.Player ? this : null;
    public void RegisterLeaderboardUpdatedCallback(LeaderboardUpdatedDelegate callback) => onLeaderboardUpdated += callback;
    public void UnregisterLeaderboardUpdatedCallback(LeaderboardUpdatedDelegate callback) => onLeaderboardUpdated -= callback;
    public int GetRankChange() => 0;
    /// <summary>
    /// Stores nothing: it deletes the value under the key, and GetRankChange answers 0 without
    /// reading it.
    /// </summary>
    public void SaveRank() => Preferences.Shared.Delete(PlayerPrefs_Key_Rank);

    public int GetBracketCount() => 0;
    public int GetEntryCount() => 0;
    public ILeaderboardEntry? GetMyEntry() => null;
    public LeaderboardLeague.LeagueType GetLeague() => league;
    public LootData.Chest[]? GetBracketRewards(int bracketIndex) => null;
    public IReadOnlyList<ILeaderboardEntry>? GetSortedCompetitors() => m_leaderboardEntries;
    /// <summary>
    /// Null without an array, and also for an index below 0 or past the end.
    /// </summary>
    public ILeaderboardEntry? GetEntryByIndex(int index) => m_leaderboardEntries?.ElementAtOrDefault(index);
    public LeaderboardType GetLeaderboardType() => LeaderboardType.Player;
    public bool IsHaveFloorNum() => false;
    public int GetEntryBracketIndex(ILeaderboardEntry entry) => -1;
    public int GetRankBracketIndex(int rank) => -1;
}
