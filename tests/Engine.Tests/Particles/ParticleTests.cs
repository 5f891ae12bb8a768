/*
 * Runs a particle effect in simulated time and counts what lives. Each test hands its settings
 * over as the component is added to the holder, then advances frames and reads Particles.
 */
using System.Numerics;

namespace Orvane.Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    readonly GameObject holder = GameObject.WithRect("effect");

    public void Dispose() => holder.DestroyNow();

    ParticleSystem Effect(ParticleSettings settings) => holder.AddComponent<ParticleSystem>(p => p.Settings = settings);

    [Fact]
    public void Particles_come_by_burst_and_rate_fall_and_go()
    {
        var effect = Effect(new()
        {
            Duration = 0.5f, Rate = 60, Bursts = [(0, 10)], Life = 1, Speed = 0, Gravity = new(0, -100), MaxCount = 30,
        });
        FrameLoop.Run(FrameLoop.Step);
        // The burst gives 10 and one step at a rate of 60 gives 1.
        Assert.Equal(11, effect.Particles.Length);
        FrameLoop.Run(0.6);
        // 10 + 0.5 * 60 would be 40, but MaxCount stops at 30.
        Assert.Equal(30, effect.Particles.Length);
        Assert.True(effect.Particles[0].Position.Y < -10);
        FrameLoop.Run(1.2);
        // Emission ended at 0.5 and a life lasts 1, so by 1.8 seconds none is left.
        Assert.False(effect.IsAlive);

        effect.Play();
        FrameLoop.Run(FrameLoop.Step);
        Assert.True(effect.IsAlive);
        effect.IsSleeping = true;
        Assert.Equal(0, effect.Particles.Length);
    }

    [Fact]
    public void Those_of_the_world_stay_behind_when_the_effect_moves()
    {
        var effect = Effect(new() { Bursts = [(0, 1)], Speed = 0, Life = 9, StaysInWorld = true });
        FrameLoop.Run(FrameLoop.Step);
        holder.Transform.Position = new(500, 0, 0);
        FrameLoop.Run(FrameLoop.Step);
        // Without speed of its own, the particle stays where it was born.
        Assert.Equal(Vector2.Zero, effect.Particles[0].Position);
    }
}
