using Orvane.Engine;

namespace Orvane.UI;

// The views: which are in sight, where they lie, and those that wait to be used again.
public sealed partial class RecyclingScroller
{
    /// <summary>Cells so far beyond the view are kept, for those that draw beyond their place.</summary>
    public float lookAhead;

    /// <summary>From <see cref="startCellViewIndex"/> on; none where the source gave no view.</summary>
    readonly List<ScrollerCellView?> shown = [];
    readonly List<ScrollerCellView> spare = [];
    [NotCopied] Action<ScrollerCellView, float>? resize;
    [NotCopied] ScrollerCellView? lastTaken;
    bool isFollowing, isUnsettled;

    /// <summary>The cell that the source is filling; -1 between them.</summary>
    int filling = -1;

    public int startCellViewIndex { get; private set; }

    /// <summary>Less than the start when there is none.</summary>
    public int endCellViewIndex => startCellViewIndex + shown.Count - 1;

    public int startDataIndex => shown.Count > 0 ? GetDataIndex(startCellViewIndex) : -1;

    public int endDataIndex => shown.Count > 0 ? GetDataIndex(endCellViewIndex) : -1;

    public IEnumerable<ScrollerCellView> activeCellViews => shown.OfType<ScrollerCellView>();

    /// <summary>For the source: a view like this template, awake and in its place. It may have shown other data before.</summary>
    public T GetCellView<T>(T template) where T : ScrollerCellView
    {
        var view = lastTaken = TakeSpare(template) ?? Make(template);
        if (filling >= 0)
            Place(view, filling);
        view.GameObject.SetActive(true);
        return (T)view;
    }

    /// <summary>Makes views ahead until so many of a template wait, so that the first scrolling need not.</summary>
    public void PreCreateCellViews(ScrollerCellView template, int count)
    {
        for (count -= spare.Count(view => Fits(view, template)); count > 0; count--)
            PutAside(Make(template));
    }

    /// <summary>None while it is out of sight.</summary>
    public ScrollerCellView? GetCellViewAtDataIndex(int dataIndex)
    {
        foreach (var view in shown)
            if (view != null && view.dataIndex == dataIndex)
                return view;
        return null;
    }

    /// <summary>How far a cell is on its way through the view: 1 as it enters at the far end, 0 when it has left.</summary>
    public float GetCellViewScrollFactor(int cellIndex) => cellIndex < startCellViewIndex || cellIndex > endCellViewIndex
        ? 0
        : (EndOf(cellIndex) - scrollPosition) / (GetCellSize(GetDataIndex(cellIndex)) + viewportSize);

    public void RefreshActiveCellViews()
    {
        for (int i = 0; i < shown.Count; i++)
            shown[i]?.RefreshCellView();
    }

    /// <summary>Empties the list and has every view let go of what it holds. Those that a source created go back to it.</summary>
    public void Unload()
    {
        Clear();
        foreach (var view in spare.ToArray())
        {
            if (view != null)
                view.Unload();
            if (view == null || view.lender is not { } lender)
                continue;
            spare.Remove(view);
            view.lender = null;
            lender.ReleaseCellView(view);
        }
    }

    /// <summary>Brings the views in line with the position.</summary>
    void Follow()
    {
        // A source or a cell may move or reload the list while it is being asked.
        isUnsettled = true;
        if (isFollowing || !IsActiveAndEnabled)
            return;
        isFollowing = true;
        try
        {
            for (int round = 0; isUnsettled && round < 8; round++)
            {
                isUnsettled = false;
                StayInMiddleLap();
                Show(scrollPosition - lookAhead, scrollPosition + viewportSize + lookAhead);
            }
        }
        finally
        {
            (isFollowing, filling) = (false, -1);
        }
        if (toldPosition != scrollPosition)
            onScrolled.Raise(toldPosition = scrollPosition);
    }

    void StayInMiddleLap()
    {
        int laps = spareLaps == 0 ? 0 : spareLaps - (int)MathF.Floor(scrollPosition / Lap + 1e-4f);
        if (laps == 0)
            return;
        Put(scrollPosition + laps * Lap);
        jump = jump?.Shifted(laps * Lap);
        startCellViewIndex += laps * sizes.Count;
        if (startCellViewIndex < 0 || endCellViewIndex >= CellCount)
            RecycleAll();
        PlaceAll();
    }

    void Show(float from, float to)
    {
        int first = Math.Max(0, GetCellViewIndexAtPosition(from)), last = GetCellViewIndexAtPosition(to - 0.01f);
        while (shown.Count > 0 && startCellViewIndex < first)
        {
            startCellViewIndex++;
            Recycle(0);
        }
        while (shown.Count > 0 && endCellViewIndex > last)
            Recycle(shown.Count - 1);
        if (shown.Count == 0)
            startCellViewIndex = first;
        while (!isUnsettled && startCellViewIndex > first)
            Add(startCellViewIndex - 1);
        while (!isUnsettled && endCellViewIndex < last)
            Add(endCellViewIndex + 1);
    }

    void Add(int cellIndex)
    {
        filling = cellIndex;
        lastTaken = null;
        var view = Ask(cellIndex);
        filling = -1;
        if (view is null)
            PutAside(lastTaken);
        bool isFirst = cellIndex == startCellViewIndex - 1;
        if (cellIndex >= CellCount || !isFirst && cellIndex != endCellViewIndex + 1)
        {
            PutAside(view);
            return;
        }
        shown.Insert(isFirst ? 0 : shown.Count, view);
        startCellViewIndex -= isFirst ? 1 : 0;
        if (view == null)
            return;
        Place(view, cellIndex);
        view.Transform.SiblingIndex = isFirst ? 0 : int.MaxValue;
        Tell(view, isActive: true);
    }

    // A row that cannot be filled stays empty, and is not asked for again in every frame.
    ScrollerCellView? Ask(int cellIndex)
    {
        try
        {
            return source!.GetCellView(GetDataIndex(cellIndex), cellIndex);
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
            return null;
        }
    }

    void Recycle(int place)
    {
        var view = shown[place];
        shown.RemoveAt(place);
        if (view != null)
            Tell(view, isActive: false);
        PutAside(view);
    }

    void RecycleAll()
    {
        while (shown.Count > 0)
            Recycle(shown.Count - 1);
    }

    void Tell(ScrollerCellView view, bool isActive)
    {
        view.active = isActive;
        view.OnVisibilityChanged();
        onCellViewVisibilityChanged.Raise(view);
    }

    void PutAside(ScrollerCellView? view)
    {
        if (view == null)
            return;
        view.GameObject.SetActive(false);
        spare.Add(view);
    }

    void PlaceAll()
    {
        for (int i = 0; i < shown.Count; i++)
            if (shown[i] is { IsDestroyed: false } view)
                Place(view, startCellViewIndex + i);
    }

    void Place(ScrollerCellView view, int cellIndex)
    {
        var rect = view.GameObject.Rect;
        (view.cellIndex, view.dataIndex) = (cellIndex, GetDataIndex(cellIndex));
        float size = view.cellSize = GetCellSize(view.dataIndex), start = StartOf(cellIndex);
        Span(rect, size);
        rect.AnchoredPosition = With(rect.AnchoredPosition, isVertical ? -start - size * (1 - rect.Pivot.Y) : start + size * rect.Pivot.X);
    }

    void Resize(ScrollerCellView view, float size)
    {
        if (!view.GameObject.ActiveSelf || view.dataIndex < 0 || view.dataIndex >= sizes.Count || sizes[view.dataIndex] == size)
            return;
        bool isBehind = StartOf(view.cellIndex) < scrollPosition;
        float growth = size - sizes[view.dataIndex];
        sizes[view.dataIndex] = size;
        Refit(isBehind ? growth : 0);
    }

    static bool Fits(ScrollerCellView view, ScrollerCellView template) =>
        view != null && (template.cellIdentifier != "" ? view.cellIdentifier == template.cellIdentifier : ReferenceEquals(view.template, template));

    ScrollerCellView? TakeSpare(ScrollerCellView template)
    {
        for (int i = spare.Count - 1; i >= 0; i--)
            if (spare[i] is var view && Fits(view, template))
            {
                spare.RemoveAt(i);
                return view;
            }
        return null;
    }

    ScrollerCellView Make(ScrollerCellView template)
    {
        var lent = source?.IsCanCreateCellView() == true ? source.CreateCellView() : null;
        lent?.Transform.SetParent(Content);
        var view = lent ?? template.GameObject.Copy(Content).GetComponent<ScrollerCellView>()!;
        (view.template, view.lender, view.onSizeChanged) = (template, lent is null ? null : source, resize ??= Resize);
        return view;
    }
}
