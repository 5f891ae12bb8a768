/*
 * Follows the arena road from its first reward to the leagues, comparing gems, gold and the number
 * of claimed rewards before and after each step. Promotions are brought about in two ways:
 * ComeBackWith changes the player on the server and restarts the game, while TheLeagues wins a
 * real battle from just below the threshold. AwaitPromotion, HearOut and TapThrough then carry the
 * story through the celebration, the talk and the loot. The claims run on from one story to the
 * next, so their order matters.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("arena", "The road through the arenas: a newcomer's, its first rewards, a promotion, and the leagues")]
sealed class ArenaTour : FightingTour
{
    /// <summary>
    /// No array yet means that nothing has been claimed, hence zero.
    /// </summary>
    int Claims => Record.arenaProgress!.rewardsClaimed?.Length ?? 0;

    protected override void Play()
    {
        OpenGame();
        OpenRoad();
        Check(Count("Word/Claim") == 1 && !Sees("Word/Claimed"));
        Press(Key.Escape);
        ArriveInLobby();

        APromotionIsCelebratedOnce();
        RewardsAreCollectedInTurn();
        TheLeagues();
    }

    void APromotionIsCelebratedOnce()
    {
        int gems = Record.GetResourceCount(SpecType.GEMS);
        ComeBackWith(new() { Trophies = 412, ShowsPromotion = true });
        Tap("Word/Ok");
        HearOut(() => Record.GetResourceCount(SpecType.GEMS) == gems + 20);
        TapThrough(() => IsInLobby);
        CloseGame();
        OpenGame();
        Frames(60);
        // The 60 frames give a second celebration time to show itself; being in the lobby with the
        // same gems proves that the promotion paid its 20 only once.
        Check(IsInLobby && Record.GetResourceCount(SpecType.GEMS) == gems + 20);
    }

    void RewardsAreCollectedInTurn()
    {
        OpenRoad();
        See("Common/WonAndWaiting");
        // Several rewards may be waiting, yet just one can be claimed: the next opens when the one
        // before it is taken.
        Check(Count("Word/Claim") == 1);
        Tap("Word/Claim");
        Until(() => Claims == 1);
        TapThrough(() => IsCalm && UIArenaRewardPath.instance!.isInFocus);

        // Read after the first claim, so that the 40 gold checked below belong to the second
        // alone.
        int gold = Record.GetResourceCount(SpecType.GOLD);
        Tap("Word/Claim");
        Until(() => Claims == 2 && Count("Word/Claimed") == 2);
        Check(Record.GetResourceCount(SpecType.GOLD) == gold + 40);
        See($"{gold + 40}");
        Admire("collected");

        Tap(Picture("Arrow_Up"));
        // The arrow shows only while the road is scrolled away from the player's place, so its
        // going means the scroll has arrived.
        SeeNoMore(Picture("Arrow_Up"));
        Admire("where the player stands");
        Tap(Picture("Sign_Info"));
        See("MainView/ArenaPath/BattleRewards");
        Press(Key.Escape);
        SeeNoMore("MainView/ArenaPath/BattleRewards");
        Until(() => IsCalm);
        Press(Key.Escape);
        ArriveInLobby();
    }

    /// <summary>One who owns everything gets there by a battle, though not always by the first.</summary>
    void TheLeagues()
    {
        for (bool isWon = false; !isWon;)
        {
            // Done again for each attempt, so a defeat that costs trophies does not move the
            // start: every battle begins at 2999 and any gain ends the loop.
            Prepare(Preparation.FarAdvanced with { Trophies = 2999, TeamLevel = 20, ArenaHeroesAtLevel = 20 });
            StepUp();
            FightToTheEnd();
            Tap("Word/Claim");
            isWon = Trophies > 2999;
        }
        AwaitPromotion();
        Check(!Sees("MainView/ArenaPath/NewHeroes"));
        Press(Key.Escape);
        // The talk counts as paid once the promotion is recorded at the present trophies.
        HearOut(() => Record.pvpPlayerDataObject!.lastPromoteMMR == Trophies);
        TapThrough(() => IsInLobby);

        // The third of these is cards, which nobody can use any more.
        OpenRoad();
        int gold = Record.GetResourceCount(SpecType.GOLD);
        // Two were claimed earlier and Prepare leaves them claimed, so the count goes on with 3, 4
        // and 5.
        for (int claims = 3; claims <= 5; claims++)
        {
            ScrollTo("Word/Claim");
            Tap("Word/Claim");
            Until(() => Claims == claims);
            TapThrough(() => IsCalm && UIArenaRewardPath.instance!.isInFocus);
        }
        Check(Record.GetResourceCount(SpecType.GOLD) > gold + 80);
        // This sum is shown with digit groups, such as 12,345 in English, unlike the small one
        // looked for earlier.
        See($"{Record.GetResourceCount(SpecType.GOLD):n0}");

        Tap(Picture("Arrow_Up"));
        See("MainView/ArenaPath/SeasonEnds");
        Admire("leagues");
        Press(Key.Escape);
        ArriveInLobby();
    }

    void ComeBackWith(Preparation preparation)
    {
        // The server's copy is changed first and the game closed after, so the new start loads it.
        // StartGame is followed by the wait for the promotion, which comes up before the lobby can
        // be reached.
        World.Server.Prepare(Record.uid, preparation);
        CloseGame();
        World.StartGame();
        AwaitPromotion();
    }

    void AwaitPromotion()
    {
        See("MainView/ArenaPath/Promoted", seconds: 60);
        Frames(90);
        Admire("promotion");
    }

    void OpenRoad()
    {
        Admire("sign");
        Tap(Picture("Trophy"));
        See("MainView/ArenaPath/Title");
        // The road scrolls and fills itself after opening; a tap before both are done could land
        // on something that moves away.
        Until(() => IsCalm && UIArenaRewardPath.instance is { scroller.isTweening: false } road && road.IsLoaded());
    }

    /// <summary>A milestone pays when its talk is over.</summary>
    void HearOut(Func<bool> isPaid)
    {
        See(Thing<Balloon>());
        Admire("talk");
        // Payment is looked for during 0.6 seconds before each tap, so no tap follows a talk that
        // has paid. With 20 taps it gives up after about 12 seconds and leaves the failure to the
        // wait below.
        for (int taps = 0; taps < 20 && !Within(0.6, isPaid); taps++)
            Tap(At(0.5f, 0.995f));
        Until(isPaid, what: "the talk's reward");
    }

    /// <summary>Hurries the showing of loot along.</summary>
    void TapThrough(Func<bool> isOver)
    {
        Frames(30);
        for (int taps = 0; taps < 80 && !isOver(); taps++)
        {
            // Tapping stops while the lobby or the road is in front, since there the tap would
            // press something of theirs instead of hurrying the loot.
            if (UIOverlayController.instance!.GetFrontOverlay() is not (UIMainView or UIArenaRewardPath))
                Tap(At(0.5f, 0.93f));
            Frames(20);
        }
        Until(isOver, what: "the loot to have been shown");
    }
}
