/*
 * Shows sliders, switches, numbered choices and checkboxes, some of them off. The three sliders
 * share the parts array: each writes its own entry and calls Mix, which recolours the lamp. The
 * first row of switches reports through notices, while the numbered choices and the last
 * checkboxes each form a toggle group.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ControlsPage
{
    [Scene("gallery/controls"), Exhibit("Sliders and switches", "Settings that show what they do", "Dice", Tone.Purple)]
    static void Show()
    {
        var page = new Page("Sliders and switches");

        var sliders = page.Section("Mix a lamp", 470, Tone.Dark);
        var lamp = Build.Picture(sliders, Look.Effect("Glow"), 560).At(1, 0.5f).Place(20, 0);
        var bulb = Build.Picture(lamp, Look.Effect("Dot"), 210);
        var parts = new[] { 1f, 0.7f, 0.2f };
        // Reads the parts as red, green and blue and puts the bulb halfway to white: 1, 0.7, 0.2
        // gives a bulb of 1, 0.85, 0.6.
        void Mix()
        {
            lamp.Color = new(parts[0], parts[1], parts[2]);
            bulb.Color = Color.Lerp(lamp.Color, Color.White, 0.5f);
        }
        for (int i = 0; i < 3; i++)
        {
            // A copy for the handler; i itself ends at 3, past the end of parts.
            int part = i;
            Build.Slider(sliders, parts[i], share => { parts[part] = share; Mix(); }, 760).At(0, 0.5f).Place(10, 140 - i * 140);
        }
        // Colours the lamp from the starting values, before a slider is touched.
        Mix();

        var switches = page.Section("Switches", 300, Tone.Blue);
        string[] names = ["Music", "Sounds", "Soup"];
        for (int i = 0; i < names.Length; i++)
        {
            var name = names[i];
            Build.Title(switches, name, 60).At(0, 1).Place(10 + i * 450, -16);
            Build.Switch(switches, i < 2, isOn => page.Notices.Show($"{name} {(isOn ? "on" : "off")}")).At(0, 1).Place(30 + i * 450, -130);
        }

        var teams = page.Section("Choices, and controls that are off", 140);
        var choice = teams.GameObject.AddComponent<UIToggleGroup>();
        for (int i = 0; i < 3; i++)
            Build.Choice(teams, $"{i + 1}", choice, isOn: i == 1).Left(i * 136);
        Build.Switch(teams, true).Place(0, 0).buttonState = ButtonState.Disabled;
        var refusing = Build.Checkbox(teams, "Ask why", false, width: 400).Right(0);
        (refusing.buttonState, refusing.disabledText) = (ButtonState.DisabledAndInteractable, "Not before supper");

        var boxes = page.Section("One of these", 470, Tone.Purple);
        var group = boxes.GameObject.AddComponent<UIToggleGroup>();
        string[] choices = ["Play with the geese", "Play against the geese", "Be a goose", "Ask again later"];
        // Just the first box starts checked, which suits a group with one choice.
        for (int i = 0; i < choices.Length; i++)
            Build.Checkbox(boxes, choices[i], i == 0, _ => { }, 1200).At(0, 1).Place(20, -i * 114).toggleGroup = group;
    }
}
