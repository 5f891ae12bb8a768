/*
 * Builds in code the objects that fly in a battle, one template method for each bundle and name.
 * Each puts pictures under a child called "Body", hangs a flying component on it through SightKit
 * and sets how that moves. ProjectileFlyover then moves the object and, where there is an
 * animator, writes its progress to "DistancePercent" each frame, which scrubs the clips made here.
 * The clips find their targets by path, so the names given to the children, the paths in the clips
 * and the parameter names must stay in step.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.View.Effects;
using static Orvane.Zarkona.View.SightKit;

namespace Orvane.Zarkona.View;

/// <summary>All that flies in a battle: matched tiles, the mana that comes back from them, and the bolts of skills.</summary>
static class ProjectileTemplates
{
    const float Tile = 176;

    /// <summary>Mana is aimed at a hero, and lands so much lower, in its bar.</summary>
    const float ManaBar = 30 - UnitViewTemplate.Below;

    /// <summary>
    /// Built once and shared by the animators of the tiles and drops.
    /// </summary>
    static readonly AnimatorController tileMotion = TileMotion(), dropMotion = DropMotion();

    [Template("matchboard/tiles/prefabs", "BasicTile_Projectile")]
    static GameObject MatchedTile(string name)
    {
        var sight = new SightKit(name, 0.4f);
        var body = sight.Spot("Body");
        // Starts out transparent, and the Flight clip brings it in. That clip also stretches it
        // about the pivot set below, near its upper end, and turns it over with a negative scale
        // on the way down.
        var trail = sight.Dress.Picture(Build.Picture(body, Look.Tile("TileTrail_R"), 150, 400).Named("Trail").Tinted(Color.White.WithAlpha(0)), "TileTrail");
        (trail.Rect.Pivot, trail.Material) = (new(0.5f, 0.9f), Material.Additive);
        var face = sight.Dress.Picture(Build.Picture(body, Look.Tile("BasicTile_R"), Tile).Named("Face"), "BasicTile");
        // A child of the face, so it narrows and stretches with it; the flash clip reaches it as
        // "Body/Face/Flash".
        sight.Dress.Picture(Build.Picture(face, Look.Tile("TileHighlight_R"), Tile).Named("Flash"), "TileHighlight");
        // The tile moves by speed, which is the default mode. A constant curve of 1 adds the whole
        // first speed in every frame of the run-up: 380, then 760, then 1140. It does not turn
        // with its direction, since the clips show up and down.
        var tile = sight.Flying<ProjectileTile>(body,
            sight.InElement(Pop("Flare", 340, 0.2f), pale: 0.6f),
            sight.InElement(Sparks(7, 1000, 76), pale: 0.35f));
        (tile.uiByElement, tile.followRotation, tile.startSpeed, tile.easeCurve) = (sight.Dress, false, 380, Curve.Constant(1));
        tile.anim = sight.Root.AddComponent<Animator>(static animator => animator.Controller = tileMotion);
        return sight.Root;
    }

    [Template(ManaBundle, "Projectile_ManaCharge")]
    static GameObject Mana(string name)
    {
        var sight = new SightKit(name, 0.3f);
        var body = sight.Spot("Body");
        Build.Picture(body, Look.Effect("Glow"), 170).Tinted(ManaBlue);
        Build.Picture(body, Look.Effect("Drop"), 76).Tinted(Color.Hex(0xD8FAFF));
        // The flare sits at ManaBar because the drop ends there: the object itself flies to the
        // hero, while DropMotion lowers its body by that much.
        var drop = sight.Flying<ProjectileFlyover>(body, sight.Add(Pop("Flare", 260, 0.25f, Color.Hex(0xB0F4FF)), y: ManaBar));
        // The two curves differ, so the way is bent: at half time the drop has gone 0.875 of the
        // way sideways but only 0.5 of it upwards.
        drop.anim = sight.Root.AddComponent<Animator>(static animator => animator.Controller = dropMotion);
        (drop.moveMode, drop.moveTime, drop.followRotation) = (ProjectileFlyover.MoveMode.Time, 0.36f, false);
        (drop.offsetCurveX, drop.offsetCurveY) = (Curve.Eased(Ease.OutCubic), Curve.Eased(Ease.InOutSine));
        return sight.Root;
    }

    /// <summary>
    /// Has no colour of its own, so Thrown tints tail and glow through the dress instead of fixing
    /// them.
    /// </summary>
    [Template(Bundle, "Projectile_Skill")]
    static GameObject Bolt(string name) => Thrown(name, null, sight => sight.InElement(Wake("Spark", 80), pale: 0.4f));

    [Template(Bundle, "Projectile_Fire")]
    static GameObject Fireball(string name) =>
        Thrown(name, (Ember, "Flame"), sight => sight.Add(Wake("Flame", 130) with { Color = Flames, Angle = (-25, 25), Gravity = new(0, 900) }));

    [Template(Bundle, "Projectile_Frost")]
    static GameObject Snowball(string name) =>
        Thrown(name, (Ice, "Snowflake"), sight => sight.Add(Wake("Snowflake", 84) with { Color = Snow, Spin = (-300, 300) }));

    /// <param name="own">Its colour and its heart, when they are not the thrower's.</param>
    static GameObject Thrown(string name, (Color Color, string Heart)? own, Action<SightKit> addWake)
    {
        var sight = new SightKit(name, 0.4f);
        // The wake has to be added before it is looked up in the next line. Each callback must add
        // a particle system, as the result is taken for granted.
        addWake(sight);
        var wake = sight.Root.GetComponentInChildren<ParticleSystem>(includeInactive: true)!;
        var body = sight.Spot("Body");
        var tail = Build.Picture(body, Look.Effect("Streak"), 150, 560).Place(0, -200);
        var glow = Build.Picture(body, Look.Effect("Glow"), 340);
        // The pattern does not match null, so a bolt without its own colours goes to the else
        // branch.
        if (own is var (color, heart))
        {
            tail.Color = glow.Color = color;
            Build.Picture(body, Look.Effect(heart), 190).Scaled(1, 180).Tinted(Color.Lerp(color, Color.White, 0.8f));
        }
        else
        {
            sight.Dress.Tint(tail, pale: 0.2f);
            sight.Dress.Tint(glow);
            Build.Picture(body, Look.Effect("Flare"), 300);
        }
        var bolt = sight.Flying<ProjectileFlyover>(body);
        // The wake loops, so it would go on giving off particles after the hit if nothing stopped
        // it.
        bolt.onHit.Add(wake.Stop);
        (bolt.moveMode, bolt.moveTime) = (ProjectileFlyover.MoveMode.Time, 0.3f);
        // The same curve for both directions keeps the way straight. It starts slowly: after half
        // of the 0.3 seconds the bolt has done about 0.29 of the way.
        bolt.offsetCurveX = bolt.offsetCurveY = Curve.Eased(Ease.InSine);
        sight.Root.AddComponent<VfxViewProjectileFlyover>().projectile = bolt;
        return sight.Root;
    }

    /// <summary>
    /// The particles stay where they were born and so form a trail behind the bolt. The smallest
    /// are 0.6 of the given size: 80 gives 48 to 80.
    /// </summary>
    static ParticleSettings Wake(string sprite, float size) => new()
    {
        Sprite = Look.Effect(sprite), IsLooping = true, Rate = 70, MaxCount = 24, Life = (0.2f, 0.35f), Speed = (40, 200), Size = (size * 0.6f, size),
        Area = new(70), SizeOverLife = Shrink, StaysInWorld = true,
    };

    /// <summary>
    /// The clip is 1 long and its time is the progress, so 0.5 shows the body lowered by half of
    /// ManaBar. In the drop's timed mode that progress is a share of time, not of distance.
    /// </summary>
    static AnimatorController DropMotion()
    {
        var controller = new AnimatorController().Float("DistancePercent");
        controller.Base.State("Flying", new Clip(1).Move("Body", AnimatedProperty.Y, Curve.Linear(0, ManaBar))).TimeBy("DistancePercent");
        return controller;
    }

    static AnimatorController TileMotion()
    {
        var controller = new AnimatorController().Float("MoveDirection").Float("DistancePercent").Trigger("StartMove");
        // A layer of its own, so that the flash runs on the clock while the flight follows the
        // distance.
        var flash = controller.Layer("Flash");
        flash.State("Appear", new Clip(0.25f)
            .Move("Body/Face/Flash", AnimatedProperty.Alpha, Curve.Steps(0, 1, 0.08f, 1, 0.25f, 0))
            .Scale("Body", Curve.Through(0, 1, 0.06f, 1.18f, 0.25f, 0.95f)));
        var waiting = controller.Base.State("Waiting");
        // ProjectileTile.Initialize sets MoveDirection to 0 or 1 before it fires StartMove, so the
        // blend shows one of the two flights in full: 0 the one with the trail turned over, 1 the
        // upright one.
        waiting.To(controller.Base.State("Flying", Flight(-1)).BlendTo(Flight(1), "MoveDirection").TimeBy("DistancePercent"), 0).When("StartMove");
        return controller;

        // The trail grows from a fifth of its length to all of it by half way, then keeps it; the
        // sign of way decides which end is up.
        static Clip Flight(float way) => new Clip(1)
            .Move("Body/Trail", AnimatedProperty.ScaleY, Curve.Through(0, 0.2f * way, 0.5f, way, 1, way))
            .Move("Body/Trail", AnimatedProperty.Alpha, Curve.Linear(0, 1, 0.15f))
            .Move("Body/Face", AnimatedProperty.ScaleX, Curve.Linear(1, 0.72f))
            .Move("Body/Face", AnimatedProperty.ScaleY, Curve.Linear(1, 1.1f));
    }
}
