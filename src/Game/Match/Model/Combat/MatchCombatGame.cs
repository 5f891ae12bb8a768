using Orvane.Util;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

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
    readonly List<Unit> changedUnits = [];
    uint buffUUID = 1;

    public MatchCombatGame() => teamFactory = new TeamFactory(this);

    public Team TopSideTeam { get; private set; } = null!;
    public Team BottomSideTeam { get; private set; } = null!;
    public CombatOptions CombatOptions { get; } = CombatOptions.DefaultOptions;
    /// <summary>The stream of every roll that fights and abilities make.</summary>
    public RandomUtil.Generator RandomGenerator { get; private set; } = null!;
    public bool isGameOver { get; private set; }
    public GameEventGameEnd.Result gameEndResult { get; private set; }
    /// <summary>While set, the match cannot end.</summary>
    public bool isVideoCaptureMode;

    public CombatOptions GetCombatOptions() => CombatOptions;

    /// <summary>Builds both teams. A rating that is switched on strengthens the top team, which a computer leads.</summary>
    public void Initialize(RandomUtil.Generator gameStream, bool isBottomAI, bool isTopAI,
        IReadOnlyList<PlayerUnitData?> bottomUnits, IReadOnlyList<PlayerUnitData?> topUnits,
        int topMmr, bool isTopMmrOn, int bottomMmr = -1, bool isBottomMmrOn = false)
    {
        turnNum = 1;
        gameStatsTracker.Reset();
        RandomGenerator = gameStream;
        ConnectRules();
        teamFactory.ResetId();
        BottomSideTeam = teamFactory.Create((TeamSide.BottomSide, bottomUnits, isBottomAI));
        TopSideTeam = teamFactory.Create((TeamSide.TopSide, topUnits, isTopAI));
        combatTileData.Clear();

        var context = NewContext();
        var buffs = new CombatEffectParallel();
        if (isTopMmrOn)
        {
            var description = new BuffData(typeof(BuffMMRSystemStatsUp), "mmr", topMmr);
            uint uuid = 0;
            foreach (var unit in TopSideTeam.GetHeroes(false))
                buffs.Add(Fx.Buff.Add(context, ref uuid, description, unit, null));
        }
        // Also takes the placeholders of both teams off the board.
        context.RunCombatEffect(null, buffs);
    }

    public Team GetTeam(TeamSide side) => side == TeamSide.BottomSide ? BottomSideTeam : TopSideTeam;

    public Team GetOtherTeam(TeamSide side) => side == TeamSide.BottomSide ? TopSideTeam : BottomSideTeam;

    public Unit? GetUnitByCombatId(int combatId) => (TopSideTeam.FindUnit(combatId) ?? BottomSideTeam.FindUnit(combatId))?.unit;

    public Team? GetTeamByUnitCombatId(int combatId) =>
        TopSideTeam.FindUnitIndex(combatId) >= 0 ? TopSideTeam : BottomSideTeam.FindUnitIndex(combatId) >= 0 ? BottomSideTeam : null;

    public int GetManaSpeedAttacked() => CombatOptions.manaSpeedAttacked;

    public int GetManaStartOfTurn() => CombatOptions.manaSpeedStartOfTurn;

    public int GetManaEndOfTurn() => CombatOptions.manaSpeedEndOfTurn;

    public uint AssignBuffUUID() => buffUUID++;

    public Buff? GetBuff(uint uuid) => FindBuff(TopSideTeam, uuid) ?? FindBuff(BottomSideTeam, uuid);

    /// <summary>Takes the newly dead off the board. A side without a living hero ends the match.</summary>
    public void ResolveUnitKills(int abilityCastIndex)
    {
        changedUnits.Clear();
        TopSideTeam.RemoveDeadUnitsFromBoard(changedUnits);
        BottomSideTeam.RemoveDeadUnitsFromBoard(changedUnits);
        if (changedUnits.Count > 0)
            EventUnitKill?.Invoke(new GameEventUnitKill(abilityCastIndex, [.. changedUnits]));

        bool isTopEliminated = !TopSideTeam.IsAnyUnitAlive(), isBottomEliminated = !BottomSideTeam.IsAnyUnitAlive();
        if (isTopEliminated || isBottomEliminated)
            HandleGameEnd(isTopEliminated, isBottomEliminated);
    }

    /// <summary>Puts those back on the board that live again.</summary>
    public void ResolveUnitRevives(int abilityCastIndex)
    {
        changedUnits.Clear();
        TopSideTeam.ReviveDeadUnits(changedUnits);
        BottomSideTeam.ReviveDeadUnits(changedUnits);
        if (changedUnits.Count > 0)
            EventUnitRevive?.Invoke(new GameEventUnitRevive(abilityCastIndex, [.. changedUnits]));
    }

    public void ResolveUnitKillOnAbilityEnd(int abilityCastIndex) => ResolveUnitKills(abilityCastIndex);

    public void ResolveUnitRevivedOnAbilityEnd(int abilityCastIndex) => ResolveUnitRevives(abilityCastIndex);

    public bool IsGameOver() => isGameOver;

    public void HandleGameEnd(bool isTopEliminated, bool isBottomEliminated)
    {
        if (isVideoCaptureMode || isGameOver)
            return;
        isGameOver = true;
        gameEndResult = isTopEliminated == isBottomEliminated ? GameEventGameEnd.Result.Tie
            : isTopEliminated ? GameEventGameEnd.Result.BottomSideWin : GameEventGameEnd.Result.TopSideWin;
        OnGameEnd?.Invoke(new GameEventGameEnd
        {
            result = gameEndResult,
            playerKills = TopSideTeam.GetDeadUnitsCount(),
            enemyKills = BottomSideTeam.GetDeadUnitsCount(),
        });
    }

    AbilityContext NewContext() => OnGetNewAbilityContext!();

    static Buff? FindBuff(Team team, uint uuid)
    {
        foreach (var unit in team.GetHeroes(false))
        {
            if (unit.buffManager.GetBuff(uuid) is { } buff)
                return buff;
        }
        return null;
    }
}
