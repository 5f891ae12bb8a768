using System.Numerics;

namespace Orvane.Zarkona.View;

/// <summary>What a tile asks of the board for a finger, and the looks that it answers with.</summary>
public sealed partial class TileView
{
    public const string IsPointerDown = "IsPointerDown", Drag_LeftRight = "Drag_LeftRight", Drag_DownUp = "Drag_DownUp",
        Highlight_IsOn = "Highlight_IsOn", Highlight_LeftRight = "Highlight_LeftRight", Highlight_DownUp = "Highlight_DownUp",
        Spring = "Spring", Spring_LeftRight = "Spring_LeftRight", Spring_DownUp = "Spring_DownUp", Match = "Match", Pop = "Pop";

    static readonly VecInt2[] moveDir4 = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];
    static readonly VecInt2[] moveDir8 = [new(1, 0), new(1, 1), new(0, 1), new(-1, 1), new(-1, 0), new(-1, -1), new(0, -1), new(1, -1)];

    public void RequestPointerDown(Vector2 position) => board?.RequestPickUpTile(gridPosition);

    public void RequestPointerUp() => board?.RequestPutDownTile();

    public void RequestClick() => board?.RequestActivateTile(gridPosition);

    public void RequestDrag(Vector2 dragDiff)
    {
        board?.RequestSwapTile(ConvertDragToGridMovement(dragDiff));
        board?.RequestPutDownTile();
    }

    /// <summary>The direction whose sector holds the drag; a drag on the border of two belongs to the next one anticlockwise.</summary>
    public VecInt2 ConvertDragToGridMovement(Vector2 dragDiff)
    {
        var directions = board is { IsDiagonalAllowed: true } ? moveDir8 : moveDir4;
        double turns = Math.Atan2(dragDiff.Y, dragDiff.X) / Math.Tau + 1;
        return directions[(int)(turns * directions.Length + 0.5) % directions.Length];
    }

    public void HandlePickUpTile()
    {
        Transform.SetAsLastSibling();
        Lean(Vector2.Zero);
        anim.SetBool(IsPointerDown, true);
    }

    public void HandlePutDownTile() => anim.SetBool(IsPointerDown, false);

    /// <summary>While it is held, it follows a drag that is no swap yet.</summary>
    /// <param name="share">Of the way that makes a swap.</param>
    public void Lean(Vector2 share)
    {
        anim.SetFloat(Drag_LeftRight, share.X);
        anim.SetFloat(Drag_DownUp, share.Y);
    }

    public void PlaySpring(float xDir, float yDir, float strength)
    {
        strength = Math.Clamp(strength, 0, 1);
        anim.SetFloat(Spring_LeftRight, strength * xDir);
        anim.SetFloat(Spring_DownUp, strength * yDir);
        anim.SetTrigger(Spring);
    }

    /// <summary>Flashes and swells: it is part of a match.</summary>
    public void PlayMatch() => anim.SetTrigger(Match);

    /// <summary>Grows out of a flash: it is new, or has become something else.</summary>
    public void PlayPop() => anim.SetTrigger(Pop);

    public void OnDisplaySwapHintStart(VecInt2 from, VecInt2 to)
    {
        if (gridPosition == from)
            Highlight(true, GetSwapHintHighlightSetting(from.x, to.x), GetSwapHintHighlightSetting(from.y, to.y));
        else
            Highlight(gridPosition == to, 0, 0);
    }

    public void OnDisplaySwapHintEnd()
    {
        if (anim != null && anim.GetBool(Highlight_IsOn))
            Highlight(false, 0, 0);
    }

    public static float GetSwapHintHighlightSetting(float from, float to) => Math.Sign(to - from);

    void Highlight(bool isOn, float x, float y)
    {
        anim.SetBool(Highlight_IsOn, isOn);
        anim.SetFloat(Highlight_LeftRight, x);
        anim.SetFloat(Highlight_DownUp, y);
    }
}
