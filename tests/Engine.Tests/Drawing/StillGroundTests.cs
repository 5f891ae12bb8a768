/*
 * Checks that a window's DrawContext, which carries work over from frame to frame, gives the same
 * picture as one that is not for a window. Most tests change the scene, draw it with both contexts
 * and compare the bytes. Still and Calm then tell how much the window's context saved, since equal
 * pictures alone would not show that it saved anything. The random numbers start from a fixed
 * seed, so a failure can be repeated.
 */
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
        // The third image of three is a child of the one before it, so moving, hiding or masking a
        // parent affects its child too.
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
        // The surface is new on a call, so what lasts between frames is held by the context.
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
            // Changes come at frames 39, 79 and so on up to 599, with 39 frames of rest between
            // them. That makes 15 changes, so the first five kinds occur twice.
            if (frame % 40 == 39)
                Change(images[random.Next(images.Count)], frame / 40);
            // The last one never rests.
            images[^1].Transform.LocalAngle = frame;
            // The size changes halfway, so pictures kept at the old width must not be used on.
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
                // This changes the material and not the image, so an image that was given it in
                // case 5 must be seen as changed as well.
                case 6: material.SetFloat("_AlphaVal", random.NextSingle()); break;
                case 7: image.Rect.SetWidth(random.Next(500, 1500)); break;
                case 8: image.GameObject.GetOrAddComponent<Mask>().CornerRadius = random.Next(10, 200); break;
                case 9: image.Enabled = !image.Enabled; break;
            }
        }
    }

    [Fact]
    public void BandsBetweenWhatMovesAreCopiedAndNeverShowWhatIsPast()
    {
        // It lies behind everything, so that no still ground can help.
        var cloud = Add(0, 1200, 500, 100, AnyColor());
        cloud.Transform.SetAsFirstSibling();
        var stone = Add(0, 0, 150, 150, AnyColor());
        images[1].GameObject.AddComponent<Mask>();
        float saved = 0;
        for (int frame = 0; frame < 400; frame++)
        {
            cloud.Rect.Place(frame % 50 * 20 - 500, 1200);
            // It falls through the calm bands and rests, by turns.
            if (frame / 30 % 2 == 1)
                stone.Rect.Place(0, 1300 - frame * 47 % 2600);
            if (frame % 23 == 0)
                images[random.Next(images.Count)].Transform.SetAsLastSibling();
            if (frame % 37 == 0)
                images[random.Next(images.Count)].Color = AnyColor();
            Assert.Equal(Draw(fresh, Width), Draw(window, Width));
            saved += window.Calm!.Saved / 400;
        }
        // The sum of shares divided by 400 is the mean over the frames: at least 0.4 must be
        // saved, but not nearly everything, as the cloud never rests.
        Assert.InRange(saved, 0.4f, 0.95f);
    }

    [Fact]
    public void ADialogThatOpensAgainDoesNotStandOnItsFormerBlur()
    {
        var camera = AddCamera(LayerMask.All);
        for (int opening = 0; opening < 2; opening++)
        {
            camera.Blur = false;
            // New colours before the second opening make a blur kept from the first one differ
            // from what fresh draws.
            images.ForEach(image => image.Color = AnyColor());
            Draw(window, Width);
            camera.Blur = true;
            for (int frame = 0; frame < 10; frame++)
                Draw(window, Width);
        }
        Assert.Equal(Draw(window, Width), Draw(fresh, Width));
    }

    [Fact]
    public void Covers_all_cameras_and_what_lies_in_a_mask()
    {
        AddCamera(LayerMask.None);
        AddCamera(LayerMask.All, depth: 1).Overlay = new(0, 0, 0, 0.3f);
        Canvas.GameObject.AddComponent<Mask>().CornerRadius = 300;
        for (int frame = 0; frame < 50; frame++)
        {
            images[^1].Transform.LocalAngle = frame;
            Assert.Equal(Draw(fresh, Width), Draw(window, Width));
        }
        // The count must reach 12 although the last image turns in every frame.
        Assert.Equal(images.Count, window.Still!.InPicture);
    }

    [Fact]
    public void A_frame_in_which_nothing_in_sight_changed_is_not_drawn_and_allocates_nothing()
    {
        var beyond = Add(3000, 0, 100, 100, Color.White);
        // It lies 400 to the right of a mask that is 100 wide, so its turning cannot be seen until
        // it is placed at the middle.
        var cutOff = Add(400, 0, 100, 100, Color.White, Add(0, 0, 100, 100, Color.White).GameObject.AddComponent<Mask>());
        GameObject.WithRect("empty", Canvas.Transform).AddComponent<Engine.Text.Label>();
        // One surface serves the whole test, because a frame that is not drawn must leave the
        // former picture standing.
        using var surface = window.CreateSurface(Width, Height);
        var (canvas, found) = (surface.Canvas, new List<GameObject>());
        // Room for 32 is enough for the 15 images on the canvas, so the list does not grow while
        // allocations are counted.
        var all = new List<Image>(32);
        Assert.True(Frame());
        // Runs once more before the count begins, and its result is left open.
        Frame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        // The second frame runs if the first was not drawn, so false means that both were skipped.
        bool hasDrawn = Frame() || Frame();
        Assert.Equal((before, false), (GC.GetAllocatedBytesForCurrentThread(), hasDrawn));
        cutOff.Rect.Place(0, 0);
        Assert.True(Frame());

        bool Frame()
        {
            beyond.Transform.LocalAngle = cutOff.Transform.LocalAngle += 5;
            FrameLoop.Run(FrameLoop.Step);
            Scenes.FindByTag("none", found);
            all.Clear();
            Canvas.GameObject.GetComponentsInChildren(all);
            return Stage.DrawIfChanged(window, canvas, Width, Height);
        }
    }
}
