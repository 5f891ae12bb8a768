using System.Runtime.InteropServices;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Engine;

/// <summary>
/// Mesa's software drawing queues its passes in a row of places, and empties a place only when it needs it again. Those far back
/// are seldom needed, and hold on to ten megabytes of commands each and to every picture that these drew from, also deleted ones.
/// </summary>
sealed class DriverQueue : IDisposable
{
    const int Depth = 4;
    const uint Renderer = 0x1F01, Version = 0x1F02;

    readonly GRContext card;
    readonly SKSurface[] dots = new SKSurface[Depth];
    readonly SKCanvas[] canvases = new SKCanvas[Depth];

    DriverQueue(GRContext card)
    {
        this.card = card;
        for (int i = 0; i < Depth; i++)
        {
            dots[i] = SKSurface.Create(card, false, new SKImageInfo(1, 1, SKColorType.Rgba8888, SKAlphaType.Premul));
            canvases[i] = dots[i].Canvas;
        }
    }

    /// <summary>Whether the calling thread's OpenGL is Mesa's software drawing.</summary>
    public static bool IsInSoftware => Ask(Renderer)?.Contains("llvmpipe") == true;

    /// <summary>That OpenGL's name and version, with those of the compiler that it translates with.</summary>
    public static string Driver => $"{Ask(Renderer)} {Ask(Version)}";

    /// <summary>None for other drivers, which tidy up by themselves.</summary>
    public static DriverQueue? Of(GRContext? card) => card != null && IsInSoftware ? new(card) : null;

    /// <summary>At the end of a frame: passes of one pixel queue up behind it, and push out what lay in their places.</summary>
    public void Rinse()
    {
        card.Flush();
        foreach (var canvas in canvases)
            canvas.Clear();
        // A real pass that queued up behind these would lie beyond their reach. The frame has to be waited for anyway.
        card.Flush(submit: true, synchronous: true);
    }

    static unsafe string? Ask(uint name)
    {
        var getString = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        return getString == null ? null : Marshal.PtrToStringUTF8(getString(name));
    }

    public void Dispose()
    {
        foreach (var dot in dots)
            dot.Dispose();
    }
}
