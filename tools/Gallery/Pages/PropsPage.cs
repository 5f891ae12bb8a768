/*
 * Stages effects and helper components that need a partner to show what they do: a bar, a curve, a
 * target, a sprite. Show gives each method below a section of its own, and most of these set up
 * their objects once, then run a timed loop that plays the same short scene again. The length of
 * each loop leaves room for its tweens and delays to end, so change them together. Pair and Thing
 * make sprites that lie in the world, while the rest is built from the kit's canvas pieces.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Util;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;
using Orvane.Zarkona.View.Effects;
using static Orvane.Zarkona.Gallery.BehavioursPage;

namespace Orvane.Zarkona.Gallery;

/// <summary>Effects and modifiers that no battle asks for yet. Some lie in the world, on no canvas, so the page is short enough not to scroll.</summary>
static class PropsPage
{
    const float BarWidth = 1100;

    [Scene("gallery/props"), Exhibit("Stage props", "Lit bars, drawn curves, dyed sprites", "Gift", Tone.Green)]
    static void Show()
    {
        var page = new Page("Stage props");
        ShowBar(page.Section("A healing and a shield on a bar", 170, Tone.Green));
        ShowLines(page.Section("A piece of a curve, a beam, an outline", 300));
        ShowSprites(page.Section("Dyed, faded, sorted, and back when out of sight", 260, Tone.Blue));
        ShowImages(page.Section("Another material, another pivot, a tap for smoke", 300));
        ShowLives(page.Section("A gift is spawned, and its bell outlives it", 220, Tone.Purple));
    }

    /// <summary>
    /// Segment 0 of the bar is health and segment 1 the shield. Each round sets both back at once,
    /// heals from 25 to 65, and adds a shield of 25 after 1.3 seconds, well within the 3 seconds of
    /// the loop.
    /// </summary>
    static void ShowBar(RectTransform room)
    {
        var bar = Build.Bar<UIFillBarMulti>(room, BarWidth, 90, "Green", "White");
        var marks = bar.GameObject.AddComponent<ObjectData>();
        RectTransform[] ends = [Build.Group(bar), Build.Group(bar)];
        // Hangs the two markers on the bar under the names FillLoc and ShieldLoc. They are empty
        // groups, there only to mark a place.
        marks.SetData("FillLoc", ends[0].GameObject, force: true);
        marks.SetData("ShieldLoc", ends[1].GameObject, force: true);
        // Keeps each marker at the end of its segment, counted from the middle of the bar: a fill
        // of 0.65 gives 165, and 0.25 gives -275. It is added before the first update, so that no
        // change is missed.
        bar.onValueChanged.Add((segment, fill) => ends[segment].Place((fill - 0.5f) * BarWidth, 0));
        bar.UpdateMaxValue(0, 100, instant: true);
        Repeat(room, 3, () =>
        {
            // Instant, because the fall back to the start is not part of the show.
            bar.UpdateValue(1, 0, instant: true);
            bar.UpdateValue(0, 25, instant: true);
            Glimmer<EffectHeal>(room, Color.Hex(0xC9FFB0), static (effect, light) => effect.healParticle = light).SetData(25, 65, bar);
            // The bar follows the healing light a little later, so the light is seen first.
            room.Delay(0.3, () => bar.UpdateValue(0, 65));
            room.Delay(1.3, () =>
            {
                var shield = Glimmer<EffectShield>(room, Color.Hex(0x8FE0FF), static (effect, light) => effect.shieldParticle = light);
                shield.OnPreShield(0, 0, bar);
                shield.OnShieldAdded(25, 0, bar);
                bar.UpdateValue(1, 25);
            });
        });
    }

    /// <summary>One particle, a unit wide until its effect stretches it.</summary>
    static T Glimmer<T>(RectTransform room, Color color, Action<T, ParticleSystem> give) where T : Effect, new()
    {
        var root = Build.Group(room, typeof(T).Name);
        var light = Build.Particles(root, new()
        {
            Sprite = Look.Effect("Glow"), Bursts = [(0, 1)], Life = 0.9f, Speed = 0, Size = 1.4f, Color = color,
            ColorOverLife = Gradient.FadeOut(Color.White, 0.5f),
        }, isLight: true);
        // Stretches only the height, 160 times; the width stays for the effect to set.
        light.Transform.LocalScale = new(1, 160, 1);
        return root.GameObject.AddComponent<T>(effect =>
        {
            (effect.playOnEnable, effect.minLifeTime) = (true, 1);
            give(effect, light);
        });
    }

    static void ShowLines(RectTransform room)
    {
        var path = Build.Group(room, "Curve").Place(-400, 0).GameObject;
        var curve = path.AddComponent<BezierCurve>();
        // Point, handle before, handle after. The outer handles stay default, since an open curve
        // has nothing before its first point or after its last.
        curve.SetAnchors([new(new(-240, -100, 0), default, new(-100, 400, 0)), new(new(240, 100, 0), new(100, -400, 0), default)]);
        var line = path.AddComponent<LineRenderer>(static made => (made.Color, made.Thickness, made.SortingLayer) = (Look.Gold, 22, SortingLayer.Overlay));
        // Draws a piece 420 long and not the whole curve. The loop below moves its start from 0 to
        // 1, so the piece slides along the path.
        var drawn = path.AddComponent<BezierCurveRenderer>(made =>
            (made.curve, made.lineRenderer, made.resolution, made.renderType, made.length) = (curve, line, 24, BezierCurveRenderer.RenderType.Length, 420));
        Repeat(room, 1.6, () => Tween.Value(drawn, 0, 1, 1.4, share => drawn.startPercent = share));

        var (source, goal) = (Build.Gem(room, TileElement.Blue, 90).Place(0, -90), Build.Gem(room, TileElement.Red, 90).Place(260, 90));
        var ray = Build.Picture(room, Look.Piece("Bar_Cyan"), 26, 0).Rect.SetSize(26, 0);
        // With the pivot at its foot, the ray grows away from the source and not to both sides.
        ray.Pivot = new(0.5f, 0);
        var beam = Build.Group(room, "Beam").GameObject.AddComponent<ProjectileBeam>(made => (made.containerTransform, made.duration) = (ray, 0.8f));
        // Takes the ray back to no height at the hit, or it would stay between the gems until the
        // next shot.
        beam.onHit.Add(() => ray.SetHeight(0));
        Repeat(room, 1.6, () =>
            beam.Initialize(source.Transform.Position.AsVector2(), goal.Transform.Position.AsVector2(), () => Tween.Punch(goal.Transform, 0.3f, 0.3)));

        var dice = Build.Picture(room, Look.Thing("Dice"), 180).Place(530, 0);
        dice.GameObject.AddComponent<DebugColliderRect>(outline => (outline.coll, outline.lineWidth) = (dice.Rect, 6));
    }

    static void ShowSprites(RectTransform room)
    {
        var dyed = Pair(room, -520).AddComponent<SpriteTint>();
        var faded = Pair(room, -170).AddComponent<SpriteGroup>();
        // One tween drives both: the tint goes from red to white while the alpha climbs from 0 to
        // 1. Each component acts on the whole pair below it.
        Repeat(room, 1.6, () => Tween.Value(room, 0, 1, 1.4, share =>
            (dyed.tintColor, faded.alpha) = (Color.Lerp(Color.Hex(0xFF3A6A), Color.White, share), share)));

        // The first one found is the bell's, as Pair makes the bell first.
        var shuffled = Pair(room, 180).GetComponentInChildren<RendererSortLayer>()!;
        Repeat(room, 0.8, () =>
        {
            // Swaps 0 and 2 while the gems stay at 1, so the bell is now behind them, now in
            // front. The new order counts only once UpdateSettings has run.
            shuffled.sortingOrder = 2 - shuffled.sortingOrder;
            shuffled.UpdateSettings();
        });

        var start = Build.Group(room, "Start").Place(480, 0);
        // The trophy runs to the right at 260 a second until it is out of sight, and is then put
        // back at the start group, which itself stays where it is.
        var runaway = Thing(start, "Trophy", 0, 0);
        runaway.AddComponent<AutoMove>().translateSpeed = new(260, 0, 0);
        runaway.AddComponent<MoveOnInvisible>().moveTo = start;
    }

    static GameObject Pair(RectTransform room, float x)
    {
        var pair = Build.Group(room, "Pair").Place(x, 0);
        Thing(pair, "Bell", -45, 0);
        Thing(pair, "Gems", 45, 1);
        return pair.GameObject;
    }

    /// <summary>
    /// A sprite in the world, scaled to a width of 190 whatever the picture's size: one 95 wide is
    /// doubled. The Overlay layer is shared, so order alone decides which of two lies on top.
    /// </summary>
    static GameObject Thing(Transform parent, string name, float x, int order)
    {
        var thing = new GameObject(name, parent);
        var sprite = thing.AddComponent<SpriteRenderer>().Sprite = Look.Thing(name);
        (thing.Transform.LocalPosition, thing.Transform.LocalScale) = (new(x, 0, 0), new(190 / sprite!.Size.X));
        thing.AddComponent<RendererSortLayer>(place => (place.sortingLayerId, place.sortingOrder) = ((int)SortingLayer.Overlay, order));
        return thing;
    }

    static void ShowImages(RectTransform room)
    {
        var gems = Build.Picture(room, Look.Thing("Gems"), 220).Place(-460, 0);
        var dresser = gems.GameObject.AddComponent<SetMaterialHelper>(helper => helper.graphic = gems);
        var hero = Build.Picture(Build.Group(room).Place(0, -60).Scaled(0.4f), Look.Hero("Hero_Paladin", "1"));
        hero.GameObject.AddComponent<SpritePivot>();
        Build.Picture(room, Look.Effect("Target"), 60).Place(0, -60).Tinted(Look.Gold);
        var tap = Build.Particles(room, Festive.Smoke(Color.White)).Place(460, -130).GameObject.AddComponent<ParticleHelper>();
        bool isOn = false;
        Repeat(room, 2, () =>
        {
            // Starts false and is turned before use, so the first round shows the changed look:
            // additive gems, a trophy and smoke.
            isOn = !isOn;
            dresser.SetMaterial(isOn ? Material.Additive : null);
            hero.Show(isOn ? new(Look.Thing("Trophy")) : Look.Hero("Hero_Paladin", "1"));
            (isOn ? tap.Play : (Action)tap.Stop)();
        });
    }

    static void ShowLives(RectTransform room)
    {
        // The template carries its own end: a gift goes 1.2 seconds after it is spawned.
        var gift = Templates.Build(static () =>
        {
            var root = GameObject.WithRect("Gift");
            Build.Picture(root.Transform, Look.Thing("Gift"), 190).Arriving();
            root.AddComponent<DestroyObject>(end => (end.objectToDestroy, end.delay) = (root, 1.2f));
            return root;
        });
        var place = Build.Group(room, "Spawned").Place(-130, 0);
        var spawner = place.GameObject.AddComponent<SpawnObject>(made => (made.prefab, made.parent) = (gift, place));
        Repeat(room, 2.4, () =>
        {
            // Must come before the bell, which takes the newest child of the place as its target.
            // The gift goes after 1.2 seconds and the bell 0.6 later, so both are gone before the
            // next round at 2.4.
            spawner.SpawnInPlace();
            Build.Picture(room, Look.Thing("Bell"), 190).Place(130, 0).Arriving().GameObject.AddComponent<DestroyWithTarget>(end =>
                (end.target, end.delay) = (place.Children[^1].GameObject, 0.6f));
        });
    }
}
