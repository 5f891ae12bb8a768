using Concentus;

namespace Orvane.Engine;

/// <summary>Decodes a packed clip as it is heard. It holds the last two packets, so that a sample and its neighbour are always at hand.</summary>
sealed class SoundReader(SoundClip clip)
{
    /// <summary>A packet leans on those before it: after a jump so many are decoded for nothing.</summary>
    const int RunUp = 6;

    readonly IOpusDecoder decoder = OpusPackets.NewDecoder(clip.Channels);
    readonly short[] window = new short[2 * OpusPackets.Samples * clip.Channels];
    int nextPacket;

    int WindowEnd => (nextPacket - 1) * OpusPackets.Samples;

    int WindowStart => WindowEnd - 2 * OpusPackets.Samples;

    /// <summary>So many samples of each channel, left and right in turn; a packet's worth at most.</summary>
    public Span<short> At(int index, int count)
    {
        if (index < WindowStart || index + count > WindowEnd)
            DecodeUpTo((index + count - 1) / OpusPackets.Samples + 1);
        return window.AsSpan((index - WindowStart) * clip.Channels, count * clip.Channels);
    }

    /// <summary>
    /// Goes from the end to the start of the loop. The codec's noise differs at the two places,
    /// so what was packed beyond the end fades into the start.
    /// </summary>
    public void Rewind()
    {
        Span<short> beyond = stackalloc short[SoundClip.Overhang * clip.Channels];
        At(clip.Length, SoundClip.Overhang).CopyTo(beyond);
        var start = At(clip.LoopStart, SoundClip.Overhang);
        for (int i = 0; i < start.Length; i++)
            start[i] = (short)float.Lerp(beyond[i], start[i], (float)i / start.Length);
    }

    void DecodeUpTo(int packet)
    {
        if (packet < nextPacket || packet > nextPacket + RunUp)
        {
            decoder.ResetState();
            nextPacket = Math.Max(0, packet - RunUp);
        }
        var newer = window.AsSpan(window.Length / 2);
        for (; nextPacket <= packet; nextPacket++)
        {
            newer.CopyTo(window);
            if (!Decode(nextPacket, newer))
                newer.Clear();
        }
    }

    bool Decode(int packet, Span<short> target)
    {
        Span<byte> bytes = stackalloc byte[OpusPackets.BytesFor(clip.Channels)];
        try
        {
            return clip.ReadPacket(packet, bytes) && decoder.Decode(bytes, target, OpusPackets.Samples) == OpusPackets.Samples;
        }
        catch (OpusException)
        {
            // A damaged packet is a moment of silence.
            clip.ReportDamage();
            return false;
        }
    }
}
