using Orvane.Audio;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>What answers to fingers.</summary>
public static partial class Build
{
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
            AudioTrigger.Play("SFX/UI/ButtonSelectSmall");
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
        toggle.ValueChanged.Add(_ => AudioTrigger.Play("SFX/UI/ButtonSelectSmall"));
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
            face.OnPress(() => tabs.Choose(index));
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
}
