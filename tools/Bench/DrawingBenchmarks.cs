/*
 * Measures what drawing a running battle costs in time and in garbage. One hidden OpenGL battle is
 * made on first use and shared by the benchmarks, so each takes it up where the one before left
 * it. A step updates the game, draws it, waits for the card and ends the frame; the same picture
 * can also be replayed as plain Skia calls, which gives the engine's frame something to be divided
 * by. The OpenGL context belongs to the thread that made it, so all steps must run there.
 */
using System.Diagnostics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Bench;

/// <summary>A battle that never rests, drawn by OpenGL at 720 by 1280 without a screen.</summary>
sealed class BattlePicture : IDisposable
{
    const int Width = 720, Height = 1280;

    readonly GRContext card;
    readonly SKSurface surface;
    readonly DrawContext context;
    readonly Dictionary<Texture, SKImage> copies = [];

    unsafe BattlePicture()
    {
        // SDL reads these hints when video starts, so they must come before SDL_Init.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_VIDEO_FORCE_EGL, "1");
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        var window = SDL_CreateWindow("Bench", Width, Height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window == null || SDL_GL_CreateContext(window) == null)
            throw new InvalidOperationException($"Drawing needs OpenGL: {SDL_GetError()}");
        // Skia looks up its functions in the current OpenGL context, so the context must have been
        // created by now.
        card = GRContext.CreateGl(GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name)));
        surface = SKSurface.Create(card, true, new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        context = new(card, isForWindow: true);
        Stage.Resize(Width, Height);
        Scenes.Register(typeof(Build).Assembly);
        Templates.Register(typeof(Build).Assembly);
        Scenes.Load("gallery/battle");
    }

    static BattlePicture? shared;

    /// <summary>
    /// If the constructor throws, nothing is stored and the next benchmark tries again.
    /// </summary>
    public static BattlePicture Shared => shared ??= new();

    public SKCanvas Canvas => surface.Canvas;

    /// <summary>A whole frame of the game.</summary>
    public void Step()
    {
        FrameLoop.Update();
        Stage.Draw(context, Canvas, Width, Height);
        Finish();
        FrameLoop.End();
    }

    /// <summary>
    /// Waits until the card is done; otherwise a timing would cover only the handing over of the
    /// work.
    /// </summary>
    public void Finish() => card.Flush(submit: true, synchronous: true);

    /// <summary>
    /// All pictures that are to be seen now, each with the one call to Skia that a program without an engine would make.
    /// Texts are left out.
    /// </summary>
    public Action Bare()
    {
        var calls = new List<(SKImage Image, SKRect From, SKRect To, SKMatrix Place, SKPaint Paint)>();
        // Pixels for each world unit: the stage's height fills all 1280 rows.
        float scale = Height / Stage.Size.Y;
        foreach (var thing in DrawList.Sorted)
            if (thing is SpriteRenderer { Sprite: { } sprite } renderer)
                Add(renderer.Transform, sprite.Texture, renderer.Bounds, sprite.UV, 1, Material.Default);
            else if (thing is Canvas canvas)
                foreach (var step in canvas.steps!)
                    if (step.Who is Graphic { MainTexture: { } texture } graphic)
                        AddQuads(graphic, texture, step.Group?.EffectiveAlpha ?? 1);
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest);
        return () =>
        {
            Canvas.ResetMatrix();
            Canvas.Clear(SKColors.Black);
            foreach (var (image, from, to, place, paint) in calls)
            {
                Canvas.SetMatrix(place);
                Canvas.DrawImage(image, from, to, sampling, paint);
            }
            Finish();
        };

        void AddQuads(Graphic graphic, Texture texture, float alpha)
        {
            var corners = graphic.Triangles.Vertices;
            // Six corners make two triangles of one rectangle, and the first and third are taken
            // as its opposite corners. 12 corners give two pictures; fewer than six left over are
            // ignored.
            for (int i = 0; i + 5 < corners.Length; i += 6)
            {
                var (first, third) = (corners[i], corners[i + 2]);
                Add(graphic.Transform, texture, Rect.Between(first.Position, third.Position), Rect.Between(first.UV, third.UV),
                    alpha * first.Color.a / 255, graphic.MaterialForRendering);
            }
        }

        void Add(Transform transform, Texture texture, Rect to, Rect uv, float alpha, Material material)
        {
            // Such an alpha would become 0 as a byte, so the call is left out.
            if (alpha * 255 < 1)
                return;
            // Each texture is uploaded once and kept for later calls, so that no replay pays for
            // it.
            if (!copies.TryGetValue(texture, out var image))
                copies[texture] = image = texture.Image!.ToTextureImage(card, true);
            var world = transform.LocalToWorld;
            // World and texture coordinates grow upwards, Skia's downwards, hence the flipped
            // signs. With an image 256 high, a UV from 0.5 to 0.75 reads rows 64 to 128. The
            // world's origin lands in the middle, at 360, 640.
            calls.Add((image,
                new(uv.X * image.Width, (1 - uv.Top) * image.Height, uv.Right * image.Width, (1 - uv.Y) * image.Height),
                new(to.X, -to.Top, to.Right, -to.Y),
                new(world.M11 * scale, -world.M21 * scale, Width / 2 + world.M41 * scale, -world.M12 * scale, world.M22 * scale, Height / 2 - world.M42 * scale, 0, 0, 1),
                new SKPaint { Color = SKColors.White.WithAlpha((byte)(alpha * 255)), BlendMode = material.BlendMode }));
        }
    }

    public void Dispose()
    {
        // The card goes last, since the other two were made with it.
        context.Dispose();
        surface.Dispose();
        card.Dispose();
    }
}

/// <summary>What a frame of a battle costs, with all that moves in it, for each unit that its bare drawing costs.</summary>
sealed class FrameCost() : Benchmark("frame_cost")
{
    public override double Measure()
    {
        var battle = BattlePicture.Shared;
        var texts = new List<Label>();
        foreach (var root in Scenes.AllRoots())
            root.GetComponentsInChildren(texts, includeInactive: true);
        // The bare drawing has no texts, so the engine's frame must do without them too. Inactive
        // labels are included, as they may appear during play.
        texts.ForEach(t => t.Enabled = false);
        double frames = 0, bare = 0;
        // In turns, since a battle is not the same all the time.
        for (int i = 0; i < 10; i++)
        {
            frames += 1 / BestRate(_ => battle.Step(), i == 0 ? 3 : 0, runs: 2);
            // Taken right after the steps, so it repeats the picture they ended on. Gathering the
            // calls and uploading stay outside the timing.
            var draw = battle.Bare();
            bare += 1 / BestRate(_ => draw(), 0.1, runs: 2);
        }
        texts.ForEach(t => t.Enabled = true);
        // Both are sums of seconds over the ten rounds: 0.03 against 0.01 gives 3.
        return frames / bare;
    }
}

/// <summary>How many frames of a battle this machine draws in a second, when it is let. 60 are needed.</summary>
sealed class FrameRate() : Benchmark("frames_per_second")
{
    public override double Measure()
    {
        var battle = BattlePicture.Shared;
        double best = 0;
        for (int run = 0; run < 20; run++)
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < 30; i++)
                battle.Step();
            // 30 frames in a quarter of a second count as 120; the best run stands, as
            // disturbances only slow a run.
            best = Math.Max(best, 30 / Stopwatch.GetElapsedTime(start).TotalSeconds);
        }
        return best;
    }
}

/// <summary>Bytes that the middle one of many frames leaves to the collector.</summary>
sealed class FrameGarbage() : Benchmark("bytes_per_frame")
{
    public override double Measure()
    {
        var battle = BattlePicture.Shared;
        // An odd number, so index 300 has as many frames below it as above, and a rare costly
        // frame does not shift the result.
        var bytes = new long[601];
        for (int i = 0; i < bytes.Length; i++)
        {
            // Counts this thread alone; what other threads allocate meanwhile is left out.
            long before = GC.GetAllocatedBytesForCurrentThread();
            battle.Step();
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(bytes);
        return bytes[bytes.Length / 2];
    }
}
