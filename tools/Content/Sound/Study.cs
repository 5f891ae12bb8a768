/*
 * Lets a writer check sound without the game. Listen looks for a score with the given name first
 * and only then for effects, and either way ends with a Tape that Write saves as WAV and Draw
 * turns into a PNG. For a score it also prints measurements: level by octave and by section, and
 * the notes that Clashes finds doubtful. Draw stacks the notes above the spectrum, and the
 * spectrum gets its frequencies from the recursive Transform. Nothing is kept between calls.
 */
using System.Numerics;
using SkiaSharp;

namespace Orvane.Content.Sound;

/// <summary>For whoever writes: a tune or an effect as a WAV file, a picture of its notes and its spectrum, and what may sound wrong.</summary>
static class Study
{
    const int Width = 1800, Roll = 700, Spectrum = 400;
    static readonly SKColor[] colors = [SKColors.Orange, SKColors.DeepSkyBlue, SKColors.LimeGreen, SKColors.HotPink,
        SKColors.Gold, SKColors.Violet, SKColors.Tomato, SKColors.Aquamarine];

    /// <summary>A score by its file's name, or all effects whose event holds the name.</summary>
    public static int Listen(string name, string folder)
    {
        Directory.CreateDirectory(folder);
        // A score must match the whole name, apart from case, and wins over effects; for an
        // effect, a part of the event's name is enough, so one call may write many files.
        if (SoundBaker.Scores.FirstOrDefault(f => Path.GetFileNameWithoutExtension(f).Equals(name, StringComparison.OrdinalIgnoreCase)) is { } file)
        {
            var score = Score.Read(file);
            var recording = Band.Play(score);
            Console.WriteLine(
                $"{name}: {recording.Tape.Length / (double)Tape.Rate:0.0} s, loudness {Loudness.Of(recording.Tape):0.0}, peak {recording.Tape.Peak:0.00}");
            Console.WriteLine("  by octaves from 40 Hz up: " + string.Join(" ", Octaves(recording.Tape).Select(d => $"{d:0}")));
            Console.WriteLine("  by sections: " + string.Join(" ", Sections(score, recording.Tape).Select(s => $"{s.Name} {s.Loudness:0.0}")));
            foreach (var clash in Clashes(score))
                Console.WriteLine("  " + clash);
            Write(recording.Tape, Path.Combine(folder, name + ".wav"));
            Draw(recording.Tape, score, Path.Combine(folder, name + ".png"));
            return 0;
        }
        var effects = SoundBaker.Effects.SelectMany(Effect.Read).Where(e => e.Event.Contains(name, StringComparison.OrdinalIgnoreCase)).ToList();
        if (effects.Count == 0)
            throw new ContentException($"There is neither a score nor an effect {name}.");
        foreach (var effect in effects)
            for (int take = 0; take < effect.Takes.Length; take++)
            {
                var tape = effect.Play(take);
                // Slashes would be taken for folders. Event a/b with switch X gives a-bX1 for take
                // 0, since takes count from 0 in code and from 1 for people.
                var path = Path.Combine(folder, $"{effect.Event.Replace('/', '-')}{effect.Switch}{take + 1}");
                Console.WriteLine($"{effect.Event} {effect.Switch} {take + 1}: {tape.Length / (double)Tape.Rate:0.00} s, peak {tape.Peak:0.00}");
                Write(tape, path + ".wav");
                Draw(tape, null, path + ".png");
            }
        return 0;
    }

    /// <summary>Decibels in each octave; a balanced tune falls slowly from the second on.</summary>
    static IEnumerable<double> Octaves(Tape tape)
    {
        // Nine bands come out, the last from 10240 to 20480 Hz, because the next start would be
        // beyond 15000.
        for (double hertz = 40; hertz < 15000; hertz *= 2)
        {
            // Each band gets new filters, so nothing carries over from the band before. Only the
            // left channel is measured, and a mean square of 0.01 reads as -20 decibels.
            Filter low = Filter.LowCut(hertz), high = Filter.HighCut(hertz * 2);
            yield return 10 * Math.Log10(tape.Left.Average(x => Math.Pow(high.Next(low.Next(x)), 2)));
        }
    }

    static IEnumerable<(string Name, double Loudness)> Sections(Score score, Tape tape)
    {
        // Samples for one unit of score time. A looped tune's tape is taken to be longer than its
        // score by 3 * Tempo / 30 units: 12 at tempo 120, which is three seconds when a unit is
        // half a beat.
        double scale = tape.Length / (score.Length + (score.LoopStart == null ? 0 : 3 * score.Tempo / 30));
        for (int i = 0; i < score.Sections.Count; i++)
        {
            // The last section has no successor and ends with the score, so the extra tail of a
            // looped tape is not measured.
            int start = (int)(score.Sections[i].Time * scale), end = (int)((i + 1 < score.Sections.Count ? score.Sections[i + 1].Time : score.Length) * scale);
            yield return (score.Sections[i].Name, Loudness.Of(tape.Part(start, end)));
        }
    }

    /// <summary>Held notes on strong beats that lie outside the key or a half step above a note of the chord.</summary>
    static IEnumerable<string> Clashes(Score score)
    {
        // Drums are left out because their pitch picks no tone. An instrument that isn't found
        // gives null, which is not 128, so its notes are still checked.
        foreach (var (part, notes) in score.Notes.Where(p => Instruments.Find(p.Key.Instrument)?.BankNumber != 128))
            foreach (var note in notes.Where(n => n.Start % 2 < 0.01 && n.Length >= 1.5))
            {
                // The last chord that has begun is the one sounding, so chords must be in order of
                // time. The 0.01 forgives small rounding in the note's start.
                var chord = score.Chords.FindLast(c => c.Time <= note.Start + 0.01).Chord;
                // Over a C major chord in the key of C, E passes as a chord note and D as a key
                // note, but F is reported for rubbing against the E below it, and F# for being
                // outside the key.
                if (chord.Has(note.Pitch) || score.Key.Has(note.Pitch) && !chord.Has(note.Pitch - 1))
                    continue;
                var section = score.Sections.FindLast(s => s.Time <= note.Start + 0.01);
                // Time counts in half beats and people count from 1: with a bar of 8, a note 10
                // units into its section is in bar 2, beat 2.
                yield return $"{section.Name} bar {Math.Floor((note.Start - section.Time) / score.Meter.Bar) + 1} beat " +
                    $"{(note.Start - section.Time) % score.Meter.Bar / 2 + 1}: {part.Name} has {"C C# D D# E F F# G G# A A# B".Split(' ')[note.Pitch % 12]}";
            }
    }

    static void Write(Tape tape, string path)
    {
        var samples = tape.ToSamples(out int channels);
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        // The size counts everything after itself: the header's 44 bytes less the first 8, plus
        // two bytes a sample.
        file.Write(36 + samples.Length * 2);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)channels);
        file.Write(Tape.Rate);
        file.Write(Tape.Rate * channels * 2);
        file.Write((short)(channels * 2));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(samples.Length * 2);
        // The samples go out as they lie in memory, which suits WAV on a little-endian machine;
        // the numbers above are written little-endian by BinaryWriter anyway.
        file.Write(System.Runtime.InteropServices.MemoryMarshal.AsBytes(samples.AsSpan()));
    }

    static void Draw(Tape tape, Score? score, string path)
    {
        // An effect has no notes, so its picture is the spectrum alone, 400 high instead of 1100.
        int top = score == null ? 0 : Roll;
        using var surface = SKSurface.Create(new SKImageInfo(Width, top + Spectrum));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.Black);
        using var paint = new SKPaint { IsAntialias = true };
        using var font = new SKFont(SKTypeface.Default, 13);
        if (score != null)
            DrawNotes(canvas, score, paint, font);
        using var picture = new SKBitmap(Width, Spectrum);
        DrawSpectrum(tape, picture);
        canvas.DrawBitmap(picture, 0, top, new SKSamplingOptions());
        using var png = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(path);
        png.SaveTo(file);
    }

    static void DrawNotes(SKCanvas canvas, Score score, SKPaint paint, SKFont font)
    {
        float scale = (float)(Width / score.Length);
        foreach (var (time, name) in score.Sections)
        {
            paint.Color = SKColors.Gray;
            canvas.DrawLine((float)time * scale, 0, (float)time * scale, Roll, paint);
            canvas.DrawText(name, (float)time * scale + 3, 14, SKTextAlign.Left, font, paint);
        }
        int color = 0;
        foreach (var (part, notes) in score.Notes)
        {
            paint.Color = colors[color % colors.Length];
            // The counter moves on here, after choosing the colour, so name and bars match. Drums
            // take a colour and a line too, though no bars are drawn for them. Colours repeat
            // after eight parts.
            canvas.DrawText(part.Name, 4, 34 + 16 * color++, SKTextAlign.Left, font, paint);
            // A half step is 8 pixels and a bar 6, which leaves a gap: pitch 60 lies at 700 - 36 *
            // 8 = 412. Very short notes stay at least 1.5 wide to be visible.
            if (Instruments.Find(part.Instrument)?.BankNumber != 128)
                foreach (var note in notes)
                    canvas.DrawRect((float)note.Start * scale, Roll - (note.Pitch - 24) * 8, Math.Max(1.5f, (float)note.Length * scale - 1), 6, paint);
        }
    }

    /// <summary>Low at the bottom, 40 Hz to 16 kHz in equal intervals, 80 decibels from black to bright.</summary>
    static void DrawSpectrum(Tape tape, SKBitmap picture)
    {
        // Window must be a power of two for Transform, and Width a multiple of Step, or the last
        // column would be set outside the picture.
        const int Window = 4096, Step = 2;
        for (int x = 0; x < picture.Width; x += Step)
        {
            // The windows spread evenly over the tape, and the last still fits inside it. The
            // product is taken as long because x times the length can pass the range of int. A
            // tape shorter than the window starts at 0, and the remaining bins stay zero.
            int start = (int)((long)x * Math.Max(0, tape.Length - Window) / picture.Width);
            var bins = new Complex[Window];
            // Both channels are summed, and the cosine fades the window in and out, since hard
            // edges would smear over all frequencies.
            for (int i = 0; i < Math.Min(Window, tape.Length); i++)
                bins[i] = (tape.Left[start + i] + tape.Right[start + i]) * (0.5 - 0.5 * Math.Cos(Math.Tau * i / Window));
            Transform(bins);
            for (int y = 0; y < picture.Height; y++)
            {
                // Row 0 is 16000 Hz, the middle row 800 and the bottom nearly 40. The bin index
                // stays in range as long as Tape.Rate is above 16000.
                double hertz = 40 * Math.Pow(400, 1 - (double)y / picture.Height);
                // Four powers of ten in magnitude fill the range from 0 to 1: 0.01 gives 1.15 - 2
                // / 4 = 0.65. The tiny addend keeps the logarithm of silence finite.
                double level = Math.Clamp(1.15 + Math.Log10(bins[(int)(hertz * Window / Tape.Rate)].Magnitude / Window + 1e-9) / 4, 0, 1);
                var color = SKColor.FromHsv((float)(260 - 220 * level), 80, (float)(100 * level));
                for (int i = 0; i < Step; i++)
                    picture.SetPixel(x + i, y, color);
            }
        }
    }

    /// <summary>Fourier's transform, in place.</summary>
    static void Transform(Span<Complex> x)
    {
        // Needs a length that is a power of two, since it halves down to 1.
        if (x.Length == 1)
            return;
        int half = x.Length / 2;
        var halves = new Complex[x.Length];
        // Even places go to the first half and odd ones to the second, in a separate array because
        // x is overwritten while both halves are still being read.
        for (int i = 0; i < half; i++)
            (halves[i], halves[half + i]) = (x[2 * i], x[2 * i + 1]);
        Transform(halves.AsSpan(0, half));
        Transform(halves.AsSpan(half));
        // One turned value serves two results, added for the lower half and subtracted for the
        // upper; for two values a and b that gives a + b and a - b.
        for (int i = 0; i < half; i++)
        {
            var turned = halves[half + i] * Complex.FromPolarCoordinates(1, -Math.PI * i / half);
            (x[i], x[half + i]) = (halves[i] + turned, halves[i] - turned);
        }
    }
}
