using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Takes what graphics draw. Triangles from one texture are gathered, whoever they belong to, and go to Skia in one call.
/// </summary>
public sealed class DrawContext
{
    readonly SKPaint paint = new();
    readonly ConditionalWeakTable<SKImage, SKShader> shaders = [];
    Vector2[] positions = new Vector2[1024], textures = new Vector2[1024];
    uint[] colors = new uint[1024];
    int count;
    Texture? texture;
    SKCanvas canvas = null!;
    Matrix3x2 view, place;
    float alpha = 1;
    Graphic? current;

    /// <summary>
    /// Skia's canvas with the origin at the object's pivot and units of the object's space; as usual there, y goes down.
    /// Leave its save count as it was.
    /// </summary>
    public SKCanvas Canvas
    {
        get
        {
            Flush();
            canvas.SetMatrix(new SKMatrix(place.M11, -place.M21, place.M31, place.M12, -place.M22, place.M32, 0, 0, 1));
            return canvas;
        }
    }

    /// <summary>The fade of all groups above.</summary>
    public float Alpha => alpha;

    /// <summary>The graphic's colour with every tint and fade in it.</summary>
    public Color Color
    {
        get
        {
            if (current is not { Triangles.Count: > 0 } graphic)
                return Color.Clear;
            Color color = graphic.Triangles.Vertices[0].Color;
            return color.WithAlpha(color.a * alpha);
        }
    }

    /// <summary>How many pixels a unit of the object's space covers.</summary>
    public float PixelsPerUnit => MathF.Sqrt(MathF.Abs(place.GetDeterminant()));

    public void DrawMesh(Mesh mesh, Texture? texture, Material? material)
    {
        if (mesh.Count == 0 || texture is { Image: null })
            return;
        if (texture != this.texture)
            Flush();
        this.texture = texture;
        Reserve(mesh.Count);
        var size = texture == null ? Vector2.Zero : new Vector2(texture.Width, texture.Height);
        foreach (ref var vertex in mesh.Vertices)
        {
            positions[count] = Vector2.Transform(vertex.Position, place);
            textures[count] = new Vector2(vertex.UV.X, 1 - vertex.UV.Y) * size;
            var color = vertex.Color;
            colors[count++] = (uint)(color.a * alpha + 0.5f) << 24 | (uint)color.r << 16 | (uint)color.g << 8 | color.b;
        }
    }

    internal void Begin(SKCanvas canvas, Matrix3x2 view) => (this.canvas, this.view) = (canvas, view);

    internal void Draw(Graphic graphic, float alpha)
    {
        var world = graphic.Transform.LocalToWorld;
        place = new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42) * view;
        this.alpha = alpha;
        current = graphic;
        graphic.Draw(this);
    }

    internal void Flush()
    {
        if (count == 0)
            return;
        paint.Shader = texture?.Image is { } image ? shaders.GetValue(image, ShaderOf) : null;
        paint.Color = SKColors.White;
        canvas.ResetMatrix();
        NativeSkia.DrawTriangles(canvas, positions.AsSpan(0, count), textures.AsSpan(0, count), colors.AsSpan(0, count), paint);
        count = 0;
    }

    static SKShader ShaderOf(SKImage image) =>
        image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

    void Reserve(int more)
    {
        if (count + more <= positions.Length)
            return;
        int size = Math.Max(positions.Length * 2, count + more);
        Array.Resize(ref positions, size);
        Array.Resize(ref textures, size);
        Array.Resize(ref colors, size);
    }
}
