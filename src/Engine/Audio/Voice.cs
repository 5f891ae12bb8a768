namespace Orvane.Engine;

/// <summary>One clip being heard: its place, pitch and loudness. Only the mixer touches it.</summary>
sealed class Voice(SoundEvent source, SoundClip clip, string switchValue)
{
    SoundReader? reader;
    double position;
    float heard = -1;

    public SoundEvent Source => source;

    public string SwitchValue => switchValue;

    public AudioGroup? Group { get; set; }

    public float Pitch { get; set; } = 1;

    /// <summary>How loud it is beside its event's other sounds.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>The sample that comes next.</summary>
    public double Position { get => position; init => position = value; }

    /// <summary>Loudness that the desk gives it now; changes are smoothed so that they don't click.</summary>
    public float Gain { get; set; } = 1;

    /// <summary>1 sounds in full. It moves by <see cref="FadeStep"/> a second; at 0 on its way down the voice ends.</summary>
    public float Fade { get; set; } = 1;

    public float FadeStep { get; set; }

    public bool IsDone { get; private set; }

    /// <summary>One that has not begun yet is never heard.</summary>
    public void FadeAway(float seconds)
    {
        FadeStep = seconds > 0 ? -1 / seconds : -1000;
        IsDone |= seconds <= 0 || heard < 0;
    }

    /// <summary>Adds the next samples to the mix, left and right in turn.</summary>
    public void Mix(Span<float> into)
    {
        int frames = into.Length / 2;
        float from = heard < 0 ? Gain * Fade : heard;
        Advance((float)frames / SoundClip.Rate);
        float to = heard = Gain * Math.Max(Fade, 0), step = (to - from) / frames / short.MaxValue;
        float gain = from / short.MaxValue;
        for (int i = 0; i < frames; i++, gain += step)
        {
            int index = (int)position;
            if (index >= clip.Length && !Wrap(ref index))
                return;
            float part = (float)(position - index);
            var pair = Have(index, Math.Min(2, clip.Length - index));
            into[i * 2] += float.Lerp(pair[0], pair[^clip.Channels], part) * gain;
            into[i * 2 + 1] += float.Lerp(pair[clip.Channels - 1], pair[^1], part) * gain;
            position += Pitch;
        }
    }

    /// <summary>Lets time pass unheard, when there is nothing to hear it with.</summary>
    public void Skip(float seconds)
    {
        Advance(seconds);
        position += seconds * SoundClip.Rate * Pitch;
        int index = (int)position;
        if (index >= clip.Length)
            Wrap(ref index);
    }

    void Advance(float seconds)
    {
        Fade = Math.Min(Fade + FadeStep * seconds, 1);
        IsDone |= Fade <= 0 && FadeStep < 0;
    }

    bool Wrap(ref int index)
    {
        if (!source.IsLooping)
        {
            IsDone = true;
            return false;
        }
        position = clip.LoopStart + (position - clip.LoopStart) % (clip.Length - clip.LoopStart);
        index = (int)position;
        reader?.Rewind();
        return true;
    }

    ReadOnlySpan<short> Have(int index, int count) =>
        clip.NeedsOwnReader(source.IsLooping) ? (reader ??= new(clip)).At(index, count) : clip.Kept(index, count);
}
