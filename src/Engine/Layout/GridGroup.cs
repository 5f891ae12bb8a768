/*
 * Measures and places children in equal cells. The height depends on Rows, and without fixed
 * columns Rows depends on the rect's width, so the width must be set before
 * CalculateLayoutInputVertical; SetLayoutVertical then places both axes at once.
 */
using System.Numerics;

namespace Orvane.Engine;

/// <summary>Children in rows of equal cells, from the upper left.</summary>
public sealed class GridGroup : LayoutGroup
{
    Vector2 cellSize = new(100), spacing;
    int columns;

    public Vector2 CellSize { get => cellSize; set => SetProperty(ref cellSize, value); }

    public Vector2 Spacing { get => spacing; set => SetProperty(ref spacing, value); }

    /// <summary>0 takes as many as the width has room for.</summary>
    public int Columns { get => columns; set => SetProperty(ref columns, value); }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        float wide = Length(columns > 0 ? columns : RectChildren.Count, 0);
        // Without fixed columns the smallest width is one cell, the preferred one all children in
        // a single row.
        SetLayoutInputForAxis(columns > 0 ? wide : Length(1, 0), wide, 0, 0);
    }

    public override void CalculateLayoutInputVertical()
    {
        float high = Length(Rows, 1);
        SetLayoutInputForAxis(high, high, 0, 1);
    }

    // Cells depend on both axes, so everything is placed when both are known.
    public override void SetLayoutHorizontal() { }

    public override void SetLayoutVertical()
    {
        int inRow = PerRow;
        var start = new Vector2(
            GetStartOffset(0, Length(Math.Min(inRow, RectChildren.Count), 0) - PaddingAlong(0)),
            GetStartOffset(1, Length(Rows, 1) - PaddingAlong(1)));
        for (int i = 0; i < RectChildren.Count; i++)
        {
            var place = start + (cellSize + spacing) * new Vector2(i % inRow, i / inRow);
            SetChildAlongAxis(RectChildren[i], 0, place.X, cellSize.X);
            SetChildAlongAxis(RectChildren[i], 1, place.Y, cellSize.Y);
        }
    }

    /// <summary>
    /// There is one gap fewer than cells, so one spacing is added: width 320 without padding, cells
    /// 100 and spacing 10 give 330.01 / 110, so 3. The 0.01 keeps rounding from losing a cell that
    /// just fits.
    /// </summary>
    int PerRow => columns > 0 ? columns
        : Math.Max(1, (int)((Rect.Size.X - PaddingAlong(0) + spacing.X + 0.01f) / Math.Max(1, cellSize.X + spacing.X)));

    /// <summary>
    /// Rounds up: 7 children at 3 a row need 3 rows, and no children need 0.
    /// </summary>
    int Rows => (RectChildren.Count + PerRow - 1) / PerRow;

    float Length(int cells, int axis) => PaddingAlong(axis) + Math.Max(0, cells * (cellSize[axis] + spacing[axis]) - spacing[axis]);
}
