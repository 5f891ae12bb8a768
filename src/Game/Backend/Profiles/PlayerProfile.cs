using Orvane.Zarkona;

namespace Orvane.Social;

/// <summary>What the server shows of another player, teams included, so that screens can draw them like one's own.</summary>
public sealed class PlayerProfile : ShownTeams
{
    public string? id;
    public uint uid;
    public string? playerName;
    public int teamLvl;
    public bool isNameHighlighted;

    /// <summary>By instance id, all their heroes.</summary>
    public Dictionary<string, PlayerUnitData>? playerUnits;

    public Teams? teams;

    public uint mmr;
    public uint prev_mmr;
    public uint highest_mmr;
    public uint season_highest_mmr;

    public string? guildId;
    public uint guildUid;
    public string? guildName;
    public string? guildIcon;
    public int guildRank;

    /// <summary>By the guild of whoever looks.</summary>
    public bool isInvitedToGuild;
    public bool isRequestToJoinGuild;

    public uint gamesWon;
    public uint enemiesKilled;
    public uint donations;

    public override string? GetPlayerUnitId(int slotIndex, int teamIndex) => GetTeam(teamIndex)?.ElementAtOrDefault(slotIndex);

    public override PlayerUnitData? GetPlayerUnit(int slotIndex, int teamIndex) =>
        GetPlayerUnitId(slotIndex, teamIndex) is { Length: > 0 } unit ? playerUnits?.GetValueOrDefault(unit) : null;

    public override int GetPlayerUnitIndex(string id, int teamIndex) => id != null && GetTeam(teamIndex) is { } team ? Array.IndexOf(team, id) : -1;
    public override int GetMaxTeamCost() => TeamLevelData.GetTeamLevelData()!.GetTeamCost(teamLvl);

    string?[]? GetTeam(int teamIndex) => teams?.teams?.ElementAtOrDefault(Math.Max(0, teamIndex));
}
