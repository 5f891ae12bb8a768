/*
 * Holds the data of a ranked group and its players' entries, and adapts an entry with a rank to
 * the rows that leaderboard screens show. The getters read through jsonData, which may be null,
 * and then give 0 or null instead of failing.
 */
using Orvane.Mordrel.Leaderboard;

namespace Orvane.Zarkona.PvP;

/// <summary>Players who are ranked against each other for one season.</summary>
public sealed class PvPLeaderboardGrp
{
    public uint id;
    public uint seasonId;
    public int numPlayers;
    public PvPLeaderboardGrpJSONData? jsonData;
}

public sealed class PvPLeaderboardGrpJSONData
{
    public int version;
}

/// <summary>One player's score in such a group.</summary>
public class PvPLeaderboardEntry
{
    public uint playerId;
    public uint groupId;
    public int score;
    public PvPLeaderboardEntryJSONData? jsonData;
}

public sealed class PvPLeaderboardEntryJSONData
{
    public int version;
    public string? playerName;
    public short teamLvl;
    public List<PvPUnitDesc?>? listUnitDesc;
    public int isClaimed;
}

/// <summary>The same with its rank, as a row that screens can show.</summary>
public sealed class PvPLeaderboardEntryEx : PvPLeaderboardEntry, ILeaderboardPlayerEntry
{
    public int rank;

    public int GetTeamLevel() => jsonData?.teamLvl ?? 0;
    /// <summary>
    /// Builds a new array on each call. Empty slots stay in it as null, so positions match
    /// listUnitDesc.
    /// </summary>
    public PlayerUnitData?[]? GetUnits() => jsonData?.listUnitDesc?.Select(unit => unit?.GetPlayerUnitData()).ToArray();
    /// <summary>
    /// The first slot is the leader; null if that slot is empty or there are no units.
    /// </summary>
    public PlayerUnitData? GetLeaderUnit() => GetUnits()?.FirstOrDefault();
    public int GetRank() => rank;
    /// <summary>
    /// False while no player is loaded, since a null uid equals no id.
    /// </summary>
    public bool IsMyEntry() => playerId == CurrentPlayer.data?.uid;
    public bool IsInSpecialBracket() => false;
    public uint GetEntryId() => playerId;
    public string? GetEntryName() => jsonData?.playerName;
    public OrvAssetSprite? GetScoreSprite() => Mordrel.SpriteDatabase.GetAsset(Mordrel.SpriteDatabase.PATH_RESOURCES, "PVP_SCORE");
    public int GetScore() => score;
    /// <summary>
    /// Changes this object's score alone; rank stays as it was.
    /// </summary>
    public void OverwriteScore(int score) => this.score = score;
}
