using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>A first press selects all; later ones place the caret, a double one takes a word, and a drag selects.</summary>
public partial class UIInputField : IPointerClickHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    const double kHScrollSpeed = 0.05, kVScrollSpeed = 0.1;

    [NotCopied] bool isDragging;
    int pressedAt;

    // Which way the pointer has left the view, along the text: -1, 0 or 1.
    int outside;
    double nextScrollAt;

    public override void OnPointerDown(PointerEventData eventData)
    {
        if (!MayDrag(eventData))
            return;
        bool wasFocused = isFocused;
        base.OnPointerDown(eventData);
        int place = GetCharacterIndexFromPosition(eventData.PositionIn(textComponent!.Transform));
        pressedAt = wasFocused && RawInput.IsDown(Key.Shift) ? anchor : place;
        if (wasFocused)
            Select(pressedAt, place);
    }

    public virtual void OnPointerClick(PointerEventData eventData)
    {
        if (!MayDrag(eventData))
            return;
        ActivateInputField();
        if (isDragging || eventData.ClickCount < 2)
            return;
        var (start, end) = eventData.ClickCount == 2 ? TextSteps.WordAround(m_Text, focus) : (0, m_Text.Length);
        Select(start, end);
    }

    public virtual void OnBeginDrag(PointerEventData eventData) => isDragging |= MayDrag(eventData);

    public virtual void OnDrag(PointerEventData eventData)
    {
        if (!MayDrag(eventData))
            return;
        var view = View;
        var point = eventData.PositionIn(textComponent!.Transform);
        outside = multiLine ? Side(-point.Y, -view.Top, -view.Y) : Side(point.X, view.X, view.Right);
        Select(pressedAt, GetCharacterIndexFromPosition(Vector2.Clamp(point, view.Min, view.Max)));

        static int Side(float value, float from, float to) => value < from ? -1 : value > to ? 1 : 0;
    }

    public virtual void OnEndDrag(PointerEventData eventData) => isDragging &= eventData.Button != PointerButton.Left;

    /// <param name="point">In the label's space.</param>
    public int GetCharacterIndexFromPosition(Vector2 point) =>
        textComponent == null ? 0 : TextSteps.Snap(m_Text, textComponent.IndexAt(multiLine ? textComponent.LineAt(point.Y) : 0, point.X));

    bool MayDrag(PointerEventData eventData) => CanBeEdited && eventData.Button == PointerButton.Left && Composition.Length == 0;

    void FollowDragOutside()
    {
        if (!isDragging || outside == 0 || Time.Real < nextScrollAt)
            return;
        nextScrollAt = Time.Real + (multiLine ? kVScrollSpeed : kHScrollSpeed);
        MoveTo(multiLine ? OnOtherLine(focus, outside) : outside < 0 ? Before(false) : After(false), extends: true);
    }

    /// <summary>Straight above or below a place; past the first or the last line, that end of the text.</summary>
    int OnOtherLine(int place, int step)
    {
        if (!multiLine || textComponent is not { } label)
            return step < 0 ? 0 : m_Text.Length;
        return label.IndexAt(label.LineOf(place) + step, label.Places[place].X);
    }
}
