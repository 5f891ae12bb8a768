using System.Numerics;

namespace Orvane.Engine;

public enum ScrollbarDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

/// <summary>Shows how far something is scrolled, by a handle along its parent. It takes no input.</summary>
public sealed class Scrollbar : Component
{
    public RectTransform? Handle { get; set; }

    public ScrollbarDirection Direction { get; set; }

    /// <summary>The handle's share of the track.</summary>
    public float Size { get; set; } = 0.2f;

    public int Axis => Direction < ScrollbarDirection.BottomToTop ? 0 : 1;

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            if (Handle is null)
                return;
            float start = (Direction is ScrollbarDirection.RightToLeft or ScrollbarDirection.TopToBottom ? 1 - field : field) * (1 - Size);
            (Handle.AnchorMin, Handle.AnchorMax) = (Handle.AnchorMin.WithElement(Axis, start), Handle.AnchorMax.WithElement(Axis, start + Size));
        }
    }

    protected override void OnEnabled() => Value = Value;
}
