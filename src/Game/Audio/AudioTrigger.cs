/*
 * Passes requests for sound events to the shared mixer. The static calls ask MixerFor for it and
 * do nothing when it returns null. The instance methods check Enabled first and then use the same
 * static calls, with the event names kept in the component's fields or given by the caller.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;

namespace Orvane.Audio;

/// <summary>
/// The one way to the mixer. Code uses the static calls; a template binds the others to its controls and clips,
/// and they are silent while the component is disabled.
/// </summary>
public sealed class AudioTrigger : Component
{
    public string? playEvent;
    public string? switchEvent;
    public bool playOnSwitch;
    public string? paramEvent;
    public string paramName = "";
    public bool playOnParamSet;

    public static void Play(string? eventName) => MixerFor(eventName)?.Play(eventName!);

    public static void Stop(string? eventName) => MixerFor(eventName)?.Stop(eventName!);

    public static void Switch(string? eventName, string switchTo) => MixerFor(eventName)?.SetSwitch(eventName!, switchTo);

    public static void SetParam(string? eventName, string paramName, float value) => MixerFor(eventName)?.SetParameter(eventName!, paramName, value);

    public void SetPlayEvent(string? eventName) => playEvent = eventName;

    public void DoPlayPreset() => DoPlay(playEvent);

    public void DoPlay(string? eventName)
    {
        if (Enabled)
            Play(eventName);
    }

    public void DoStopPreset() => DoStop(playEvent);

    public void DoStop(string? eventName)
    {
        if (Enabled)
            Stop(eventName);
    }

    public void DOSwitch(string switchTo)
    {
        if (!Enabled)
            return;
        // The switch is set before the event is played, so that it starts with the new choice.
        Switch(switchEvent, switchTo);
        if (playOnSwitch)
            Play(switchEvent);
    }

    public void DOSetParam(float value)
    {
        if (!Enabled)
            return;
        SetParam(paramEvent, paramName, value);
        if (playOnParamSet)
            Play(paramEvent);
    }

    /// <summary>
    /// CheckInit can do more than answer: its first success applies the saved mutes and starts the
    /// town's music, which comes back through here. That nested call gets the mixer because the
    /// manager marks itself as initialised beforehand.
    /// </summary>
    static AudioMixer? MixerFor(string? eventName) => !string.IsNullOrEmpty(eventName) && AudioManagerMeta.CheckInit() ? AudioMixer.Shared : null;
}

public static class AudioUtil
{
    /// <summary>
    /// The factor is about the twelfth root of two, so 12 semitones give about 2, 0 gives 1 and -12
    /// about 0.5.
    /// </summary>
    public static float SemitonesToPitch(int semitones) => MathF.Pow(1.059463f, semitones);
}
