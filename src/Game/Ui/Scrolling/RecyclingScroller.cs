using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>
/// A list of any length of which only the cells in sight exist; those that leave are used again. It sits beside the scroll
/// view that moves it. Positions are canvas units from the list's start, factors shares of the way it can be scrolled.
/// </summary>
public sealed partial class RecyclingScroller : Component, IUnloadable
{
    public float spacing;

    /// <summary>Before the first cell and after the last: above and below in an upright list. A loop has none.</summary>
    public float paddingStart, paddingEnd;

    /// <summary>The first cell follows the last, without end. Takes effect with the next reload.</summary>
    public bool loop;

    /// <summary>A list shorter than its view lies at the far end, and one at its end stays there when sizes change: as a chat does.</summary>
    public bool restsAtEnd;

    /// <summary>On every movement, with the position.</summary>
    public readonly Signal<float> onScrolled = new();

    public readonly Signal<ScrollerCellView> onCellViewVisibilityChanged = new();

    readonly List<float> sizes = [];

    /// <summary>Where each cell begins, and as one more where the next would.</summary>
    readonly List<float> starts = [0];

    [NotCopied] IScrollerDataSource? source;
    ScrollRect? m_scrollRect;
    bool isReloadDue;

    /// <summary>A loop is laid out so often before and after the lap that the view begins in.</summary>
    int spareLaps;

    float lead, toldPosition, fittedView;

    /// <summary>A new one is read at the end of the frame, unless a reload is asked for before.</summary>
    public IScrollerDataSource? dataSource
    {
        get => source;
        set
        {
            if (ReferenceEquals(source, value))
                return;
            Clear();
            (source, isReloadDue) = (value, value is not null);
        }
    }

    public ScrollRect scrollRect => m_scrollRect ??= GetComponent<ScrollRect>()!;

    public bool isVertical => scrollRect.Vertical;

    public int numberOfCells => sizes.Count;

    public float viewportSize => scrollRect.View.Size[Axis];

    public float contentSize => Content.Size[Axis];

    /// <summary>How far it can be scrolled.</summary>
    public float scrollSize => Math.Max(0, contentSize - viewportSize);

    /// <summary>Reads beyond the ends while the list is pulled there.</summary>
    public float scrollPosition
    {
        get => isVertical ? Content.AnchoredPosition.Y : -Content.AnchoredPosition.X;
        set
        {
            scrollRect.StopMovement();
            Put(Math.Clamp(value, 0, scrollSize));
            Follow();
        }
    }

    public float scrollPositionFactor { get => FactorOf(scrollPosition); set => scrollPosition = value * scrollSize; }

    RectTransform Content => scrollRect.Content!;

    int Axis => isVertical ? 1 : 0;

    float Lap => starts[^1];

    int CellCount => sizes.Count * (1 + 2 * spareLaps);

    /// <summary>Asks the source for everything anew and shows the list from a factor on: 0 is its start, 1 its end.</summary>
    public void ReloadData(float positionFactor = 0)
    {
        jump = null;
        Read();
        scrollPosition = spareLaps > 0 ? (spareLaps + positionFactor) * Lap : positionFactor * scrollSize;
    }

    /// <summary>The same without moving the list, or stopping the finger or the swing that moves it.</summary>
    /// <param name="steady">A cell that has another index now, since some before it came or went, and must stay where it is seen.</param>
    public void ReloadDataKeepingPosition((int Was, int Is)? steady = null)
    {
        float position = scrollPosition, beyond = Math.Max(0, position - scrollSize), start = steady is (int was, _) ? GetCellStart(was) : 0;
        Read();
        if (steady is (_, int index) && GetCellStart(index) != start)
            position = Math.Max(0, position + GetCellStart(index) - start);
        Put(Math.Min(position, scrollSize + beyond));
        Follow();
    }

    public float GetCellSize(int dataIndex) => dataIndex >= 0 && dataIndex < sizes.Count ? sizes[dataIndex] : 0;

    /// <summary>Where a cell begins; in a loop, the nearest that shows this data.</summary>
    public float GetCellStart(int dataIndex) => StartOf(NearestCell(dataIndex));

    public float GetCellEnd(int dataIndex) => GetCellStart(dataIndex) + GetCellSize(dataIndex);

    /// <summary>The position at which a share of a cell lies at a share of the view, as far as the list can be scrolled.</summary>
    /// <param name="useSpacing">Counts the gaps on both sides as part of the cell.</param>
    public float GetScrollPositionForDataIndex(int dataIndex, float scrollerOffset = 0, float cellOffset = 0, bool useSpacing = false)
    {
        float gap = useSpacing ? spacing : 0;
        float position = GetCellStart(dataIndex) - gap + (GetCellSize(dataIndex) + 2 * gap) * cellOffset - viewportSize * scrollerOffset;
        return Math.Clamp(position, 0, scrollSize);
    }

    public float GetPositionFactorForDataIndex(int dataIndex, float scrollerOffset = 0, float cellOffset = 0, bool useSpacing = false) =>
        FactorOf(GetScrollPositionForDataIndex(dataIndex, scrollerOffset, cellOffset, useSpacing));

    /// <summary>The cell at a position, or the last before it; -1 in an empty list.</summary>
    public int GetCellViewIndexAtPosition(float position)
    {
        int low = 0, high = CellCount - 1;
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            (low, high) = StartOf(middle) <= position ? (middle, high) : (low, middle - 1);
        }
        return high;
    }

    public int GetDataIndex(int cellIndex) => sizes.Count > 0 && cellIndex >= 0 ? cellIndex % sizes.Count : -1;

    public bool IsFullyVisible(int dataIndex) => GetCellViewAtDataIndex(dataIndex) != null
        && GetCellStart(dataIndex) >= scrollPosition - 0.5f && GetCellEnd(dataIndex) <= scrollPosition + viewportSize + 0.5f;

    public bool IsPartlyVisible(int dataIndex) => GetCellViewAtDataIndex(dataIndex) != null
        && GetCellEnd(dataIndex) > scrollPosition && GetCellStart(dataIndex) < scrollPosition + viewportSize;

    protected override void OnEnabled()
    {
        scrollRect.ValueChanged.Add(OnMoved);
        Refit();
    }

    protected override void OnDisabled()
    {
        scrollRect.ValueChanged.Remove(OnMoved);
        if (jump is not null && GameObject != null)
            EndJump();
    }

    protected override void OnRectChanged() => Refit();

    protected override void OnLateUpdate()
    {
        if (isReloadDue && source!.IsLoaded())
            ReloadData(restsAtEnd ? 1 : 0);
        if (viewportSize != fittedView)
            Refit();
        Move();
        Follow();
    }

    void OnMoved(Vector2 _) => Follow();

    float FactorOf(float position) => scrollSize > 0 ? position / scrollSize : 0;

    float StartOf(int cellIndex) => sizes.Count == 0 ? 0 : lead + cellIndex / sizes.Count * Lap + starts[cellIndex % sizes.Count];

    float EndOf(int cellIndex) => StartOf(cellIndex) + GetCellSize(GetDataIndex(cellIndex));

    int NearestCell(int dataIndex)
    {
        dataIndex = Math.Clamp(dataIndex, 0, Math.Max(0, sizes.Count - 1));
        if (spareLaps == 0)
            return dataIndex;
        int lap = (int)MathF.Round((scrollPosition + viewportSize / 2 - starts[dataIndex] - sizes[dataIndex] / 2) / Lap);
        return Math.Clamp(lap, 0, 2 * spareLaps) * sizes.Count + dataIndex;
    }

    void Put(float position) => Content.AnchoredPosition = isVertical ? new(Content.AnchoredPosition.X, position) : new(-position, Content.AnchoredPosition.Y);

    void Read()
    {
        RecycleAll();
        isReloadDue = false;
        sizes.Clear();
        for (int i = 0, count = source?.GetNumberOfCells() ?? 0; i < count; i++)
            sizes.Add(Math.Max(0, source!.GetCellViewSize(i)));
        Measure();
    }

    void Clear()
    {
        RecycleAll();
        (jump, isReloadDue) = (null, false);
        sizes.Clear();
        Measure();
        Put(0);
    }

    void Measure()
    {
        starts.RemoveRange(1, starts.Count - 1);
        foreach (float size in sizes)
            starts.Add(starts[^1] + size + spacing);
        fittedView = viewportSize;
        spareLaps = loop && Lap > 1 ? 2 + (int)(fittedView / Lap) : 0;
        float length = spareLaps > 0 ? Lap * (1 + 2 * spareLaps) : paddingStart + Math.Max(0, Lap - spacing) + paddingEnd;
        float spare = Math.Max(0, fittedView - length);
        lead = spareLaps > 0 ? 0 : paddingStart + (restsAtEnd ? spare : 0);
        Span(Content, length + spare);
        Content.Pivot = isVertical ? Content.Pivot with { Y = 1 } : Content.Pivot with { X = 0 };
    }

    /// <summary>The view or a cell has another size. What the player looks at stays where it is.</summary>
    void Refit(float shift = 0)
    {
        float position = scrollPosition + shift;
        bool staysAtEnd = restsAtEnd && scrollPosition >= contentSize - fittedView - 1;
        Measure();
        Put(staysAtEnd ? scrollSize : Math.Clamp(position, 0, scrollSize));
        PlaceAll();
        Follow();
    }

    /// <summary>Hangs a rectangle on the start of its parent with a length, and leaves alone how it lies across the list.</summary>
    void Span(RectTransform rect, float length)
    {
        float anchor = isVertical ? 1 : 0;
        (rect.AnchorMin, rect.AnchorMax) = (With(rect.AnchorMin, anchor), With(rect.AnchorMax, anchor));
        rect.SizeDelta = With(rect.SizeDelta, length);
    }

    Vector2 With(Vector2 vector, float along) => isVertical ? vector with { Y = along } : vector with { X = along };
}
