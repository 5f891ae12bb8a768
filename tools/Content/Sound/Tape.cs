/*
 * Holds a recording as two float arrays of equal length, which every method must keep equal.
 * Sounds are mixed in with Add, shaped with Scale, Pass and Hold, shortened with Cut or TrimEnd,
 * and at last rounded to 16 bits by ToSamples. Shortening replaces the arrays, so a reference to
 * Left or Right taken earlier goes stale.
 */
namespace Orvane.Content.Sound;

/// <summary>Recorded sound, left and right.</summary>
sealed class Tape(int length)
{
    public const int Rate = SoundClip.Rate;

    public float[] Left { get; private set; } = new float[length];
    public float[] Right { get; private set; } = new float[length];
    public int Length => Left.Length;

    /// <summary>
    /// Walks both channels at every reading and throws on an empty tape, as Max does.
    /// </summary>
    public float Peak => Math.Max(Left.Max(Math.Abs), Right.Max(Math.Abs));

    /// <summary>
    /// What reaches past the end is dropped: 50 samples added at 80 to a tape of 100 leave 20. The
    /// place must not be negative.
    /// </summary>
    public void Add(Tape other, double gain, int at = 0)
    {
        int count = Math.Min(other.Length, Length - at);
        for (int i = 0; i < count; i++)
        {
            Left[at + i] += other.Left[i] * (float)gain;
            Right[at + i] += other.Right[i] * (float)gain;
        }
    }

    public Tape Part(int start, int end) => new(0) { Left = Left[start..end], Right = Right[start..end] };

    public void Scale(double gain)
    {
        for (int i = 0; i < Length; i++)
        {
            Left[i] *= (float)gain;
            Right[i] *= (float)gain;
        }
    }

    /// <summary>
    /// Takes a maker instead of a filter, so that each channel runs through one of its own.
    /// </summary>
    public void Pass(Func<Filter> filter)
    {
        Filter left = filter(), right = filter();
        for (int i = 0; i < Length; i++)
        {
            Left[i] = (float)left.Next(Left[i]);
            Right[i] = (float)right.Next(Right[i]);
        }
    }

    /// <summary>Rounds off what is louder than three quarters of the ceiling, so that nothing gets past it.</summary>
    public void Hold(double ceiling)
    {
        // With a ceiling of 1, values up to 0.75 stay as they are and 1.0 becomes 0.75 + 0.25 *
        // tanh(1), about 0.94. The curve leaves the knee at slope 1, so there is no kink.
        double knee = ceiling * 0.75, rest = ceiling - knee;
        for (int i = 0; i < Length; i++)
        {
            Left[i] = Bend(Left[i]);
            Right[i] = Bend(Right[i]);
        }

        float Bend(float x) => Math.Abs(x) <= knee ? x : (float)Math.CopySign(knee + rest * Math.Tanh((Math.Abs(x) - knee) / rest), x);
    }

    public void Cut(int length)
    {
        Left = Left[..Math.Min(length, Length)];
        Right = Right[..Math.Min(length, Length)];
    }

    /// <summary>Ends where hardly anything is heard any more, and fades up to there.</summary>
    public void TrimEnd(int fade)
    {
        // At least one sample stays. A silent tape keeps its full length, because nothing is less
        // than a threshold of 0.
        double quiet = Peak * 0.003;
        int end = Length;
        while (end > 1 && Math.Abs(Left[end - 1]) < quiet && Math.Abs(Right[end - 1]) < quiet)
            end--;
        (Left, Right) = (Left[..end], Right[..end]);
        fade = Math.Min(fade, end);
        for (int i = 0; i < fade; i++)
        {
            // Runs backwards from the last sample, which becomes 0; with a fade of 4 the gains are
            // 0, 0.44, 0.75 and 0.94.
            float gain = (float)i / fade;
            Left[end - 1 - i] *= gain * (2 - gain);
            Right[end - 1 - i] *= gain * (2 - gain);
        }
    }

    /// <summary>16 bits a sample, left and right in turn, or one channel when both are the same.</summary>
    public short[] ToSamples(out int channels)
    {
        channels = Left.AsSpan().SequenceEqual(Right) ? 1 : 2;
        var samples = new short[Length * channels];
        for (int i = 0; i < Length; i++)
        {
            samples[i * channels] = Round(Left[i]);
            // With one channel both writes hit the same place with the same value.
            samples[i * channels + channels - 1] = Round(Right[i]);
        }
        return samples;

        // Clamping comes first, since a louder value would not fit a short.
        static short Round(float x) => (short)Math.Round(Math.Clamp(x, -1, 1) * short.MaxValue);
    }
}
