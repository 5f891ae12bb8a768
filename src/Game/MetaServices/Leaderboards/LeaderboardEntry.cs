using System.Globalization;

namespace Orvane.Leaderboard;

/// <summary>One row of any board.</summary>
public abstract class LeaderboardEntry
{
    public abstract uint GetUid();
    public abstract string? GetStringId();
    public abstract string? GetName();
    public abstract string? GetGuildIconID();
    public abstract uint GetPoints();
}

/// <summary>A player's row.</summary>
public sealed class SoloLeaderboardEntry : LeaderboardEntry
{
    public uint uid;
    public string? id;
    public string? playerName;
    public bool isNameHighlighted;
    public string? guildName;
    public string? guildIconID;
    /// <summary>What the board ranks by: trophies, or an event's points.</summary>
    public uint mmr;
    public ushort rank;

    public override uint GetUid() => uid;
    public override string? GetStringId() => id;
    public override string? GetName() => playerName;
    public override string? GetGuildIconID() => guildIconID;
    public override uint GetPoints() => mmr;
    public string? GetGuildName() => guildName;
}

/// <summary>A guild's row. Its rank is its place in the list.</summary>
public sealed class GuildLeaderboardEntry : LeaderboardEntry
{
    const string CountPrefix = "PLY_";

    public uint uid;
    public string? id;
    public string? name;
    public string? iconID;
    /// <summary>As in "PLY_23".</summary>
    public string? numPlayers;
    public uint guildPoints;

    public override uint GetUid() => uid;
    public override string? GetStringId() => id;
    public override string? GetName() => name;
    public override string? GetGuildIconID() => iconID;
    public override uint GetPoints() => guildPoints;
    public int GetNumPlayers() => int.TryParse(numPlayers?.Replace(CountPrefix, ""), CultureInfo.InvariantCulture, out int count) ? count : 0;
}

/// <summary>The player's place on a board, without its rows.</summary>
public sealed class LeaderboardSummary
{
    public string? leaderboardType;
    public uint playerRank;
    public uint totalPlayers;
}
