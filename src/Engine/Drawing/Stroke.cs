using System.Numerics;

namespace Orvane.Engine;

enum StrokeKind : byte { Graphic, Renderer, MaskBegins, MaskEnds, Blur, Overlay }

/// <summary>One thing to draw in one frame, with all that its look depends on: two equal strokes give the same pixels.</summary>
/// <param name="Place">From its own space to pixels.</param>
/// <param name="Pixels">What it can touch of the picture.</param>
/// <param name="Look">Another number whenever it looks different in a way that the rest doesn't tell.</param>
/// <param name="IsRestless">It cannot say whether it looks as before.</param>
/// <param name="IsForShow">If it moves, then only as an ornament.</param>
readonly record struct Stroke(StrokeKind Kind, Component Who, Matrix3x2 Place, Rect Pixels, int Look, float Alpha = 1, Material? Material = null,
    bool IsRestless = false, bool IsForShow = false)
{
    /// <summary>In pixels: smoothed edges reach a little beyond where they are said to be.</summary>
    const float Fringe = 2;

    public readonly int MaterialLook = Material?.Version ?? 0;

    public float FirstRow => Pixels.Min.Y - Fringe;

    public float LastRow => Pixels.Max.Y + Fringe;

    public void Draw(DrawContext context)
    {
        try
        {
            context.Place(Place, Alpha, Who as Graphic);
            switch (Kind)
            {
                case StrokeKind.Graphic: ((Graphic)Who).Draw(context); break;
                case StrokeKind.Renderer: ((Renderer)Who).Draw(context); break;
                case StrokeKind.MaskBegins: ((Mask)Who).Begin(context); break;
                case StrokeKind.MaskEnds: ((Mask)Who).End(context); break;
                case StrokeKind.Blur: ((Camera)Who).DrawBlur(context, Place, Pixels); break;
                case StrokeKind.Overlay: ((Camera)Who).DrawOverlay(context); break;
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, Who);
        }
    }
}
