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

    public int Count(TileElement element, List<VecInt2> cells)
    {
        int count = 0;
        foreach (var cell in cells)
            if (Context.GetGame().GetBoardTileInfo!(cell).element == element)
                count++;
        return count;
    }

    /// <summary>Takes the tiles off the board: they strike as if matched, harder by that many percent, and charge their heroes half as much.</summary>
    public void Clear(List<VecInt2> cells, int harder)
    {
        Fx.Board.SetTileDamageMul(Context, cells, Fix64Util.Percent(100 + harder));
        Fx.Board.SetTileAttackerManaMul(Context, cells, HalfMana);
        Show(Fx.Board.ForcedMatch(Context, cells));
    }

    public List<VecInt2> Row(int y) => Cells(0, y, BoardSize.x, y + 1);

    public List<VecInt2> Column(int x) => Cells(x, 0, x + 1, BoardSize.y);

    public List<VecInt2> WholeBoard() => Cells(0, 0, BoardSize.x, BoardSize.y);

    static List<VecInt2> Cells(int left, int bottom, int right, int top)
    {
        var cells = new List<VecInt2>();
        for (int x = left; x < right; x++)
            for (int y = bottom; y < top; y++)
                cells.Add(new(x, y));
        return cells;
    }
}
