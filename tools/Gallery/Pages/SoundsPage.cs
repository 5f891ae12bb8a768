/*
 * Lets a listener try the shared mixer's events: music moods, match sounds at rising pitches and
 * sizes, and a button for every other event. The handlers only set switches and parameters or
 * report what is playing; apart from the music, the sounds are started through the Sound name
 * given to each button's PressMotion.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class SoundsPage
{
    const string Match = "SFX/Gameplay/Tiles/Match";

    /// <summary>
    /// Climbs from 1 to its double in seven steps, five of them times 1.125: 1.125 * 1.125 =
    /// 1.265625.
    /// </summary>
    static readonly float[] scale = [1, 1.125f, 1.265625f, 1.3333334f, 1.5f, 1.6875f, 1.8984375f, 2];

    [Scene("gallery/sounds"), Exhibit("Sounds", "Play, switch and tune every event", "Megaphone", Tone.Gold)]
    static void Show()
    {
        var page = new Page("Sounds");
        var mixer = AudioMixer.Shared;

        var music = page.Section("Music", 190, Tone.Purple);
        string[] moods = ["Town", "DungeonEnter", "Battle", "Boss"];
        for (int i = 0; i < moods.Length; i++)
        {
            // A copy for each round, because the handler runs later and the loop's own counter
            // would by then have moved on.
            var mood = moods[i];
            Build.Button(music, Tone.Purple, i == 1 ? "Dungeon" : mood, () =>
            {
                mixer.SetSwitch("Music/Main", mood);
                // Music that is already playing only changes its switch and is not started again.
                if (!mixer.IsPlaying("Music/Main"))
                    mixer.Play("Music/Main");
            }, 270, 150).At(0, 0.5f).Place(i * 282, 0);
        }
        Build.SignButton(music, Tone.Red, "Sound_Off", () => mixer.Stop("Music/Main"), 150).At(1, 0.5f);

        var tune = page.Section("Matches climb a scale", 420, Tone.Blue);
        for (int i = 0; i < scale.Length; i++)
        {
            float pitch = scale[i];
            // Each tile sits 9 higher than the one before, from -73 for the first to -10 for the
            // eighth.
            var tile = Build.Picture(tune, Elements.Picture("BasicTile", Elements.At(i % 5)), 164).At(0, 1).Place(i * 166, -10 - (7 - i) * 9);
            tile.OnPress(() => mixer.SetParameter(Match, "ComboPercent", pitch)).GetComponent<PressMotion>()!.Sound = Match;
        }
        string[] sizes = ["Match3", "Match4", "Match5"];
        for (int i = 0; i < sizes.Length; i++)
        {
            var size = sizes[i];
            Build.Button(tune, Tone.Gold, size, () => mixer.SetSwitch(Match, size), 430, 130).At(0, 0).Place(i * 455, 0);
        }

        string[] names = [.. mixer.Events.Select(e => e.Name).Where(n => n != "Music/Main").Order()];
        // With no events in the mixer, a fixed list of nine names still fills the page.
        if (names.Length == 0)
            names = ["SFX/UI/GoldDrop", "SFX/UI/GemCollect", "SFX/UI/LootCollect", "SFX/UI/EventGood", "SFX/UI/ButtonSelect",
                "SFX/UI/ButtonDecide", "SFX/UI/ButtonInvalid", "SFX/UI/PanelOpen", "SFX/UI/PanelClose"];
        var all = page.Section("All events", (names.Length + 1) / 2 * 130);
        for (int i = 0; i < names.Length; i++)
        {
            var name = names[i];
            // The minus applies before the division, which cuts towards zero, so buttons 2 and 3
            // both land at -130 and share a row.
            var button = Build.Button(all, (Tone)(i % 6), name.Replace("/", " "),
                () => page.Notices.Show(mixer.IsPlaying(name) ? "Listen" : "No sound came with this one"), 660, 118).At(i % 2, 1).Place(0, -i / 2 * 130);
            button.GetComponent<PressMotion>()!.Sound = name;
        }
    }
}
