/*
 * Carries a player's figures as plain public fields, without logic or checks, for other code to
 * fill and read.
 */
namespace Orvane.Zarkona;

/// <summary>The figures that a player's profile shows to everybody.</summary>
public sealed class PlayerProfileZarkona
{
    public string? playerName;
    public string? playerId;
    public uint playerUid;
    public int playerLevel;
    public string? guildId;
    public uint guildUid;
    public string? guildName;
    /// <summary>
    /// The array and any slot in it may be null.
    /// </summary>
    public PlayerUnitData?[]? curTeam;
    public int totalCardsFound;
    public int wins;
    public int enemiesKilled;
    public int totalDonations;
    public int mmr;
    public int seasonHighestMMR;
    public int prevSeasonMMR;
    public int highestMMR;
}
