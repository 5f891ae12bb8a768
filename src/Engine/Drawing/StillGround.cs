using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Much of a screen lies still: the scenery, panels, the board. Once everything from the back up to some graphic has
/// not changed for a while, this keeps a picture of it, and later frames begin with that instead of drawing it all.
/// </summary>
sealed class StillGround : IDisposable
{
    const int Patience = 20;

    /// <summary>Less than this part of the window is not worth a picture.</summary>
    const float LeastArea = 0.7f;

    readonly record struct Look(Graphic Graphic, int Version, Material Material, int MaterialVersion, float Alpha, Matrix3x2 Place);

    readonly SKPaint paint = new() { BlendMode = SKBlendMode.Src };
    readonly List<Look> looks = [];
    SKImage? picture;
    int calmest = int.MaxValue, frames;

    /// <summary>How many steps of drawing the picture stands for.</summary>
    public int InPicture { get; private set; }

    /// <summary>Draws what lies still, and tells how many steps of the first camera are done by that.</summary>
    public int Draw(DrawContext context, SKCanvas canvas, Camera? camera, Matrix3x2 toPixels, SKRect area, int width, int height)
    {
        int still = CountStill(camera, camera == null ? toPixels : camera.View * toPixels, width * height * LeastArea);
        if (picture != null && (still < InPicture || picture.Width != width || picture.Height != height))
            Forget();
        calmest = Math.Min(calmest, still);
        if (++frames >= Patience)
        {
            if (calmest > InPicture)
                Take(context, camera, toPixels, area, width, height);
            (calmest, frames) = (int.MaxValue, 0);
        }
        if (picture == null)
            return 0;
        canvas.DrawImage(picture, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        return InPicture;
    }

    public void Dispose()
    {
        Forget();
        paint.Dispose();
    }

    void Take(DrawContext context, Camera? camera, Matrix3x2 toPixels, SKRect area, int width, int height)
    {
        Forget();
        using var surface = context.CreateSurface(width, height);
        surface.Canvas.Clear(SKColors.Black);
        surface.Canvas.ClipRect(area);
        context.Begin(surface.Canvas, camera == null ? toPixels : camera.View * toPixels);
        DrawList.Draw(context, camera, 0, calmest);
        picture = surface.Snapshot();
        InPicture = calmest;
    }

    void Forget()
    {
        picture?.Dispose();
        picture = null;
        InPicture = 0;
    }

    /// <summary>How many steps from the back look as they did in the last frame; none when they cover too little.</summary>
    int CountStill(Camera? camera, Matrix3x2 view, float leastArea)
    {
        int count = 0;
        float covered = 0;
        if (camera is not { Blur: true })
            foreach (var thing in DrawList.Sorted)
            {
                if (camera != null && !camera.Sees(thing))
                    continue;
                if (thing is not Canvas canvas)
                    break;
                foreach (var step in canvas.steps!)
                {
                    if (step.Who is not Graphic { DrawsOnlyTriangles: true } graphic)
                        goto End;
                    var world = graphic.Transform.LocalToWorld;
                    var place = new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42) * view;
                    var material = graphic.MaterialForRendering;
                    var look = new Look(graphic, graphic.LookVersion, material, material.Version, step.Group?.EffectiveAlpha ?? 1, place);
                    if (count == looks.Count)
                        looks.Add(look);
                    else if (looks[count] != look)
                    {
                        // The rest is looked at afresh in the next frame.
                        looks[count] = look;
                        looks.RemoveRange(count + 1, looks.Count - count - 1);
                        goto End;
                    }
                    if (look.Alpha > 0)
                        covered += graphic.Rect.Size.X * graphic.Rect.Size.Y * MathF.Abs(place.GetDeterminant());
                    count++;
                }
            }
        End:
        return covered < leastArea ? 0 : count;
    }
}
