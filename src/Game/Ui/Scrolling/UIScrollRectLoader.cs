/*
 * Compares the element's WorldRect with that of the scroll view's View whenever the view scrolls,
 * and raises signals when the answer changes. Enabling, a new parent or a call to Refresh picks
 * the view again and evaluates at once. Disabling just unsubscribes, so isVisible keeps its last
 * answer until then.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Tells when its element enters or leaves the nearest scroll view's viewport, so that it can load what it shows only then.</summary>
public sealed class UIScrollRectLoader : Component, IUIOverlayLoadable
{
    public ScrollRect? scrollRect;
    public RectTransform? rect;

    public readonly Signal<bool> onVisibilityChanged = new();
    public readonly Signal onBecomeVisible = new(), onBecomeInvisible = new();

    [NotCopied] bool m_isInit;
    [NotCopied] ScrollRect? watched;

    public bool isVisible { get; private set; }

    public void Refresh()
    {
        // Must come before watched is replaced, or the old view would keep calling Evaluate and a
        // second Refresh would subscribe twice.
        StopWatching();
        rect ??= GameObject.Rect;
        watched = scrollRect != null ? scrollRect : GameObject.GetComponentInParent<ScrollRect>();
        watched?.ValueChanged.Add(Evaluate);
        Evaluate(default);
    }

    public void OnOverlayLoad() => Enabled = true;

    public void OnOverlayUnload() => Enabled = false;

    protected override void OnEnabled() => Refresh();

    protected override void OnDisabled() => StopWatching();

    protected override void OnParentChanged()
    {
        if (IsActiveAndEnabled)
            Refresh();
    }

    void StopWatching() => watched?.ValueChanged.Remove(Evaluate);

    void Evaluate(Vector2 _)
    {
        if (watched == null)
            return;
        bool isInSight = rect!.WorldRect.Overlaps(watched.View.WorldRect);
        // The first evaluation raises even for false, which isVisible already holds; after that an
        // unchanged answer stays silent.
        if (m_isInit && isInSight == isVisible)
            return;
        (m_isInit, isVisible) = (true, isInSight);
        onVisibilityChanged.Raise(isInSight);
        (isInSight ? onBecomeVisible : onBecomeInvisible).Raise();
    }
}
