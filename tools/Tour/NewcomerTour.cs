using System.Numerics;
using Orvane.Engine;
using Orvane.EventSystems;
using Orvane.Mordrel;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.Tours;

/// <summary>
/// A tour of somebody who knows nothing of the game. They read what is said, press what the hand points at, answer a dialog
/// by its gold button and tap through a ceremony; only in a battle that nobody guides do they think for themselves.
/// </summary>
abstract class NewcomerTour : FightingTour
{
    /// <summary>Seconds without a hint until they do what they have learnt.</summary>
    const double Musing = 6;

    readonly HashSet<string> admired = [];

    protected override bool TakesLessons => true;

    protected static TutorialState Progress => DataManager.instance?.playerData?.tutorialState ?? new() { chain = "unknown" };

    protected static bool IsInLesson => MetaTutorialManager.instance is { isTutorialLock: true };

    /// <summary>No hand leads away from the arena's road, nor back into the very first battle for whoever has left it without a result.</summary>
    static bool IsLeftAlone => !IsInLesson && (Progress.IsBasicTutorialDone() || Progress.chain == "Tutorial1" && Progress.IsBeforeBattle());

    /// <summary>The lines that were read, in their order.</summary>
    protected List<string> Heard { get; } = [];

    /// <summary>Whether every line and every place of the hand gets a picture.</summary>
    protected virtual bool KeepsPictures => false;

    static Sight[] Answers =>
    [
        "Word/Retry", "Word/Reload", "Policy/Accept", "Word/Accept", "Word/Claim", "Chest/Unlock", "MatchCombat/Onward", "MainView/LiveEvents/Join", "Word/Ok",
        "MatchCombat/Resume",
    ];

    protected void FollowTheHand(Func<bool> isThere, string what, double seconds = 900)
    {
        for (double end = Time.Real + seconds, idleSince = Time.Real; !isThere();)
        {
            if (Time.Real > end)
                throw new TourFailure($"The hand does not lead to {what}.");
            if (DoAsTold())
            {
                AfterStep();
                idleSince = Time.Real;
            }
            else if (Time.Real - idleSince > Musing && IsLeftAlone)
            {
                StepUpAsTaught();
                idleSince = Time.Real;
            }
        }
    }

    protected virtual void AfterStep() { }

    /// <summary>Does one thing; false when there was nothing to do but wait a moment.</summary>
    protected bool DoAsTold()
    {
        Frames(8);
        return !IsLooking && (ReadOn() || PressWhatIsShown() || Answer() || Fight());
    }

    void StepUpAsTaught()
    {
        if (IsInLobby && !UIMainView.IsPageInFocus(UIMainView.Page.Battle))
            Tap(Thing<UI.UIToggle>(static tab => tab == UIMainView.instance!.scrollPage.pageToggles[(int)UIMainView.Page.Battle]));
        else if (IsInLobby || UIMatchmakingView.instance is { isInFocus: true, IsMatchFound: true })
            Tap("Word/Battle");
        else if (UIOverlayController.instance?.GetFrontOverlay() is UIArenaRewardPath)
            Press(Key.Escape);
    }

    bool ReadOn()
    {
        if (Scenes.Find<InlineTutorialManager>() is { IsAside: true })
            return false;
        List<FloatMessage> bubbles = [];
        MetaTutorialManager.instance?.GameObject.GetComponentsInChildren(bubbles);
        if (bubbles.Find(static bubble => bubble.isDisplayed && bubble.GetDisplayMessage() != null) is not { } speech)
            return false;
        if (Heard.LastOrDefault() != speech.message)
            Heard.Add(speech.message);
        // A line beside the hand, or beside a hero in a battle, goes when the player has done as it says.
        if (!speech.isInterruptable || speech is BattleUnitSpeechBubble && Guided != null)
            return false;
        Look(speech.message);
        Tap(At(0.5f, 0.995f));
        return true;
    }

    bool PressWhatIsShown()
    {
        if (PopupMessageManager.Open.Count > 0 || Hand() is not { } place)
            return false;
        Frames(12);
        if (Hand() is not { } rest || Vector2.Distance(place, rest) > 2)
            return false;
        if (IsInLesson)
            Look($"hand {Album.Front} {rest.X / 40:0} {rest.Y / 40:0}");
        Tap(rest);
        return true;

        static Vector2? Hand() => Scenes.Find<TutorialPointer>() is { } hand && hand.pointerAnim.GetBool("IsVisible")
            ? Stage.WorldToScreen(hand.Transform.Position.AsVector2()) : null;
    }

    bool Answer()
    {
        if (UIOverlayController.instance?.GetFrontOverlay() is UIChestOpeningView or UIHeroLevelUpView or UILevelUpScreen
            && PopupMessageManager.Open.Count == 0)
        {
            Tap(At(0.5f, 0.93f));
            return true;
        }
        if (SelectiveInputModule.IsRestricted)
            return false;
        var view = Eye.View();
        if (Answers.SelectMany(answer => answer.Among(view)).Where(static seen => seen.Control != null && IsInReach(seen)).ToList() is not [var button, ..])
            return false;
        Tap(button.Place);
        return true;
    }

    /// <summary>The player, while a lesson allows them only one move.</summary>
    LocalHumanPlayer? Guided => FindBattle() && Battle.BottomSidePlayer is LocalHumanPlayer player
        && (player.IsTutorialForcedSwap || player.IsTutorialForcedAbility || player.IsTutorialForceSelectTarget) ? player : null;

    bool Fight()
    {
        if (!FindBattle() || !MayMove || Battle.Game.IsGameOver() || Battle.BottomSidePlayer is LocalHumanPlayer { tutorialInputLocked: true })
            return false;
        if (Guided is not { } player)
        {
            MakeOneMove();
            return true;
        }
        Look($"{Progress.chain} move {Battle.PlayerActions.Count} {(player.IsTutorialForceSelectTarget ? "aim" : "")}");
        int hero = player.IsTutorialForceSelectTarget ? player.tutorialForcedSelectTarget : player.tutorialForcedCastFrom;
        if (player.IsTutorialForcedSwap)
            Slide(player.tutorialSwap.From, player.tutorialSwap.To);
        else
            Tap(PlaceOf(Own.Concat(Enemies).First(card => card.Unit!.unitCombatId == hero)));
        return true;
    }

    void Look(string title)
    {
        if (KeepsPictures && admired.Add(title))
            Admire(title[..Math.Min(title.Length, 32)]);
    }
}
