/*
 * Checks that a mask cuts its children, in the picture and for raycasts, but not what lies beside
 * it. The blue frame carries the mask, the red child reaches beyond its upper right corner, and
 * the green square is no child of the frame.
 */
using SkiaSharp;

namespace Orvane.Engine.Tests;

public sealed class MaskTests : Scenery
{
    readonly Image frame, inside;
    readonly Mask mask;

    public MaskTests()
    {
        frame = Add(0, 0, 400, 400, new(0, 0, 1));
        mask = frame.GameObject.AddComponent<Mask>();
        inside = Add(200, 200, 400, 400, new(1, 0, 0), frame);
        Add(0, -600, 100, 100, new(0, 1, 0));
    }

    [Fact]
    public void WhatLiesOutsideIsNeitherSeenNorHit()
    {
        Assert.Equal(SKColors.Red, At(190, 190));
        Assert.Equal(SKColors.Black, At(250, 250));
        Assert.Equal(SKColors.Lime, At(0, -600));
        Stage.Resize(720, 1280);
        var hits = new List<RaycastHit>();
        Stage.Raycast(Stage.WorldToScreen(new(250, 250)), hits);
        Assert.Empty(hits);
        Stage.Raycast(Stage.WorldToScreen(new(190, 190)), hits);
        Assert.Equal([inside, frame], hits.Select(h => h.Graphic));
        // The corner's circle has its middle at (100, 100): (190, 190) is 127 away and gets cut,
        // (150, 150) is 71 away and stays.
        mask.CornerRadius = 100;
        Assert.Equal(SKColors.Black, At(190, 190));
        Assert.Equal(SKColors.Red, At(150, 150));
    }

    [Fact]
    public void ASpriteCutsItsShape()
    {
        mask.Shape = Sprite.Whole(Texture(SKColors.Transparent, SKColors.White));
        Assert.Equal(SKColors.Black, At(-100, 0));
        Assert.Equal(SKColors.Red, At(100, 100));
        Assert.Equal(SKColors.Lime, At(0, -600));
    }
}
