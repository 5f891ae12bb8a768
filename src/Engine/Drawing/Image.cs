using System.Numerics;

namespace Orvane.Engine;

public enum ImageKind
{
    /// <summary>Edges keep their width and the middle stretches, when the sprite has a border.</summary>
    Sliced,

    /// <summary>Stretches as a whole.</summary>
    Simple,
}

/// <summary>Which way an image fills up as its amount grows from 0 to 1.</summary>
public enum FillMode { None, ToRight, ToLeft, Up, Down, Clockwise, CounterClockwise }

/// <summary>A sprite stretched over a rectangle; without a sprite, a plain rectangle of one colour.</summary>
public class Image : Graphic, ILayoutElement
{
    Sprite? sprite;
    ImageKind kind;
    FillMode fill;
    float fillAmount = 1;
    float borderScale = 1;
    bool preserveAspect;
    bool isHollow;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (ReferenceEquals(sprite, value))
                return;
            sprite = value;
            SetVerticesDirty();
            SetLayoutDirty();
        }
    }

    public ImageKind Kind { get => kind; set { kind = value; SetVerticesDirty(); } }

    public FillMode Fill { get => fill; set { fill = value; SetVerticesDirty(); } }

    /// <summary>How much of the picture shows, from 0 to 1, once <see cref="Fill"/> says which way it fills.</summary>
    public float FillAmount
    {
        get => fillAmount;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (fillAmount == value)
                return;
            fillAmount = value;
            if (fill != FillMode.None)
                SetVerticesDirty();
        }
    }

    /// <summary>How wide the unstretched edges are drawn, times their width in the picture.</summary>
    public float BorderScale { get => borderScale; set { borderScale = value; SetVerticesDirty(); } }

    /// <summary>Leaves out the middle of a sliced sprite, where something else covers it or should be seen.</summary>
    public bool IsHollow { get => isHollow; set { isHollow = value; SetVerticesDirty(); } }

    /// <summary>Something opaque that fades with it lies on the middle of a sliced sprite, so that this needn't be drawn at full strength.</summary>
    public bool IsMiddleCovered { get; set { field = value; SetVerticesDirty(); } }

    /// <summary>The picture keeps its shape and lies in the middle of the rectangle.</summary>
    public bool PreserveAspect { get => preserveAspect; set { preserveAspect = value; SetVerticesDirty(); } }

    public override Texture? MainTexture => sprite?.Texture;

    /// <summary>Another sprite on the same texture, if the triangles begin with one. Of a large texture only what is known to be drawn is there.</summary>
    protected internal virtual Sprite? Under => null;

    /// <summary>Wants the size that the sprite was drawn for; one that stretches has no wish.</summary>
    public virtual LayoutSize GetLayoutSize(int axis) =>
        sprite is null || kind == ImageKind.Sliced && !sprite.Border.IsNone ? LayoutSize.NoOpinion : new(0, sprite.Size[axis], -1);

    /// <summary>Gives the rectangle the size that the sprite was drawn for.</summary>
    public void SetNativeSize()
    {
        if (sprite is not null)
            Rect.SetSize(sprite.Size.X, sprite.Size.Y);
    }

    protected override void BuildMesh(Mesh into)
    {
        var place = Rect.Rect;
        if (sprite is null)
        {
            into.AddRect(place, new(0, 0, 1, 1), Color);
        }
        else if (kind == ImageKind.Sliced && !sprite.Border.IsNone)
        {
            AddSliced(into, sprite, place, Color, borderScale, isHollow, IsMiddleCovered);
        }
        else
        {
            if (preserveAspect)
                place = Fitted(place, sprite.Size);
            SpriteCover.Add(into, sprite, place, sprite.UV, Color);
        }
        if (fill != FillMode.None && fillAmount < 1)
            MeshFill.Cut(into, place, fill, fillAmount);
    }

    static Rect Fitted(Rect into, Vector2 size)
    {
        float scale = Math.Min(into.Width / size.X, into.Height / size.Y);
        size *= scale;
        return new(into.Center.X - size.X / 2, into.Center.Y - size.Y / 2, size.X, size.Y);
    }

    /// <summary>Adds a sprite whose edges keep their width while its middle stretches.</summary>
    /// <param name="isCovered">See <see cref="IsMiddleCovered"/>; only for what comes first in a mesh.</param>
    protected static void AddSliced(Mesh into, Sprite sprite, Rect place, Color color, float borderScale = 1, bool isHollow = false, bool isCovered = false)
    {
        var border = sprite.Border;
        var uv = sprite.UV;
        float unit = borderScale * sprite.UnitsPerPixel;
        // Edges wider than the rectangle shrink together instead of crossing.
        float fitX = Math.Min(1, place.Width / Math.Max(1e-3f, (border.Left + border.Right) * unit));
        float fitY = Math.Min(1, place.Height / Math.Max(1e-3f, (border.Top + border.Bottom) * unit));
        Span<float> x = [place.X, place.X + border.Left * unit * fitX, place.Right - border.Right * unit * fitX, place.Right];
        Span<float> y = [place.Y, place.Y + border.Bottom * unit * fitY, place.Top - border.Top * unit * fitY, place.Top];
        float wide = sprite.Texture.Width, high = sprite.Texture.Height;
        Span<float> u = [uv.X, uv.X + border.Left / wide, uv.Right - border.Right / wide, uv.Right];
        Span<float> v = [uv.Y, uv.Y + border.Bottom / high, uv.Top - border.Top / high, uv.Top];
        if (isCovered && !isHollow && into.Count == 0)
        {
            AddPatch(into, 1, 1, x, y, u, v, color);
            (into.Covered, isHollow) = (into.Count, true);
        }
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                if (!(isHollow && row == 1 && column == 1))
                    AddPatch(into, row, column, x, y, u, v, color);
    }

    static void AddPatch(Mesh into, int row, int column, Span<float> x, Span<float> y, Span<float> u, Span<float> v, Color color)
    {
        if (x[column + 1] > x[column] && y[row + 1] > y[row])
            into.AddRect(
                Engine.Rect.Between(new(x[column], y[row]), new(x[column + 1], y[row + 1])),
                Engine.Rect.Between(new(u[column], v[row]), new(u[column + 1], v[row + 1])),
                color);
    }
}
