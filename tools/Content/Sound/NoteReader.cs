/*
 * Turns lines of text into timed notes. Read walks through a line with Step, which either notes a
 * mark for the next note or lets ReadPitch, ReadLength and Add consume one; all of them move the
 * shared position. Time, dynamics and a pending tie carry on from line to line, so lines must be
 * read in playing order. Notes is taken once, after the last line.
 */
namespace Orvane.Content.Sound;

/// <summary>
/// Reads notes in ABC notation, counted in eighths: C to B and c to b with , and ' for further octaves, ^ _ = for accidentals,
/// lengths such as c3 or c/, rests z, ties -, triplets (3, chords [ceg], graces {de}, staccato ., accents L, slides J, trills T and dynamics !mf!.
/// </summary>
sealed class NoteReader(Key key, double bar, int octave)
{
    const double GraceLength = 0.22, TrillLength = 0.25;

    readonly List<Note> notes = [];
    readonly Dynamics dynamics = new();
    /// <summary>
    /// Keyed by capital letter, so an accidental counts in all octaves until the bar ends.
    /// </summary>
    readonly Dictionary<char, int> accidentals = [];
    readonly List<int> graces = [];
    Entry entry = null!;
    string text = "";
    int at;
    double time, barStart, stretch = 1;
    /// <summary>
    /// How many notes, chords or rests of a triplet are still to come.
    /// </summary>
    int stretched;
    bool isTied;
    Touch touch;
    double accent;
    bool isTrill;

    /// <summary>Adds the notes of one more line and gives the time where they end.</summary>
    public double Read(Entry line)
    {
        (entry, text, at) = (line, line.Value, 0);
        while (at < text.Length)
            Step();
        // A line that ends in "|" has closed its bar already and is not checked twice.
        if (time > barStart)
            EndBar();
        return time;
    }

    public List<Note> Notes
    {
        get
        {
            // Until now a strength is only an offset, such as 14 for an accent or -12 for a grace.
            // The dynamics are added in place, so a second reading would add them again.
            for (int i = 0; i < notes.Count; i++)
                notes[i] = notes[i] with { Strength = notes[i].Strength + dynamics.At(notes[i].Start) };
            return notes;
        }
    }

    /// <summary>
    /// A blank past the end spares the callers a check of bounds.
    /// </summary>
    char Here => at < text.Length ? text[at] : ' ';

    void Step()
    {
        char c = text[at++];
        switch (c)
        {
            case ' ':
                break;
            case '|':
                EndBar();
                break;
            case '.':
                touch |= Touch.Short;
                break;
            case 'J':
                touch |= Touch.Slide;
                break;
            case 'L':
                accent = 14;
                break;
            case 'T':
                isTrill = true;
                break;
            case '-':
                isTied = true;
                break;
            // Any other "(" falls through to ReadPitch and is refused as a note.
            case '(' when Here == '3':
                at++;
                (stretch, stretched) = (2 / 3.0, 3);
                break;
            case '!':
                int end = text.IndexOf('!', at);
                if (end < 0 || !dynamics.Mark(time, text[at..end]))
                    throw entry.Error("a dynamic mark is unknown");
                at = end + 1;
                break;
            case '{':
                // If the brace is never closed, ReadPitch throws at the end of the text, which
                // ends the loop.
                while (Here != '}')
                    graces.Add(ReadPitch());
                at++;
                break;
            case 'z':
                time += ReadLength();
                // A rest breaks a tie, but touch, accent and trill wait for the next note.
                isTied = false;
                break;
            case '[':
                var pitches = new List<int>();
                while (Here != ']')
                    pitches.Add(ReadPitch());
                at++;
                Add(pitches);
                break;
            default:
                at--;
                Add([ReadPitch()]);
                break;
        }
    }

    void Add(List<int> pitches)
    {
        double length = ReadLength();
        // Graces take their time from before the note: two ahead of time 8 start at 7.56 and 7.78.
        for (int i = 0; i < graces.Count; i++)
            notes.Add(new(time - (graces.Count - i) * GraceLength, GraceLength, graces[i], -12, Touch.Exact));
        foreach (int pitch in pitches)
        {
            // A tie lengthens the note of the same pitch that ends right now, so each note of a
            // chord finds its own. Where none does, the note is struck anew.
            int held = isTied ? notes.FindLastIndex(n => n.Pitch == pitch && Math.Abs(n.Start + n.Length - time) < 1e-6) : -1;
            if (held >= 0)
                notes[held] = notes[held] with { Length = notes[held].Length + length };
            else if (isTrill)
                for (double t = 0; t < length - 1e-6; t += TrillLength * 2)
                {
                    // Each round adds the note and its upper neighbour in the key, so a length of
                    // 2 gives eight notes. Only the first carries the accent.
                    notes.Add(new(time + t, TrillLength, pitch, t == 0 ? accent : -8, Touch.Exact));
                    notes.Add(new(time + t + TrillLength, TrillLength, key.Above(pitch, 1), -12, Touch.Exact));
                }
            else
                notes.Add(new(time, length, pitch, accent, touch));
        }
        time += length;
        graces.Clear();
        (touch, accent, isTrill, isTied) = (Touch.Plain, 0, false, false);
    }

    int ReadPitch()
    {
        // Null means no accidental, whereas "=" gives 0 and so overrides the key.
        int? accidental = null;
        for (; Here is '^' or '_' or '='; at++)
            accidental = (accidental ?? 0) + (text[at] == '^' ? 1 : text[at] == '_' ? -1 : 0);
        char letter = at < text.Length ? text[at++] : ' ';
        char upper = char.ToUpperInvariant(letter);
        if (upper is < 'A' or > 'G')
            throw entry.Error($"'{letter}' is not a note (after \"{text[Math.Max(0, at - 12)..(at - 1)]}\")");
        // Capital C is 60 and small c 72 before the octave shift; "^f," gives 60 + 5 + 12 - 12 + 1
        // = 66.
        int pitch = 60 + Pitch.Of(upper) + (letter == upper ? 0 : 12) + octave * 12;
        for (; Here is ',' or '\''; at++)
            pitch += text[at] == ',' ? -12 : 12;
        if (accidental != null)
            accidentals[upper] = accidental.Value;
        return pitch + accidentals.GetValueOrDefault(upper, key.SignOf(upper));
    }

    double ReadLength()
    {
        int start = at;
        while (char.IsAsciiDigit(Here))
            at++;
        double length = at > start ? int.Parse(text[start..at]) : 1;
        // "3/2" gives 1.5, "/" 0.5 and "//" 0.25. Only one digit is read after a slash.
        for (; Here == '/'; at++)
            length /= at + 1 < text.Length && char.IsAsciiDigit(text[at + 1]) ? text[++at] - '0' : 2;
        if (stretched > 0)
        {
            // Three eighths fill the time of two; a chord uses up one of the three, and graces
            // none.
            length *= stretch;
            stretched--;
        }
        return length;
    }

    void EndBar()
    {
        // An effect has no bars.
        if (bar > 0 && Math.Abs(time - barStart - bar) > 1e-6)
            throw entry.Error($"bar {Math.Round(barStart / bar) + 1} holds {time - barStart:0.##} eighths instead of {bar}");
        // Snapping to the exact bar line keeps rounding errors of triplets from adding up.
        time = bar > 0 ? barStart + bar : time;
        barStart = time;
        accidentals.Clear();
    }
}
