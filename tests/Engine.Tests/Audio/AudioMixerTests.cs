/*
 * Plays clips of known level through an AudioMixer and reads the result off the rendered samples.
 * Flat makes a clip that holds one value, so a heard number tells which sounds play and how loud:
 * 3276 is about 0.1, 16384 is 0.5. Hear renders the next block and thereby moves the mixer's time
 * on, which is why some calls drop their result: they only let a fade or a stretch of music pass.
 * Most tests own their mixer; the one for groups uses the shared one.
 */
namespace Orvane.Engine.Tests;

public class AudioMixerTests
{
    static SoundClip Flat(short level, int length, int loopStart = 0) => new(Enumerable.Repeat(level, length).ToArray(), 1, loopStart);

    /// <summary>
    /// The output is stereo, two floats a frame, so First is the left side of the first frame and
    /// Last the right side of the last.
    /// </summary>
    static (float First, float Last) Hear(AudioMixer mixer, int frames = 480)
    {
        var samples = new float[frames * 2];
        mixer.Render(samples);
        return (samples[0], samples[^1]);
    }

    [Fact]
    public void A_sound_is_heard_once_and_a_loop_until_it_is_stopped()
    {
        var mixer = new AudioMixer();
        mixer.Add(new() { Name = "Hit", Sounds = new() { [""] = ["a"] }, Volume = 0.5f }, ("a", Flat(16384, 480)));
        // The loop is 100 frames long and returns to frame 50, so a block of 480 runs through the
        // join several times.
        mixer.Add(new() { Name = "Hum", Sounds = new() { [""] = ["a"] }, IsLooping = true, FadeOut = 0.01f }, ("a", Flat(8192, 100, 50)));
        mixer.Play("Hit");
        mixer.Play("NoSuchEvent");
        Assert.Equal(0.25f, Hear(mixer).First, 3);
        Assert.Equal(0, Hear(mixer).First);
        mixer.Play("Hum");
        Hear(mixer);
        Assert.Equal(0.25f, Hear(mixer).Last, 3);
        mixer.Stop("Hum");
        Hear(mixer);
        Assert.Equal(0, Hear(mixer).Last);
        Assert.False(mixer.IsPlaying("Hum"));
    }

    [Fact]
    public void Switches_choose_the_sound_and_parameters_its_pitch()
    {
        var mixer = new AudioMixer();
        mixer.Add(new() { Name = "Match", Sounds = new() { ["Match3"] = ["low"], ["Match4"] = ["high"] }, PitchBy = "Combo" },
            ("low", Flat(3276, 480)), ("high", Flat(6553, 480)));
        mixer.Play("Match");
        Assert.Equal(0.1f, Hear(mixer).First, 2);
        mixer.SetSwitch("Match", "Match4");
        mixer.SetParameter("Match", "Combo", 2);
        mixer.Play("Match");
        // At double pitch the 480 frames are used up after 240, so the last sample is 0. The level
        // alone would give 0.2; the rest of the 0.28 comes with the parameter.
        var (first, last) = Hear(mixer);
        // Twice as high, and a little louder.
        Assert.Equal((0.28f, 0), (MathF.Round(first, 2), last));
    }

    [Fact]
    public void Music_goes_over_to_another_tune_and_starts_anew_with_its_first()
    {
        var mixer = new AudioMixer();
        mixer.Add(new() { Name = "Music", Sounds = new() { ["Town"] = ["low"], ["Battle"] = ["high"] }, IsLooping = true, FadeOut = 0.01f },
            ("low", Flat(3276, 480)), ("high", Flat(6553, 480)));
        mixer.Play("Music");
        mixer.SetSwitch("Music", "Battle");
        mixer.Play("Music");
        // Town was replaced before a block was rendered, so nothing of it may be mixed in; both
        // together would give 0.3.
        Assert.Equal(0.2f, Hear(mixer).First, 2);
        Assert.Equal(0.2f, Hear(mixer).Last, 2);
        mixer.Stop("Music");
        Hear(mixer);
        mixer.Play("Music");
        // Battle was the last switch set, yet after a stop the music begins with Town at 0.1
        // again.
        Assert.Equal(0.1f, Hear(mixer).Last, 2);
    }

    [Fact]
    public void The_first_tune_goes_on_where_it_was()
    {
        var mixer = new AudioMixer();
        // Each sample equals its frame number, so the level heard tells the place in the tune.
        var rising = new SoundClip([.. Enumerable.Range(0, 9600).Select(static i => (short)i)], 1);
        mixer.Add(new() { Name = "Music", Sounds = new() { ["Town"] = ["town"], ["Battle"] = ["battle"] }, IsLooping = true, FadeOut = 0.01f },
            ("town", rising), ("battle", rising));
        mixer.Play("Music");
        Hear(mixer, 4800);
        mixer.SetSwitch("Music", "Battle");
        Hear(mixer, 2400);
        Hear(mixer, 2400);
        mixer.SetSwitch("Music", "Town");
        Hear(mixer, 480);
        // Town left off at frame 4800 and has played 480 since its return, which makes 5280.
        // Starting anew, or running on unheard and wrapping at 9600, would both give 480.
        Assert.Equal(5280f / short.MaxValue, Hear(mixer).First, 3);
    }

    [Fact]
    public void A_tune_that_is_called_back_while_it_fades_is_heard_once()
    {
        var mixer = new AudioMixer();
        mixer.Add(new() { Name = "Music", Sounds = new() { ["Town"] = ["low"] }, IsLooping = true, FadeOut = 0.1f }, ("low", Flat(3277, 480)));
        mixer.Play("Music");
        Hear(mixer);
        mixer.Stop("Music");
        Hear(mixer);
        mixer.Play("Music");
        for (int i = 0; i < 12; i++)
            Assert.InRange(Hear(mixer).Last, 0.08f, 0.101f);
        Assert.True(mixer.IsPlaying("Music"));
    }

    [Fact]
    public void Like_blows_in_the_same_moment_are_one()
    {
        var mixer = new AudioMixer();
        mixer.Add(new() { Name = "Hit", Sounds = new() { [""] = ["a"] } }, ("a", Flat(3277, 4800)));
        for (int i = 0; i < 3; i++)
            mixer.Play("Hit");
        // Plays count as one moment until a block is rendered, so three give 0.1. The next Play
        // comes after a block and adds its own 0.1 to the first, which still sounds.
        Assert.Equal(0.1f, Hear(mixer).First, 2);
        mixer.Play("Hit");
        Assert.Equal(0.2f, Hear(mixer).First, 2);
        // One that was stopped before it was heard takes no other's place.
        mixer.StopAll();
        mixer.Play("Hit");
        mixer.Stop("Hit");
        mixer.Play("Hit");
        Hear(mixer);
        Assert.True(mixer.IsPlaying("Hit"));
    }

    /// <summary>
    /// Three clips of 0.2 would add up to 0.6, and those of three seconds do. For those of one
    /// second 0.457 equals 0.2 × (1 + 1/√2 + 1/√3).
    /// </summary>
    [Theory, InlineData(1, 0.457f), InlineData(3, 0.6f)]
    public void Different_sounds_of_one_moment_make_room_for_each_other_unless_they_last(int seconds, float together)
    {
        var mixer = new AudioMixer();
        foreach (string name in (string[])["Hit", "Shield", "Fall"])
            mixer.Add(new() { Name = name, Sounds = new() { [""] = ["a"] } }, ("a", Flat(6554, seconds * SoundClip.Rate)));
        mixer.Play("Hit");
        mixer.Play("Shield");
        mixer.Play("Fall");
        Assert.Equal(together, Hear(mixer).First, 2);
        mixer.StopAll();
        mixer.Play("Fall");
        // Alone, the sound is back at 0.2, so the lowering does not stay with the event.
        Assert.Equal(0.2f, Hear(mixer).First, 2);
    }

    [Fact]
    public void Without_a_device_time_passes_all_the_same()
    {
        var mixer = new AudioMixer();
        mixer.Add(new() { Name = "Hit", Sounds = new() { [""] = ["a"] } }, ("a", Flat(100, 24000)));
        mixer.Play("Hit");
        // Nothing is rendered here; Refresh alone moves time on. The 24000 frames end between 0.4
        // and 0.6 seconds.
        mixer.Refresh(0.4f);
        Assert.True(mixer.IsPlaying("Hit"));
        mixer.Refresh(0.2f);
        Assert.False(mixer.IsPlaying("Hit"));
    }

    [Fact]
    public void Groups_mute_what_is_below_them()
    {
        var manager = new GameObject("Sound");
        var outer = new GameObject("Group-SFX", manager.Transform).AddComponent<AudioGroup>();
        var inner = new GameObject("Taps", outer.Transform).AddComponent<AudioGroup>();
        Assert.Same(inner, AudioGroup.Find("Sound_Group-SFX_Taps"));
        var mixer = AudioMixer.Shared;
        mixer.Add(new() { Name = "Tap", Group = "Group-SFX/Taps", Sounds = new() { [""] = ["a"] }, IsLooping = true }, ("a", Flat(16384, 480)));
        mixer.Play("Tap");
        inner.Volume = 0.5f;
        // A group's volume or mute reaches the mixer with a frame of the loop, so one has to run
        // between the change and the listening.
        FrameLoop.Run(FrameLoop.Step);
        Assert.Equal(0.25f, Hear(mixer).Last, 3);
        Assert.True(outer.IsPlaying);
        outer.Mute = true;
        FrameLoop.Run(FrameLoop.Step);
        Hear(mixer);
        Assert.Equal(0, Hear(mixer).Last);
        // The mixer is shared by the whole program, so this endless loop would go on sounding in
        // later tests.
        mixer.StopAll();
        manager.DestroyNow();
    }
}
