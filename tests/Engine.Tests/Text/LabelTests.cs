/*
 * Renders labels through Stage.Snapshot and reads single pixels, so that colour, outline,
 * gradient, pictures and bending are checked by what is seen. The constructor and Dispose give
 * each test a canvas of its own, Add hangs a label of 800 by 400 units on it, and At turns a point
 * in units from the centre into a pixel. At size 400 a letter reaches from -120 up to 160, and the
 * points in the tests rely on that.
 */
using System.Numerics;
using Orvane.Engine.Text;
using SkiaSharp;

namespace Orvane.Engine.Tests.Text;

/// <summary>Looks at labels of solid boxes, 200 units wide, on a picture with one pixel for four units.</summary>
public sealed class LabelTests : IDisposable
{
    static readonly TextStyle style = new(TestFont.Latin, 400);

    readonly GameObject canvas = GameObject.WithRect("canvas");

    public LabelTests() => canvas.AddComponent<Canvas>();

    public void Dispose() => canvas.DestroyNow();

    T Add<T>(string? text = null, TextStyle? style = null) where T : Label, new()
    {
        var child = GameObject.WithRect("label", canvas.Transform);
        child.Rect.SetSize(800, 400);
        var label = child.AddComponent<T>();
        label.Style = style ?? LabelTests.style;
        if (text != null)
            label.Text = text;
        return label;
    }

    static SKColor At(float x, float y)
    {
        using var image = Stage.Snapshot(384, 683);
        using var pixels = image.PeekPixels();
        // The middle of 384 by 683 pixels is (192, 341.5). Units count upwards and pixels
        // downwards, hence the minus: (100, 0) gives pixel (217, 341).
        return pixels.GetPixelColor((int)(192 + x / 4), (int)(341.5f - y / 4));
    }

    [Fact]
    public void ColoursComeFromMarkupElseFromTheLabel()
    {
        var label = Add<Label>("a<color=#FF0000>b</color>");
        label.Color = new(0, 1, 0);
        Assert.Equal(SKColors.Lime, At(-100, 0));
        Assert.Equal(SKColors.Red, At(100, 0));
        // The alpha of the label also hides letters that markup has coloured.
        label.Color = new(0, 1, 0, 0);
        Assert.Equal(SKColors.Black, At(100, 0));
    }

    [Fact]
    public void LettersLieOnTheirOutlineWhichHangsDown()
    {
        // A tenth of size 400 is 40. The outline grows the letter by 40 to -160 and 200, then
        // drops by 40. Sideways it reaches 140, so x 130 is blue.
        Add<Label>("a", style with { Material = new() { OutlineWidth = 0.1f, OutlineDrop = 0.1f, OutlineColor = new(0, 0, 1) } });
        // The letter reaches from -120 to 160 up, the outline from -200 to 160.
        Assert.Equal(SKColors.White, At(0, 150));
        Assert.Equal(SKColors.White, At(0, -110));
        Assert.Equal(SKColors.Blue, At(0, -190));
        Assert.Equal(SKColors.Blue, At(130, 0));
        Assert.Equal(SKColors.Black, At(0, 180));
    }

    [Theory]
    [InlineData("800000", 255)]
    [InlineData("FFD34A", 0)]
    public void OnlyWordsThatMarkupMakesDarkHaveAWhiteRim(string color, byte above)
    {
        Add<Label>($"<color=#{color}>a</color>");
        Assert.Equal(new(above, above, above), At(0, 170));
    }

    [Fact]
    public void GradientsRunOverEachLine()
    {
        // At size 200 the lines fill 200 to 0 and 0 to -200, and their letters 40 to 180 and -160
        // to -20. Each pair of points lies just inside the top and the foot of a letter.
        var label = Add<Label>("a\nb", style with { Size = 200, Gradient = new(new(1, 0, 0), new(0, 0, 1)) });
        Assert.True(At(0, 175).Red > 200 && At(0, 55).Blue > 200);
        Assert.True(At(0, -25).Red > 200 && At(0, -145).Blue > 200);
        label.Color = new(1, 1, 0);
        // The colour of the label multiplies the gradient, so hardly any blue is left at the foot.
        Assert.InRange(At(0, 55).Blue, 0, 20);
    }

    [Fact]
    public void PicturesStandBetweenLettersAndTakeTheColourWhenTinted()
    {
        using var bitmap = new SKBitmap(10, 10);
        bitmap.Erase(SKColors.White);
        var sheet = new InlineSpriteSheet("icons");
        // Half of size 400 makes a square of 200. The row is picture, letter, picture, 600 wide,
        // with centres at -200, 0 and 200. A point at y 120 is above the picture, though a letter
        // would still cover it.
        sheet.Add("dot", new(Sprite.Whole(new Texture("dot", SKImage.FromBitmap(bitmap))), Height: 0.5f, Drop: 0, Margin: 0));
        TextSources.Add(sheet);
        var label = Add<Label>("<sprite name=\"dot\" tint=1>a<sprite name=\"dot\">");
        label.Color = new(1, 0, 0);
        Assert.Equal(SKColors.Red, At(-200, 0));
        Assert.Equal(SKColors.White, At(200, 0));
        Assert.Equal(SKColors.Black, At(200, 120));
        TextSources.Remove(sheet);
        Assert.Equal(SKColors.Black, At(200, 0));
    }

    [Fact]
    public void BentLettersAreLiftedAndTurned()
    {
        var label = Add<Label>("ab");
        label.Bend = share => share < 0.5f ? (400, 0) : (0, 1);
        // The first letter is 400 higher; the second stands on its foot at -120 and leans left.
        Assert.Equal(SKColors.White, At(-100, 500));
        // Both points expected to be black would be white on a label that is not bent.
        Assert.Equal(SKColors.Black, At(-180, -60));
        Assert.Equal(SKColors.White, At(-20, 60));
        Assert.Equal(SKColors.Black, At(190, 100));
    }

    [Fact]
    public void ALayoutFollowsTheText()
    {
        var label = Add<Label>("a");
        var fitter = label.GameObject.AddComponent<SizeFitter>();
        fitter.Horizontal = SizeFit.Preferred;
        FrameLoop.Update();
        Assert.Equal(200, label.Rect.Size.X);
        label.Text = "abc";
        FrameLoop.Update();
        Assert.Equal(600, label.Rect.Size.X);
        Assert.Equal(1, label.Lines.Length);
    }

    [Fact]
    public void AnotherLookKeepsTheSizeAndColourThatALabelChose()
    {
        var label = Add<Label>("a", style with { Color = new(0, 1, 0) });
        Assert.Equal(new(0, 1, 0), label.Color);
        label.FontSize = 200;
        label.Color = new(1, 0, 0);
        label.Gradient = new(Color.White, Color.Black);
        label.FontMaterial = TextMaterial.Outlined;
        Assert.Equal((200, new Color(1, 0, 0)), (label.FontSize, label.Color));
        // Setting the whole Style replaces size and colour, whereas Gradient and FontMaterial
        // above left them alone.
        label.Style = style with { Size = 100, Color = new(0, 0, 1) };
        Assert.Equal((100, new Color(0, 0, 1)), (label.FontSize, label.Color));
    }

    [Fact]
    public void CopiesHaveATextOfTheirOwn()
    {
        var label = Add<Label>("a");
        var copy = label.GameObject.Copy(canvas.Transform).GetComponent<Label>()!;
        copy.Text = "bb";
        Assert.Equal("a", label.Text);
        Assert.Equal(200, label.PreferredWidth);
        Assert.Equal(400, copy.PreferredWidth);
    }

    [Fact]
    public void LinksFollowThePlaceOfTheLabel()
    {
        var label = Add<Label>("a<link=x>b</link>");
        label.Transform.Position = new(500, 0, 0);
        Assert.Equal("x", label.LinkAt(new Vector2(600, 0)));
        // This point lay in the link before the label moved by 500.
        Assert.Null(label.LinkAt(new Vector2(100, 0)));
    }

    [Fact]
    public void SpacedLettersFitTheirOwnWidth()
    {
        var label = Add<Label>();
        label.Style = label.Style with { LetterSpacing = 0.1f };
        label.Text = "two words";
        // The width is exactly the measured one, so a rounding difference between measuring and
        // wrapping would break the line.
        label.Rect.SetWidth(label.PreferredWidth);
        Assert.Equal(1, label.Lines.Length);
    }
}
