/*
 * Draws the stage on an OpenGL surface in an offscreen window and checks what shows while pictures
 * are still being decoded, after their pixels were forgotten, and after the surface was replaced.
 * Slow and AddScenery make textures that take their time. Frame draws once and reads a pixel,
 * SettledFrame first draws until nothing changes any more, and PassUntilForgotten moves the clock
 * on until the decoded pixels are gone. Where a model is needed, Stage.Snapshot draws the same
 * stage in memory. The tests return at once if the constructor got no surface.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Engine.Tests;

/// <summary>On a graphics card a large picture may come some frames late. A machine without OpenGL has no such frames, and nothing to try here.</summary>
public sealed unsafe class LatePictureTests : Scenery
{
    const int Width = 720, Height = 1280;

    /// <summary>Begins with another sprite of the same sheet, as a panel does with its shadow.</summary>
    sealed class Framed : Image
    {
        public Sprite? Frame { get; set; }

        /// <summary>
        /// Names the second sprite that the mesh draws from, beside the image's own.
        /// </summary>
        protected internal override Sprite? Under => Frame;

        protected override void BuildMesh(Mesh into)
        {
            // Added before the base mesh, so it lies beneath the image's own sprite. It needs
            // Frame to be set by the time the mesh is built, and it reaches 40 units beyond the
            // rectangle.
            AddSliced(into, Frame!, Rect.Rect.Grown(40), Engine.Color.White);
            base.BuildMesh(into);
        }
    }

    readonly SDL_Window* window;
    /// <summary>
    /// Not readonly, because one test disposes it and makes another for the same window.
    /// </summary>
    OpenGlSurface? surface;
    /// <summary>
    /// Field initializers run before the constructor's body, so this holds the static setting as it
    /// was, and Dispose can put it back.
    /// </summary>
    readonly bool decodedAhead = BundleFile.DecodesAhead;

    public LatePictureTests()
    {
        // Has to come before the video subsystem starts, as SDL chooses its driver then. The
        // offscreen driver needs no display.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        OpenGlSurface.Prepare();
        BundleFile.DecodesAhead = true;
        window = SDL_CreateWindow("test", Width, Height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        surface = window == null ? null : OpenGlSurface.Create(window);
        // Set where OpenGL has been installed for this: there, it is broken.
        Assert.False(surface == null && Environment.GetEnvironmentVariable("ZARKONA_HAS_OPENGL") == "1", SDL_GetError());
    }

    public override void Dispose()
    {
        BundleFile.DecodesAhead = decodedAhead;
        // The surface goes before the window it was made for, and the window before the subsystem.
        surface?.Dispose();
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        base.Dispose();
    }

    [Fact]
    public void ABlurThatWasTakenWithoutItIsTakenAgain()
    {
        if (surface == null)
            return;
        // Holds the decoding back until Set, so the first frame is certain to lack the picture and
        // does not depend on timing.
        using var mayDecode = new ManualResetEventSlim();
        AddScenery(mayDecode.Wait);
        AddCamera(LayerMask.All).Blur = true;
        var before = Frame();
        mayDecode.Set();
        // The first blur was taken of an empty stage. Were it kept like any other blurred view,
        // the settled frame would stay black.
        Assert.Equal((SKColors.Black, SKColors.Red), (before, SettledFrame()));
    }

    [Fact]
    public void WhatLayBehindADialogForLongIsThereAtOnceWhenItCloses()
    {
        if (surface == null)
            return;
        // Decoding takes 100 milliseconds, much longer than a frame, so red in the first frame
        // after the blur has to come from something that was kept.
        var texture = AddScenery(static () => Thread.Sleep(100));
        SettledFrame();
        var camera = AddCamera(LayerMask.All);
        camera.Blur = true;
        PassUntilForgotten(texture);
        camera.Blur = false;
        Assert.Equal(SKColors.Red, Frame());
    }

    /// <summary>
    /// The window shows 2732 units on 1280 pixels, so these sides come to about 900, 328 and 70
    /// pixels: the texture at its full size, reduced, and reduced a lot.
    /// </summary>
    [Theory, InlineData(1920), InlineData(700), InlineData(150)]
    public void WhatAnotherThreadHasBroughtLooksAsIfDrawnInMemory(int side)
    {
        if (surface == null)
            return;
        var texture = new Texture("quarters", 901, 900, static () =>
        {
            using var bitmap = new SKBitmap(901, 900);
            // One opaque quarter, one half-clear quarter and two empty ones. The three points lie
            // 20 pixels from the middle, each in another quarter, and fit even the smallest side,
            // which reaches 35.
            bitmap.Erase(new(200, 40, 0), new(0, 0, 450, 450));
            bitmap.Erase(new(0, 90, 250, 128), new(450, 450, 901, 900));
            return SKImage.FromBitmap(bitmap);
        });
        // A white ground turns differences in transparency into differences of colour, the only
        // thing compared below.
        Add(0, 0, 2000, 2000, Color.White);
        Add(0, 0, side, side, Color.White).Sprite = Sprite.Whole(texture);
        SettledFrame();
        using var inMemory = SKBitmap.FromImage(Stage.Snapshot(Width, Height));
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(-20, -20), (20, -20), (20, 20)])
        {
            SKColor wanted = inMemory.GetPixel(Width / 2 + x, Height / 2 + y), seen = Frame(x, y);
            // The three channels together may differ by 4, which leaves room for rounding.
            Assert.InRange(Math.Abs(wanted.Red - seen.Red) + Math.Abs(wanted.Green - seen.Green) + Math.Abs(wanted.Blue - seen.Blue), 0, 4);
        }
    }

    /// <summary>First one sprite comes by itself, then so many that the sheet does, and then that is cut up again.</summary>
    [Fact]
    public void ALargeSheetLooksTheSameWholeAndInParts()
    {
        if (surface == null)
            return;
        const int side = 300, across = 4;
        var sheet = new Texture("sheet", side * across, side * across, static () =>
        {
            using var bitmap = new SKBitmap(side * across, side * across);
            // Gives the sixteen tiles colours of their own, so a piece cut from the wrong place in
            // the sheet shows. Tile 5 is in column 1, row 1, and has the colour (80, 175, 90).
            for (int i = 0; i < across * across; i++)
                bitmap.Erase(new((byte)(i * 16), (byte)(255 - i * 16), 90), SKRectI.Create(i % across * side, i / across * side, side, side));
            return SKImage.FromBitmap(bitmap);
        });
        List<Image> images = [];
        for (int i = 0; i < across * across; i++)
        {
            var sprite = new Sprite(sheet, $"{i}", SKRectI.Create(i % across * side, i / across * side, side, side), new(.5f, .5f));
            // Sprite 3 exists by the time image 5 is made. It is set in the callback, so the frame
            // is there before the image first draws.
            images.Add(i == 5 ? GameObject.WithRect("framed", Canvas.Transform).AddComponent<Framed>(framed => framed.Frame = images[3].Sprite)
                : Add(0, 0, 0, 0, Color.White));
            // The cells are 320 by 640 and centred: the columns stand at -480, -160, 160 and 480,
            // and the images leave a gap of 2 units between them.
            images[i].Rect.SetSize(318, 638).Place((i % across - 1.5f) * 320, (i / across - 1.5f) * 640);
            images[i].Sprite = sprite;
            // Only the framed image is on at first, so just two of the sixteen sprites are wanted
            // until the others are switched on.
            images[i].GameObject.SetActive(i == 5);
        }
        Compare();
        images.ForEach(static image => image.GameObject.SetActive(true));
        Compare();
        images.ForEach(image => image.GameObject.SetActive(image == images[5]));
        PassUntilForgotten(sheet);
        // What lies still would come from a kept picture.
        images[5].Rect.SetSize(316, 636);
        Compare();

        void Compare()
        {
            // Settles first, so the comparison is made with pictures that have arrived. It then
            // draws onto a new target, where nothing from an earlier drawing can hide a hole.
            SettledFrame();
            using var inMemory = SKBitmap.FromImage(Stage.Snapshot(Width, Height));
            using var target = surface.Context.CreateSurface(Width, Height);
            Stage.Draw(surface.Context, target.Canvas, Width, Height);
            using var image = target.Snapshot();
            using var seen = SKBitmap.FromImage(image);
            // Counts the pixels whose channels differ by more than 6 in sum. Not one is allowed,
            // so a seam between parts would show.
            int different = inMemory.Pixels.Zip(seen.Pixels).Count(static pair => Math.Abs(pair.First.Red - pair.Second.Red)
                + Math.Abs(pair.First.Green - pair.Second.Green) + Math.Abs(pair.First.Blue - pair.Second.Blue) > 6);
            Assert.Equal(0, different);
        }
    }

    [Fact]
    public void ADamagedPictureIsNotWaitedFor()
    {
        if (surface == null)
            return;
        Add(0, 0, 1920, 1920, Color.White).Sprite = Sprite.Whole(new("damaged", 900, 900, static () => null));
        // The function yields no image, so there is nothing to draw. SettledFrame would fail after
        // 30 seconds if the stage went on waiting for it.
        Assert.Equal(SKColors.Black, SettledFrame());
    }

    [Fact]
    public void WhatWasOutOfSightForLongHasAStandInAtOnce()
    {
        if (surface == null)
            return;
        // Of such a picture the least is kept.
        var texture = AddScenery(static () => Thread.Sleep(100));
        texture.IsPassing = true;
        SettledFrame();
        // Takes the picture out of sight while the clock runs on. It must then show in the very
        // first frame, although decoding it again takes 100 milliseconds.
        Canvas.GameObject.SetActive(false);
        PassUntilForgotten(texture);
        Canvas.GameObject.SetActive(true);
        Assert.Equal(SKColors.Red, Frame());
    }

    [Fact]
    public void APictureThatIsExchangedInPlainSightDoesNotBlink()
    {
        if (surface == null)
            return;
        var chest = Add(0, 0, 800, 800, Color.White);
        chest.Sprite = Sprite.Whole(Slow(SKColors.Red));
        SettledFrame();
        chest.Sprite = Sprite.Whole(Slow(SKColors.Blue));
        // The first frame after the exchange has to be blue, neither black nor still red, although
        // the new texture sleeps for 50 milliseconds while decoding.
        Assert.Equal(SKColors.Blue, Frame());
    }

    [Fact]
    public void AMaskThatCameLateStillCuts()
    {
        if (surface == null)
            return;
        var material = new Material("UI/AlphaMask");
        material.SetTexture("_AlphaTexR", Slow(SKColors.Black));
        Add(0, 0, 800, 800, Color.White).Material = material;
        // The mask cuts away the whole image. White here would mean that the image was drawn, and
        // then left, as if it had no mask.
        Assert.Equal(SKColors.Black, SettledFrame());
    }

    [Fact]
    public void WhatLayStillForLongIsStillCutWhenItMoves()
    {
        if (surface == null)
            return;
        var mask = Slow(SKColors.Black);
        var material = new Material("UI/AlphaMask");
        material.SetTexture("_AlphaTexR", mask);
        var image = Add(0, 0, 800, 800, Color.White);
        (image.Sprite, image.Material) = (Sprite.Whole(Slow(SKColors.Red)), material);
        SettledFrame();
        using (var target = surface.Context.CreateSurface(Width, Height))
            for (int second = 0; second < 60; second++, Time.Advance(1))
                Stage.DrawIfChanged(surface.Context, target.Canvas, Width, Height);
        // A new size calls for a new drawing, which needs the mask at once. Red in that frame
        // would mean that it was drawn without it.
        image.Rect.SetSize(790, 790);
        Assert.Equal(SKColors.Black, Frame());
    }

    [Fact]
    public void ATextThatHasComeToRestIsAsSharpAsItGets()
    {
        if (surface == null)
            return;
        var label = GameObject.WithRect("text", Canvas.Transform).AddComponent<Engine.Text.Label>();
        (label.Style, label.Text) = (new(Text.TestFont.Latin, 93), "AB");
        using var target = surface.Context.CreateSurface(Width, Height);
        Rest();
        // The text has already come to rest at one size and has to do so again at another.
        label.Transform.LocalScale *= 1.1f;
        Rest();
        byte[] seen = Pixels();
        for (int i = 0; i < 20; i++)
        {
            target.Canvas.Clear(SKColors.Black);
            // Draws the strokes another twenty times, without the stage. If the text at rest had
            // still been getting sharper, these bytes would differ from those read before.
            surface.Context.Strokes.Draw(surface.Context, target.Canvas);
        }
        // Looks at one byte of each pixel's four for full brightness, so two blank pictures can't
        // pass as equal.
        Assert.Contains((byte)255, seen.Where(static (_, i) => i % 4 == 0));
        Assert.True(seen.SequenceEqual(Pixels()));

        void Rest()
        {
            for (int i = 0; i < 20; i++)
                Stage.DrawIfChanged(surface.Context, target.Canvas, Width, Height);
        }

        byte[] Pixels()
        {
            using var image = target.Snapshot();
            using var bitmap = SKBitmap.FromImage(image);
            return bitmap.Bytes;
        }
    }

    /// <summary>The collector must find nothing to let go of on the card: it has a thread of its own, on which that crashes now and then.</summary>
    [Fact]
    public void APictureDrawnInGrayLeavesTheCardWithoutTheCollector()
    {
        if (surface == null)
            return;
        // OpenGL's own test of whether a number names a living texture, fetched through SDL
        // because it belongs to the current context.
        var isTexture = (delegate* unmanaged<uint, byte>)SDL_GL_GetProcAddress("glIsTexture");
        // Stays on throughout, so both counts are taken with the same small image in the picture.
        Add(0, 0, 40, 40, Color.White);
        int before = CountInTheEnd();
        var images = Enumerable.Range(0, 8).Select(_ => Add(0, 0, 400, 400, Color.White)).ToList();
        images.ForEach(static image => (image.Sprite, image.Material) = (Sprite.Whole(Slow(SKColors.Red)), new("UI/Grayscale")));
        SettledFrame();
        // At least one texture more for each image shows that there really was something on the
        // card to give back.
        Assert.InRange(Count(), before + images.Count, int.MaxValue);
        foreach (var image in images)
        {
            image.GameObject.SetActive(false);
            // Switching the image off only stops its drawing. Destroying the texture is what gives
            // up its pixels, and no garbage collection is asked for.
            image.Sprite!.Texture.Destroy();
        }
        Assert.Equal(before, CountInTheEnd());

        int CountInTheEnd()
        {
            // Thirteen seconds of frames, so that what is only kept for a time has been let go
            // before counting.
            for (int second = 0; second < 13; second++, Time.Advance(1))
                Frame();
            return Count();
        }

        int Count()
        {
            using (var target = surface.Context.CreateSurface(1, 1))
                ((GRContext)target.Context).PurgeResources();
            return Enumerable.Range(1, 1000).Count(name => isTexture((uint)name) != 0);
        }
    }

    /// <summary>As after a sleep that has cost the card its pictures. Some of the old ones are still held then, by a blur for example.</summary>
    [Fact]
    public void ANewCardShowsTheSame()
    {
        if (surface == null)
            return;
        AddCamera(LayerMask.All).Blur = true;
        Add(-300, 0, 400, 900, Color.White).Sprite = Sprite.Whole(Slow(SKColors.Red));
        var gray = Add(300, 0, 400, 900, Color.White);
        (gray.Sprite, gray.Material) = (Sprite.Whole(Slow(SKColors.Blue)), new("UI/Grayscale"));
        var before = Look();
        // Two different colours rule out that the later comparisons are met by an empty picture.
        Assert.NotEqual(before.Left, before.Right);
        for (int i = 0; i < 3; i++)
        {
            // The old surface is gone before the next is made on the same window, so its blur and
            // textures are of no use and have to be made again. Three rounds show that this works
            // repeatedly.
            surface!.Dispose();
            surface = OpenGlSurface.Create(window);
            Assert.Equal(before, Look());
        }

        (SKColor Left, SKColor Right) Look()
        {
            SettledFrame();
            // 140 pixels are about 299 units, close to the middles of the two images at -300 and
            // 300.
            return (Frame(-140), Frame(140));
        }
    }

    static Texture Slow(SKColor color) => new("slow", 400, 400, () =>
    {
        // Longer than a frame takes, so a picture that is not waited for misses the frame that
        // first wants it.
        Thread.Sleep(50);
        using var bitmap = new SKBitmap(400, 400);
        bitmap.Erase(color);
        return SKImage.FromBitmap(bitmap);
    });

    Texture AddScenery(Action beforeDecoding)
    {
        var texture = new Texture("scenery", 900, 900, () =>
        {
            // Runs whenever the pixels are made, so also when they are made again after having
            // been forgotten.
            beforeDecoding();
            using var bitmap = new SKBitmap(900, 900);
            bitmap.Erase(SKColors.Red);
            return SKImage.FromBitmap(bitmap);
        });
        // One pixel of it for one of the screen, so that the card keeps no smaller copy.
        Add(0, 0, 1920, 1920, Color.White).Sprite = Sprite.Whole(texture);
        return texture;
    }

    /// <summary>The colour in the middle, or so far from it, of the next picture.</summary>
    SKColor Frame(int right = 0, int down = 0)
    {
        // A new surface for each call, drawn with Draw and not DrawIfChanged, so the pixel read
        // never stems from an earlier frame.
        using var target = surface!.Context.CreateSurface(Width, Height);
        Stage.Draw(surface.Context, target.Canvas, Width, Height);
        using var image = target.Snapshot();
        using var bitmap = SKBitmap.FromImage(image);
        return bitmap.GetPixel(Width / 2 + right, Height / 2 + down);
    }

    /// <summary>The same once the window has nothing more to wait for.</summary>
    SKColor SettledFrame()
    {
        using var target = surface!.Context.CreateSurface(Width, Height);
        // DrawIfChanged returns false when there was nothing new to draw. Pictures come from other
        // threads in real time, hence the repeated tries and the limit of 30 seconds.
        Assert.True(SpinWait.SpinUntil(() => !Stage.DrawIfChanged(surface.Context, target.Canvas, Width, Height), TimeSpan.FromSeconds(30)));
        return Frame();
    }

    /// <summary>Until the decoded pixels have gone, for which other threads have to be done with them, and then as long as any full size may wait.</summary>
    void PassUntilForgotten(Texture texture)
    {
        // Each try moves the clock on by a second and draws a frame, so stage time may run far
        // ahead of real time while other threads finish.
        Assert.True(SpinWait.SpinUntil(() => !Pass(), TimeSpan.FromSeconds(30)));
        for (int second = 0; second < 13; second++)
            Pass();

        bool Pass()
        {
            Time.Advance(1);
            Frame();
            return texture.IsDecoded;
        }
    }
}
