/*
 * Checks which skill or swap CombatAI chooses, how many random draws the choice costs, and what
 * TileForecast says a tile is worth. MakeBattle builds a battle of two teams from a seed and
 * MakeAI ties a CombatAI to it; the tests then call GetNextAction and report casts or moves back
 * through OnCompleteAction. The number of draws matters as much as the choice, because one draw
 * more or less shifts what the shared stream gives to later choices. Forecast values a tile
 * without any AI.
 */
using Orvane.Game.Tests.Combat;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;
using static Orvane.Zarkona.MatchCombat.MatchCombatGame;

namespace Orvane.Game.Tests.Ai;

public class CombatAITests
{
    sealed class Forbid(Predicate<MatchReport> isForbidden) : ITutorialRestriction
    {
        public bool IsMoveRestricted(MatchReport matchReport) => isForbidden(matchReport);
    }

    /// <summary>
    /// The test runner makes a new instance for each test, so each starts at seed 5. AIs from
    /// MakeAI draw from this one stream, which lets a test count draws from outside.
    /// </summary>
    readonly RandomUtil.Generator random = new(5);

    static Battle MakeBattle(int seed, bool hasSkills = true)
    {
        var battle = new Battle(seed, Heroes.All(), Heroes.All());
        // Without skills the condition fails before the first round, so no hero is taught Slap and
        // the choice comes down to swaps.
        for (int slot = 0; hasSkills && slot < Team.MAX_TEAM_SIZE; slot++)
        {
            Heroes.Teach(battle.Bottom(slot), new Slap());
            Heroes.Teach(battle.Top(slot), new Slap());
        }
        return battle;
    }

    CombatAI MakeAI(Battle battle, TeamSide side = TeamSide.BottomSide, uint mmr = 0, int matchAcc = 150)
    {
        var ai = new CombatAI();
        ai.Init(random, mmr, matchAcc, battle.game, battle.board, side);
        return ai;
    }

    /// <summary>The validator's check: its own computer players must choose what was recorded, from the seeds alone.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 800)]
    [InlineData(3, 5000)]
    public void Battles_of_two_computers_end_and_repeat(int seed, uint mmr)
    {
        // Builds battle, stream and players anew on each call. Two equal lists of actions and roll
        // counts therefore show that the seed and the rating alone decide the course of a battle.
        List<(PlayerAction, int, int, int)> Play()
        {
            var battle = MakeBattle(seed);
            var stream = new RandomUtil.Generator(seed);
            // The order must follow the numbers of the sides, since the current turn is cast to
            // int and used as the index below. Both players draw from the same stream, so the
            // order of their turns decides who gets which draw.
            var players = new[] { TeamSide.TopSide, TeamSide.BottomSide }.Select(side =>
            {
                var ai = new CombatAI();
                ai.Init(stream, mmr, 150, battle.game, battle.board, side);
                return ai;
            }).ToArray();

            var actions = new List<(PlayerAction, int, int, int)>();
            while (!battle.game.IsGameOver())
            {
                var ai = players[(int)battle.game.currentBoardTurn];
                var action = ai.GetNextAction()!;
                Assert.Equal(uint.MaxValue, action.uuid);
                // The match has to include the tile swapped to, not just any tile on the board.
                if (action is PlayerActionSwapTile swap)
                    Assert.True(battle.board.PreviewSwapMove(swap.from, swap.to)!.IsTileMatched(swap.to));
                Assert.True(battle.Submit(action), $"{action} was refused");
                // Reported only once the battle has taken the action, so the AI does not book a
                // move that was refused.
                ai.OnCompleteAction(action);
                actions.Add((action, action.numAiRolls, action.numBoardRolls, action.numGameRolls));
                Assert.True(actions.Count < 2000);
            }
            // Makes sure at least one skill was cast; otherwise the comparison would cover swaps
            // alone.
            Assert.Contains(actions, entry => entry.Item1 is PlayerActionUseSkill);
            return actions;
        }
        Assert.Equal(Play(), Play());
    }

    [Fact]
    public void A_swap_costs_four_draws_for_each_move_and_two_for_the_choice()
    {
        var battle = MakeBattle(4, hasSkills: false);
        int moves = battle.board.GetAllPossibleMoves().Count;
        var action = MakeAI(battle).GetNextAction();
        Assert.IsType<PlayerActionSwapTile>(action);
        // With 10 possible moves this would be 4 × 10 + 2 = 42 draws. A move left out or looked at
        // twice would change the sum.
        Assert.Equal(4 * moves + 2, action.numAiRolls);
    }

    [Fact]
    public void Weak_opponents_cast_on_every_other_turn_at_most()
    {
        var battle = MakeBattle(4);
        var ai = MakeAI(battle);
        var casts = new List<int>();
        for (int turn = 1; turn <= 7; turn++)
        {
            // The casts are reported to the AI but never submitted, so nobody is hurt and only the
            // AI's own bookkeeping holds it back. The loop would list a turn twice if it allowed
            // two casts; the action that ends it is dropped.
            while (ai.GetNextAction() is PlayerActionUseSkill skill)
            {
                ai.OnCompleteAction(skill);
                casts.Add(turn);
            }
            battle.game.StartTurn();
        }
        Assert.Equal([3, 5, 7], casts);

        // The eighth turn has begun and the last cast was on the seventh, so by the rhythm above
        // this turn would pass without one. Full credit overrides that.
        ai.TutorialForceSpellCreditFull();
        Assert.IsType<PlayerActionUseSkill>(ai.GetNextAction());
    }

    [Fact]
    public void A_cast_costs_draws_for_caster_candidates_and_target()
    {
        var battle = MakeBattle(4);
        // One enemy dead leaves four as candidates, and the taunt then settles which of them is
        // the target.
        battle.Top(2).life = 0;
        battle.game.TopSideTeam.SetTaunt(battle.Top(3).unitCombatId, true);
        var ai = MakeAI(battle, mmr: 3000);
        for (int i = 0; i < 20; i++)
        {
            int before = random.numRolls;
            var skill = Assert.IsType<PlayerActionUseSkill>(ai.GetNextAction());
            Assert.Equal(battle.Top(3).unitCombatId, skill.targetId);
            // 2 draws for the caster, 2 for each of the four living enemies and 2 for the target
            // make 12, although the taunt leaves no real choice.
            Assert.Equal(2 + 4 * 2 + 2, random.numRolls - before);
        }
    }

    [Fact]
    public void Restricted_swaps_are_never_chosen()
    {
        var battle = MakeBattle(4, hasSkills: false);
        var ai = MakeAI(battle);
        // Judges a move by the first tile of its first match group only; a red group further back
        // does not forbid it.
        var noRed = new Forbid(report => report.matchGroups[0].GetAllMatchedTiles()[0].element == TileElement.Red);
        ai.ApplyTutorialRestriction(noRed);
        for (int i = 0; i < 100; i++)
        {
            var swap = Assert.IsType<PlayerActionSwapTile>(ai.GetNextAction());
            Assert.False(noRed.IsMoveRestricted(battle.board.PreviewSwapMove(swap.from, swap.to)!));
        }

        // When no move is allowed the AI returns null and draws nothing, so such a turn does not
        // shift the stream for later choices.
        int before = random.numRolls;
        var nothing = new Forbid(_ => true);
        ai.ApplyTutorialRestriction(nothing);
        Assert.Null(ai.GetNextAction());
        Assert.Equal(before, random.numRolls);
        ai.RemoveTutorialRestriction(nothing);
        Assert.NotNull(ai.GetNextAction());
    }

    /// <summary>All heroes have 100 attack; from slot 0 on they are red, green, blue, yellow and purple.</summary>
    [Theory]
    [InlineData(TileElement.Red, 2, 150)]
    [InlineData(TileElement.Blue, 2, 66)]
    [InlineData(TileElement.Red, 0, 100)]
    [InlineData(TileElement.Yellow, 7, 150)]
    [InlineData(TileElement.Yellow, 5, 66)]
    [InlineData(TileElement.None, 5, 0)]
    public void Tiles_are_worth_the_damage_they_would_do(TileElement element, int column, int expected) =>
        Assert.Equal(expected, Forecast(MakeBattle(1, hasSkills: false), element, column));

    /// <summary>
    /// The target is the green hero in slot 1, whom a red tile in column 2 hits for 150 when
    /// nothing else weighs in. Each step changes one thing about it and compares with that number.
    /// </summary>
    [Fact]
    public void The_state_of_the_target_counts()
    {
        var battle = MakeBattle(1);
        var target = battle.Top(1);
        // Resets mana and life before each change, but not the dodge chance, which is why the
        // dodge case comes last.
        int Change(Action change)
        {
            (target.mana, target.life) = (0, target.lifeMax);
            change();
            return Forecast(battle, TileElement.Red, 2);
        }
        Assert.Equal(150, Change(() => { }));
        // A fifth of its life left doubles the worth from 150 to 300; the range allows for
        // rounding.
        Assert.InRange(Change(() => target.life = target.lifeMax / 5), 300, 301);
        // Mana at 83 percent lowers the worth to about 125, yet full mana on the next line brings
        // back the whole 150.
        Assert.InRange(Change(() => target.mana = target.manaMax * 83 / 100), 124, 126);
        Assert.Equal(150, Change(() => target.mana = target.manaMax));
        Assert.Equal(75, Change(() => target.dodgeChance.baseValue = 50));

        // With the front unit gone the tile is shared by the red and the blue hero behind it.
        target.life = 0;
        battle.game.TopSideTeam.RemoveDeadUnitsFromBoard(null);
        // Each hero counts half: 100 / 2 = 50 for the red one and 66 / 2 = 33 for the blue one.
        Assert.Equal(50 + 33, Forecast(battle, TileElement.Red, 2));
    }

    /// <summary>
    /// Prepares a new forecast on each call, after the test has changed the teams, so no value from
    /// an earlier state can linger. The bottom team attacks and the top team is hit.
    /// </summary>
    static int Forecast(Battle battle, TileElement element, int column)
    {
        var forecast = new TileForecast();
        forecast.Prepare(battle.game.BottomSideTeam, battle.game.TopSideTeam, battle.game.CombatOptions, 8);
        return forecast.GetAttack(new() { element = element, position = new(column, 0) });
    }
}
