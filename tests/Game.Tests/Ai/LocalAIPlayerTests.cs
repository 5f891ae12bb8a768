/*
 * Runs LocalAIPlayer through whole turns and checks when it acts and in what order. Host gives it
 * a battle and lets a test say whether the combat view is busy; the Submit callbacks write each
 * step into hand and leave the board as it is. A test calls SetTurnStart, lets frames run and then
 * reads hand or the casters it collected.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Game.Tests.Combat;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Ai;

/// <summary>
/// Tests of one collection do not run at the same time, which matters because FrameLoop is static
/// and shared.
/// </summary>
[Collection(Foundation.SharedState.Name)]
public sealed class LocalAIPlayerTests : IDisposable
{
    sealed class Host : Component, IMatchCombatGameManager
    {
        public Battle battle = null!;
        public ClientData? clientData = new();
        public bool isCombatBusy;

        public MatchCombatGame Game => battle.game;
        public MatchBoardManager Board => battle.board;
        public bool IsPaused { get; set; }
        public bool IsResolvingBoardChange() => false;
        public bool IsPlayingCombatView() => isCombatBusy;
        public ClientData? GetClientData() => clientData;
        /// <summary>
        /// The plain name means the component's own StartTask, since an explicit interface member
        /// cannot be reached that way; so this does not call itself.
        /// </summary>
        FrameTask IMatchCombatGameManager.StartTask(IEnumerator steps) => StartTask(steps);
    }

    sealed class ForbidAll : ITutorialRestriction
    {
        public bool IsMoveRestricted(MatchReport matchReport) => true;
    }

    readonly GameObject root = new("battle");
    readonly Host host;
    readonly LocalAIPlayer player;
    readonly List<string> hand = [];

    public LocalAIPlayerTests()
    {
        // Game and Board read from battle, so it is set before the player gets hold of the host.
        host = root.AddComponent<Host>();
        host.battle = new Battle(4, Heroes.All(), Heroes.All());
        player = LocalAIPlayer.Create(new RandomUtil.Generator(1), 150, 200, host, MatchCombatGame.TeamSide.BottomSide);
        player.SubmitAboutToPickUpTile = _ => hand.Add("hover");
        player.SubmitPickUpTile = _ => hand.Add("pick up");
        player.SubmitPutDownTile = _ => hand.Add("put down");
        player.SubmitSwapTiles = (from, to) =>
        {
            Assert.True(host.Board.IsValidSwapMove(from, to));
            hand.Add("swap");
        };
    }

    public void Dispose() => root.DestroyNow();

    [Fact]
    public void A_hand_carries_the_swap_out_when_the_view_is_quiet()
    {
        host.isCombatBusy = true;
        player.SetTurnStart();
        FrameLoop.Run(10);
        Assert.Empty(hand);

        host.isCombatBusy = false;
        // After 0.4 quiet seconds the hand may already hover but must not have picked up a tile.
        FrameLoop.Run(0.4);
        Assert.DoesNotContain("pick up", hand);
        FrameLoop.Run(4);
        Assert.Equal(["hover", "pick up", "put down", "swap"], hand);
        // Ten more seconds add no step: one SetTurnStart leads to one swap.
        FrameLoop.Run(10);
        Assert.Equal(4, hand.Count);
    }

    [Fact]
    public void Restrictions_that_leave_no_move_are_dropped_for_the_turn()
    {
        player.ApplyTutorialRestriction(new ForbidAll());
        player.SetTurnStart();
        FrameLoop.Run(0.2);
        Assert.Empty(hand);
        // The restriction is still in place and forbids every move, yet a swap comes within these
        // six seconds, so the turn cannot get stuck.
        FrameLoop.Run(6);
        Assert.Contains("swap", hand);
    }

    [Fact]
    public void A_refused_cast_is_tried_again()
    {
        player.TutorialForceAIFullSpellCredit();
        foreach (var unit in host.Game.BottomSideTeam.GetHeroes(true))
            Heroes.Teach(unit, new PlayerAbility());
        var casters = new List<int>();
        player.SubmitUseSkill = (caster, target) =>
        {
            casters.Add(caster);
            // Refuses the first two casts and accepts the third.
            return casters.Count == 3;
        };
        player.SetTurnStart();
        // Goes frame by frame to stop right after the third cast, and gives up after 600 frames.
        for (int i = 0; i < 600 && casters.Count < 3; i++)
            FrameLoop.Run(FrameLoop.Step);
        player.SetTurnEnd();
        FrameLoop.Run(10);
        Assert.Equal(3, casters.Count);
        // A refused cast is repeated by the same caster, not passed on to another hero, and no
        // swap takes its place.
        Assert.Single(casters.Distinct());
        Assert.Empty(hand);
    }

    /// <summary>
    /// A rating of 150 uses row 200, so the row can lie above the rating, while 20000 has to make
    /// do with row 10000.
    /// </summary>
    [Theory]
    [InlineData(150, 200)]
    [InlineData(200, 200)]
    [InlineData(20000, 10000)]
    public void The_pace_follows_the_rating(uint mmr, int row) => Assert.Equal(row, LocalAIPlayer.GetConfig(new ClientData(), mmr).mmr);
}
