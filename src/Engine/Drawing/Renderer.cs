namespace Orvane.Engine;

/// <summary>Something to see that lies in the world by itself, on no canvas.</summary>
public abstract class Renderer : SortedComponent
{
    public Color Color { get; set; } = Color.White;

    /// <summary>None means the plain way: texture times colour.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether any camera has it in view.</summary>
    public bool IsVisible
    {
        get
        {
            if (!IsActiveAndEnabled)
                return false;
            foreach (var camera in Camera.All)
                if (camera.Sees(this) && camera.HasInView(Transform, Bounds))
                    return true;
            return false;
        }
    }

    /// <summary>The room that it takes up, in the object's space.</summary>
    protected internal abstract Rect Bounds { get; }

    /// <summary>Another number whenever it looks different; none when it cannot say, and is drawn in every frame.</summary>
    internal virtual int? LookVersion => null;

    protected internal abstract void Draw(DrawContext context);
}
