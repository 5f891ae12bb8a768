using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Where a large sprite hides everything behind it and where it shows nothing. Drawing in software skips what is
/// hidden, and what is empty needn't be drawn: scenery in layers costs half.
/// </summary>
sealed class SpriteCover
{
    /// <summary>Smaller sprites aren't worth the triangles.</summary>
    const int LeastSide = 256;

    /// <summary>Pixels of a cell, and how far the solid part stays away from others: smaller copies mix neighbours.</summary>
    const int Cell = 16;

    /// <summary>Everything that is not empty, and the largest solid rectangle, in pixels from the sprite's upper left.</summary>
    readonly SKRectI used, solid;

    /// <param name="sprite">Where it lies on the image.</param>
    public SpriteCover(SKImage? image, SKRectI sprite)
    {
        int wide = (sprite.Width + Cell - 1) / Cell, high = (sprite.Height + Cell - 1) / Cell;
        var cells = Look(image, sprite, wide, high);
        int left = wide, top = high, right = 0, bottom = 0;
        for (int i = 0; i < cells.Length; i++)
            if (cells[i] != State.Empty)
                (left, right, top, bottom) = (Math.Min(left, i % wide), Math.Max(right, i % wide + 1), Math.Min(top, i / wide), Math.Max(bottom, i / wide + 1));
        used = new(left * Cell, top * Cell, Math.Min(right * Cell, sprite.Width), Math.Min(bottom * Cell, sprite.Height));
        solid = LargestSolid(cells, wide, high);
        solid.Right = Math.Min(solid.Right, sprite.Width);
        solid.Bottom = Math.Min(solid.Bottom, sprite.Height);
        solid.Inflate(-Cell, -Cell);
    }

    enum State : byte { Empty, Mixed, Solid }

    /// <summary>Adds a sprite stretched over a place, less what is empty around it.</summary>
    public static void Add(Mesh into, Sprite sprite, Rect place, Rect uv, Color color)
    {
        // The cover comes with the pixels, and no frame of a window waits for those.
        if (IsWorthIt(sprite.Rect) && BundleFile.DecodesAhead && !sprite.Texture.IsReady)
            into.Awaited = sprite.Texture;
        if (IsWorthIt(sprite.Rect) && into.Awaited == null)
            sprite.Texture.CoverOf(sprite.Rect).AddTo(into, sprite, place, uv, color);
        else
            into.AddRect(place, uv, color);
    }

    public static bool IsWorthIt(SKRectI sprite) => sprite is { Width: >= LeastSide, Height: >= LeastSide };

    void AddTo(Mesh into, Sprite sprite, Rect place, Rect uv, Color color)
    {
        if (used.Width <= 0 || used.Height <= 0)
            return;
        AddPart(into, used);
        if (solid.Width < Cell * 4 || solid.Height < Cell * 4)
            return;
        // The rim reaches under the solid part, so that no gap can show between them.
        const int under = 2;
        var parts = into.AddParts();
        AddPart(parts, new(used.Left, used.Top, used.Right, solid.Top + under));
        AddPart(parts, new(used.Left, solid.Bottom - under, used.Right, used.Bottom));
        AddPart(parts, new(used.Left, solid.Top + under, solid.Left + under, solid.Bottom - under));
        AddPart(parts, new(solid.Right - under, solid.Top + under, used.Right, solid.Bottom - under));
        AddPart(parts, solid);

        void AddPart(Mesh into, SKRectI part)
        {
            var min = new Vector2(part.Left / (float)sprite.Width, 1 - part.Bottom / (float)sprite.Height);
            var max = new Vector2(part.Right / (float)sprite.Width, 1 - part.Top / (float)sprite.Height);
            into.AddRect(Rect.Between(place.Min + place.Size * min, place.Min + place.Size * max),
                Rect.Between(uv.Min + uv.Size * min, uv.Min + uv.Size * max), color);
        }
    }

    static State[] Look(SKImage? image, SKRectI sprite, int wide, int high)
    {
        var cells = new State[wide * high];
        using var pixels = image?.PeekPixels();
        if (pixels is not { BytesPerPixel: 4 } || !pixels.Rect.Contains(sprite))
        {
            Array.Fill(cells, State.Mixed);
            return cells;
        }
        if (pixels.AlphaType == SKAlphaType.Opaque)
        {
            Array.Fill(cells, State.Solid);
            return cells;
        }
        var bytes = pixels.GetPixelSpan();
        for (int row = 0; row < high; row++)
            for (int column = 0; column < wide; column++)
                cells[row * wide + column] = LookAt(bytes, pixels.RowBytes, sprite, column * Cell, row * Cell);
        return cells;
    }

    static State LookAt(ReadOnlySpan<byte> pixels, int rowBytes, SKRectI rect, int x, int y)
    {
        int right = Math.Min(x + Cell, rect.Width), bottom = Math.Min(y + Cell, rect.Height);
        uint all = uint.MaxValue, any = 0;
        for (int row = y; row < bottom; row++)
            foreach (uint pixel in MemoryMarshal.Cast<byte, uint>(pixels.Slice((rect.Top + row) * rowBytes + (rect.Left + x) * 4, (right - x) * 4)))
                (all, any) = (all & pixel, any | pixel);
        return any >> 24 == 0 ? State.Empty : all >> 24 == 255 ? State.Solid : State.Mixed;
    }

    // Row by row: how many solid cells stand above each other, and how far each such pillar reaches to both sides.
    static SKRectI LargestSolid(State[] cells, int wide, int high)
    {
        var pillars = new int[wide];
        var best = default(SKRectI);
        for (int row = 0; row < high; row++)
        {
            for (int column = 0; column < wide; column++)
                pillars[column] = cells[row * wide + column] == State.Solid ? pillars[column] + 1 : 0;
            for (int column = 0; column < wide; column++)
            {
                int tall = pillars[column], left = column, right = column + 1;
                while (tall > 0 && left > 0 && pillars[left - 1] >= tall)
                    left--;
                while (tall > 0 && right < wide && pillars[right] >= tall)
                    right++;
                if (tall * (right - left) * Cell * Cell > best.Width * best.Height)
                    best = new(left * Cell, (row + 1 - tall) * Cell, right * Cell, (row + 1) * Cell);
            }
        }
        return best;
    }
}
