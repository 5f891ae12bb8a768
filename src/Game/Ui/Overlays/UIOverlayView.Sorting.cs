using Orvane.Engine;
using Orvane.Mordrel.LayerManagement;

namespace Orvane.UI.MetaUI;

/// <summary>One walk down the stack after each change settles order, cameras, touches, dimmer, blur, focus and status bar.</summary>
public sealed partial class UIOverlayView
{
    const int OrderStep = 10;
    const float RibbonRoom = 150;

    /// <summary>Behind a blurring overlay; the main camera sees it.</summary>
    public LayerManagement.Layer backLayer = LayerManagement.Layer.Cutscenes;

    public LayerManagement.Layer frontLayer = LayerManagement.Layer.Notifications;
    public LayerManagement.SortLayer sortLayer = LayerManagement.SortLayer.Overlay;

    int m_sorts;

    public int GetFrontSortingOrder() => overlayManager.overlayCount * OrderStep + OrderStep;

    public int GetPrevSortingOrder(int current) => current - OrderStep;

    public int GetNextSortingOrder(int current) => current + OrderStep;

    /// <param name="processedOverlay">The one that was opened or closed; a volatile one changes nobody's focus.</param>
    public void SortOverlayViews(UIOverlay? processedOverlay, bool isSetPlayerStatus)
    {
        int sort = ++m_sorts, order = GetFrontSortingOrder();
        bool isQuiet = processedOverlay is { isVolatile: true }, isTouchable = true;
        bool keepsStatus = false, isBlurred = false, isCovered = false, isDimmed = false, isDimmerPlaced = false;
        float ribbonAbove = float.NegativeInfinity;
        UIOverlay? front = null;
        foreach (var overlay in overlayManager.GetAllOpenedOverlays().ToArray())
        {
            if (overlay == null)
            {
                // A game that is closing runs on unseen, and its screens no longer say when they go.
                if (!FrameLoop.IsQuitting)
                    Log.Error("[UIOverlayView] SortOverlayViews: Null overlay found in UIOverlayController", this);
                continue;
            }
            bool isFront = (front ??= overlay) == overlay, losesFocus = !isFront && overlay.isInFocus;
            keepsStatus |= (isFront || losesFocus) && overlay.ignoreStatusDisplay;
            overlay._OnSort(isFront, isTouchable);
            PutOnCamera(overlay, isBlurred);
            Show(overlay, isFront, isCovered);
            if (overlay.paper is { } paper)
                ribbonAbove = PlaceRibbon(paper, overlay.isOverrideLayer ? ribbonAbove : float.NegativeInfinity);
            isTouchable &= overlay.forceEnableRaycastBehind;
            isCovered |= overlay.isFullScreen;
            isBlurred |= overlay.blurPreviousLayer && !front.isFullScreen;
            isDimmed |= overlay.dimBackground && !isCovered;
            if (overlay.canvas is { } canvas)
            {
                if (!overlay.isOverrideSortLayer)
                    canvas.SortingLayer = sortLayer.ToEngine();
                canvas.SortingOrder = order = GetPrevSortingOrder(order);
                if (isDimmed && !isDimmerPlaced)
                    PlaceDimmer(canvas.SortingLayer, order = GetPrevSortingOrder(order));
                isDimmerPlaced = isDimmed;
            }
            if (losesFocus && !isQuiet)
            {
                OrvDebug.Log($"[UIOverlayView] Unfocusing ({overlay.id})");
                overlay._OnUnfocus();
            }
            // Somebody changed the stack meanwhile, and that was sorted to its end.
            if (sort != m_sorts)
                return;
        }
        // It fades away over what comes to the front, instead of vanishing behind it.
        if (!isDimmed)
            PlaceDimmer(sortLayer.ToEngine(), GetFrontSortingOrder());
        DimBackground(isDimmed, isBlurred);
        if (front == null)
        {
            overlayManager.RestoreBasePlayerStatus();
            return;
        }
        OrvDebug.Log($"[UIOverlayView] Focusing ({front.id})");
        if (isSetPlayerStatus && !keepsStatus)
            UIPlayerStatus.instance?.EnableStatusTypes(front.GetStatusDisplay());
        // It may have lost the focus to a dialog that came and went while a menu floated over it.
        if (!isQuiet || !front.isInFocus && (!isInTransition || m_changingOverlay == processedOverlay))
            front._OnFocus();
    }

    void PutOnCamera(UIOverlay overlay, bool isBlurred)
    {
        overlay.MoveTo(overlay.isOverrideLayer ? overlay.overrideLayer : (isBlurred ? backLayer : frontLayer).ToEngine());
        if (isBlurred && !overlay.isOverrideLayer)
            overlay.canvas?.WorldCamera = Camera.Main;
    }

    static void Show(UIOverlay overlay, bool isFront, bool isCovered)
    {
        if (isCovered)
            overlay.HideInstant();
        else if (!isFront)
            overlay.DisplayInstant();
        else if (!overlay.widget.IsDisplayed())
            overlay.widget.SetDisplay(true);
    }

    /// <summary>A dialog that keeps its layer cannot be blurred. It rises until its ribbon can be read over the next one's.</summary>
    /// <returns>The height at which its own ribbon comes to stand.</returns>
    static float PlaceRibbon(RectTransform paper, float above)
    {
        LayoutPass.Rebuild(paper.GameObject);
        float rest = paper.Size.Y / 2, place = Math.Max(rest, above + RibbonRoom);
        Tween.StopAll(paper);
        Tween.MoveLocal(paper, new(0, place - rest, 0), 0.15).Unscaled();
        return place;
    }

    /// <summary>In its overlay's layer, so that an alert dims whatever it lies over.</summary>
    void PlaceDimmer(SortingLayer layer, int order)
    {
        var canvas = dimmer.GetComponent<Canvas>()!;
        (canvas.SortingLayer, canvas.SortingOrder) = (layer, order);
    }
}
