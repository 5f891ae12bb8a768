/*
 * Reads a score file and lays it out as notes, chords and sections on one time line counted in
 * eighths. Read passes every entry but the form to Take, which stores settings, parts, patterns
 * and sections; Arrange then walks through the form. For each section ChordsOf finds the harmony,
 * and Play makes notes through Melody or Figures, with times relative to the section. Arrange
 * shifts these by Length, which grows section by section, so the public results are complete only
 * after Read returns.
 */
namespace Orvane.Content.Sound;

/// <summary>A tune as it is written: parts, figures, sections and the order they are played in.</summary>
sealed class Score
{
    /// <summary>
    /// In eighths: ringing notes are lengthened only while they are shorter than this.
    /// </summary>
    const double RingLength = 4;

    readonly Dictionary<string, Part> parts = [];
    readonly Dictionary<string, Pattern> patterns = [];
    /// <summary>
    /// Head is kept for error messages; Lines are keyed by part name, or "chords" for the harmony.
    /// </summary>
    readonly Dictionary<string, (Entry Head, Dictionary<string, List<Entry>> Lines)> written = [];
    Key key = Key.Parse("C")!;

    /// <summary>The event it is heard by, and the value of that event's switch.</summary>
    public string Event { get; private set; } = "";
    public string Switch { get; private set; } = "";

    /// <summary>What the event plays as long as nobody sets its switch.</summary>
    public bool IsDefault { get; private set; }

    /// <summary>Quarters a minute.</summary>
    public double Tempo { get; private set; } = 120;

    /// <summary>
    /// Bar and beat are measured in eighths.
    /// </summary>
    public Meter Meter { get; private set; } = Meter.Common;

    /// <summary>The first of two eighths takes this share of their time, or the first of two sixteenths.</summary>
    public double Swing { get; private set; } = 0.5;
    /// <summary>
    /// The length in eighths of the notes that swing: 1, or 0.5 for sixteenths.
    /// </summary>
    public double SwingUnit { get; private set; } = 1;

    /// <summary>Seconds that the room sounds on.</summary>
    public double Room { get; private set; } = 1.4;
    public double Loudness { get; private set; } = -20;

    /// <summary>
    /// Every part has a list here, even one that no section uses.
    /// </summary>
    public IReadOnlyDictionary<Part, List<Note>> Notes { get; private set; } = new Dictionary<Part, List<Note>>();
    public List<(double Time, Chord Chord)> Chords { get; } = [];
    public List<(double Time, string Name)> Sections { get; } = [];
    public double Length { get; private set; }

    /// <summary>Where a repeat goes back to; none in a tune that ends.</summary>
    public double? LoopStart { get; private set; }

    public Key Key => key;

    double Bar => Meter.Bar;

    public static Score Read(string path)
    {
        var score = new Score();
        Entry? form = null;
        foreach (var entry in Entry.Read(path))
            if (entry.Key == "form")
                form = entry;
            else
                score.Take(entry);
        if (form == null || score.Event == "")
            throw new ContentException($"{Path.GetFileName(path)} needs the lines \"plays:\" and \"form:\".");
        // The form waits until all other lines are taken, because it needs the final meter and key
        // and may name sections written below it.
        score.Arrange(form);
        return score;
    }

    void Take(Entry entry)
    {
        switch (entry.Key.Split(' '))
        {
            case ["plays"]:
                var words = entry.Value.Split(' ');
                (Event, Switch, IsDefault) = (words[0], words.ElementAtOrDefault(1) ?? "", words.Contains("default"));
                break;
            case ["tempo"]: Tempo = entry.Number; break;
            case ["room"]: Room = entry.Number; break;
            case ["loudness"]: Loudness = entry.Number; break;
            case ["swing"]: Swing = entry.Number / 100; break;
            case ["swing", "sixteenths"]: (Swing, SwingUnit) = (entry.Number / 100, 0.5); break;
            case ["meter"]:
                var meter = entry.Value.Split('/');
                double unit = 8 / entry.NumberIn(meter[^1]);
                // 3/4 has a unit of 2 and gives a bar of 6 with beats of 2; 6/8 has a unit of 1
                // and gives a bar of 6 with beats of 3.
                Meter = new(entry.NumberIn(meter[0]) * unit, unit == 1 ? 3 : unit);
                break;
            case ["key"]: key = Key.Parse(entry.Value) ?? throw entry.Error("that key is unknown"); break;
            // A second part of the same name makes Add throw; patterns and sections behave alike.
            case ["part", var name]: parts.Add(name, Part.Read(entry, name, entry.Value)); break;
            case ["pattern", var name]: patterns.Add(name, Pattern.Read(entry)); break;
            case ["section", var name, .. var like]:
                // A section that is "like" another plays the same, apart from the lines of its own.
                var lines = like is ["like", var other] && written.TryGetValue(other, out var model) ? new(model.Lines) : new Dictionary<string, List<Entry>>();
                // Lines with the same key are collected in file order and replace the inherited
                // ones as a whole. The model's dictionary was copied, so the model itself stays
                // unchanged.
                foreach (var group in entry.Below.GroupBy(e => e.Key))
                    lines[group.Key] = [.. group];
                written.Add(name, (entry, lines));
                break;
            default: throw entry.Error("this word is unknown here");
        }
    }

    void Arrange(Entry form)
    {
        var order = form.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
        // The index is taken before the mark is removed, so it then points at the section after
        // it: in "intro |: verse" it is 1, the place of verse. Without a mark it is -1.
        int loop = order.IndexOf("|:");
        order.Remove("|:");
        // Looks up all sections first, so a wrong name is reported before any notes are made.
        var texts = order.Select(name => written.TryGetValue(name, out var text) ? text : throw form.Error($"there is no section {name}")).ToList();
        var notes = parts.Values.ToDictionary(p => p, _ => new List<Note>());
        for (int i = 0; i < order.Count; i++)
        {
            if (i == loop)
                LoopStart = Length;
            // The chords have to be known before the parts are played, since patterns and ringing
            // notes ask for them. A time at or past the section's end gets the first chord of the
            // next section, or after the last one that of the loop's start, or of the first
            // section if there is no loop.
            var chords = ChordsOf(texts[i], out double length);
            // What follows decides where the bass leads.
            var next = ChordsOf(texts[i + 1 < order.Count ? i + 1 : Math.Max(loop, 0)], out _)[0].Chord;
            foreach (var (part, played) in Play(texts[i].Lines, length, time => time >= length ? next : chords.FindLast(c => c.Time <= time + 1e-6).Chord))
                notes[part].AddRange(played.Select(n => n with { Start = n.Start + Length }));
            // Notes, section and chords are all shifted by Length as it was at the start of this
            // section, so it may grow only after them.
            Sections.Add((Length, order[i]));
            Chords.AddRange(chords.Select(c => (Length + c.Time, c.Chord)));
            Length += length;
        }
        Notes = notes;
    }

    List<(double Time, Chord Chord)> ChordsOf((Entry Head, Dictionary<string, List<Entry>> Lines) text, out double length)
    {
        var chords = new List<(double Time, Chord Chord)>();
        length = 0;
        foreach (var line in text.Lines.GetValueOrDefault("chords") ?? throw text.Head.Error("the section has no chords"))
            foreach (var bar in line.Value.Split('|', StringSplitOptions.RemoveEmptyEntries))
            {
                // The chords of a bar share it equally: two in a bar of 8 eighths stand at 0 and
                // 4.
                var names = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                for (int i = 0; i < names.Length; i++)
                    chords.Add((length + i * Bar / names.Length, Chord.Parse(names[i]) ?? throw line.Error($"there is no chord {names[i]}")));
                // A bar of nothing but spaces still takes its time, so the chord before it sounds
                // on; two bar lines without a space between them add no bar.
                length += Bar;
            }
        // Callers take the first chord without asking, so an empty list must not get out.
        return chords.Count > 0 ? chords : throw text.Head.Error("the section has no chords");
    }

    IEnumerable<(Part Part, List<Note> Notes)> Play(Dictionary<string, List<Entry>> text, double length, Func<double, Chord> chordAt)
    {
        foreach (var (name, lines) in text.Where(l => l.Key != "chords"))
        {
            // Apart from "chords", each key in a section has to name a part.
            if (!parts.TryGetValue(name, out var part))
                throw lines[0].Error("there is no such part");
            // The first line decides for the whole part, so figures and written-out notes cannot
            // be mixed within a section.
            yield return (part, IsFigures(lines[0].Value) ? Figures(lines, part, length, chordAt) : Melody(lines, part, length, chordAt));
        }
    }

    /// <summary>
    /// Skips dynamic marks and cuts off a count, so "!f! beat*3" is judged by "beat".
    /// </summary>
    bool IsFigures(string text) => text.Split([' ', '*'], StringSplitOptions.RemoveEmptyEntries).FirstOrDefault(w => w[0] != '!') is { } first
        && (first == "rest" || patterns.ContainsKey(first));

    List<Note> Melody(List<Entry> lines, Part part, double length, Func<double, Chord> chordAt)
    {
        var reader = new NoteReader(key, Bar, part.Octave);
        double end = 0;
        foreach (var line in lines)
            end = reader.Read(line);
        // Ending early is allowed and leaves silence; the small tolerance absorbs rounding in
        // summed lengths.
        if (end > length + 1e-6)
            throw lines[^1].Error($"this is {(end - length) / Bar:0.#} bars longer than the section");
        return part.Ring ? [.. reader.Notes.Select(Ring)] : reader.Notes;

        // A note sounds on as long as it belongs to the chord.
        Note Ring(Note note)
        {
            // Grows by whole eighths while the chord at the note's present end contains its pitch.
            // A length of 1.5 can become 4.5, as the limit is tested before each step; longer
            // notes are kept as written.
            double length = note.Length;
            while (length < RingLength && chordAt(note.Start + length).Has(note.Pitch))
                length++;
            return note with { Length = length };
        }
    }

    /// <summary>Names of patterns bar by bar, "beat*3" for three times; the last one goes on to the end.</summary>
    List<Note> Figures(List<Entry> lines, Part part, double length, Func<double, Chord> chordAt)
    {
        var notes = new List<Note>();
        var dynamics = new Dynamics();
        double time = 0;
        var words = lines.SelectMany(l => l.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToList();
        // Marks are passed over, so a mark at the very end does not keep the last figure from
        // filling the section.
        int last = words.FindLastIndex(w => w[0] != '!');
        for (int i = 0; i < words.Count; i++)
        {
            if (words[i][0] == '!')
            {
                // A mark takes no time of its own; it is noted at the point reached so far.
                if (!dynamics.Mark(time, words[i].Trim('!')))
                    throw lines[0].Error($"the dynamic mark {words[i]} is unknown");
                continue;
            }
            var (name, count) = words[i].Split('*') is [var n, var times] ? (n, (int)lines[0].NumberIn(times)) : (words[i], 1);
            var pattern = patterns.GetValueOrDefault(name);
            if (pattern == null && name != "rest")
                throw lines[0].Error($"there is no pattern {name}");
            // The last word ignores its count and takes all bars that are left. Elsewhere a
            // pattern of two bars with "*3" takes six, and a plain rest takes one. If the section
            // is already overfull, no bar is played and the check below reports it.
            int bars = i == last ? (int)Math.Round((length - time) / Bar) : count * (pattern?.Bars ?? 1);
            for (int bar = 0; bar < bars; bar++, time += Bar)
                pattern?.Play(bar, time, Bar, part, key, chordAt, notes.Add);
        }
        if (time > length + 1e-6)
            throw lines[^1].Error($"this is {(time - length) / Bar:0.#} bars longer than the section");
        // Patterns give only accents relative to zero, so the loudness from the marks is added
        // once all of them are known.
        return [.. notes.Select(n => n with { Strength = n.Strength + dynamics.At(n.Start) })];
    }
}
