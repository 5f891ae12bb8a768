namespace Orvane.Content.Sound;

/// <summary>
/// A figure that is played on whatever chord there is, written as a grid of equal steps, one bar after another between "|":
/// "x" the whole chord (or the drum), "X" harder, "o" softer, "-" holds on, a digit is a step of the scale above the chord's bass
/// (3, 5 and 7 as the chord has them), "v" the fifth below it, "~" leads to the next bass, "a" to "h" are the chord's voices from below.
/// </summary>
sealed class Pattern
{
    public static readonly IReadOnlyDictionary<string, int> Drums = new Dictionary<string, int>
    {
        ["sticks"] = 31, ["kick"] = 36, ["rim"] = 37, ["snare"] = 38, ["clap"] = 39, ["snare2"] = 40, ["hat"] = 42, ["pedal"] = 44, ["open"] = 46,
        ["floor"] = 41, ["low"] = 45, ["mid"] = 47, ["high"] = 50, ["crash"] = 49, ["crash2"] = 57, ["splash"] = 55, ["ride"] = 51, ["bell"] = 53,
        ["tambourine"] = 54, ["cowbell"] = 56, ["bongo"] = 60, ["bongo2"] = 61, ["mute"] = 62,
        ["conga"] = 63, ["conga2"] = 64, ["timbale"] = 65, ["timbale2"] = 66,
        ["cabasa"] = 69, ["maracas"] = 70, ["shaker"] = 82, ["guiro"] = 73, ["guiro2"] = 74, ["claves"] = 75,
        ["wood"] = 76, ["wood2"] = 77, ["ting"] = 80, ["triangle"] = 81,
        ["sleigh"] = 83, ["chimes"] = 84, ["castanets"] = 85,
    };

    readonly List<(int? Drum, string[] Bars)> rows = [];

    public int Bars => rows.Max(r => r.Bars.Length);

    public static Pattern Read(Entry entry)
    {
        var pattern = new Pattern();
        if (entry.Value != "")
            pattern.rows.Add((null, Split(entry.Value)));
        foreach (var row in entry.Below)
            pattern.rows.Add((Drums.TryGetValue(row.Key, out int drum) ? drum : row.Key == "and"
                ? null : throw row.Error("there is no such drum"), Split(row.Value)));
        if (pattern.rows.Count == 0)
            throw entry.Error("the pattern is empty");
        return pattern;

        static string[] Split(string text) => [.. text.Replace(" ", "").Split('|', StringSplitOptions.RemoveEmptyEntries)];
    }

    /// <summary>Plays one bar of it. <paramref name="chordAt"/> knows the chords by time, also those of the bar that follows.</summary>
    public void Play(int bar, double start, double length, Part part, Key key, Func<double, Chord> chordAt, Action<Note> play)
    {
        foreach (var (drum, bars) in rows)
        {
            var steps = bars[bar % bars.Length];
            double step = length / steps.Length;
            for (int i = 0; i < steps.Length; i++)
            {
                if (steps[i] is '.' or '-')
                    continue;
                int end = i + 1;
                while (end < steps.Length && (steps[end] == '-' || part.Ring && chordAt(start + end * step) == chordAt(start + i * step)))
                    end++;
                double time = start + i * step, strength = steps[i] switch { 'X' => 16, 'o' => -24, _ => 0 };
                var note = new Note(time, (end - i) * step, 0, strength);
                if (drum != null)
                    play(note with { Pitch = drum.Value });
                else if (steps[i] is 'x' or 'X' or 'o')
                    foreach (int pitch in chordAt(time).Voices(part.From, part.Voices))
                        play(note with { Pitch = pitch });
                else
                    play(note with { Pitch = PitchOf(steps[i], part, key, chordAt(time), chordAt(start + length + 1e-3)) });
            }
        }
    }

    static int PitchOf(char step, Part part, Key key, Chord chord, Chord next)
    {
        int bass = Lowest(chord.Bass);
        return step switch
        {
            'v' => bass + Fifth() - 12,
            '~' => Lead(bass, Lowest(next.Bass)),
            >= 'a' and <= 'h' => chord.Voices(part.From, step - 'a' + 1)[^1],
            '3' => Tone(3, 4),
            '5' => bass + Fifth(),
            '7' => Tone(10, 11),
            '8' => bass + 12,
            >= '1' and <= '9' => key.Above(bass, step - '1'),
            _ => throw new ContentException($"A pattern holds the unknown step '{step}'."),
        };

        int Lowest(int pitchClass) => part.From + (pitchClass - part.From % 12 + 24) % 12;
        int Fifth() => chord.Has(bass + 7) ? 7 : chord.Has(bass + 6) ? 6 : chord.Has(bass + 8) ? 8 : 7;
        int Tone(int low, int high) => chord.Has(bass + low) ? bass + low : chord.Has(bass + high)
            ? bass + high : key.Has(bass + low) ? bass + low : bass + high;
        // A step of the scale from where the bass comes, unless it is there already.
        int Lead(int from, int to)
        {
            int above = to + (key.Has(to + 1) ? 1 : 2), below = to - (key.Has(to - 1) ? 1 : 2);
            return to < from ? above == from ? below : above : below == from ? above : below;
        }
    }
}
