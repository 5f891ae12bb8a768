using Orvane.Engine;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.Gallery;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Bench;

/// <summary>A phone's picture that nobody sees, drawn with OpenGL like that of a window.</summary>
sealed unsafe class Screen
{
    public const int Width = 720, Height = 1280;

    Rehearsal? rehearsal;

    Screen(GRContext card)
    {
        Card = card;
        BundleFile.DecodesAhead = true;
        Context = new(card, isForWindow: true);
        Surface = SKSurface.Create(card, new GRBackendRenderTarget(Width, Height, 0, 0, new(0, 0x8058)), GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        Stage.Resize(Width, Height);
        GameHost.Register(typeof(Page).Assembly);
        if (Bundles.Get("audio/main") is { } sounds)
            AudioMixer.Shared.Load(sounds);
    }

    public GRContext Card { get; }

    public DrawContext Context { get; }

    public SKSurface Surface { get; }

    public bool IsRehearsing => rehearsal is { IsPlaying: true };

    public static Screen Open()
    {
        NativeHeap.Tune();
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        bool hasVideo = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        // What is wished for earlier is forgotten.
        OpenGlSurface.Prepare();
        if (!hasVideo
            || SDL_CreateWindow("bench", Width, Height, SDL_WindowFlags.SDL_WINDOW_OPENGL) is var window && window == null
            || SDL_GL_CreateContext(window) == null
            || GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name)) is not { } functions
            || GRContext.CreateGl(functions) is not { } card)
            throw new InvalidOperationException($"OpenGL is needed to measure drawing: {SDL_GetError()}");
        return new(card);
    }

    /// <summary>Lets the game go on with everything but the drawing itself, until all that is used in turns has had its turn.</summary>
    public void WarmUp(double seconds)
    {
        using var nowhere = new SKNoDrawCanvas(Width, Height);
        for (double left = seconds; left > 0; left -= FrameLoop.Step)
        {
            FrameLoop.Update();
            Stage.Draw(Context, nowhere, Width, Height);
            FrameLoop.End();
        }
    }

    /// <summary>A whole frame of the game, with everything drawn when it returns.</summary>
    public void Frame()
    {
        FrameLoop.Update();
        Draw();
        FrameLoop.End();
    }

    public void Draw()
    {
        Stage.Draw(Context, Surface.Canvas, Width, Height);
        Card.Flush(submit: true, synchronous: true);
        rehearsal ??= Rehearsal.Begin();
    }
}
