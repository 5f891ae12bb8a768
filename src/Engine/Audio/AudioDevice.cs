using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orvane.Engine;

/// <summary>Feeds the sound card from a thread of its own, so that a late frame is not heard.</summary>
public sealed unsafe class AudioDevice : IDisposable
{
    const int Chunk = SoundClip.Rate / 100;
    const int Ahead = Chunk * 4;

    /// <summary>In milliseconds, while there is no device: the first may be a headset that is switched on later.</summary>
    const int AskAgain = 500;

    readonly AudioMixer mixer;
    readonly Thread thread;
    SDL_AudioStream* stream;
    volatile bool isClosing;

    AudioDevice(AudioMixer mixer)
    {
        this.mixer = mixer;
        if (!Begin())
            Log.Warning($"There is no sound: {SDL_GetError()}");
        thread = new Thread(Feed) { IsBackground = true, Name = "Sound", Priority = ThreadPriority.AboveNormal };
        thread.Start();
    }

    /// <summary>Nothing is heard, and every sound stays where it is until the window is back.</summary>
    internal static volatile bool IsResting;

    /// <summary>None when the system has no sound; the game then plays on in silence.</summary>
    public static AudioDevice? Open(AudioMixer mixer)
    {
        QuietAlsa();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            Log.Warning($"There is no sound: {SDL_GetError()}");
            return null;
        }
        return new(mixer);
    }

    /// <summary>False as long as the machine has nothing that sounds.</summary>
    bool Begin()
    {
        var format = new SDL_AudioSpec
        {
            format = BitConverter.IsLittleEndian ? SDL_AudioFormat.SDL_AUDIO_F32LE
            : SDL_AudioFormat.SDL_AUDIO_F32BE, channels = 2, freq = SoundClip.Rate
        };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        mixer.HasDevice = stream != null && SDL_ResumeAudioStreamDevice(stream);
        return stream != null;
    }

    /// <summary>Without a sound card, ALSA writes a page of its own about that.</summary>
    static void QuietAlsa()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly]
    static void Ignore() { }

    public void Dispose()
    {
        isClosing = true;
        thread.Join();
        mixer.HasDevice = false;
        SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    void Feed()
    {
        while (stream == null)
        {
            Thread.Sleep(AskAgain);
            if (isClosing)
                return;
            Begin();
        }
        var samples = new float[Chunk * 2];
        while (!isClosing)
        {
            while (!IsResting && SDL_GetAudioStreamQueued(stream) < Ahead * 2 * sizeof(float))
            {
                mixer.Render(samples);
                fixed (float* start = samples)
                    SDL_PutAudioStreamData(stream, (nint)start, samples.Length * sizeof(float));
            }
            Thread.Sleep(IsResting ? 50 : 5);
        }
    }
}
