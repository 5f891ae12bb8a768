/*
 * Draws a hero by placing outlined figures in a box. DrawBody paints the hero, or both friends of
 * a pair, and returns the place taken, from which DrawProp works out where the held thing goes.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

sealed partial record Hero
{
    /// <summary>The figure with what it holds, standing on the box's lower edge.</summary>
    public void Draw(SKCanvas canvas, SKRect box) => DrawProp(canvas, box, DrawBody(canvas, box));

    public SKRect DrawBody(SKCanvas canvas, SKRect box)
    {
        var line = Element.Color.Darker(.8f);
        // Within this record Figure is the code string, so the class has to be named through its
        // namespace.
        var figure = Art.Figure.Of(Figure, Hue);
        if (!IsPair)
            return figure.DrawOutlined(canvas, box, line, 2.5f);
        // In a box 100 wide each friend gets 62, so they overlap by 24; the one behind stands
        // about 5.6 higher.
        float side = box.Width * .62f;
        Art.Figure.Of(Prop!).DrawOutlined(canvas, SKRect.Create(box.Right - side, box.Bottom - side * 1.09f, side, side), line, 2.5f);
        return figure.DrawOutlined(canvas, SKRect.Create(box.Left, box.Bottom - side, side, side), line, 2.5f);
    }

    public void DrawProp(SKCanvas canvas, SKRect box, SKRect figure)
    {
        if (Prop == null || IsPair)
            return;
        // A slim figure does not shrink its prop much: 60 wide in a box of 100 counts as 72,
        // giving a side of 32.4.
        float side = Math.Max(figure.Width, box.Width * .72f) * .45f;
        float right = Math.Min(box.Right + 6, figure.Right + side * .3f);
        float bottom = Id == "Pandora" ? figure.Top + figure.Height * .5f : box.Bottom + 2;
        Art.Figure.Of(Prop, PropHue).DrawOutlined(canvas, SKRect.Create(right - side, bottom - side, side, side), SKColors.White, 4);
    }

    /// <summary>Two friends of equal rank: neither of them is a prop.</summary>
    bool IsPair => Id == "MiloAndOliver";
}
