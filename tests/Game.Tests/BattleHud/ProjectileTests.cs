/*
 * Flies a bolt and a beam frame by frame and checks when they are done and where they end. The
 * bolt's cases carry the frames expected: 0.5 seconds by time make 30, and no distance makes none.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.View.Effects;

namespace Orvane.Game.Tests.BattleHud;

public sealed class ProjectileTests : StageTest
{
    [Theory]
    [InlineData(ProjectileFlyover.MoveMode.Time, 600, 30), InlineData(ProjectileFlyover.MoveMode.Speed, 600, 15)]
    [InlineData(ProjectileFlyover.MoveMode.Speed, 0, 0)]
    public void A_flight_hits_once_when_it_is_due_and_ends_on_its_target(ProjectileFlyover.MoveMode mode, float distance, int frames)
    {
        var bolt = GameObject.WithRect("Bolt").AddComponent<ProjectileFlyover>();
        (bolt.moveMode, bolt.moveTime, bolt.startSpeed, bolt.easeCurve) = (mode, 0.5f, 310, Curve.Constant(1));
        int hits = 0, flown = 0;
        bolt.Initialize(new(10, 20), new(10 - distance, 20), () => hits++);
        for (; !bolt.IsDone; flown++)
            FrameLoop.Run(FrameLoop.Step);
        // Runs on past the end, so that a second hit would still be counted.
        FrameLoop.Run(0.1);
        Assert.InRange(flown, frames, frames + 1);
        Assert.Equal((1, new Vector3(10 - distance, 20, 0)), (hits, bolt.Transform.Position));
    }

    [Fact]
    public void A_beam_reaches_from_its_start_to_its_target_and_hits_after_its_time()
    {
        var beam = GameObject.WithRect("Beam").AddComponent<ProjectileBeam>();
        var picture = beam.containerTransform = GameObject.WithRect("Picture", beam.Transform).Rect;
        beam.Initialize(new(100, 100), new(400, -300), null);
        // The point at the picture's full height must lie on the target, 300 across and 400 down
        // from the start, so the picture has to be turned and to reach 500 far.
        Assert.True(Vector3.Distance(new(400, -300, 0), picture.ToWorld(new(0, picture.Size.Y, 0))) < 0.1f);
        FrameLoop.Run(0.9);
        Assert.False(beam.IsDone);
        FrameLoop.Run(0.15);
        Assert.True(beam.IsDone);
    }
}
