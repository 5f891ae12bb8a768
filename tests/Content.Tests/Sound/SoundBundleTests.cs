/*
 * Bakes the game's sound bundle and checks it against what the game asks for. One test gathers
 * event names from the source code and from a list kept by hand, and looks each up among the
 * bundle's events. The other decodes the clips behind the events and measures loudness, edges and
 * loop joins. Both work on the bundle and event table that the constructor sets up.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Orvane.Content.Sound;
using Orvane.Engine;

namespace Orvane.Content.Tests.Sound;

public sealed partial class SoundBundleTests : IDisposable
{
    /// <summary>What data and scenes may ask for, with the values of its switch.</summary>
    static readonly string[] vocabulary =
    [
        "Music/Main Town", "Music/Main DungeonEnter", "Music/Main Battle", "Music/Main Boss",
        "Music/Gameplay/Victory", "Music/Gameplay/Defeat", "Music/ChestRoom",
        "SFX/UI/GoldDrop", "SFX/UI/GemCollect", "SFX/UI/LootCollect", "SFX/UI/EventGood", "SFX/UI/ButtonSelect", "SFX/UI/ButtonDecide", "SFX/UI/ButtonInvalid",
        "SFX/UI/PanelOpen", "SFX/UI/PanelClose", "SFX/UI/ButtonSelectSmall", "SFX/ChestRoom/ChestImpactCommon", "SFX/Main/DungeonEnter",
        "SFX/Gameplay/Bubble/Bounce", "SFX/Gameplay/Bubble/Combo", "SFX/Gameplay/Tiles/Match Match3",
        "SFX/Gameplay/Tiles/Match Match4", "SFX/Gameplay/Tiles/Match Match5",
        "SFX/Gameplay/Tiles/SpecialCrest", "SFX/Gameplay/Tiles/SpecialLineBomb", "SFX/Gameplay/Tiles/SpecialForm",
        "SFX/Gameplay/Tiles/Hit", "SFX/Gameplay/Ability/PreCast",
    ];

    readonly BundleFile bundle;
    readonly Dictionary<string, SoundEvent> events;

    public SoundBundleTests()
    {
        // Baking must come before opening, as the bundle is read from the folder that is baked
        // into. xUnit makes a new instance for each test, so this runs before each one.
        SoundBaker.Bake(Repository.Bundles);
        bundle = BundleFile.Open(Path.Combine(Repository.Bundles, SoundBaker.Bundle))!;
        events = JsonSerializer.Deserialize<SoundEvent[]>(bundle.GetText("Events")!)!.ToDictionary(e => e.Name);
    }

    public void Dispose() => bundle.Dispose();

    [Fact]
    public void Every_sound_that_the_game_asks_for_is_there()
    {
        var code = Directory.EnumerateFiles(Path.Combine(Repository.Root, "src"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(f => Posted().Matches(File.ReadAllText(f)));
        foreach (var wanted in vocabulary.Concat(code.Select(m => m.Groups[1].Value)).Distinct())
        {
            // A space parts an event from a switch value: "Music/Main Town" asks for Town in
            // Music/Main. Without one the value is null and only the event has to exist.
            var (name, value) = wanted.Split(' ') is [var n, var v] ? (n, v) : (wanted, null);
            Assert.True(events.TryGetValue(name, out var found), $"{name} is missing");
            Assert.True(value == null || found.Sounds.ContainsKey(value), $"{name} has no {value}");
        }
        // The order counts here, because the mixer plays the first entry as long as no switch is
        // set.
        Assert.Equal("Town", events["Music/Main"].Sounds.Keys.First());
    }

    [Fact]
    public void All_sounds_can_be_heard_and_begin_end_and_repeat_without_a_click()
    {
        foreach (var sound in events.Values)
            foreach (var name in sound.Sounds.Values.SelectMany(s => s))
            {
                var clip = SoundClip.Load(bundle, name);
                Assert.True(clip != null, $"{name} is missing");
                var samples = clip.ReadAll().ToArray();
                // The cast to int matters: Math.Abs of a short throws on -32768.
                Assert.True(samples.Max(s => Math.Abs((int)s)) is > 1500 and < 32000, $"{name} is silent or too loud");
                if (sound.IsLooping)
                {
                    // The music goes on where it has been before: the half second up to both places is the same, but for the codec's noise.
                    double off = 0, all = 0;
                    // Samples of the channels alternate, so counting back from two frame borders
                    // compares like channels. A loop start less than half a second in would give a
                    // negative index and throw.
                    for (int i = 1; i <= SoundClip.Rate / 2 * clip.Channels; i++)
                    {
                        double end = samples[^i], before = samples[clip.LoopStart * clip.Channels - i];
                        off += (end - before) * (end - before);
                        all += end * end;
                    }
                    // The difference may hold a twentieth of the energy at the end. If that end is
                    // silent, both sides can be no better than 0 < 0, and the test fails.
                    Assert.True(off < all / 20, $"{name} does not join where it repeats: {off / all:0.000}");
                }
                else
                    Assert.True(samples[..clip.Channels].Concat(samples[^clip.Channels..]).All(s => Math.Abs((int)s) < 700),
                        $"{name} clicks at its start or end");
            }
    }

    /// <summary>
    /// Finds only whole literals of word characters and slashes. A name with a space or one put
    /// together at run time is not matched and has to stand in the vocabulary.
    /// </summary>
    [GeneratedRegex("\"((?:SFX|Music)/[\\w/]*\\w)\"")]
    private static partial Regex Posted();
}
