using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>
/// What places are painted with. A place is 1440 by 2340, which covers every shape of screen; the middle 1080 by 1920 is
/// seen on all of them. Heroes stand on the ground below the horizon, the board hides the middle.
/// </summary>
static class Scenery
{
    public const float Width = 1440, Height = 2340, Middle = Width / 2, Horizon = 480;

    /// <summary>An arena's pictures are finer than its place needs units: 1536 units are 1080 of its pixels.</summary>
    public const float PixelsPerUnit = 1080f / 15.36f;

    /// <summary>Puts a cut-out of the place into the bundle; its pivot remembers where it belongs.</summary>
    public static void Layer(this Bundle bundle, string name, SKRect part, Action<SKCanvas> draw, int quality = 90, float detail = 1)
    {
        float x = (Middle - part.Left) / part.Width, y = 1 - (Height / 2 - part.Top) / part.Height;
        bundle.Picture(name, (int)(part.Width * detail), (int)(part.Height * detail), canvas =>
        {
            canvas.Scale(detail);
            canvas.Translate(-part.Left, -part.Top);
            draw(canvas);
        }, quality, new(x, y), PixelsPerUnit * detail);
    }

    /// <summary>A small view of the finished place, for lists and headers.</summary>
    public static void Preview(this Bundle bundle)
    {
        var layers = bundle.Alone.ToArray();
        bundle.Picture("Preview", 720, 405, canvas =>
        {
            canvas.Scale(720f / 1080);
            canvas.Translate(-180, -225);
            Compose(canvas, layers);
        }, 88);
    }

    /// <summary>Draws finished layers where they belong in the place.</summary>
    public static void Compose(SKCanvas canvas, IEnumerable<Bundle.Drawn> layers)
    {
        foreach (var layer in layers)
        {
            float scale = PixelsPerUnit / layer.PixelsPerUnit, width = layer.Image.Width * scale, height = layer.Image.Height * scale;
            var place = SKRect.Create(Middle - layer.Pivot.X * width, Height / 2 - (1 - layer.Pivot.Y) * height, width, height);
            canvas.DrawImage(layer.Image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
    }

    /// <summary>A strip across the whole place, a little wider than is ever seen, so that layers can sway.</summary>
    public static SKRect Part(float top, float bottom) => new(-16, top, Width + 16, bottom >= Height ? Height + 16 : bottom);

    public static void Sky(SKCanvas canvas, SKColor top, SKColor low, SKColor light, float sunX, float sunY, float glow = 900)
    {
        using var all = Shapes.Box(-20, -20, Width + 40, Height + 40, 0);
        canvas.Fill(all, Paint.Stops(new(0, 0), new(0, Horizon + 60), (0, top.Darker(.12f)), (.45f, top), (.85f, low), (1, low.Lighter(.3f))));
        canvas.Fill(all, Paint.Round(sunX, sunY, glow, light.Fade(.95f), light.Fade(.42f), light.Fade(.12f), light.Fade(0)));
    }

    public static void Sun(SKCanvas canvas, float x, float y, float radius, SKColor color)
    {
        using var disc = Shapes.Circle(x, y, radius);
        canvas.Soft(disc, color.Fade(.8f), radius * .55f);
        canvas.Fill(disc, Paint.Round(x, y, radius, SKColors.White, SKColors.White, color.Lighter(.6f)));
    }

    public static void Stars(SKCanvas canvas, int count, float lowest, int seed)
    {
        var random = new Random(seed);
        for (int i = 0; i < count; i++)
        {
            using var star = Shapes.Circle(random.NextSingle() * Width, random.NextSingle() * lowest, .8f + random.NextSingle() * 2);
            canvas.Fill(star, SKColors.White.Fade(.25f + .6f * random.NextSingle()));
        }
    }

    /// <summary>A heap of soft balls with a flat foot, lit from above.</summary>
    public static void Cloud(SKCanvas canvas, float x, float y, float width, SKColor lit, SKColor shade, int seed, float alpha = 1)
    {
        var random = new Random(seed);
        int count = 7;
        var balls = new List<SKPath>();
        for (int i = 0; i < count; i++)
        {
            float along = i / (count - 1f), rise = MathF.Sin(along * MathF.PI);
            float radius = width * (.085f + .11f * rise * (.75f + .5f * random.NextSingle()));
            balls.Add(Shapes.Circle(x - width / 2 + width * (.1f + .8f * along), y - radius * .8f, radius));
        }
        using var heap = Shapes.Together([.. balls, Shapes.Box(x - width * .46f, y - width * .1f, width * .92f, width * .1f, width * .05f)]);
        using var sky = Shapes.Box(x - width, y - width, width * 2, width, 0);
        using var cloud = heap.Op(sky, SKPathOp.Intersect);
        canvas.Layer(() =>
        {
            canvas.Fill(cloud, Paint.Down(cloud.Bounds.Top, y, lit, lit, Paint.Mix(lit, shade, .55f), shade));
            foreach (var ball in balls)
                canvas.Inside(cloud, () =>
                {
                    var b = ball.Bounds;
                    canvas.Fill(ball,
                        Paint.Round(b.MidX - b.Width * .12f, b.MidY - b.Height * .22f, b.Width * .62f, lit.Fade(.9f), lit.Fade(.4f), shade.Fade(.35f)));
                });
        }, alpha, SKImageFilter.CreateBlur(width * .006f, width * .006f));
        balls.ForEach(b => b.Dispose());
    }

    /// <summary>A line of hills from edge to edge, filled down to the picture's foot.</summary>
    public static SKPath Ridge(float y, float swing, int seed, float from = -40, float to = Width + 40)
    {
        var random = new Random(seed);
        float a = random.NextSingle() * 6, b = random.NextSingle() * 6, c = random.NextSingle() * 6;
        float At(float x) => y - swing * (.62f * MathF.Sin(x / 310 + a) + .3f * MathF.Sin(x / 140 + b) + .08f * MathF.Sin(x / 52 + c));
        return Shapes.Build(path =>
        {
            path.MoveTo(from, Height + 40);
            for (float x = from; x <= to; x += 8)
                path.LineTo(x, At(x));
            path.LineTo(to, Height + 40);
            path.Close();
        });
    }

    public static void Hill(SKCanvas canvas, SKPath ridge, SKColor lit, SKColor deep, float depth = 260)
    {
        float top = ridge.TightBounds.Top;
        canvas.Fill(ridge, Paint.Down(top, top + depth, lit, Paint.Mix(lit, deep, .6f), deep));
        canvas.Rim(ridge, SKColors.White.Fade(.35f), 5, 0, 5);
        canvas.Rim(ridge, lit.Lighter(.3f).Fade(.5f), 26, 0, 22);
    }

    /// <summary>A rendered thing in the scene: it stands on the ground, takes on the air's colour with distance and may be out of focus.</summary>
    /// <param name="sunk">How much of its foot is not drawn: what is under water, for example.</param>
    public static void Put(SKCanvas canvas, string figure, float x, float foot, float height, SKColor air = default, float distance = 0,
        float blur = 0, bool mirrored = false, float turn = 0, float hue = 0, bool shadow = true, float sunk = 0)
    {
        var thing = Figure.Of(figure, hue);
        float width = height * thing.Aspect;
        if (shadow)
        {
            using var ground = Shapes.Oval(x + height * .05f, foot - height * .01f, width * .46f, height * .055f);
            canvas.Soft(ground, Paint.Ink.Fade(.42f * (1 - distance)), height * .03f + blur);
        }
        canvas.Save();
        if (sunk > 0)
            canvas.ClipRect(new(-100, -100, Width + 100, foot - height * sunk), antialias: true);
        canvas.RotateDegrees(turn, x, foot - height / 2);
        if (mirrored)
            canvas.Scale(-1, 1, x, 0);
        using var tint = distance > 0 ? SKColorFilter.CreateBlendMode(air.Fade(distance), SKBlendMode.SrcATop) : null;
        using var soft = blur > 0 ? SKImageFilter.CreateBlur(blur, blur) : null;
        using var paint = new SKPaint { ColorFilter = tint, ImageFilter = soft };
        thing.Draw(canvas, SKRect.Create(x - width / 2, foot - height, width, height), paint);
        canvas.Restore();
    }

    /// <summary>Flags on a sagging line, each with a light and a dark half.</summary>
    public static void Bunting(SKCanvas canvas, SKPoint from, SKPoint to, float sag, float size, SKColor[] colors, SKColor rope)
    {
        SKPoint At(float t) => new(from.X + (to.X - from.X) * t, from.Y + (to.Y - from.Y) * t + sag * 4 * t * (1 - t));
        using var line = Shapes.Build(b =>
        {
            b.MoveTo(from);
            for (int i = 1; i <= 40; i++)
                b.LineTo(At(i / 40f));
        });
        canvas.Line(line, rope.Darker(.3f), size * .09f);
        int count = (int)((to.X - from.X) / (size * 1.12f));
        for (int i = 0; i < count; i++)
        {
            float t = (i + .5f) / count;
            var p = At(t);
            var q = At(t + .01f);
            canvas.Save();
            canvas.Translate(p.X, p.Y);
            canvas.RotateDegrees(MathF.Atan2(q.Y - p.Y, q.X - p.X) * 180 / MathF.PI * .8f);
            using var flag = Shapes.Polygon(size * .07f, new(-size / 2, 0), new(size / 2, 0), new(0, size * 1.15f));
            var color = colors[i % colors.Length];
            canvas.Soft(flag, Paint.Ink.Fade(.3f), size * .07f, size * .05f, size * .1f);
            canvas.Fill(flag, Paint.Across(-size / 2, size / 2, color.Lighter(.22f), color, color.Darker(.28f)));
            canvas.Rim(flag, SKColors.White.Fade(.45f), 2, 0, size * .05f);
            canvas.Restore();
        }
    }

    /// <summary>Where a spot on the ground is seen: across in floor widths from the middle, depth from 1 at the viewer's feet.</summary>
    public static SKPoint Ground(float across, float depth, float horizon = Horizon) =>
        new(Middle + across * Width / depth, horizon + (Height + 60 - horizon) / depth);

    /// <summary>
    /// Tiles the ground into the distance; each tile gets its outline and how far away it is, from 0 to 1.
    /// Far rows are deeper than true ones, or they would flicker.
    /// </summary>
    public static void Floor(float tileWidth, float tileDepth, Action<SKPath, int, int, float> tile,
        float horizon = Horizon, float farthest = 16, float stagger = 0)
    {
        int row = 0;
        for (float depth = 1, far; depth < farthest; depth = far, row++)
        {
            far = depth + tileDepth * MathF.Pow(depth, .75f);
            float half = far * .52f + tileWidth;
            int columns = (int)MathF.Ceiling(half / tileWidth);
            for (int column = -columns; column < columns; column++)
            {
                float x = (column + row % 2 * stagger) * tileWidth;
                using var path = Shapes.Build(b =>
                {
                    b.MoveTo(Ground(x, depth, horizon));
                    b.LineTo(Ground(x + tileWidth, depth, horizon));
                    b.LineTo(Ground(x + tileWidth, far, horizon));
                    b.LineTo(Ground(x, far, horizon));
                    b.Close();
                });
                tile(path, column, row, Math.Clamp(1 - 1 / depth, 0, 1));
            }
        }
    }

    /// <summary>Fine uneven grain that takes the plastic look off a surface.</summary>
    public static void Grain(SKCanvas canvas, SKPath area, float strength, float fineX = .02f, float fineY = .05f, int seed = 1)
    {
        using var noise = SKShader.CreatePerlinNoiseFractalNoise(fineX, fineY, 3, seed);
        using var grey = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 2.4f * strength, 0, 0, 0, -.95f * strength]);
        using var paint = new SKPaint { Shader = noise, ColorFilter = grey, IsAntialias = true };
        canvas.DrawPath(area, paint);
    }

    /// <summary>Broad soft beams that fall across the place from a corner.</summary>
    public static void Beams(SKCanvas canvas, float x, float y, SKColor light, float strength, params float[] turns)
    {
        canvas.Layer(() =>
        {
            foreach (float turn in turns)
            {
                using var beam = Shapes.Build(b =>
                {
                    b.MoveTo(x, y);
                    b.LineTo(Shapes.Around(x, y, 2000, turn - 4));
                    b.LineTo(Shapes.Around(x, y, 2000, turn + 4));
                    b.Close();
                });
                canvas.Fill(beam, Paint.Round(x, y, 1700, light.Fade(strength), light.Fade(strength * .5f), light.Fade(0)));
            }
        }, filter: SKImageFilter.CreateBlur(16, 16));
    }

    /// <summary>Air between the near and the far: a band that is thickest at one height.</summary>
    public static void Haze(SKCanvas canvas, float y, float reach, SKColor color)
    {
        using var band = Shapes.Box(-20, y - reach, Width + 40, reach * 2, 0);
        canvas.Fill(band, Paint.Down(y - reach, y + reach, color.Fade(0), color, color.Fade(0)));
    }

    /// <summary>Darker towards the foot, so that bars and numbers stay readable there.</summary>
    public static void Shade(SKCanvas canvas, float from, SKColor color, float strength)
    {
        using var foot = Shapes.Box(-20, from, Width + 40, Height + 20 - from, 0);
        canvas.Fill(foot, Paint.Down(from, Height, color.Fade(0), color.Fade(strength * .6f), color.Fade(strength)));
    }
}
