using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Takes what graphics draw. Triangles that share a texture and a material are gathered, whoever they belong to,
/// and go to Skia in one call.
/// </summary>
public sealed class DrawContext : IDisposable
{
    /// <summary>In pixels: what is worth a call of its own, because it hides what is behind it or needs no colours.</summary>
    const float LeastHidden = 40_000, LeastUntinted = 6_000;

    readonly SKPaint paint = new() { Color = SKColors.White };
    readonly TextureCache cache;
    readonly GRContext? card;
    Vector2[] positions = new Vector2[1024], textures = new Vector2[1024];
    uint[] colors = new uint[1024];
    int count;
    TextureLevel? texture;
    Material? material;
    SKCanvas canvas = null!;
    Matrix3x2 place;
    float alpha = 1;
    Graphic? current;
    float untinted;
    bool isSolid, isTinted;

    /// <param name="card">Where to draw; none draws in memory.</param>
    /// <param name="isForWindow">One picture will follow another, so that it pays to keep what lies still.</param>
    public DrawContext(GRContext? card, bool isForWindow = false)
    {
        this.card = card;
        cache = new(card) { MayBeLate = isForWindow };
        if (isForWindow)
            (Still, Calm) = (new(), new());
        if (isForWindow && card != null)
            Stage.Window = this;
    }

    /// <summary>
    /// Set while the window's picture is drawn small, to be blurred. That makes do with the textures in the sizes that the window has at hand,
    /// and without letters: nobody could read them, and each would have to be made anew.
    /// </summary>
    internal float? SketchScale { get; set; }

    /// <summary>Of the last frame.</summary>
    internal Strokes Strokes { get; } = new();

    /// <summary>Saves drawing what doesn't move, where one picture follows another.</summary>
    internal StillGround? Still { get; }

    /// <summary>The same for whole bands of the picture, whatever moves above and below them.</summary>
    internal CalmBands? Calm { get; }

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
        var vertices = mesh.Vertices;
        if (vertices.Length == 0)
            return;
        var tint = material?.Color ?? Color.White;
        float fade = alpha * tint.a;
        if (material is { IsPlain: true })
            material = null;
        var sprite = material == null && current is Image { Sprite: { } own } && ReferenceEquals(own.Texture, texture) ? own : null;
        var under = sprite == null ? null : ((Image)current!).Under;
        int countUnder = under == null ? 0 : CountOutside(vertices, sprite!);
        TextureLevel? level = null, levelUnder = null;
        if (texture is not null && (level = LevelOf(texture, sprite, vertices[countUnder..])) == null
            || countUnder > 0 && (levelUnder = LevelOf(texture!, under, vertices[..countUnder])) == null)
            return;
        current?.lastDrawn = texture;
        bool isFull = material == null && fade >= 1;
        if (isFull && mesh.Parts is { } parts && HidesMuch(parts.Vertices[^6..]))
        {
            Add(parts.Vertices[..^6], level, material, isSolid: false, tint, fade);
            Add(parts.Vertices[^6..], level, material, isSolid: true, tint, fade);
            return;
        }
        int covered = fade >= 1 ? mesh.Covered : 0;
        if (covered < countUnder)
            Add(vertices[covered..countUnder], levelUnder, material, isSolid: false, tint, fade);
        vertices = vertices[Math.Max(covered, countUnder)..];
        Add(vertices, level, material, isSolid: isFull && level == null && HidesMuch(vertices), tint, fade);
    }

    void Add(ReadOnlySpan<Vertex> vertices, TextureLevel? level, Material? material, bool isSolid, Color tint, float fade)
    {
        if (vertices.Length < 3)
            return;
        bool isTinted = tint != Color.White || fade < 1 || !AreWhite(vertices);
        float area = isTinted ? 0 : Area(vertices[1].Position - vertices[0].Position, vertices[2].Position - vertices[0].Position)
            * MathF.Abs(place.GetDeterminant());
        if (level != texture || material != this.material || isSolid != this.isSolid
            || isTinted != this.isTinted && (isTinted ? untinted : area) > LeastUntinted)
            Flush();
        this.isTinted = isTinted || this.isTinted && count > 0;
        untinted = count > 0 ? untinted + area : area;
        (texture, this.material, this.isSolid) = (level, material, isSolid);
        Reserve(vertices.Length);
        var (size, offset) = (level?.Size ?? Vector2.Zero, level?.Offset ?? Vector2.Zero);
        foreach (ref readonly var vertex in vertices)
        {
            positions[count] = Vector2.Transform(vertex.Position, place);
            textures[count] = new Vector2(vertex.UV.X, 1 - vertex.UV.Y) * size - offset;
            var color = vertex.Color;
            if (tint != Color.White)
                color = tint.WithAlpha(1) * color;
            colors[count++] = (uint)(color.a * fade + 0.5f) << 24 | (uint)color.r << 16 | (uint)color.g << 8 | color.b;
        }
    }

    /// <summary>How often a texture was drawn in this frame from another size than the one that fits, which is still to come.</summary>
    internal int StandIns => cache.StandIns;

    /// <summary>From the object's space to pixels.</summary>
    internal Matrix3x2 Matrix => place;

    /// <summary>The picture that is being drawn.</summary>
    internal SKCanvas Target { get => canvas; set => canvas = value; }

    /// <summary>What follows is given in a space from which this matrix leads to pixels.</summary>
    internal void Place(in Matrix3x2 place, float alpha, Graphic? graphic) => (this.place, this.alpha, current) = (place, alpha, graphic);

    /// <summary>Keeps the present clip for <see cref="PopClip"/> and gives the canvas in the object's space to cut from it.</summary>
    internal SKCanvas PushClip()
    {
        Flush();
        canvas.Save();
        return Canvas;
    }

    internal void PopClip(bool hasLayer = false)
    {
        Flush();
        canvas.Restore();
        if (hasLayer)
            canvas.Restore();
    }

    internal void Flush()
    {
        if (count == 0)
            return;
        paint.Shader = material == null ? texture?.Shader : cache.ShaderFor(material, texture);
        // What hides everything behind it needn't be mixed with it, and drawing in software then skips what is hidden.
        // At a round edge that would take shaders of its own, for which the first frame of a new screen would have to wait.
        paint.BlendMode = isSolid && canvas.IsClipRect ? SKBlendMode.Src : material?.BlendMode ?? SKBlendMode.SrcOver;
        canvas.ResetMatrix();
        // White changes nothing, and every pixel is cheaper without it.
        NativeSkia.DrawTriangles(canvas, positions.AsSpan(0, count), textures.AsSpan(0, count), isTinted ? colors.AsSpan(0, count) : [], paint);
        count = 0;
    }

    /// <summary>A surface to draw on the side, where this context draws.</summary>
    internal SKSurface CreateSurface(int width, int height)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        return (card == null ? SKSurface.Create(info) : SKSurface.Create(card, true, info))
            ?? throw new InvalidOperationException($"No memory for a picture of {width} by {height}.");
    }

    internal void EndFrame()
    {
        current = null;
        // Or the last picture stays on the card for as long as all that is to be seen lies still.
        paint.Shader = null;
        if (StandIns > 0)
            Still?.Repeat();
        cache.Sweep(Strokes.All);
    }

    public void Dispose()
    {
        if (Stage.Window == this)
            Stage.Window = null;
        Still?.Dispose();
        Calm?.Dispose();
        cache.Dispose();
        paint.Dispose();
    }

    /// <param name="sprite">All that these triangles show of the texture; none when that is not known.</param>
    TextureLevel? LevelOf(Texture texture, Sprite? sprite, ReadOnlySpan<Vertex> vertices)
    {
        if (vertices.IsEmpty)
            return cache.Get(texture, 1);
        float shrink = Shrink(vertices, texture) * (SketchScale ?? 1);
        bool isMissed = current?.lastDrawn is not null;
        return sprite == null ? cache.Get(texture, shrink, isMissed) : cache.Get(sprite, shrink, isMissed);
    }

    /// <summary>How many corners come before the first triangle that shows this sprite.</summary>
    static int CountOutside(ReadOnlySpan<Vertex> vertices, Sprite sprite)
    {
        int count = 0;
        while (count < vertices.Length && !sprite.UV.Contains((vertices[count].UV + vertices[count + 1].UV + vertices[count + 2].UV) / 3))
            count += 3;
        return count;
    }

    /// <summary>How many pixels of the texture come to lie on one of the screen, in each direction, by the first triangle.</summary>
    float Shrink(ReadOnlySpan<Vertex> vertices, Texture texture)
    {
        ref readonly var a = ref vertices[0];
        ref readonly var b = ref vertices[1];
        ref readonly var c = ref vertices[2];
        float onTexture = Area(b.UV - a.UV, c.UV - a.UV) * texture.Width * texture.Height;
        float onScreen = Area(b.Position - a.Position, c.Position - a.Position) * MathF.Abs(place.GetDeterminant());
        return onScreen > 0 ? MathF.Sqrt(onTexture / onScreen) : 1;
    }

    /// <summary>Whether it is worth a call of its own that these triangles let nothing through.</summary>
    bool HidesMuch(ReadOnlySpan<Vertex> vertices)
    {
        if (vertices.Length < 3
            || Area(vertices[1].Position - vertices[0].Position, vertices[2].Position - vertices[0].Position) * MathF.Abs(place.GetDeterminant()) < LeastHidden)
            return false;
        foreach (ref readonly var vertex in vertices)
            if (vertex.Color.a < 255)
                return false;
        return true;
    }

    static bool AreWhite(ReadOnlySpan<Vertex> vertices)
    {
        foreach (ref readonly var vertex in vertices)
            if (vertex.Color is not { r: 255, g: 255, b: 255, a: 255 })
                return false;
        return true;
    }

    static float Area(Vector2 a, Vector2 b) => MathF.Abs(a.X * b.Y - a.Y * b.X);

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
