/*
 * Checks what an Image shows and where it can be hit: order among siblings, textures that lose
 * their pixels, fading by groups, partial fills and sliced edges. The tests place images with
 * Scenery's Add, change a property and read the colour with At, counted from the middle with y
 * upwards. Black means that nothing was drawn there.
 */
using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine.Tests;

public sealed class ImageTests : Scenery
{
    [Fact]
    public void LaterSiblingsCoverEarlierOnes()
    {
        var red = Add(0, 0, 400, 400, new(1, 0, 0));
        Add(100, 100, 400, 400, new(0, 1, 0));
        // Both squares cover (50, 50). The green one begins at -100, so (-150, -150) belongs to
        // the red one alone.
        Assert.Equal(SKColors.Lime, At(50, 50));
        Assert.Equal(SKColors.Red, At(-150, -150));
        red.Transform.SetAsLastSibling();
        Assert.Equal(SKColors.Red, At(50, 50));
        red.GameObject.SetActive(false);
        Assert.Equal(SKColors.Lime, At(50, 50));
        Assert.Equal(SKColors.Black, At(-150, -150));
    }

    [Fact]
    public void A_texture_gives_its_pixels_back_and_goes_on_at_any_size()
    {
        // The function can be called again, which lets the texture drop its pixels and still be
        // drawn later.
        var texture = new Texture("blue", 64, 64, static () =>
        {
            using var surface = SKSurface.Create(new SKImageInfo(64, 64));
            surface.Canvas.Clear(SKColors.Blue);
            return surface.Snapshot();
        });
        var image = Add(0, 0, 400, 400, Color.White);
        image.Sprite = Sprite.Whole(texture);
        Assert.Equal(SKColors.Blue, At(0, 0));
        texture.ForgetPixels();
        // The new size calls for a new drawing after the pixels have gone. Once the texture is
        // destroyed, the same step leaves the place black.
        image.Rect.SetSize(10, 10);
        Assert.Equal(SKColors.Blue, At(0, 0));
        texture.Destroy();
        image.Rect.SetSize(20, 20);
        Assert.Equal(SKColors.Black, At(0, 0));
    }

    [Fact]
    public void GroupsFadeWhatIsBelowThem()
    {
        var outer = Add(0, 0, 400, 400, Color.White);
        outer.GameObject.AddComponent<CanvasGroup>().Alpha = 0.5f;
        Assert.InRange(At(0, 0).Red, 126, 129);
        var inner = Add(0, 0, 100, 100, Color.Black, outer);
        var group = inner.GameObject.AddComponent<CanvasGroup>();
        group.Alpha = 0.5f;
        // Both groups count for the inner image: black at 0.5 * 0.5 over a grey of 127.5 leaves
        // 127.5 * 0.75 = 95.6. When it ignores its parent's group, black at 0.5 leaves 63.75.
        Assert.InRange(At(0, 0).Red, 94, 97);
        group.IgnoreParentGroups = true;
        Assert.InRange(At(0, 0).Red, 62, 65);
    }

    /// <summary>
    /// The corners are read as upper left, upper right, lower left, lower right. A quarter to the
    /// right covers x from -200 to -100, so both left corners show: "X.X.". Turning fills begin at
    /// the top, so the first clockwise quarter is the upper right.
    /// </summary>
    [Theory]
    [InlineData(FillMode.ToRight, 0.25f, "X.X.")]
    [InlineData(FillMode.ToLeft, 0.25f, ".X.X")]
    [InlineData(FillMode.Up, 0.25f, "..XX")]
    [InlineData(FillMode.Down, 0.25f, "XX..")]
    [InlineData(FillMode.Clockwise, 0.25f, ".X..")]
    [InlineData(FillMode.Clockwise, 0.75f, ".XXX")]
    [InlineData(FillMode.CounterClockwise, 0.5f, "X.X.")]
    public void FillsFromItsSide(FillMode mode, float amount, string corners)
    {
        var image = Add(0, 0, 400, 400, Color.White);
        image.Fill = mode;
        image.FillAmount = amount;
        var seen = "";
        foreach (var (x, y) in new[] { (-150, 150), (150, 150), (-150, -150), (150, -150) })
            seen += At(x, y) == SKColors.White ? 'X' : '.';
        Assert.Equal(corners, seen);
    }

    [Fact]
    public void SlicesKeepTheirEdgesAndStretchTheMiddle()
    {
        // A red frame around a green middle.
        using var bitmap = new SKBitmap(12, 12);
        bitmap.Erase(SKColors.Red);
        bitmap.Erase(SKColors.Lime, new SKRectI(2, 2, 10, 10));
        var texture = new Texture("frame", SKImage.FromBitmap(bitmap));
        var image = Add(0, 0, 400, 200, Color.White);
        image.Sprite = new Sprite(texture, "frame", new(0, 0, 12, 12), new(.5f), SpriteBorder.All(4), 10);
        Assert.Equal(SKColors.Lime, At(0, 0));
        // The border keeps its own scale, so the red rim stays within the last 30 units. Stretched
        // as a whole, 2 of 12 pixels become 400 * 2 / 12 = 67 units, and red reaches in to 133.
        Assert.Equal(SKColors.Lime, At(170, 0));
        Assert.Equal(SKColors.Red, At(194, 0));
        image.Kind = ImageKind.Simple;
        Assert.Equal(SKColors.Red, At(170, 0));
    }

    [Fact]
    public void HitsFollowTurnAndScale()
    {
        var image = Add(0, 0, 200, 20, Color.White);
        Assert.True(image.Hits(new(90, 0)));
        // The bar now stands upright, only 20 wide, so the point that was inside along x is
        // outside and its counterpart along y is inside.
        image.Transform.LocalAngle = 90;
        Assert.False(image.Hits(new(90, 0)));
        Assert.True(image.Hits(new Vector2(0, 90)));
    }
}
