using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>A bubble that points at something from above or below, and closes at a press outside it. Its own place is the tip of its tail.</summary>
public sealed class UITooltip : Component
{
    public bool prioritizeBelow;
    public UIWidget widget = null!;

    /// <summary>Gets "IsBelow", for a tooltip whose sides differ in more than where bubble and tail are.</summary>
    public Animator? anim;

    public UIEnsureInBounds? ensureInBounds;
    public UIHover? uiHover;

    /// <summary>What must have room; the tooltip's own rectangle when there is none.</summary>
    public RectTransform? testRect;

    /// <summary>As they are above the target; they are mirrored for below.</summary>
    public RectTransform? bubble, tail;

    public readonly Signal<UITooltip> onClosed = new();

    bool isBelow_;

    /// <summary>From the tip to the far edge.</summary>
    internal float Height => (testRect ?? GameObject.Rect).Size.Y + Math.Abs(bubble?.AnchoredPosition.Y ?? 0);

    public void Open(RectTransform? boundsRect, bool isBelow)
    {
        isBelow_ = isBelow;
        TurnToSide();
        ensureInBounds?.targetRect = boundsRect;
        ensureInBounds?.ResetBounds();
        uiHover?.onOutsidePressDown.Remove(Close);
        uiHover?.onOutsidePressDown.Add(Close);
        widget.Display();
        uiHover?.StartDetection();
    }

    public void Close()
    {
        isBelow_ = false;
        widget.Hide();
        uiHover?.StopDetection();
        uiHover?.onOutsidePressDown.Remove(Close);
        onClosed.Raise(this);
    }

    protected override void OnEnabled() => anim?.SetBool("IsBelow", isBelow_);

    // Its owner may go while it shows, and the manager would stay on the stack with nothing in it.
    protected override void OnDestroyed() => onClosed.Raise(this);

    void TurnToSide()
    {
        anim?.SetBool("IsBelow", isBelow_);
        if (bubble == null || tail == null)
            return;
        float side = isBelow_ ? -1 : 1;
        bubble.Pivot = new(0.5f, isBelow_ ? 1 : 0);
        bubble.AnchoredPosition = new(0, side * (tail.Size.Y - TooltipTemplates.TailOverlap));
        tail.LocalScale = new(1, side, 1);
    }
}
