using SkiaSharp;
using static System.FormattableString;

namespace Orvane.Content.Art;

/// <summary>One thing on a hero's stage, which is 256 square: the eyes at 88, the shoulders from 142, the lower edge at 240.</summary>
delegate void Touch(SKCanvas canvas);

/// <summary>
/// What heroes are modelled from: rendered figures, and soft shapes that are lit as those are, from the upper right.
/// A shape is SVG path data, so that bakers on several threads can share it.
/// </summary>
static class Clay
{
    public const float Middle = 128;

    static readonly SKColor shade = Paint.Rgb(0x2A1446), bounce = Paint.Rgb(0xC65BE0);

    public static Touch All(params Touch[] touches) => canvas => Array.ForEach(touches, touch => touch(canvas));

    /// <summary>A rendered figure that has the cast's scale as it is.</summary>
    public static Touch Bust(string code, float hue = 0) => canvas =>
        canvas.DrawImage(Figure.Of(code, hue).Image, SKRect.Create(256, 256), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

    /// <summary>A rendered head, made as small as those of the busts and set on the shoulders.</summary>
    public static Touch Head(string code, float scale = .54f, float chin = 148, float hue = 0) => canvas =>
        Shading(Moved(Bust(code, hue), Middle, Figure.Of(code, hue).Bounds.Bottom / 3f, Middle, chin, scale))(canvas);

    /// <summary>A rendered thing around (x, y): a hat, a flower, a pair of glasses.</summary>
    public static Touch Thing(string code, float x, float y, float width, float turn = 0, float hue = 0) => canvas =>
    {
        var bounds = Figure.Of(code, hue).Bounds;
        Shading(Moved(Bust(code, hue), bounds.MidX / 3f, bounds.MidY / 3f, x, y, width * 3 / bounds.Width, turn))(canvas);
    };

    /// <summary>Brings one point of it to another, and scales and turns it around that.</summary>
    public static Touch Moved(Touch touch, float fromX, float fromY, float x, float y, float scale = 1, float turn = 0) => canvas =>
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(scale);
        canvas.Translate(-fromX, -fromY);
        touch(canvas);
        canvas.Restore();
    };

    public static Touch Cut(string shape, Touch touch) => With(shape, (canvas, path) => canvas.Inside(path, () => touch(canvas)));

    /// <summary>Lets it throw a shadow on what is there already, and on nothing else.</summary>
    public static Touch Shading(Touch touch) => canvas =>
    {
        canvas.Layer(() => touch(canvas), filter: SKImageFilter.CreateDropShadowOnly(-2, 4, 3, 3, shade.Fade(.4f)), blend: SKBlendMode.SrcATop);
        touch(canvas);
    };

    /// <param name="print">Lies on the lump and is lit with it: stripes, dots, a belly.</param>
    public static Touch Lump(string shape, uint rgb, params Touch[] print) => With(shape, (canvas, path) =>
    {
        var color = Paint.Rgb(rgb);
        var bounds = path.TightBounds;
        float depth = Math.Clamp(Math.Min(bounds.Width, bounds.Height) * .11f, 1, 10);
        canvas.Layer(() => canvas.Soft(path, shade.Fade(.34f), 1 + depth * .3f, -depth * .2f, 1 + depth * .35f), blend: SKBlendMode.SrcATop);
        canvas.Fill(path, color);
        canvas.Inside(path, () => All(print)(canvas));
        canvas.Fill(path, Paint.Down(bounds.Top, bounds.Bottom, SKColors.White.Fade(.08f), bounce.Fade(0), bounce.Fade(.13f)));
        canvas.Rim(path, shade.Fade(.42f), depth, depth * .8f, -depth * .5f);
        canvas.Rim(path, Paint.Mix(color, Paint.Rgb(0xFFFBEA), .7f).Fade(.6f), depth * .55f, -depth * .6f, depth * .45f);
    });

    public static Touch Flat(string shape, uint rgb) => With(shape, (canvas, path) => canvas.Fill(path, Paint.Rgb(rgb)));

    public static Touch Stroke(string shape, uint rgb, float width) => With(shape, (canvas, path) => canvas.Line(path, Paint.Rgb(rgb), width));

    /// <summary>A fold in cloth or skin.</summary>
    public static Touch Crease(string shape, float width = 3) => With(shape, (canvas, path) => canvas.Line(path, shade.Fade(.36f), width, width * .55f));

    public static string Oval(float x, float y, float halfWidth, float halfHeight, float turn = 0)
    {
        using var oval = Shapes.Oval(x, y, halfWidth, halfHeight);
        oval.Transform(SKMatrix.CreateRotationDegrees(turn, x, y));
        return oval.ToSvgPathData();
    }

    public static string Ball(float x, float y, float radius) => Oval(x, y, radius, radius);

    public static string Box(float x, float y, float width, float height, float r = 0) =>
        Invariant($"M{x + r} {y}H{x + width - r}q{r} 0 {r} {r}V{y + height - r}q0 {r} {-r} {r}H{x + r}q{-r} 0 {-r} {-r}V{y + r}q0 {-r} {r} {-r}Z");

    /// <summary>The shape and its mirror image on the other side of the stage.</summary>
    public static string Both(string shape)
    {
        using var path = SKPath.ParseSvgPathData(shape);
        path.Transform(SKMatrix.CreateScale(-1, 1, Middle, 0));
        return shape + path.ToSvgPathData();
    }

    static Touch With(string shape, Action<SKCanvas, SKPath> draw) => canvas =>
    {
        using var path = SKPath.ParseSvgPathData(shape) ?? throw new ContentException($"'{shape}' is no shape.");
        draw(canvas, path);
    };
}
