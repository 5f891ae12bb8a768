using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Numbers of the kit's components that clips can write, and curves that give all motions one temper.</summary>
public static class Motions
{
    public static readonly AnimatedProperty Alpha = AnimatedProperty.GroupAlpha;

    /// <summary>Adds the same track for width and height.</summary>
    public static Clip Scale(this Clip clip, string path, Curve curve, string? by = null) =>
        clip.Move(path, AnimatedProperty.ScaleX, curve, by).Move(path, AnimatedProperty.ScaleY, curve, by);

    /// <summary>Grows past its size and settles.</summary>
    public static Curve Pop(float length, float from = 0.3f, float over = 1.18f) =>
        Curve.Through(0, from, length * 0.55f, over, length * 0.8f, 0.97f, length, 1);

    /// <summary>Swings out to 1 and back, weaker each time.</summary>
    public static Curve Wobble(float length) =>
        Curve.Through(0, 0, length * 0.2f, 1, length * 0.5f, -0.4f, length * 0.78f, 0.14f, length, 0);
}
