/*
 * Builds the gallery page that puts buttons through their uses: a counting button, one for each
 * tone, signs with badges, long captions, and buttons that are off or held. Show lays out the
 * sections in turn and collects most buttons in one list. The checkbox at the end switches that
 * list on or off as a whole, and two badges find their buttons by position in it, so the order of
 * adding matters.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ButtonsPage
{
    static readonly Tone[] tones = [Tone.Gold, Tone.Green, Tone.Blue, Tone.Red, Tone.Purple, Tone.Grey];

    [Scene("gallery/buttons"), Exhibit("Buttons", "Press, hold, let go elsewhere, switch off", "Hand", Tone.Blue)]
    static void Show()
    {
        var page = new Page("Buttons");
        List<Button> all = [];

        var hero = page.Section("The one that matters", 300, Tone.Purple);
        int pressed = 0;
        // Declared ahead of the button, since the press handler captures the variable itself; it
        // holds the number field by the time anyone can press.
        UITextInt count = null!;
        var main = Build.Button(hero, Tone.Gold, "Step up", () => count.value = ++pressed, 820, 250).Place(-210, 0);
        Build.Picture(main, Look.Thing("Nav_Battle"), 180).At(0, 0.5f).Place(46, 8);
        main.GameObject.GetComponentInChildren<Label>()!.Fill(230, 40, 50, 16);
        all.Add(main);
        count = Build.Number(hero, 0, 130, "{0}").At(1, 0.5f).Place(-110, 24).Size(300, 150);
        Build.Title(hero, "times pressed", 40).At(1, 0.5f).Place(-110, -70).Size(300, 60);

        var faces = page.Section("Every tone", 430);
        for (int i = 0; i < tones.Length; i++)
            all.Add(Build.Button(faces, tones[i], tones[i].ToString(), null, 420, 180).Place((i % 3 - 1) * 452, i < 3 ? 108 : -108));

        var signs = page.Section("Signs", 350);
        string[] names = ["Settings", "Info", "Search", "Chat", "Refresh", "Home", "Music", "Friends", "Mail", "World", "Copy", "Time", "Plus", "Tick"];
        for (int i = 0; i < names.Length; i++)
        {
            // A copy for each turn, because a handler that read names[i] later would find i
            // already at names.Length.
            var name = names[i];
            all.Add(Build.SignButton(signs, tones[i % tones.Length], name, () => page.Notices.Show(name)).Place((i % 7 - 3) * 190, i < 7 ? 84 : -84));
        }
        // Counted from the end while the list holds 1 + 6 + 14 = 21 buttons: ^6 is index 15, the
        // sign Mail, and ^11 is index 10, Chat. Adding buttons before this point moves both
        // badges.
        Build.Badge(all[^6], 3);
        Build.Badge(all[^11], 12, Tone.Gold);

        var long_ = page.Section("Long words shrink", 190);
        all.Add(Build.Button(long_, Tone.Green, "Donaudampfschifffahrtsgesellschaft", () => page.Notices.Show("All aboard"), 640).Place(-340, 0));
        all.Add(Build.Button(long_, Tone.Red, "No", () => page.Notices.Show("Well, then not"), 640).Place(340, 0));

        var states = page.Section("Off, off with a reason, off but it works, held", 150);
        // These four stay out of the shared list, so the checkbox below doesn't overwrite their
        // states.
        UIButton State(int place, string text, ButtonState state)
        {
            var button = Build.Button(states, Tone.Green, text, () => UIUtil.AddFloatingTextSmall("Clicked"), 320, Sizes.Small);
            button.buttonState = state;
            return button.Place(Placing.Spread(place, 4, 340), 0);
        }
        State(0, "Off", ButtonState.Disabled);
        State(1, "Why not?", ButtonState.DisabledAndInteractable).disabledText = "The geese have the key";
        State(2, "Anyway", ButtonState.DisabledAndInteractable).triggerOnNonInteractable = true;
        var held = State(3, "Hold me", ButtonState.Normal);
        held.holdTime = 0.4f;
        held.onHold.Add(() => UIUtil.AddFloatingText("Held", color: Look.Good));

        var off = page.Section("Off and on", 130);
        Build.Checkbox(off, "All these buttons are on", true, isOn => all.ForEach(b => b.Interactable = isOn), 900).At(0, 0.5f);
    }
}
