/*
 * Scrolls the content until a marked element lies inside the viewport, or inside visibleRect when
 * that is set. ActivateScroll works out one normalized target, and OnLateUpdate approaches it
 * frame by frame until HasArrived. For a separate visibleRect the viewport itself is laid on that
 * area, and stays there after arrival; its own offsets return in the first late update after
 * DeactivateScroll.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

// Bringing a marked element into sight.
public partial class UIScrollRect
{
    const float Near = 0.001f;

    /// <summary>The area that an element is brought into; the viewport when none is given.</summary>
    public RectTransform? visibleRect;

    public float autoScrollTime = 0.25f;

    /// <summary>The viewport's own offsets, while it lies on <see cref="visibleRect"/>.</summary>
    (Vector2 Min, Vector2 Max)? m_viewportOffsets;

    /// <summary>
    /// The first flag keeps the viewport on visibleRect until DeactivateScroll. The second lasts
    /// while the content moves, and a drag or the wheel clears it too, so the player's hand wins.
    /// </summary>
    bool m_isAutoScrollActive, m_isScrolling;
    Vector2 m_autoScrollTarget, m_autoScrollSpeed;

    public static Rect GetRectBounds(RectTransform? rect) => rect.GetRectBounds();

    /// <summary>The shortest move that brings the source inside the target.</summary>
    public static Vector2 CalculateOffset(Rect source, Rect target)
    {
        return new(Along(0), Along(1));

        // With a target of 0 to 100, a source of 80 to 120 moves by -20, one of -30 to 20 by 30,
        // and one inside by 0. A source that sticks out at both ends is aligned at its upper edge.
        float Along(int axis) => source.Max[axis] > target.Max[axis] ? target.Max[axis] - source.Max[axis] : Math.Max(0, target.Min[axis] - source.Min[axis]);
    }

    /// <summary>The normalized position of a content that lies so behind a view.</summary>
    public static Vector2 CalculateNormalizedPosition(Rect content, Rect view)
    {
        return new(Along(0), Along(1));

        // Content no longer than the view has no range to divide by, so it gets 0 or 1. Otherwise
        // content from -50 to 250 behind a view from 0 to 100 gives 50 / 200 = 0.25.
        float Along(int axis) => content.Size[axis] <= view.Size[axis]
            ? view.Min[axis] > content.Min[axis] ? 1 : 0
            : (view.Min[axis] - content.Min[axis]) / (content.Size[axis] - view.Size[axis]);
    }

    public void ActivateScroll(UIScrollRectEnsureVisible marker)
    {
        m_isAutoScrollActive = true;
        var area = visibleRect != null ? visibleRect : View;
        if (area != View)
        {
            // Saved once: a second activation before the restore would otherwise record the
            // borrowed offsets as the viewport's own.
            m_viewportOffsets ??= (View.OffsetMin, View.OffsetMax);
            View.MatchTransform(area);
        }
        Rect source = GetRectBounds(marker.sourceRect ?? marker.GameObject.Rect), target = GetRectBounds(area), content = GetRectBounds(Content);
        var offset = marker.tryScrollToCenter ? target.Center - source.Center : CalculateOffset(source, target);
        offset *= new Vector2(Horizontal ? 1 : 0, Vertical ? 1 : 0);
        if (offset == Vector2.Zero)
            return;
        var wanted = CalculateNormalizedPosition(Rect.Between(content.Min + offset, content.Max + offset), GetRectBounds(View));
        if (Movement != ScrollMovement.Unrestricted)
            wanted = Vector2.Clamp(wanted, Vector2.Zero, Vector2.One);
        // An axis without room to move would never get there.
        var room = content.Size - GetRectBounds(View).Size;
        m_autoScrollTarget = new(Horizontal && room.X > 1 ? wanted.X : HorizontalPosition, Vertical && room.Y > 1 ? wanted.Y : VerticalPosition);
        (m_autoScrollSpeed, m_isScrolling) = (Vector2.Zero, !HasArrived());
    }

    public void DeactivateScroll() => m_isAutoScrollActive = m_isScrolling = false;

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (m_isScrolling)
        {
            this.Approach(m_autoScrollTarget, ref m_autoScrollSpeed, autoScrollTime);
            m_isScrolling = !HasArrived();
        }
        else if (!m_isAutoScrollActive && m_viewportOffsets is var (min, max))
        {
            (View.OffsetMin, View.OffsetMax, m_viewportOffsets) = (min, max, null);
        }
    }

    bool HasArrived() => Vector2.Abs(m_autoScrollTarget - NormalizedPosition) is { X: <= Near, Y: <= Near };
}
