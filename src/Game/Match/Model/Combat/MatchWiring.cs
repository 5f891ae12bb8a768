using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// How the rules and the board work together. The battle's scene and the validator both go through here,
/// since the slightest difference between them makes an honest battle fail its replay.
/// </summary>
public static class MatchWiring
{
    /// <summary>Views hear of each pass of the board before the rules do.</summary>
    public static void Connect(MatchCombatGame game, MatchBoardManager board)
    {
        board.OnMatchGroupsResolved += game.OnMatchAttack;
        board.OnMoveResolveEnd += game.OnMoveResolveEnd;
        game.GetBoardSize = board.GetBoardSize;
        game.GetBoardTileInfo = board.GetBoardTileInfo;
        game.TriggerBoardTileElimination = board.MakeCustomTileElimination;
        game.ConvertBoardTiles = board.ConvertTile;
        game.OverrideBoardElement = board.OverrideAllowedElements;
        game.ResetBoardElement = board.ResetAllowedElements;
        game.EnsurePossibleMove = board.EnsurePossibleMove;
        game.SubmitActivateSpecialTileMove = board.MakeActivateSpecialTileMove;
        game.SubmitSwapMove = board.MakeSwapMove;
    }

    /// <summary>Starts the turn of the side that has been given it. Its tiles go towards the other side, and new ones follow from its own.</summary>
    public static void StartTurn(MatchCombatGame game, MatchBoardManager board)
    {
        board.SetGravityDirection(game.currentBoardTurn == MatchCombatGame.TeamSide.BottomSide
            ? MatchBoardData.GravityDirection.BottomToTop : MatchBoardData.GravityDirection.TopToBottom);
        game.StartTurn();
    }
}
