/*
 * Plays a group of particle systems together. Make hangs one child under a new root for each
 * settings entry and puts the Burst on that root; Play, PlayAt and IsAlive then walk the child
 * systems, which are looked up on first use and remembered.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>An effect of several particle systems that is played as one, as often as wanted.</summary>
public sealed class Burst : Component
{
    /// <summary>
    /// Null until Parts is first read, then kept, so a system hung below afterwards is neither
    /// played nor asked.
    /// </summary>
    [NotCopied] List<ParticleSystem>? parts;

    public bool IsAlive
    {
        get
        {
            foreach (var part in Parts)
                if (part.IsAlive)
                    return true;
            return false;
        }
    }

    public void Play()
    {
        foreach (var part in Parts)
            part.Play();
    }

    public void PlayAt(float x, float y)
    {
        Transform.Position = new(x, y, 0);
        Play();
    }

    List<ParticleSystem> Parts
    {
        get
        {
            if (parts == null)
                GameObject.GetComponentsInChildren(parts = [], includeInactive: true);
            return parts;
        }
    }

    /// <summary>An effect that plays when it appears, or when it is told to.</summary>
    public static Burst Make(string name, bool playsAtOnce, params ReadOnlySpan<(ParticleSettings Settings, bool IsLight)> parts)
    {
        var root = GameObject.WithRect(name).Rect.SetSize(10, 10);
        foreach (var (settings, isLight) in parts)
            GameObject.WithRect(settings.Sprite?.Name ?? "Particles", root).AddComponent<ParticleSystem>(system =>
            {
                system.Settings = settings;
                // False leaves the start to Play, as the chest does.
                system.PlayOnEnable = playsAtOnce;
                if (isLight)
                    system.Material = Material.Additive;
            });
        return root.GameObject.AddComponent<Burst>();
    }
}
