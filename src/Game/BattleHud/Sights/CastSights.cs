/*
 * Builds the prefabs for a hero that is ready or casting, a legend's entrance and a relic. Each
 * template method starts a SightKit, adds particles and named spots to it and returns its root.
 * Where something moves as a whole, an animator on the root plays one of the shared clips, which
 * find their targets by the names of the spots, such as "Badge" or "Body". Sights about a hero end
 * in AboutHero, which attaches the unit's data so that labels created empty can be filled.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;
using static Orvane.Zarkona.View.SightKit;

namespace Orvane.Zarkona.View;

/// <summary>What is seen of whoever acts: a hero that is ready, one that casts, a legend's entrance, a relic at work.</summary>
static class CastSights
{
    /// <summary>Seconds in which the name of a skill can be read.</summary>
    const float Read = 1.25f;

    /// <summary>
    /// The numbers are pairs of time and value: the badge is 44 up at 0.22 seconds, lands at 0.44
    /// and makes a small second hop of 10. Both curves end at their starting values, so the loop
    /// shows no jump.
    /// </summary>
    static readonly AnimatorController beckoning = Playing(new Clip(0.8f)
        .Move("Badge", AnimatedProperty.Y, Curve.Through(0, 0, 0.22f, 44, 0.44f, 0, 0.56f, 10, 0.66f, 0, 0.8f, 0))
        .Scale("Badge", Curve.Through(0, 1, 0.22f, 1.12f, 0.44f, 0.96f, 0.6f, 1, 0.8f, 1)).Loop());

    /// <summary>
    /// The body has settled by 0.26 seconds and stays fully visible until 0.2 seconds before the
    /// end, so with Read at 1.25 it fades from 1.05 on.
    /// </summary>
    static readonly AnimatorController rising = Playing(new Clip(Read)
        .Scale("Body", Curve.Through(0, 0.3f, 0.14f, 1.2f, 0.26f, 1, Read - 0.2f, 1, Read, 1.2f))
        .Move("Body", AnimatedProperty.Y, Curve.Steps(0, -40, 0.15f, 20, Read, 50))
        .Move("Body", Motions.Alpha, Curve.Steps(0, 0, 0.06f, 1, Read - 0.2f, 1, Read, 0)));

    /// <summary>
    /// The band opens first and closes last. The hero comes from the left and the words from the
    /// right; both drift slowly while they are read and then leave on opposite sides. The end
    /// positions must lie beyond the board, or they would vanish in plain sight.
    /// </summary>
    static readonly AnimatorController entrance = Playing(new Clip(1)
        .Move("Band", AnimatedProperty.ScaleY, Curve.Through(0, 0, 0.1f, 1.12f, 0.18f, 1, 0.82f, 1, 0.95f, 0))
        .Move("Hero", AnimatedProperty.X, Curve.Steps(0, -1100, 0.08f, -260, 0.16f, 0, 0.76f, 60, 0.84f, 420, 0.94f, 1800))
        .Move("Words", AnimatedProperty.X, Curve.Steps(0, 1300, 0.06f, 1300, 0.14f, 260, 0.22f, 0, 0.76f, -40, 0.84f, -420, 0.94f, -2000)));

    /// <summary>The skill's sign hops at the hero's shoulder until it is used.</summary>
    [Template(Bundle, "VFX_AbilityReady")]
    static GameObject Ready(string name)
    {
        var sight = new SightKit(name, 0);
        // The single burst is replaced by a steady stream, since this sight stays until the skill
        // is used. At 7 a second, each living 0.8 seconds, about six sparks are seen at a time.
        sight.Add(Drift(Look.Effect("Spark"), 6, 260, 64, Sunny) with { Bursts = [], IsLooping = true, Rate = 7, Life = 0.8f });
        var badge = sight.Spot("Badge", -88, -20);
        Build.Picture(badge, Look.Effect("Flare"), 250).Tinted(Sunny).GameObject.AddComponent<Turning>();
        UIUnitInfoSkillSign.Make(badge, UIUnitInfoSkillSign.Kind.Active, 132).Arriving(from: 0.2f);
        sight.Root.AddComponent<Animator>().Controller = beckoning;
        sight.Root.AddComponent<FollowObject>();
        return AboutHero(sight);
    }

    [Template(Bundle, "VFX_AbilityPreCast")]
    static GameObject PreCast(string name)
    {
        // The gathering particles fill the wait of 0.25 seconds, and the last ring opens just as
        // it ends.
        var sight = new SightKit(name, 0.8f, wait: 0.25f);
        sight.InElement(Pop("Glow", 560, 0.6f, Color.White.WithAlpha(0.85f)), pale: 0.1f).Material = Material.Additive;
        sight.InElement(Pop("Ground_Ring", 480, 0.5f), pale: 0.3f, y: -120);
        sight.InElement(Gather(20, 620), pale: 0.5f);
        sight.InElement(Pop("Ring", 560, 0.3f, after: 0.25f), pale: 0.3f);
        return sight.Root;
    }

    [Template(Bundle, "VFX_SkillSign")]
    static GameObject SkillSign(string name)
    {
        var sight = new SightKit(name, Read);
        var body = Rising(sight);
        UIUnitInfoSkillSign.Make(body, UIUnitInfoSkillSign.Kind.Cast, 260).Place(0, 150);
        // The title is empty here; its text comes from the component that ShowSkillName adds.
        ShowSkillName(Build.Title(body, "", Letters.Heading, 470).Place(0, -130));
        return AboutHero(sight);
    }

    /// <summary>A band in the hero's colour across the board, with the hero and the name of its skill.</summary>
    [Template(Bundle, "VFX_Legendary")]
    static GameObject Legendary(string name)
    {
        const float width = 2400, height = 420;
        var sight = new SightKit(name, 1, wait: 0.8f);
        var band = sight.Spot("Band").Scaled(1, 5);
        // Only the upper colour follows the element, while the lower one is fixed. The cloth takes
        // no touches, though it spans the board.
        var cloth = sight.Dress.Tint(Build.Group(band, "Cloth").SetSize(width, height).GameObject.AddComponent<Shade>());
        (cloth.Bottom, cloth.RaycastTarget) = (Color.Hex(0x484058), false);
        // The two gold edges lie at -210 and 210, half the band's height from its middle.
        foreach (float edge in (ReadOnlySpan<float>)[-1, 1])
            Build.Picture(band, Look.Piece("Button_Gold"), width, 44).Place(0, edge * height / 2).BorderScale = 0.25f;
        // The burst fills the band at once and the stream keeps it filled: 30 a second living 0.35
        // seconds are about ten streaks, well within the limit of 20. The area is 40 lower than
        // the band, which keeps them between the gold edges.
        var streaks = Build.Particles(band, new()
        {
            Sprite = Look.Effect("Dot"), Bursts = [(0, 10)], Rate = 30, MaxCount = 20, Life = 0.35f, Speed = (2400, 3400), Direction = 0, Size = (10, 20),
            Area = new(2000, height - 40), Stretch = 7, Color = Color.White.WithAlpha(0.6f), ColorOverLife = LateFade,
        });
        streaks.Place(-400, 0);

        var figure = sight.Spot("Hero", -380, 70);
        Build.Picture(figure, Look.Effect("Flare"), 900).Tinted(Sunny).GameObject.AddComponent<Turning>();
        Build.UnitImage(figure, UIUnitImage.UiType.FullFigure, 680);
        // Scaled like the band, so that the words lie along it.
        var words = sight.Spot("Words", 320, 30).Scaled(1, 5);
        ShowSkillName(Build.Headline(words, "", Letters.Shout, 780).Place(0, 36));
        var hero = Build.Title(words, "", Letters.Heading, 780).Place(0, -84);
        hero.GameObject.AddComponent<UIUnitInfoName>().nameText = hero;
        sight.Root.AddComponent<Animator>().Controller = entrance;
        return AboutHero(sight);
    }

    [Template(Bundle, "VFX_Relic")]
    static GameObject Relic(string name)
    {
        // A relic belongs to no hero, so this sight skips AboutHero and has its own component,
        // which gets the anchor for the item's icon.
        var sight = new SightKit(name, Read, wait: 0.2f);
        var body = Rising(sight);
        Build.Picture(body, Look.Effect("Flare"), 380).Tinted(Sunny);
        sight.Root.AddComponent<VfxViewRelicInfo>().anchorItemIcon = Build.Anchor(body, width: 150, height: 150);
        return sight.Root;
    }

    static void ShowSkillName(Label label) => label.GameObject.AddComponent<UIUnitInfoActiveSkill>().nameText = label;

    /// <summary>
    /// Callers use this as their last step, when the parts that show the unit are already below the
    /// root.
    /// </summary>
    static GameObject AboutHero(SightKit sight)
    {
        sight.Root.AddComponent<VfxViewUnitUI>().unitInfo = Build.UnitInfo(sight.Root.Transform);
        return sight.Root;
    }

    /// <summary>
    /// The spot must be called "Body", as the shared clip looks for that name. The CanvasGroup lets
    /// the clip fade everything in it together.
    /// </summary>
    static RectTransform Rising(SightKit sight)
    {
        var body = sight.Spot("Body");
        body.GameObject.AddComponent<CanvasGroup>();
        sight.Root.AddComponent<Animator>().Controller = rising;
        return body;
    }

    /// <summary>
    /// There is just one state, so the clip plays without any trigger.
    /// </summary>
    static AnimatorController Playing(Clip clip)
    {
        var controller = new AnimatorController();
        controller.Base.State("Play", clip);
        return controller;
    }
}
