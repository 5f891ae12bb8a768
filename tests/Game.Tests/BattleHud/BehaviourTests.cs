/*
 * Tries out single components on an empty stage, without a battle: paths and curves, tints,
 * animation callbacks, a text queue, swipes, an exchange of blows and projectiles. Add hangs each
 * component on an object of its own under world, and Shot builds a projectile with small templates
 * for its parts. The tests then run the frame loop for set times and look at the state just before
 * and just after something is due.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;

namespace Orvane.Game.Tests.BattleHud;

public class BehaviourTests : StageTest
{
    /// <summary>
    /// A target that stands still, is valid at all times and has no health bar.
    /// </summary>
    sealed record Spot(Vector3 Place) : ITargetableEntity
    {
        public Vector3 GetTargetedPosition() => Place;
        public Component? GetHealthBar() => null;
        public int GetMaxHealth() => 1;
        public bool IsValidTarget() => true;
    }

    readonly Transform world;

    public BehaviourTests() => world = new GameObject("World").Transform;

    /// <summary>
    /// The legs are 3 and 4 long, 7 together. Half of that is 3.5: the whole first leg and 0.5 of
    /// the second, so the place is (3, 0.5) and the index 1 + 0.5 / 4 = 1.125. A t below 0 stays at
    /// the start.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 0, 0)]
    [InlineData(0.5, 3, 0.5, 1.125)]
    [InlineData(1, 3, 4, 2)]
    public void A_path_is_walked_by_its_length(float t, float x, float y, float index)
    {
        var place = new VectorPath([new(0, 0, 0), new(3, 0, 0), new(3, 4, 0)]).Evaluate(t, out float at);
        Assert.Equal((new(x, y, 0), index), (place, at));
    }

    /// <summary>
    /// Four anchors make three pieces of 10 points each, plus the last point: 31. A count of -1
    /// means up to the end, a count that is too large is cut down, one piece gives 11 points, and a
    /// start at the last anchor leaves nothing to draw.
    /// </summary>
    [Theory]
    [InlineData(0, -1, 31)]
    [InlineData(1, 3, 11)]
    [InlineData(0, 9, 31)]
    [InlineData(3, -1, 0)]
    public void A_curve_is_drawn_between_its_chosen_anchors(int start, int count, int points)
    {
        var (curve, line) = (Add<BezierCurve>(), Add<LineRenderer>());
        curve.SetAnchors(Enumerable.Range(0, 4).Select(static i => new BezierAnchor(new(i * 100, 0, 0))));
        var drawing = Add<BezierCurveRenderer>(made => (made.curve, made.lineRenderer) = (curve, line));
        // Lets it draw once with its first settings, so that the change below has to be noticed
        // afterwards.
        FrameLoop.Run(0.05);
        (drawing.startPointIndex, drawing.pointCount) = (start, count);
        FrameLoop.Run(0.05);
        Assert.Equal(points, line.Points.Count);
    }

    [Fact]
    public void What_is_used_again_or_looked_at_again_is_not_changed_twice()
    {
        var effect = Add<ParticleSystem>().GameObject;
        // Switching the object off and on again must not double the size a second time, which
        // would give 4.
        effect.AddComponent<ParticleModifier>(static made => made.startSizeMultiplier = 2);
        effect.SetActive(false);
        effect.SetActive(true);
        Assert.Equal((2, 2), (effect.Transform.LocalScale.X, effect.GetComponent<ParticleSystem>()!.SizeMultiplier));

        var sprite = Add<SpriteRenderer>();
        var tint = world.GameObject.AddComponent<SpriteTint>(static made => made.tintColor = new(0.5f, 1, 1, 1));
        world.GameObject.AddComponent<SpriteGroup>(static made => (made.isHierarchyStatic, made.alpha) = (false, 0.5f));
        // Added after the tint and the group, so that the hierarchy changes and they have to look
        // at it again. The first sprite must not be tinted twice, which would make its red 0.25.
        Add<SpriteRenderer>();
        FrameLoop.Run(0.2);
        // The alpha of the default material must stay 1: the group may fade the sprite's own
        // material, not the one that others share.
        Assert.Equal((0.5f, 0.5f, 1), (sprite.Color.r, sprite.Material!.Color.a, Material.Default.Color.a));
        tint.Enabled = false;
        Assert.Equal(Color.White, sprite.Color);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0.5, false)]
    [InlineData(0, true)]
    public void An_animation_calls_back_once_also_when_it_starts_late(float delay, bool isAsleep)
    {
        var motion = new AnimatorController();
        motion.Base.State("Idle");
        // Playing lasts half a second and then goes over to DonePlaying, the state whose arrival
        // is reported.
        motion.Base.State("Playing", new Clip(0.5f)).To(motion.Base.State("DonePlaying"), 0);
        var animator = Add<Animator>(made => made.Controller = motion);
        // In the last row the animator is still switched off when the animation is asked for, and
        // wakes just afterwards.
        animator.GameObject.SetActive(!isAsleep);
        int calls = 0;
        Add<AnimCallback>(made => made.toControl = animator).StartAnimation("Playing", "DonePlaying", null, _ => calls++, delayStart: delay);
        animator.GameObject.SetActive(true);
        // 0.4 seconds after the delay the clip of 0.5 is still running, so a call by now would be
        // too early. The further second leaves room for a wrong second call.
        FrameLoop.Run(delay + 0.4);
        Assert.Equal(0, calls);
        FrameLoop.Run(1);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void A_crowd_of_texts_is_hurried_and_loses_its_newest()
    {
        var label = GameObject.WithRect("Words").AddComponent<Label>();
        var queue = label.GameObject.AddComponent<TextQueue>();
        for (int i = 1; i <= 12; i++)
            queue.AddTextToDisplay($"{i}");
        List<string> seen = [];
        // The label is read in each frame, so a text that is hurried through is still caught.
        for (int frame = 0; frame < 180; frame++, FrameLoop.Run(FrameLoop.Step))
            seen.Add(label.Text);
        // Twelve texts at once are too many: 11, the newest one waiting, gives way to 12. The
        // empty label leaves one entry at an end of the list, which Trim takes off.
        Assert.Equal("1 2 3 4 5 6 7 8 9 10 12", string.Join(' ', seen.Distinct()).Trim());
        Assert.Equal("", label.Text);
    }

    /// <summary>
    /// 200 upwards within 0.2 seconds turns one way, and the same downwards the other. The same
    /// distance in 0.6 seconds is too slow, and a touch without movement is no swipe.
    /// </summary>
    [Theory]
    [InlineData(200, 0.2, InputManagerV1.Key.RotateACW)]
    [InlineData(-200, 0.2, InputManagerV1.Key.RotateCW)]
    [InlineData(200, 0.6, InputManagerV1.Key.None)]
    [InlineData(0, 0.2, InputManagerV1.Key.None)]
    public void Only_a_quick_swipe_turns(float rise, double seconds, InputManagerV1.Key key)
    {
        var input = Add<InputManagerV1>();
        List<InputManagerV1.Key> heard = [];
        // Notes the key in each frame, because it is expected in a single one and could be gone by
        // the time the test looks.
        Add<Listener>().Listen = () => heard.Add(input.downKey);
        RawInput.ReportTouch(1, new(300, 600), true);
        FrameLoop.Run(seconds);
        RawInput.ReportTouch(1, new(300, 600 + rise), false);
        FrameLoop.Run(0.1);
        Assert.Equal(key == InputManagerV1.Key.None ? [] : [key], heard.Where(static each => each != InputManagerV1.Key.None));
    }

    [Fact]
    public void An_exchange_of_blows_waits_for_the_one_before()
    {
        var motion = new AnimatorController();
        motion.Base.State("Idle_1", new Clip(1).Loop());
        Array.ForEach(["GetHit", "Die"], name => motion.Base.State(name, new Clip(0.5f)));
        var enemy = Add<Animator>(made => made.Controller = motion).GameObject.AddComponent<ClipPlayer>();
        var fight = Add<GameCharacterController>(made => made.enemy1 = enemy.GameObject);
        bool? wasIdle = null;
        // Notes whether the enemy was back in its idle clip when the blow was reported as over.
        fight.AddPlayerAttack(150, true, () => wasIdle = enemy.IsPlaying("Idle_1"));
        fight.AddEnemyDead();
        FrameLoop.Run(0.4);
        // GetHit lasts 0.5 seconds, so at 0.4 the blow is still going on: the callback has not
        // come and the death is waiting.
        Assert.Equal((true, null), (enemy.IsPlaying("GetHit"), wasIdle));
        FrameLoop.Run(0.4);
        Assert.Equal((true, true), (enemy.IsPlaying("Die"), wasIdle));
        FrameLoop.Run(0.5);
        Assert.True(fight.IsControllerQueueEmpty());
    }

    [Fact]
    public void Each_kind_of_projectile_hits_once_and_on_time_unless_it_is_switched_off()
    {
        EffectProjectile[] shots = [Shot<EffectProjectile>(), Shot<EffectMissile>(), Shot<EffectBeam>(), Shot<EffectProjectile>()];
        int hits = 0, ends = 0;
        foreach (var shot in shots)
        {
            shot.onHit.Add(_ => hits++);
            shot.PlayWithCallback(() => ends++);
            shot.FireProjectile(new Spot(new(300, 0, 0)), 0.5f);
        }
        // Switched off in flight and on again at 1.4 seconds, this shot must neither hit nor end
        // later, hence three of four below.
        shots[^1].GameObject.SetActive(false);
        FrameLoop.Run(1.4);
        shots[^1].GameObject.SetActive(true);
        Assert.Equal(0, hits);
        FrameLoop.Run(0.2);
        // The hits fall between 1.4 and 1.6 seconds. One of the three shots takes longer to end,
        // so its callback is awaited separately.
        Assert.Equal((3, 2), (hits, ends));
        FrameLoop.Run(2);
        Assert.Equal((3, 3), (hits, ends));
    }

    [Fact]
    public void A_missile_that_is_aimed_anew_flies_on_from_where_it_is()
    {
        var missile = Shot<EffectMissile>();
        // Bends the flight sideways, by up to 200 in the middle, so that the new aim comes while
        // the missile is off the straight line.
        missile.travelSide = Curve.Through(0, 0, 0.5f, 200, 1, 0);
        missile.Play();
        missile.FireProjectile(new Spot(new(600, 0, 0)));
        var flying = world.Children.Single(static child => child.Name.StartsWith("Flying"));
        FrameLoop.Run(0.5);
        var before = flying.Position;
        missile.UpdateTarget(new Spot(new(300, 600, 0)));
        FrameLoop.Run(FrameLoop.Step);
        // One frame after the new aim it must have moved, but by no more than 40: starting over or
        // jumping to the target would be farther.
        Assert.InRange(Vector3.Distance(before, flying.Position), 1, 40);
        FrameLoop.Run(0.6);
        Assert.InRange(Vector3.Distance(new(300, 600, 0), flying.Position), 0, 40);
    }

    /// <summary>
    /// Gives each component an object of its own with a rect, named after its type.
    /// </summary>
    T Add<T>(Action<T>? setUp = null) where T : Component, new() => GameObject.WithRect(typeof(T).Name, world).AddComponent(setUp ?? (static _ => { }));

    /// <summary>
    /// The flying part is named "Flying" so that a test can find it under world, and has its end
    /// point 100 above its origin.
    /// </summary>
    T Shot<T>() where T : EffectProjectile, new() => Add<T>(static shot =>
    {
        shot.finishAction = Effect.FinishAction.None;
        shot.idlePrefab = Templates.Build(static () => new("Idle"));
        shot.projectilePrefab = Templates.Build(static () =>
        {
            var flying = new GameObject("Flying");
            new GameObject("EndPoint", flying.Transform).Transform.LocalPosition = new(0, 100, 0);
            return flying.AddComponent<Effect>().GameObject;
        }).GetComponent<Effect>()!;
    });

    sealed class Listener : Component
    {
        public Action? Listen;

        protected override void OnUpdate() => Listen?.Invoke();
    }
}
