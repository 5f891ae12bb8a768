using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Tours;

/// <summary>A lesson's battle, played by one who knows nothing: who reads what is said, does what the hand shows, and only then thinks.</summary>
abstract partial class FightingTour
{
    static UIBattleSceneTutorial? Lesson => Scenes.Find<UIBattleSceneTutorial>();

    /// <summary>While a hand shows the way, a bubble beside it is only read.</summary>
    static bool IsSpokenTo => MetaTutorialManager.instance!.inlineTutorialManager.fullFigureSpeechBubble.isDisplayed
        || Lesson is { Gesture: null, battleUnitSpeechBubble.isDisplayed: true };

    /// <summary>From a battle that is loading until it has been left.</summary>
    protected void PlayLesson()
    {
        Until(() => (battle = Scenes.Find<MatchCombatGameManager>()) is { IsBattleOn: true }, seconds: 60, what: "the lesson's battle");
        while (Battle.IsBattleOn)
        {
            Until(() => !Battle.IsBattleOn || IsCalm && (IsSpokenTo || Lesson?.Gesture != null) || MayMove && !Battle.Game.IsGameOver() && !Lesson!.IsLeading,
                seconds: 60, what: "something to do");
            if (!Battle.IsBattleOn)
                break;
            if (IsSpokenTo)
                Listen();
            else if (Lesson!.Gesture is { } gesture)
                Follow(gesture.From, gesture.To);
            else
                TakeTurn();
        }
        Until(() => GameStateManager.instance!.GetGameState() == GameState.Main || Sees("Word/Claim") || Sees("MatchCombat/Onward"), what: "the battle's end");
        if (GameStateManager.instance!.GetGameState() != GameState.Main)
            Tap(Sees("Word/Claim") ? "Word/Claim" : "MatchCombat/Onward");
    }

    void Listen()
    {
        Admire("speech");
        Tap(At(0.5f, 0.5f));
        Frames(20);
    }

    void Follow(Vector2 from, Vector2 to)
    {
        Admire("hand");
        if (from == to)
            Tap(Stage.WorldToScreen(to));
        else
            Drag(Stage.WorldToScreen(from), Stage.WorldToScreen(to), flings: true, frames: 5);
        Until(() => Lesson?.Gesture != (from, to), seconds: 2, what: "the hand to be content");
    }
}
