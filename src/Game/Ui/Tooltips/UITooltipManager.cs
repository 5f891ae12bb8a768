using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The overlay that shows one tooltip at a time, on the side of its target where it has room. It closes with its tooltip,
/// and that closes when any other screen comes or goes.
/// </summary>
public sealed class UITooltipManager : UIOverlay<UITooltipManager>
{
    /// <summary>Tooltips stay inside it.</summary>
    public RectTransform boundsRect = null!;

    public Transform tooltipParent = null!;
    public OrvAssetPrefab? genericTooltipPrefab;

    UITooltip? tooltip_, genericTooltipInstance_;
    Transform? target_;
    FrameTask? placing;
    bool isDirty_;

    /// <summary>It shows at the end of this frame, when the target has found its place.</summary>
    public void OpenTooltip(UITooltip? tooltip, Transform? target)
    {
        if (tooltip == null)
            return;
        tooltip_?.onClosed.Remove(OnTooltipClosed);
        if (tooltip_ != null && tooltip_ != tooltip)
            tooltip_.Close();
        // The tap that moves it here may be so short that it is still to be told of as a press outside.
        tooltip.uiHover?.StopDetection();
        (tooltip_, target_, isDirty_) = (tooltip, target, true);
        tooltip.onClosed.Add(OnTooltipClosed);
    }

    public void OpenTooltip(Transform? target, string? title, string? description, bool prioritizeBelow = false)
    {
        if (genericTooltipInstance_ == null)
            genericTooltipInstance_ = genericTooltipPrefab?.Instantiate<UITooltip>(tooltipParent);
        genericTooltipInstance_?.prioritizeBelow = prioritizeBelow;
        var words = genericTooltipInstance_?.GetComponent<UIMessageBox>();
        words?.SetTitle(title);
        words?.title?.GameObject.SetActive(!string.IsNullOrEmpty(title));
        words?.SetDescription(description);
        OpenTooltip(genericTooltipInstance_, target);
    }

    public void CloseTooltip() => tooltip_?.Close();

    protected override void OnEnabled()
    {
        GameStateManager.instance?.onGameStateChanged += OnGameStateChanged;
        UIOverlayController.instance?.onOpen.Add(OnOtherOverlay);
        UIOverlayController.instance?.onClose.Add(OnOtherOverlay);
        UIOverlayController.instance?.onOpened.Add(OnOverlayOpened);
        FrameLoop.AboutToDraw += OnAboutToDraw;
    }

    protected override void OnDisabled()
    {
        GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;
        UIOverlayController.instance?.onOpen.Remove(OnOtherOverlay);
        UIOverlayController.instance?.onClose.Remove(OnOtherOverlay);
        UIOverlayController.instance?.onOpened.Remove(OnOverlayOpened);
        FrameLoop.AboutToDraw -= OnAboutToDraw;
    }

    protected override void OnClose()
    {
        base.OnClose();
        // Closed from outside, its tooltip would show again beside the next one.
        var shown = tooltip_;
        (tooltip_, isDirty_) = (null, false);
        shown?.onClosed.Remove(OnTooltipClosed);
        shown?.Close();
    }

    void OnAboutToDraw()
    {
        if (!isDirty_ || placing is { IsDone: false })
            return;
        placing = StartTask(PlaceAtFrameEnd());
    }

    IEnumerator PlaceAtFrameEnd()
    {
        yield return Wait.EndOfFrame;
        isDirty_ = false;
        if (target_ == null)
            CloseTooltip();
        else if (tooltip_ != null)
            SetTooltipPositionAndDisplay(tooltip_, target_ is RectTransform rect ? rect.WorldRect : new(target_.Position.X, target_.Position.Y, 0, 0));
    }

    void SetTooltipPositionAndDisplay(UITooltip tooltip, Rect target)
    {
        tooltip.Transform.SetParent(tooltipParent);
        tooltip.GameObject.SetActive(true);
        LayoutPass.Rebuild((tooltip.testRect ?? tooltip.Transform).GameObject);
        var room = boundsRect.WorldRect;
        bool isBelow = tooltip.prioritizeBelow ? target.Y - tooltip.Height >= room.Y : target.Top + tooltip.Height > room.Top;
        // The tail keeps clear of the bubble's round corners.
        float x = Math.Clamp(target.Center.X, room.X + TooltipTemplates.TailInset, room.Right - TooltipTemplates.TailInset);
        tooltip.Transform.Position = new(x, isBelow ? target.Y : target.Top, tooltip.Transform.Position.Z);
        tooltip.Open(boundsRect, isBelow);
    }

    void OnTooltipClosed(UITooltip tooltip)
    {
        tooltip.onClosed.Remove(OnTooltipClosed);
        tooltip_ = null;
        if (isOpen && IsActiveAndEnabled)
            Close();
    }

    /// <summary>All that is heard of a screen that was open already and has come to the front.</summary>
    void OnOverlayOpened(UIOverlay other)
    {
        if (UIOverlayController.instance!.IsFrontOverlay(other))
            OnOtherOverlay(other);
    }

    void OnOtherOverlay(UIOverlay other)
    {
        if (other == this || tooltip_ == null)
            return;
        // At once: a transition of its own would cut the other's short.
        CloseInstant();
    }

    void OnGameStateChanged(GameState oldGameState, GameState newGameState) => CloseTooltip();
}
