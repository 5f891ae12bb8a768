/*
 * Checks when decoded pixels may be let go and what must survive that, then how pictures are
 * shrunk. A lazy Texture gets a decode delegate that counts its calls or can be run again, so the
 * tests can tell a second decoding from pixels that were kept. Scenery supplies the stage, and At
 * reads the colour that ends up at a point of it.
 */
using SkiaSharp;

namespace Orvane.Engine.Tests;

public sealed class TextureCacheTests : Scenery
{
    [Fact]
    public void PicturesOutliveTheirForgottenPixels()
    {
        int decoded = 0;
        var texture = new Texture("lazy", 16, 8, () =>
        {
            decoded++;
            return Texture(SKColors.Red, SKColors.Blue).Image;
        });
        Add(0, 0, 400, 400, Color.White).Sprite = Sprite.Whole(texture);
        // The 400 wide sprite is centred, so -100 falls in its left half and 100 in its right.
        Assert.Equal((SKColors.Red, SKColors.Blue), (At(-100, 0), At(100, 0)));
        texture.FreePixelsNow();
        Assert.Equal((SKColors.Red, SKColors.Blue), (At(-100, 0), At(100, 0)));
        Assert.Equal(2, decoded);
        // One that cannot be decoded again keeps what it has.
        var own = Texture(SKColors.Lime);
        own.FreePixelsNow();
        Assert.NotNull(own.Image);
    }

    [Fact]
    public void AWindowWithoutACardGivesBackWhatNobodyDraws()
    {
        // With null for the card, the context draws into a plain surface whose pixels can be
        // peeked.
        using var window = new DrawContext(null, isForWindow: true);
        using var surface = window.CreateSurface(384, 683);
        var texture = new Texture("lazy", 16, 8, () => Texture(SKColors.Red, SKColors.Red).Image);
        var image = Add(0, 0, 400, 400, Color.White);
        image.Sprite = Sprite.Whole(texture);
        Assert.Equal((SKColors.Red, true), PassMinutes());
        image.GameObject.SetActive(false);
        Assert.Equal((SKColors.Black, false), PassMinutes());
        image.GameObject.SetActive(true);
        Assert.Equal((SKColors.Red, true), PassMinutes());

        (SKColor Seen, bool IsDecoded) PassMinutes()
        {
            // 400 simulated seconds pass. A shown picture must still be decoded after them, a
            // hidden one must not.
            for (int second = 0; second < 400; second++, Time.Advance(1))
                Stage.DrawIfChanged(window, surface.Canvas, 384, 683);
            using var pixels = surface.PeekPixels();
            return (pixels.GetPixelColor(192, 341), texture.IsDecoded);
        }
    }

    [Fact]
    public void ALargeSpriteIsLaidOutWithoutItsForgottenPixels()
    {
        int decoded = 0;
        var texture = new Texture("sheet", 512, 256, () =>
        {
            decoded++;
            return SKImage.FromBitmap(new(512, 256));
        })
        { LargeSprites = [SKRectI.Create(256, 0, 256, 256)] };
        // The single decoding happens here. Laying out the sprite afterwards must leave the count
        // at 1, so what it needs has to outlive the pixels.
        texture.Decode();
        texture.FreePixelsNow();
        SpriteCover.Add(new(), new(texture, "late", texture.LargeSprites[0], default), new(0, 0, 9, 9), new(0, 0, 1, 1), Color.White);
        Assert.Equal((1, true), (decoded, texture.IsReady));
    }

    [Theory, InlineData(4), InlineData(5)]
    public void HalvingKeepsTheChannelsApart(int side)
    {
        using var bitmap = new SKBitmap(side, side);
        bitmap.Erase(new(255, 1, 128));
        using var half = SKBitmap.FromImage(Halving.Of(SKImage.FromBitmap(bitmap)));
        // Sides of 4 and 5 both halve to 2, hence four pixels. Three different channel values
        // reveal any mixing.
        Assert.Equal(Enumerable.Repeat(new SKColor(255, 1, 128), 4), half.Pixels);
    }

    [Fact]
    public void SmallPicturesAreCalm()
    {
        // Stripes of one pixel: drawn at a tenth, each pixel has to show their mean instead of either colour.
        using var bitmap = new SKBitmap(640, 640);
        for (int x = 0; x < 640; x++)
            bitmap.Erase(x % 2 == 0 ? SKColors.White : SKColors.Black, new SKRectI(x, 0, x + 1, 640));
        Add(0, 0, 256, 256, Color.White).Sprite = Sprite.Whole(new("stripes", SKImage.FromBitmap(bitmap)));
        for (int x = -100; x < 100; x += 12)
            Assert.InRange(At(x, 0).Red, 120, 135);
    }
}
