/*
 * Checks that a sprite drawn in parts looks like the same sprite drawn as one rectangle. The test
 * draws the image with the triangles it made itself, replaces them by a single rectangle, draws
 * again and compares the two pictures byte by byte. A red ground behind the image lets gaps show.
 */
using SkiaSharp;

namespace Orvane.Engine.Tests;

public sealed class SpriteCoverTests : Scenery
{
    /// <summary>Half empty, half solid, with soft spots and a hole, so that every kind of part occurs.</summary>
    static Texture Scenery()
    {
        using var surface = SKSurface.Create(new SKImageInfo(700, 600));
        using var paint = new SKPaint { Color = SKColors.SteelBlue };
        surface.Canvas.DrawRect(0, 210, 700, 390, paint);
        paint.Color = SKColors.Orange;
        surface.Canvas.DrawRect(100, 300, 200, 200, paint);
        paint.Color = new SKColor(255, 255, 255, 100);
        surface.Canvas.DrawRect(300, 180, 50, 30, paint);
        // Clearing comes last, so that it cuts a hole through what is already painted.
        paint.BlendMode = SKBlendMode.Clear;
        surface.Canvas.DrawCircle(600, 500, 20, paint);
        return new Texture("scenery", surface.Snapshot());
    }

    /// <summary>
    /// Turning tries the seams at a slant, and half transparency would show parts that overlap, as
    /// they would blend twice.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(7, 1)]
    [InlineData(0, 0.5f)]
    public void PartsLookLikeTheWhole(float angle, float alpha)
    {
        Add(0, 0, 1500, 1500, new(0.5f, 0, 0));
        var image = Add(0, 0, 1400, 1200, Color.White.WithAlpha(alpha));
        image.Sprite = Sprite.Whole(Scenery());
        image.Transform.LocalAngle = angle;
        Assert.NotNull(image.Triangles.Parts);
        var parts = Draw();
        image.Triangles.Clear();
        image.Triangles.AddRect(image.Rect.Rect, image.Sprite!.UV, image.Color);
        var whole = Draw();
        int different = 0;
        for (int i = 0; i < whole.Length; i++)
            if (Math.Abs(parts[i] - whole[i]) > 3)
                different++;
        // Along the outer edge a pixel may fall to the other side.
        Assert.InRange(different, 0, 100);

        static byte[] Draw()
        {
            using var picture = Stage.Snapshot(720, 1280);
            using var pixels = picture.PeekPixels();
            return pixels.GetPixelSpan().ToArray();
        }
    }
}
