/*
 * Makes simple sounds by formula, sample by sample. Record reads the glide and duration from the
 * entry, then multiplies a waveform by an envelope and spreads it over left and right. Noise and
 * swell pass through two Bands in a row, which follow the gliding frequency.
 */
namespace Orvane.Content.Sound;

/// <summary>Plain waveforms for what no instrument does: drops, sweeps, puffs and knocks. They glide and die away.</summary>
static class Waves
{
    public static readonly string[] Names = ["sine", "triangle", "saw", "noise", "wood", "swell"];

    /// <summary>"FROM>TO SECONDS", for example "900>300 0.12". A swell is noise that comes instead of going.</summary>
    public static Tape Record(Entry entry, Part part, double shift, int seed, int length)
    {
        var words = entry.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length != 2)
            throw entry.Error("a waveform is written as FROM>TO SECONDS");
        // The shift counts half steps, so 12 doubles the frequency. A single number without > is
        // both start and end.
        var hertz = words[0].Split('>').Select(w => entry.NumberIn(w) * Math.Pow(2, shift / 12)).ToArray();
        double from = hertz[0], to = hertz[^1], seconds = entry.NumberIn(words[1]), phase = 0;
        var random = new Random(seed);
        var tape = new Tape(length);
        Band band = new(), band2 = new();
        // A tape shorter than SECONDS squeezes the whole glide and fade into it, while a longer
        // one ends in silence.
        int count = Math.Min((int)(seconds * Tape.Rate), length);
        // Pan 0 gives 45 degrees and about 0.71 on each side, so the power stays equal wherever
        // the sound sits.
        double angle = (Math.Clamp(part.Pan, -100, 100) + 100) / 200 * Math.PI / 2;
        for (int i = 0; i < count; i++)
        {
            // Equal times cover equal intervals: halfway from 900 to 300 is about 520, not 600.
            double share = (double)i / count, now = from * Math.Pow(to / from, share);
            // Turns are summed up because the frequency changes; multiplying it by the time would
            // bend the glide.
            phase += now / Tape.Rate;
            double x = part.Instrument switch
            {
                "sine" => Math.Sin(phase * Math.Tau),
                "triangle" => 4 * Math.Abs(phase % 1 - 0.5) - 1,
                "saw" => 2 * (phase % 1) - 1,
                "wood" => Math.Sin(phase * Math.Tau) + 0.6 * Math.Sin(phase * 2.76 * Math.Tau) + 0.3 * (random.NextDouble() * 2 - 1),
                _ => band2.Next(band.Next(random.NextDouble() * 2 - 1, now), now),
            };
            // A swell grows to the end and drops within the last 4 percent. The others rise over
            // Attack in milliseconds and have fallen to about 0.04 halfway.
            double envelope = part.Instrument == "swell"
                ? Math.Pow(share, 2.2) * Math.Min(1, (1 - share) * 25)
                : Math.Exp(-5 * share) * (1 - share) * Math.Min(1, i / (part.Attack / 1000 * Tape.Rate));
            tape.Left[i] = (float)(x * envelope * Math.Cos(angle));
            tape.Right[i] = (float)(x * envelope * Math.Sin(angle));
        }
        return tape;
    }

    /// <summary>Lets a band of frequencies through that may move at every sample.</summary>
    struct Band
    {
        double low, middle;

        public double Next(double x, double hertz)
        {
            // The cap at a seventh of the rate keeps f at or below about 0.87.
            double f = 2 * Math.Sin(Math.PI * Math.Min(hertz, Tape.Rate / 7.0) / Tape.Rate);
            // The order matters, as the next line uses the new low. Both fields carry over between
            // samples, so a Band must not be copied halfway.
            low += f * middle;
            middle += f * (x - low - 0.9 * middle);
            return middle;
        }
    }
}
