using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>What answers to fingers.</summary>
public static partial class Build
{
    /// <summary>Lets anything be pressed, and answer like a button.</summary>
    public static T OnPress<T>(this T part, Action pressed) where T : Component
    {
        if (part.GetComponent<Graphic>() is { } graphic)
            graphic.RaycastTarget = true;
        else
            part.GameObject.AddComponent<InputCatcher>();
        part.GameObject.AddComponent<UIButton>().Clicked.Add(pressed);
        part.GameObject.AddComponent<PressMotion>();
        return part;
    }

    /// <summary>A button that sinks, sounds and springs back. The text shrinks to fit.</summary>
    public static UIButton Button(Component parent, Tone tone, string text, Action pressed, float width = 480, float height = 170)
    {
        var button = Press(Picture(parent, Look.Piece($"Button_{tone}"), width, height), $"Button_{tone}", pressed);
        var label = Title(button, text, height * 0.42f).Fill(40, 24, 40, 10);
        (label.MinFontSize, button.buttonText) = (24, label);
        return button;
    }

    /// <summary>A small square button with a sign on it, such as "Plus" or "Arrow_Left".</summary>
    public static UIButton SignButton(Component parent, Tone tone, string sign, Action pressed, float size = 140)
    {
        var button = Press(Picture(parent, Look.Piece($"RoundButton_{tone}"), size), $"RoundButton_{tone}", pressed);
        Picture(button, Look.Piece(sign.StartsWith("Arrow_") ? sign : $"Sign_{sign}"), size * 0.62f).Place(0, size * 0.04f);
        return button;
    }

    public static Toggle Switch(Component parent, bool isOn, Action<bool> changed)
    {
        var track = Picture(parent, Look.Piece("Switch_Off")).Named("Switch");
        track.RaycastTarget = true;
        var mark = Picture(track, Look.Piece("Switch_On"));
        var toggle = track.GameObject.AddComponent<Toggle>();
        toggle.Mark = mark.GameObject.AddComponent<CanvasGroup>();
        var knob = Picture(track, Look.Piece("Knob"));
        toggle.Set(isOn, tell: false);
        knob.Place(isOn ? 40 : -40, 0);
        toggle.ValueChanged.Add(on =>
        {
            Tween.MoveLocal(knob.Transform, new(on ? 40 : -40, 0, 0), 0.15).Ease(Ease.OutBack);
            AudioMixer.Shared.Play("SFX/UI/ButtonSelectSmall");
        });
        toggle.ValueChanged.Add(changed);
        return toggle;
    }

    public static Toggle Checkbox(Component parent, string text, bool isOn, Action<bool> changed, float width = 500)
    {
        var box = Group(parent, "Checkbox").SetSize(width, 96);
        box.GameObject.AddComponent<InputCatcher>();
        Picture(box, Look.Piece("Checkbox_Off")).At(0, 0.5f);
        var mark = Picture(box, Look.Piece("Checkbox_On")).At(0, 0.5f);
        var label = Title(box, text, 50).Fill(116, 0, 0, 0);
        label.Alignment = TextAlignment.MiddleLeft;
        var toggle = box.GameObject.AddComponent<Toggle>();
        toggle.Mark = mark.GameObject.AddComponent<CanvasGroup>();
        toggle.Set(isOn, tell: false);
        toggle.ValueChanged.Add(_ => AudioMixer.Shared.Play("SFX/UI/ButtonSelectSmall"));
        toggle.ValueChanged.Add(changed);
        box.GameObject.AddComponent<PressMotion>();
        return toggle;
    }

    /// <summary>A row of tabs that share the width; one of them is on.</summary>
    public static Tabs Tabs(Component parent, float width, Action<int> chosen, params ReadOnlySpan<string> names)
    {
        var row = Group(parent, "Tabs").SetSize(width, 132);
        var tabs = row.GameObject.AddComponent<Tabs>();
        float each = width / names.Length;
        for (int i = 0; i < names.Length; i++)
        {
            int index = i;
            var face = Picture(row, Look.Piece("Tab_Off"), each + 6, 132).At(0, 0).Place(index * each - 3, 0);
            var label = Title(face, names[i], 50).Fill(16, 12, 16, 12);
            label.MinFontSize = 24;
            var button = Press(face, "Tab_On", () => tabs.Choose(index));
            (button.Sprites, button.TargetGraphic) = (null, null);
            tabs.Add(face, label);
        }
        tabs.Chosen += chosen;
        tabs.Choose(0, tell: false);
        return tabs;
    }

    public static Slider Slider(Component parent, float share, Action<float> changed, float width = 600)
    {
        var back = Picture(parent, Look.Piece("Bar_Back"), width, 56).Named("Slider");
        back.RaycastTarget = true;
        var room = Group(back, "Room").Fill(28, 5, 28, 5);
        var slider = back.GameObject.AddComponent<Slider>();
        slider.Fill = Picture(room, Look.Piece("Bar_Blue")).Fill(-23, 0, -23, 0).GameObject.Rect;
        slider.Knob = Picture(room, Look.Piece("Knob")).GameObject.Rect;
        slider.Value = share;
        slider.ValueChanged.Add(changed);
        return slider;
    }

    static UIButton Press(Image face, string piece, Action pressed)
    {
        face.RaycastTarget = true;
        face.Named("Button");
        var button = face.GameObject.AddComponent<UIButton>();
        button.TargetGraphic = button.buttonImage = face;
        button.Sprites = new(face.Sprite, null, Look.Piece(piece + "_Pressed"), Look.Piece(piece + "_Disabled"));
        button.Clicked.Add(pressed);
        face.GameObject.AddComponent<PressMotion>();
        return button;
    }
}
