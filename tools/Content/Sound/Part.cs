namespace Orvane.Content.Sound;

/// <summary>
/// Who plays and how, written as "Instrument, option value, ...": the options are the names below in small letters.
/// </summary>
sealed record Part
{
    public required string Name { get; init; }
    public required string Instrument { get; init; }

    /// <summary>Decibels beside the others; a part is as loud as its level says, whatever its instrument.</summary>
    public double Level { get; private set; }

    /// <summary>-100 is left, 100 right.</summary>
    public double Pan { get; private set; }

    /// <summary>How much of it, in percent, the room throws back.</summary>
    public double Room { get; private set; }

    /// <summary>More than one player stand apart and are never quite together.</summary>
    public int Players { get; private set; } = 1;

    /// <summary>Octaves that its written notes are moved by.</summary>
    public int Octave { get; private set; }

    /// <summary>Where the hand lies: no chord note is lower.</summary>
    public int From { get; private set; } = 55;

    /// <summary>How many notes a full chord has.</summary>
    public int Voices { get; private set; } = 3;

    /// <summary>Milliseconds that a chord takes from its first string to its last.</summary>
    public double Strum { get; private set; }

    /// <summary>Milliseconds behind the beat.</summary>
    public double Late { get; private set; }

    /// <summary>Seconds before an effect's layer begins.</summary>
    public double At { get; private set; }

    /// <summary>Strings and bars that sound on until they are struck anew.</summary>
    public bool Ring { get; private set; }

    /// <summary>Long notes swell and then tremble, as from lungs or a bow.</summary>
    public bool Breath { get; private set; }

    /// <summary>Takes away what is below or above so many hertz.</summary>
    public double LowCut { get; private set; }

    public double HighCut { get; private set; }

    /// <summary>Milliseconds in which an effect's waveform comes up.</summary>
    public double Attack { get; private set; } = 1;

    public static Part Read(Entry entry, string name, string text)
    {
        var words = text.Split(',', StringSplitOptions.TrimEntries);
        var part = new Part { Name = name, Instrument = words[0] };
        foreach (var option in words[1..])
        {
            var (key, value) = option.Split(' ', 2) is [var k, var v] ? (k, v) : (option, "1");
            if (key == "from")
                part.From = Pitch.Parse(value) ?? throw entry.Error($"'{value}' is not a note such as F#3");
            else
                part.Set(entry, key, entry.NumberIn(value));
        }
        return part;
    }

    void Set(Entry entry, string key, double value)
    {
        switch (key)
        {
            case "level": Level = value; break;
            case "pan": Pan = value; break;
            case "room": Room = value; break;
            case "players": Players = (int)value; break;
            case "octave": Octave = (int)value; break;
            case "voices": Voices = (int)value; break;
            case "strum": Strum = value; break;
            case "late": Late = value; break;
            case "at": At = value; break;
            case "ring": Ring = true; break;
            case "breath": Breath = true; break;
            case "lowcut": LowCut = value; break;
            case "highcut": HighCut = value; break;
            case "attack": Attack = value; break;
            default: throw entry.Error($"there is no option '{key}'");
        }
    }
}
