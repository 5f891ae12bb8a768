using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.View;

namespace Orvane.Game.Tests.InBattle;

public sealed class WholeBattleTests : BattleSceneTest
{
    [Fact]
    public void Battles_played_by_hand_one_after_another_pass_the_validator()
    {
        using var warnings = new LogEar((text, _) => WrongName.Is(text) || text.Contains("sync ID"));
        var played = new List<PlayerAction>();
        // The ten share one scene, so what a battle leaves behind can upset the next. From the
        // second on they even start from a board that was not allowed red.
        for (int number = 0; number < 10; number++)
        {
            var battle = Begin(number);
            PlayToTheEnd();
            // The life bars and cards need time to catch up before they are compared with the
            // units.
            FrameLoop.Run(2);
            foreach (var unit in Rules.TopSideTeam.GetAllUnits(false).Concat(Rules.BottomSideTeam.GetAllUnits(false)))
            {
                var card = Manager.gameView.GetUnitView(unit.unitCombatId)!;
                Assert.Equal((unit.life, unit.IsDead()), (card.lifeBar.Life, card.isVisuallyDead));
            }
            (battle.actions, battle.result) = ([.. Manager.PlayerActions], Rules.gameEndResult);
            // The request now carries the actions and the result of the battle just played, and
            // the validator has to come to the same by replaying them.
            Assert.True(new BattleValidator().Validate(battle).success, $"Battle {number} fails its replay.");
            played.AddRange(Manager.PlayerActions);
            // As after a battle that ends while a skill keeps an element from falling.
            Manager.Board.OverrideAllowedElements(TileElement.All & ~TileElement.Red);
        }
        Assert.Empty(warnings.Heard.Distinct());
        // Makes sure that the ten battles did include a skill of the player's, or the taps in
        // PlayToTheEnd would go untested.
        Assert.Contains(played, action => action is PlayerActionUseSkill { teamSide: MatchCombatGame.TeamSide.BottomSide });
    }

    [Fact]
    public void Nothing_counts_after_the_end_and_every_effect_comes_back()
    {
        Begin();
        PlayToTheEnd();
        int moves = Manager.PlayerActions.Count;
        var (from, to) = AnySwap();
        Drag(from, to);
        // The drag tries the way through the board and this call goes straight to the manager.
        // Neither may add an action.
        Manager.OnPlayerSubmitSwapTile(Rules.currentBoardTurn, from, to);
        FrameLoop.Run(5);

        Assert.Equal((moves, 1), (Manager.PlayerActions.Count, EndsPlayed));
        AssertBoardIsTheModel();
        var pools = new List<GameObjectPool>();
        Manager.gameView.effectParent.Parent!.GameObject.GetComponentsInChildren(pools);
        // Whatever is still in use five seconds after the end was not given back. AbilityReady is
        // left out of this.
        Assert.Empty(pools.Where(pool => pool.inUseCount > 0 && pool.Name != "AbilityReady").Select(pool => pool.Name));
    }

    [Fact]
    public void A_turn_with_one_plain_match_passes_on_within_a_second_and_a_half()
    {
        // Tries battle after battle until a swap removes exactly three tiles. A chain of two
        // matches makes at least six and is passed over, as its show would take longer.
        for (int number = 0; ; number++)
        {
            Begin(number);
            int tiles = 0;
            void Count(GameEventTileAttack attack) => tiles += attack.attacks.Count;
            Rules.EventTileAttack += Count;
            var (from, to) = AnySwap();
            double start = Time.Now;
            int turn = Rules.turnNum;
            Player.SubmitSwapTiles!(from, to);
            // Can be taken off straight away, because the attacks are raised inside the call
            // above.
            Rules.EventTileAttack -= Count;
            if (tiles != 3)
                continue;
            Finger.WaitUntil(() => Rules.turnNum > turn);
            Assert.InRange(Time.Now - start, 0.6, 1.55);
            return;
        }
    }

    [Fact]
    public void An_effect_that_fails_is_logged_and_its_change_of_the_board_still_comes()
    {
        Begin();
        var context = Manager.GetNewAbilityContext();
        // Both Failing effects throw, and the elimination behind them must happen all the same.
        // The cell (0, 0) is named twice to see that a repeated cell does no harm.
        context.RunCombatEffect(new Failing(), new Failing().Then(new CombatEffectBoardTileElimination(context, [new(0, 0), new(0, 0), new(4, 4)])));
        AwaitTurn();
        AssertBoardIsTheModel();
        // Counts the two errors and takes them out of the list in one go.
        Assert.Equal(2, Errors.RemoveAll(error => error.Contains(nameof(Failing))));

        // An ordinary turn afterwards shows that the queue still runs: the computer answers and
        // the player's turn comes again.
        var (from, to) = AnySwap();
        Drag(from, to);
        Assert.True(AwaitTurn());
        Assert.Contains(Manager.PlayerActions, action => action.teamSide == MatchCombatGame.TeamSide.TopSide);
    }

    [Fact]
    public void The_board_waits_with_a_skills_change_until_its_animation_has_come_so_far()
    {
        Begin();
        var cell = new VecInt2(3, 3);
        var before = Board.GetTileView(cell)!.Shown;
        var context = Manager.GetNewAbilityContext();
        // The change waits behind one second of animation, so the tile is still the old one at 0.9
        // seconds and the new one at 1.1. Its element stays, and only the type differs.
        context.RunCombatEffect(null, new CombatEffectWait(1).Then(new CombatEffectBoardTileConvert(context, [cell], before.Element, TileType.Crest)));
        FrameLoop.Run(0.9);
        Assert.Equal(before, Board.GetTileView(cell)!.Shown);
        FrameLoop.Run(0.2);
        Assert.Equal((TileType.Crest, before.Element), Board.GetTileView(cell)!.Shown);
    }

    [Fact]
    public void What_answers_a_match_is_shown_with_that_match_and_not_with_the_swap()
    {
        Begin();
        var answers = new List<Noted>();
        // Each match gets an effect of its own as its answer, run while the rules are still
        // working out the swap.
        Rules.EventTileAttack += _ =>
        {
            answers.Add(new());
            Manager.GetNewAbilityContext().RunCombatEffect(null, answers[^1]);
        };
        var (from, to) = AnySwap();
        Player.SubmitSwapTiles!(from, to);
        // No frame has run yet, so the answers exist but none may have been played.
        Assert.DoesNotContain(answers, answer => answer.IsPlayed);
        Finger.WaitUntil(() => answers[0].IsPlayed);
        // The board is still busy, so the answer came during the show and not after it.
        Assert.True(Board.IsPlayingViewEvents);
    }

    [Fact]
    public void A_board_without_a_move_is_mixed_before_the_player_needs_one()
    {
        Begin();
        var (from, to) = AnySwap();
        Drag(from, to);
        Finger.WaitUntil(() => Manager.PlayerActions is [_, .., PlayerActionSwapTile]);
        // Six cells to a row, with (row + 2 * column) % 5 as the element: row 0 reads 0, 2, 4, 1,
        // 3, 0 and row 1 reads 1, 3, 0, 2, 4, 1. Equal elements lie too far apart for any swap to
        // line up three, which the next line confirms.
        Manager.Board.TutorialSetBoardLayout([.. Enumerable.Range(0, 48).Select(cell => TileElementExtension.FromIndex((cell / 6 + cell % 6 * 2) % 5))]);
        Assert.Empty(Manager.Board.GetAllPossibleMoves());
        AwaitTurn();
        Assert.NotEmpty(Manager.Board.GetAllPossibleMoves());
        AssertBoardIsTheModel();
    }

    /// <summary>
    /// Seven steps make an octave: combo 1 is 1 and combo 8 is 2. A second octave would bring combo
    /// 15 to 4, but 3 is expected there.
    /// </summary>
    [Theory]
    [InlineData(1, 1), InlineData(2, 1.125f), InlineData(7, 1.8984375f), InlineData(8, 2), InlineData(15, 3)]
    public void A_chain_climbs_the_scale(int combo, float pitch) => Assert.Equal(pitch, GameViewEventTileAttack.PitchOf(combo));

    void PlayToTheEnd()
    {
        var mind = StandIn.MindFor(Manager);
        while (AwaitTurn())
        {
            AssertBoardIsTheModel();
            int moves = Manager.PlayerActions.Count;
            var action = mind.GetNextAction();
            mind.OnCompleteAction(action);
            if (action is PlayerActionSwapTile swap)
            {
                Drag(swap.from, swap.to);
            }
            else if (action is PlayerActionUseSkill skill)
            {
                // The target is tapped first, since the tap on the caster sends the skill off.
                TapHero(skill.targetId);
                TapHero(skill.casterId);
            }
            // Without this a choice that came to nothing would be made again and again, as
            // AwaitTurn would keep returning the same turn.
            Assert.True(Manager.PlayerActions.Count > moves, $"Nothing came of {action}.");
        }
    }

    sealed class Noted : CombatEffect
    {
        public bool IsPlayed { get; private set; }

        /// <summary>
        /// Returning null leaves the view nothing to wait for, so only the moment of playing is
        /// noted.
        /// </summary>
        public override IEnumerator? OnPlay(IMatchCombatGameView view)
        {
            IsPlayed = true;
            return null;
        }
    }

    sealed class Failing : CombatEffect
    {
        /// <summary>
        /// Not an iterator, so it throws at the call itself and not at the first step. The message
        /// carries the name by which the test finds it in Errors.
        /// </summary>
        public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new InvalidOperationException(nameof(Failing));
    }
}
