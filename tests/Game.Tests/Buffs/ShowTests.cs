/*
 * Plays visual and sound effects over simulated frames and checks when each one ends and where it
 * puts its objects. Two proxies stand in for the view and the factory of visual effects; a test
 * gives them answers by member name. Effects run as tasks on a component below a root object, and
 * time moves only when a test runs the frame loop. So a task must be started first, then the loop
 * run, and only then its state read.
 */
using System.Collections;
using System.Numerics;
using System.Reflection;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

namespace Orvane.Game.Tests.Buffs;

/// <summary>Effects that are played, frame by frame, in a scene that nobody draws.</summary>
[Collection(SharedState.Name)]
public sealed class ShowTests : IDisposable
{
    sealed class Runner : Component;

    sealed class Arrow : Component, IProjectile
    {
        public Action? Hit;
        public Vector2 From, To;

        public void Initialize(Vector2 from, Vector2 to, Action onHit) => (From, To, Hit) = (from, to, onHit);
        public void Initialize(Vector2 to, Action onHit) => (To, Hit) = (to, onHit);
    }

    /// <summary>Answers what a test has put into it, by the name of the member.</summary>
    public class Puppet : DispatchProxy
    {
        public readonly Dictionary<string, Func<object?[], object?>> Answers = [];

        /// <summary>
        /// A member without an answer returns null, which is also how a test makes the factory fail
        /// to create anything.
        /// </summary>
        protected override object? Invoke(MethodInfo? method, object?[]? args) => Answers.GetValueOrDefault(method!.Name)?.Invoke(args!);
    }

    readonly GameObject root = new("root");
    readonly IMatchCombatGameView view = DispatchProxy.Create<IMatchCombatGameView, Puppet>();
    readonly IVfxFactory factory = DispatchProxy.Create<IVfxFactory, Puppet>();
    readonly Runner runner;

    public ShowTests()
    {
        runner = root.AddComponent<Runner>();
        var answers = ((Puppet)(object)view).Answers;
        // Effects that start tasks through the view land on the same runner, and so in the same
        // simulated time.
        answers["StartTask"] = args => runner.StartTask((IEnumerator)args[0]!);
        answers["GetVfxFactory"] = _ => factory;
        answers["GetEffectParent"] = _ => root.Transform;
        // The depth of 7 is there to show that it does not reach the placed objects.
        answers["get_GetTilePosition"] = _ => (Func<VecInt2, Vector3>)(cell => new Vector3(cell.x * 10, cell.y * 10, 7));
        answers["GetRowPosition"] = _ => 300f;
    }

    /// <summary>
    /// Takes the runner and everything below the root out of the scene before the next test.
    /// </summary>
    public void Dispose() => root.DestroyNow();

    FrameTask Play(CombatEffect? effect) => runner.StartTask(effect!.Play(view));

    [Fact]
    public void Together_lasts_as_long_as_the_slowest_and_in_turn_as_long_as_all()
    {
        // The parallel pair needs 0.3 seconds, the sequence 0.4. The checks fall at 0.25, 0.35 and
        // 0.45, clear of both ends, so rounding to frames does not matter.
        var together = Play(Fx.Control.Parallel(Fx.Control.Wait(0.1f), Fx.Control.Wait(0.3f)));
        var inTurn = Play(Fx.Control.Sequence(Fx.Control.Wait(0.1f), Fx.Control.Wait(0.3f)));
        FrameLoop.Run(0.25);
        Assert.False(together.IsDone);
        FrameLoop.Run(0.1);
        Assert.Equal((true, false), (together.IsDone, inTurn.IsDone));
        FrameLoop.Run(0.1);
        Assert.True(inTurn.IsDone);
    }

    [Fact]
    public void A_visual_effect_is_set_up_placed_and_waited_for()
    {
        var spark = new GameObject("spark");
        var moved = new GameObject("moved", spark.Transform);
        // Only part A is addressed below. Part B points at the spark itself, so a mix-up of ids
        // would spoil the spark's position.
        foreach (string id in new[] { "A", "B" })
            spark.AddComponent<VfxViewTransform>(part => (part.id, part.targetTransform) = (id, id == "A" ? moved.Transform : spark.Transform));
        // This wait is what keeps the effect from ending at once.
        spark.AddComponent<VfxWait>().duration = 0.2f;
        ((Puppet)(object)factory).Answers["Create"] = _ => spark;

        var at = new UnitRowPositionContext(MatchCombatGame.TeamSide.TopSide, 0, 3, new Vector2(1, 2));
        var show = Play(Fx.Visual.SpawnVfx(at, "Spark", new VfxDataTransform("A", VfxDataTransform.Mode.Local, new Vector3(5, 6, 9))));
        Assert.Same(root.Transform, spark.Transform.Parent);
        // Column 3 gives 30 and the row 300; the offset (1, 2) makes it 31 and 302, with depth 0.
        Assert.Equal(new Vector3(31, 302, 0), spark.Transform.Position);
        // The depth of 9 in the data is dropped too.
        Assert.Equal(new Vector3(5, 6, 0), moved.Transform.LocalPosition);
        Assert.False(show.IsDone);
        FrameLoop.Run(0.25);
        Assert.True(show.IsDone);
    }

    [Fact]
    public void A_projectile_is_waited_for_until_it_hits()
    {
        var arrow = new GameObject("arrow", root.Transform).AddComponent<Arrow>();
        ((Puppet)(object)factory).Answers["Create"] = _ => arrow.GameObject;
        var flight = Play(Fx.Visual.Projectile(new TilePositionContext(new VecInt2(1, 2)), new LocalPositionContext(new Vector2(4, 4)), "Arrow"));
        // A whole second passes without ending the flight: only the hit callback does that.
        FrameLoop.Run(1);
        // Cell (1, 2) becomes (10, 20) through the view, while a local position is taken as it is.
        Assert.Equal((new Vector2(10, 20), new Vector2(4, 4), false), (arrow.From, arrow.To, flight.IsDone));
        arrow.Hit!();
        // The task notices the hit only when a frame runs.
        FrameLoop.Run(FrameLoop.Step);
        Assert.True(flight.IsDone);

        ((Puppet)(object)factory).Answers.Clear();
        // With no projectile to wait for, the effect is over at once instead of hanging.
        Assert.True(Play(Fx.Visual.Projectile(new LocalPositionContext(), new LocalPositionContext(), "Nothing")).IsDone);
    }

    [Fact]
    public void A_sound_waits_for_the_audio_to_be_ready()
    {
        var played = new List<object?>();
        bool isReady = false;
        ((Puppet)(object)view).Answers["TryPlaySound"] = args =>
        {
            if (isReady)
                played.Add(args[0]);
            return isReady;
        };
        Play(Fx.Audio.TriggerSfx("Gong"));
        FrameLoop.Run(0.1);
        isReady = true;
        FrameLoop.Run(0.1);
        Assert.Equal(["Gong"], played);
    }
}
