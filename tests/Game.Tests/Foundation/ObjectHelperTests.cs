/*
 * Tests the helpers that act on scene objects: timed destruction, following, copying of
 * components, material changes, effects and their pool. Objects are made below one root, and
 * FrameLoop moves game time forward in chosen amounts, so that each assertion falls just before or
 * just after an expected moment. Dispose destroys the root and sets the static time scale back to
 * 1, which matters if a test fails while time stands still.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Util;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public sealed class ObjectHelperTests : IDisposable
{
    readonly GameObject root = new("Root");

    public void Dispose()
    {
        Time.Scale = 1;
        root.DestroyNow();
    }

    GameObject Child(string name) => new(name, root.Transform);

    [Fact]
    public void Objects_go_in_time_or_together()
    {
        GameObject timed = Child("timed"), now = Child("now"), tied = Child("tied"), owner = Child("owner"), late = Child("late");
        CommonUtil.DestroyObjectWithDelay(timed, 2);
        CommonUtil.DestroyObjectWithDelay(now, 0);
        CommonUtil.DestroyObjectWithTarget(tied, owner);
        late.AddComponent<DestroyWithTarget>(tie => (tie.target, tie.delay) = (owner, 0.5f));
        // At 1.9 seconds the delay of 2 is not over, while a delay of 0 has already destroyed its
        // object. The owner goes now, so late, with its 0.5 seconds, is still there at 2.1 and
        // gone at 2.6.
        FrameLoop.Run(1.9);
        Assert.Equal((false, true, false), (timed.IsDestroyed, now.IsDestroyed, tied.IsDestroyed));
        owner.Destroy();
        FrameLoop.Run(0.2);
        Assert.Equal((true, true, false), (timed.IsDestroyed, tied.IsDestroyed, late.IsDestroyed));
        FrameLoop.Run(0.5);
        Assert.True(late.IsDestroyed);
    }

    [Fact]
    public void A_follower_keeps_its_distance_and_its_size()
    {
        GameObject target = Child("target"), follower = Child("follower");
        follower.Transform.Position = new(2, 0, 0);
        follower.Transform.LocalScale = new(2);
        follower.AddComponent<FollowObject>().followScale = true;
        // The offset is taken at this moment: the follower is at (2, 0, 0) and the target at the
        // origin. When the target moves to (10, 5, 0), the follower arrives at (12, 5, 0), and its
        // scale of 2 times 3 gives 6.
        CommonUtil.SetFollowObject(follower, target.Transform, maintainOffset: true);
        target.Transform.Position = new(10, 5, 0);
        target.Transform.LocalScale = new(3);
        FrameLoop.Run(FrameLoop.Step);
        Assert.Equal((new(12, 5, 0), new Vector3(6), false), (follower.Transform.Position, follower.Transform.LocalScale, target.Transform.HasChanged));

        // With easing, the way back takes half a second: after 0.25 the follower is somewhere
        // between 12 and 2, after 0.55 exactly at its goal.
        follower.GetComponent<FollowObject>()!.easeTime = 0.5f;
        target.Transform.Position = default;
        FrameLoop.Run(0.25);
        Assert.InRange(follower.Transform.Position.X, 2.1f, 11.9f);
        FrameLoop.Run(0.3);
        Assert.Equal(new(2, 0, 0), follower.Transform.Position);
        Assert.True(CommonUtil.RemoveFollow(follower));
        target.Transform.Position = new(10, 5, 0);
        // This is longer than the ease time, so a follower that was still tied would have moved
        // visibly.
        FrameLoop.Run(0.6);
        Assert.Equal(new(2, 0, 0), follower.Transform.Position);
    }

    /// <summary>
    /// The smallest motion that can be made; the test looks only at isActive, so playing does
    /// nothing.
    /// </summary>
    sealed class Motion : TweenAnimation
    {
        protected override void OnPlay() { }
    }

    [Fact]
    public void Motions_that_an_event_starts_can_be_switched_off()
    {
        var (first, second) = (Child("a").AddComponent<Motion>(), Child("b").AddComponent<Motion>());
        second.isActive = false;
        int others = 0;
        var opened = new Signal();
        opened.Add(first.Play);
        opened.Add(() => others++);
        opened.Add(second.Play);
        // Only motions that were still active are counted: second is already off, so the result is
        // 1. The plain lambda belongs to no motion and goes on being called.
        Assert.Equal((1, false, false), (opened.DisableDOTweenCallbacks(), first.isActive, second.isActive));
        opened.Raise();
        Assert.Equal(1, others);
    }

    [Fact]
    public void Paths_turns_and_copies()
    {
        var child = Child("Panel");
        Assert.Equal(("Root -> Panel", "Root/Panel"), (CommonUtil.GetHierarchyString(child), child.GetFullPath()));
        CommonUtil.MatchRotation(child.Transform, Vector3.UnitX, Vector3.UnitY);
        // Turning the X axis onto the Y axis is a quarter turn.
        Assert.Equal(90, child.Transform.LocalAngle, 3);
        var source = Child("source").AddComponent<FollowObject>();
        (source.easeTime, source.target) = (3, root.Transform);
        var copy = Child("copy").AddComponent<FollowObject>().CopyValues(source)!;
        // The fields are copied, but the name belongs to the object that carries the copy and
        // stays.
        Assert.Equal((3, root.Transform, "copy"), (copy.easeTime, copy.target, copy.Name));
        // Source and destination are of different classes here, and the answer is null.
        Assert.Null(child.AddComponent<DestroyObject>().CopyValues<Component>(source));
    }

    [Fact]
    public void One_value_reaches_the_materials_of_one_object_only()
    {
        var shared = new Material("Sprites/AlphaMask");
        shared.SetFloat("Blend", 1);
        var (mine, other) = (Child("mine").AddComponent<SpriteRenderer>(), Child("other").AddComponent<SpriteRenderer>());
        mine.Material = other.Material = shared;
        var modifier = root.AddComponent<MaterialModifier>(m => (m.renderers, m.m_property) = ([mine], "Blend"));
        // Both renderers were given the same material, so the change must not reach the shared
        // one: other still reads 1.
        modifier.floatValue = 0.25f;
        Assert.Equal((0.25f, 1), (mine.Material.GetFloat("Blend"), other.Material.GetFloat("Blend")));

        var target = shared.Copy();
        modifier.ApplyTo(shared, target, 0.5f);
        // The third argument blends between the source value and the modifier's: 1 + (0.25 - 1) *
        // 0.5 = 0.625.
        Assert.Equal(0.625f, target.GetFloat("Blend"));
        modifier.SetColor("Tint", Color.White);
        modifier.floatValue = 0.25f;
        // Setting a float after a colour switches the type back, but the property name stays the
        // one used last, "Tint".
        Assert.Equal((MaterialModifier.PropertyType.Float, "Tint"), (modifier.type, modifier.GetPropertyName()));
    }

    [Fact]
    public void An_effect_plays_blocks_and_tells_when_it_has_finished()
    {
        var manager = root.AddComponent<EffectManager>();
        var effect = Child("effect").AddComponent<Effect>(e => (e.minLifeTime, e.minBlockTime) = (0.5f, 1));
        var heard = new List<string>();
        effect.onFinish.Add(_ => heard.Add("finish"));
        effect.PlayWithCallback(() => heard.Add("done"));
        // The effect is already playing, so this second call is dropped along with its callback.
        effect.PlayWithCallback(() => heard.Add("never"));
        // While the scale is 0 these two seconds do not count. Of scaled time, 0.9 is past the
        // minimum life of 0.5 but not the blocking time of 1, so nothing has finished; at 1.1 both
        // callbacks have run, the caller's first.
        Time.Scale = 0;
        FrameLoop.Run(2);
        Time.Scale = 1;
        FrameLoop.Run(0.9);
        Assert.Equal((0, true), (heard.Count, EffectManager.HasBlockingEffectInPlay()));
        FrameLoop.Run(0.2);
        Assert.Equal(["done", "finish"], heard);
        Assert.Equal((true, false), (effect.IsDestroyed, EffectManager.HasBlockingEffectInPlay()));

        var stuck = Child("stuck").AddComponent<Effect>();
        stuck.BlockUntilFinish();
        // No times are set for this effect, so a general limit ends the blocking, somewhere
        // between 9.9 and 10.1 seconds.
        FrameLoop.Run(9.9);
        Assert.True(stuck.IsBlocking());
        FrameLoop.Run(0.2);
        Assert.False(stuck.IsBlocking());
        manager.DestroyNow();
    }

    [Fact]
    public void An_effect_comes_back_to_its_pool_when_it_has_finished_or_the_game_goes_elsewhere()
    {
        var template = Templates.Build(static () =>
        {
            var thing = new GameObject("spark");
            // FinishAction.None leaves the finished effect alive, so that the pool can take it
            // back. The release time of 60 seconds below is far beyond this test, so it cannot be
            // the cause of a return.
            thing.AddComponent<Effect>(e => (e.finishAction, e.playOnEnable, e.minLifeTime) = (Effect.FinishAction.None, true, 0.3f));
            thing.AddComponent<GameObjectPoolChild>(c => (c.autoReleaseTime, c.releaseOnGameStateChange) = (60, true));
            return thing;
        });
        var pool = root.AddComponent<EffectObjectPool>(p => (p.initCount, p.prefab) = (2, new() { prefab = template }));
        FrameLoop.Run(0.1);
        Assert.Equal((0, 2), (pool.inUseCount, pool.availableCount));
        pool.Get();
        // The life of 0.3 seconds is not over at 0.2, but it is at 0.4, when the pool has both
        // objects again.
        FrameLoop.Run(0.2);
        Assert.Equal(1, pool.inUseCount);
        FrameLoop.Run(0.2);
        Assert.Equal((0, 2), (pool.inUseCount, pool.availableCount));

        var states = root.AddComponent<MetaManager>().gameStateManager;
        // Finishing no longer brings anything back. Two objects are taken, autoRelease is switched
        // on for one, and the change of state must return exactly one.
        pool.releaseOnFinish = false;
        pool.Get<GameObjectPoolChild>()!.autoRelease = true;
        pool.Get();
        states.AssumeGameState(GameState.Main);
        Assert.Equal(1, pool.inUseCount);
        // The template was made without root as its parent, so it is destroyed here by hand.
        template.DestroyNow();
    }
}
