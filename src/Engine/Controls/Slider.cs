using System.Numerics;

namespace Orvane.Engine;

/// <summary>A number between two ends, shown by a fill or a knob and set by dragging along its track.</summary>
public class Slider : Selectable, IDragHandler, IInitializePotentialDragHandler
{
    float value;

    public Signal<float> ValueChanged { get; } = new();

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    public bool WholeNumbers { get; set; }

    /// <summary>Stretched from the left end of its parent to the value.</summary>
    public RectTransform? Fill { get; set; }

    /// <summary>Placed at the value along its parent.</summary>
    public RectTransform? Knob { get; set; }

    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, Max);
            if (this.value == value)
                return;
            this.value = value;
            Show();
            ValueChanged.Raise(value);
        }
    }

    /// <summary>The value as a share of the way.</summary>
    public float Share
    {
        get => Max > Min ? (value - Min) / (Max - Min) : 0;
        set => Value = Min + (Max - Min) * value;
    }

    public override void OnPointerDown(PointerEventData eventData)
    {
        base.OnPointerDown(eventData);
        Follow(eventData);
    }

    public virtual void OnInitializePotentialDrag(PointerEventData eventData) => eventData.UseDragThreshold = false;

    public virtual void OnDrag(PointerEventData eventData) => Follow(eventData);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    void Follow(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left || !IsInteractable())
            return;
        var track = (Knob ?? Fill)?.Parent as RectTransform ?? GameObject.Rect;
        var point = eventData.PositionIn(track);
        Share = Math.Clamp((point.X - track.Rect.X) / Math.Max(track.Size.X, 1), 0, 1);
    }

    void Show()
    {
        if (Fill is { } fill)
            (fill.AnchorMin, fill.AnchorMax) = (fill.AnchorMin with { X = 0 }, fill.AnchorMax with { X = Share });
        if (Knob is { } knob)
        {
            knob.AnchorMin = new Vector2(Share, knob.AnchorMin.Y);
            knob.AnchorMax = new Vector2(Share, knob.AnchorMax.Y);
        }
    }
}
