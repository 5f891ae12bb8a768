namespace Orvane.Zarkona;

/// <summary>Why a battle was not entered.</summary>
public enum DungeonEnterError
{
    None = 0,
    DungeonOnCooldown = 1,
    InsufficientCost = 2,
    NoRecommendedHeroes = 3,
    /// <summary>The server would not have it, or was not reached.</summary>
    DungeonRestrictionFailed = 4,
    LevelTooLow = 5,
    NoRequiredElements = 6,
    InvalidFactions = 7,
    InvalidElements = 8,
    InvalidStars = 9,
    /// <summary>The server's answer makes no battle.</summary>
    DungeonDeserialization = 10,
    BossIsDead = 11,
    RaidAttackersFull = 12,
    DuplicateHeroes = 13,
}

/// <summary>The team with which a battle is about to be entered.</summary>
public sealed class MetaDungeonEnterContext
{
    public int teamIndex;
    public List<string?>? teamUnitIds;

    /// <summary>Looked up once; none, and looked up again, as long as the team is empty.</summary>
    public List<string?>? GetTeamUnitIds() => teamUnitIds ??=
        BattleUnitsManager.instance.GetAllUnitIds(teamIndex, false, BattleUnitsManager.DEFAULT_MAX_UNIT_COUNT) is { Count: > 0 } ids ? ids : null;
}
