/*
 * Checks how the stage fits its window, how cameras pick and order what is drawn, and how points
 * are converted between screen and world. The base class Scenery supplies Add, AddCanvas,
 * AddCamera and At; a test builds a small picture, changes one property at a time and reads a
 * pixel again. Places are counted from the middle, with y upwards.
 */
using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine.Tests;

public sealed class CameraTests : Scenery
{
    /// <summary>
    /// A window of 720 by 1280 keeps the height of 2732 and gets 2732 * 720 / 1280 = 1536.75 in
    /// width. A taller one, 900 by 1950, keeps that width and grows to 1536.75 * 1950 / 900 =
    /// 3329.6 in height. Past the limits the shape stays: 1080 pixels of height at 2049 to 2732
    /// leave 810 of width.
    /// </summary>
    [Theory]
    [InlineData(720, 1280, 1536.75f, 2732, 720, 1280)]
    [InlineData(900, 1950, 1536.75f, 3329.6f, 900, 1950)]
    [InlineData(1536, 2048, 2049, 2732, 1536, 2048)]
    // Beyond the shapes that layouts are made for, edges remain.
    [InlineData(1920, 1080, 2049, 2732, 810, 1080)]
    [InlineData(300, 1000, 1536.75f, 3329.6f, 300, 650)]
    public void TheStageFitsItsWindow(int width, int height, float stageWidth, float stageHeight, float pixelsWide, float pixelsHigh)
    {
        Stage.Resize(width, height);
        Assert.True(Vector2.Distance(new(stageWidth, stageHeight), Stage.Size) < 1, Stage.Size.ToString());
        Assert.True(Vector2.Distance(new(pixelsWide, pixelsHigh), Stage.ScreenSize) < 1, Stage.ScreenSize.ToString());
        Assert.Equal(Stage.Size, Canvas.GameObject.Rect.Size);
    }

    [Fact]
    public void EachCameraDrawsItsLayersOverTheOneBefore()
    {
        Add(0, 0, 400, 400, new(1, 0, 0));
        var front = AddCanvas();
        front.GameObject.Layer = Layer.Overlays;
        front.SortingLayer = SortingLayer.Background;
        Add(0, 0, 200, 200, new(0, 1, 0), front);
        // Before a camera is added, the sorting layer alone decides, and Background puts the green
        // canvas under the red one.
        Assert.Equal(SKColors.Red, At(0, 0));
        var main = AddCamera(~LayerMask.Of(Layer.Overlays));
        Assert.Equal(SKColors.Red, At(0, 0));
        var overlay = AddCamera(LayerMask.Of(Layer.Overlays), depth: 1);
        Assert.Equal(SKColors.Lime, At(0, 0));
        // The camera with the lower depth draws first, so the main camera now paints red over the
        // green.
        overlay.Depth = -1;
        Assert.Equal(SKColors.Red, At(0, 0));
        // A canvas that names its camera is seen by no other.
        front.WorldCamera = main;
        front.SortingLayer = SortingLayer.Overlay;
        // Green shows although main's mask leaves out the Overlays layer: naming the camera counts
        // for more than the mask.
        Assert.Equal(SKColors.Lime, At(0, 0));
        main.Overlay = new(0, 0, 0, 0.5f);
        // Half-clear black over full green leaves 255 * 0.5 = 127.5.
        Assert.InRange(At(0, 0).Green, 126, 129);
    }

    [Fact]
    public void ACameraThatIsOffMakesPicturesOfItsOwnCanvas()
    {
        Add(0, 0, 4000, 4000, Color.White);
        AddCamera(LayerMask.All);
        var studio = AddCanvas();
        var camera = AddCamera(LayerMask.None);
        camera.Enabled = false;
        // Half the height of the view, so 100 units fill 10 pixels and 200 units fill 20. The red
        // box spans x from -50 to 50 and y from 0 to 50, which is pixels 5 to 15 across in the
        // upper five rows. Of the three points only (10, 2) lies inside.
        camera.OrthographicSize = 50;
        studio.WorldCamera = camera;
        Add(0, 25, 100, 50, new(1, 0, 0), studio);
        using var texture = Engine.Texture.FromBytes("card", camera.Render(20, 10).ToPng()!)!;
        using var pixels = texture.Image!.PeekPixels();
        Assert.Equal((20, 10), (pixels.Width, pixels.Height));
        Assert.Equal([SKColors.Red, SKColors.Empty, SKColors.Empty], new[] { (10, 2), (10, 7), (2, 2) }.Select(p => pixels.GetPixelColor(p.Item1, p.Item2)));
        Assert.Equal(SKColors.White, At(0, 25));
    }

    [Fact]
    public void PointsFollowWhereTheCameraLooks()
    {
        Stage.Resize(720, 1280);
        var camera = AddCamera(LayerMask.All);
        camera.Transform.Position = new(100, 50, 0);
        camera.Offset = new(0, 30);
        // Half of the usual half height, so the view is enlarged twice. The middle of the window
        // still shows the camera's position plus its offset: (100, 50 + 30).
        camera.OrthographicSize = Stage.Size.Y / 4;
        Assert.Equal(new Vector2(100, 80), camera.ScreenToWorld(new(360, 640)));
        var point = new Vector2(-123, 456);
        Assert.True(Vector2.Distance(point, camera.ScreenToWorld(camera.WorldToScreen(point))) < 0.01f);
        Assert.Equal(new Vector2(0.5f), camera.WorldToViewport(new(100, 80)));

        var image = Add(100, 80, 40, 40, Color.White);
        // At counts from the middle of the screen, not of the world, so the image at (100, 80) is
        // found at (0, 0).
        Assert.Equal(SKColors.White, At(0, 0));
        var hits = new List<RaycastHit>();
        Stage.Raycast(new(360, 640), hits);
        Assert.Same(image, Assert.Single(hits).Graphic);
    }

    [Fact]
    public void ABlurredViewIsTakenOnceAndSpreadsItsColours()
    {
        var image = Add(0, 0, 400, 400, Color.White);
        var camera = AddCamera(LayerMask.All);
        // Ten units beyond the image's edge at 200, so light arrives here only through the blur.
        Assert.Equal(SKColors.Black, At(210, 0));
        camera.Blur = true;
        Assert.InRange(At(210, 0).Red, 40, 200);
        image.Color = Color.Black;
        // Still bright although the image is black by now, because the blurred view is kept and
        // not drawn anew until Blur is switched off.
        Assert.InRange(At(0, 0).Red, 200, 255);
        camera.Blur = false;
        Assert.Equal(SKColors.Black, At(0, 0));
    }

    [Fact]
    public void SpritesInTheWorldSortBetweenCanvases()
    {
        Add(0, 0, 400, 400, new(1, 0, 0));
        var sprite = new GameObject("sprite", Canvas.Transform).AddComponent<SpriteRenderer>();
        sprite.Sprite = new Sprite(Texture(SKColors.Lime, SKColors.Blue), "sprite", new(0, 0, 16, 8), new(0, 0.5f), default, 10);
        sprite.SortingOrder = 1;
        Assert.Equal((SKColors.Lime, SKColors.Blue), (At(40, 0), At(120, 0)));
        Assert.Equal(SKColors.Red, At(-40, 0));
        sprite.FlipX = true;
        // Flipping swaps the halves in place. A turn about the pivot, which is on the left edge,
        // would have moved the sprite to the other side and left red here.
        Assert.Equal(SKColors.Blue, At(40, 0));
        sprite.SortingOrder = -1;
        Assert.Equal(SKColors.Red, At(40, 0));
    }
}
