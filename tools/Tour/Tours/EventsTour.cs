/*
 * Follows one player through a live event, its ranks, milestone and boards, past its end into the
 * next event, and finally over the end of the season. Time is moved by LetPassUntil, which jumps
 * just beyond a moment taken from the game's own data and clears away news of attacks. The order
 * of the scenes matters: the battle's points lead to the milestone, the rewards are claimed after
 * the event is over, and a chest set to unlock before the jump is opened in the next event. Checks
 * compare what the screen shows with what the managers hold.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;
using Orvane.Zarkona.View;

namespace Orvane.Zarkona.Tours;

[Tour("events", "An event's points and ranks, its milestones, the boards, and the end of the event and of the season")]
sealed class EventsTour : FightingTour
{
    static LiveEventsSubManager Events => LiveEventsSubManager.instance!;

    protected override void Play()
    {
        OpenGame();
        Tap(Picture("MainViewButton"));
        See(Mention("MainView/LiveEvents/LockedAdvice"));
        Admire("locked");
        // Lifts the locked state seen above and starts the event at 80 points, close enough for
        // the coming win to complete the first milestone.
        Prepare(Preparation.FarAdvanced with { Chests = [], ArenaHeroesAtLevel = 20, EventPoints = 80 });
        ANewEventShowsItsRules();
        AWinBringsPointsAndPlaces();
        TheFirstMilestoneIsClaimedAmongTheQuests();
        TheBoardsNameThePlayer();
        TheEventEndsBeforeThePlayersEyes();
        AChestBringsPointsInTheNextEvent();
        TheSeasonEndsAndAnotherEventBegins();
    }

    void ANewEventShowsItsRules()
    {
        See(Thing<UILiveEventsMainViewButton>());
        Admire("button");
        Tap(Picture("MainViewButton"));
        See("MainView/Leaderboard/You");
        Until(() => Count(Thing<UIChallengeRule>()) == 3);
        Admire("event");
        Tap(Picture("Sign_Info"));
        See(Thing<UITooltip>());
        Admire("explained");
        Tap(Picture("Nav_Battle"));
    }

    void AWinBringsPointsAndPlaces()
    {
        // Kept from before the battle, because the view of the climb starts with the old rank.
        uint rank = Events.GetLeaderboardRank();
        StepUp();
        FightToTheEnd();
        Until(() => Count(Thing<LiveEventsEndGameRulePointsView>()) == 2, what: "a row for each rule about battles");
        Admire("points");
        Tap("Word/Claim");
        See(Thing<UILeaderboardEntry>(row => row.isMePanel.ActiveSelf && row.rankText.value == rank));
        // A smaller number is a better rank. The picture is taken as soon as the number starts to
        // fall, and the next wait lets it arrive at the manager's value.
        Until(() => UILeaderboardRankChangeView.instance!.myEntry.rankText.value < rank);
        Admire("climbing", atOnce: true);
        Until(() => UILeaderboardRankChangeView.instance!.myEntry.rankText.value == Events.GetLeaderboardRank());
        ArriveInLobby();
        See(Words($"#{Events.GetLeaderboardRank()}"));
    }

    void TheFirstMilestoneIsClaimedAmongTheQuests()
    {
        int gold = Record.GetResourceCount(SpecType.GOLD);
        // Ties the word to the event's quest, as other quests may offer a claim too. It is a
        // description that is looked up when used, so it can be made before the page is open.
        var claim = Words("Word/Claim").Near(Thing<UIQuestLiveEvents>());
        Tap("MainView/Quests/Title");
        See(Thing<UIQuestView>());
        ScrollTo(claim);
        Admire("milestone");
        Tap(claim);
        Until(() => Events.questIndex == 1);
        Check(Record.GetResourceCount(SpecType.GOLD) == gold + 100);
        Tap(Picture("Arrow_Left"));
        ArriveInLobby();
    }

    void TheBoardsNameThePlayer()
    {
        Tap(Picture("MainViewButton"));
        Tap("MainView/Leaderboard/Local");
        // The player's own row must show the trophies as the record has them, with thousands
        // grouped.
        See(Thing<UILeaderboardEntry>(row => row.isMePanel.ActiveSelf && row.pointValueText.text.Text == $"{Trophies:n0}"));
        Admire("group");
        Tap("MainView/Leaderboard/Global");
        See(Thing<UILeaderboardPrevSeason>());
        Admire("everybody");
        Tap(Picture("Medal_2"));
        Tap("PlayerProfile/ViewProfile");
        See(Thing<UIPlayerProfileView>());
        Press(Key.Escape);
        Tap("MainView/Leaderboard/Guilds");
        // The previous season is shown among all players but not among guilds, so its absence
        // proves the change of board.
        SeeNoMore(Thing<UILeaderboardPrevSeason>());
        See(Picture("Medal_3"));
        Admire("guilds");
        Tap(Picture("Medal_3"));
        Tap("PlayerProfile/ViewProfile");
        See(Thing<UIGuildProfileView>());
        Press(Key.Escape);
    }

    void TheEventEndsBeforeThePlayersEyes()
    {
        Tap("LiveEvents/ChallengeName");
        See(Thing<UIChallengeRule>());
        // The page stays open during the jump, so it has to notice the end by itself.
        LetPassUntil(Events.liveEventSeasonsDataClient!.GetEndAt(), "MainView/LiveEvents/Over");
        Admire("over");
        TheRewardsWaitForTheNextVisit();
        int gold = Record.GetResourceCount(SpecType.GOLD);
        Tap("Word/Claim");
        Until(() => Record.GetResourceCount(SpecType.GOLD) > gold);
        // The chest was opened from the events page, which is therefore the one to come back to.
        TapThroughTheChest(UIMainView.Page.Events);
        Check(!Events.IsCanClaimRewards());
        See("MainView/LiveEvents/PrefixNextEvent");
        Admire("ended");
    }

    /// <summary>By then the page shows the draft that has begun.</summary>
    void TheRewardsWaitForTheNextVisit()
    {
        // The way back is taken twice: once from the page where the event ended, and once from the
        // draft's page after the tabs have been changed.
        ComeBack();
        Press(Key.Escape);
        Tap("MainView/Leaderboard/Local");
        Tap("DraftEvent/NameShort");
        See(Mention("MainView/LiveEvents/FinalRank"));
        Check(!Within(2, () => Sees("MainView/LiveEvents/Over")));
        ComeBack();

        void ComeBack()
        {
            // Leaves the page, swipes to the social page and back so that the lobby is shown anew,
            // and returns by way of the rewards still to be claimed.
            Press(Key.Escape);
            // The way to a draft that has begun is not called so.
            Check(!Within(1, () => Sees("Common/SeasonPrevious")));
            Swipe(-1);
            See("MainView/Social/TabChat");
            Swipe(1);
            Tap("Common/ClaimRewards");
            See("MainView/LiveEvents/Over");
        }
    }

    void AChestBringsPointsInTheNextEvent()
    {
        Tap(Picture("Nav_Battle"));
        Tap(Thing<UIChestUnlockSlot>());
        See("Chest/UnlockQuestion");
        // The unlocking starts now and is finished by the jump to the next event, so the chest's
        // points fall into that one.
        Tap("Chest/Unlock");
        ArriveInLobby();
        LetPassUntil(Events.nextEventStart!.Value, "MainView/LiveEvents/Unranked");
        Tap(Thing<UIChestUnlockSlot>());
        See(Thing<UIChestOpeningView>());
        TapThroughTheChest(UIMainView.Page.Battle);
        Until(() => Events.questPts == 20);
        See(Words($"#{Events.GetLeaderboardRank()}"));
    }

    void TapThroughTheChest(UIMainView.Page behind)
    {
        // Done when the page behind has focus and is calm. Taps go out only while the chest view
        // is open, since otherwise they would hit the page itself.
        while (!Within(0.5, () => UIMainView.IsPageInFocus(behind) && IsCalm))
            if (UIChestOpeningView.instance is { isOpen: true })
                Tap(At(0.5f, 0.3f));
    }

    void TheSeasonEndsAndAnotherEventBegins()
    {
        Tap(Picture("AccessBar"));
        Tap("MainView/LiveEvents/Join");
        Tap("MainView/Leaderboard/Local");
        // Held from before the jump, as its id is compared with that of the season that follows.
        var season = CurrentPlayer.season!;
        LetPassUntil(season.seasonEnd, "MainView/Leaderboard/You");
        Until(() => Orvane.Leaderboard.DynamicLeaderboardSubManager.instance!.seasonsDynamicLeaderboardInfo?.GetSeasonId() == season.seasonId + 1);
        // Rank 0 stands for a player without a rank, which the lobby then shows as unranked.
        Until(() => Events.IsEventActive() && Events.GetLeaderboardRank() == 0);
        Tap(Picture("Nav_Battle"));
        See("MainView/LiveEvents/Unranked");
        Admire("unranked");
        Tap(Picture("MainViewButton"));
        Tap("MainView/LiveEvents/Join");
        See("MainView/Leaderboard/Empty");
        Admire("next");
        Tap(Picture("Nav_Battle"));
        UIOverlayManager.instance!.OpenMailbox();
        See(Mention("Mail/SeasonPlace"));
        Admire("mail");
    }

    /// <summary>The news of attacks in the meantime is put aside.</summary>
    void LetPassUntil(DateTimeOffset time, string sight)
    {
        // Five seconds are added so the moment has surely passed: an event ending in two hours
        // makes a jump of two hours and five seconds.
        LetPass(time - ServerTime.Now + TimeSpan.FromSeconds(5));
        // Asks for fresh news of attacks now, so that it does not cover a later step.
        PvPManager.instance!.SetDirty();
        if (Within(3, () => UIPvPDefendHistory.instance is { isOpen: true }))
            Tap(Picture("Arrow_Left"));
        See(sight);
    }
}
