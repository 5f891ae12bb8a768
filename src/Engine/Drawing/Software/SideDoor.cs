using System.Runtime.InteropServices;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Engine;

/// <summary>
/// A card in software takes two frames' time to receive a large picture. This is a second OpenGL context that shares
/// the window's textures, through which any other thread can bring pictures in.
/// </summary>
sealed unsafe class SideDoor : IDisposable
{
    const uint Flat = 0x0DE1, Rgba8 = 0x8058, Rgba = 0x1908, Bgra = 0x80E1, Bytes = 0x1401;
    const int End = 0x3038;
    const int Slice = 64;

    /// <summary>Of the surface that is like the window's, in pixels.</summary>
    public const int Side = 128;

    /// <summary>Each thread that was here says goodbye to the driver when it ends, which may be after the last window has closed.</summary>
    static readonly bool keepsDriver = NativeLibrary.TryLoad("libEGL.so.1", out _);

    readonly delegate* unmanaged<uint, uint> bindApi = (delegate* unmanaged<uint, uint>)Egl("eglBindAPI");
    readonly delegate* unmanaged<nint, nint, nint, int*, nint> create = (delegate* unmanaged<nint, nint, nint, int*, nint>)Egl("eglCreateContext");
    readonly delegate* unmanaged<nint, nint, uint> destroy = (delegate* unmanaged<nint, nint, uint>)Egl("eglDestroyContext");
    readonly delegate* unmanaged<nint, nint, nint, nint, uint> makeCurrent = (delegate* unmanaged<nint, nint, nint, nint, uint>)Egl("eglMakeCurrent");
    readonly delegate* unmanaged<int, uint*, void> name = (delegate* unmanaged<int, uint*, void>)SDL_GL_GetProcAddress("glGenTextures");
    readonly delegate* unmanaged<uint, uint, void> bind = (delegate* unmanaged<uint, uint, void>)SDL_GL_GetProcAddress("glBindTexture");
    readonly delegate* unmanaged<uint, int, uint, int, int, void> reserve =
        (delegate* unmanaged<uint, int, uint, int, int, void>)SDL_GL_GetProcAddress("glTexStorage2D");
    readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void> fill =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void>)SDL_GL_GetProcAddress("glTexSubImage2D");
    readonly delegate* unmanaged<void> finish = (delegate* unmanaged<void>)SDL_GL_GetProcAddress("glFinish");
    readonly nint display = ((delegate* unmanaged<nint>)Egl("eglGetCurrentDisplay"))();
    readonly nint window = ((delegate* unmanaged<nint>)Egl("eglGetCurrentContext"))();
    readonly Lock gate = new();
    nint? context;

    /// <summary>For the context that the calling thread draws with; none where that does not come from EGL.</summary>
    public static SideDoor? Open() => SDL_EGL_GetCurrentDisplay() != 0 && keepsDriver ? new() : null;

    /// <summary>Not on the thread that draws. None when it cannot be done; then that thread has to bring the pixels in itself.</summary>
    public GRBackendTexture? Bring(SKImage image)
    {
        using var pixels = image.PeekPixels();
        if (pixels is not { ColorType: SKColorType.Rgba8888 or SKColorType.Bgra8888 } || pixels.RowBytes != pixels.Width * 4)
            return null;
        lock (gate)
        {
            if ((context ??= Create(window)) == 0 || makeCurrent(display, 0, 0, context.Value) == 0)
                return null;
            var texture = Fill(pixels);
            makeCurrent(display, 0, 0, 0);
            return texture;
        }
    }

    /// <summary>
    /// Draws on the calling thread with a third context, which shares nothing with the window's. It gets a surface like the window's
    /// if there can be one. False when the driver does not give that context.
    /// </summary>
    public bool DrawApart(Action<GRContext, SKSurface?> draw)
    {
        const int width = 0x3057, height = 0x3056;
        var createSurface = (delegate* unmanaged<nint, nint, int*, nint>)Egl("eglCreatePbufferSurface");
        var destroySurface = (delegate* unmanaged<nint, nint, uint>)Egl("eglDestroySurface");
        int* size = stackalloc int[] { width, Side, height, Side, End };
        nint apart = Create(0), config = ConfigOfWindow(), surface = config == 0 ? 0 : createSurface(display, config, size);
        try
        {
            if (apart == 0 || makeCurrent(display, surface, surface, apart) == 0)
                return false;
            using var functions = GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name));
            using var card = functions == null ? null : GRContext.CreateGl(functions);
            using var target = new GRBackendRenderTarget(Side, Side, 0, 0, new GRGlFramebufferInfo(0, Rgba8));
            using var like = surface == 0 || card == null ? null : SKSurface.Create(card, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
            if (card != null)
                draw(card, like);
            return card != null;
        }
        finally
        {
            makeCurrent(display, 0, 0, 0);
            if (surface != 0)
                destroySurface(display, surface);
            if (apart != 0)
                destroy(display, apart);
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            if (context is not (null or 0))
                destroy(display, context.Value);
            context = 0;
        }
    }

    /// <summary>Makes a texture in the context that the calling thread draws with.</summary>
    public GRBackendTexture Fill(SKPixmap pixels)
    {
        uint texture, order = pixels.ColorType == SKColorType.Rgba8888 ? Rgba : Bgra;
        name(1, &texture);
        bind(Flat, texture);
        reserve(Flat, 1, Rgba8, pixels.Width, pixels.Height);
        // The window's context cannot draw while the driver copies, so it gets its turn between slices.
        for (int y = 0; y < pixels.Height; y += Slice, Thread.Yield())
            fill(Flat, 0, 0, y, pixels.Width, Math.Min(Slice, pixels.Height - y), order, Bytes, pixels.GetPixels(0, y));
        bind(Flat, 0);
        finish();
        return new(pixels.Width, pixels.Height, false, new GRGlTextureInfo(Flat, texture, Rgba8));
    }

    /// <summary>How the window's pixels are laid out; none when that cannot be found out.</summary>
    nint ConfigOfWindow()
    {
        const int number = 0x3028;
        var query = (delegate* unmanaged<nint, nint, int, int*, uint>)Egl("eglQueryContext");
        var choose = (delegate* unmanaged<nint, int*, nint*, int, int*, uint>)Egl("eglChooseConfig");
        int id, count;
        nint config;
        if (query(display, window, number, &id) == 0)
            return 0;
        int* wishes = stackalloc int[] { number, id, End };
        return choose(display, wishes, &config, 1, &count) != 0 && count == 1 ? config : 0;
    }

    static nint Egl(string function) => SDL_EGL_GetProcAddress(function);

    nint Create(nint shared)
    {
        const int openGl = 0x30A2, major = 0x3098, minor = 0x30FB;
        int* wishes = stackalloc int[] { major, 3, minor, 3, End };
        return bindApi(openGl) == 0 ? 0 : create(display, 0, shared, wishes);
    }
}
