/*
 * Loads the battle's scene for a test and gives it the means to play: Begin starts a numbered or
 * given battle and runs to the player's first turn, Drag and TapHero act through the pointer, and
 * AwaitTurn runs frames until the next turn or the end. EndsPlayed ties these together, as it is
 * raised by the view's end event, cleared by Begin and read by AwaitTurn. Call Begin before
 * anything that touches the board.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.View;

namespace Orvane.Game.Tests.InBattle;

/// <summary>The base of tests in the battle's scene, with the game's own heroes, and a hand that plays by pointer events.</summary>
public abstract class BattleSceneTest : StageTest
{
    /// <summary>
    /// A field initializer runs before the base constructor, so the heroes are in place before the
    /// stage and the scene are.
    /// </summary>
    readonly ShippedHeroes heroes = new();

    protected BattleSceneTest()
    {
        Scenes.Load(BattleScene.Name, beside: true);
        Manager = Scenes.Find<MatchCombatGameManager>()!;
        Manager.gameView.EventGameEndPlayed += (_, _, _) => EndsPlayed++;
    }

    protected MatchCombatGameManager Manager { get; }

    protected int EndsPlayed { get; private set; }

    protected MatchBoardView Board => Manager.boardView;

    protected MatchCombatGame Rules => Manager.Game;

    protected LocalHumanPlayer Player => (LocalHumanPlayer)Manager.BottomSidePlayer!;

    public override void Dispose()
    {
        heroes.Dispose();
        base.Dispose();
    }

    /// <summary>Returns when the player may move.</summary>
    /// <param name="hero">One who has to take part.</param>
    protected ValidatorRequest Begin(int number = 0, string? hero = null) =>
        Begin(SampleBattle.Make(new(1, RandomBattles.FindHeroes(), hero == null ? [] : [hero]), number));

    protected ValidatorRequest Begin(ValidatorRequest battle)
    {
        SampleBattle.Begin(Manager, battle);
        // Must come before AwaitTurn, which would take the end of an earlier battle for the end of
        // this one.
        EndsPlayed = 0;
        AwaitTurn();
        return battle;
    }

    /// <summary>False when the battle is over instead.</summary>
    protected bool AwaitTurn()
    {
        // Runs no frame if the player can move already, and gives up after 5400 frames instead of
        // hanging.
        for (int frame = 0; EndsPlayed == 0 && !(Player.IsMyTurn() && Player.CanSubmitMoves()); frame++)
        {
            Assert.True(frame < 60 * 90, "The battle stands still.");
            FrameLoop.Run(FrameLoop.Step);
        }
        return EndsPlayed == 0;
    }

    protected Vector2 PlaceOf(VecInt2 cell) => Board.GetGlobalPositionForGrid(cell).AsVector2();

    protected void Drag(VecInt2 from, VecInt2 to)
    {
        Finger.Press(PlaceOf(from));
        Finger.MoveTo(PlaceOf(to));
        Finger.Release();
    }

    protected void TapHero(int unitId) => Finger.Tap(Manager.gameView.GetUnitPosition(unitId).AsVector2());

    /// <summary>
    /// Needs a board with a move on it, as the first of the list is taken unasked.
    /// </summary>
    protected (VecInt2 From, VecInt2 To) AnySwap() => Manager.Board.GetAllPossibleMoves()[0];

    protected void AssertBoardIsTheModel()
    {
        // Holds only for a board at rest: a tile still on its way or half faded fails the check of
        // place and alpha. The count comes first, so that a view too many is noticed, which the
        // walk over the cells would miss.
        var size = Manager.Board.GetBoardSize();
        Assert.Equal(size.x * size.y, Board.TileViews.Count);
        foreach (var cell in Manager.Board.BoardQuery(_ => true))
        {
            var tile = Board.GetTileView(cell.position)!;
            Assert.Equal((cell.tileType, cell.element), tile.Shown);
            Assert.Equal((Board.GetViewPositionForGrid(cell.position), 1f), (tile.Transform.LocalPosition, tile.viewCanvasGroup.Alpha));
        }
    }
}
