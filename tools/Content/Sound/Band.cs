namespace Orvane.Content.Sound;

/// <summary>Plays a whole score: every part on a tape of its own, balanced by how loud they turn out, in one room.</summary>
static class Band
{
    /// <summary>
    /// A loop is recorded a little past its end and goes back to this long after its start: there both times
    /// the same notes sound, and the same echoes of those before.
    /// </summary>
    const int Overlap = Tape.Rate * 3;
    const int Seam = Tape.Rate / 30;

    public static (Tape Tape, int LoopStart) Play(Score score)
    {
        double repeated = score.Length - (score.LoopStart ?? 0), eighth = 30 / score.Tempo;
        // A repeat is as long as whole steps of the synthesizer, so that both times sound alike to the sample.
        eighth = Math.Round(repeated * eighth * Tape.Rate / Player.Grid) * Player.Grid / Tape.Rate / repeated;
        double Clock(double time)
        {
            double pair = score.SwingUnit * 2, whole = Math.Floor(time / pair), rest = time / pair - whole;
            return eighth * pair * (whole + (rest < 0.5 ? rest * 2 * score.Swing : score.Swing + (rest * 2 - 1) * (1 - score.Swing)));
        }
        int end = (int)Math.Round(Clock(score.Length) * Tape.Rate), loopStart = (int)Math.Round(Clock(score.LoopStart ?? 0) * Tape.Rate);
        int length = end + (score.LoopStart == null ? Tape.Rate * 5 : Overlap);

        Tape mix = new(length), toRoom = new(length);
        // Tapes are large: each is mixed in as soon as it is its turn, and then forgotten.
        foreach (var (part, tape) in score.Notes.Where(p => p.Value.Count > 0).AsParallel().AsOrdered()
            .WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(p => (p.Key, Record(p.Key, p.Value))))
        {
            double loudness = Loudness.Of(tape);
            if (!double.IsFinite(loudness))
                throw new ContentException($"{score.Event} {score.Switch}: {part.Instrument} has none of the notes of {part.Name}.");
            double gain = Loudness.Gain(score.Loudness + part.Level - loudness);
            mix.Add(tape, gain);
            toRoom.Add(tape, gain * part.Room / 100);
        }
        mix.Add(Reverb.Answer(toRoom, score.Room), 1);
        // Nobody hears what lies deeper, but it takes room from all the rest.
        mix.Pass(static () => Filter.LowCut(35));
        mix.Scale(Loudness.Gain(score.Loudness - Loudness.Of(mix)));
        mix.Hold(0.8);
        if (score.LoopStart == null)
            mix.TrimEnd(Tape.Rate);
        else
            Join(mix, loopStart + Overlap);
        return (mix, score.LoopStart == null ? 0 : loopStart + Overlap);

        Tape Record(Part part, List<Note> notes) => Player.Record(part, player =>
        {
            var strokes = Player.Perform(part, notes, Clock, score.Meter, Seed(part.Name, player));
            if (score.LoopStart != null)
                strokes.AddRange(strokes.Where(s => s.Written >= score.LoopStart && s.Start < loopStart + Overlap)
                    .Select(s => s with { Start = s.Start + end - loopStart, End = s.End + end - loopStart }).ToList());
            return strokes;
        }, length);
    }

    /// <summary>Lets the end run into what comes before the place where the loop goes on.</summary>
    static void Join(Tape tape, int loopStart)
    {
        foreach (var channel in (float[][])[tape.Left, tape.Right])
            for (int i = 1; i <= Seam; i++)
                channel[^i] = float.Lerp(channel[loopStart - i], channel[^i], (float)i / Seam);
    }

    public static int Seed(string name, int number) => name.Aggregate(number * 7919 + 17, (hash, c) => unchecked(hash * 31 + c));
}
