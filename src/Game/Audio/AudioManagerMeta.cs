using Orvane.Engine;

namespace Orvane.Audio.Zarkona;

/// <summary>
/// The game's sound desk: which tune plays, the sounds of the interface, and the player's two mutes.
/// While there is none, every request is dropped and everything counts as muted.
/// </summary>
public sealed class AudioManagerMeta : SceneSingleton<AudioManagerMeta>
{
    /// <summary>The event of all lasting music. Besides the <see cref="Music"/> names its switch knows each arena's tune.</summary>
    public const string MainMusic = "Music/Main";

    /// <summary>While chests are opened, and heroes chosen for the draft.</summary>
    public const string ChestMusic = "Music/ChestRoom";

    internal static readonly string[] GameplayGroup = ["Group-SFX", "Group-SFX-VolumeMeter", "Group-SFX-Gameplay"];

    const string MusicMuteKey = "MusicMute", SfxMuteKey = "SfxMute", ResultMusic = "Music/Gameplay/";

    static readonly string[] musicGroup = ["Group-Music"], mainMusicGroup = ["Group-Music", "Music-Main"], sfxGroup = ["Group-SFX"];
    static readonly string[] sfxEvents = Array.ConvertAll(Enum.GetValues<SFX>(), static sfx => sfx switch
    {
        SFX.BubbleBounce => "SFX/Gameplay/Bubble/Bounce",
        SFX.ChestImpactCommon => "SFX/ChestRoom/ChestImpactCommon",
        _ => $"SFX/UI/{sfx}",
    });

    bool m_isInit;

    /// <summary>Builds the desk with its groups, to last through all scenes. One that stands already is kept.</summary>
    public static AudioManagerMeta Create()
    {
        if (instance is { } standing)
            return standing;
        var desk = new GameObject("AudioManager");
        Scenes.Keep(desk);
        foreach (var path in (string[][])[mainMusicGroup, GameplayGroup])
        {
            var above = desk.Transform;
            foreach (string name in path)
                above = new GameObject(name, above).AddComponent<AudioGroup>().Transform;
        }
        desk.AddComponent<AudioManagerCore>();
        return desk.AddComponent<AudioManagerMeta>();
    }

    /// <summary>Whether sound can be played. The first time that it can, the saved mutes are applied and the town's music starts.</summary>
    public static bool CheckInit()
    {
        if (instance is not { } manager)
            return false;
        if (!manager.m_isInit && AudioMixer.Shared.IsInitialized)
        {
            manager.m_isInit = true;
            manager.Init();
        }
        return manager.m_isInit;
    }

    public void Init()
    {
        RestoreSoundSettings();
        SetMusic(Music.Town);
    }

    public static void Play(string eventName) => AudioTrigger.Play(eventName);

    public static void Stop(string eventName) => AudioTrigger.Stop(eventName);

    public static void Switch(string eventName, string switchTo) => AudioTrigger.Switch(eventName, switchTo);

    public static void SetParam(string eventName, string paramName, float value) => AudioTrigger.SetParam(eventName, paramName, value);

    public static void SetMusic(Music music)
    {
        if (GetMainMusicComponent() is not { } main)
            return;
        if (music is Music.Victory or Music.Defeat)
        {
            float? fadeOutTime = main.FadeOutTime;
            // At once, but not in the middle of a wave.
            main.FadeOutTime = 0.03f;
            Stop(MainMusic);
            Play(ResultMusic + music);
            main.FadeOutTime = fadeOutTime;
            return;
        }
        // Whoever leaves the results early, or a chest by starting over, would hear two tunes at once.
        Stop(ResultMusic + nameof(Music.Victory));
        Stop(ResultMusic + nameof(Music.Defeat));
        Stop(ChestMusic);
        Switch(MainMusic, music.ToString());
        Play(MainMusic);
    }

    public static void FadeOutMusic() => Stop(MainMusic);

    /// <summary>Starts or ends the tune of a screen. The lobby's music would clash with it, and rests meanwhile.</summary>
    public static void SetInterlude(string tune, bool isOn)
    {
        Stop(isOn ? MainMusic : tune);
        Play(isOn ? tune : MainMusic);
    }

    public static void PlaySFX(SFX sfx) => Play(sfxEvents[(int)sfx]);

    public static void StopSFX(SFX sfx) => Stop(sfxEvents[(int)sfx]);

    public static void SetMusicMute(bool isMute, bool isSetPrefs) => SetMute(isMute, musicGroup, isSetPrefs ? MusicMuteKey : null);

    public static void SetSfxMute(bool isMute, bool isSetPrefs) => SetMute(isMute, sfxGroup, isSetPrefs ? SfxMuteKey : null);

    public static bool GetMusicMute() => GetComponentByName(musicGroup)?.Mute ?? true;

    public static bool GetSfxMute() => GetComponentByName(sfxGroup)?.Mute ?? true;

    public static void SetMusicVolume(float volume) => GetComponentByName(musicGroup)?.Volume = Math.Clamp(volume, 0, 1);

    public static void SetSfxVolume(float volume) => GetComponentByName(sfxGroup)?.Volume = Math.Clamp(volume, 0, 1);

    public static float GetMusicVolume() => GetComponentByName(musicGroup)?.Volume ?? 0;

    public static float GetSfxVolume() => GetComponentByName(sfxGroup)?.Volume ?? 0;

    public static void SetMute(bool isMute, string[] hierarchy) => GetComponentByName(hierarchy)?.Mute = isMute;

    /// <summary>Back to what the player chose, after something else has muted the game for a while.</summary>
    public static void RestoreSoundSettings()
    {
        SetMusicMute(Preferences.Shared.GetInt(MusicMuteKey) == 1, isSetPrefs: false);
        SetSfxMute(Preferences.Shared.GetInt(SfxMuteKey) == 1, isSetPrefs: false);
    }

    public static string? GetComponentName(string[] hierarchy) => CheckInit() ? $"{instance!.Name}_{string.Join('_', hierarchy)}" : null;

    public static AudioGroup? GetComponentByName(string[] hierarchy) => GetComponentName(hierarchy) is { } name ? AudioGroup.Find(name) : null;

    public static T? GetComponentByName<T>(string[] hierarchy) where T : class =>
        CheckInit() ? (GetComponentByName(hierarchy)?.GameObject ?? instance!.GameObject.Find(string.Join('/', hierarchy)))?.GetComponent<T>() : null;

    public static AudioGroup? GetMainMusicComponent() => GetComponentByName(mainMusicGroup);

    protected override void OnUpdate() => CheckInit();

    static void SetMute(bool isMute, string[] hierarchy, string? preference)
    {
        if (GetComponentByName(hierarchy) is not { } group)
            return;
        group.Mute = isMute;
        if (preference == null)
            return;
        Preferences.Shared.SetInt(preference, isMute ? 1 : 0);
        Preferences.Shared.Save();
    }
}
