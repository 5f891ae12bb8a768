/*
 * Turns the lobby's pages, gives the defence to another team, and finds an opponent only to leave
 * him. The steps build on each other: the first ends on the store page, from which the second
 * swipes to the heroes, and the team chosen there must be the one the search shows.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Tours;

sealed partial class StartTour
{
    void ThePagesTurnBySwipeAndByButton()
    {
        See(Mention($"{Trophies}/"));
        Swipe(1);
        See(Mention("MainView/Pages/GuildsLockedAdvice"));
        Admire("social");
        Swipe(1);
        See("MainView/Leaderboard/Title");
        Admire("events");
        Tap(Picture("Nav_Store"));
        See("Store/Deals");
        Admire("store");
    }

    void AnotherTeamIsChosenAndDefends()
    {
        Swipe(1);
        Tap(Words("2").Near(Words("MainView/Heroes/Team")));
        Tap("MainView/Heroes/Defends");
        // Indices count from zero, so the team labelled 2 has index 1.
        Until(() => IsCalm && BattleUnitsManager.instance.GetDefenseTeamIndex() == 1);
        Admire("heroes");
        Tap("MainView/Pages/Battle");
        See("Word/Battle");
    }

    void AnOpponentIsFoundAndLeftStanding()
    {
        int before = Trophies;
        Tap("Word/Battle");
        See("MainView/Matchmaking/Searching");
        Frames(30);
        Admire("searching", atOnce: true);
        See("MainView/Matchmaking/Found");
        Check(UIMatchmakingView.instance!.uiPlayerUnits.SelectedTeamIndex == 1);
        Admire("opponent");
        Tap(Thing<UIUnitImage>(static hero => hero.uiType == UIUnitImage.UiType.FullFigure));
        See("Word/Attack");
        Tap("MainView/Matchmaking/Found");

        Press(Key.Escape);
        Tap("Word/Stay");
        Tap("Word/Quit");
        Tap(Thing<UIButton>(static button => button.Name == "Accept"));
        ArriveInLobby();
        // Leaving may cost trophies but must not bring any, and the lobby has to show the count as
        // it is now.
        Check(Trophies <= before);
        See(Mention($"{Trophies}/"));
    }
}
