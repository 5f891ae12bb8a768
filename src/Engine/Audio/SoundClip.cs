using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>
/// Recorded sound, 16 bits a sample at <see cref="Rate"/>. Short ones are read once and kept;
/// long ones are read piece by piece while they play.
/// </summary>
public sealed class SoundClip
{
    public const int Rate = 44100;
    const int HeadLength = 16;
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
                ReadFile(0, all);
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
        var bytes = new byte[HeadLength + samples.Length * 2];
        BitConverter.TryWriteBytes(bytes, channels);
        BitConverter.TryWriteBytes(bytes.AsSpan(4), samples.Length / channels);
        BitConverter.TryWriteBytes(bytes.AsSpan(8), loopStart);
        MemoryMarshal.AsBytes(samples).CopyTo(bytes.AsSpan(HeadLength));
        return bytes;
    }

    internal ReadOnlySpan<short> Samples => samples!.Value;

    /// <summary>Fills the target from a sample on; what cannot be read stays silent.</summary>
    internal void ReadFile(int from, Span<short> target)
    {
        if (!bundle!.ReadInto(name, AssetKind.Sound, HeadLength + (long)from * Channels * 2, MemoryMarshal.AsBytes(target)))
            target.Clear();
    }
}
