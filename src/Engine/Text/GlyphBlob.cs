using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine.Text;

/// <summary>
/// Placed glyphs, ready to draw. The object can be filled again and again, which the wrapper's own kind can't,
/// so numbers that change in every frame leave nothing to collect.
/// </summary>
sealed partial class GlyphBlob
{
    const string Library = "libSkiaSharp";

    [ThreadStatic] static SKTextBlobBuilder? builder;

    nint handle;

    ~GlyphBlob() => sk_textblob_unref(handle);

    /// <summary>Adds glyphs to whatever is filled next.</summary>
    public static void Add(SKFont font, ReadOnlySpan<ushort> glyphs, ReadOnlySpan<SKPoint> places) =>
        (builder ??= new()).AddPositionedRun(glyphs, font, places);

    /// <summary>Takes the glyphs that were added.</summary>
    public void Fill()
    {
        sk_textblob_unref(handle);
        handle = builder == null ? 0 : sk_textblob_builder_make(builder.Handle);
    }

    public void Draw(SKCanvas canvas, float x, float y, SKPaint paint)
    {
        if (handle != 0)
            sk_canvas_draw_text_blob(canvas.Handle, handle, x, y, paint.Handle);
    }

    [LibraryImport(Library)]
    private static partial nint sk_textblob_builder_make(nint builder);

    [LibraryImport(Library)]
    private static partial void sk_textblob_unref(nint blob);

    [LibraryImport(Library)]
    private static partial void sk_canvas_draw_text_blob(nint canvas, nint blob, float x, float y, nint paint);
}
