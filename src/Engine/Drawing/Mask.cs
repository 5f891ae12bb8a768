using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Cuts off what its own object and all below it draw outside its rectangle, or outside a sprite's shape.</summary>
public sealed class Mask : Component
{
    [NotCopied] SKRoundRect? outline;
    [NotCopied] Mesh? mesh;
    float cornerRadius;
    Sprite? shape;

    public float CornerRadius
    {
        get => cornerRadius;
        set
        {
            cornerRadius = Math.Max(0, value);
            LookVersion++;
        }
    }

    /// <summary>What is opaque here stays. Costs far more than a rectangle: not for anything large.</summary>
    public Sprite? Shape
    {
        get => shape;
        set
        {
            shape = value;
            LookVersion++;
        }
    }

    /// <summary>Another number whenever it may cut differently.</summary>
    internal int LookVersion { get; private set; }

    /// <summary>The next mask above.</summary>
    internal Mask? above;

    internal bool Contains(Vector2 worldPoint) =>
        Transform.PointUnder(worldPoint) is { } local && GameObject.Rect.Rect.Contains(local) && (above is null || above.Contains(worldPoint));

    internal void Begin(DrawContext context)
    {
        var rect = GameObject.Rect.Rect;
        var place = new SKRect(rect.X, -rect.Top, rect.Right, -rect.Y);
        var canvas = context.PushClip();
        if (cornerRadius > 0)
        {
            float radius = cornerRadius;
            // Corners that the way to pixels has made a hair less than round would take costlier shaders.
            if (canvas.TotalMatrix is { SkewX: 0, SkewY: 0 } toPixels)
            {
                (place, radius) = (toPixels.MapRect(place), radius * context.PixelsPerUnit);
                canvas.ResetMatrix();
            }
            outline ??= new();
            outline.SetRect(place, radius, radius);
            canvas.ClipRoundRect(outline, antialias: true);
        }
        else
        {
            canvas.ClipRect(place, antialias: Transform.LocalToWorld is not { M12: 0, M21: 0 });
        }
        if (shape != null)
            canvas.SaveLayer();
    }

    internal void End(DrawContext context)
    {
        if (shape == null)
        {
            context.PopClip();
            return;
        }
        mesh ??= new();
        mesh.Clear();
        mesh.AddRect(GameObject.Rect.Rect, shape.UV, Color.White);
        context.DrawMesh(mesh, shape.Texture, Material.KeepInside);
        context.PopClip(hasLayer: true);
    }

    protected override void OnEnabled() => DrawList.Changed();

    protected override void OnDisabled() => DrawList.Changed();
}
