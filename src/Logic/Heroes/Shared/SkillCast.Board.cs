using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

/// <summary>What skills do with the board.</summary>
public sealed partial class SkillCast
{
    static readonly Fix64 HalfMana = Fix64Util.Percent(50);

    /// <summary>The column that belongs to each place of the formation.</summary>
    static readonly int[] columnBeforeSlot = [0, 2, 4, 5, 7];

    public VecInt2 BoardSize => Context.GetBoardSize();

    public int ColumnBefore(Unit enemy) => columnBeforeSlot[Enemies.FindUnitIndex(enemy.unitCombatId)];

    /// <summary>The row nearest to the hero's own side.</summary>
    public int NearestRow => Allies.teamSide == MatchCombatGame.TeamSide.BottomSide ? 0 : BoardSize.y - 1;

    public int Count(TileElement element, List<VecInt2> cells) => cells.Count(cell => TileAt(cell).element == element);

    public List<VecInt2> TilesOf(TileElement element) => WholeBoard().FindAll(cell => TileAt(cell).element == element);

    public bool IsSpecial(VecInt2 cell) => TileAt(cell).tileType != TileType.BasicTile;

    /// <summary>So many of the cells, drawn at random; all when there are no more.</summary>
    public List<VecInt2> Draw(int count, List<VecInt2> cells)
    {
        var drawn = new List<VecInt2>();
        while (drawn.Count < count && cells.Count > 0)
        {
            int index = Context.Random().Range(0, cells.Count);
            drawn.Add(cells[index]);
            cells.RemoveAt(index);
        }
        return drawn;
    }

    /// <summary>Takes the tiles off the board: they strike as if matched, harder by that many percent.</summary>
    public void Clear(List<VecInt2> cells, int harder = 0)
    {
        if (Mark(cells, harder, Sight.TileClear, Doer.element))
            Show(Fx.Board.ForcedMatch(Context, cells));
    }

    /// <summary>Gives the tiles another element. Whenever they are matched they strike harder by that many percent.</summary>
    public void Turn(List<VecInt2> cells, TileElement element, int harder = 0, TileType? kind = null)
    {
        if (Mark(cells, harder, Sight.TileTurn, element))
            Show(new CombatEffectBoardTileConvert(Context, cells, element, kind));
    }

    public List<VecInt2> Row(int y) => Cells(0, y, BoardSize.x, y + 1);

    public List<VecInt2> Column(int x) => Cells(x, 0, x + 1, BoardSize.y);

    public List<VecInt2> WholeBoard() => Cells(0, 0, BoardSize.x, BoardSize.y);

    MatchBoardTile TileAt(VecInt2 cell) => Context.GetGame().GetBoardTileInfo!(cell);

    /// <summary>Tiles that a skill has touched charge their heroes half as much. Answers whether there is anything to do.</summary>
    bool Mark(List<VecInt2> cells, int harder, Sight sight, TileElement element)
    {
        if (cells.Count == 0 || Context.GetGame().IsGameOver())
            return false;
        // What an earlier skill has promised of a tile still holds.
        var strength = Fix64Util.Percent(100 + harder);
        Fx.Board.SetTileDamageMul(Context, cells.FindAll(cell => Context.GetGame().GetTileDamageMultiplier(TileAt(cell).tileId) < strength), strength);
        Fx.Board.SetTileAttackerManaMul(Context, cells, HalfMana);
        Show(sight.Over(Context, cells, element));
        return true;
    }

    static List<VecInt2> Cells(int left, int bottom, int right, int top)
    {
        var cells = new List<VecInt2>();
        for (int x = left; x < right; x++)
            for (int y = bottom; y < top; y++)
                cells.Add(new(x, y));
        return cells;
    }
}
