using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>
/// The scroll view of all screens. It hands a drag across its axis to the view that it lies in, lets go when something is held,
/// and can bring an element into sight.
/// </summary>
public partial class UIScrollRect : ScrollRect
{
    public bool ignoreDragOnHold = true;

    /// <summary>With the place on the screen.</summary>
    public readonly Signal<Vector2> onBeginDrag = new();

    /// <summary>With the view that took the drag, and the place on the screen.</summary>
    public readonly Signal<ScrollRect, Vector2> onEndDrag = new();

    /// <summary>The view or its content has another size.</summary>
    public readonly Signal onLayoutComplete = new();

    [NotCopied] List<UIScrollRect>? m_childScrollRects;
    [NotCopied] PointerEventData? drag;
    [NotCopied] (PointerEventData? Pointer, double Time) press;
    [NotCopied] bool m_isNewDrag, m_isParentDrag;

    public bool interactable { get; set; } = true;

    /// <summary>The view that this one lies in, such as the lobby's pager.</summary>
    public ScrollRect? parentScrollRect
    {
        get => field == null ? null : field;
        set
        {
            (field as UIScrollRect)?.UnregisterChildScrollRect(this);
            field = value;
            if (IsActiveAndEnabled)
                (value as UIScrollRect)?.RegisterChildScrollRect(this);
        }
    }

    /// <summary>A drag that began here is under way, whoever took it.</summary>
    public bool isDragging => drag is not null;

    bool IsHeld => ignoreDragOnHold && UIHoldable.holdStarted;

    public void RegisterChildScrollRect(UIScrollRect child)
    {
        if (!(m_childScrollRects ??= []).Contains(child))
            m_childScrollRects.Add(child);
    }

    public bool UnregisterChildScrollRect(UIScrollRect child) => m_childScrollRects?.Remove(child) ?? false;

    public override void LayoutComplete()
    {
        base.LayoutComplete();
        for (int i = 0; i < m_childScrollRects?.Count; i++)
            LayoutPass.Mark(m_childScrollRects[i].GameObject);
        onLayoutComplete.Raise();
    }

    public override void OnInitializePotentialDrag(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left)
            press = (eventData, eventData.ClickTime);
        if (interactable && !IsHeld)
            base.OnInitializePotentialDrag(eventData);
    }

    public override void OnBeginDrag(PointerEventData eventData)
    {
        if (!interactable || IsHeld || isDragging || eventData.Button != PointerButton.Left)
            return;
        base.OnBeginDrag(eventData);
        parentScrollRect?.OnBeginDrag(eventData);
        // A pager that is grabbed ends its snap, and with that may hide the page that this view lies on.
        if (!IsActiveAndEnabled)
            return;
        (drag, m_isNewDrag, m_isParentDrag, m_isScrolling) = (eventData, parentScrollRect != null, false, false);
        onBeginDrag.Raise(eventData.Position);
    }

    public override void OnDrag(PointerEventData eventData)
    {
        if (!interactable || drag != eventData)
            return;
        if (IsHeld)
            OnEndDrag(eventData);
        else if (m_isNewDrag && !Assign(eventData))
            return;
        else if (m_isParentDrag)
            parentScrollRect?.OnDrag(eventData);
        else
            base.OnDrag(eventData);
    }

    public override void OnEndDrag(PointerEventData eventData)
    {
        if (drag != eventData)
            return;
        drag = null;
        base.OnEndDrag(eventData);
        if (m_isParentDrag || m_isNewDrag)
            parentScrollRect?.OnEndDrag(eventData);
        onEndDrag.Raise(m_isParentDrag ? parentScrollRect ?? this : this, eventData.Position);
    }

    public override void OnScroll(PointerEventData eventData)
    {
        if (!interactable)
            return;
        m_isScrolling = false;
        if (WheelStep > 0)
            base.OnScroll(eventData);
        else
            parentScrollRect?.OnScroll(eventData);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        (parentScrollRect as UIScrollRect)?.RegisterChildScrollRect(this);
    }

    protected override void OnDisabled()
    {
        // No release reaches a view that is off, and the one around it would wait for it for good.
        // A finger that has only just come down is passed on to that one.
        if (drag is not null)
            OnEndDrag(drag);
        else if (press.Pointer is { EligibleForClick: true } finger && finger.ClickTime == press.Time && parentScrollRect is { IsActiveAndEnabled: true })
            finger.Dragged = parentScrollRect.GameObject;
        (parentScrollRect as UIScrollRect)?.UnregisterChildScrollRect(this);
        base.OnDisabled();
    }

    /// <summary>Decides by the way from the press whose drag it is, and has the other let go; false while it is too short to tell.</summary>
    bool Assign(PointerEventData eventData)
    {
        var way = Vector2.Abs(eventData.Position - eventData.PressPosition);
        if (way.LengthSquared() < 0.001f)
            return false;
        (m_isNewDrag, m_isParentDrag) = (false, !(way.X > way.Y && Horizontal || way.X < way.Y && Vertical));
        if (m_isParentDrag)
            base.OnEndDrag(eventData);
        else
            parentScrollRect?.OnEndDrag(eventData);
        return true;
    }
}
