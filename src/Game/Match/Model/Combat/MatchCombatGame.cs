#pragma warning disable CS0649 // until the bodies below are written
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// The rules of one match between two teams: whose turn it is, which moves are allowed, what they do and when it is over.
/// It needs no display; a host connects its hooks to a board and, if somebody watches, to a view.
/// </summary>
public sealed partial class MatchCombatGame : ICombatOptionsProvider
{
    public enum TeamSide
    {
        /// <summary>The opponent.</summary>
        TopSide = 0,
        /// <summary>The local player, who moves first.</summary>
        BottomSide = 1,
    }

    readonly ITeamFactory teamFactory;
    Team? topSideTeam;
    Team? bottomSideTeam;
    uint buffUUID = 1;

    public MatchCombatGame() => teamFactory = new TeamFactory(this);

    public Team TopSideTeam => topSideTeam!;
    public Team BottomSideTeam => bottomSideTeam!;
    public CombatOptions CombatOptions { get; } = CombatOptions.DefaultOptions;
    public RandomUtil.Generator RandomGenerator { get; private set; } = null!;
    public TeamSide currentBoardTurn { get; private set; }
    public int playerMovesRemaining { get; private set; } = 1;
    /// <summary>Set while the current board move will use up a move.</summary>
    public bool isConsumeMove { get; private set; } = true;
    /// <summary>Match groups resolved since the current move began.</summary>
    public int comboCount { get; private set; }
    public bool isGameOver { get; private set; }
    public GameEventGameEnd.Result gameEndResult { get; private set; }
    /// <summary>1 after set-up, one more at each start of a turn.</summary>
    public int turnNum { get; private set; }
    public int roundTurnNum => turnNum / 2;
    /// <summary>While set, the match cannot end.</summary>
    public bool isVideoCaptureMode;

    public CombatOptions GetCombatOptions() => CombatOptions;

    public void Initialize(RandomUtil.Generator gameStream, bool isBottomAI, bool isTopAI,
        IReadOnlyList<PlayerUnitData?> bottomUnits, IReadOnlyList<PlayerUnitData?> topUnits,
        int topMmr, bool isTopMmrOn, int bottomMmr = -1, bool isBottomMmrOn = false) => throw new NotImplementedException();

    public void Start() => throw new NotImplementedException();
    public bool IsGameOver() => isGameOver;
    public void SetCurrentBoardTurn(TeamSide side) => throw new NotImplementedException();
    public TeamSide GetCurrentBoardTurn() => currentBoardTurn;
    public bool IsPlayerHasMovesLeft() => playerMovesRemaining > 0;

    public void AddInitialBuffs(IReadOnlyList<IBuffData>? bottomBuffs, IReadOnlyList<IBuffData>? topBuffs, IReadOnlyList<IBuffData>? gameBuffs) =>
        throw new NotImplementedException();
    public void CastPassivesOnGameStart() => throw new NotImplementedException();
    public void StartTurn() => throw new NotImplementedException();
    public void EndTurn() => throw new NotImplementedException();

    public bool OnPlayerSubmitSwapTile(TeamSide side, VecInt2 from, VecInt2 to) => throw new NotImplementedException();
    public bool OnPlayerSubmitActivateTile(TeamSide side, VecInt2 position) => throw new NotImplementedException();
    public bool OnPlayerSubmitUseSkill(TeamSide side, int casterId, int targetId, int originalTargetId) => throw new NotImplementedException();
    public void HandleEndOfPlayerMove() => throw new NotImplementedException();

    public void ResolveUnitKills(int abilityCastIndex) => throw new NotImplementedException();
    public void ResolveUnitRevives(int abilityCastIndex) => throw new NotImplementedException();
    public void ResolveUnitKillOnAbilityEnd(int abilityCastIndex) => ResolveUnitKills(abilityCastIndex);
    public void ResolveUnitRevivedOnAbilityEnd(int abilityCastIndex) => ResolveUnitRevives(abilityCastIndex);
    public void HandleGameEnd(bool isTopEliminated, bool isBottomEliminated) => throw new NotImplementedException();

    public Team GetTeam(TeamSide side) => side == TeamSide.BottomSide ? BottomSideTeam : TopSideTeam;
    public Team GetOtherTeam(TeamSide side) => side == TeamSide.BottomSide ? TopSideTeam : BottomSideTeam;
    public Unit? GetUnitByCombatId(int combatId) => throw new NotImplementedException();
    public Team? GetTeamByUnitCombatId(int combatId) => throw new NotImplementedException();
    public int GetManaSpeedAttacked() => CombatOptions.manaSpeedAttacked;
    public int GetManaStartOfTurn() => CombatOptions.manaSpeedStartOfTurn;
    public int GetManaEndOfTurn() => CombatOptions.manaSpeedEndOfTurn;
    public uint AssignBuffUUID() => buffUUID++;
    public Buff? GetBuff(uint uuid) => throw new NotImplementedException();

    public void StatsTrack(GameStatsType statType, Unit? originator) => throw new NotImplementedException();
    public GameStatsTracker GetFinalStatsTracker() => throw new NotImplementedException();

    public void OnFocusTarget(TeamSide side, Unit target) => throw new NotImplementedException();
    public void OnUnfocusTarget(TeamSide side) => throw new NotImplementedException();
    public void OnSelectTargetFailed(TeamSide selectorSide, Unit target, string reason) => throw new NotImplementedException();
}
