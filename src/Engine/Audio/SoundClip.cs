using System.Buffers;
using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>
/// Recorded sound, 16 bits a sample at <see cref="Rate"/>, packed in its bundle. Short ones are read once and kept;
/// long ones are read piece by piece while they play.
/// </summary>
public sealed class SoundClip
{
    public const int Rate = 44100;
    const int HeadLength = 12;
    const int KeepUpTo = Rate * 8;

    readonly BundleFile? bundle;
    readonly string name;
    readonly Lazy<short[]>? samples;

    /// <summary>Takes samples of left and right in turn, or of one channel.</summary>
    public SoundClip(short[] samples, int channels, int loopStart = 0)
    {
        (name, Channels, LoopStart, Length) = ("", channels, loopStart, samples.Length / channels);
        this.samples = new(samples);
    }

    SoundClip(BundleFile bundle, string name, int channels, int length, int loopStart)
    {
        (this.bundle, this.name, Channels, Length, LoopStart) = (bundle, name, channels, length, loopStart);
        if (length <= KeepUpTo)
            samples = new(() =>
            {
                var all = new short[Length * Channels];
                Read(0, all);
                return all;
            });
    }

    public int Channels { get; }

    /// <summary>Samples of one channel.</summary>
    public int Length { get; }

    /// <summary>Where a looping clip goes on after its end, so that an opening is heard only once.</summary>
    public int LoopStart { get; }

    public float Seconds => (float)Length / Rate;

    internal bool IsInMemory => samples != null;

    public static SoundClip? Load(BundleFile bundle, string name)
    {
        Span<byte> head = stackalloc byte[HeadLength];
        if (!bundle.ReadInto(name, AssetKind.Sound, 0, head))
            return null;
        int channels = BitConverter.ToInt32(head), length = BitConverter.ToInt32(head[4..]), loopStart = BitConverter.ToInt32(head[8..]);
        if (channels is 1 or 2 && length > 0 && loopStart >= 0 && loopStart < length)
            return new(bundle, name, channels, length, loopStart);
        Log.Warning($"Sound {name} in bundle {bundle.FilePath} is damaged.");
        return null;
    }

    /// <summary>The bytes to put into a bundle.</summary>
    public static byte[] Pack(ReadOnlySpan<short> samples, int channels, int loopStart = 0)
    {
        int pages = PackedSamples.PagesFor(samples.Length / channels), pageLength = PackedSamples.Page * channels;
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(channels);
        writer.Write(samples.Length / channels);
        writer.Write(loopStart);
        // Where each page ends, counted from the first one's start.
        int end = 0;
        var packed = new byte[pages][];
        for (int i = 0; i < pages; i++)
        {
            packed[i] = PackedSamples.Pack(samples[(i * pageLength)..Math.Min((i + 1) * pageLength, samples.Length)], channels);
            writer.Write(end += packed[i].Length);
        }
        foreach (var page in packed)
            writer.Write(page);
        return bytes.ToArray();
    }

    internal ReadOnlySpan<short> Samples => samples!.Value;

    /// <summary>Fills the target, left and right in turn, from the start of a page on; what cannot be read stays silent.</summary>
    public void Read(int page, Span<short> target)
    {
        int pageLength = PackedSamples.Page * Channels;
        for (; target.Length > 0; target = target[Math.Min(pageLength, target.Length)..])
            ReadPage(page++, target[..Math.Min(pageLength, target.Length)]);
    }

    void ReadPage(int page, Span<short> target)
    {
        // Before the first entry stands the head, which is read for nothing.
        Span<int> ends = stackalloc int[2];
        if (!bundle!.ReadInto(name, AssetKind.Sound, HeadLength + (page - 1) * sizeof(int), MemoryMarshal.AsBytes(ends)))
        {
            target.Clear();
            return;
        }
        int start = page == 0 ? 0 : ends[0], length = Math.Max(0, ends[1] - start);
        var packed = ArrayPool<byte>.Shared.Rent(length);
        if (bundle.ReadInto(name, AssetKind.Sound, HeadLength + PackedSamples.PagesFor(Length) * sizeof(int) + start, packed.AsSpan(0, length)))
            PackedSamples.Unpack(packed.AsSpan(0, length), Channels, target);
        else
            target.Clear();
        ArrayPool<byte>.Shared.Return(packed);
    }
}
