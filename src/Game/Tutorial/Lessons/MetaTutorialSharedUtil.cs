using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orientation = Orvane.Mordrel.TutorialPointer.PointOrientation;

namespace Orvane.Zarkona.Tutorial;

/// <summary>The words that lessons are written in. Every wait here has an end, at which the lesson is given up.</summary>
public static class MetaTutorialSharedUtil
{
    public const string Guide = "VaellaStarUnitData";

    public static MetaTutorialManager Manager => MetaTutorialManager.instance!;

    public static InlineTutorialManager Overlay => Manager.inlineTutorialManager;

    public static TutorialState Progress => CurrentPlayer.data?.tutorialState ?? new();

    /// <summary>A message is no change of place: when it is answered, the lesson goes on with the screen behind it.</summary>
    public static UIOverlay? Front => UIOverlayController.instance is not { } screens ? null
        : screens.GetFrontOverlay() is not UIDialogGeneric and var front ? front
        : screens.GetAllOpenedOverlays().FirstOrDefault(static screen => screen is not UIDialogGeneric);

    public static UIMainPageBattle? BattlePage => UIMainView.instance?.GetPage(UIMainView.Page.Battle) as UIMainPageBattle;

    public static IEnumerator WaitForNoRestAPICalls()
    {
        while (OrvRestAPI.instance is { isAPIQueueEmpty: false } or { hasPendingRequest: true })
            yield return null;
    }

    public static void HoldInput(bool isHeld)
    {
        Manager.lesson?.HoldsInput = isHeld;
        Manager.inputModule.isSelectiveMode = isHeld;
    }

    public static IEnumerator Until(Func<bool> hasComeAbout, double patience = Lesson.Patience)
    {
        for (double waited = 0; !hasComeAbout(); waited += Lesson.IsGameBusy ? 0 : Time.Delta)
            yield return waited > patience ? Lesson.GiveUp() : null;
    }

    public static IEnumerator WaitForLobby() => Until(static () => GameStateManager.instance is { isLoading: false } && Front is UIMainView);

    /// <summary>With free hands, for as long as the player stays in what lies over this screen.</summary>
    public static IEnumerator WaitForReturnTo(UIOverlay screen)
    {
        HoldInput(false);
        while (Front != screen)
            yield return screen != null && UIOverlayController.instance!.GetAllOpenedOverlays().Contains(screen) ? null : Lesson.GiveUp();
        HoldInput(true);
    }

    public static IEnumerator ReturnToLobby()
    {
        if (Front is UIMainView)
            yield break;
        UIOverlayController.instance!.ClearOverlays();
        UIOverlayManager.instance!.OpenMainView(false);
        yield return WaitForLobby();
    }

    public static IEnumerator OpenPage(UIMainView.Page page)
    {
        yield return ReturnToLobby();
        if (!UIMainView.IsPageInFocus(page))
            UIMainView.instance!.SetPage(page, true);
        yield return Until(() => UIMainView.IsPageInFocus(page));
    }

    /// <summary>The guide steps forward; any tap goes on.</summary>
    public static IEnumerator Say(params StringParamLoc[] lines) =>
        Overlay.ShowFullFigureSpeechBubble(Guide, FloatMessage.ToMessages(-1, lines), UnitSpeechBubble.Position.Left).WaitUntilHidden();

    /// <summary>The guide's head speaks from below something, or from above if there is more room.</summary>
    public static SpeechBubble Remark(StringParamLoc line, RectTransform about)
    {
        var (bubble, place) = (Overlay.GetHeadSpeechBubble(), about.WorldRect);
        bool isBelow = place.Center.Y > 0, isLeft = place.Center.X < 0;
        bubble.Display(FloatMessage.ToMessages(-1, line));
        bubble.SetArrowPosition(isBelow ? isLeft ? SpeechBubble.PointerDirection.TopLeft : SpeechBubble.PointerDirection.TopRight
            : isLeft ? SpeechBubble.PointerDirection.BotLeft : SpeechBubble.PointerDirection.BotRight);
        bubble.SetFollowTransform(about, new(0, (place.Height / 2 + 24) * (isBelow ? -1 : 1)));
        return bubble;
    }

    /// <summary>Points at a control until it is pressed. One that does not come, or stays out of reach, ends the lesson.</summary>
    /// <param name="isOver">The press is no longer needed.</param>
    public static IEnumerator Press(Func<Component?> control, float delay = 0, IFloatMessage? bubble = null, Orientation from = default,
        Func<bool>? isOver = null)
    {
        var (lesson, hits) = (Manager.lesson, new List<RaycastHit>());
        double outOfReach = 0;
        for (bool isPressed = false; !isPressed;)
        {
            yield return Until(() => isOver?.Invoke() == true || control() != null);
            if (isOver?.Invoke() == true)
                yield break;
            // On its own, so that it gives back what it has borrowed also when the lesson is stopped.
            yield return Manager.StartTask(Manager.WaitForClickAutoRefresh(control, delay, default,
                bubble, null, from, IsInVain, pressed => isPressed = pressed));
            if (outOfReach > Lesson.Patience)
                yield return Lesson.GiveUp();
        }

        bool IsInVain()
        {
            outOfReach = Lesson.IsGameBusy || IsInReach(control(), hits) ? 0 : outOfReach + Time.Delta;
            return outOfReach > Lesson.Patience || Manager.lesson != lesson || isOver?.Invoke() == true;
        }
    }

    public static IEnumerator PressTab(UIMainView.Page page) =>
        Press(() => UIMainView.instance?.scrollPage.pageToggles[(int)page], isOver: () => UIMainView.IsPageInFocus(page));

    public static UIButton? ChestButton(int slotIndex) =>
        BattlePage?.chestSlots.slots.ElementAtOrDefault(slotIndex)?.anchorButton.GetChild<UIChestUnlockButton>()?.button;

    static bool IsInReach(Component? control, List<RaycastHit> hits)
    {
        if (control == null || control.GetComponent<Selectable>()?.IsInteractable() == false)
            return false;
        var middle = control.GameObject.Rect.WorldRect.Center;
        hits.Clear();
        if (Rect.Between(-Stage.Size / 2, Stage.Size / 2).Contains(middle))
            Stage.Raycast(Stage.WorldToScreen(middle), hits);
        foreach (var hit in hits)
            if (hit.Object == control.GameObject)
                return true;
        return false;
    }
}
