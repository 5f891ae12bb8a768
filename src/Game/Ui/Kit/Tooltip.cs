/*
 * Make builds a bubble, a tail and a label under one group that lets presses through. ShowAt
 * measures the text, places the parts around the target in world coordinates and starts the
 * opening tween; OnUpdate waits for a press and fades the group out. Both tweens are kept in the
 * same field, so that starting one ends the other.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Zarkona.Kit;

/// <summary>A bubble that points at something and explains it. Any press puts it away.</summary>
public sealed class Tooltip : Component
{
    const float Width = 720, Edge = 24;

    Image bubble = null!, tail = null!;
    Label text = null!;
    CanvasGroup group = null!;
    Tween? running;
    long shownIn;

    public void ShowAt(Component target, string explanation)
    {
        text.Text = explanation;
        float height = text.HeightFor(Width - 100) + 80;
        bubble.Size(Width, height);
        var place = target.GameObject.Rect.WorldRect;
        var room = GameObject.Rect.WorldRect;
        // The bubble begins 52 over the target, so 80 leaves 28 free above it. With a height of
        // 300 and a target top of 500, the room must reach beyond 880; otherwise the bubble goes
        // below.
        bool isAbove = place.Top + height + 80 < room.Top;
        // Only the bubble is held off the sides; the tail stays at the target's centre. The room
        // must be at least 768 wide, or Clamp throws.
        float x = Math.Clamp(place.Center.X, room.X + Width / 2 + Edge, room.Right - Width / 2 - Edge);
        float tip = isAbove ? place.Top + 4 : place.Y - 4;
        // The tail's pivot is its upper end, which goes 4 deep into the bubble, whose edge is 48
        // from the tip. Below the target it is flipped.
        tail.Transform.Position = new(place.Center.X, tip + (isAbove ? 52 : -52), 0);
        tail.Transform.LocalScale = new(1, isAbove ? 1 : -1, 1);
        bubble.Transform.Position = new(x, tip + (isAbove ? 1 : -1) * (48 + height / 2), 0);
        // Keeps the press that opened the bubble from closing it in the same frame.
        shownIn = Time.Frame;
        running?.Stop();
        running = Tween.Value(this, 0.7f, 1, 0.22, Open).Ease(Ease.OutBack);
        Open(0.7f);
    }

    protected override void OnUpdate()
    {
        if (group.Alpha <= 0 || !RawInput.PrimaryWentDown || shownIn == Time.Frame)
            return;
        running?.Stop();
        // Starting from the present alpha avoids a jump when the press comes during the opening.
        running = Tween.Value(this, group.Alpha, 0, 0.12, a => group.Alpha = a);
    }

    /// <summary>
    /// Alpha is full at a share of 0.95. OutBack carries the share past 1, which the scale follows
    /// and the clamp keeps from alpha.
    /// </summary>
    void Open(float share)
    {
        group.Alpha = Math.Clamp((share - 0.7f) * 4, 0, 1);
        bubble.Transform.LocalScale = new(share, share, 1);
    }

    /// <summary>One for a whole screen.</summary>
    public static Tooltip Make(Component parent)
    {
        var root = Build.Group(parent, "Tooltip").Fill();
        var group = root.GameObject.AddComponent<CanvasGroup>();
        (group.Alpha, group.BlocksRaycasts) = (0, false);
        var bubble = Build.Picture(root, Look.Piece("Bubble"), Width, 200);
        var tail = Build.Picture(root, Look.Piece("Bubble_Tail"));
        tail.Rect.Pivot = new Vector2(0.5f, 1);
        var text = Build.Body(bubble, "", Width - 100, 44).Fill(50, 40, 50, 40);
        text.Color = Look.Ink;
        return root.GameObject.AddComponent<Tooltip>(t => (t.bubble, t.tail, t.text, t.group) = (bubble, tail, text, group));
    }
}
