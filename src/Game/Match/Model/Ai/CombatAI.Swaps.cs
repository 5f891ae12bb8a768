/*
 * Chooses a swap by weighing every possible matching move and drawing one of them.
 * GetTileSwapPosition sorts the moves, prepares a forecast for each side, previews the tiles each
 * allowed move would match and adds up their worth to both sides. The preview leaves its result in
 * matchedTiles, which GetMatchWeight and IsMatched then read, so it has to run first for each
 * move. Weights are kept in the order of the moves, because the drawn index is used on both lists.
 */
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Which two tiles: a swap is worth what it does for the own side and what it takes from the other.</summary>
public sealed partial class CombatAI
{
    /// <summary>
    /// A match worth 2 to the own side and 1 to the other weighs 0.6 * 2 + 0.4 * 1 = 1.6.
    /// </summary>
    static readonly Fix64 myShare = Fix64Util.Percent(60), otherShare = Fix64Util.Percent(40);
    static readonly Fix64 attackShare = Fix64Util.Ratio(1, 10), powerShare = Fix64Util.Ratio(1, 20);
    /// <summary>
    /// The lower bound keeps poor but allowed moves in the draw; a weight of 0 is left to
    /// restricted ones.
    /// </summary>
    static readonly Fix64 minMatchWeight = Fix64Util.Ratio(1, 10000), maxMatchWeight = 10;

    readonly TileForecast myForecast = new(), otherForecast = new();
    readonly List<(VecInt2 from, VecInt2 to)> moves = [];
    readonly List<MatchBoardTile> matchedTiles = [];

    bool GetTileSwapPosition(out VecInt2 from, out VecInt2 to)
    {
        var board = matchBoardManager.GetMatchBoardData();
        board.FindPossibleMatchMoves(int.MaxValue, moves);
        // The draw yields an index, so a repeated run picks the same move only if the order is the
        // same.
        ArrayUtil.StableSort(moves, CompareMoves);

        var (myTeam, otherTeam) = (combatGame.GetTeam(mySide), combatGame.GetOtherTeam(mySide));
        myForecast.Prepare(myTeam, otherTeam, combatGame.CombatOptions, board.SizeX);
        // The same forecast with the roles exchanged: what the tiles would be worth to the
        // opponent.
        otherForecast.Prepare(otherTeam, myTeam, combatGame.CombatOptions, board.SizeX);

        weights.Clear();
        for (int i = 0; i < moves.Count; i++)
        {
            var move = moves[i];
            var weight = Fix64.Zero;
            // A restricted move keeps weight 0 and takes no blur draws.
            if (!IsRestricted(move))
            {
                board.PreviewMatchedTiles(move.from, move.to, matchedTiles);
                // Both calls draw from the random stream, so the own side must stay first.
                weight = myShare * GetMatchWeight(myForecast);
                weight += otherShare * GetMatchWeight(otherForecast);
                // A person drags the tile that completes the line.
                if (IsMatched(move.from))
                    moves[i] = (move.to, move.from);
            }
            weights.Add(weight);
            CombatTrace.Write($"[CombatAI]Possible Move ({moves[i].from.x}, {moves[i].from.y}) => ({moves[i].to.x},{moves[i].to.y}) Weight: {weight}");
        }

        // The index is -1 when there are no moves or all are restricted; the caller then gets
        // false and default positions.
        int index = ChooseByWeight(out var draw, out var total);
        CombatTrace.Write($"[CombatAI] rng: {draw} against totalweight {total}");
        (from, to) = index < 0 ? default : moves[index];
        return index >= 0;
    }

    /// <summary>
    /// Tells whether the last preview matched this cell. If it matched a move's start, the move is
    /// turned round: (2,3) to (2,4) becomes (2,4) to (2,3).
    /// </summary>
    bool IsMatched(VecInt2 position)
    {
        foreach (var tile in matchedTiles)
        {
            if (tile.position == position)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Orders by the lower cell of the pair, then by destination, so both directions of one swap
    /// stand side by side: (1,0) to (0,0) comes before (0,0) to (1,0).
    /// </summary>
    static int CompareMoves((VecInt2 from, VecInt2 to) a, (VecInt2 from, VecInt2 to) b)
    {
        int byLower = ComparePositions(Lower(a), Lower(b));
        return byLower != 0 ? byLower : ComparePositions(a.to, b.to);
    }

    static VecInt2 Lower((VecInt2 from, VecInt2 to) move) => ComparePositions(move.from, move.to) <= 0 ? move.from : move.to;

    /// <summary>
    /// Compares x first, then y: (1,5) comes before (2,0).
    /// </summary>
    static int ComparePositions(VecInt2 a, VecInt2 b) => a.x != b.x ? a.x - b.x : a.y - b.y;

    bool IsRestricted((VecInt2 from, VecInt2 to) move)
    {
        if (restrictions.Count == 0 || IgnoresRestrictions)
            return false;
        // One objecting restriction is enough to forbid the move.
        var report = matchBoardManager.PreviewSwapMove(move.from, move.to)!;
        return restrictions.Exists(restriction => restriction.IsMoveRestricted(report));
    }

    /// <summary>For a turn in which the restrictions leave no move at all.</summary>
    internal bool IgnoresRestrictions { get; set; }

    /// <summary>How good the matched tiles are for one side: the damage they would do and the power of the heroes they charge.</summary>
    Fix64 GetMatchWeight(TileForecast side)
    {
        int tileAttack = 0, tilePower = 0;
        foreach (var tile in matchedTiles)
        {
            tileAttack += side.GetAttack(tile);
            tilePower += side.GetPower(tile);
        }
        // Attack counts twice as much as power. The exponent is the match accuracy as a
        // percentage, so 150 becomes 1.5.
        var weight = attackShare * side.GetAttackWeight(tileAttack, swapExponent) + powerShare * side.GetPowerWeight(tilePower, swapExponent);
        // Clamped after the blur, so chance can't push a weight out of its bounds.
        return Fix64Util.Clamp(Blur(weight, out _), minMatchWeight, maxMatchWeight);
    }
}
