using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>A battle as it is recorded: everything that it takes to play it again, and how it is said to have ended.</summary>
public sealed class ValidatorRequest
{
    public int boardSeed;
    public int gameSeed;
    /// <summary>Seeds the one stream that all computer players of the battle share.</summary>
    public int aiSeed;
    public uint botTeamMmr;
    public uint topTeamMmr;
    public int botTeamMatchAcc;
    public int topTeamMatchAcc;
    public bool botTeamIsAI;
    public bool topTeamIsAI;
    /// <summary>The player's side, which moves first.</summary>
    public List<PlayerUnitData?>? botTeam;
    public List<PlayerUnitData?>? topTeam;
    public List<PlayerAction?>? actions;
    /// <summary>Buffs of the bottom side from the start.</summary>
    public List<PersistBuffData>? playerBuffs;
    /// <summary>Buffs of the top side from the start.</summary>
    public List<PersistBuffData>? enemyBuffs;
    /// <summary>Buffs of the whole battle from the start.</summary>
    public List<PersistBuffData>? gameBuffs;
    public GameEventGameEnd.Result result;
}

public sealed class ValidatorResponse
{
    public bool success;
    public GameStatsTracker? gameStatsTracker;
}
