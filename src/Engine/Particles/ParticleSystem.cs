/*
 * Simulates short-lived particles and turns them into one mesh of quads. Each OnUpdate lets Spawn
 * add newborns while the effect plays, then Fly ages, moves and removes them, and the vertices are
 * marked dirty so that BuildMesh can show the new state. All of this shares one array whose first
 * count entries are alive, in no lasting order. Some values of the settings are drawn once, in
 * Born, while gravity, drag, stretch and the curves over life are read anew every time.
 */
using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Position and Velocity are in the graphic's own space, or in the world's when the settings say
/// StaysInWorld. Angle and Spin are in degrees, Age and Life in seconds.
/// </summary>
public struct Particle
{
    public Vector2 Position, Velocity;
    public float Size, Angle, Spin, Age, Life;
    public Color Color;
}

/// <summary>Many small pictures that are born, fly and fade, drawn as one graphic.</summary>
public sealed class ParticleSystem : Graphic
{
    ParticleSettings settings = new();
    [NotCopied] Particle[]? particles;
    [NotCopied] int count;
    /// <summary>
    /// Seconds into the current round, and the part of a particle that the rate still owes.
    /// </summary>
    float time, due;
    bool isPlaying, isSleeping;

    public ParticleSystem() => RaycastTarget = false;

    public ParticleSettings Settings
    {
        get => settings;
        set
        {
            settings = value;
            SetAllDirty();
        }
    }

    public bool PlayOnEnable { get; set; } = true;

    /// <summary>Switched off, no more are born; those alive go on.</summary>
    public bool IsEmitting { get; set; } = true;

    /// <summary>Stands still, as it is.</summary>
    public bool IsPaused { get; set; }

    public float RateMultiplier { get; set; } = 1;

    public float SizeMultiplier { get; set; } = 1;

    public float SpeedMultiplier { get; set; } = 1;

    /// <summary>Replaces the colour of the settings, for effects in the colour of an element.</summary>
    public ParticleColor? StartColor { get; set; }

    /// <summary>Pools put effects to sleep instead of switching their objects off.</summary>
    public bool IsSleeping
    {
        get => isSleeping;
        set
        {
            // The same value again must neither clear nor restart the effect.
            if (isSleeping == value)
                return;
            isSleeping = value;
            if (value)
                Clear();
            else if (PlayOnEnable)
                Play();
        }
    }

    /// <summary>Some are still to be seen or to come.</summary>
    public bool IsAlive => count > 0 || isPlaying && IsEmitting;

    /// <summary>Those alive now, to be read and changed.</summary>
    public Span<Particle> Particles => particles.AsSpan(0, count);

    public override Texture? MainTexture => settings.Sprite?.Texture;

    /// <summary>
    /// Sets the clock back but keeps those alive; new ones come with the next update.
    /// </summary>
    public void Play()
    {
        time = due = 0;
        isPlaying = true;
    }

    /// <summary>
    /// Those alive fly on to their end, since OnUpdate works until count is zero too.
    /// </summary>
    public void Stop() => isPlaying = false;

    public void Clear()
    {
        Stop();
        count = 0;
        SetVerticesDirty();
    }

    /// <summary>
    /// Works without Play as well. Once the array is full, the rest of the number is dropped.
    /// </summary>
    public void Emit(int number)
    {
        // MaxCount counts at the first call only; the array keeps its length when other settings
        // come.
        particles ??= new Particle[settings.MaxCount];
        for (int i = 0; i < number && count < particles.Length; i++)
            particles[count++] = Born();
        SetVerticesDirty();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (PlayOnEnable && !isSleeping)
            Play();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected override void OnUpdate()
    {
        float delta = Time.Delta;
        // The update in which the last one died has already marked the vertices dirty, so an idle
        // effect asks for no more rebuilding.
        if (isSleeping || IsPaused || delta <= 0 || !isPlaying && count == 0)
            return;
        if (isPlaying)
            Spawn(delta);
        Fly(delta);
        SetVerticesDirty();
    }

    void Spawn(float delta)
    {
        float before = time;
        time += delta;
        if (IsEmitting)
        {
            // Fractions are carried over: 50 a second at 0.016 s owes 0.8 and emits none, the next
            // update owes 1.6, emits one and keeps 0.6.
            due += settings.Rate * RateMultiplier * delta;
            // The span holds its start but not its end, so a burst at 0 comes with the first
            // update, and one on the border of two updates is not doubled.
            foreach (var (at, number) in settings.Bursts)
                if (at >= before && at < time)
                    Emit(number);
            Emit((int)due);
            due -= (int)due;
        }
        if (time < settings.Duration)
            return;
        // A loop keeps what it overshot: with a duration of 1, a time of 1.02 goes on at 0.02.
        time = settings.IsLooping ? time - settings.Duration : 0;
        isPlaying = settings.IsLooping;
    }

    void Fly(float delta)
    {
        // A power of the elapsed time makes drag independent of the frame rate: a drag of 0.5
        // keeps 0.707 in half a second, and 0.5 after two of them.
        float keep = MathF.Pow(1 - Math.Clamp(settings.Drag, 0, 1), delta);
        for (int i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles![i];
            particle.Age += delta;
            if (particle.Age >= particle.Life)
            {
                // The last one fills the gap. Going backwards, it has already been moved in this
                // update, so none is skipped or moved twice.
                particle = particles[--count];
                continue;
            }
            particle.Velocity = (particle.Velocity + settings.Gravity * delta) * keep;
            particle.Position += particle.Velocity * delta;
            particle.Angle += particle.Spin * delta;
        }
    }

    Particle Born()
    {
        var random = RandomSource.Shared;
        var place = settings.Area * new Vector2(random.Range(-0.5f, 0.5f), random.Range(-0.5f, 0.5f));
        if (settings.Ring is { } hole)
        {
            var (sin, cos) = MathF.SinCos(random.Range(0, MathF.Tau));
            // The root spreads them evenly over the surface instead of crowding them at the
            // middle. A hole of 0.5 draws from 0.25 to 1, which gives radii from 0.5 to 1.
            place = settings.Area / 2 * new Vector2(cos, sin) * MathF.Sqrt(random.Range(hole * hole, 1));
        }
        // The exact middle has no way outwards, so there, as with an empty area, Direction
        // decides.
        float direction = settings.FromCenter && place != Vector2.Zero
            ? MathF.Atan2(place.Y, place.X)
            : settings.Direction.Draw(random) * (MathF.PI / 180);
        var way = new Vector2(MathF.Cos(direction), MathF.Sin(direction));
        if (settings.StaysInWorld)
        {
            var world = Transform.ToWorld(new(place, 0));
            var turned = Transform.DirectionToWorld(new(way, 0));
            (place, way) = (new(world.X, world.Y), new(turned.X, turned.Y));
        }
        // Life stays above zero because BuildMesh divides by it. Time may have run past the
        // duration before Spawn wraps it, hence the limit of 1.
        return new Particle
        {
            Position = place,
            Velocity = way * settings.Speed.Draw(random) * SpeedMultiplier,
            Size = settings.Size.Draw(random) * SizeMultiplier,
            Angle = settings.Angle.Draw(random),
            Spin = settings.Spin.Draw(random),
            Life = Math.Max(settings.Life.Draw(random), 0.001f),
            Color = (StartColor ?? settings.Color).Draw(Math.Min(time / settings.Duration, 1), random),
        };
    }

    protected override void BuildMesh(Mesh into)
    {
        var uv = settings.Sprite?.UV ?? new Rect(0, 0, 1, 1);
        float tall = settings.Sprite is { } sprite ? (float)sprite.Height / sprite.Width : 1;
        var toLocal = Matrix4x4.Identity;
        // The mesh is in local space, so particles kept in the world are brought back through the
        // inverse.
        if (settings.StaysInWorld)
            Matrix4x4.Invert(Transform.LocalToWorld, out toLocal);
        foreach (ref var particle in Particles)
        {
            float life = particle.Age / particle.Life;
            // Half the width, as the corners are laid out from the center.
            float size = particle.Size * (settings.SizeOverLife?.At(life) ?? 1) / 2;
            var color = particle.Color * Color;
            if (settings.ColorOverLife is { } over)
                color *= over.At(life);
            if (size <= 0 || color.a <= 0)
                continue;
            float speed = settings.Stretch > 0 ? particle.Velocity.Length() : 0;
            // A stretched particle that moves points along its way, and its own angle is ignored.
            float angle = speed > 0 ? MathF.Atan2(particle.Velocity.Y, particle.Velocity.X) : particle.Angle * (MathF.PI / 180);
            var (sin, cos) = MathF.SinCos(angle);
            // With a stretch of 2, a speed of 500 doubles the length.
            var right = new Vector2(cos, sin) * size * (1 + settings.Stretch * speed / 1000);
            var up = new Vector2(-sin, cos) * size * tall;
            var center = particle.Position;
            if (settings.StaysInWorld)
            {
                center = Vector2.Transform(center, toLocal);
                // Directions take the turn and scale but not the shift.
                right = Vector2.TransformNormal(right, toLocal);
                up = Vector2.TransformNormal(up, toLocal);
            }
            Color32 packed = color;
            into.AddQuad(
                new(center - right - up, packed, uv.Min), new(center - right + up, packed, new(uv.X, uv.Top)),
                new(center + right + up, packed, uv.Max), new(center + right - up, packed, new(uv.Right, uv.Y)));
        }
    }
}
