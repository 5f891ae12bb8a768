using System.Buffers.Binary;

namespace Orvane.Engine;

/// <summary>
/// Samples in two fifths of their space, at a noise some 50 decibels below them. Each is foretold from the two before it,
/// and only what that misses is kept, in 6 bits. Every block stands alone, so that reading may start at any of them.
/// </summary>
public static class PackedSamples
{
    /// <summary>Samples of one channel in a block; a block of each channel follows the other.</summary>
    public const int Block = 128;
    public const int BlockBytes = 4 + 1 + 96;

    /// <summary>In 64ths: how much of the last sample and of the one before goes on.</summary>
    static readonly (int Last, int Before)[] habits = [(0, 0), (60, 0), (98, -55), (115, -52), (122, -60), (126, -63), (110, -47), (124, -61)];

    /// <summary>How much one step of what is kept means, in half octaves.</summary>
    static readonly int[] steps = [.. Enumerable.Range(0, 32).Select(i => (int)Math.Round(Math.Pow(2, i * 0.5)))];

    public static int BlocksFor(int samples) => (samples + Block - 1) / Block;

    public static byte[] Pack(ReadOnlySpan<short> samples, int channels)
    {
        int length = samples.Length / channels;
        var packed = new byte[BlocksFor(length) * channels * BlockBytes];
        var block = new short[Block];
        for (int i = 0; i < packed.Length / BlockBytes; i++)
        {
            for (int s = 0; s < Block; s++)
                block[s] = samples[Math.Min(i / channels * Block + s, length - 1) * channels + i % channels];
            PackBlock(block, packed.AsSpan(i * BlockBytes, BlockBytes));
        }
        return packed;
    }

    /// <summary>Fills the target, left and right in turn, from the start of the first block.</summary>
    public static void Unpack(ReadOnlySpan<byte> packed, int channels, Span<short> target)
    {
        for (int i = 0; i < packed.Length / BlockBytes; i++)
        {
            int start = i / channels * Block * channels + i % channels;
            if (start < target.Length)
                UnpackBlock(packed.Slice(i * BlockBytes, BlockBytes), target[start..], channels);
        }
    }

    static void UnpackBlock(ReadOnlySpan<byte> packed, Span<short> target, int channels)
    {
        int before = BinaryPrimitives.ReadInt16LittleEndian(packed), last = BinaryPrimitives.ReadInt16LittleEndian(packed[2..]);
        var habit = habits[packed[4] >> 5];
        int step = steps[packed[4] & 31];
        packed = packed[5..];
        target[0] = (short)before;
        if (target.Length > channels)
            target[channels] = (short)last;
        for (int i = 2, at = 2 * channels; i < Block && at < target.Length; i++, at += channels)
        {
            int bit = (i - 2) * 6, missed = (packed[bit >> 3] | packed[(bit >> 3) + 1] << 8) >> (bit & 7) & 63;
            (before, last) = (last, Next(habit, last, before, (missed - 32) * step));
            target[at] = (short)last;
        }
    }

    static int Next((int Last, int Before) habit, int last, int before, int missed) =>
        Math.Clamp((habit.Last * last + habit.Before * before >> 6) + missed, short.MinValue, short.MaxValue);

    static void PackBlock(short[] block, Span<byte> packed)
    {
        // The habit that misses least at its worst, and then the step that comes out closest.
        int best = 0, least = int.MaxValue;
        for (int h = 0; h < habits.Length; h++)
        {
            int worst = 0;
            for (int i = 2; i < Block; i++)
                worst = Math.Max(worst, Math.Abs(block[i] - (habits[h].Last * block[i - 1] + habits[h].Before * block[i - 2] >> 6)));
            if (worst < least)
                (best, least) = (h, worst);
        }
        int fitting = Math.Max(0, Array.FindIndex(steps, s => s * 31 >= least)), chosen = fitting;
        double error = double.MaxValue;
        for (int s = Math.Max(0, fitting - 2); s <= Math.Min(fitting + 1, steps.Length - 1); s++)
            if (Try(block, habits[best], steps[s], []) is var got && got < error)
                (chosen, error) = (s, got);
        BinaryPrimitives.WriteInt16LittleEndian(packed, block[0]);
        BinaryPrimitives.WriteInt16LittleEndian(packed[2..], block[1]);
        packed[4] = (byte)(best << 5 | chosen);
        Try(block, habits[best], steps[chosen], packed[5..]);
    }

    /// <summary>Packs with what the reader will have heard so far, so that errors don't add up, and says how large they are.</summary>
    static double Try(short[] block, (int Last, int Before) habit, int step, Span<byte> packed)
    {
        int before = block[0], last = block[1];
        double error = 0;
        for (int i = 2; i < Block; i++)
        {
            int expected = habit.Last * last + habit.Before * before >> 6;
            int missed = Math.Clamp((int)Math.Round((double)(block[i] - expected) / step), -32, 31);
            (before, last) = (last, Next(habit, last, before, missed * step));
            double off = last - block[i];
            error += off * off;
            if (packed.Length == 0)
                continue;
            int bit = (i - 2) * 6, value = missed + 32 << (bit & 7);
            packed[bit >> 3] |= (byte)value;
            packed[(bit >> 3) + 1] |= (byte)(value >> 8);
        }
        return error;
    }
}
