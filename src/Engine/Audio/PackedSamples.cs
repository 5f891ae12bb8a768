using System.Buffers.Binary;
using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Samples in about a quarter of their space, with a noise 70 decibels below full scale. Each is foretold from the two
/// before it, and what that misses is kept in few bits when it is small. Pages stand alone, so that reading may start at any.
/// </summary>
public static class PackedSamples
{
    /// <summary>Samples of one channel in a page.</summary>
    public const int Page = 8192;

    /// <summary>So many samples in a row share a way of foretelling.</summary>
    const int Run = 128;
    const int StepBits = 5, Step = 1 << StepBits;

    /// <summary>In 64ths: how much of the last sample and of the one before goes on.</summary>
    static readonly (int Last, int Before)[] habits = [(0, 0), (58, 0), (88, -40), (104, -48), (112, -52), (118, -56), (123, -60), (126, -63)];

    public static int PagesFor(int samples) => (samples + Page - 1) / Page;

    /// <summary>Packs a page of samples, left and right in turn.</summary>
    public static byte[] Pack(ReadOnlySpan<short> samples, int channels)
    {
        var bits = new BitWriter();
        for (int channel = 0; channel < channels; channel++)
        {
            int last = 0, before = 0;
            for (int start = channel; start < samples.Length; start += Run * channels)
            {
                var run = samples[start..Math.Min(start + Run * channels, samples.Length)];
                int habit = 0, width = 0, least = int.MaxValue, count = (run.Length + channels - 1) / channels;
                for (int h = 0; h < habits.Length; h++)
                {
                    int sum = Write(run, channels, h, 0, last, before, null).Sum;
                    if (sum < least)
                        (habit, least) = (h, sum);
                }
                while ((least >> width) * 2 > count * 3)
                    width++;
                bits.Write(habit, 3);
                bits.Write(width, 4);
                (_, last, before) = Write(run, channels, habit, width, last, before, bits);
            }
        }
        return bits.ToArray();
    }

    /// <summary>Fills the target, left and right in turn.</summary>
    public static void Unpack(ReadOnlySpan<byte> packed, int channels, Span<short> target)
    {
        int at = 0;
        for (int channel = 0; channel < channels; channel++)
        {
            int last = 0, before = 0;
            for (int start = channel; start < target.Length; start += Run * channels)
            {
                var habit = habits[Read(packed, ref at, 3)];
                int width = Read(packed, ref at, 4), end = Math.Min(start + Run * channels, target.Length);
                for (int i = start; i < end; i += channels)
                {
                    int folded = ReadOnes(packed, ref at) << width | Read(packed, ref at, width);
                    (before, last) = (last, Next(habit, last, before, folded >> 1 ^ -(folded & 1)));
                    target[i] = (short)last;
                }
            }
        }
    }

    static int Next((int Last, int Before) habit, int last, int before, int missed) =>
        Math.Clamp(Foretell(habit, last, before) + missed * Step, short.MinValue, short.MaxValue);

    static int Foretell((int Last, int Before) habit, int last, int before) => habit.Last * last + habit.Before * before + 32 >> 6;

    /// <summary>Goes by what the reader will have heard so far, so that errors don't add up. Without a writer it only tells how much is missed.</summary>
    static (int Sum, int Last, int Before) Write(ReadOnlySpan<short> run, int channels, int habit, int width, int last, int before, BitWriter? bits)
    {
        int sum = 0;
        for (int i = 0; i < run.Length; i += channels)
        {
            int missed = run[i] - Foretell(habits[habit], last, before) + Step / 2 >> StepBits;
            int folded = missed << 1 ^ missed >> 31;
            sum += folded;
            (before, last) = (last, Next(habits[habit], last, before, missed));
            if (bits == null)
                continue;
            for (int n = folded >> width; n > 0; n--)
                bits.Write(1, 1);
            bits.Write(0, 1);
            bits.Write(folded & (1 << width) - 1, width);
        }
        return (sum, last, before);
    }

    static int Read(ReadOnlySpan<byte> packed, ref int at, int count)
    {
        int value = (int)Ahead(packed, at) & (1 << count) - 1;
        at += count;
        return value;
    }

    /// <summary>Counts ones up to the next zero.</summary>
    static int ReadOnes(ReadOnlySpan<byte> packed, ref int at)
    {
        const int Sure = 25;
        int many = 0, ones;
        while ((ones = BitOperations.TrailingZeroCount(~Ahead(packed, at))) >= Sure)
        {
            many += Sure;
            at += Sure;
        }
        at += ones + 1;
        return many + ones;
    }

    /// <summary>At least the next 25 bits; zeros where a damaged page ends too early.</summary>
    static uint Ahead(ReadOnlySpan<byte> packed, int at) =>
        (at >> 3) + sizeof(uint) <= packed.Length ? BinaryPrimitives.ReadUInt32LittleEndian(packed[(at >> 3)..]) >> (at & 7) : 0;

    sealed class BitWriter
    {
        readonly List<byte> bytes = [];
        int free;

        public void Write(int value, int count)
        {
            for (int i = 0; i < count; i++)
            {
                if (free == 0)
                {
                    bytes.Add(0);
                    free = 8;
                }
                bytes[^1] |= (byte)((value >> i & 1) << (8 - free--));
            }
        }

        /// <summary>With room behind the last bit, as the reader looks ahead.</summary>
        public byte[] ToArray() => [.. bytes, .. new byte[sizeof(uint)]];
    }
}
