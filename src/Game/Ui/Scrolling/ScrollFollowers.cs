using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Makes the scroll view on its object follow another.</summary>
public sealed class UIScrollRectSetValue : Component
{
    public UIScrollRect? followScrollRect;

    /// <summary>Above 0 it trails behind, one step for each movement of the other.</summary>
    public float smoothTime;

    Vector2 m_velocity;

    public ScrollRect? scrollRect => GetComponent<ScrollRect>();

    public void SetVectorValue(Vector2 value) => scrollRect?.Approach(value, ref m_velocity, smoothTime);

    protected override void OnEnabled() => followScrollRect?.ValueChanged.Add(SetVectorValue);

    protected override void OnDisabled() => followScrollRect?.ValueChanged.Remove(SetVectorValue);
}

/// <summary>Feeds a scroll view's position into the scrollbar on its object.</summary>
public sealed class UIScrollBarSetValue : Component
{
    public Scrollbar? scrollbar => GetComponent<Scrollbar>();

    public void SetVectorValue(Vector2 value)
    {
        if (scrollbar is { } bar)
            bar.Value = value[bar.Axis];
    }
}
