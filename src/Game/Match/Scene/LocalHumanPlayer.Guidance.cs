/*
 * Times the swap hint and holds the flags by which a lesson narrows what the player may do. The
 * Tutorial methods set the flags, and the input handlers in the other half of the class ask
 * IsBoardLocked and IsAllowedByTutorial before they act. All hints pass through ShowSwapHintAfter,
 * which replaces the pending one and starts nothing outside the player's turn. SetTurnEnd clears
 * the three forced flags, but not the input lock.
 */
using System.Collections;
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>How the player is led: by a hint after a while without a move, and by a lesson that allows only one thing.</summary>
public sealed partial class LocalHumanPlayer
{
    const float TutorialHintWait = 0.1f;

    /// <summary>
    /// At most one hint is pending; ShowSwapHintAfter stops the old task before it starts another.
    /// </summary>
    FrameTask? swapHintTask;
    (VecInt2 From, VecInt2 To) swapHint;

    public (VecInt2 From, VecInt2 To) tutorialSwap { get; private set; }
    public int tutorialForcedCastFrom { get; private set; }
    public int tutorialForcedSelectTarget { get; private set; }
    public bool tutorialInputLocked { get; private set; }
    public bool IsTutorialForcedSwap { get; set; }
    public bool IsTutorialForcedAbility { get; set; }
    public bool IsTutorialForceSelectTarget { get; set; }

    /// <summary>
    /// A forced swap is left out, as the board must stay open for it; IsAllowedByTutorial then lets
    /// through that one swap.
    /// </summary>
    bool IsBoardLocked => tutorialInputLocked || IsTutorialForcedAbility || IsTutorialForceSelectTarget;

    public void TutorialLockInput() => tutorialInputLocked = true;

    public void TutorialUnlockInput() => tutorialInputLocked = false;

    /// <summary>
    /// May be called before the turn: the swap is stored, no task starts, and StartSwapHint takes
    /// it up when the turn begins.
    /// </summary>
    public void TutorialForceStartSwapHint(VecInt2 from, VecInt2 to)
    {
        IsTutorialForcedSwap = true;
        tutorialSwap = swapHint = (from, to);
        ShowSwapHintAfter(TutorialHintWait);
    }

    public void TutorialForceStopSwapHint()
    {
        IsTutorialForcedSwap = false;
        EndSwapHint();
    }

    public void TutorialForceCastAbility(int unitCombatId) => (IsTutorialForcedAbility, tutorialForcedCastFrom) = (true, unitCombatId);

    public void TutorialStopForceCastAbility() => IsTutorialForcedAbility = false;

    public void TutorialForceSelectTarget(int unitCombatId)
    {
        // If the unit is the target already, there is nothing to wait for. Focus, which lifts the
        // flag, would not run on a tap on it, and the board would stay locked.
        if (unitCombatId != currentTargetId)
            (IsTutorialForceSelectTarget, tutorialForcedSelectTarget) = (true, unitCombatId);
    }

    public void TutorialForceCannotUnselectTarget() => IsCanUnfocusTarget = false;

    /// <summary>The lesson's swap may be dragged from either end.</summary>
    bool IsAllowedByTutorial(VecInt2 from, VecInt2 to) => !IsTutorialForcedSwap || tutorialSwap == (from, to) || tutorialSwap == (to, from);

    /// <summary>
    /// A forced swap or a forced target blocks every skill; a forced skill lets just its own caster
    /// through.
    /// </summary>
    bool IsAllowedByTutorial(int casterId) =>
        !tutorialInputLocked && !IsTutorialForcedSwap && !IsTutorialForceSelectTarget && (!IsTutorialForcedAbility || casterId == tutorialForcedCastFrom);

    void StartSwapHint()
    {
        // A lesson may have named its swap before the turn began.
        if (IsTutorialForcedSwap)
            ShowSwapHintAfter(TutorialHintWait);
        else if (manager.Board.GetValidMove(out swapHint.From, out swapHint.To))
            RestartSwapHint();
    }

    void RestartSwapHint() => ShowSwapHintAfter(BoardView.swapHintWaitTime);

    /// <summary>
    /// Ends both stages: the wait that still runs and the hint that is already on the board.
    /// </summary>
    void EndSwapHint()
    {
        swapHintTask?.Stop();
        BoardView.RequestDisplaySwapHintEnd();
    }

    void ShowSwapHintAfter(float seconds)
    {
        EndSwapHint();
        if (isMyTurn)
            swapHintTask = manager.StartTask(WaitAndStartSwapHint(seconds));
    }

    IEnumerator WaitAndStartSwapHint(float seconds)
    {
        yield return Wait.Seconds(seconds);
        // The cells are the model's: until the board has caught up, other tiles lie in them.
        while (manager.IsResolvingBoardChange())
            yield return null;
        // The board may have changed during the wait, so the stored swap is tested again and a new
        // one searched if it no longer holds. With no valid move there is no hint.
        if (manager.Board.IsValidSwapMove(swapHint.From, swapHint.To) || manager.Board.GetValidMove(out swapHint.From, out swapHint.To))
            BoardView.RequestDisplaySwapHintStart(swapHint.From, swapHint.To);
    }
}
