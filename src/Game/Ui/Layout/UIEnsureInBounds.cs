using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Keeps its element inside another one, squeezing it if need be, and lets it go back as soon as there is room.</summary>
public sealed class UIEnsureInBounds : Component
{
    /// <summary>Before each check it is put where it wants to be.</summary>
    public bool tryOriginalRect = true;

    /// <summary>Where it wants to be; without one, where it was when it was switched on.</summary>
    public RectTransform? originalRect;

    public RectTransform? targetRect;

    RectTransformProperties m_origRectProp;

    /// <summary>Where it is now is where it wants to be.</summary>
    public void ResetBounds()
    {
        m_origRectProp = new(GameObject.Rect);
        EnsureInBounds();
    }

    public void EnsureInBounds()
    {
        if (targetRect == null)
            return;
        var element = GameObject.Rect;
        if (tryOriginalRect && originalRect != null)
            element.MatchTransform(originalRect);
        else if (tryOriginalRect)
            m_origRectProp.CopyTo(element);
        Rect bounds = targetRect.GetWorldRect(), own = element.GetWorldRect();
        if (own.Width > bounds.Width)
            element.SetWidth(targetRect.Size.X);
        if (own.Height > bounds.Height)
            element.SetHeight(targetRect.Size.Y);
        var way = UIExtensions.WayInto(element.GetWorldRect(), bounds);
        if (way != Vector2.Zero)
            element.Position += Vector3.Transform(new Vector3(way, 0), element.Rotation);
    }

    protected override void OnEnabled() => ResetBounds();

    protected override void OnLateUpdate() => EnsureInBounds();
}
