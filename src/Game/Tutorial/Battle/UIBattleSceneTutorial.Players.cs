using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using SkiaSharp;
using TeamSide = Orvane.Zarkona.MatchCombat.MatchCombatGame.TeamSide;

namespace Orvane.UI.MetaUI;

/// <summary>The hold on both players, and the steps that scripts are made of. Without such a player a step does nothing and ends at once.</summary>
public sealed partial class UIBattleSceneTutorial
{
    [NotCopied] FrameTask? script;
    bool isInputLocked;

    /// <summary>A turn of the player's is being led.</summary>
    public bool IsLeading => script is { IsDone: false };

    public Wait PlayersTurn => Wait.Until(() => GetHumanPlayer()?.IsMyTurn() != false);

    public Wait ViewAtRest => Wait.Until(() => !gameView_.IsPlayingViewEvents());

    public bool IsPaused => manager is { IsPaused: true };

    LocalAIPlayer? Computer => manager?.TopSidePlayer as LocalAIPlayer;

    public LocalHumanPlayer? GetHumanPlayer() => manager?.BottomSidePlayer as LocalHumanPlayer;

    /// <summary>Beside the battle, which does not wait. The player's hands are tied from the start, or a quick move would come before the lesson.</summary>
    public void Lead(IEnumerator turn)
    {
        script?.Stop();
        LockGameInput();
        script = StartTask(turn);
    }

    public void LockGameInput()
    {
        isInputLocked = true;
        GetHumanPlayer()?.TutorialLockInput();
    }

    public void UnlockGameInput()
    {
        isInputLocked = false;
        GetHumanPlayer()?.TutorialUnlockInput();
    }

    public void AddAIRestriction(ITutorialRestriction restriction) => Computer?.ApplyTutorialRestriction(restriction);

    public void RemoveAIRestriction(ITutorialRestriction restriction) => Computer?.RemoveTutorialRestriction(restriction);

    public void ShowAIHand()
    {
        HideAIHand();
        Computer?.SubmitPickUpTile += LogPickUp;
        Computer?.SubmitPutDownTile += LogPutDown;
    }

    public void HideAIHand()
    {
        Computer?.SubmitPickUpTile -= LogPickUp;
        Computer?.SubmitPutDownTile -= LogPutDown;
    }

    /// <summary>A swap that the board does not have gives way to any other.</summary>
    public IEnumerator WaitForForcedMatch(VecInt2 from, VecInt2 to)
    {
        if (GetHumanPlayer() is not { } player)
            yield break;
        player.TutorialForceStartSwapHint(from, to);
        while (player.IsTutorialForcedSwap && (!player.IsMyTurn() || manager!.Board.IsValidSwapMove(from, to)))
            yield return null;
        if (!player.IsTutorialForcedSwap)
            yield break;
        Log.Error($"[UIBattleSceneTutorial].WaitForForcedMatch Invalid Match ({from.x}, {from.y}) to ({to.x}, {to.y})");
        player.TutorialForceStopSwapHint();
        StopPointing(isDeactivate: true);
        yield return Wait.Until(() => !player.IsMyTurn());
    }

    public IEnumerator WaitForAbilityCast(Unit toCast)
    {
        if (GetHumanPlayer() is not { } player)
            yield break;
        player.TutorialForceCastAbility(toCast.unitCombatId);
        while (player.IsTutorialForcedAbility && toCast.IsSkillReady() && !toCast.IsDead())
            yield return null;
        player.TutorialStopForceCastAbility();
    }

    public IEnumerator WaitForSelectTarget(int unitCombatId)
    {
        if (GetHumanPlayer() is not { } player)
            yield break;
        player.TutorialForceCannotUnselectTarget();
        player.TutorialForceSelectTarget(unitCombatId);
        while (player.IsTutorialForceSelectTarget && MatchCombatGameManager.IsTarget(manager!.Game.TopSideTeam, unitCombatId))
            yield return null;
        player.IsTutorialForceSelectTarget = false;
    }

    /// <summary>The hero steps in front of the battle, and each line stays until it is tapped.</summary>
    public IEnumerator? Speak(string hero, UnitSpeechBubble.Position side, params StringParamLoc[] lines) =>
        overlay?.ShowFullFigureSpeechBubble(hero, FloatMessage.ToMessages(-1, lines), side).WaitUntilHidden();

    /// <summary>From the hero's card, if they stand.</summary>
    public FloatMessage? Remark(Unit? hero, string line, float seconds = -1, bool isInterruptableAtStart = false) =>
        hero == null ? null : ShowBubbleOnUnit(hero.unitCombatId, isInterruptableAtStart, FloatMessage.ToMessages(seconds, line));

    /// <summary>Shows the one swap that is allowed, until it is made.</summary>
    public IEnumerator AskForSwap((VecInt2 From, VecInt2 To) swap)
    {
        UnlockGameInput();
        PointFromTileToTile(swap.From, swap.To);
        yield return WaitForForcedMatch(swap.From, swap.To);
        StopPointing(isDeactivate: true);
        HideHighlight();
    }

    /// <summary>The same with the tiles framed that it is about, and a hero's word on it. The player's hands are tied again afterwards.</summary>
    public IEnumerator Teach((VecInt2 From, VecInt2 To) swap, Unit? teacher, string line, params SKRectI[] regions)
    {
        Array.ForEach(regions, HighlightBoardRegion);
        var bubble = Remark(teacher, line);
        yield return AskForSwap(swap);
        bubble?.Hide();
        LockGameInput();
    }

    /// <summary>Shows the one skill that is allowed, until it is used; then nothing is.</summary>
    public IEnumerator AskForCast(Unit? hero)
    {
        if (hero == null)
            yield break;
        UnlockGameInput();
        PointToUnit(hero, TeamSide.BottomSide);
        yield return WaitForAbilityCast(hero);
        StopPointing(isDeactivate: true);
        LockGameInput();
    }

    static void LogPickUp(VecInt2 cell) => Log.Warning("[AIHand] Pick up: " + cell);

    static void LogPutDown(VecInt2 cell) => Log.Warning("[AIHand] Put Down: " + cell);

    /// <summary>A script leaves the player's hands tied for the next one, which may never come: its hero has fallen, or it has failed.</summary>
    void FreeForgottenPlayer()
    {
        if (IsLeading || GetHumanPlayer() is not { } player || !player.IsMyTurn() || !isInputLocked && Gesture == null)
            return;
        UnlockGameInput();
        StopPointing(isDeactivate: true);
        HideHighlight();
        player.TutorialForceStopSwapHint();
        player.IsTutorialForcedAbility = player.IsTutorialForceSelectTarget = false;
    }
}
