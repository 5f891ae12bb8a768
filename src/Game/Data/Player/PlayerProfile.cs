/*
 * Carries another player's standing and teams as plain fields, and answers the team queries of
 * ShownTeams from teamUnits. Each query first picks a team through GetTeam, then a place in it.
 * Missing teams and empty places are expected and give null or -1 instead of an exception.
 */
using Orvane.Mordrel.Leaderboard;

namespace Orvane.Zarkona;

/// <summary>What the server shows of another player: name, standing, guild and teams.</summary>
public sealed class PlayerProfile : ShownTeams
{
    public uint uid;
    public string? id;
    public string? playerName;
    /// <summary>The hero that stands for the player.</summary>
    public PlayerUnitData? avatar;
    public DateTimeOffset createdAt;
    public int teamLvl;
    public int unitCount;
    public LeaderboardLeague.LeagueType eventLeague;
    public int eventScore;
    public int eventRank;
    public int eventGroupSize;
    public short eventFloorNum = -1;
    public LeaderboardLeague.LeagueType lastEventLeague;
    public int lastEventScore;
    public int lastEventRank;
    public int lastEventGroupSize;
    public short lastEventFloorNum = -1;
    public LeaderboardLeague.LeagueType pvpLeague;
    public int pvpScore;
    public int pvpRank;
    public int pvpGroupSize;
    public LeaderboardLeague.LeagueType lastPvpLeague;
    public int lastPvpScore;
    public int lastPvpRank;
    public int lastPvpGroupSize;
    public uint gid;
    public string? guildName;
    public string? guildIconID;
    public ushort guildRank;
    public bool isInvitedToGuild;
    /// <summary>By team, then by place.</summary>
    public PlayerUnitData?[]?[]? teamUnits;

    /// <summary>
    /// A slot outside the team, even a negative one, gives null.
    /// </summary>
    public override PlayerUnitData? GetPlayerUnit(int slotIndex, int teamIndex) => GetTeam(teamIndex)?.ElementAtOrDefault(slotIndex);
    public override int GetPlayerUnitIndex(string id, int teamIndex) => Array.FindIndex(GetTeam(teamIndex) ?? [], unit => unit != null && unit.id == id);
    /// <summary>
    /// The limit comes from the shown player's teamLvl, not from that of the player at this device.
    /// </summary>
    public override int GetMaxTeamCost() => TeamLevelData.GetTeamLevelData()!.GetTeamCost(teamLvl);

    /// <summary>
    /// A negative index falls back to the first team, while one past the end gives null: with two
    /// teams, -1 reads team 0 and 2 reads none.
    /// </summary>
    PlayerUnitData?[]? GetTeam(int teamIndex) => teamUnits?.ElementAtOrDefault(Math.Max(0, teamIndex));
}
