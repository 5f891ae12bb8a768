/*
 * Plays single touches on a battle's board and checks what the view shows and which actions the
 * manager records. Most tests start with Begin, which returns on the player's turn, then press,
 * drag or tap and look either at a tile's animator flags or at Manager.PlayerActions. Where the
 * exact frame matters they report to RawInput and step FrameLoop themselves; elsewhere Finger does
 * it.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.View;

namespace Orvane.Game.Tests.InBattle;

public sealed class TouchTests : BattleSceneTest
{
    static readonly VecInt2 middle = new(3, 3);

    /// <summary>
    /// A move of 31 is enough and one of 29 is not. The longer axis decides, so (31, 32) goes up
    /// the rows, and (-200, 150) still asks for one cell only.
    /// </summary>
    [Theory]
    [InlineData(31, 0, 1, 0), InlineData(0, -31, 0, -1), InlineData(-200, 150, -1, 0), InlineData(31, 32, 0, 1), InlineData(29, 0, 0, 0)]
    public void A_flick_within_one_frame_asks_for_one_swap(float x, float y, int column, int row)
    {
        Begin();
        // With the player's input locked the board still raises its request, which is what is
        // listened to here.
        Player.TutorialLockInput();
        var asked = new List<VecInt2>();
        Board.EventRequestSwapTile += asked.Add;
        Finger.Press(PlaceOf(middle));
        var start = RawInput.MousePosition;
        // The second way has its axes exchanged, all under one press. After (31, 0) it goes to (0,
        // 31), which would ask for (0, 1) if a press could ask twice.
        foreach (var way in (Vector2[])[new(x, y), new(y, x)])
        {
            RawInput.ReportMove(start + way);
            FrameLoop.Run(FrameLoop.Step);
        }
        Finger.Release();
        Assert.Equal(column == 0 && row == 0 ? [] : [new VecInt2(column, row)], asked);
    }

    [Fact]
    public void Press_and_swap_are_seen_in_their_own_frame()
    {
        Begin();
        FrameLoop.Run(0.5);
        var (from, to) = AnySwap();
        var tile = Board.GetTileView(from)!;
        // Reported raw, so that exactly one frame lies between the press and the check.
        RawInput.ReportMove(Stage.WorldToScreen(PlaceOf(from)));
        RawInput.Report(PointerButton.Left, true);
        FrameLoop.Run(FrameLoop.Step);
        Assert.True(tile.viewCanvasGroup.Transform.LocalScale.X > 1.05f);

        RawInput.ReportMove(Stage.WorldToScreen(PlaceOf(to)));
        FrameLoop.Run(FrameLoop.Step);
        Assert.NotEqual(Board.GetViewPositionForGrid(from), tile.Transform.LocalPosition);
        Finger.Release();
    }

    [Fact]
    public void A_refused_swap_goes_there_and_back_and_costs_nothing()
    {
        Begin();
        var right = new VecInt2(1, 0);
        var from = Manager.Board.BoardQuery(tile => !Manager.Board.IsValidSwapMove(tile.position, tile.position + right))[0].position;
        var tile = Board.GetTileView(from)!;
        Finger.Press(PlaceOf(from));
        Finger.MoveTo(PlaceOf(from + right));
        // Before the finger is up: between there and back it stands still for a frame.
        Assert.True(tile.IsMoving);
        Finger.Release();
        // Waits for the way back to be over. The same view must then be in the cell, no longer
        // pressed, with no action recorded.
        AwaitTurn();
        Assert.Same(tile, Board.GetTileView(from));
        Assert.False(tile.anim.GetBool(TileView.IsPointerDown));
        Assert.Empty(Manager.PlayerActions);
        AssertBoardIsTheModel();
    }

    [Fact]
    public void A_hint_comes_after_a_while_and_goes_with_the_first_touch()
    {
        Begin();
        // The two runs stop 0.2 seconds before and 0.2 after the waiting time, counted from the
        // start of the turn.
        FrameLoop.Run(Board.swapHintWaitTime - 0.2);
        Assert.Empty(Hinted());
        FrameLoop.Run(0.4);
        // The pattern matches exactly two hinted tiles, and these must make a valid swap with each
        // other.
        Assert.True(Hinted() is [var one, var other] && Manager.Board.IsValidSwapMove(one, other));
        Finger.Tap(PlaceOf(middle));
        Assert.Empty(Hinted());
    }

    [Fact]
    public void A_tile_that_is_held_before_the_turn_is_picked_up_with_it_unless_it_has_gone()
    {
        Begin();
        var (from, to) = AnySwap();
        Drag(from, to);
        // The pattern wants at least two actions with a swap at the end, so the player's own swap
        // is not enough: the computer must have answered. The press then falls between its move
        // and the player's turn.
        Finger.WaitUntil(() => Manager.PlayerActions is [_, .., PlayerActionSwapTile] && !Board.IsPlayingViewEvents);
        Finger.Press(PlaceOf(middle));
        AwaitTurn();
        Assert.True(Board.GetTileView(middle)!.anim.GetBool(TileView.IsPointerDown));

        int putDown = 0;
        Player.SubmitPutDownTile += _ => putDown++;
        var context = Manager.GetNewAbilityContext();
        // Takes the tile away from under the finger, which stays down until the last line. The
        // player must be told once that it was put down.
        context.RunCombatEffect(null, new CombatEffectBoardTileElimination(context, [middle]));
        AwaitTurn();
        Assert.Equal(1, putDown);
        Finger.Release();
    }

    [Fact]
    public void A_lesson_allows_its_own_swap_only_and_from_either_end()
    {
        Begin();
        var moves = Manager.Board.GetAllPossibleMoves();
        // Uses the second move, so that the first is a valid swap that only the lesson forbids.
        // The last drag runs from the far end back.
        Player.TutorialForceStartSwapHint(moves[1].from, moves[1].to);
        FrameLoop.Run(0.2);
        Assert.Equivalent(new[] { moves[1].from, moves[1].to }, Hinted());
        Drag(moves[0].from, moves[0].to);
        Assert.Empty(Manager.PlayerActions);
        Drag(moves[1].to, moves[1].from);
        Assert.Single(Manager.PlayerActions);
    }

    /// <summary>
    /// One tap chooses the enemy, a second drops it again, and a taunt overrules the choice.
    /// </summary>
    [Theory]
    [InlineData(1, false), InlineData(2, false), InlineData(1, true)]
    public void A_skill_goes_at_the_chosen_enemy_unless_it_was_dropped_or_another_taunts(int taps, bool isTaunted)
    {
        Begin();
        var enemies = Rules.TopSideTeam.GetAllUnits(true);
        var (caster, chosen, taunter) = (Rules.BottomSideTeam.GetAllUnits(true)[2], enemies[0], enemies[4]);
        Manager.GameObject.AddComponent<DebugMatchCombatManager>(debug => debug.matchCombatGameManager = Manager).OnUnitAction("GiveFullMana", 3);
        for (int i = 0; i < taps; i++)
            TapHero(chosen.unitCombatId);
        if (isTaunted)
        {
            Rules.TopSideTeam.SetTaunt(taunter.unitCombatId, true);
            // The taunt was set on the team directly, so the view has to be told by hand before
            // the next tap.
            Manager.gameView.HandleUnitTargetabilityChanged(taunter.unitCombatId);
            TapHero(chosen.unitCombatId);
        }
        // A tap on the caster is what casts, so the target has to be settled before it.
        TapHero(caster.unitCombatId);

        var cast = Assert.IsType<PlayerActionUseSkill>(Assert.Single(Manager.PlayerActions));
        // With no choice the original target is -1. Only then may the target differ from it, and
        // it must still be a unit of the top side.
        Assert.Equal(isTaunted ? taunter.unitCombatId : taps == 1 ? chosen.unitCombatId : -1, cast.originalTargetId);
        Assert.True(cast.targetId == cast.originalTargetId || taps == 2 && Rules.TopSideTeam.FindUnit(cast.targetId) != null);
    }

    [Fact]
    public void A_held_tile_shows_who_strikes_with_it_or_that_nobody_does()
    {
        Begin();
        // The fallen strike too.
        var fallen = Rules.BottomSideTeam.GetAllUnits(true)[0];
        fallen.TakeDamage(fallen.life);
        foreach (var element in TileElement.All.ToList())
        {
            // Passing false counts the fallen as well, unlike the lists above that pass true.
            int Count(Team team, Func<Unit, bool> fits) => team.GetAllUnits(false).Count(fits);
            int attackers = Count(Rules.BottomSideTeam, unit => unit.element == element);
            Finger.Press(PlaceOf(Manager.Board.BoardQuery(tile => tile.element == element)[0].position));
            // Either one mark for each attacker or a single mark for their absence, never both.
            // The marks on enemies of the weaker element come only if somebody attacks.
            Assert.Equal((attackers, attackers == 0 ? 1 : 0), (Shown("UnitTileElement"), Shown("UnitTileElementMissing")));
            Assert.Equal(attackers == 0 ? 0 : Count(Rules.TopSideTeam, unit => unit.element == element.GetStrongAgainst()), Shown("UnitElementStrong"));
            Finger.Release();
            // Gives the marks time to go, or they would be counted again with the next element.
            FrameLoop.Run(0.5);
        }

        int Shown(string pool) => Manager.gameView.GetVfxFactory()!.GetAllCreatedObjects(pool)!.Count();
    }

    [Fact]
    public void A_waiting_board_allocates_nothing()
    {
        Begin();
        // Lets whatever allocates only once happen before the count is taken. The counter covers
        // the current thread alone, and the three seconds after it must add not a single byte.
        FrameLoop.Run(8);
        long before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Run(3);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Read from the animators and not from the model, in the order of the tile views, so the order
    /// says nothing about which end of a swap is meant.
    /// </summary>
    List<VecInt2> Hinted() => [.. Board.TileViews.Where(tile => tile.anim.GetBool(TileView.Highlight_IsOn)).Select(tile => tile.gridPosition)];
}
