namespace Orvane.Engine;

/// <summary>Something to see that lies in the world by itself, on no canvas.</summary>
public abstract class Renderer : SortedComponent
{
    public Color Color { get; set; } = Color.White;

    /// <summary>None means the plain way: texture times colour.</summary>
    public Material? Material { get; set; }

    protected internal abstract void Draw(DrawContext context);
}
