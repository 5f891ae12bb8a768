/*
 * Read turns a recipe file into effects, and Play renders one take of an effect to a tape. Each
 * layer is recorded either by Waves or, through Notes, by the Player from a melody or a row of
 * drum names. It is then levelled, added to the mix and, by its share, to what the reverb answers.
 * Only the finished mix is brought to the effect's own loudness.
 */
namespace Orvane.Content.Sound;

/// <summary>A short sound, layered from instruments and waveforms, in one or several takes that differ a little.</summary>
sealed class Effect
{
    readonly List<Entry> layers = [];
    readonly Key key;

    Effect(Entry entry, Key key)
    {
        this.key = key;
        Text = string.Join('\n', entry.Below.Select(l => $"{l.Key}: {l.Value}").Prepend(entry.Key));
        var words = entry.Key.Split(' ');
        (Event, Switch) = (words[1], words.ElementAtOrDefault(2) ?? "");
        foreach (var line in entry.Below)
            switch (line.Key)
            {
                case "loudness": Loudness = line.Number; break;
                case "takes": Takes = [.. line.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(line.NumberIn)]; break;
                case "tempo": Tempo = line.Number; break;
                case "length": Length = line.Number; break;
                case "room": Room = line.Number; break;
                case "spread": Spread = line.Number; break;
                case "most": Most = (int)line.Number; break;
                case "pitch by": PitchBy = line.Value; break;
                // Every other key is a layer, with the instrument and its options in the key. A
                // misspelt setting therefore lands here too, and Part.Read takes it for an
                // instrument.
                default: layers.Add(line); break;
            }
    }

    public string Event { get; }
    public string Switch { get; }

    /// <summary>Decibels below full scale in its loudest moment.</summary>
    public double Loudness { get; private set; } = -18;

    /// <summary>One take each, so many semitones higher.</summary>
    public double[] Takes { get; private set; } = [0];
    /// <summary>
    /// Quarter notes a minute: an eighth lasts 30 / Tempo seconds, 0.2 at 150.
    /// </summary>
    public double Tempo { get; private set; } = 150;

    /// <summary>Seconds after which nothing is heard any more.</summary>
    public double Length { get; private set; } = 1;
    public double Room { get; private set; } = 0.7;

    /// <summary>Percent that the pitch may differ from one time to the next.</summary>
    public double Spread { get; private set; }
    public int Most { get; private set; } = 4;
    public string? PitchBy { get; private set; }

    /// <summary>The whole recipe.</summary>
    public string Text { get; }

    public static List<Effect> Read(string path)
    {
        // A key line holds for the effects below it until the next one; before the first, C
        // applies.
        var key = Key.Parse("C")!;
        var effects = new List<Effect>();
        foreach (var entry in Entry.Read(path))
            if (entry.Key == "key")
                key = Key.Parse(entry.Value) ?? throw entry.Error("that key is unknown");
            else if (entry.Key.StartsWith("effect "))
                effects.Add(new(entry, key));
            else
                throw entry.Error("this word is unknown here");
        return effects;
    }

    public Tape Play(int take)
    {
        int length = (int)(Length * Tape.Rate);
        Tape mix = new(length), toRoom = new(length);
        for (int i = 0; i < layers.Count; i++)
        {
            var part = Part.Read(layers[i], Event, layers[i].Key);
            // The layer's index is part of the seed, so reordering layers changes how they vary.
            int seed = Band.Seed(Event + i, take);
            var tape = Waves.Names.Contains(part.Instrument) ? Waves.Record(layers[i], part, Takes[take], seed, length)
                : Notes(layers[i], part, take, seed, length);
            // This must come before the gain, as silence measures minus infinity decibels and
            // would make the gain infinite.
            if (tape.Peak == 0)
                throw layers[i].Error("nothing is heard of this");
            // Levels each layer by its measured loudness: one at -32 dB with level 3 gets 3 - 20 +
            // 32 = 15 dB, a factor of about 5.6.
            double gain = Sound.Loudness.Gain(part.Level - 20 - Sound.Loudness.OfPeak(tape));
            int at = (int)(part.At * Tape.Rate);
            mix.Add(tape, gain, at);
            toRoom.Add(tape, gain * part.Room / 100, at);
        }
        if (toRoom.Peak > 0)
            mix.Add(Reverb.Answer(toRoom, Room), 1);
        // This sets the final loudness, so the layers' levels only decide their balance.
        mix.Scale(Sound.Loudness.Gain(Loudness - Sound.Loudness.OfPeak(mix)));
        mix.Hold(0.9);
        mix.TrimEnd(length / 3);
        return mix;
    }

    Tape Notes(Entry layer, Part part, int take, int seed, int length)
    {
        // Notes move by whole semitones, so a take of 0.4 leaves a melody as it is, while Waves
        // gets the unrounded number. Drums ignore the take's pitch.
        var notes = Instruments.Find(part.Instrument)?.BankNumber == 128 ? Drums(layer) : Melody(layer, part, (int)Math.Round(Takes[take]));
        return Player.Record(part, player => Player.Perform(part, notes, t => t * 30 / Tempo, Meter.Common, seed + player), length);
    }

    List<Note> Melody(Entry layer, Part part, int shift)
    {
        // A bar of 0 turns off the check of bar lengths.
        var reader = new NoteReader(key, 0, part.Octave);
        reader.Read(layer);
        // Shifting after reading keeps the key's sharps and flats on the letters as written.
        return [.. reader.Notes.Select(n => n with { Pitch = n.Pitch + shift })];
    }

    /// <summary>A drum's name for every eighth.</summary>
    static List<Note> Drums(Entry layer) =>
        [.. layer.Value.Split(' ')
            .Select((name, i) => new Note(i, 1, Pattern.Drums.TryGetValue(name, out int drum) ? drum : throw layer.Error($"there is no drum {name}"), 90))];
}
