/*
 * Draws the engine's current picture a second time, on a surface of its own, and can compare the
 * two. Take turns the engine's strokes into a list of calls and Draw replays it, so Take has to
 * come first for each picture. Neighbouring graphics with the same paint are gathered in shared
 * lists until Close makes one call of them. Textures, paints and texts are kept from picture to
 * picture.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using SkiaSharp;

namespace Orvane.Bench;

/// <summary>
/// What the stage shows, as a list of plain Skia calls: where everything is and how it looks is known before,
/// so that drawing it costs what Skia costs and nothing else. Like the engine, it keeps one picture of what lies still.
/// </summary>
sealed class BarePicture(Screen screen)
{
    /// <summary>Triangles of one texture, or a text.</summary>
    readonly record struct Call(SKPaint Paint, SKPoint[]? Places, SKPoint[]? Textures, SKColor[]? Colors,
        SKTextBlob? Text, SKPaint? Outline, float Drop, SKMatrix Matrix);

    readonly TextureCache textures = new(screen.Card);
    readonly SKSurface surface = screen.Context.CreateSurface(Screen.Width, Screen.Height);
    /// <summary>
    /// The same level and mode must give the same object, because Add compares paints by reference
    /// to see whether a batch goes on.
    /// </summary>
    readonly Dictionary<(object?, SKBlendMode), SKPaint> paints = [];
    readonly Dictionary<(TextStyle, float, float), (SKPaint Fill, SKPaint Outline)> textPaints = [];
    readonly Dictionary<(string, TextStyle, float), SKTextBlob> texts = [];
    readonly SKPaint copying = new() { BlendMode = SKBlendMode.Src };
    readonly List<Call> calls = [];
    readonly List<SKPoint> places = [], uvs = [];
    readonly List<SKColor> colors = [];
    /// <summary>
    /// Paint of the batch being gathered; while it is null, the three lists are empty.
    /// </summary>
    SKPaint? open;
    SKImage? ground;
    int groundSteps;

    /// <summary>Writes down what is to be seen now.</summary>
    public void Take()
    {
        int still = screen.Context.Still!.InPicture;
        // The still picture is made anew only when the number of still strokes changes.
        if (still != groundSteps)
        {
            (groundSteps, ground) = (still, null);
            if (still > 0)
            {
                List(0, still);
                // Borrows the drawing surface: the snapshot keeps the pixels, and Draw clears the
                // surface before its own picture.
                Run(surface.Canvas);
                ground = surface.Snapshot();
            }
        }
        List(still, int.MaxValue);
    }

    public void Draw()
    {
        var canvas = surface.Canvas;
        // Run leaves the matrix of its last call behind, which would displace the still picture.
        canvas.ResetMatrix();
        canvas.Clear(SKColors.Black);
        if (ground != null)
            canvas.DrawImage(ground, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), copying);
        Run(canvas);
        // Waits for the card, so that this picture's work does not run on into the next
        // measurement.
        screen.Card.Flush(submit: true, synchronous: true);
    }

    /// <summary>By how much its pixels differ from the engine's, on average and of 255.</summary>
    public double Difference()
    {
        using var one = Pixels(surface);
        using var other = Pixels(screen.Surface);
        long sum = 0;
        ReadOnlySpan<byte> a = one.GetPixelSpan(), b = other.GetPixelSpan();
        // Averages over bytes, not pixels: differences of 6, 0, 0 and 0 give 1.5. Both surfaces
        // need the same size and format.
        for (int i = 0; i < a.Length; i++)
            sum += Math.Abs(a[i] - b[i]);
        return (double)sum / a.Length;

        static SKBitmap Pixels(SKSurface from)
        {
            using var image = from.Snapshot();
            return SKBitmap.FromImage(image);
        }
    }

    void Run(SKCanvas canvas)
    {
        foreach (var call in calls)
        {
            canvas.SetMatrix(call.Matrix);
            if (call.Text == null)
            {
                using var triangles = SKVertices.CreateCopy(SKVertexMode.Triangles, call.Places, call.Textures, call.Colors);
                canvas.DrawVertices(triangles, SKBlendMode.Modulate, call.Paint);
                continue;
            }
            // The outline goes first, so that the fill covers its inner half.
            canvas.DrawText(call.Text, 0, call.Drop, call.Outline);
            canvas.DrawText(call.Text, 0, 0, call.Paint);
        }
    }

    void List(int from, int to)
    {
        calls.Clear();
        var strokes = screen.Context.Strokes.All;
        foreach (var stroke in strokes[from..Math.Min(to, strokes.Length)])
            if (stroke.Who is Graphic graphic)
                Add(graphic, stroke.Alpha, stroke.Place);
        // The last batch is still open here and would be missing from the list.
        Close();
    }

    void Add(Graphic graphic, float alpha, Matrix3x2 place)
    {
        if (graphic is Label label)
        {
            if (label.Characters.Length > 0)
                Add(label, alpha, place);
            return;
        }
        var vertices = graphic.Triangles.Vertices[(alpha >= 1 ? graphic.Triangles.Covered : 0)..];
        if (vertices.Length == 0)
            return;
        // The size that fits the first triangle, as an artist would deliver it.
        float shrink = graphic.MainTexture is { } texture ? Shrink(vertices, texture, place) : 1;
        var level = graphic.MainTexture == null ? null : textures.Get(graphic.MainTexture, shrink);
        // Without texture or transparency, replacing the pixels looks the same as blending over
        // them and needs no reading back.
        bool isOpaque = level == null && alpha >= 1 && !vertices.ToArray().Any(v => v.Color.a < 255);
        var paint = PaintFor(level, isOpaque ? SKBlendMode.Src : graphic.MaterialForRendering?.BlendMode ?? SKBlendMode.SrcOver);
        // Only neighbours are joined, which keeps the painting order: paints A, A, B, A make three
        // calls.
        if (paint != open)
            Close();
        open = paint;
        var size = level?.Size ?? Vector2.Zero;
        foreach (var vertex in vertices)
        {
            var at = Vector2.Transform(vertex.Position, place);
            places.Add(new(at.X, at.Y));
            // UVs run from 0 to 1 with V upwards, the shader counts texels from the top: V = 1
            // becomes 0.
            uvs.Add(new(vertex.UV.X * size.X, (1 - vertex.UV.Y) * size.Y));
            colors.Add(new(vertex.Color.r, vertex.Color.g, vertex.Color.b, (byte)(vertex.Color.a * alpha + 0.5f)));
        }
    }

    void Add(Label label, float alpha, Matrix3x2 place)
    {
        // Triangles gathered so far lie beneath the text, so they must be listed before it.
        Close();
        var text = label.Characters.ToString();
        float size = label.FittedFontSize;
        if (!texts.TryGetValue((text, label.Style, size), out var blob))
        {
            // Text counts y downwards, hence the minus: a top of 20, an ascent of 0.9 and size 40
            // give -20 + 36 = 16.
            float baseline = -label.Lines[0].Top + label.Style.Font!.Ascent * size;
            var points = new SKPoint[text.Length];
            for (int i = 0; i < points.Length; i++)
                points[i] = new(label.Places[i].X, baseline);
            texts[(text, label.Style, size)] = blob = SKTextBlob.CreatePositioned(text, label.Style.Font.At(size, false, false), points)!;
        }
        var (fill, outline) = PaintsFor(label.Style, size, alpha * label.Color.a, -label.Lines[0].Top + label.Style.Font!.Ascent * size);
        // Negating the second column turns the text's downward y into the upward y that the place
        // expects.
        calls.Add(new(fill, null, null, null, blob, outline, label.Style.Material.OutlineDrop * size,
            new(place.M11, -place.M21, place.M31, place.M12, -place.M22, place.M32, 0, 0, 1)));
    }

    void Close()
    {
        // Copies the lists, as they are emptied for the next batch. The points are already
        // transformed, so the matrix is the identity.
        if (open != null)
            calls.Add(new(open, [.. places], [.. uvs], [.. colors], null, null, 0, SKMatrix.Identity));
        open = null;
        places.Clear();
        uvs.Clear();
        colors.Clear();
    }

    SKPaint PaintFor(TextureLevel? level, SKBlendMode mode)
    {
        if (!paints.TryGetValue((level, mode), out var paint))
            paints[(level, mode)] = paint = new() { Color = SKColors.White, Shader = level?.Shader, BlendMode = mode };
        return paint;
    }

    (SKPaint, SKPaint) PaintsFor(TextStyle style, float size, float alpha, float baseline)
    {
        // Sixteenths keep a fading text to at most 17 pairs of paints per style and size: 0.53
        // becomes 0.5.
        alpha = MathF.Round(alpha * 16) / 16;
        if (textPaints.TryGetValue((style, size, alpha), out var known))
            return known;
        var fill = new SKPaint { IsAntialias = true, ColorF = ((Color)style.Color).WithAlpha(alpha) };
        if (style.Gradient is { } gradient)
            fill.Shader = SKShader.CreateLinearGradient(new(0, baseline - style.Font!.CapHeight * size), new(0, baseline),
                [gradient.TopLeft, gradient.BottomLeft], null, null, SKShaderTileMode.Clamp);
        // The stroke is centred on the letter's edge, hence twice the width. Its alpha is squared,
        // so at 0.5 the outline has 0.25.
        var outline = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = style.Material.OutlineWidth * 2 * size,
            ColorF = style.Material.OutlineColor.WithAlpha(alpha * alpha),
        };
        return textPaints[(style, size, alpha)] = (fill, outline);
    }

    static float Shrink(ReadOnlySpan<Vertex> vertices, Texture texture, Matrix3x2 place)
    {
        // Needs at least three vertices. Four times as many texels as pixels give a shrink of 2; a
        // triangle without area on screen gives 1.
        float onTexture = Area(vertices[1].UV - vertices[0].UV, vertices[2].UV - vertices[0].UV) * texture.Width * texture.Height;
        float onScreen = Area(vertices[1].Position - vertices[0].Position, vertices[2].Position - vertices[0].Position) * MathF.Abs(place.GetDeterminant());
        return onScreen > 0 ? MathF.Sqrt(onTexture / onScreen) : 1;

        static float Area(Vector2 a, Vector2 b) => MathF.Abs(a.X * b.Y - a.Y * b.X);
    }
}
