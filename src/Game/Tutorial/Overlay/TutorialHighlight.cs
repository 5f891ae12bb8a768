/*
 * Moves a single highlight frame between tutorial targets. Display stores the target and, if the
 * panel is already up, hides it first, so that Arrive aims the frame anew only once the fade-out
 * has ended. Hide clears the target, which makes an Arrive that is still pending do nothing.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>One frame that fades from target to target. Around a small one it shows no border.</summary>
public sealed class TutorialHighlight : Component
{
    public UIWidget panelWidget = null!;
    public FollowRectTransform highlight = null!;
    public CanvasGroup borderGroup = null!;
    public Vector2 minSizeForBorderDisplay;

    [NotCopied] RectTransform? m_targetRect;

    public void Display(RectTransform targetRect)
    {
        m_targetRect = targetRect;
        if (!panelWidget.IsDisplayed())
        {
            Arrive();
            return;
        }
        panelWidget.SetEaseEndCallback(Arrive, isOneTime: true);
        panelWidget.Hide();
    }

    public void Hide()
    {
        m_targetRect = null;
        panelWidget.Hide();
    }

    protected override void OnUpdate()
    {
        if (m_targetRect == null)
            return;
        // Both sides must reach the minimum: with a minimum of (100, 100), a frame of 120 by 80
        // gets alpha 0.
        var size = highlight.GetResultPixelRect().Size;
        borderGroup.Alpha = size.X >= minSizeForBorderDisplay.X && size.Y >= minSizeForBorderDisplay.Y ? 1 : 0;
    }

    void Arrive()
    {
        if (m_targetRect == null)
            return;
        highlight.SetTarget(m_targetRect);
        panelWidget.Display();
    }
}
