using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// What materials draw with. It holds pictures on the card, which only the thread that draws may let go of. So none of it
/// is left to the collector, which has a thread of its own.
/// </summary>
sealed class MaterialShaders : IDisposable
{
    struct Entry
    {
        /// <summary>None where the texture's own will do.</summary>
        public SKShader? Shader;

        /// <summary>The material's when this was made; 0 when it has to be made anew.</summary>
        public int Look;

        public long UsedAt;
    }

    readonly Dictionary<(Material, TextureLevel?), Entry> known = [];

    public SKShader? Get(Material material, TextureLevel? texture, TextureCache cache, long now)
    {
        ref var entry = ref CollectionsMarshal.GetValueRefOrAddDefault(known, (material, texture), out _);
        entry.UsedAt = now;
        if (entry.Look != material.Look)
        {
            entry.Shader?.Dispose();
            int standIns = cache.StandIns;
            entry.Shader = material.MakeShader(texture, cache);
            // One that was made without a mask or a glow that is still to come does for this frame only.
            entry.Look = cache.StandIns == standIns ? material.Look : 0;
        }
        return entry.Shader ?? texture?.Shader;
    }

    /// <summary>For what lies still on the screen: when it moves, its mask may have to be decoded anew, and it would be seen without.</summary>
    public void Keep(Material material, TextureLevel?[] sizes, long now)
    {
        foreach (var size in sizes)
        {
            ref var entry = ref CollectionsMarshal.GetValueRefOrNullRef(known, (material, size));
            if (!Unsafe.IsNullRef(ref entry))
                entry.UsedAt = now;
        }
    }

    /// <summary>Lets go of what was not to be seen for some seconds.</summary>
    public void Sweep(long now)
    {
        foreach (var (key, entry) in known)
            if (now - entry.UsedAt > TextureCache.Patience)
            {
                entry.Shader?.Dispose();
                known.Remove(key);
            }
    }

    public void Dispose()
    {
        foreach (var entry in known.Values)
            entry.Shader?.Dispose();
        known.Clear();
    }
}
