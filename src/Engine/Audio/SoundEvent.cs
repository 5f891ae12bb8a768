namespace Orvane.Engine;

/// <summary>What the game asks of the sound system by name, and what it then hears. Kept as data beside the sounds.</summary>
[Shared]
public sealed record SoundEvent
{
    public required string Name { get; init; }

    /// <summary>The mixing group, as a path of names joined with slashes.</summary>
    public string Group { get; init; } = "";

    /// <summary>Clips for each value of the event's switch, one of them drawn at each play; the first value is where the switch starts.</summary>
    public required Dictionary<string, string[]> Sounds { get; init; }

    public bool IsLooping { get; init; }

    public float Volume { get; init; } = 1;

    /// <summary>Each play is up to this share higher or lower.</summary>
    public float PitchSpread { get; init; }

    /// <summary>The parameter that the pitch follows.</summary>
    public string? PitchBy { get; init; }

    /// <summary>More than this at a time push out the oldest.</summary>
    public int MostAtOnce { get; init; } = 4;

    /// <summary>Seconds to come up, also over from one switch value to the next.</summary>
    public float FadeIn { get; init; }

    public float FadeOut { get; init; } = 0.03f;
}
