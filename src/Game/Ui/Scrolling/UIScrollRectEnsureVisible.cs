using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Marks an element that its scroll view brings into sight, on a click or when asked.</summary>
public sealed class UIScrollRectEnsureVisible : Component, IPointerClickHandler
{
    public bool clickToActivate = true;
    public bool tryScrollToCenter;

    /// <summary>Its own rectangle when none is given.</summary>
    public RectTransform? sourceRect;

    /// <summary>The nearest above when none is given.</summary>
    public UIScrollRect? scrollRect;

    public void Activate() => FindScrollRect()?.ActivateScroll(this);

    public void Deactivate() => FindScrollRect()?.DeactivateScroll();

    public void OnPointerClick(PointerEventData eventData)
    {
        if (clickToActivate && eventData.Button == PointerButton.Left)
            Activate();
    }

    protected override void OnStart()
    {
        sourceRect ??= GameObject.Rect;
        if (FindScrollRect() is null)
            OrvDebug.LogWarning("[UIScrollRectMarker] Scroll Rect not found", this);
    }

    UIScrollRect? FindScrollRect() => scrollRect != null ? scrollRect : scrollRect = GameObject.GetComponentInParent<UIScrollRect>();
}
