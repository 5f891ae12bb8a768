namespace Orvane.Engine;

/// <summary>
/// Recorded sound, 16 bits a sample at <see cref="Rate"/>, packed in its bundle. Short ones are decoded while they are
/// first heard, and kept; long ones and loops are decoded anew by each voice.
/// </summary>
[Shared]
public sealed class SoundClip
{
    public const int Rate = 48000;

    /// <summary>So many samples of the loop's start are packed once more behind the end.</summary>
    internal const int Overhang = Rate / 200;

    const int HeadLength = 12;
    const int KeepUpTo = Rate * 8;

    readonly BundleFile? bundle;
    readonly string name = "";
    short[]? kept;
    int keptLength;
    SoundReader? keeper;
    bool isKnownDamaged;

    /// <summary>Takes samples of left and right in turn, or of one channel.</summary>
    public SoundClip(short[] samples, int channels, int loopStart = 0)
    {
        (Channels, LoopStart, Length) = (channels, loopStart, samples.Length / channels);
        (kept, keptLength) = (samples, Length);
    }

    SoundClip(BundleFile bundle, string name, int channels, int length, int loopStart) =>
        (this.bundle, this.name, Channels, Length, LoopStart) = (bundle, name, channels, length, loopStart);

    public int Channels { get; }

    /// <summary>Samples of one channel.</summary>
    public int Length { get; }

    /// <summary>Where a looping clip goes on after its end, so that an opening is heard only once.</summary>
    public int LoopStart { get; }

    public float Seconds => (float)Length / Rate;

    public static SoundClip? Load(BundleFile bundle, string name)
    {
        Span<byte> head = stackalloc byte[HeadLength];
        if (!bundle.ReadInto(name, AssetKind.Sound, 0, head))
            return null;
        int channels = BitConverter.ToInt32(head), length = BitConverter.ToInt32(head[4..]), loopStart = BitConverter.ToInt32(head[8..]);
        if (channels is 1 or 2 && length > 0 && loopStart >= 0 && loopStart < length)
            return new(bundle, name, channels, length, loopStart);
        bundle.Complain($"Sound {name} in bundle {bundle.FilePath} is damaged.");
        return null;
    }

    /// <summary>The bytes to put into a bundle.</summary>
    /// <param name="loopStart">None for a sound that is heard once.</param>
    public static byte[] Pack(ReadOnlySpan<short> samples, int channels, int? loopStart = null)
    {
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(channels);
        writer.Write(samples.Length / channels);
        writer.Write(loopStart ?? 0);
        var beyond = new short[OpusPackets.Samples * channels];
        if (loopStart * channels is int start)
            for (int i = 0; i < beyond.Length; i++)
                beyond[i] = samples[start + i % (samples.Length - start)];
        OpusPackets.Write([.. samples, .. beyond], channels, bytes);
        return bytes.ToArray();
    }

    /// <summary>All of it, left and right in turn; what cannot be read is silent.</summary>
    public ReadOnlySpan<short> ReadAll() => Kept(0, Length);

    internal bool NeedsOwnReader(bool isLooping) => bundle != null && (isLooping || Length > KeepUpTo);

    internal ReadOnlySpan<short> Kept(int index, int count)
    {
        kept ??= new short[Length * Channels];
        while (keptLength < index + count)
        {
            int more = Math.Min(OpusPackets.Samples, Length - keptLength);
            (keeper ??= new(this)).At(keptLength, more).CopyTo(kept.AsSpan(keptLength * Channels));
            if ((keptLength += more) == Length)
                keeper = null;
        }
        return kept.AsSpan(index * Channels, count * Channels);
    }

    /// <summary>Once, however many of its packets are spoilt.</summary>
    internal void ReportDamage()
    {
        if (!isKnownDamaged)
            bundle!.Complain($"Sound {name} in bundle {bundle.FilePath} is damaged.");
        isKnownDamaged = true;
    }

    internal bool ReadPacket(int packet, Span<byte> target) => bundle!.ReadInto(name, AssetKind.Sound, HeadLength + (long)packet * target.Length, target);
}
