namespace Orvane.Engine;

/// <summary>
/// A group of the mixing desk, placed in the tree below the object that manages sound. Mutes and volumes
/// work on everything below. Its full name is the manager's name and the path to it, joined with underscores.
/// </summary>
public sealed class AudioGroup : Component
{
    static readonly List<AudioGroup> all = [];

    public bool Mute { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>Seconds that its events take to fall silent; none leaves that to each event.</summary>
    public float? FadeOutTime { get; set; }

    /// <summary>The way from the manager's object, joined with slashes.</summary>
    public string Path { get; private set; } = "";

    public string FullName { get; private set; } = "";

    public bool IsPlaying => AudioMixer.Shared.IsPlaying(this);

    internal float Gain => (Mute ? 0 : Volume) * (Above?.Gain ?? 1);

    AudioGroup? Above { get; set; }

    public static AudioGroup? Find(string fullName) => all.Find(g => g.FullName == fullName);

    internal static AudioGroup? At(string path) => all.Find(g => g.Path == path);

    internal bool IsWithin(AudioGroup group) => this == group || Above?.IsWithin(group) == true;

    protected override void OnCreated()
    {
        Above = Transform.Parent?.GetComponent<AudioGroup>();
        Path = Above is { } above ? $"{above.Path}/{Name}" : Name;
        Transform manager = Transform;
        while (manager.Parent is { } parent)
        {
            manager = parent;
            if (manager.GetComponent<AudioGroup>() is null)
                break;
        }
        FullName = $"{manager.Name}_{Path.Replace('/', '_')}";
        all.Add(this);
    }

    protected override void OnDestroyed() => all.Remove(this);
}
