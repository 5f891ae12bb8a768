/*
 * Builds the card of a hero in battle and hands its parts to a BattleHero, which later fills them.
 * Three controllers, made once and shared by the cards, move the figure, the light of a ready
 * skill and the target mark. Their clips find parts by name, such as "Stand", "Rays" and "Glow",
 * or by an empty name for the animator's own object, so a part renamed here must be renamed in its
 * clip too. Whoever drives a hero sets the parameters declared in FigureMotion through its Motion.
 */
using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Kit;

/// <summary>The hero card of a battle and how its figure moves. Its place is where the figure stands.</summary>
static class BattleHeroTemplate
{
    const float BarWidth = 250;

    static readonly AnimatorController figureMotion = FigureMotion();
    static readonly AnimatorController readyMotion = ReadyMotion();
    static readonly AnimatorController reticleMotion = ReticleMotion();

    [Template("matchcombat/prefabs", "UnitView")]
    static GameObject Card()
    {
        var card = GameObject.WithRect("UnitView").Rect.SetSize(10, 10);
        card.GameObject.AddComponent<BattleHero>(hero =>
        {
            // The order counts twice. Later spots lie over earlier ones, so effects can appear
            // behind and in front of the figure; and Ground must exist before AddPicture, which
            // hangs the shadow and lights into it.
            hero.EffectBack = Spot(card, "EffectBack", 0, 110);
            hero.Ground = Spot(card, "Ground", 0, 0);
            AddPicture(hero, Spot(card, "Picture", 0, 0));
            AddBars(hero, Spot(card, "Bars", 0, -46));
            hero.Buffs = Spot(card, "Buffs", 12, 10);
            hero.NumberPlace = Spot(card, "NumberPlace", 0, 190);
            hero.WordPlace = Spot(card, "WordPlace", 0, 300);
            hero.EffectFront = Spot(card, "EffectFront", 0, 110);
        });
        return card.GameObject;
    }

    static void AddPicture(BattleHero hero, RectTransform picture)
    {
        hero.Picture = picture;
        Build.Picture(hero.Ground, Look.Effect("Ground_Shadow"), 280, 100).Place(0, -4);
        var ready = Build.Group(hero.Ground, "Ready").Place(0, 120);
        hero.Ready = ready.GameObject.AddComponent<CanvasGroup>();
        hero.Ready.Alpha = 0;
        hero.ReadyGlow = Build.Picture(ready, Look.Effect("Glow"), 560).Named("Glow");
        var rays = Build.Picture(ready, Look.Effect("Rays"), 520).Named("Rays");
        rays.Color = Color.Hex(0xFFF3C4, 0.55f);
        rays.Material = Material.Additive;
        ready.GameObject.AddComponent<Animator>().Controller = readyMotion;

        // Death fades this inner group and stealth the picture around it, so neither clip
        // overwrites the alpha of the other.
        var stand = Build.Group(picture, "Stand").SetSize(10, 10);
        stand.GameObject.AddComponent<CanvasGroup>();
        hero.Figure = Build.Picture(stand, Look.Hero("Hero_Vaella", "1"), 322).Named("Figure");
        // The figure hangs from a point 8% above its lower edge, placed on the stand's own, so
        // swelling and toppling happen about its feet.
        hero.Figure.Rect.Pivot = new(0.5f, 0.08f);
        hero.Figure.Place(0, 0);
        picture.GameObject.AddComponent<CanvasGroup>();
        hero.Motion = picture.GameObject.AddComponent<Animator>();
        hero.Motion.Controller = figureMotion;

        var reticle = Build.Picture(picture, Look.Effect("Target"), 230).Place(0, 120).Named("Reticle");
        hero.Reticle = reticle.GameObject.AddComponent<CanvasGroup>();
        hero.Reticle.Alpha = 0;
        reticle.GameObject.AddComponent<Animator>().Controller = reticleMotion;
    }

    static void AddBars(BattleHero hero, RectTransform bars)
    {
        hero.Mana = Build.Bar(bars, "Cyan", BarWidth - 40, 26).Place(18, -28).Named("Mana");
        hero.Life = LifeBar.Make(bars, BarWidth, 46);
        hero.Life.Place(12, 0);
        // Gem and level sit near the two ends of the bar, at -121 and 117, and come after it to
        // lie on top. Their values here last only until BattleHero.Show.
        hero.Gem = Build.Gem(bars, TileElement.Green, 84).Place(-BarWidth / 2 + 4, -8);
        hero.Level = Build.Number(bars, 1, 44, "{0}").Place(BarWidth / 2 - 8, 14);
        hero.Level.text.Alignment = Engine.Text.TextAlignment.MiddleCenter;
    }

    static RectTransform Spot(Component parent, string name, float x, float y) => Build.Group(parent, name).SetSize(10, 10).Place(x, y);

    // A blow comes from the other side: heroes above recoil upwards, those below downwards, and both strike towards the middle.
    static AnimatorController FigureMotion()
    {
        var controller = new AnimatorController().Float("TeamSide").Bool("IsStealth")
            .Trigger("OnAbilityCast").Trigger("OnHitStart").Trigger("OnHitEnd").Trigger("Attack").Trigger("Death").Trigger("Revive");
        var layer = controller.Base;
        const string stand = "Stand";

        var idle = layer.State("Idle", new Clip(2.2f)
            .Move(stand, AnimatedProperty.ScaleY, Curve.Through(0, 1, 1.1f, 1.025f, 2.2f, 1))
            .Move(stand, AnimatedProperty.ScaleX, Curve.Through(0, 1, 1.1f, 0.99f, 2.2f, 1)).Loop());

        // TeamSide 0 plays the first clip and 1 the second: a hero above leaps 46 down, one below
        // 46 up.
        var attack = layer.State("Attack", Leap(0.34f, -46, 1.05f)).BlendTo(Leap(0.34f, 46, 1.05f), "TeamSide");
        var cast = layer.State("Cast", Leap(0.7f, -120, 1.22f)).BlendTo(Leap(0.7f, 120, 1.22f), "TeamSide");
        var hit = layer.State("Hit", Recoil(1)).BlendTo(Recoil(-1), "TeamSide");
        var recover = layer.State("Recover", Return(1)).BlendTo(Return(-1), "TeamSide");
        var dead = layer.State("Dead", new Clip(0.5f)
            .Move(stand, AnimatedProperty.Angle, Curve.Through(0, 0, 0.5f, 70))
            .Move(stand, AnimatedProperty.Y, Curve.Through(0, 0, 0.15f, 40, 0.5f, -10))
            .Scale(stand, Curve.Through(0, 1, 0.5f, 0.7f))
            .Move(stand, Motions.Alpha, Curve.Steps(0, 1, 0.25f, 1, 0.5f, 0)));
        var revive = layer.State("Revived", new Clip(0.45f)
            .Scale(stand, Motions.Pop(0.45f, 0.2f))
            .Move(stand, Motions.Alpha, Curve.Linear(0, 1, 0.12f)));

        // From any state, so a death also cuts into a flinch.
        layer.Any.To(dead, 0.05f).When("Death");
        // Not from just anywhere: the fallen neither flinch nor cast.
        foreach (var state in (AnimatorState[])[idle, attack, cast, recover])
        {
            // Hit is missing from the list: a second blow before OnHitEnd does not start the
            // flinch again, while one during Recover does.
            state.To(cast, 0.03f).When("OnAbilityCast");
            state.To(hit, 0.02f).When("OnHitStart");
        }
        idle.To(attack, 0.03f).When("Attack");
        // Hit has no other way on except death, so the hero stays bent back until OnHitEnd comes.
        hit.To(recover, 0).When("OnHitEnd");
        // Without a condition, these lead back to idle when their clip has run.
        recover.To(idle, 0.08f);
        attack.To(idle, 0.08f);
        cast.To(idle, 0.1f);
        // Dead waits for this trigger; until then the fallen hero stays unseen.
        dead.To(revive, 0).When("Revive");
        revive.To(idle, 0.1f);

        // A layer of its own lets a hidden hero go on moving, at 0.4 of its alpha.
        var veil = controller.Layer("Stealth");
        var seen = veil.State("Seen");
        var hidden = veil.State("Hidden", new Clip(0.3f).Move("", Motions.Alpha, Curve.Linear(1, 0.4f, 0.3f)));
        seen.To(hidden, 0.1f).When("IsStealth");
        hidden.To(seen, 0.2f).When("IsStealth", isOn: false);
        return controller;

        // Draws back by a quarter of the way, strikes at half time and returns. For an attack of
        // 46 that is -11.5 at 0.085 seconds and 46 at 0.17.
        static Clip Leap(float length, float way, float swell) => new Clip(length)
            .Move(stand, AnimatedProperty.Y, Curve.Through(0, 0, length * 0.25f, -way * 0.25f, length * 0.5f, way, length, 0))
            .Move(stand, AnimatedProperty.ScaleX, Curve.Through(0, 1, length * 0.25f, 1.07f, length * 0.5f, swell, length, 1))
            .Move(stand, AnimatedProperty.ScaleY, Curve.Through(0, 1, length * 0.25f, 0.9f, length * 0.5f, swell * 1.04f, length, 1));

        static Clip Recoil(float way) => new Clip(0.06f)
            .Move(stand, AnimatedProperty.Y, Curve.Linear(0, 26 * way, 0.06f))
            .Move(stand, AnimatedProperty.Angle, Curve.Linear(0, 9, 0.06f))
            .Move(stand, AnimatedProperty.ScaleX, Curve.Linear(1, 1.1f, 0.06f))
            .Move(stand, AnimatedProperty.ScaleY, Curve.Linear(1, 0.88f, 0.06f));

        // Starts from the very pose in which Recoil ends (26, 9, 1.1 and 0.88), since the change
        // between them takes no time; alter one without the other and the figure jumps.
        static Clip Return(float way) => new Clip(0.34f)
            .Move(stand, AnimatedProperty.Y, Curve.Through(0, 26 * way, 0.14f, -6 * way, 0.34f, 0))
            .Move(stand, AnimatedProperty.Angle, Curve.Through(0, 9, 0.12f, -5, 0.24f, 2, 0.34f, 0))
            .Move(stand, AnimatedProperty.ScaleX, Curve.Through(0, 1.1f, 0.14f, 0.97f, 0.34f, 1))
            .Move(stand, AnimatedProperty.ScaleY, Curve.Through(0, 0.88f, 0.14f, 1.05f, 0.34f, 1));
    }

    static AnimatorController ReadyMotion()
    {
        var controller = new AnimatorController();
        controller.Base.State("Shine", new Clip(12)
            .Move("Rays", AnimatedProperty.Angle, Curve.Linear(0, 360, 12)).Loop());
        // A second layer, because the glow repeats every 1.2 seconds and the rays only every 12.
        controller.Layer("Pulse").State("Pulse", new Clip(1.2f)
            .Scale("Glow", Curve.Through(0, 0.94f, 0.6f, 1.06f, 1.2f, 0.94f)).Loop());
        return controller;
    }

    static AnimatorController ReticleMotion()
    {
        var controller = new AnimatorController().Bool("IsTaunt");
        // A quarter turn and then from the start again, which looks unbroken only with a picture
        // that is alike on its four sides.
        var aim = controller.Base.State("Aim", new Clip(4).Move("", AnimatedProperty.Angle, Curve.Linear(0, 90, 4)).Loop());
        var taunt = controller.Base.State("Taunt", new Clip(0.5f).Scale("", Curve.Through(0, 1, 0.25f, 1.25f, 0.5f, 1)).Loop());
        aim.To(taunt, 0.1f).When("IsTaunt");
        taunt.To(aim, 0.1f).When("IsTaunt", isOn: false);
        return controller;
    }
}
