using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Engine.Tests;

/// <summary>On a graphics card a large picture may come some frames late. A machine without OpenGL has no such frames, and nothing to try here.</summary>
public sealed unsafe class LatePictureTests : Scenery
{
    const int Width = 720, Height = 1280;

    readonly SDL_Window* window;
    readonly OpenGlSurface? surface;
    readonly bool decodedAhead = BundleFile.DecodesAhead;

    public LatePictureTests()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        OpenGlSurface.Prepare();
        BundleFile.DecodesAhead = true;
        window = SDL_CreateWindow("test", Width, Height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        surface = window == null ? null : OpenGlSurface.Create(window);
    }

    public override void Dispose()
    {
        BundleFile.DecodesAhead = decodedAhead;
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
        using var mayDecode = new ManualResetEventSlim();
        var texture = AddScenery(mayDecode.Wait);
        AddCamera(LayerMask.All).Blur = true;
        var before = Frame();
        mayDecode.Set();
        texture.Decode();
        Assert.Equal((SKColors.Black, SKColors.Red), (before, Frame()));
    }

    [Fact]
    public void WhatLayBehindADialogForLongIsThereAtOnceWhenItCloses()
    {
        if (surface == null)
            return;
        var texture = AddScenery(static () => Thread.Sleep(100));
        texture.Decode();
        var camera = AddCamera(LayerMask.All);
        camera.Blur = true;
        // The card counts by the wall's clock how long a picture has not been drawn.
        for (int second = 0; second < 13; second++, Thread.Sleep(1000))
            Frame();
        camera.Blur = false;
        Assert.Equal(SKColors.Red, Frame());
    }

    Texture AddScenery(Action beforeDecoding)
    {
        var texture = new Texture("scenery", 900, 900, () =>
        {
            beforeDecoding();
            using var bitmap = new SKBitmap(900, 900);
            bitmap.Erase(SKColors.Red);
            return SKImage.FromBitmap(bitmap);
        });
        // One pixel of it for one of the screen, so that the card keeps no smaller copy.
        Add(0, 0, 1920, 1920, Color.White).Sprite = Sprite.Whole(texture);
        return texture;
    }

    /// <summary>The colour in the middle of the next picture.</summary>
    SKColor Frame()
    {
        using var target = surface!.Context.CreateSurface(Width, Height);
        Stage.Draw(surface.Context, target.Canvas, Width, Height);
        using var image = target.Snapshot();
        using var bitmap = SKBitmap.FromImage(image);
        return bitmap.GetPixel(Width / 2, Height / 2);
    }
}
