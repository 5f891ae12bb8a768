namespace Orvane.Content.Sound;

/// <summary>A written note; times are in eighths. <see cref="Strength"/> is how hard it is played, 0 to 127.</summary>
readonly record struct Note(double Start, double Length, int Pitch, double Strength, Touch Touch = Touch.Plain);

/// <summary>Eighths in a bar and from one beat to the next.</summary>
readonly record struct Meter(double Bar, double Beat)
{
    public static readonly Meter Common = new(8, 2);
}

[Flags]
enum Touch
{
    Plain = 0,
    /// <summary>Played much shorter than written.</summary>
    Short = 1,
    /// <summary>Reached from below.</summary>
    Slide = 2,
    /// <summary>Ornaments and strums keep the time that they were given.</summary>
    Exact = 4,
}

/// <summary>Loudness marks along a part; after a "&lt;" or "&gt;" it moves evenly to the next mark.</summary>
sealed class Dynamics
{
    static readonly Dictionary<string, double> marks = new() { ["pp"] = 38, ["p"] = 50, ["mp"] = 62, ["mf"] = 75, ["f"] = 90, ["ff"] = 106 };

    readonly List<(double Time, double Strength, bool IsMoving)> set = [(0, marks["mf"], false)];

    public bool Mark(double time, string mark)
    {
        if (mark is "<" or ">")
            set.Add((time, At(time), true));
        else if (marks.TryGetValue(mark, out double strength))
            set.Add((time, strength, false));
        else
            return false;
        return true;
    }

    public double At(double time)
    {
        int i = set.FindLastIndex(m => m.Time <= time);
        var (from, strength, isMoving) = set[i];
        return isMoving && i + 1 < set.Count ? double.Lerp(strength, set[i + 1].Strength, (time - from) / (set[i + 1].Time - from)) : strength;
    }
}
