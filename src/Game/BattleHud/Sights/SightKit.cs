using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.View.Effects;

namespace Orvane.Zarkona.View;

/// <summary>
/// One effect's template while it is put together, and the few kinds of particles that all of them are made of.
/// An effect plays when it appears, takes the element that it is told, and goes by itself.
/// </summary>
sealed class SightKit
{
    public const string Bundle = "matchcombat/abilities/shared/prefabs", ManaBundle = "matchcombat/effects/modifymana/prefabs";

    public static readonly Color ManaBlue = Color.Hex(0x3FD8FF), Ember = Color.Hex(0xFF6A1E), Ice = Color.Hex(0x8FE0FF), Sunny = Color.Hex(0xFFE08A);
    public static readonly ParticleColor Flames = ParticleColor.Between(Color.Hex(0xFF4A14), Color.Hex(0xFFD84A));
    public static readonly ParticleColor Snow = ParticleColor.Between(Ice, Color.White);
    public static readonly Curve Shrink = Curve.Through(0, 1, 0.4f, 0.9f, 1, 0), Swell = Curve.Eased(Ease.OutCubic, 0.2f, 1);
    public static readonly Curve Spring = Curve.Through(0, 0.3f, 0.15f, 1.2f, 0.3f, 1, 1, 1);
    public static readonly Gradient Fade = Gradient.FadeOut(Color.White, 0.35f), LateFade = Gradient.FadeOut(Color.White, 0.7f);

    /// <param name="seconds">How long it lives; 0 for as long as somebody holds it.</param>
    /// <param name="wait">How long the battle waits for it.</param>
    public SightKit(string name, float seconds, float wait = 0)
    {
        Root = UnitViewTemplate.Loose(name).GameObject;
        Root.AddComponent<VfxViewElementUI>().uiByElement = Dress = Root.AddComponent<ElementDress>();
        Root.AddComponent<VfxWait>().duration = wait;
        if (seconds > 0)
            Root.AddComponent<ShortLived>().seconds = seconds;
    }

    public GameObject Root { get; }

    public ElementDress Dress { get; }

    /// <summary>An effect of particles in colours of their own.</summary>
    public static GameObject Of(string name, float seconds, float wait, params ReadOnlySpan<ParticleSettings> parts)
    {
        var sight = new SightKit(name, seconds, wait);
        foreach (var part in parts)
            sight.Add(part);
        return sight.Root;
    }

    public RectTransform Spot(string name, float x = 0, float y = 0) => UnitViewTemplate.Spot(Root.Transform, name, x, y);

    public ParticleSystem Add(ParticleSettings settings, float y = 0) => Build.Particles(Root.Transform, settings).Place(0, y);

    public ParticleSystem InElement(ParticleSettings settings, float pale = 0, float y = 0) => Dress.Tint(Add(settings, y), pale);

    /// <summary>Lets it fly. When it hits, its body goes and the particles of its arrival play.</summary>
    public T Flying<T>(Component body, params ReadOnlySpan<ParticleSystem> arrival) where T : Projectile, new()
    {
        var projectile = Root.AddComponent<T>();
        var life = Root.GetComponent<ShortLived>()!;
        (life.waits, life.body) = (true, body.GameObject);
        projectile.onHit.Add(life.End);
        foreach (var part in arrival)
        {
            part.PlayOnEnable = false;
            projectile.onHit.Add(part.Play);
        }
        return projectile;
    }

    /// <summary>One picture that swells and fades: a flash, a ring.</summary>
    public static ParticleSettings Pop(string sprite, float size, float seconds, Color? color = null, float after = 0) => new()
    {
        Sprite = Look.Effect(sprite), Bursts = [(after, 1)], MaxCount = 1, Duration = after + 0.1f, Life = seconds, Speed = 0, Size = size,
        Color = color ?? Color.White, ColorOverLife = Fade, SizeOverLife = Swell,
    };

    /// <summary>A buff's sign, large, that springs up and says what has happened.</summary>
    /// <param name="drift">Upwards, in a second.</param>
    public static ParticleSettings Emblem(string sign, float size, Color color, float drift = 0, float seconds = 0.7f) =>
        Pop("Dot", size, seconds, color) with { Sprite = Look.Buff(sign), Speed = drift, Direction = 90, SizeOverLife = Spring, ColorOverLife = LateFade };

    /// <summary>Small things thrown to all sides.</summary>
    public static ParticleSettings Sparks(int count, float speed, float size, ParticleColor? color = null, string sprite = "Spark") => new()
    {
        Sprite = Look.Effect(sprite), Bursts = [(0, count)], MaxCount = count, Duration = 0.1f, Life = (0.25f, 0.4f), Speed = (speed * 0.4f, speed),
        Drag = 0.97f, Size = (size * 0.6f, size), Spin = (-360, 360), Gravity = new(0, -500), Area = new Vector2(60), Color = color ?? Color.White,
        SizeOverLife = Shrink,
    };

    /// <summary>Small things that rise all over a hero, or sink when the speed is below 0.</summary>
    public static ParticleSettings Drift(Sprite? sprite, int count, float speed, float size, ParticleColor color) => new()
    {
        Sprite = sprite, Bursts = [(0, count / 3), (0.1f, count / 3), (0.2f, count / 3)], MaxCount = count, Duration = 0.3f, Life = (0.4f, 0.6f),
        Speed = (speed * 0.6f, speed), Direction = (84, 96), Size = (size * 0.6f, size), Area = new(230, 170), Color = color,
        ColorOverLife = LateFade, SizeOverLife = Spring,
    };

    /// <summary>Streaks that rush in from a ring.</summary>
    public static ParticleSettings Gather(int count, float width) => new()
    {
        Sprite = Look.Effect("Dot"), Bursts = [(0, count / 2), (0.08f, count / 2)], Duration = 0.2f, MaxCount = count, Life = 0.25f,
        Speed = (-width * 1.5f, -width * 1.2f), Size = (18, 28), Area = new(width), Ring = 0.85f, FromCenter = true, Stretch = 5, ColorOverLife = LateFade,
    };
}
