/*
 * Closes the game at three awkward moments and checks after reopening what the server has kept.
 * The second scene leaves the player in a new battle, which the third one fights to its decision.
 */
using Orvane.Zarkona.Server;

namespace Orvane.Zarkona.Tours;

[Tour("farewell", "The window is closed as the player is made, in the middle of a battle, and during the last blows of another")]
sealed class FarewellTour : FightingTour
{
    protected override Preparation Newcomer => new() { ArenaHeroesAtLevel = 20, Chests = [] };

    protected override void Play()
    {
        APlayerWhoIsBeingMadeIsKept();
        ABattleThatIsLeftCountsAsLost();
        ABattleThatIsDecidedCounts();
    }

    void APlayerWhoIsBeingMadeIsKept()
    {
        World.StartGame();
        Until(() => World.Calls.Contains("OrvAuth CreateAccountToken"));
        // The slower answers leave the creation unanswered when the window closes.
        World.AnswersAfter = 0.5;
        Until(() => World.Calls.Contains("OrvAuth Create"));
        World.AnswersAfter = 0;
        CloseGame();
        // Cleared so that the check below sees calls of the second start alone.
        World.Calls.Clear();
        OpenGame();
        Check(!World.Calls.Contains("OrvAuth Create"), "no second player is made");
    }

    void ABattleThatIsLeftCountsAsLost()
    {
        StepUp();
        AwaitTurn();
        CloseGame();
        OpenGame();
        StepUp();
        Check(Record.pvpPlayerDataObject is { numWins: 0, numLoss: 1 });
    }

    void ABattleThatIsDecidedCounts()
    {
        int before = Trophies;
        FightToTheDecision();
        // Ensures that the game closes before the battle has played out.
        Check(Battle.IsBattleOn, "the last blows are still playing");
        CloseGame();
        OpenGame();
        Check(Record.pvpPlayerDataObject!.numWins == 1 && Trophies > before);
    }
}
