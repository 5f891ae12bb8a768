using Orvane.Engine;

namespace Orvane.UI;

// Moving the list by code. A finger ends a jump, unless somebody waits for its end; a new jump or a reload takes its place.
public sealed partial class RecyclingScroller
{
    readonly record struct Jump(float From, float To, Ease Ease, float Length, Action? Done, float Time = 0)
    {
        public Jump Shifted(float by) => this with { From = From + by, To = To + by };
    }

    /// <summary>After a drag, the nearest cell comes to rest in the middle of the view.</summary>
    public bool snapping;

    /// <summary>In canvas units a second: slower than this, a swing gives way to the snap.</summary>
    public float snapVelocityThreshold = 600;

    public Ease snapTweenType = Ease.OutQuart;
    public float snapTweenTime = 0.35f;

    [NotCopied] Jump? jump;
    bool isSnapDue;

    public bool isTweening => jump is not null;

    /// <summary>The cell in the middle of the view.</summary>
    public int closestDataIndex => GetDataIndex(GetCellViewIndexAtPosition(scrollPosition + viewportSize / 2 + spacing / 2));

    /// <summary>Brings a share of a cell to a share of the view: 0.5 and 0.5 put it in the middle. Without a time, at once.</summary>
    public void JumpToDataIndex(int dataIndex, float scrollerOffset = 0, float cellOffset = 0, bool useSpacing = true,
        Ease tweenType = Ease.OutQuart, float tweenTime = 0, Action? jumpComplete = null)
    {
        ReadIfDue();
        JumpToPosition(GetScrollPositionForDataIndex(dataIndex, scrollerOffset, cellOffset, useSpacing), tweenType, tweenTime, jumpComplete);
    }

    public void JumpToPositionFactor(float factor, Ease tweenType = Ease.OutQuart, float tweenTime = 0, Action? jumpComplete = null)
    {
        ReadIfDue();
        JumpToPosition(factor * scrollSize, tweenType, tweenTime, jumpComplete);
    }

    public void JumpToPosition(float position, Ease tweenType = Ease.OutQuart, float tweenTime = 0, Action? jumpComplete = null)
    {
        ReadIfDue();
        jump = new(scrollPosition, Math.Clamp(position, 0, scrollSize), tweenType, tweenTime, jumpComplete);
        isSnapDue = false;
        if (tweenTime <= 0 || !IsActiveAndEnabled || jump.Value.To == scrollPosition)
            EndJump();
    }

    /// <summary>Moves only as far as it takes to show the whole cell; of one that is too long, its start.</summary>
    public void MakeVisible(int dataIndex, Ease tweenType = Ease.OutQuart, float tweenTime = 0, Action? jumpComplete = null)
    {
        ReadIfDue();
        float atStart = GetScrollPositionForDataIndex(dataIndex), atEnd = GetScrollPositionForDataIndex(dataIndex, 1, 1);
        JumpToPosition(Math.Min(Math.Max(scrollPosition, atEnd), atStart), tweenType, tweenTime, jumpComplete);
    }

    public void Snap() => JumpToDataIndex(closestDataIndex, 0.5f, 0.5f, false, snapTweenType, snapTweenTime);

    void ReadIfDue()
    {
        if (isReloadDue)
            ReloadData();
    }

    void Move()
    {
        if (scrollRect.IsDragging && jump?.Done is null)
            (jump, isSnapDue) = (null, snapping);
        else if (isSnapDue && scrollRect.Velocity.Length() < snapVelocityThreshold)
            Snap();
        if (jump is not { } way)
            return;
        jump = way = way with { Time = way.Time + Time.UnscaledDelta };
        if (way.Time >= way.Length)
            EndJump();
        else
            scrollPosition = Easing.Between(way.From, way.To, way.Time / way.Length, way.Ease);
    }

    void EndJump()
    {
        var way = jump!.Value;
        jump = null;
        scrollPosition = way.To;
        way.Done?.Invoke();
    }
}
