/*
 * Walks the player through one level-up, from the lobby to the heroes page, the hero's screen and
 * back out. IsReady and FindAndLevelUpUnit both pick the hero through GetTargetUnitToLevel, so the
 * lesson starts only when there is one whose level-up can be paid for. Script leads to the heroes
 * page and FindAndLevelUpUnit does the rest, with OpenHero covering the way from the card to the
 * hero's screen. Lesson.Run then reports the lesson as done, however it ended.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel;
using Orvane.UI.MetaUI;
using static Orvane.Analytics.OrvAnalytics;
using static Orvane.Zarkona.Tutorial.MetaTutorialSharedUtil;

namespace Orvane.Zarkona.Tutorial;

/// <summary>Leads a player who has fought a little, and has never raised a hero's level, through doing so.</summary>
public static class MetaTutorialLevelUpUnit
{
    const string Name = "LevelUp";
    /// <summary>
    /// One loss is enough; a player without any needs 3 wins, so 2 wins and no loss is too early.
    /// </summary>
    const int BattlesBefore = 3;
    const float HandDelay = 0.3f;

    /// <summary>
    /// Only membership counts here, since the search follows the order of the player's own heroes.
    /// </summary>
    static readonly string[] preferred = ["PaladinStarUnitData", "ExcaliburStarUnitData", Guide, "JackFrostStarUnitData", "VanHelsingStarUnitData"];

    public static bool IsReady() => Progress.IsBasicTutorialDone() && !Progress.IsTutorialDone(Name)
        && CurrentPlayer.data is { pvpPlayerDataObject: { } battles } player && (battles.numLoss > 0 || battles.numWins >= BattlesBefore)
        && player.GetPlayerUnits().All(static hero => hero.GetLevel() <= hero.GetStarUnitData()!.startingLvl) && GetTargetUnitToLevel(player) != null;

    /// <summary>The first of the team who can grow; else the last of the others, and of those rather one that a newcomer will use.</summary>
    public static PlayerUnitData? GetTargetUnitToLevel(PlayerData playerData)
    {
        var (teams, able) = (BattleUnitsManager.instance, playerData.GetPlayerUnits().Where(CanGrow).ToList());
        // If nobody in the team can grow and the able heroes are A, Guide and B, of whom only
        // Guide is preferred, Guide is taken; without Guide it is B.
        return teams.GetTeam(teams.GetSelectedTeamIndex())?.GetPlayerUnits().FirstOrDefault(CanGrow)
            ?? able.FindLast(static hero => preferred.Contains(hero.GetTemplateId())) ?? able.LastOrDefault();

        // A null hero or one without a cost cannot grow; owning exactly the cost is enough.
        bool CanGrow(PlayerUnitData? hero) => hero?.IsHaveEnoughShardsToLevelUp() == true
            && hero.GetCostNeededToLevelUp() is { } cost && playerData.GetResourceCount(cost.specType) >= cost.dropCount;
    }

    public static IEnumerator Execute() => Lesson.Run(nameof(MetaTutorialLevelUpUnit), Script(), static () => Manager.NotifyServerTutorialDoneCustom(Name));

    public static IEnumerator FindAndLevelUpUnit()
    {
        if (GetTargetUnitToLevel(CurrentPlayer.data!) is not { id: var id, lvl: var level }
            || UIMainView.instance?.GetPage(UIMainView.Page.Heroes) is not UIMainPageHeroes page)
            yield break;
        // The page lays its cards out after it has opened.
        yield return Wait.Seconds(HandDelay);
        yield return Until(() =>
        {
            // Runs again with each check, until the card has an active view that the hand can
            // point at.
            page.ScrollTo(id, snap: true, onlyIfInvisible: true, null);
            return page.GetActiveUnitView(id) != null;
        });
        yield return null;
        yield return OpenHero(page, id);
        ReportStep(AnalyticsEventTypes.T_LvlUp_TappedUnitLvlUp);

        yield return Until(static () => Front is UIHeroInfo);
        var screen = (UIHeroInfo)Front!;
        yield return Press(() => screen.levelUpButton, HandDelay);
        // The press alone proves nothing; the wait ends when the player's data shows another level
        // than before, say 2 after 1.
        yield return Until(() => CurrentPlayer.data?.GetPlayerUnitById(id)?.lvl != level);
        yield return WaitForReturnTo(screen);
        yield return Press(() => screen.closeButton, HandDelay, isOver: () => Front != screen);
    }

    static IEnumerator Script()
    {
        ReportStep(AnalyticsEventTypes.T_LvlUp_Start);
        yield return WaitForLobby();
        yield return Say("Tutorial/LevelUp/Start");
        ReportStep(AnalyticsEventTypes.T_LvlUp_SpeechDone);
        yield return ReturnToLobby();
        yield return PressTab(UIMainView.Page.Heroes);
        // The tab press can be over while the pages still slide, and the cards would move under
        // the hand.
        yield return Until(static () => UIMainView.IsPageInFocus(UIMainView.Page.Heroes) && !UIMainView.instance!.IsScrolling);
        ReportStep(AnalyticsEventTypes.T_LvlUp_CollectionOpened);
        yield return FindAndLevelUpUnit();
    }

    /// <summary>The card, then the first choice of its menu; and the card again if the menu closes without one.</summary>
    static IEnumerator OpenHero(UIMainPageHeroes page, string id)
    {
        // The caller must have waited for the card's view, as a missing one would throw here.
        var card = page.GetActiveUnitView(id)!.button.GameObject.Rect;
        var bubble = Remark("Tutorial/LevelUp/Tap", card);
        // The hand comes from the side that the bubble leaves free.
        var from = card.WorldRect.Center.Y > 0 ? TutorialPointer.PointOrientation.BotRight : TutorialPointer.PointOrientation.TopRight;
        while (Front is not UIHeroInfo)
        {
            yield return Press(() => page.GetActiveUnitView(id)?.button, HandDelay, bubble, from, static () => Front is UIHeroInfo);
            yield return Until(static () => Front is UIButtonOptionsMenu or UIHeroInfo);
            ReportStep(AnalyticsEventTypes.T_LvlUp_TappedUnitView);
            // If the hero's screen came up without a menu, this is over at once and the loop ends.
            yield return Press(static () => (Front as UIButtonOptionsMenu)?.GetButton(0), HandDelay, isOver: static () => Front is not UIButtonOptionsMenu);
            yield return Until(static () => Front is UIMainView or UIHeroInfo);
        }
    }
}
