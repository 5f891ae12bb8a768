using Orvane.Engine;

namespace Orvane.Zarkona.View;

/// <summary>Turns a finger on a tile into requests: a press picks it up, a release puts it down, and a drag asks for one swap.</summary>
public sealed class TileControl : Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler,
    IInitializePotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>Pixels of a screen that is 720 wide; on others the same share of a tile.</summary>
    public const float DragInputThreshold = 30;

    const float ThresholdScreenWidth = 720;

    public TileView tileViewComponent = null!;

    bool isHeld, isDragging, hasSwapped;

    static float Threshold => DragInputThreshold * Stage.PixelsPerUnit * Stage.Reference.X / ThresholdScreenWidth;

    public void OnPointerDown(PointerEventData eventData)
    {
        if (eventData.Button != PointerButton.Left)
            return;
        (isHeld, hasSwapped) = (true, false);
        tileViewComponent.RequestPointerDown(eventData.Position);
    }

    public void OnPointerUp(PointerEventData eventData) => LetGo();

    public void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left && !hasSwapped)
            tileViewComponent.RequestClick();
    }

    public void OnInitializePotentialDrag(PointerEventData eventData) => eventData.UseDragThreshold = false;

    public void OnBeginDrag(PointerEventData eventData) => isDragging = isHeld;

    // Measured from the press: a flick may cover its whole way within one frame.
    public void OnDrag(PointerEventData eventData)
    {
        if (!isDragging)
            return;
        var way = eventData.Position - eventData.PressPosition;
        if (way.Length() <= Threshold)
        {
            tileViewComponent.Lean(way / Threshold);
            return;
        }
        (isHeld, isDragging, hasSwapped) = (false, false, true);
        tileViewComponent.RequestDrag(way);
    }

    public void OnEndDrag(PointerEventData eventData) => isDragging = false;

    /// <summary>A tile that is matched away under the finger would never hear of its release.</summary>
    protected override void OnDisabled() => LetGo();

    void LetGo()
    {
        if (!isHeld)
            return;
        isHeld = isDragging = false;
        tileViewComponent.RequestPointerUp();
    }
}
