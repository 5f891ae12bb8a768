/*
 * Keeps one mesh between frames and builds it anew in Draw only when the sprite, colour or flips
 * differ from those last drawn, or an awaited texture has arrived.
 */
using System.Numerics;

namespace Orvane.Engine;

/// <summary>A sprite in the world, as large as it was drawn, placed by its own pivot.</summary>
public sealed class SpriteRenderer : Renderer
{
    [NotCopied] Mesh? mesh;
    [NotCopied] (Sprite?, Color, bool, bool) drawn;

    public Sprite? Sprite { get; set; }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    protected internal override Rect Bounds => Sprite is { } sprite
        ? new(-sprite.Pivot.X * sprite.Size.X, -sprite.Pivot.Y * sprite.Size.Y, sprite.Size.X, sprite.Size.Y)
        : default;

    internal override int? LookVersion => HashCode.Combine(Sprite, Color, FlipX, FlipY);

    protected internal override void Draw(DrawContext context)
    {
        if (Sprite is not { } sprite)
            return;
        // A large sprite whose texture wasn't ready got a plain rectangle; now its cover can be
        // had.
        if (mesh == null || mesh.Awaited is { IsReady: true } || drawn != (sprite, Color, FlipX, FlipY))
        {
            drawn = (sprite, Color, FlipX, FlipY);
            mesh ??= new();
            mesh.Clear();
            var corner = -sprite.Pivot * sprite.Size;
            var place = new Rect(corner.X, corner.Y, sprite.Size.X, sprite.Size.Y);
            var uv = sprite.UV;
            // Mirrors the texture, not the place: from 0.25 with width 0.5 it becomes 0.75 with
            // width -0.5.
            if (FlipX)
                uv = new(uv.Right, uv.Y, -uv.Width, uv.Height);
            if (FlipY)
                uv = new(uv.X, uv.Top, uv.Width, -uv.Height);
            // A cover is measured on the unflipped sprite and would cut at the wrong side.
            if (FlipX || FlipY)
                mesh.AddRect(place, uv, Color);
            else
                SpriteCover.Add(mesh, sprite, place, uv, Color);
        }
        context.DrawMesh(mesh, sprite.Texture, Material);
    }
}
