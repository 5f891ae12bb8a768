/*
 * Converts colours between channel values, hex text and hue, saturation and brightness, and
 * changes one property of a colour at a time. WithBrightness and WithSaturation go to HSBColor,
 * replace one component and come back, so the other components carry over. The SetAlpha methods
 * change the object they are given and return that same object, so calls can be chained.
 */
using Orvane.Engine;

namespace Orvane.Util;

public static class ColorUtil
{
    /// <summary>RRGGBB, without opacity.</summary>
    public static string ToHex(Color32 color) => $"{color.r:X2}{color.g:X2}{color.b:X2}";

    /// <summary>
    /// Channels count from 0 to 255; the float divisor keeps 128 from becoming 0 by integer
    /// division.
    /// </summary>
    public static Color ToColor(int r, int g, int b, int a) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public static Color WithBrightness(Color color, float brightness) => (HSBColor.FromColor(color) with { b = brightness }).ToColor();

    /// <summary>A grey has no hue to strengthen and stays as it is.</summary>
    public static Color WithSaturation(Color color, float saturation) =>
        color.r == color.g && color.g == color.b ? color : (HSBColor.FromColor(color) with { s = saturation }).ToColor();

    public static SpriteRenderer SetAlpha(SpriteRenderer spriteRenderer, float alpha)
    {
        spriteRenderer.Color = spriteRenderer.Color.WithAlpha(alpha);
        return spriteRenderer;
    }

    public static Graphic SetAlpha(Graphic graphic, float alpha)
    {
        graphic.Color = graphic.Color.WithAlpha(alpha);
        return graphic;
    }
}

/// <summary>A colour by hue, saturation and brightness, each from 0 to 1; a full turn of hue is 1.</summary>
public record struct HSBColor(float h, float s, float b, float a = 1)
{
    public HSBColor(Color color) : this(0, 0, 0) => this = FromColor(color);

    public static HSBColor FromColor(Color color)
    {
        var (red, green, blue, alpha) = color;
        float max = Math.Max(red, Math.Max(green, blue));
        float difference = max - Math.Min(red, Math.Min(green, blue));
        // Black leaves here, because the saturation below divides by max.
        if (max <= 0)
            return new(0, 0, 0, alpha);
        // Degrees, counted from the strongest channel: red 1, green 0, blue 0.5 gives 60 * (0 -
        // 0.5) / 1 = -30, which wraps to 330 and is returned as about 0.917. A grey would divide
        // by zero and takes hue 0.
        float hue = difference == 0 ? 0
            : green == max ? 60 * (blue - red) / difference + 120
            : blue == max ? 60 * (red - green) / difference + 240
            : 60 * (green - blue) / difference;
        return new((hue < 0 ? hue + 360 : hue) / 360, difference / max, max, alpha);
    }

    public static Color ToColor(HSBColor hsb) => hsb.ToColor();

    public readonly Color ToColor()
    {
        if (s == 0)
            return new(Unit(b), Unit(b), Unit(b), a);
        float hue = h * 360, difference = b * s, min = b - difference;
        // Undoes FromColor: hue 330 with full saturation and brightness gives red 1, green 0, blue
        // 30 / 60 = 0.5. A hue above 360 does not wrap but gives black.
        var (red, green, blue) = hue switch
        {
            < 60 => (b, min + difference * hue / 60, min),
            < 120 => (min + difference * (120 - hue) / 60, b, min),
            < 180 => (min, b, min + difference * (hue - 120) / 60),
            < 240 => (min, min + difference * (240 - hue) / 60, b),
            < 300 => (min + difference * (hue - 240) / 60, min, b),
            <= 360 => (b, min, min + difference * (360 - hue) / 60),
            _ => (0f, 0f, 0f),
        };
        return new(Unit(red), Unit(green), Unit(blue), a);
    }

    static float Unit(float value) => Math.Clamp(value, 0, 1);
}
