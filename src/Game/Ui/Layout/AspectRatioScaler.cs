/*
 * Compares the height per width of a reference with that of the screen. The shorter GetScale
 * overloads fill in what is missing from the test data, or from the defaults while there is none,
 * and end in the one with two arguments. CameraAspectRatio works apart from this: it writes its
 * own fixed ratio to the camera on its object when enabled and whenever the ratio changes.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>By how much something that was laid out for one shape of screen must grow or shrink to keep its share of this one's width.</summary>
public static class AspectRatioScaler
{
    public enum ScaleMode
    {
        None = 0,
        ExpandAndShrink = 1,
        Expand = 2,
        Shrink = 3,
    }

    public const ScaleMode defaultScaleMode = ScaleMode.Shrink;

    public static Vector2 defaultReferenceScreenSize => Stage.Reference;

    /// <summary>
    /// Asked anew on each call, so a scale can differ once the data is ready.
    /// </summary>
    static Zarkona.ClientData? Tunables => ABTestManager.instance is { } sets && sets.IsInit() ? sets.GetData() : null;

    public static float GetScale() => GetScale(Tunables?.screenScaleMode ?? defaultScaleMode);

    public static float GetScale(ScaleMode mode) => GetScale(mode, Tunables?.referenceScreenSize ?? defaultReferenceScreenSize);

    public static float GetScale(Vector2 reference) => GetScale(Tunables?.screenScaleMode ?? defaultScaleMode, reference);

    public static float GetScale(ScaleMode mode, Vector2 reference)
    {
        // For a reference of 1920 by 1080, a screen of 2400 by 1080 gives 0.5625 / 0.45 = 1.25,
        // and one of 1440 by 1080 gives 0.75. Shrink turns these into 1 and 0.75, Expand into 1.25
        // and 1.
        float scale = reference.Y / reference.X / (Stage.ScreenSize.Y / Stage.ScreenSize.X);
        return mode switch
        {
            ScaleMode.Shrink => Math.Min(1, scale),
            ScaleMode.Expand => Math.Max(1, scale),
            ScaleMode.ExpandAndShrink => scale,
            _ => 1,
        };
    }
}

/// <summary>Holds the camera beside it at one shape, whatever the screen's is.</summary>
public sealed class CameraAspectRatio : Component
{
    /// <summary>Width and height.</summary>
    public Vector2 aspectRatio
    {
        get;
        set
        {
            // The initial 16 by 9 does not pass through here; it reaches the camera in OnEnabled.
            if (Vector2.DistanceSquared(field, value) < 1e-10f)
                return;
            field = value;
            UpdateCamera();
        }
    } = new(16, 9);

    public Camera? cam => GetComponent<Camera>();

    public void UpdateCamera()
    {
        if (cam is not { } camera)
            return;
        bool isValid = aspectRatio.X != 0 && aspectRatio.Y != 0;
        // A zero on either side gives 0 instead of a division, and a warning.
        camera.Aspect = isValid ? aspectRatio.X / aspectRatio.Y : 0;
        if (!isValid)
            OrvDebug.LogWarning("[CameraSize] Invalid aspect ratio", this);
    }

    protected override void OnEnabled() => UpdateCamera();
}
