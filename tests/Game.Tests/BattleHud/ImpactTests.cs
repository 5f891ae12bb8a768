/*
 * Checks the camera shake and the hit stop by stepping FrameLoop by hand and reading what they
 * leave in shared state: the main camera's local position and Time.Scale. Both tests also require
 * that state to be back at rest at the end.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.Game.Tests.BattleHud;

public sealed class ImpactTests : StageTest
{
    [Fact]
    public void A_stronger_shake_goes_further_and_the_camera_always_comes_back()
    {
        // The first call ends with the camera at exactly zero, so the second, on the same shake
        // instance, starts from rest.
        Assert.InRange(Reach(0.2f), 0.1f, Reach(2) / 3);

        static float Reach(float strength)
        {
            float most = 0;
            CameraShake.instance!.PlayShakeByStrength(strength);
            for (int frame = 0; frame < 60; frame++)
            {
                FrameLoop.Run(FrameLoop.Step);
                most = Math.Max(most, Camera.Main!.Transform.LocalPosition.Length());
            }
            Assert.Equal(Vector3.Zero, Camera.Main!.Transform.LocalPosition);
            return most;
        }
    }

    [Fact]
    public void A_hit_stop_lets_single_frames_through_ever_sooner_and_ends_at_full_speed()
    {
        var stop = new GameObject("Stop").AddComponent<FrameBreak>();
        var fastFrames = new List<double>();
        stop.onTimeScaleChanged.Add(scale => fastFrames.AddRange(scale == 2 ? [Time.Real] : []));
        double start = Time.Now;
        stop.Play();
        FrameLoop.Run(1.6);
        // A fast frame moves the game on by two steps, so the fast frames alone must account for
        // the time passed, within 0.05.
        Assert.Equal(fastFrames.Count * 2 * FrameLoop.Step, Time.Now - start, 0.05);
        Assert.True(fastFrames[^1] - fastFrames[^2] < (fastFrames[1] - fastFrames[0]) / 2);
        FrameLoop.Run(0.5);
        Assert.Equal(1, Time.Scale);

        // Destroyed in the middle of a stop, it must still give the speed back.
        stop.Play();
        stop.GameObject.DestroyNow();
        Assert.Equal(1, Time.Scale);
    }
}
