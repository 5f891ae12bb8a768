namespace Orvane.Content.Sound;

/// <summary>A key such as "D", "Bm" or "E dorian": which letters are raised or lowered.</summary>
sealed class Key
{
    const string Fifths = "FCGDAEB";
    static readonly Dictionary<string, int> modes = new()
    {
        [""] = 0, ["major"] = 0, ["lydian"] = 1,
        ["mixolydian"] = -1, ["dorian"] = -2, ["m"] = -3, ["minor"] = -3
    };

    readonly int[] signs = new int[7];

    Key(int sharps)
    {
        for (int i = 0; i < 7; i++)
            signs[i] = (int)Math.Floor((sharps - i + 6) / 7.0);
    }

    public static Key? Parse(string text)
    {
        if (text.Length == 0 || Fifths.IndexOf(text[0]) is var tonic && tonic < 0)
            return null;
        int sharps = tonic - 1;
        var mode = text[1..];
        for (; mode.Length > 0 && mode[0] is '#' or 'b'; mode = mode[1..])
            sharps += mode[0] == '#' ? 7 : -7;
        return modes.TryGetValue(mode.Trim(), out int shift) ? new(sharps + shift) : null;
    }

    /// <summary>1 when the letter is a sharp in this key, -1 when it is a flat.</summary>
    public int SignOf(char letter) => signs[Fifths.IndexOf(letter)];

    public bool Has(int pitch) => Fifths.Any(letter => (Pitch.Of(letter) + SignOf(letter) - pitch) % 12 == 0);

    /// <summary>So many steps of the scale above a pitch.</summary>
    public int Above(int pitch, int steps)
    {
        for (; steps > 0; steps--)
            do
                pitch++;
            while (!Has(pitch));
        return pitch;
    }
}

static class Pitch
{
    /// <summary>A letter's pitch class, C being 0.</summary>
    public static int Of(char letter) => letter switch { 'C' => 0, 'D' => 2, 'E' => 4, 'F' => 5, 'G' => 7, 'A' => 9, _ => 11 };

    /// <summary>A name such as "F#3"; middle C is "C4".</summary>
    public static int? Parse(string text)
    {
        if (text.Length < 2 || text[0] is < 'A' or > 'G' || text[^1] is < '0' or > '9')
            return null;
        return Of(text[0]) + (text.Length > 2 ? text[1] == '#' ? 1 : -1 : 0) + 12 * (text[^1] - '0' + 1);
    }
}

/// <summary>A chord symbol: its root, the notes above it, and the bass that may differ.</summary>
sealed record Chord(int Root, int[] Tones, int Bass)
{
    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["9"] = [0, 4, 10, 14],
        ["m9"] = [0, 3, 10, 14],
        ["maj9"] = [0, 4, 11, 14],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["7sus4"] = [0, 5, 7, 10],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8],
        ["7b9"] = [0, 4, 10, 13],
    };

    public static Chord? Parse(string text)
    {
        var parts = text.Split('/');
        if (Letter(parts[0], out int length) is not { } root || !kinds.TryGetValue(parts[0][length..], out var tones))
            return null;
        int? bass = parts.Length > 1 ? Letter(parts[1], out _) : root;
        return bass == null ? null : new(root, tones, bass.Value);
    }

    public bool Has(int pitch) => Tones.Any(t => (Root + t - pitch) % 12 == 0);

    /// <summary>
    /// The notes that a hand finds from a lowest one upwards. As every chord starts in the same place, each voice only moves a little.
    /// </summary>
    public int[] Voices(int from, int count) => [.. Enumerable.Range(from, 12 * count).Where(Has).Take(count)];

    static int? Letter(string text, out int length)
    {
        length = text.Length > 1 && text[1] is '#' or 'b' ? 2 : 1;
        return text.Length > 0 && text[0] is >= 'A' and <= 'G' ? Pitch.Of(text[0]) + (length == 1 ? 0 : text[1] == '#' ? 1 : -1) : null;
    }
}
