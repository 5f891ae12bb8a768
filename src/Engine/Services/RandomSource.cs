using System.Numerics;

namespace Orvane.Engine;

/// <summary>The four words that a <see cref="RandomSource"/> goes on from.</summary>
public readonly record struct RandomState(uint A, uint B, uint C, uint D);

/// <summary>
/// A small random generator whose whole state can be read and put back.
/// Battles are replayed from its draws, so it gives the same numbers on every machine:
/// integers never pass through floating point.
/// </summary>
[Shared]
public sealed class RandomSource
{
    /// <summary>The source for everything that nobody has to repeat: pauses, particles, flights.</summary>
    public static readonly RandomSource Shared = new(Environment.TickCount ^ Environment.ProcessId);

    uint a, b, c, d;

    public RandomSource(int seed) => Seed(seed);

    public RandomState State
    {
        get => new(a, b, c, d);
        set => (a, b, c, d) = (value.A, value.B, value.C, value.D);
    }

    /// <summary>Spreads one number over the four words, so that neighbouring seeds share nothing.</summary>
    public void Seed(int seed)
    {
        ulong mix = (uint)seed;
        ulong Next()
        {
            mix += 0x9E3779B97F4A7C15;
            ulong z = (mix ^ (mix >> 30)) * 0xBF58476D1CE4E5B9;
            z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
            return z ^ (z >> 31);
        }
        ulong low = Next(), high = Next();
        (a, b, c, d) = ((uint)low, (uint)(low >> 32), (uint)high, (uint)(high >> 32));
    }

    public uint NextUInt()
    {
        uint result = BitOperations.RotateLeft(b * 5, 7) * 9;
        uint t = b << 9;
        c ^= a;
        d ^= b;
        b ^= c;
        a ^= d;
        c ^= t;
        d = BitOperations.RotateLeft(d, 11);
        return result;
    }

    /// <summary>A whole number from <paramref name="min"/> up to, but not including, <paramref name="max"/>; any width works.</summary>
    public int Range(int min, int max)
    {
        if (max < min)
            (min, max) = (max, min);
        uint width = (uint)max - (uint)min;
        return (int)((uint)min + (uint)((ulong)NextUInt() * width >> 32));
    }

    /// <summary>A number between the two, both of them possible.</summary>
    public float Range(float min, float max) => min + (max - min) * Value();

    /// <summary>A number from 0 to 1, both of them possible.</summary>
    public float Value() => (NextUInt() >> 8) / 16777215f;
}
