namespace Orvane.Zarkona.PvP;

/// <summary>How a battle against another player ended.</summary>
public sealed class PvPResult
{
    public bool isVictory;
    public int attackerMMRDelta;
    public int defenderMMRDelta;
    public int attackerUnitsLost;
    public int defenderUnitsLost;
}

/// <summary>What the server counts about a player's battles against others.</summary>
public sealed class PvPPlayerDataObject
{
    public int version;
    /// <summary>Attacks made under a shield, which shorten it more and more.</summary>
    public int shieldAtkTimes;
    public string? seasonId;
    public bool isLastAtkWin = true;
    public int numWins;
    public int numLoss;
    /// <summary>The trophies at the last promotion that the player was shown.</summary>
    public int lastPromoteMMR;
    public int lastPromoteMMRSeason;
    /// <summary>Stands in while the player has no trophies yet.</summary>
    public int tutorialMMR;
}

/// <summary>The heroes of a defence, by their instance ids.</summary>
public sealed class PvPDefenders
{
    public List<string?>? ids;
}

/// <summary>What the entry into a battle needs of the search before it.</summary>
public sealed class PvPEnterDungeonContext
{
    public string? dungeonAccessToken { get; set; }
}
