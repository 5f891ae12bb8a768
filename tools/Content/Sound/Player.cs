/*
 * Turns written notes into sampled sound in two stages. Perform gives each note a start, an end
 * and a velocity with small seeded deviations, begun early by the delay that Slowness measures on
 * a trial note. Record then asks for a list of strokes for each player, has Messages turn it into
 * MIDI events in order of time, and has Play feed them to a new synthesizer whose output is added
 * to one shared tape. Stroke times are multiples of Grid, which is also the synthesizer's block
 * size, so events fall between two blocks.
 */
using MeltySynth;

namespace Orvane.Content.Sound;

/// <summary>Plays a part's notes on its instrument as a person would: never quite on time, never twice alike, with breath and slides.</summary>
static class Player
{
    /// <summary>The synthesizer starts notes on this grid.</summary>
    public const int Grid = 64;
    /// <summary>
    /// A slide lasts a fourteenth of a second, about 71 ms, counted in samples.
    /// </summary>
    const int Slide = Tape.Rate / 14;

    /// <summary>A note with its place on the tape, and the eighth it was written at.</summary>
    public readonly record struct Stroke(double Written, int Start, int End, int Pitch, int Velocity, Touch Touch);

    /// <summary>
    /// Order settles events that share a time: 0 releases keys, 1 sets bends and breath, 2 strikes,
    /// so a new note starts with its own bend already in place.
    /// </summary>
    readonly record struct Message(int Time, int Order, Action<Synthesizer> Send);

    /// <summary>Written notes as they are played. Times go through <paramref name="clock"/>, which knows tempo and swing.</summary>
    public static List<Stroke> Perform(Part part, IEnumerable<Note> notes, Func<double, double> clock, Meter meter, int seed)
    {
        // The same seed gives the same performance. Adding two random numbers makes small
        // deviations likelier than large ones, within plus or minus the spread.
        var random = new Random(seed);
        double Around(double spread) => (random.NextDouble() + random.NextDouble() - 1) * spread;
        var strokes = new List<Stroke>();
        double early = Slowness(part, notes);
        foreach (var together in notes.GroupBy(n => n.Start).OrderBy(g => g.Key))
        {
            // The strings of a chord are struck one after another, on the beat downwards, off it upwards.
            bool isUp = together.Key % meter.Beat > 0.01;
            var chord = (isUp ? together.OrderByDescending(n => n.Pitch) : together.OrderBy(n => n.Pitch)).ToList();
            // One shift in milliseconds serves the whole chord, so its notes stay together and
            // only the strum spreads them.
            double off = part.Late - early + Around(part.Players > 1 ? 18 : 6), accent = together.Key % meter.Bar < 0.01 ? 5 : isUp ? -4 : 2;
            for (int i = 0; i < chord.Count; i++)
            {
                var note = chord[i];
                // With a strum of 10 the third string sounds 20 ms after the first on a downstroke
                // and 14 ms on an upstroke.
                double start = clock(note.Start) + (off + i * part.Strum * (isUp ? 0.7 : 1)) / 1000;
                double share = note.Touch.HasFlag(Touch.Short) ? 0.45 : note.Touch.HasFlag(Touch.Exact) ? 1 : part.Breath ? 0.96 : 0.9;
                // Both ends go through the clock, so the length follows tempo and swing. The strum
                // delay is left out here, so strings of equal length and touch are released
                // together, but none is held for less than 40 ms.
                double end = Math.Max(start + 0.04, clock(note.Start) + (clock(note.Start + note.Length) - clock(note.Start)) * share + off / 1000);
                double velocity = note.Strength + accent + Around(6) - (isUp ? 0.5 * i : 0);
                strokes.Add(new(note.Start, Samples(start), Samples(end), note.Pitch, (int)Math.Clamp(velocity, 12, 127), note.Touch));
            }
        }
        // A key has to come up before it is struck again.
        foreach (var same in Enumerable.Range(0, strokes.Count).GroupBy(i => strokes[i].Pitch))
            foreach (var (i, next) in same.Zip(same.Skip(1)))
                strokes[i] = strokes[i] with { End = Math.Min(strokes[i].End, Math.Max(strokes[next].Start - Grid, strokes[i].Start + Grid)) };
        return strokes;

        // Rounds to the nearest grid step: 1000 samples become 1024, which is 16 steps. A time
        // before the tape begins becomes 0.
        static int Samples(double seconds) => Math.Max(0, (int)Math.Round(seconds * Tape.Rate / Grid) * Grid);
    }

    /// <summary>
    /// Milliseconds until an instrument speaks in the middle of its part. Players know theirs and begin early enough to be heard in time.
    /// </summary>
    static double Slowness(Part part, IEnumerable<Note> notes)
    {
        const int Window = Grid * 4, Most = 150;
        var preset = Find(part);
        var pitches = notes.Select(n => n.Pitch).Order().ToList();
        if (preset.BankNumber == 128 || pitches.Count == 0)
            return 0;
        var synth = Seat(preset, out int channel);
        // The middle one of the sorted pitches stands for the part, struck at a medium velocity on
        // a synthesizer used for nothing else.
        synth.NoteOn(channel, pitches[pitches.Count / 2], 80);
        var loudness = new double[Tape.Rate / 2 / Window];
        float[] left = new float[Window], right = new float[Window];
        for (int i = 0; i < loudness.Length; i++)
        {
            synth.Render(left, right);
            loudness[i] = left.Max(Math.Abs);
        }
        // The first window whose peak reaches half of the loudest counts as the moment of
        // speaking. Its start is turned into milliseconds and 10 are taken off, so an instrument
        // that speaks in the first window gives -10, clamped to 0.
        return Math.Clamp(Array.FindIndex(loudness, l => l >= loudness.Max() / 2) * Window * 1000.0 / Tape.Rate - 10, 0, Most);
    }

    static Preset Find(Part part) =>
        Instruments.Find(part.Instrument) ?? throw new ContentException($"There is no instrument \"{part.Instrument}\" for {part.Name}.");

    /// <summary>Drums have a channel of their own.</summary>
    static Synthesizer Seat(Preset preset, out int channel)
    {
        var synth = new Synthesizer(Instruments.Font,
            new SynthesizerSettings(Tape.Rate) { BlockSize = Grid, MaximumPolyphony = 96, EnableReverbAndChorus = false });
        // Channel 9 is the MIDI drum channel, where the synthesizer adds 128 to the bank by
        // itself; that is why bank 0 is sent there. The bank has to be chosen before the program.
        channel = preset.BankNumber == 128 ? 9 : 0;
        synth.ProcessMidiMessage(channel, 0xB0, 0, channel == 9 ? 0 : preset.BankNumber);
        synth.ProcessMidiMessage(channel, 0xC0, preset.PatchNumber, 0);
        return synth;
    }

    /// <summary>Records a part, each of its players in a place of their own.</summary>
    public static Tape Record(Part part, Func<int, List<Stroke>> performance, int length)
    {
        var tape = new Tape(length);
        for (int player = 0; player < part.Players; player++)
        {
            // Seats run evenly from -1 to 1, so three players sit at -1, 0 and 1. A single player
            // is taken apart to avoid dividing by zero.
            double seat = part.Players == 1 ? 0 : 2.0 * player / (part.Players - 1) - 1;
            var synth = Seat(Find(part), out int channel);
            void Control(int number, double value) => synth.ProcessMidiMessage(channel, 0xB0, number, (int)Math.Clamp(Math.Round(value), 0, 127));
            Control(10, 64 + 0.63 * Math.Clamp(part.Pan + seat * 55, -100, 100));
            // Nobody in a section is quite in tune.
            Control(101, 0);
            // Controllers 101 and 100 select fine tuning, and only then does controller 6 set it,
            // with 64 in tune. The outermost seats round to 60 and 68, about 6 cents flat and
            // sharp.
            Control(100, 1);
            Control(6, 64 + seat * 4.5);
            Play(synth, Messages(performance(player), channel, part.Breath), tape);
        }
        // The filters run once over the sum of all players; a cut of 0 leaves the tape as it is.
        if (part.LowCut > 0)
            tape.Pass(() => Filter.LowCut(part.LowCut));
        if (part.HighCut > 0)
            tape.Pass(() => Filter.HighCut(part.HighCut));
        return tape;
    }

    static void Play(Synthesizer synth, List<Message> messages, Tape tape)
    {
        Span<float> left = stackalloc float[Grid], right = stackalloc float[Grid];
        int next = 0;
        for (int time = 0; time < tape.Length; time += Grid)
        {
            // Sends what is due before the block is rendered. This single pass relies on the
            // messages being sorted by time.
            for (; next < messages.Count && messages[next].Time <= time; next++)
                messages[next].Send(synth);
            synth.Render(left, right);
            // The synthesizer renders a whole block even at the end of the tape, where only the
            // samples that still fit are added.
            int count = Math.Min(Grid, tape.Length - time);
            for (int i = 0; i < count; i++)
            {
                tape.Left[time + i] += left[i];
                tape.Right[time + i] += right[i];
            }
        }
    }

    static List<Message> Messages(List<Stroke> strokes, int channel, bool hasBreath)
    {
        var messages = new List<Message>();
        foreach (var stroke in strokes)
        {
            messages.Add(new(stroke.End, 0, s => s.NoteOff(channel, stroke.Pitch)));
            messages.Add(new(stroke.Start, 2, s => s.NoteOn(channel, stroke.Pitch, stroke.Velocity)));
            // The bend rises from -1 to 0 along a square root, so half of it is gone after a
            // quarter of the slide. The loop runs past Slide so that its last step lands on
            // exactly 0 and leaves the channel in tune.
            if (stroke.Touch.HasFlag(Touch.Slide))
                for (int t = 0; t < Slide + Grid * 2; t += Grid * 2)
                    Bend(stroke.Start + t, -Math.Max(0, 1 - Math.Sqrt((double)t / Slide)));
            if (hasBreath)
                Breathe(stroke);
        }
        return [.. messages.OrderBy(m => m.Time).ThenBy(m => m.Order)];

        void Bend(int time, double by)
        {
            // A bend has 14 bits with 8192 as its centre, so -1 gives 1. The low seven bits are
            // sent first.
            int value = (int)Math.Clamp(8192 + by * 8191, 0, 16383);
            messages.Add(new(time, 1, s => s.ProcessMidiMessage(channel, 0xE0, value & 127, value >> 7)));
        }

        void Breathe(Stroke stroke)
        {
            double length = stroke.End - stroke.Start, seconds = length / Tape.Rate;
            for (int t = 0; t < length; t += Grid * 16)
            {
                double share = t / length, depth = Math.Min(1, seconds / 0.8);
                // In a note of 0.8 seconds or more, expression climbs from 86 to 112 at 35% of its
                // length and sinks to 92 at the end; shorter notes swell less.
                int swell = (int)(112 - depth * (share < 0.35 ? 26 * (1 - share / 0.35) : 20 * (share - 0.35) / 0.65));
                // Vibrato waits 0.22 seconds, then grows for 0.4 seconds up to about 36, so short
                // notes stay plain.
                int tremble = (int)(Math.Clamp((double)t / Tape.Rate - 0.22, 0, 0.4) * 90);
                messages.Add(new(stroke.Start + t, 1, s =>
                {
                    s.ProcessMidiMessage(channel, 0xB0, 11, swell);
                    s.ProcessMidiMessage(channel, 0xB0, 1, tremble);
                }));
            }
        }
    }
}
