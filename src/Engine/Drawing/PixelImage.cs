using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// A picture that was made for the size at which it is shown. While it has that size it lies on whole pixels, so that it is
/// as sharp as what it was made from; scaled or turned, it is drawn like any other.
/// </summary>
public sealed class PixelImage : Graphic
{
    /// <summary>In pixels; sizes are cut to whole ones when a picture is made.</summary>
    const float Slack = 1.5f;

    public Texture? Texture
    {
        get;
        set
        {
            field = value;
            SetMaterialDirty();
        }
    }

    public override Texture? MainTexture => Texture;

    protected internal override bool IsStill => true;

    protected internal override Rect? DrawnArea => Rect.Rect;

    protected internal override void Draw(DrawContext context)
    {
        if (Texture is not { } texture)
            return;
        var (place, rect, size) = (context.Matrix, Rect.Rect, new Vector2(texture.Width, texture.Height));
        var fitted = size / rect.Size;
        if (place is { M12: 0, M21: 0 } && Math.Abs(place.M11 * rect.Width - size.X) < Slack && Math.Abs(place.M22 * rect.Height + size.Y) < Slack)
        {
            var corner = Vector2.Round(Vector2.Transform(rect.Center, place) - size / 2);
            context.Place(new(fitted.X, 0, 0, -fitted.Y, corner.X - rect.X * fitted.X, corner.Y + rect.Top * fitted.Y), context.Alpha, this);
        }
        base.Draw(context);
    }
}
