/*
 * Runs two lessons that introduce a feature once the player qualifies for it: the guilds, and the
 * live events. In both, IsReady reads the player's progress, and Execute hands a script to
 * Lesson.Run, which plays it and then tells the server that it is done, even if it was given up.
 * The guild lesson ends at the Social tab; the event lesson leads from the battle page to the
 * events page and explains two parts of its panel there.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.LiveEvents;
using static Orvane.Zarkona.Tutorial.MetaTutorialSharedUtil;

namespace Orvane.Zarkona.Tutorial;

/// <summary>Tells of the guilds when they open, and points the way.</summary>
public static class MetaTutorialGuilds
{
    const string Name = "Guilds";

    /// <summary>
    /// Without player data the comparison with null is false, so the lesson is not ready until the
    /// data is there.
    /// </summary>
    public static bool IsReady() => CurrentPlayer.data?.teamLvl >= MetaSettingsData.Settings.guildsUnlockTeamLevel && !Progress.IsTutorialDone(Name);

    public static IEnumerator Execute() => Lesson.Run(nameof(MetaTutorialGuilds), Script(), static () => Manager.NotifyServerTutorialDoneCustom(Name));

    static IEnumerator Script()
    {
        yield return WaitForLobby();
        yield return OpenPage(UIMainView.Page.Battle);
        yield return Say("Tutorial/Guild/Start");
        yield return PressTab(UIMainView.Page.Social);
    }
}

/// <summary>Shows the rules and the prizes of the player's first two events, the second time in fewer words.</summary>
public static class MetaTutorialChallengeEvent
{
    const string Terms = "Tutorial/TutorialChallenge/";

    static UIMainPageLeaderboard? Page => UIMainView.instance?.GetPage(UIMainView.Page.Events) as UIMainPageLeaderboard;

    static UILiveEventSubPanel? Panel => Page is { IsOpen: true } page ? page.GetCurrentTabPanel() as UILiveEventSubPanel : null;

    /// <summary>
    /// Two tellings at most, and one for a season; a free chest slot is required too, and missing
    /// chest data counts as none.
    /// </summary>
    public static bool IsReady() => Progress.GetNumChallengeTutorialsDone() < 2
        && LiveEventsSubManager.instance is { liveEventSeasonsDataClient: { } season } events && events.IsLiveEventsUnlocked() && events.IsEventActive()
        && !Progress.IsChallengeTutorialDoneForSeason(season.GetSeasonId()) && CurrentPlayer.data?.chestUnlocks?.HasFreeSlot() == true;

    public static IEnumerator Execute() => ExecuteTutorial(Progress.GetNumChallengeTutorialsDone());

    public static IEnumerator ExecuteTutorial(int curExecuteCount) =>
        Lesson.Run("MetaTutorialChallengeEvents", Script(curExecuteCount), static () => Manager.NotifyServerTutorialDoneCustom("Challenge"));

    public static IEnumerator HighlightRules(int curExecuteCount)
    {
        // A count of 0 gives the lines Rules1 and Rewards1, and 1 gives Rules2 and Rewards2.
        int telling = curExecuteCount > 0 ? 2 : 1;
        yield return Until(static () => Panel is { uiRules.GameObject.IsActive: true } && !UIMainView.instance!.IsScrolling);
        // The rules arrive one by one.
        yield return Wait.Seconds(0.5);
        yield return Explain(Terms + "Rules" + telling, Panel?.uiRules);
        Panel?.JumpToTopBracketView();
        yield return Until(static () => Panel?.GetTopBracketView() != null);
        yield return Explain(Terms + "Rewards" + telling, Panel!.GetTopBracketView());
    }

    static IEnumerator Script(int curExecuteCount)
    {
        yield return OpenPage(UIMainView.Page.Battle);
        yield return Say(Terms + "Started");
        // With no event button on the page the press is over at once, and the events are opened
        // from code below instead.
        yield return Press(EventButton, isOver: static () => EventButton() == null);
        if (UIMainView.instance?.GetCurrentPageType() != UIMainView.Page.Events)
            UIOverlayManager.instance?.OpenEvents(false);
        yield return HighlightRules(curExecuteCount);
    }

    static UIButton? EventButton() => BattlePage?.anchorLiveEventButton.child?.GameObject.Find("Button")?.GetComponent<UIButton>();

    static IEnumerator Explain(string line, Component? part)
    {
        const float margin = 10;
        // The panel may be gone by now; its line is then left out and the script goes on.
        if (part == null)
            yield break;
        Overlay.DisplayHighlight(part.GameObject.Rect, margin, margin, margin, margin);
        yield return Remark(line, part.GameObject.Rect).WaitUntilHidden();
        Overlay.HideHighlight();
    }
}
