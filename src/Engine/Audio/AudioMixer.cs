using System.Text.Json;

namespace Orvane.Engine;

/// <summary>
/// Plays sound events by name and mixes what is heard. Unknown names are harmless. It works the same
/// without a sound device: time passes for its voices, and everybody who waits for it goes on.
/// </summary>
[Shared]
public sealed class AudioMixer
{
    /// <summary>Seconds of a sound that is all beginning.</summary>
    const float Brief = 2;

    public static readonly AudioMixer Shared = new();

    readonly Dictionary<string, (SoundEvent Event, BundleFile? Bundle)> events = [];
    readonly Dictionary<(string, string), SoundClip?> clips = [];
    readonly Dictionary<string, string> switches = [];
    readonly Dictionary<(string, string), float> parameters = [];
    readonly Dictionary<string, double> restingPlaces = [];
    readonly List<Voice> voices = [];
    readonly Lock gate = new();

    /// <summary>Ready from the first moment, with or without a device: combat waits for its sounds.</summary>
    public bool IsInitialized => true;

    /// <summary>True while a device asks for samples; otherwise <see cref="Refresh"/> lets time pass.</summary>
    public bool HasDevice { get; internal set; }

    public IEnumerable<SoundEvent> Events => events.Values.Select(e => e.Event);

    /// <summary>Takes on the events and sounds of a bundle.</summary>
    public void Load(BundleFile bundle)
    {
        if (bundle.GetText("Events") is not { } text)
            return;
        foreach (var sound in JsonSerializer.Deserialize<SoundEvent[]>(text) ?? [])
            events[sound.Name] = (sound, bundle);
    }

    /// <summary>Adds an event whose clips are given instead of loaded.</summary>
    public void Add(SoundEvent sound, params (string Name, SoundClip Clip)[] given)
    {
        events[sound.Name] = (sound, null);
        foreach (var (name, clip) in given)
            clips[(sound.Name, name)] = clip;
    }

    /// <summary>A loop that plays already just goes on.</summary>
    public void Play(string name)
    {
        // Before any sounds are loaded, no name can be told from a wrong one.
        if (!events.TryGetValue(name, out var known) && events.Count > 0)
            WrongName.Report("sound", name);
        if (known.Event is null || known.Event.IsLooping && IsPlaying(name))
            return;
        var (sound, bundle) = known;
        var value = SwitchOf(sound);
        if (sound.IsLooping && ComesBack(sound, value) || !sound.Sounds.TryGetValue(value, out var choice) || choice.Length == 0)
            return;
        var clipName = choice[RandomSource.Shared.Range(0, choice.Length)];
        if (!clips.TryGetValue((name, clipName), out var clip))
            clips[(name, clipName)] = clip = bundle == null ? null : SoundClip.Load(bundle, clipName);
        if (clip == null)
            return;
        var voice = new Voice(sound, clip, value)
        {
            Group = AudioGroup.At(sound.Group),
            Pitch = 1 + RandomSource.Shared.Range(-sound.PitchSpread, sound.PitchSpread),
            Fade = sound.FadeIn > 0 ? 0 : 1,
            FadeStep = sound.FadeIn > 0 ? 1 / sound.FadeIn : 0,
            Position = IsFirst(sound, value) && restingPlaces.Remove(name, out double place) ? place : 0,
        };
        if (sound.PitchBy is { } parameter && parameters.TryGetValue((name, parameter), out float pitch) && pitch > 0)
        {
            voice.Pitch *= pitch;
            // A note gets thinner on its way up, but a chain of them is meant to grow.
            voice.Volume = MathF.Sqrt(Math.Max(pitch, 1));
        }
        lock (gate)
        {
            // Like waves that begin in the same moment add up in full, and are heard as one that breaks.
            if (!sound.IsLooping && voices.Exists(v => v.Source == sound && v.SwitchValue == value && v.Position == 0 && v.FadeStep >= 0))
                return;
            // Different ones add up too where all of them strike. What is soon over is hardly missed among others, so each further one steps back.
            if (!sound.IsLooping && clip.Seconds < Brief)
                voice.Volume /= MathF.Sqrt(1 + voices.Count(static v => !v.Source.IsLooping && v.Position == 0 && v.FadeStep >= 0));
            voice.Gain = GainOf(voice);
            int others = 0;
            for (int i = voices.Count - 1; i >= 0; i--)
                if (voices[i].Source == sound && voices[i].FadeStep >= 0 && ++others >= sound.MostAtOnce)
                    voices[i].FadeAway(sound.IsLooping ? sound.FadeOut : 0.02f);
            voices.Add(voice);
        }
    }

    /// <summary>A loop that is still fading away returns. Another one beside it would be heard as its echo.</summary>
    bool ComesBack(SoundEvent sound, string value)
    {
        lock (gate)
        {
            var leaving = voices.FindLast(v => v.Source == sound && v.SwitchValue == value && !v.IsDone);
            leaving?.FadeStep = -leaving.FadeStep;
            return leaving != null;
        }
    }

    /// <summary>A loop that is started again later begins with its first switch value, and goes on where that was.</summary>
    public void Stop(string name)
    {
        if (events.TryGetValue(name, out var known) && known.Event.IsLooping)
            switches.Remove(name);
        lock (gate)
            foreach (var voice in voices)
                if (voice.Source.Name == name && voice.FadeStep >= 0)
                {
                    if (voice.Source.IsLooping && IsFirst(voice.Source, voice.SwitchValue))
                        restingPlaces[name] = voice.Position;
                    voice.FadeAway(voice.Group?.FadeOutTime ?? voice.Source.FadeOut);
                }
    }

    /// <summary>Chooses which of an event's sounds is heard. A loop that plays goes over to the new one.</summary>
    public void SetSwitch(string name, string value)
    {
        if (!events.TryGetValue(name, out var known) || !known.Event.Sounds.ContainsKey(value) || SwitchOf(known.Event) == value)
            return;
        bool goesOver = known.Event.IsLooping && IsPlaying(name);
        if (goesOver)
            Stop(name);
        switches[name] = value;
        if (goesOver)
            Play(name);
    }

    public void SetParameter(string name, string parameter, float value) => parameters[(name, parameter)] = value;

    public bool IsPlaying(string name)
    {
        lock (gate)
            return voices.Exists(v => v.Source.Name == name && !v.IsDone && v.FadeStep >= 0);
    }

    internal bool IsPlaying(AudioGroup group)
    {
        lock (gate)
            return voices.Exists(v => !v.IsDone && v.FadeStep >= 0 && v.Group?.IsWithin(group) == true);
    }

    /// <summary>Once a frame: hands on what the desk has changed.</summary>
    public void Refresh(float seconds)
    {
        lock (gate)
        {
            for (int i = voices.Count - 1; i >= 0; i--)
            {
                var voice = voices[i];
                if (!HasDevice)
                    voice.Skip(seconds);
                if (voice.IsDone)
                    voices.RemoveAt(i);
                else
                    voice.Gain = GainOf(voice);
            }
        }
    }

    /// <summary>The next samples, left and right in turn. Called by the device's thread.</summary>
    public void Render(Span<float> into)
    {
        Mix(into);
        // Loud moments bend instead of breaking.
        foreach (ref float sample in into)
            if (MathF.Abs(sample) > 0.7f)
                sample = MathF.CopySign(0.7f + 0.3f * MathF.Tanh((MathF.Abs(sample) - 0.7f) / 0.3f), sample);
    }

    /// <summary>The same before anything is bent, which may go beyond full scale.</summary>
    internal void Mix(Span<float> into)
    {
        into.Clear();
        lock (gate)
            foreach (var voice in voices)
                if (!voice.IsDone)
                    voice.Mix(into);
    }

    /// <summary>Silence at once, with every event as it was at the start.</summary>
    public void StopAll()
    {
        lock (gate)
            voices.Clear();
        switches.Clear();
        parameters.Clear();
        restingPlaces.Clear();
    }

    /// <summary>The value of an event's switch; none of an event that is not there.</summary>
    public string? SwitchOf(string name) => events.TryGetValue(name, out var known) ? SwitchOf(known.Event) : null;

    string SwitchOf(SoundEvent sound) => switches.TryGetValue(sound.Name, out var value) ? value : sound.Sounds.Keys.FirstOrDefault("");

    static bool IsFirst(SoundEvent sound, string value) => sound.Sounds.Keys.First() == value;

    static float GainOf(Voice voice) => voice.Source.Volume * voice.Volume * (voice.Group == null ? 1 : voice.Group.Gain);
}
