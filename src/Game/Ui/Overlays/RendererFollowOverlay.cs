using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Keeps something that is drawn by itself, not on a canvas, in step with the overlay that it sits in: order, camera,
/// alpha, and hidden while the overlay is out of focus.
/// </summary>
public class RendererFollowOverlay : Component
{
    /// <summary>The nearest above, unless the template names one.</summary>
    public UIOverlay? overlay;

    /// <summary>Off, it looks for its overlay again whenever it is moved.</summary>
    public bool isStatic = true;

    public bool followSortOrder = true, followCanvasGroup = true, disableOnUnfocus = true;
    public int sortOrderOffset;

    protected CanvasGroup? m_canvasGroup;

    public Renderer? rndr => field ??= GetComponent<Renderer>();

    public void AttachOverlay()
    {
        DetachOverlay();
        if (overlay == null || !isStatic)
            overlay = GameObject.GetComponentInParent<UIOverlay>();
        m_canvasGroup = followCanvasGroup ? GameObject.GetComponentInParent<CanvasGroup>() : null;
        if (overlay == null)
            return;
        overlay.onFocus.Add(OnOverlayFocusChanged);
        overlay.onUnfocus.Add(OnOverlayFocusChanged);
        OnOverlayFocusChanged(overlay);
    }

    public void DetachOverlay()
    {
        overlay?.onFocus.Remove(OnOverlayFocusChanged);
        overlay?.onUnfocus.Remove(OnOverlayFocusChanged);
    }

    public void OnOverlayFocusChanged(UIOverlay overlay)
    {
        if (disableOnUnfocus)
            rndr?.Enabled = overlay.isInFocus;
        UpdateByOverlay();
    }

    public void UpdateAlpha(float alpha) => rndr?.Color = rndr.Color.WithAlpha(alpha);

    public virtual void UpdateByOverlay()
    {
        if (overlay == null || rndr == null)
            return;
        if (followSortOrder && overlay.canvas is { } canvas)
            (rndr.SortingLayer, rndr.SortingOrder) = (canvas.SortingLayer, canvas.SortingOrder + sortOrderOffset);
        GameObject.Layer = overlay.GameObject.Layer;
    }

    protected override void OnEnabled() => AttachOverlay();

    protected override void OnDisabled() => DetachOverlay();

    protected override void OnParentChanged()
    {
        if (IsActiveAndEnabled)
            AttachOverlay();
    }

    // In every frame: an overlay gets its focus before its fade, when the alpha is still 0.
    protected override void OnLateUpdate()
    {
        if (m_canvasGroup != null && rndr != null && rndr.Color.a != m_canvasGroup.Alpha)
            UpdateAlpha(m_canvasGroup.Alpha);
    }
}

/// <summary>Pauses particles while their overlay is out of focus or cannot be seen. They lie on its canvas, so the rest follows by itself.</summary>
public sealed class ParticleFollowOverlay : RendererFollowOverlay
{
    ParticleSystem? m_particleSys;

    public override void UpdateByOverlay()
    {
        if (overlay != null)
            m_particleSys?.IsPaused = !overlay.isInFocus || m_canvasGroup is { Alpha: 0 };
    }

    protected override void OnCreated() => m_particleSys = GetComponent<ParticleSystem>();

    protected override void OnLateUpdate() => UpdateByOverlay();
}
