using Concentus;
using Concentus.Enums;

namespace Orvane.Engine;

/// <summary>Sound as Opus packets of one size, so that the place of each is known without an index.</summary>
static class OpusPackets
{
    /// <summary>Samples of one channel in a packet: 20 milliseconds.</summary>
    public const int Samples = SoundClip.Rate / 50;

    // The same bytes and the same sound on every machine, whatever libraries it has.
    static OpusPackets() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    /// <summary>64 kilobits a second for one channel, 112 for two.</summary>
    public static int BytesFor(int channels) => channels == 1 ? 160 : 280;

    public static IOpusDecoder NewDecoder(int channels) => OpusCodecFactory.CreateDecoder(SoundClip.Rate, channels);

    /// <summary>Packet 0 only takes up the codec's delay; packet 1 decodes to the first samples, and so on.</summary>
    public static void Write(ReadOnlySpan<short> samples, int channels, Stream target)
    {
        using var encoder = OpusCodecFactory.CreateEncoder(SoundClip.Rate, channels, OpusApplication.OPUS_APPLICATION_RESTRICTED_LOWDELAY);
        Span<byte> packet = stackalloc byte[BytesFor(channels)];
        (encoder.Bitrate, encoder.UseVBR, encoder.Complexity) = (packet.Length * 8 * SoundClip.Rate / Samples, false, 8);

        int step = Samples * channels, packets = 1 + (samples.Length + step - 1) / step;
        var padded = new short[packets * step];
        samples.CopyTo(padded.AsSpan((Samples - encoder.Lookahead) * channels));
        for (int at = 0; at < padded.Length; at += step)
        {
            if (encoder.Encode(padded.AsSpan(at, step), Samples, packet, packet.Length) != packet.Length)
                throw new InvalidOperationException("The encoder did not keep to its size of a packet.");
            target.Write(packet);
        }
    }
}
