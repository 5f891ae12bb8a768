using System.Numerics;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI;

/// <summary>
/// Turns the scroll view on its object into a pager: drags, buttons and indicators end on a whole page,
/// and only the pages on the screen are displayed. Positions are the view's normalized ones.
/// </summary>
public sealed class UIScrollPage : Component
{
    public enum SnapMode { ItemCount = 0, Locators = 1 }

    /// <summary>A snap ends when it is this slow and, lest its last step be seen as a jolt, this many canvas units from its page.</summary>
    const float RestingSpeed = 0.1f, RestingWay = 2;

    /// <summary>The normalized distance from the page beyond which a slow drag turns it too.</summary>
    public float scrollBackThreshold = 0.25f;

    /// <summary>Screens a second from which on a drag is a swipe.</summary>
    public float scrollSpeedThreshold = 1;

    /// <summary>When set, one indicator for each page is made of it under <see cref="pageTogglesRect"/>.</summary>
    public UIToggle? pageTogglePrefab;

    public RectTransform? pageTogglesRect;
    public int defaultPage;
    public Button? prevButton, nextButton;
    public UIToggle[] pageToggles = [];
    public UIWidget[] pageWidgets = [];
    public float snapTime = 0.1f;
    public SnapMode snapMode;
    public SnapAxis snapAxis;

    /// <summary>For each page, what comes to rest in the middle of the view.</summary>
    public RectTransform[] locators = [];

    public bool allowScrollNext = true, allowScrollPrev = true;

    public readonly Signal onScrollStart = new(), onScrollEnd = new(), onSwipeNext = new(), onSwipePrev = new(), onDragStart = new(), onDragEnd = new();

    /// <summary>With the old page and the new.</summary>
    public readonly Signal<int, int> onPageChangeStart = new(), onPageChangeEnd = new();

    int prevPageIndex_ = -1;
    float overrideSnapTime_ = -1, scrollSpeed_;
    SwipeStart dragStart;
    bool isHidingPages;

    public UIScrollRect scrollRect => field ??= GetComponent<UIScrollRect>()!;

    public int pageCount => pageWidgets.Length;

    /// <summary>The page that is shown, or that a snap is on its way to.</summary>
    public int PageIndex { get; private set; } = -1;

    public bool IsScrolling { get; set; }

    public bool IsDragging { get; set; }

    float SnapTime => overrideSnapTime_ >= 0 ? overrideSnapTime_ : snapTime;

    public void InitUI()
    {
        if (pageTogglePrefab != null && pageTogglesRect != null)
            MakeToggles(pageTogglePrefab, pageTogglesRect);
        foreach (var toggle in pageToggles)
        {
            toggle.onValueReallyChanged.Remove(OnToggled);
            toggle.onValueReallyChanged.Add(OnToggled);
        }
        SetPage(defaultPage);
        UpdateUI(PageIndex);
    }

    /// <summary>Makes the indicators anew; the pages stay those of <see cref="pageWidgets"/>.</summary>
    public void SetPageCount(int pageCount)
    {
        if (pageCount < 0)
            Log.Error("Invalid number of pages");
        InitUI();
    }

    public void SetPage(int pageIndex)
    {
        if (pageIndex < 0 || pageIndex >= pageCount)
            return;
        (prevPageIndex_, PageIndex) = (PageIndex, pageIndex);
        PutOnPage();
        if (prevPageIndex_ != pageIndex)
            onPageChangeStart.Raise(prevPageIndex_, pageIndex);
        UpdateUI(pageIndex);
        if (IsScrolling)
            OnScrollEnd();
        else
            SetPageVisibilityInstant();
    }

    /// <param name="overrideSnapTime">Below 0 it is <see cref="snapTime"/>.</param>
    public void ScrollTo(int pageIndex, float overrideSnapTime = -1)
    {
        if (pageIndex < 0 || pageIndex >= pageCount)
            return;
        overrideSnapTime_ = overrideSnapTime;
        if (IsScrolling && pageIndex == PageIndex)
            return;
        int old = prevPageIndex_ = PageIndex;
        (PageIndex, IsScrolling) = (pageIndex, true);
        UpdateUI(pageIndex);
        if (old != pageIndex)
            Display(Math.Min(old, pageIndex), Math.Max(old, pageIndex));
        onScrollStart.Raise();
        if (old != pageIndex)
            onPageChangeStart.Raise(old, pageIndex);
    }

    public void ScrollToPrev()
    {
        if (allowScrollPrev && GetCurrentSnapIndex() is var index && index < pageCount)
            ScrollTo(index - 1);
    }

    public void ScrollToNext()
    {
        if (allowScrollNext)
            ScrollTo(GetCurrentSnapIndex() + 1);
    }

    public float GetCurrentPosition() => scrollRect.NormalizedPosition[(int)snapAxis];

    /// <summary>The page nearest to what is on the screen.</summary>
    public int GetCurrentSnapIndex() => Math.Clamp(MathUtil.RoundToInt(GetCurrentPosition() * (pageCount - 1)), 0, pageCount);

    public float GetPositionByIndex(int pageIndex)
    {
        if (snapMode == SnapMode.ItemCount)
            return pageCount > 1 ? (float)pageIndex / (pageCount - 1) : 0;
        int axis = (int)snapAxis;
        Rect content = scrollRect.Content.GetRectBounds(), view = scrollRect.View.GetRectBounds();
        float hidden = content.Size[axis] - view.Size[axis];
        return hidden > 0 ? (locators[pageIndex].Position[axis] - content.Min[axis] - view.Size[axis] / 2) / hidden : 0;
    }

    /// <summary>The first and the last of the pages to be seen at a position; the last is less when there is none.</summary>
    public (int First, int Last) GetCurrentVisibleIndices(float position)
    {
        if (!IsScrolling && !IsDragging)
            return (PageIndex, PageIndex);
        float place = Math.Clamp(position, 0, 1) * (pageCount - 1);
        // A neighbour of which nothing shows is not woken: every drag on a page's own list begins as one of the pager.
        return (Math.Max(0, (int)MathF.Floor(place + 0.0005f)), Math.Min(pageCount - 1, (int)MathF.Ceiling(place - 0.0005f)));
    }

    public void UpdateUI(int index)
    {
        if (prevButton != null)
            UIUtil.SetDisplay(prevButton.GameObject, index > 0, SnapTime);
        if (nextButton != null)
            UIUtil.SetDisplay(nextButton.GameObject, index < pageCount - 1, SnapTime);
        if (index >= 0 && index < pageToggles.Length)
            pageToggles[index].isOn = true;
    }

    public void SetPageVisibilityInstant()
    {
        isHidingPages = true;
        for (int i = 0; i < pageCount; i++)
            if (pageWidgets[i] != null)
                pageWidgets[i].SetDisplayInstant(i == PageIndex);
        isHidingPages = false;
    }

    public void OnBeginDrag(Vector2 screenPos)
    {
        (dragStart, IsDragging) = (SwipeStart.Now(screenPos), true);
        if (IsScrolling)
            OnScrollEnd();
        onDragStart.Raise();
    }

    public void OnEndDrag(ScrollRect scrollRect, Vector2 screenPos)
    {
        if (scrollRect != this.scrollRect)
            return;
        float speed = scrollRect.Scrolls(snapAxis) ? dragStart.SpeedTo(screenPos, snapAxis) : 0;
        float way = PageIndex < 0 ? 0 : GetCurrentPosition() - GetPositionByIndex(PageIndex);
        bool isSwipe = MathF.Abs(speed) > scrollSpeedThreshold;
        int step = 0;
        // A drag that ends because code has left the page under the finger must not turn on from the new one.
        if (!isHidingPages && (isSwipe || MathF.Abs(way) > scrollBackThreshold))
        {
            bool isNext = isSwipe ? speed < 0 : way > 0;
            (isNext ? onSwipeNext : onSwipePrev).Raise();
            step = isNext ? allowScrollNext ? 1 : 0 : allowScrollPrev ? -1 : 0;
        }
        // The snap goes on at the finger's pace instead of starting from rest.
        scrollSpeed_ = step != 0 && Hidden > 0 ? -scrollRect.Velocity[(int)snapAxis] / Hidden : 0;
        ScrollTo(Math.Max(0, Math.Min(PageIndex + step, pageCount - 1)));
        IsDragging = false;
        onDragEnd.Raise();
    }

    public void OnScrollEnd()
    {
        SetPageVisibilityInstant();
        PutOnPage();
        (IsScrolling, overrideSnapTime_, scrollSpeed_) = (false, -1, 0);
        var (old, now) = (prevPageIndex_, PageIndex);
        onScrollEnd.Raise();
        if (old != now)
            onPageChangeEnd.Raise(old, now);
    }

    protected override void OnCreated()
    {
        scrollRect.onBeginDrag.Add(OnBeginDrag);
        scrollRect.onEndDrag.Add(OnEndDrag);
        scrollRect.onLayoutComplete.Add(StayOnPage);
        prevButton?.Clicked.Add(ScrollToPrev);
        nextButton?.Clicked.Add(ScrollToNext);
        InitUI();
        OnEndDrag(scrollRect, dragStart.ScreenPosition);
    }

    protected override void OnLateUpdate()
    {
        if (!IsScrolling && !IsDragging || PageIndex < 0)
            return;
        if (IsScrolling)
        {
            float target = GetPositionByIndex(PageIndex), position = Smooth.Damp(GetCurrentPosition(), target, ref scrollSpeed_, SnapTime, Time.UnscaledDelta);
            Put(position);
            if (MathF.Abs(scrollSpeed_) < RestingSpeed && MathF.Abs(target - position) * Hidden < RestingWay)
                OnScrollEnd();
        }
        var (first, last) = GetCurrentVisibleIndices(GetCurrentPosition());
        Display(first, last);
    }

    /// <summary>How far the content can be moved, in canvas units.</summary>
    float Hidden => scrollRect.Content is { } content ? (content.Size - scrollRect.View.Size)[(int)snapAxis] : 0;

    void StayOnPage()
    {
        if (!IsScrolling && !IsDragging)
            PutOnPage();
    }

    void PutOnPage()
    {
        if (PageIndex >= 0)
            Put(GetPositionByIndex(PageIndex));
    }

    void Put(float position)
    {
        if (snapAxis == SnapAxis.Horizontal)
            scrollRect.HorizontalPosition = position;
        else
            scrollRect.VerticalPosition = position;
    }

    void Display(int first, int last)
    {
        for (int i = Math.Max(0, first); i <= last && i < pageCount; i++)
            if (pageWidgets[i] != null && !pageWidgets[i].IsDisplayed())
                pageWidgets[i].DisplayInstant();
    }

    void OnToggled(UIToggle toggle, bool isOn)
    {
        if (isOn)
            ScrollTo(Array.IndexOf(pageToggles, toggle), overrideSnapTime_);
    }

    void MakeToggles(UIToggle template, RectTransform row)
    {
        CommonUtil.DestroyChildren(row);
        var group = row.GetComponent<UIToggleGroup>() ?? row.GameObject.AddComponent<UIToggleGroup>(static g => g.maxTogglesOn = 1);
        pageToggles = new UIToggle[pageCount];
        for (int i = 0; i < pageCount; i++)
            (pageToggles[i] = UIUtil.CreateUI(template, row)).toggleGroup = group;
    }
}
