/*
 * Sets an image's pivot to that of its sprite when enabled, and again in a late update that finds
 * a different sprite. The pivot and position from before are held meanwhile and put back on
 * disable.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>Hangs an image by the point that its sprite names, whichever sprite it shows.</summary>
public sealed class SpritePivot : Component
{
    public bool setNativeSize = true, zeroOutPosition = true;

    Sprite? sprite;
    (Vector2 Pivot, Vector3 Position) before;

    public Image? image { get => field == null ? GetComponent<Image>() : field; set; }

    public void UpdatePivot()
    {
        if (image is not { Sprite: { } shown } picture)
            return;
        (sprite, picture.Rect.Pivot) = (shown, shown.Pivot);
        if (setNativeSize)
            picture.SetNativeSize();
        if (zeroOutPosition)
            picture.Rect.LocalPosition = Vector3.Zero;
    }

    protected override void OnEnabled()
    {
        // Read before UpdatePivot overwrites both, or OnDisabled would put back the sprite's pivot
        // and the zeroed position.
        if (image is { } picture)
            before = (picture.Rect.Pivot, picture.Rect.LocalPosition);
        UpdatePivot();
    }

    protected override void OnDisabled()
    {
        if (image is { IsDestroyed: false } picture)
            (picture.Rect.Pivot, picture.Rect.LocalPosition) = before;
    }

    protected override void OnLateUpdate()
    {
        if (image?.Sprite != sprite)
            UpdatePivot();
    }
}
