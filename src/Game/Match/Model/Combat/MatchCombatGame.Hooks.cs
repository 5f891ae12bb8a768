using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>What the host connects: the board, the view and the order of turns.</summary>
public sealed partial class MatchCombatGame
{
    public delegate int BoardConversion(IEnumerable<VecInt2> positions, TileElement element, TileType? tileType);

    public Action<GameEventTileAttack>? EventTileAttack;
    public Action<GameEventUnitKill>? EventUnitKill;
    public Action<GameEventUnitRevive>? EventUnitRevive;

    public Func<VecInt2>? GetBoardSize;
    public Func<VecInt2, MatchBoardTile>? GetBoardTileInfo;
    /// <summary>Answers the sync id that frames the change in the board view.</summary>
    public Func<IEnumerable<VecInt2>, int>? TriggerBoardTileElimination;
    public BoardConversion? ConvertBoardTiles;
    public Action<TileElement>? OverrideBoardElement;
    public Action? ResetBoardElement;

    public Func<int, int, int, int>? AttackDamageFormula;
    public Func<int, TileElement, TileElement, int>? ElementalDamageFormula;
    public Func<DamageTypes, bool>? IsDamageNormalized;
    public Func<DamageTypes, bool>? IsDamageRollHit;
    public Func<DamageTypes, bool>? IsDamageRollCrit;
    public Action<IDamageContext>? RollCrit;
    public Func<DamageTypes, bool>? IsDamageTypeAllowNewEvent;
    public Func<DamageTypes, bool>? IsDamageTypeMitigatable;
    public Func<DamageTypes, bool>? IsDamageTypeMitigatableByShield;
    public Func<DamageTypes, bool>? IsDamageTypeMitigatableByMinion;

    /// <summary>A fresh context with the next cast index. The order of these calls groups what the view plays.</summary>
    public Func<AbilityContext>? OnGetNewAbilityContext;
    public Action<int, IReadOnlyList<MatchBoardTile>>? OnGainExtraMove;
    public Action<GameEventGameEnd>? OnGameEnd;
    public Action? OnGameEndServer;
    public Action<TeamSide>? StartFirstTurnProcess;
    public Action<TeamSide>? StartChangeTurnProcess;
    public Func<VecInt2, bool>? SubmitActivateSpecialTileMove;
    public Func<VecInt2, VecInt2, bool>? SubmitSwapMove;
    /// <summary>
    /// Mixes the board when nobody could move on it, which skills can bring about. Device and validator connect it alike:
    /// it may draw from the board stream.
    /// </summary>
    public Func<bool>? EnsurePossibleMove;

    public Action? TutorialForceAIFullSpellCredit;
    public Action<GameEventGameEnd.Result?>? TutorialForceQuitGame;
    public Action? TutorialDisableAITileSwap;
    public Action<IReadOnlyList<TileElement>>? TutorialSetBoardLayout;

    void ConnectRules()
    {
        AttackDamageFormula = DamageFormulaDMRScaling;
        ElementalDamageFormula = DamageFormulaElemental;
        IsDamageNormalized = IsDamageTypeNormalized;
        IsDamageRollHit = IsDamageTypeRollHit;
        IsDamageRollCrit = IsDamageTypeRollCrit;
        RollCrit = RollCritical;
        IsDamageTypeAllowNewEvent = IsDamageTypeAllowNewEvents;
        IsDamageTypeMitigatable = IsDamageTypeCanMitigate;
        IsDamageTypeMitigatableByShield = IsDamageTypeCanMitigateByShield;
        IsDamageTypeMitigatableByMinion = IsDamageTypeCanMitigateByMinion;
    }
}
