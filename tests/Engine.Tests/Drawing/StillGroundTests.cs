using SkiaSharp;

namespace Orvane.Engine.Tests;

public sealed class StillGroundTests : Scenery
{
    const int Width = 90, Height = 160;

    readonly DrawContext window = new(null, isForWindow: true), fresh = new(null);
    readonly List<Image> images = [];
    readonly Random random = new(5);

    public StillGroundTests()
    {
        for (int i = 0; i < 12; i++)
            images.Add(Add(random.Next(-500, 500), random.Next(-900, 900), 1200, 1500, AnyColor(), i % 3 == 2 ? images[^1] : null));
    }

    public override void Dispose()
    {
        base.Dispose();
        window.Dispose();
        fresh.Dispose();
    }

    Color AnyColor() => new(random.NextSingle(), random.NextSingle(), random.NextSingle());

    static byte[] Draw(DrawContext context, int width)
    {
        using var surface = context.CreateSurface(width, Height);
        Stage.Draw(context, surface.Canvas, width, Height);
        using var picture = surface.Snapshot();
        using var pixels = picture.PeekPixels();
        return pixels.GetPixelSpan().ToArray();
    }

    [Fact]
    public void SavesWorkAndNeverShowsWhatIsPast()
    {
        var material = new Material("UI/Grayscale + AlphaMask");
        int saved = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            if (frame % 40 == 39)
                Change(images[random.Next(images.Count)], frame / 40);
            // The last one never rests.
            images[^1].Transform.LocalAngle = frame;
            int width = frame < 300 ? Width : Width + 10;
            Assert.Equal(Draw(fresh, width), Draw(window, width));
            saved += window.Still!.InPicture;
        }
        Assert.InRange(saved, 600 * 2, 600 * 11);

        void Change(Image image, int how)
        {
            switch (how % 10)
            {
                case 0: image.Color = AnyColor(); break;
                case 1: image.Rect.Place(random.Next(-500, 500), 0); break;
                case 2: image.GameObject.SetActive(!image.GameObject.ActiveSelf); break;
                case 3: image.Transform.SetAsFirstSibling(); break;
                case 4: image.GameObject.GetOrAddComponent<CanvasGroup>().Alpha = random.NextSingle(); break;
                case 5: image.Material = material; break;
                case 6: material.SetFloat("_AlphaVal", random.NextSingle()); break;
                case 7: image.Rect.SetWidth(random.Next(500, 1500)); break;
                case 8: image.GameObject.GetOrAddComponent<Mask>().CornerRadius = random.Next(10, 200); break;
                case 9: image.Enabled = !image.Enabled; break;
            }
        }
    }
}
