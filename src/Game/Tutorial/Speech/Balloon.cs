using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The paper of a speech bubble. Its object stands at the tail's tip; the paper is as high as its words, lies above or below
/// as the animator says, and never leaves the screen.
/// </summary>
public sealed class Balloon : Component
{
    const float Padding = 56, TailLength = 50, TailInset = 96;

    public FloatMessage speech = null!;
    public RectTransform paper = null!, tail = null!;

    /// <summary>Between the object and the tip, for a speaker who takes room.</summary>
    public float distance;

    [NotCopied] (string?, Vector3, Vector2, bool, bool) laidOut;

    protected override void OnLateUpdate()
    {
        if (!speech.isDisplayed)
            return;
        var motions = speech.animatorTriggerCallback.animator;
        bool isBelow = motions.GetBool("IsTop") || !motions.GetBool("TeamSide"), isLeft = motions.GetBool("IsLeft");
        var now = (speech.message, Transform.Position, Stage.Size, isBelow, isLeft);
        if (now == laidOut)
            return;
        laidOut = now;

        var words = speech.messageText;
        var size = paper.Size with { Y = Math.Max(232, words.HeightFor(words.Rect.Size.X) + Padding * 2) };
        var (tip, room) = (Transform.Position.AsVector2(), Stage.Size / 2 - size / 2 - new Vector2(Sizes.Margin));
        float reach = distance + TailLength + size.Y / 2;
        if (isBelow ? tip.Y - reach < -room.Y : tip.Y + reach > room.Y)
            isBelow = !isBelow;
        float side = isBelow ? -1 : 1, swing = size.X / 2 - TailInset;
        float x = Math.Clamp(tip.X + (isLeft ? swing : -swing) / 2, -room.X, room.X) - tip.X;
        paper.SetSize(size.X, size.Y).Place(x, side * reach);
        tail.Place(Math.Clamp(0, x - swing, x + swing), side * distance).Scaled(1, isBelow ? 180 : 0);
    }
}
