/*
 * Plays four battles in a row and keeps one running score of wins, losses and chests across them:
 * 1-0, 1-1, 2-1, 2-2. StepUp, AwaitTurn, TakeTurn and FightToTheEnd come from the base class and
 * do the fighting; each story adds its own events and then checks Record. Because the checks name
 * absolute scores, the stories cannot be reordered or left out singly.
 */
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Server;
using Orvane.Zarkona.View;

namespace Orvane.Zarkona.Tours;

/// <summary>From "Step up" to the reward and back. The server replays every battle, and counts none whose moves lead elsewhere.</summary>
[Tour("battle", "A victory, a forfeit, a victory through every kind of trouble, and a defeat")]
sealed class BattleTour : FightingTour
{
    /// <summary>
    /// No chests to begin with, so that the counts checked later, one and then two, are those the
    /// victories brought.
    /// </summary>
    protected override Preparation Newcomer => new() { ArenaHeroesAtLevel = 12, Chests = [] };

    (int Wins, int Losses) Score => (Record.pvpPlayerDataObject!.numWins, Record.pvpPlayerDataObject.numLoss);

    /// <summary>
    /// A slot that is null counts as empty, as does one that says so.
    /// </summary>
    int Chests => Record.chestUnlocks!.slots!.Count(static slot => slot?.IsEmpty() == false);

    protected override void Play()
    {
        OpenGame();
        AVictory();
        AForfeit();
        AVictoryThroughTrouble();
        ADefeat();
    }

    void AVictory()
    {
        int before = Trophies;
        StepUp();
        See(Thing<StartGameView>());
        See("Arena/ArenaNum");
        AwaitTurn();
        Admire("first turn");
        // Tooltips are read during the first turn, while the cards stand still and none has yet
        // fallen.
        ReadAbout(Own[0]);
        ReadAbout(Enemies[0]);
        FightToTheEnd();
        Check(Casts > 0, "a skill was used");
        Check(AimedCasts > 0, "a skill went to the chosen target");

        See("MatchCombat/Victory");
        See("MainView/ArenaPath/BattleRewards");
        See($"+{Trophies - before}");
        Admire("victory");
        Check(Score == (1, 0) && Trophies > before && Chests == 1);
        Tap("Word/Claim");
        ArriveInLobby();
        See(Picture("Gold"));
        Admire("back in the lobby");
    }

    void AForfeit()
    {
        StepUp();
        AwaitTurn();
        TakeTurn();
        Tap(Picture("Sign_Pause"));
        Tap("MainView/Matchmaking/ForfeitWord");
        Tap("Word/Stay");
        Tap("MatchCombat/Resume");
        AwaitTurn();
        TakeTurn();
        // Asking to forfeit and then staying must cost nothing: the score is as before, and the
        // battle goes on for another turn.
        Check(Score == (1, 0));

        Tap(Picture("Sign_Pause"));
        Tap("MainView/Matchmaking/ForfeitWord");
        See("MainView/Matchmaking/ForfeitQues");
        // The same words may stand on the pause menu too; being near "stay" picks the button that
        // answers the question.
        Tap(Words("MainView/Matchmaking/ForfeitWord").Near("Word/Stay"));
        ArriveInLobby();
        Check(Score == (1, 1));
    }

    /// <summary>Each trouble comes while tiles are in the air.</summary>
    void AVictoryThroughTrouble()
    {
        int before = Trophies;
        StepUp();
        // The last size is the one the tour was started with, so the window is back to normal for
        // the rest.
        foreach (var (width, height) in (ReadOnlySpan<(int, int)>)[(960, 1280), (500, 1100), Options.Size])
        {
            AwaitTurn();
            TakeTurn();
            World.Resize(width, height);
            Frames(10);
            LetPass(TimeSpan.FromMinutes(1));
        }
        // The line is cut before the end, so the result cannot reach the server and the connection
        // error must follow.
        CutLine();
        FightToTheEnd();

        See("Error/ConnectionError", seconds: 90);
        MendLine();
        // One retry may come too early after the line is mended, so it is tapped again every four
        // seconds until the reward can be claimed.
        while (!Within(4, () => Sees("Word/Claim")))
            Tap("Word/Retry");
        See($"+{Trophies - before}");
        Check(Score == (2, 1) && Trophies > before && Chests == 2);
        Tap("Word/Claim");
        ArriveInLobby();
    }

    void ADefeat()
    {
        // At 5000 trophies the opponents are expected to be far too strong for this team, so
        // fighting on leads to the defeat.
        Prepare(new() { Trophies = 5000 });
        StepUp();
        FightToTheEnd();
        See("MatchCombat/Defeat");
        See("MatchCombat/Onward");
        Admire("defeat");
        Check(Score == (2, 2) && Trophies < 5000 && Chests == 2);
        Tap("MatchCombat/Onward");
        ArriveInLobby();
    }

    void ReadAbout(UnitView card)
    {
        var tooltip = Thing<UIAbilityTooltip>();
        // The tooltip lasts only as long as the card is held, so it is looked at inside the
        // callback and must be gone after it.
        HoldWhile(PlaceOf(card), () =>
        {
            See(tooltip);
            Admire("tooltip");
        });
        SeeNoMore(tooltip);
    }
}
