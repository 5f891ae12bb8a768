/*
 * Plays the quest window from end to end on a newcomer with known gems and points, and compares
 * the screen with the record after each step. Play runs the steps in a fixed order, because each
 * one starts from the gems, points and open quests that the one before has left. The later steps
 * move the clock past a day and past an event with the window still open, so the last one has to
 * bring game and server back to the same time before the lobby is checked.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Quest;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("quests", "Quests are swapped, finished and fetched, their points pay a row of rewards, and the day and the event end with the screen open")]
sealed class QuestsTour : Tour
{
    /// <summary>
    /// The amounts carry the checks below: 100 gems less one paid swap leave 90, and 26 points have
    /// grown to 34 once two quests are collected.
    /// </summary>
    protected override Preparation Newcomer => new() { Gems = 100, QuestPoints = 26, TeamLevel = 5 };

    QuestManager Quests => Record.quest!;

    protected override void Play()
    {
        OpenGame();
        Tap("MainView/Quests/Title");
        Until(() => Count("MainView/Quests/Another") == 3);
        OneIsSwappedForFreeAndOneForGems();
        Press(Key.Escape);
        ArriveInLobby();

        // Coming back to the window lists the quests again.
        World.Server.Prepare(Record.uid, new() { QuestsDone = [1, 2] });
        // The quests were finished on the server while the game was open, so it needs some time to
        // hear of them.
        LetPass(TimeSpan.FromMinutes(1));
        See("MainView/Quests/PopupDescComplete");
        Admire("notice");
        // One notice may follow another, so a gap is not enough: none may be seen for a whole 1.5
        // seconds.
        Until(() => !Within(1.5, () => Sees("MainView/Quests/PopupDescComplete")), what: "the notices to have passed");
        TwoNoticesKeepTheirOwnNumbers();
        Tap("MainView/Quests/Title");
        TwoAreCollected();
        TheRowIsCollected();
        OneIsFetchedAndOneComesWithTheDay();
        TheEventGoesAndAnotherComes();
        TheClockIsPutBack();
        Press(Key.Escape);
        ArriveInLobby();
        See("4/30");
        Admire("on the way");
    }

    void OneIsSwappedForFreeAndOneForGems()
    {
        string first = Quests.objectives![0]!.uid;
        Tap("MainView/Quests/Another");
        // The counter alone could change before the new quest is listed, so three swap buttons are
        // awaited too.
        Until(() => Quests.numReload == 1 && Count("MainView/Quests/Another") == 3);
        Check(Quests.objectives[0]!.uid != first);
        Tap("MainView/Quests/Another");
        Tap("Word/Ok");
        Until(() => Record.GetResourceCount(SpecType.GEMS) == 90 && IsCalm && Count("MainView/Quests/Another") == 3);
    }

    void TwoNoticesKeepTheirOwnNumbers()
    {
        UIQuestProgressAutoPopup.Announce(2, 0, 7);
        // Each notice shows its own step, 7 - 0 = 7 and 18 - 7 = 11, although the second is
        // announced before the first has been looked at.
        UIQuestProgressAutoPopup.Announce(2, 7, 18);
        See("+7");
        See("+11");
    }

    void TwoAreCollected()
    {
        Until(() => Count("Word/Claim") == 2);
        Admire("finished");
        bool havePassPointsLanded = false;
        // The listener is added before the tap, or the points could land unnoticed.
        UILootGainEventListener.GetListenerBySpecType(SpecType.BATTLE_PASS_POINTS)?.onLootFlyByTick.Add(() => havePassPointsLanded = true);
        Tap("Word/Claim");
        Until(() => havePassPointsLanded, what: "the points for the pass to land");
        See("MainView/Quests/Next");
        Tap("Word/Claim");
        See(new StringParamLoc("MainView/Quests/Points", [34]));
        Check(Count("MainView/Quests/Next") == 1);
        Admire("waiting");
    }

    void TheRowIsCollected()
    {
        for (int left = 3; left > 0; left--)
        {
            // The index has to move before the next tap, or the same reward could be tapped twice.
            // The three rewards take 30 of the 34 points.
            int before = Quests.claimIndex;
            Tap(Thing<Kit.RewardCell>(static cell => cell.State == Kit.Claim.Ready));
            Until(() => Quests.claimIndex != before);
            Frames(30);
        }
        // Taps away whatever covers the window, and gives up after 80 taps so that a stuck screen
        // cannot hold the loop forever.
        for (int taps = 0; taps < 80 && !UIQuestView.instance!.isInFocus; taps++)
        {
            Tap(At(0.5f, 0.93f));
            Frames(20);
        }
        See(new StringParamLoc("MainView/Quests/Points", [4]));
    }

    void OneIsFetchedAndOneComesWithTheDay()
    {
        Tap("MainView/Quests/Fetch");
        Tap("Word/Ok");
        // One quest was left after the two claims. The fetched one makes two, and the third place
        // stays empty until the next day fills it.
        Until(() => Count("MainView/Quests/Another") == 2 && Sees("MainView/Quests/Next"));
        World.Sleep(TimeSpan.FromHours(15));
        Until(() => Count("MainView/Quests/Another") == 3 && IsCalm);
        Check(Quests.numReload == 0);
        Admire("the next day");
    }

    void TheEventGoesAndAnotherComes()
    {
        var events = LiveEvents.LiveEventsSubManager.instance!;
        See("MainView/Quests/EventReward");
        // Goes five seconds beyond the end, so that the event is surely over by the game's own
        // clock.
        LetPass(events.liveEventSeasonsDataClient!.GetEndAt() - ServerTime.Now + TimeSpan.FromSeconds(5));
        SeeNoMore("MainView/Quests/EventReward");
        // Days must not pass between a new login and the call that asked for it.
        Until(() => !Within(1, () => OrvRestAPI.instance is { isAPIQueueEmpty: false } or { hasPendingRequest: true }), what: "all calls to be answered");
        LetPass(events.nextEventStart!.Value - ServerTime.Now + TimeSpan.FromSeconds(5));
        See("MainView/Quests/EventUnranked");
    }

    void TheClockIsPutBack()
    {
        World.Sleep(TimeSpan.FromHours(-2));
        // Duration drops the sign, so a game clock that runs ahead counts as much as one that
        // lags.
        Until(() => (ServerTime.Now - World.GetUtcNow()).Duration() < TimeSpan.FromSeconds(2), what: "the game to be on the server's clock again");
    }
}
