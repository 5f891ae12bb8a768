/*
 * Drives the static AudioManagerMeta calls and reads their effect from the shared mixer, asking by
 * event path what is playing. The constructor loads the sounds, silences the mixer and replaces
 * the preferences before each case, and a test that wants sound then has to call
 * AudioManagerMeta.Create itself. Mixer and preferences are static, so the class joins the
 * SharedState collection, whose members do not run in parallel.
 */
using Orvane.Audio;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Game.Tests.Ui;
using Orvane.UI;

namespace Orvane.Game.Tests.Audio;

[Collection(SharedState.Name)]
public class AudioTests : OnCanvas
{
    const string Main = AudioManagerMeta.MainMusic, Victory = "Music/Gameplay/Victory", Yes = "SFX/UI/ButtonDecide", No = "SFX/UI/ButtonInvalid";

    static readonly AudioMixer mixer = AudioMixer.Shared;

    public AudioTests()
    {
        mixer.Load(Bundles.Get("audio/main")!);
        mixer.StopAll();
        Preferences.Shared = new(null);
    }

    [Fact]
    public void Without_a_desk_nothing_plays_and_nothing_is_saved()
    {
        // Create has not been called here, so both calls must pass quietly. The mute is not
        // written even with isSetPrefs true, and GetSfxMute answers true.
        AudioManagerMeta.PlaySFX(SFX.ButtonDecide);
        AudioManagerMeta.SetMusicMute(true, isSetPrefs: true);
        Assert.Equal((false, false, true), (mixer.IsPlaying(Yes), Preferences.Shared.Has("MusicMute"), AudioManagerMeta.GetSfxMute()));
    }

    [Fact]
    public void Every_shared_sound_is_there()
    {
        AudioManagerMeta.Create();
        foreach (var sfx in Enum.GetValues<SFX>())
        {
            // All these sounds go through the one component Group-SFX, so without this stop a
            // sound still playing could hide that the next one is missing.
            mixer.StopAll();
            AudioManagerMeta.PlaySFX(sfx);
            Assert.True(AudioManagerMeta.GetComponentByName(["Group-SFX"])!.IsPlaying, $"{sfx}");
        }
    }

    [Fact]
    public void The_players_mute_outlasts_an_advert_and_a_new_start()
    {
        var desk = AudioManagerMeta.Create();
        AudioManagerMeta.SetMusicMute(true, isSetPrefs: true);
        AudioManagerMeta.SetSfxMute(true, isSetPrefs: false);
        // The music mute was saved and the effects mute was not, so restoring keeps the first and
        // lifts the second.
        AudioManagerMeta.RestoreSoundSettings();
        Assert.Equal((true, false), (AudioManagerMeta.GetMusicMute(), AudioManagerMeta.GetSfxMute()));

        // The desk goes but Preferences.Shared stays, so the next Create can know of the mute only
        // from there.
        desk.GameObject.DestroyNow();
        AudioManagerMeta.Create();
        Assert.Equal((true, false), (AudioManagerMeta.GetMusicMute(), AudioManagerMeta.GetSfxMute()));
    }

    [Fact]
    public void One_tune_plays_from_the_town_through_a_victory_and_back()
    {
        AudioManagerMeta.Create();
        FrameLoop.Run(0.1);
        Assert.True(mixer.IsPlaying(Main));
        AudioManagerMeta.FadeOutMusic();
        Assert.False(mixer.IsPlaying(Main));
        // Battle music is the same event as the main music, so it has to start again after the
        // fade-out stopped it.
        AudioManagerMeta.SetMusic(Music.Battle);
        Assert.True(mixer.IsPlaying(Main));

        AudioManagerMeta.SetMusic(Music.Victory);
        Assert.Equal((false, true), (mixer.IsPlaying(Main), mixer.IsPlaying(Victory)));
        Assert.Null(AudioManagerMeta.GetMainMusicComponent()!.FadeOutTime);
        AudioManagerCore.BackToTown();
        Assert.Equal((true, false), (mixer.IsPlaying(Main), mixer.IsPlaying(Victory)));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_button_sounds_by_whether_it_can_be_used(bool isUsable)
    {
        AudioManagerMeta.Create();
        var button = Add<UIButton>();
        button.GameObject.AddComponent<SelectableAudioTriggers>(sounds => sounds.onPress = new() { playEvent = Yes, disabledPlayEvent = No });
        button.Interactable = isUsable;
        // Raise fires the press event directly, so the trigger hears it even from a disabled
        // button and picks the path by Interactable.
        button.onPress.Raise();
        Assert.Equal((isUsable, !isUsable), (mixer.IsPlaying(Yes), mixer.IsPlaying(No)));
    }
}
