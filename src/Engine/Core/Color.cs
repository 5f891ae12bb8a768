using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Red, green, blue and opacity, each from 0 to 1.</summary>
public readonly record struct Color(float r, float g, float b, float a = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = default;

    /// <summary>From a number as it is written in style sheets: 0xRRGGBB.</summary>
    public static Color Hex(uint rgb, float a = 1) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, a);

    public static Color Lerp(Color from, Color to, float share)
    {
        share = Math.Clamp(share, 0, 1);
        return new(from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share, from.b + (to.b - from.b) * share, from.a + (to.a - from.a) * share);
    }

    public Color WithAlpha(float alpha) => new(r, g, b, alpha);

    /// <summary>Tints one colour with another.</summary>
    public static Color operator *(Color left, Color right) => new(left.r * right.r, left.g * right.g, left.b * right.b, left.a * right.a);

    public static implicit operator Color(Color32 color) => new(color.r / 255f, color.g / 255f, color.b / 255f, color.a / 255f);

    public static implicit operator SKColorF(Color color) => new(color.r, color.g, color.b, color.a);
}

/// <summary>The same in one byte each, from 0 to 255.</summary>
public readonly record struct Color32(byte r, byte g, byte b, byte a = 255)
{
    public static implicit operator Color32(Color color) => new(Pack(color.r), Pack(color.g), Pack(color.b), Pack(color.a));

    static byte Pack(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
