using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Looks at the world from the front. Each camera draws what is on its layers over what those before it drew.
/// A stage without cameras shows everything, from its middle.
/// </summary>
public sealed class Camera : Component
{
    static readonly List<Camera> all = [];
    [NotCopied] CameraBlur? blur;
    int depth;

    /// <summary>Those switched on, in the order in which they draw.</summary>
    public static IReadOnlyList<Camera> All => all;

    /// <summary>The one with the tag "MainCamera", else the first.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in all)
                if (camera.GameObject.Tag == "MainCamera")
                    return camera;
            return all.Count > 0 ? all[0] : null;
        }
    }

    /// <summary>Higher ones draw later, so on top.</summary>
    public int Depth
    {
        get => depth;
        set
        {
            depth = value;
            if (all.Remove(this))
                Register();
        }
    }

    /// <summary>What it sees. A canvas that names its camera is seen by that one alone.</summary>
    public LayerMask Layers { get; set; } = LayerMask.All;

    /// <summary>Half of the height in view, in units of the world; 0 shows the whole stage.</summary>
    public float OrthographicSize { get; set; }

    /// <summary>Width over height of what it shows, stretched over the screen; 0 follows the screen.</summary>
    public float Aspect { get; set; }

    /// <summary>Moves the picture without moving the camera.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Shows a blurred picture of what was to be seen when it was switched on.</summary>
    public bool Blur { get; set; }

    /// <summary>A colour over everything drawn so far: dimmed, or wiped to black or white.</summary>
    public Color Overlay { get; set; } = Color.Clear;

    /// <summary>The point of the world under a pixel of the screen, y up.</summary>
    public Vector2 ScreenToWorld(Vector2 pixel) => ViewportToWorld(pixel / Stage.ScreenSize);

    public Vector2 WorldToScreen(Vector2 point) => WorldToViewport(point) * Stage.ScreenSize;

    /// <summary>The point of the world at a share of the screen's width and height, from the lower left.</summary>
    public Vector2 ViewportToWorld(Vector2 share)
    {
        Matrix3x2.Invert(View, out var back);
        return Vector2.Transform((share - new Vector2(0.5f)) * Stage.Size, back);
    }

    public Vector2 WorldToViewport(Vector2 point) => Vector2.Transform(point, View) / Stage.Size + new Vector2(0.5f);

    /// <summary>From the world to the stage, whose middle is the middle of the view.</summary>
    internal Matrix3x2 View
    {
        get
        {
            var world = Transform.LocalToWorld;
            var view = Matrix3x2.CreateTranslation(-world.M41 - Offset.X, -world.M42 - Offset.Y);
            if (world.M12 != 0)
                view *= Matrix3x2.CreateRotation(-MathF.Atan2(world.M12, world.M11));
            if (OrthographicSize > 0)
                view *= Matrix3x2.CreateScale(Stage.Size.Y / 2 / OrthographicSize);
            return Aspect > 0 ? view * Matrix3x2.CreateScale(Stage.Size.X / Stage.Size.Y / Aspect, 1) : view;
        }
    }

    /// <summary>
    /// Draws what it sees now into a picture of its own, on clear ground, whether it is switched on or not.
    /// The picture's height shows what the screen's would.
    /// </summary>
    public Texture Render(int width, int height)
    {
        using var surface = DrawAside(Stage.OffScreen, width, height);
        Stage.OffScreen.EndFrame();
        return new(Name, surface.Snapshot());
    }

    /// <summary>
    /// The same by the window's means where there is one, which has the textures and letters at hand and so is much faster.
    /// None while it has a texture only in another size than the one that fits.
    /// </summary>
    public Texture? RenderLikeWindow(int width, int height)
    {
        if (Stage.Window is not { } context)
            return Render(width, height);
        int standIns = context.StandIns;
        using var surface = DrawAside(context, width, height);
        using var onCard = surface.Snapshot();
        return context.StandIns == standIns && onCard.ToRasterImage() is { } pixels ? new(Name, pixels) : null;
    }

    SKSurface DrawAside(DrawContext context, int width, int height)
    {
        LayoutPass.Run();
        var surface = context.CreateSurface(width, height);
        float scale = height / Stage.Size.Y;
        surface.Canvas.Clear();
        Strokes.DrawOnce(context, surface.Canvas, this, View * new Matrix3x2(scale, 0, 0, -scale, width / 2f, height / 2f), width, height);
        return surface;
    }

    internal void AddTo(Strokes strokes, Matrix3x2 toPixels, Rect area)
    {
        if (!Blur || blur is not { IsFading: false })
            strokes.AddSeenBy(this, View * toPixels, area);
        if (Blur)
            strokes.Add(new(StrokeKind.Blur, this, toPixels, area, (blur ??= new(this)).LookVersion, IsRestless: blur.IsFading));
        else
            blur?.Forget();
        if (Overlay.a > 0)
            strokes.Add(new(StrokeKind.Overlay, this, toPixels, area, Overlay.GetHashCode()));
    }

    internal void DrawBlur(DrawContext context, Matrix3x2 toPixels, Rect area)
    {
        context.Flush();
        blur!.Draw(context, context.Target, toPixels, SKRect.Create(area.X, area.Y, area.Width, area.Height));
    }

    internal void DrawOverlay(DrawContext context) => context.Canvas.DrawColor((SKColorF)Overlay, SKBlendMode.SrcOver);

    /// <summary>Whether any part of a rectangle in an object's space is on the screen.</summary>
    internal bool HasInView(Transform space, Rect rect)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int corner = 0; corner < 4; corner++)
        {
            var world = space.ToWorld(new(corner % 2 == 0 ? rect.X : rect.Right, corner < 2 ? rect.Y : rect.Top, 0));
            var point = WorldToViewport(new(world.X, world.Y));
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }
        return Rect.Between(min, max).Overlaps(new(0, 0, 1, 1));
    }

    internal bool Sees(SortedComponent thing) =>
        thing is Canvas { SeenBy: { IsDestroyed: false } own } ? ReferenceEquals(own, this) : Layers.Has(thing.GameObject.Layer);

    protected override void OnEnabled() => Register();

    protected override void OnDisabled()
    {
        all.Remove(this);
        blur?.Forget();
    }

    void Register()
    {
        int index = all.FindIndex(c => c.depth > depth);
        all.Insert(index < 0 ? all.Count : index, this);
    }
}
