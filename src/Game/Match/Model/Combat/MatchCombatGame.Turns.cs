using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// The order of turns. A host answers <see cref="StartFirstTurnProcess"/> with the side's turn, initial buffs, passives,
/// gravity and <see cref="StartTurn"/>; later it ends the old turn first and stops there when the match is over.
/// </summary>
public sealed partial class MatchCombatGame
{
    public TeamSide currentBoardTurn { get; private set; }
    public int playerMovesRemaining { get; private set; } = 1;
    /// <summary>1 after set-up, one more at each start of a turn.</summary>
    public int turnNum { get; private set; }
    /// <summary>Both sides' n-th turns make the n-th round.</summary>
    public int roundTurnNum => turnNum / 2;

    public void Start()
    {
        isGameOver = false;
        StartFirstTurnProcess!(TeamSide.BottomSide);
    }

    public void SetCurrentBoardTurn(TeamSide side)
    {
        currentBoardTurn = side;
        playerMovesRemaining = 1;
    }

    public TeamSide GetCurrentBoardTurn() => currentBoardTurn;

    public bool IsPlayerHasMovesLeft() => playerMovesRemaining > 0;

    /// <summary>Gives each living hero of a side that side's buffs, and the first of the bottom side those of the whole match.</summary>
    public void AddInitialBuffs(IReadOnlyList<IBuffData>? bottomBuffs, IReadOnlyList<IBuffData>? topBuffs, IReadOnlyList<IBuffData>? gameBuffs)
    {
        var context = NewContext();
        var effects = new CombatEffectSequence();
        if (bottomBuffs != null)
        {
            foreach (var unit in BottomSideTeam.GetHeroes(true))
                AddBuffs(unit, bottomBuffs);
        }
        if (topBuffs != null)
        {
            foreach (var unit in TopSideTeam.GetHeroes(true))
                AddBuffs(unit, topBuffs);
        }
        if (gameBuffs is { Count: > 0 })
            AddBuffs(BottomSideTeam.GetHeroes(true)[0], gameBuffs);
        context.RunCombatEffect(null, effects);

        void AddBuffs(Unit unit, IReadOnlyList<IBuffData> buffs)
        {
            foreach (var buff in buffs)
            {
                buff.CreateBuff(out var added, context, unit, unit);
                effects.Add(added);
            }
        }
    }

    public void CastPassivesOnGameStart()
    {
        var context = NewContext();
        foreach (var unit in BottomSideTeam.GetHeroes(true))
            unit.CastPassive(BottomSideTeam, TopSideTeam, context);
        foreach (var unit in TopSideTeam.GetHeroes(true))
            unit.CastPassive(TopSideTeam, BottomSideTeam, context);
    }

    public void StartTurn()
    {
        var context = NewContext();
        var team = GetTeam(currentBoardTurn);
        var reactions = CombatEffectParallel.For(context);
        foreach (var unit in team.GetHeroes(true))
            reactions.Add(unit.buffManager.OnStartTurn(context));
        context.RunCombatEffect(null, reactions);
        GiveTurnMana(context, team, CombatOptions.manaSpeedStartOfTurn);
        turnNum++;
        EnsurePossibleMove?.Invoke();
    }

    public void EndTurn()
    {
        var context = NewContext();
        var team = GetTeam(currentBoardTurn);
        var reactions = CombatEffectParallel.For(context);
        foreach (var unit in team.GetHeroes(true))
            reactions.Add(unit.buffManager.OnEndTurn(context));
        context.RunCombatEffect(null, reactions);
        GiveTurnMana(context, team, CombatOptions.manaSpeedEndOfTurn);
    }

    /// <summary>Passes the turn on when the side has no move left.</summary>
    public void HandleEndOfPlayerMove()
    {
        if (!isGameOver && playerMovesRemaining <= 0)
            StartChangeTurnProcess!(OtherSide(currentBoardTurn));
    }

    static TeamSide OtherSide(TeamSide side) => side == TeamSide.BottomSide ? TeamSide.TopSide : TeamSide.BottomSide;

    static void GiveTurnMana(AbilityContext context, Team team, int mana)
    {
        if (mana <= 0)
            return;
        var gains = CombatEffectParallel.For(context);
        foreach (var unit in team.GetHeroes(true))
            gains.Add(Fx.ModifyMana(unit, mana, ManaModReason.TurnRegen));
        context.RunCombatEffect(null, gains);
    }
}
