/*
 * Shows one cell's element, moves the tile between cells and turns drags into swaps. MoveTo and
 * DropFrom set a goal, OnUpdate carries the tile there after its delay, and Land plays the spring;
 * the battle waits on IsMoving. Pointer events go to the battle, which decides whether they count.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>A tile on its way between cells: it gathers speed, lands with a spring, and is only seen inside the board.</summary>
sealed class MockTile : Component, IPointerDownHandler, IPointerUpHandler, IBeginDragHandler, IDragHandler, IInitializePotentialDragHandler
{
    const float StartSpeed = 500, Acceleration = 7500, DragBeforeSwap = 30;

    Vector2 target, start, dragStart;
    float speed, wait;
    bool isDragging;

    public MockBattle Battle { get; set; } = null!;

    public Image Face { get; set; } = null!;

    public Image Light { get; set; } = null!;

    public CanvasGroup View { get; set; } = null!;

    public Animator Motion { get; set; } = null!;

    public int Column { get; set; }

    public int Row { get; set; }

    public TileElement Element { get; private set; }

    public bool IsMoving { get; private set; }

    /// <summary>
    /// The board's middle is the origin: column 0 lies 3.5 cells to the left, column 7 as far to
    /// the right, and rows run from -2.5 to 2.5.
    /// </summary>
    public static Vector2 PlaceOf(float column, float row) =>
        new Vector2(column - (MockGrid.Columns - 1) / 2f, row - (MockGrid.Rows - 1) / 2f) * TileTemplates.Cell;

    public void Show(TileElement element, Special special)
    {
        Element = element;
        Face.Sprite = Elements.Picture(special switch { Special.Crest => "CrestTile", Special.Line => "LineBombH", _ => "BasicTile" }, element);
        Light.Sprite = Elements.Picture("TileHighlight", element);
    }

    public void Hide() => View.Alpha = 0;

    /// <summary>
    /// Column and Row change at once, before the tile arrives. The delay counts as moving, so waits
    /// for landed tiles include it.
    /// </summary>
    public void MoveTo(int column, int row, float after = 0)
    {
        (Column, Row) = (column, row);
        target = PlaceOf(column, row);
        start = GameObject.Rect.AnchoredPosition;
        (speed, wait, IsMoving) = (StartSpeed, after, true);
    }

    /// <summary>Enters its cell from a row beyond the board's edge.</summary>
    public void DropFrom(int row, float after)
    {
        // Has to come before MoveTo, which takes the present position as its start.
        GameObject.Rect.AnchoredPosition = PlaceOf(Column, row);
        MoveTo(Column, Row, after);
        View.Alpha = 0;
    }

    protected override void OnUpdate()
    {
        if (!IsMoving || (wait -= Time.Delta) > 0)
            return;
        speed += Acceleration * Time.Delta;
        var position = GameObject.Rect.AnchoredPosition;
        var way = target - position;
        float distance = way.Length(), step = speed * Time.Delta;
        // The last step lands exactly on the target, which the comparison below relies on. It also
        // keeps a distance of zero from being divided by.
        position = distance <= step ? target : position + way / distance * step;
        GameObject.Rect.AnchoredPosition = position;
        float edge = TileTemplates.Cell * (MockGrid.Rows - 1) / 2;
        // Fully visible up to the middle of the outer row, 2.5 cells from the centre, and gone one
        // cell further out; at 3 cells the alpha is 0.5.
        View.Alpha = 1 - Math.Clamp((MathF.Abs(position.Y) - edge) / TileTemplates.Cell, 0, 1);
        if (position == target)
            Land();
    }

    void Land()
    {
        IsMoving = false;
        // A tile that ends where it began has no direction, and normalizing a zero vector would
        // give NaN.
        var way = target == start ? Vector2.Zero : Vector2.Normalize(target - start);
        Motion.SetFloat("Spring_LeftRight", way.X * 0.33f);
        Motion.SetFloat("Spring_DownUp", way.Y * 0.33f);
        Motion.SetTrigger("Spring");
    }

    public void OnPointerDown(PointerEventData eventData) => Battle.PickUp(this);

    public void OnPointerUp(PointerEventData eventData) => Battle.PutDown();

    /// <summary>
    /// Drags are reported from the first movement, so DragBeforeSwap alone decides when one counts.
    /// </summary>
    public void OnInitializePotentialDrag(PointerEventData eventData) => eventData.UseDragThreshold = false;

    public void OnBeginDrag(PointerEventData eventData) => (isDragging, dragStart) = (true, eventData.PressPosition);

    public void OnDrag(PointerEventData eventData)
    {
        var way = eventData.Position - dragStart;
        if (!isDragging || way.Length() <= DragBeforeSwap)
            return;
        // One drag asks for one swap, however far it goes on.
        isDragging = false;
        // The longer side of the drag wins: (40, -12) asks for (1, 0) and (10, -35) for (0, -1). A
        // tie counts as vertical.
        bool isSideways = MathF.Abs(way.X) > MathF.Abs(way.Y);
        Battle.AskForSwap(this, isSideways ? MathF.Sign(way.X) : 0, isSideways ? 0 : MathF.Sign(way.Y));
    }
}
