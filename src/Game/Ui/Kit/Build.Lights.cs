using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Light: only on what is claimable, offered or celebrated.</summary>
public static partial class Build
{
    /// <summary>A large round light on whatever lies behind it.</summary>
    public static SoftLight Light(Component parent, Color color, float width, float height)
    {
        var light = GameObject.WithRect("Light", parent.Transform).AddComponent<SoftLight>().Size(width, height);
        (light.Color, light.Material) = (color, Material.Additive);
        return light;
    }

    /// <summary>Slowly turning light behind the one thing that a screen celebrates.</summary>
    public static RectTransform Rays(Component parent, Color color, float size)
    {
        var root = Group(parent, "Rays").SetSize(size, size);
        Light(root, color.WithAlpha(color.a * 0.8f), size * 0.85f, size * 0.85f);
        var rays = Picture(root, Look.Effect("Rays"), size).Tinted(color);
        rays.Material = Material.Additive;
        rays.GameObject.AddComponent<Turning>();
        return root;
    }

    /// <summary>The shine around what waits to be taken. Made before the thing itself, so that it lies behind.</summary>
    public static Image Glow(Component parent)
    {
        var glow = Picture(parent, Look.Piece("Outline_Glow")).Fill(-38, -38, -38, -38).Tinted(Color.Hex(0xEFFFB0));
        glow.GameObject.AddComponent<Breathing>();
        return glow;
    }

    public static void Sparkles(Component parent, params ReadOnlySpan<(float X, float Y, float Size)> places)
    {
        foreach (var (x, y, size) in places)
            Picture(parent, Look.Effect("Spark"), size).Place(x, y).Tinted(Color.Hex(0xFFF3C0)).GameObject.AddComponent<Breathing>();
    }
}
