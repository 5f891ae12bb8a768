/*
 * Plays whole battles and repeats them from their recorded moves, to make sure that seed and moves
 * alone determine the result. The fingerprints which the game takes along the way are compared, so
 * a deviation is found at the move where it arises.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Combat;

public class BattleTests
{
    /// <summary>
    /// Played and replayed battle must both come from here, since another lineup, level or ability
    /// would part them from the start.
    /// </summary>
    static Battle Make(int seed, bool isWatched = false)
    {
        var battle = new Battle(seed, Heroes.All(), Heroes.All(3), isWatched, topMmr: 300);
        for (int slot = 0; slot < Team.MAX_TEAM_SIZE; slot++)
        {
            Heroes.Teach(battle.Bottom(slot), new Slap());
            Heroes.Teach(battle.Top(slot), new Slap());
        }
        return battle;
    }

    /// <summary>Moves and rolls are pinned: what changes them makes stored battles worthless, so it must be a rule that was meant to change.</summary>
    [Theory]
    [InlineData(1, 35, 357)]
    [InlineData(77, 25, 389)]
    [InlineData(-500, 15, 306)]
    public void ABattleEndsAndItsReplayNeverLeavesIt(int seed, int moves, int rolls)
    {
        var played = Make(seed, isWatched: true);
        var actions = played.Fight(seed);
        Assert.NotNull(played.end);
        Assert.Equal((moves, rolls), (actions.Count, played.game.RandomGenerator.numRolls));

        // Built without the watching view, so the comparison also shows that being watched changes
        // neither rolls nor state.
        var replayed = Make(seed);
        foreach (var action in actions)
            Assert.True(replayed.Submit(action));

        Assert.Null(played.game.Fingerprints!.FindDifference(replayed.game.Fingerprints!));
        Assert.Equal(played.game.Fingerprints.Hashes, replayed.game.Fingerprints!.Hashes);
        Assert.Equal(played.end.result, replayed.end!.result);
    }

    [Fact]
    public void AReplayThatGoesAstrayNamesTheFirstMoveAndValue()
    {
        var played = Make(3);
        var actions = played.Fight(3, maxMoves: 4);
        var replayed = Make(3);
        replayed.Submit(actions[0]);
        replayed.Submit(actions[1]);
        // Disturbed after two moves, so the third is the first whose fingerprint differs. Top slot
        // 4 is reported as unit 10, the last of two teams of five.
        replayed.Top(4).mana += 7;
        replayed.Submit(actions[2]);

        string? difference = played.game.Fingerprints!.FindDifference(replayed.game.Fingerprints!);
        Assert.StartsWith("Move 3: Mana of unit 10: ", difference);
    }
}
