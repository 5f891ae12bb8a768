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

    readonly record struct Look(Component? Who, int Version, Material? Material, int MaterialVersion, float Alpha, Matrix3x2 Place, Vector2 Size);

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
        if (camera is { Blur: true })
            return 0;
        int count = 0, outsideMasks = 0, masks = 0;
        float covered = 0;
        foreach (var thing in DrawList.Sorted)
        {
            if (camera != null && !camera.Sees(thing))
                continue;
            if (thing is not Canvas canvas)
                break;
            foreach (var step in canvas.steps!)
            {
                var look = LookOf(step, view);
                if (look.Who is not { } who || !IsAsBefore(count, look))
                    goto End;
                count++;
                masks += who is Mask ? step.Ends ? -1 : 1 : 0;
                if (masks == 0)
                    outsideMasks = count;
                if (who is Graphic && look.Alpha > 0)
                    covered += look.Size.X * look.Size.Y * MathF.Abs(look.Place.GetDeterminant());
            }
        }
        End:
        return covered < leastArea ? 0 : outsideMasks;
    }

    bool IsAsBefore(int index, in Look look)
    {
        if (index == looks.Count)
        {
            looks.Add(look);
            return true;
        }
        if (looks[index] == look)
            return true;
        // The rest is looked at afresh in the next frame.
        looks[index] = look;
        looks.RemoveRange(index + 1, looks.Count - index - 1);
        return false;
    }

    static Look LookOf(in DrawStep step, Matrix3x2 view)
    {
        var world = step.Who.Transform.LocalToWorld;
        var place = new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42) * view;
        var size = step.Who.GameObject.Rect.Size;
        if (step.Who is not Graphic graphic)
            return new(step.Who, ((Mask)step.Who).LookVersion, null, 0, 1, place, size);
        if (!graphic.IsStill)
            return default;
        var material = graphic.MaterialForRendering;
        return new(graphic, graphic.LookVersion, material, material.Version, step.Group?.EffectiveAlpha ?? 1, place, size);
    }
}
