/*
 * Moves an object frame by frame and reads pixels on and beside its trail, and checks
 * Transform.TurnBetween by turning one direction onto another.
 */
using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine.Tests;

public sealed class LineTests : Scenery
{
    [Fact]
    public void ATrailLiesBehindItsObjectAndFadesWhenItRests()
    {
        var camera = AddCamera(LayerMask.All);
        var star = new GameObject("star", Canvas.Transform);
        var trail = star.AddComponent<TrailRenderer>(t => (t.Thickness, t.Duration) = (60, 0.5f));
        for (int x = 0; x <= 400; x += 40)
        {
            star.Transform.Position = new(x, 0, 0);
            FrameLoop.Run(FrameLoop.Step);
        }
        // The star stops at 400 and the trail reaches 30 to either side, so (300, 0) lies on it,
        // (440, 0) ahead of it and (300, 60) beside it.
        Assert.Equal(SKColors.White, At(300, 0));
        Assert.Equal(SKColors.Black, At(440, 0));
        Assert.Equal(SKColors.Black, At(300, 60));
        Assert.True(trail.IsVisible);
        FrameLoop.Run(1);
        Assert.Equal(SKColors.Black, At(300, 0));

        camera.Transform.Position = new(2000, 0, 0);
        Assert.False(trail.IsVisible);
    }

    /// <summary>
    /// Opposite directions, as in the second case, have a cross product of zero, which gives no
    /// axis to turn about.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 1)]
    [InlineData(1, 0, -1, 0)]
    [InlineData(0.6f, 0.8f, 1, 0)]
    public void TheShortestTurnLeadsOneDirectionOntoTheOther(float x, float y, float toX, float toY)
    {
        var turned = Vector3.Transform(new(x, y, 0), Transform.TurnBetween(new(x, y, 0), new(toX, toY, 0)));
        Assert.True(Vector3.Distance(new(toX, toY, 0), turned) < 1e-4f, turned.ToString());
    }
}
