/*
 * Listens to the board and game views and passes moves on through the Submit delegates. Setting
 * GameManager connects a lone player for good, while a versus player is connected from
 * SetTurnStart to SetTurnEnd. Handlers check turn, lesson and board state, and some wait in a task
 * until the view has caught up, then check again. The held tile and the current target outlive a
 * turn, so both can be chosen while the opponent plays.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona.View;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// The player at the screen: turns what fingers do to tiles and heroes into moves, as far as the turn and a lesson allow,
/// and keeps the enemy that skills are aimed at.
/// </summary>
public sealed partial class LocalHumanPlayer(bool isVersus) : IPlayer
{
    const int NoTarget = -1;

    MatchCombatGameManager manager = null!;
    /// <summary>
    /// Changed through Focus and Unfocus, which also tell the view and the game. NoTarget is passed
    /// on as it is when a skill is cast without aim.
    /// </summary>
    int currentTargetId = NoTarget;
    bool isMyTurn, isPickedUpTile;
    /// <summary>
    /// Has a meaning just while isPickedUpTile is true; the old position stays behind after the
    /// tile is put down.
    /// </summary>
    VecInt2 pickedUpTile;
    FrameTask? pickUp;

    /// <summary>It shares the screen with another, and listens during its own turn only.</summary>
    public bool IsVersus { get; set; } = isVersus;

    /// <summary>Whether a second tap on the target drops it.</summary>
    public bool IsCanUnfocusTarget { get; set; } = true;

    public IMatchCombatGameManager GameManager
    {
        get => manager;
        set
        {
            // Takes no other implementation: the cast throws. The manager's boardView and gameView
            // must already be set, because GainControl subscribes to them at once.
            manager = (MatchCombatGameManager)value;
            if (!IsVersus)
                GainControl();
        }
    }

    public TeamSide PlayerSide { get; set; }
    public PlayerInputActivateTile? SubmitActivateTile { get; set; }
    public PlayerInputSwapTiles? SubmitSwapTiles { get; set; }
    public PlayerInputUseSkill? SubmitUseSkill { get; set; }
    public PlayerInputPickUpTile? SubmitAboutToPickUpTile { get; set; }
    public PlayerInputPickUpTile? SubmitPickUpTile { get; set; }
    public PlayerInputPutDownTile? SubmitPutDownTile { get; set; }

    MatchBoardView BoardView => manager.boardView;
    MatchCombatGameView GameView => manager.gameView;
    /// <summary>
    /// Looked up from PlayerSide at every use, so the side must be set before the first turn.
    /// </summary>
    Team Enemies => manager.Game.GetOtherTeam(PlayerSide);

    public bool IsMyTurn() => isMyTurn;

    /// <summary>
    /// False while combat is being shown or the board is still changing.
    /// </summary>
    public bool CanSubmitMoves() => !manager.IsPlayingCombatView() && !manager.IsResolvingBoardChange();

    public void OnUnitTargetabilityChanged(TeamSide teamSide)
    {
        if (teamSide != PlayerSide)
            CheckPrimaryTarget();
    }

    public void SetTurnStart()
    {
        // Must come first: ShowSwapHintAfter starts no task while this is false.
        isMyTurn = true;
        if (IsVersus)
            GainControl();
        CheckPrimaryTarget();
        StartSwapHint();
        // A tile taken before the turn was not reported then, so it is reported now.
        if (isPickedUpTile)
            SubmitPickUpTile?.Invoke(pickedUpTile);
    }

    public void SetTurnEnd()
    {
        // Dropped before anything else, so tasks that still wait find the turn over and submit
        // nothing.
        isMyTurn = IsTutorialForcedSwap = IsTutorialForcedAbility = IsTutorialForceSelectTarget = false;
        EndSwapHint();
        if (IsVersus)
            LoseControl();
        // Reports the tile as put down but keeps it marked as held. If the finger stays on it, the
        // next SetTurnStart picks it up again.
        if (isPickedUpTile)
            SubmitPutDownTile?.Invoke(pickedUpTile);
    }

    public void OnDestroy() => LoseControl();

    public void GainControl()
    {
        // Makes a repeated call harmless: removing a handler that is not there does nothing, so
        // each handler is attached once and no move is submitted twice.
        LoseControl();
        BoardView.EventRequestActivateTile += OnActivateTile;
        BoardView.EventRequestSwapTile += OnSwapTiles;
        BoardView.EventRequestPickUpTile += OnPickUpTile;
        BoardView.EventRequestPutDownTile += OnPutDownTile;
        GameView.EventUnitClicked += OnClickUnit;
        GameView.EventUnitDeathAndRevive += OnUnitDeathAndRevive;
    }

    public void LoseControl()
    {
        BoardView.EventRequestActivateTile -= OnActivateTile;
        BoardView.EventRequestSwapTile -= OnSwapTiles;
        BoardView.EventRequestPickUpTile -= OnPickUpTile;
        BoardView.EventRequestPutDownTile -= OnPutDownTile;
        GameView.EventUnitClicked -= OnClickUnit;
        GameView.EventUnitDeathAndRevive -= OnUnitDeathAndRevive;
    }

    /// <summary>Also before the turn, and while a skill still changes the board: who is quick holds the tile when it can be moved.</summary>
    void OnPickUpTile(VecInt2 position)
    {
        if (IsBoardLocked)
            return;
        // A second finger takes over from the first.
        if (isPickedUpTile)
            OnPutDownTile();
        (isPickedUpTile, pickedUpTile) = (true, position);
        // Outside the turn the tile is just remembered; SetTurnStart submits it later.
        if (!isMyTurn)
            return;
        EndSwapHint();
        pickUp = manager.StartTask(PickUpWhenBoardIsInSight());
    }

    IEnumerator PickUpWhenBoardIsInSight()
    {
        while (BoardView.IsBehind)
            yield return null;
        // The turn may have ended during the wait.
        if (isMyTurn)
            SubmitPickUpTile?.Invoke(pickedUpTile);
    }

    void OnPutDownTile()
    {
        // Stops a pick-up that still waits for the board, or a tile already let go would be
        // reported as taken.
        pickUp?.Stop();
        isPickedUpTile = false;
        if (!isMyTurn)
            return;
        RestartSwapHint();
        SubmitPutDownTile?.Invoke(pickedUpTile);
    }

    void OnSwapTiles(VecInt2 direction)
    {
        // The direction is an offset from the held tile: (2, 3) with (1, 0) goes to (3, 3).
        var (from, to) = (pickedUpTile, pickedUpTile + direction);
        if (!isMyTurn || !isPickedUpTile || IsBoardLocked || !IsAllowedByTutorial(from, to))
            return;
        RestartSwapHint();
        // The rules would move other tiles than those in sight.
        if (BoardView.IsBehind)
        {
            BoardView.ShakeOff(from, direction);
            return;
        }
        // An invalid swap is shown to the player but not submitted, so it costs no move.
        if (!manager.Board.IsValidSwapMove(from, to))
        {
            BoardView.NotifyInvalidMove(from, to);
            return;
        }
        // The lesson's swap is fulfilled. Cleared before the submit, so that what the submit sets
        // off finds the flag down.
        IsTutorialForcedSwap = false;
        SubmitSwapTiles?.Invoke(from, to);
    }

    void OnActivateTile(VecInt2 position)
    {
        if (!isMyTurn || IsBoardLocked || BoardView.IsBehind)
            return;
        RestartSwapHint();
        if (manager.Board.IsValidActivateMove(position))
            SubmitActivateTile?.Invoke(position);
    }

    void OnClickUnit(TeamSide teamSide, int unitId)
    {
        bool isOwn = teamSide == PlayerSide;
        // The && binds first: an own hero needs the turn and the lesson's leave, while an enemy
        // may be tapped at any time until the game is over.
        if (manager.Game.IsGameOver() || isOwn && !(isMyTurn && IsAllowedByTutorial(unitId)))
            return;
        // An unknown id or a dead unit is passed over, and so is an empty place, as a marker
        // counts as dead.
        if (manager.Game.GetTeam(teamSide).FindUnit(unitId)?.unit is { } unit && !unit.IsDead())
        {
            if (!isOwn)
                Aim(unit);
            else if (unit.IsSkillReady())
                manager.StartTask(CastWhenBoardIsCalm(unit));
        }
        RestartSwapHint();
    }

    /// <summary>No tap is lost while the last skill still changes the board: one skill follows the other.</summary>
    IEnumerator CastWhenBoardIsCalm(Unit caster)
    {
        while (manager.IsResolvingBoardChange())
            yield return null;
        // Everything is tested again, since the wait may have outlasted the turn, the caster or
        // its mana. The target is read now, so a new aim made meanwhile counts. The lesson's flag
        // falls only if the submit returns true; a missing delegate gives null and leaves it up.
        if (isMyTurn && !caster.IsDead() && caster.IsSkillReady() && SubmitUseSkill?.Invoke(caster.unitCombatId, currentTargetId) == true)
            IsTutorialForcedAbility = false;
    }

    void Aim(Unit enemy)
    {
        // Three outcomes: an open enemy that is not yet the target is focused; a tap on the
        // current one drops it, if allowed and nobody taunts; the rest is reported as failed. So
        // while an enemy taunts, a second tap on it does not let it go.
        bool isOpen = Enemies.CanBePrimaryTarget(enemy.unitCombatId);
        if (isOpen && enemy.unitCombatId != currentTargetId)
            Focus(enemy);
        else if (isOpen && IsCanUnfocusTarget && !Enemies.IsHaveTaunt())
            Unfocus(enemy);
        else
            manager.Game.OnSelectTargetFailed(PlayerSide, enemy, "Taunt");
    }

    void OnUnitDeathAndRevive(TeamSide teamSide, int unitId, bool isDead)
    {
        // The dead unit is dropped without a successor, so the next skill goes out with NoTarget
        // unless the player aims or a taunt sets a target.
        if (isDead && teamSide != PlayerSide && unitId == currentTargetId)
            Unfocus(Enemies.FindUnit(unitId)!.unit);
    }

    /// <summary>An enemy that taunts becomes the target.</summary>
    void CheckPrimaryTarget()
    {
        // A target that still qualifies is kept; another is drawn just when somebody taunts and
        // the present one does not fit. If none can be drawn, nothing changes.
        if (Enemies.IsHaveTaunt() && !MatchCombatGameManager.IsTarget(Enemies, currentTargetId) && MatchCombatGameManager.DrawTarget(Enemies) is { } target)
            Focus(target);
    }

    void Focus(Unit enemy)
    {
        currentTargetId = enemy.unitCombatId;
        // Needs the new id from the line above. With 7 forced, focusing 4 keeps the flag up and
        // focusing 7 clears it.
        IsTutorialForceSelectTarget &= currentTargetId != tutorialForcedSelectTarget;
        GameView.OnFocusUnit(Enemies.teamSide, enemy);
        manager.Game.OnFocusTarget(PlayerSide, enemy);
    }

    void Unfocus(Unit enemy)
    {
        currentTargetId = NoTarget;
        GameView.OnUnfocusUnit(Enemies.teamSide, enemy);
        manager.Game.OnUnfocusTarget(PlayerSide);
    }
}
