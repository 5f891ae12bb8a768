using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Engine;

/// <summary>Where a window's picture is drawn and how it gets to the screen.</summary>
abstract class WindowSurface : IDisposable
{
    public DrawContext Context { get; protected init; } = null!;

    /// <summary>The canvas for the next picture, of this many pixels; none when there is nothing to draw on now.</summary>
    public abstract SKCanvas? Begin(int width, int height);

    /// <summary>Brings the picture to the screen.</summary>
    public abstract void Show();

    public abstract void Dispose();
}

/// <summary>Draws with OpenGL, also where that is done in software.</summary>
sealed unsafe class OpenGlSurface : WindowSurface
{
    const uint Rgba8 = 0x8058;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* state;
    readonly GRContext card;
    GRBackendRenderTarget? target;
    SKSurface? surface;
    Rehearsal? rehearsal;
    int width, height;

    OpenGlSurface(SDL_Window* window, SDL_GLContextState* state, GRContext card)
    {
        this.window = window;
        this.state = state;
        this.card = card;
        Context = new(card, isForWindow: true);
    }

    /// <summary>NVIDIA's driver for Linux keeps no pictures while the machine sleeps, unless the system is set up to save them.</summary>
    public bool ForgetsInSleep { get; } = OperatingSystem.IsLinux() && DriverQueue.Driver.Contains("NVIDIA");

    /// <summary>To be called before the window is made.</summary>
    public static void Prepare()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        // Never drawn with. But without it Mesa's software drawing skips what it takes for hidden, and leaves black squares.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
    }

    public static OpenGlSurface? Create(SDL_Window* window)
    {
        var state = SDL_GL_CreateContext(window);
        if (state == null)
            return null;
        // On a Mac SDL waits without a limit for the display's clock, which can fall silent after sleep. The game keeps its pace by itself.
        SDL_GL_SetSwapInterval(OperatingSystem.IsMacOS() ? 0 : 1);
        using var functions = GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name));
        if (functions != null && GRContext.CreateGl(functions) is { } card)
            return new(window, state, card);
        SDL_GL_DestroyContext(state);
        return null;
    }

    public override SKCanvas Begin(int width, int height)
    {
        if (surface == null || width != this.width || height != this.height)
        {
            surface?.Dispose();
            target?.Dispose();
            (this.width, this.height) = (width, height);
            target = new(width, height, 0, 0, new GRGlFramebufferInfo(0, Rgba8));
            surface = SKSurface.Create(card, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        return surface.Canvas;
    }

    public override void Show()
    {
        card.Flush();
        SDL_GL_SwapWindow(window);
        rehearsal ??= Rehearsal.Begin();
    }

    public override void Dispose()
    {
        rehearsal?.Dispose();
        surface?.Dispose();
        target?.Dispose();
        Context.Dispose();
        card.Dispose();
        SDL_GL_DestroyContext(state);
    }
}

/// <summary>Draws in memory and copies that to the window: slow, but works everywhere.</summary>
sealed unsafe class MemorySurface : WindowSurface
{
    readonly SDL_Window* window;
    SKSurface? surface;

    public MemorySurface(SDL_Window* window)
    {
        this.window = window;
        Context = new(null, isForWindow: true);
    }

    public override SKCanvas? Begin(int width, int height)
    {
        surface?.Dispose();
        surface = null;
        var pixels = SDL_GetWindowSurface(window);
        if (pixels == null)
            return null;
        surface = SKSurface.Create(new SKImageInfo(pixels->w, pixels->h, SKColorType.Bgra8888, SKAlphaType.Premul), pixels->pixels, pixels->pitch);
        return surface?.Canvas;
    }

    public override void Show() => SDL_UpdateWindowSurface(window);

    public override void Dispose()
    {
        surface?.Dispose();
        Context.Dispose();
    }
}
