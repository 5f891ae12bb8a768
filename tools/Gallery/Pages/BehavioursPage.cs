/*
 * Sets small components to work in four sections and starts the ones that run out again on a
 * timer. Show makes the sections and gives each to a method of its own. ShowProjectiles combines
 * Flying, which builds the thing that flies, with Shoot, which fires it from one gem to another.
 * Repeat is the common clock: it runs an action, then books the next round on the same owner. The
 * particles and the steady movers are set up once and need no clock.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>The small components that a template can be given: movers, modifiers, and the three kinds of projectile.</summary>
static class BehavioursPage
{
    /// <summary>
    /// Stands in for a combatant so that a projectile has something to aim at; the position is read
    /// from the transform at each call, so a goal that moves is followed by whoever asks again.
    /// </summary>
    sealed class Target(Transform place) : ITargetableEntity
    {
        public Vector3 GetTargetedPosition() => place.Position;
        public Component? GetHealthBar() => null;
        public int GetMaxHealth() => 1;
        public bool IsValidTarget() => true;
    }

    [Scene("gallery/behaviours"), Exhibit("Small behaviours", "Things that spin, glow, queue and fly", "Gems", Tone.Blue)]
    static void Show()
    {
        var page = new Page("Small behaviours");
        ShowProjectiles(page.Section("Shot, missile and beam", 520, Tone.Blue));
        ShowMovers(page.Section("Spinning, circling, following, pausing", 420));
        ShowParticles(page.Section("One effect in five elements", 360));
        ShowLooks(page.Section("Glow, a late guest, a queue of words", 280, Tone.Purple));
    }

    static void ShowProjectiles(RectTransform room)
    {
        // The numbers are pairs of time and value: the path swings out to -190 halfway and is back
        // at 0 on arrival.
        var swing = Curve.Through(0, 0, 0.5f, -190, 1, 0);
        Shoot<EffectProjectile>(room, 170, Flying("Spark", 150, 0, speed: 1000), static _ => { });
        Shoot<EffectMissile>(room, 0, Flying("Spark", 150, 0), missile => missile.travelSide = swing);
        Shoot<EffectBeam>(room, -170, Flying("Beam", 140, 400), static _ => { });
    }

    static Effect Flying(string picture, float width, float length, float speed = 0) => Templates.Build(() =>
    {
        var root = GameObject.WithRect(picture);
        // With a length of 400 the picture is 400 by 140 and centred at 200, halfway to the
        // EndPoint at 400. With a length of 0 it is a square on the root, and EndPoint falls on
        // the root too.
        var light = Build.Picture(root.Transform, Look.Effect(picture), length > 0 ? length : width, width).Place(0, length / 2).Scaled(1, 90);
        (light.Material, light.Color) = (Material.Additive, Look.Gold);
        Build.Group(root.Transform, "EndPoint").Place(0, length);
        root.AddComponent<AutoMove>().translateSpeed = new(speed, 0, 0);
        root.AddComponent<Effect>(effect =>
            (effect.enableOnAwake, effect.finishAction, effect.minLifeTime) = (false, Effect.FinishAction.Deactivate, length > 0 ? 0.5f : 1.05f));
        return root;
    }).GetComponent<Effect>()!;

    /// <summary>
    /// Fires one kind of projectile from a red gem to a green one, every 2.6 seconds. The shared
    /// fields are set first and setUp runs after them, so a caller can add to them or replace them.
    /// </summary>
    static void Shoot<T>(RectTransform room, float y, Effect flying, Action<T> setUp) where T : EffectProjectile, new()
    {
        var (source, goal) = (Build.Gem(room, TileElement.Red, 110).Place(-500, y), Build.Gem(room, TileElement.Green, 110).Place(500, y));
        var idle = Templates.Build(static () => Build.Picture(GameObject.WithRect("Idle").Transform, Look.Effect("Spark"), 90).Transform.Parent!.GameObject);
        var shot = Build.Group(room, typeof(T).Name).GameObject.AddComponent<T>(made =>
        {
            (made.idlePrefab, made.projectilePrefab, made.finishAction) = (idle, flying, Effect.FinishAction.None);
            setUp(made);
        });
        // Added once, outside the repeated action; inside it, each shot would add another listener
        // and the gem would be punched several times for one hit.
        shot.onHit.Add(_ => Tween.Punch(goal.Transform, 0.3f, 0.3));
        Repeat(room, 2.6, () =>
        {
            // Both ends are read in world space at the moment of the shot, after the list has been
            // laid out.
            shot.sourcePosition = source.Transform.Position;
            shot.Play();
            shot.FireProjectile(new Target(goal.Transform), 0.3f);
        });
    }

    static void ShowMovers(RectTransform room)
    {
        Build.Picture(room, Look.Thing("Gold"), 170).Place(-540, 0).GameObject.AddComponent<AutoRotate>(static spin =>
            (spin.randomize, spin.minSpeed, spin.maxSpeed) = (true, new(0, 0, -400), new(0, 0, 400)));

        // The gem runs 300 forward while it turns 115 degrees, about 2 radians, which makes a
        // circle with a radius of about 150. Starting at -150 therefore puts the centre near the
        // middle of the section.
        var leader = Build.Gem(Build.Group(room).Place(-80, -150), TileElement.Blue, 80);
        leader.GameObject.AddComponent<AutoMove>(static circle => (circle.translateSpeed, circle.rotateSpeed) = (new(300, 0, 0), new(0, 0, 115)));
        var arrow = Build.Picture(room, Look.Piece("Arrow_Right"), 90).GameObject;
        arrow.AddComponent<FollowObject>(follow => (follow.target, follow.offsetTranslation) = (leader.Transform, new(150, 0, 0)));
        arrow.AddComponent<OrientToPath>();

        var coin = Build.Picture(room, Look.Thing("Trophy"), 130).Place(500, -140);
        // Kinematic at first, so that the coin does not fall before the first throw.
        var (body, hold) = (coin.GameObject.AddComponent<Body>(static made => made.IsKinematic = true), coin.GameObject.AddComponent<Rigidbody2DPause>());
        Repeat(room, 2, () =>
        {
            // Lifts the hold left by the round before, ahead of the new place and speed. The coin
            // then flies for 0.48 seconds, hangs until 1.2, flies until 1.68 and is held until the
            // next round at 2. At 375 degrees a second, the 0.96 seconds of flight make one full
            // turn.
            hold.Resume();
            coin.Place(500, -140);
            (body.Velocity, body.AngularVelocity, body.IsKinematic) = (new(0, 1200), 375, false);
            room.Delay(0.48, hold.Pause);
            room.Delay(1.2, hold.Resume);
            room.Delay(1.68, hold.Pause);
        });
    }

    static void ShowParticles(RectTransform room)
    {
        int count = 0;
        foreach (var element in TileElement.All.ToList())
        {
            var smoke = Build.Particles(room, Festive.Smoke(Color.White)).Place(Placing.Spread(count, 5, 260), -130).GameObject;
            // The count is raised here, after the line above has used it for the place, so the
            // sizes run 0.6, 0.7 and on to 1.0 for the fifth.
            float size = 0.6f + 0.1f * count++;
            smoke.AddComponent<ParticleModifierByElement>(dye =>
            {
                (dye.tintColorByElement, dye.startSizeMultiplier) = (true, size);
                var colors = dye.elementColors;
                // Each of the five entries gets the same colour, so the tint is right whichever
                // entry the modifier looks up.
                colors.red = colors.green = colors.blue = colors.yellow = colors.purple = Elements.ColorOf(element);
            }).SetElement(element);
        }
    }

    static void ShowLooks(RectTransform room)
    {
        var gem = Build.Picture(room, Look.Thing("Gems"), 200).Place(-520, 0);
        var glow = gem.GameObject.AddComponent<GlowModifier>(static made => made.everyFrame = true);
        // The fade takes 1 second of the 1.2, which leaves a short rest before the next glow.
        Repeat(room, 1.2, () => Tween.Value(gem, 1, 0, 1, strength => glow.glowTextureStrength = strength));

        var guest = Build.Picture(room, Look.Thing("Gift"), 200).Place(-220, 0).Arriving();
        // The timer sits on the room, so it does not depend on the gift being active.
        room.GameObject.AddComponent<DelayedActivate>(late => (late.toTurnOn, late.delayAmt) = (guest.GameObject, 1));

        var words = Build.Title(room, "", Letters.Title).Place(320, 0).GameObject.AddComponent<TextQueue>();
        // Four words every 2.4 seconds leave 0.6 for each; if words were shown more slowly, the
        // queue would keep growing.
        Repeat(room, 2.4, () => Array.ForEach(["One", "goose", "after", "another"], words.AddTextToDisplay));
    }

    /// <summary>From when the page has come to rest.</summary>
    internal static void Repeat(Component owner, double seconds, Action action, double wait = 0.6) => owner.Delay(wait, () =>
    {
        action();
        // Passes the interval on as the wait, so only the first round uses the short one: with 2.6
        // the action runs at 0.6, 3.2 and 5.8 seconds. If the action throws, this line is not
        // reached and the repetition ends.
        Repeat(owner, seconds, action, seconds);
    });
}
