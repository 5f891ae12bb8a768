/*
 * Hands triangles straight to Skia's native library: the corners are copied into a native object,
 * drawn on the canvas and released, all within one call.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Skia's own functions where the wrapper would make objects for the collector in every frame.</summary>
static unsafe partial class NativeSkia
{
    const string Library = "libSkiaSharp";

    [LibraryImport(Library)]
    private static partial nint sk_vertices_make_copy(int mode, int count, Vector2* positions,
        Vector2* textures, uint* colors, int indexCount, ushort* indices);

    [LibraryImport(Library)]
    private static partial void sk_vertices_unref(nint vertices);

    [LibraryImport(Library)]
    private static partial void sk_canvas_draw_vertices(nint canvas, nint vertices, SKBlendMode mode, nint paint);

    /// <summary>Draws triangles; colours and the paint's shader are multiplied.</summary>
    public static void DrawTriangles(SKCanvas canvas, ReadOnlySpan<Vector2> positions, ReadOnlySpan<Vector2> textures, ReadOnlySpan<uint> colors, SKPaint paint)
    {
        // An empty span is pinned as a null pointer, which is how a caller leaves out the colours.
        // The count comes from positions alone, so any other span that is not empty must be at
        // least as long.
        fixed (Vector2* position = positions, texture = textures)
        fixed (uint* color = colors)
        {
            var vertices = sk_vertices_make_copy(0, positions.Length, position, texture, color, 0, null);
            sk_canvas_draw_vertices(canvas.Handle, vertices, SKBlendMode.Modulate, paint.Handle);
            // Gives back the reference that came with the copy; the collector knows nothing of it.
            sk_vertices_unref(vertices);
        }
    }
}
