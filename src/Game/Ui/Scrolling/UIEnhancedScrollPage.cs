using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Turns a <see cref="RecyclingScroller"/> whose cells are pages into a pager. The list may loop.</summary>
public sealed class UIEnhancedScrollPage : Component
{
    public RecyclingScroller scroller = null!;
    public SnapAxis snapAxis;

    /// <summary>The share of the view beyond which a slow drag turns the page too.</summary>
    public float scrollBackThreshold = 0.25f;

    /// <summary>Screens a second from which on a drag is a swipe.</summary>
    public float scrollSpeedThreshold = 1;

    /// <summary>The position factor a second below which a snap ends.</summary>
    public float stopSpeedThreshold = 0.0001f;

    public float snapTime = 0.1f;

    /// <summary>Otherwise a fast and long swipe lets the list swing on until it is slower than <see cref="snapSpeedThreshold"/>.</summary>
    public bool onePagePerSwipe = true;

    public float snapSpeedThreshold = 10;
    public UIButton? previousButton, nextButton;

    /// <summary>With the old page and the new, as a snap sets out.</summary>
    public readonly Signal<int, int> onPageChanged = new();

    public readonly Signal onScrollStart = new(), onScrollEnd = new(), onSwipeNext = new(), onSwipePrev = new(), onDragStart = new(), onDragEnd = new();

    int m_pageAtBeginDrag, m_curPageIndex;
    float m_scrollSpeed, m_overrideSnapTime = -1;
    bool m_trackEndScroll;
    SwipeStart dragStart;

    public bool isScrolling { get; private set; }

    public bool isDragging { get; private set; }

    public int pageCount => scroller.dataSource?.GetNumberOfCells() ?? 0;

    public UIScrollRect? scrollRect => scroller.scrollRect as UIScrollRect;

    float SnapTime => m_overrideSnapTime >= 0 ? m_overrideSnapTime : snapTime;

    public void InitUI() => ScrollTo(0, force: true);

    public void SetPage(int pageIndex)
    {
        if (pageIndex < 0 || pageIndex >= pageCount)
            return;
        int old = m_curPageIndex;
        ScrollTo(pageIndex);
        ChangePage(old, pageIndex);
    }

    /// <param name="overrideSnapTime">Below 0 it is <see cref="snapTime"/>.</param>
    public void ScrollTo(int pageIndex, float overrideSnapTime = -1, bool force = false)
    {
        if (pageIndex < 0 || pageIndex >= pageCount)
            return;
        m_overrideSnapTime = overrideSnapTime;
        if (pageIndex == m_curPageIndex && isScrolling && !force)
            return;
        (isScrolling, m_trackEndScroll) = (true, false);
        onScrollStart.Raise();
        ChangePage(m_curPageIndex, pageIndex);
    }

    public void ScrollToNext() => ScrollTo(Wrapped(m_curPageIndex + 1));

    public void ScrollToPrevious() => ScrollTo(Wrapped(m_curPageIndex - 1));

    public int GetCurrentPage() => m_curPageIndex;

    public float GetCurrentPosition() => scroller.scrollRect.NormalizedPosition[(int)snapAxis];

    /// <summary>The position factor that puts a page in the middle.</summary>
    public float GetPositionByIndex(int pageIndex) => scroller.GetPositionFactorForDataIndex(pageIndex, 0.5f, 0.5f);

    public int GetClosestPage() => scroller.closestDataIndex;

    public void OnBeginDrag(Vector2 screenPos)
    {
        (dragStart, isDragging, m_pageAtBeginDrag) = (SwipeStart.Now(screenPos), true, m_curPageIndex);
        if (isScrolling)
            OnScrollEnd();
        onDragStart.Raise();
    }

    public void OnEndDrag(ScrollRect scrollRect, Vector2 screenPos)
    {
        if (scrollRect != this.scrollRect || scroller.dataSource is null)
            return;
        // Pages follow each other to the right or downwards, and the screen's y runs up.
        float forward = scrollRect.Scrolls(snapAxis) ? dragStart.SpeedTo(screenPos, snapAxis) * (snapAxis == SnapAxis.Horizontal ? -1 : 1) : 0;
        float way = scroller.scrollPosition - scroller.GetScrollPositionForDataIndex(m_pageAtBeginDrag, 0.5f, 0.5f);
        bool isFast = MathF.Abs(forward) > scrollSpeedThreshold, isFar = isDragging && MathF.Abs(way) > scroller.viewportSize * scrollBackThreshold;
        if (!onePagePerSwipe && isFast && isFar)
        {
            m_trackEndScroll = isScrolling = true;
        }
        else if (isFast || isFar)
        {
            (forward > 0 ? onSwipeNext : onSwipePrev).Raise();
            ScrollTo(Math.Max(0, Math.Min(Wrapped(m_pageAtBeginDrag + (forward > 0 ? 1 : -1)), pageCount - 1)));
        }
        else
        {
            ScrollTo(m_pageAtBeginDrag);
        }
        isDragging = false;
        onDragEnd.Raise();
    }

    protected override void OnStart()
    {
        previousButton?.onClick.Add(ScrollToPrevious);
        nextButton?.onClick.Add(ScrollToNext);
        scrollRect?.onBeginDrag.Add(OnBeginDrag);
        scrollRect?.onEndDrag.Add(OnEndDrag);
        m_pageAtBeginDrag = m_curPageIndex;
        OnEndDrag(scroller.scrollRect, dragStart.ScreenPosition);
    }

    protected override void OnDestroyed()
    {
        previousButton?.onClick.Remove(ScrollToPrevious);
        nextButton?.onClick.Remove(ScrollToNext);
        scrollRect?.onBeginDrag.Remove(OnBeginDrag);
        scrollRect?.onEndDrag.Remove(OnEndDrag);
    }

    protected override void OnLateUpdate()
    {
        if (!isScrolling)
            return;
        if (!m_trackEndScroll)
        {
            float target = GetPositionByIndex(m_curPageIndex);
            scroller.scrollPositionFactor = Smooth.Damp(scroller.scrollPositionFactor, target, ref m_scrollSpeed, SnapTime, Time.UnscaledDelta);
            if (MathF.Abs(m_scrollSpeed) < stopSpeedThreshold)
                OnScrollEnd();
        }
        else if (MathF.Abs(scroller.scrollRect.Velocity[(int)snapAxis]) < snapSpeedThreshold)
        {
            ScrollTo(GetClosestPage(), force: true);
        }
        else if (GetClosestPage() != m_curPageIndex)
        {
            ChangePage(m_curPageIndex, GetClosestPage());
        }
    }

    int Wrapped(int page) => scroller.loop && pageCount > 0 ? (page + pageCount) % pageCount : page;

    void ChangePage(int old, int page)
    {
        m_curPageIndex = page;
        if (previousButton != null)
            UIUtil.SetDisplay(previousButton.GameObject, page > 0 || scroller.loop, SnapTime);
        if (nextButton != null)
            UIUtil.SetDisplay(nextButton.GameObject, page < pageCount - 1 || scroller.loop, SnapTime);
        onPageChanged.Raise(old, page);
    }

    void OnScrollEnd()
    {
        (isScrolling, m_trackEndScroll, m_overrideSnapTime, m_scrollSpeed) = (false, false, -1, 0);
        scroller.JumpToDataIndex(m_curPageIndex, 0.5f, 0.5f);
        onScrollEnd.Raise();
    }
}

public static class UIRecyclingScrollerExtension
{
    /// <summary>The data of the first cell in sight that has not passed a share of the view; of the last when all have.</summary>
    public static int GetDataIndexByScrollFactor(this RecyclingScroller scroller, Vector2 normalizedPosition)
    {
        float share = scroller.isVertical ? normalizedPosition.Y : normalizedPosition.X;
        for (int i = scroller.startCellViewIndex; share >= 0 && i <= scroller.endCellViewIndex; i++)
            if (scroller.GetCellViewScrollFactor(i) >= share)
                return scroller.GetDataIndex(i);
        return scroller.endDataIndex;
    }
}
