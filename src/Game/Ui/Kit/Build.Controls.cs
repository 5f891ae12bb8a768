using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>Switches, choices and tabs. Their listeners hear of real changes, whether a finger or the code made them.</summary>
public static partial class Build
{
    public static UIToggle Switch(Component parent, bool isOn, Action<bool>? changed = null)
    {
        var track = Picture(parent, Look.Piece("Switch_Off")).Named("Switch");
        var toggle = Toggling(track, Picture(track, Look.Piece("Switch_On")), isOn, changed);
        Picture(track, Look.Piece("Knob")).GameObject.AddComponent<SwitchKnob>(knob => knob.Toggle = toggle);
        return toggle;
    }

    public static UIToggle Checkbox(Component parent, StringParamLoc text, bool isOn, Action<bool>? changed = null, float width = 500)
    {
        var box = Group(parent, "Checkbox").SetSize(width, 96);
        Picture(box, Look.Piece("Checkbox_Off")).Left(0);
        var toggle = Toggling(box, Picture(box, Look.Piece("Checkbox_On")).Left(0), isOn, changed);
        toggle.text = Title(box, text, Letters.Label).Fill(116, 0, 0, 0);
        toggle.text.Alignment = TextAlignment.MiddleLeft;
        toggle.GetComponent<PressMotion>()!.Sunk = 0.98f;
        return toggle;
    }

    /// <summary>One of several, such as a numbered team: sunken, and Cream while it is the player's choice.</summary>
    public static UIToggle Choice(Component parent, StringParamLoc text, UIToggleGroup? group, bool isOn = false, float width = Sizes.Small)
    {
        var hollow = Hollow(parent, width, Sizes.Small - 8).Named("Choice");
        var label = Title(hollow, text, Letters.Label, width - 24).Tinted(Look.Pale);
        var chosen = Row(hollow, Tone.Cream).Fill();
        InkTitle(chosen, text, Letters.Heading, width - 24);
        var toggle = Toggling(hollow, chosen, isOn, null);
        // At once: half of Cream over the dark hollow is brown.
        (toggle.text, toggle.toggleGroup, toggle.MarkFade) = (label, group, 0);
        return toggle;
    }

    /// <summary>Lets anything be chosen; its mark is seen while it is.</summary>
    public static UIToggle Choosable(Component face, Image mark) => Toggling(face, mark, false, null);

    /// <summary>A row of tabs that share the width. Its first frame tells of the first tab, or of the one that was set by then.</summary>
    public static UITabBar Tabs(Component parent, float width, Action<int>? chosen, params ReadOnlySpan<StringParamLoc> names)
    {
        var row = Group(parent, "Tabs").SetSize(width, 132);
        row.GameObject.AddComponent<HorizontalGroup>(line => (line.Spacing, line.ControlChildWidth, line.ForceExpandWidth) = (-6, true, true));
        row.GameObject.AddComponent<UIToggleGroup>();
        List<UIToggle> tabs = [];
        foreach (var name in names)
            tabs.Add(Tab(row, name, isOn: tabs.Count == 0));
        var bar = row.GameObject.AddComponent<UITabBar>(made => made.tabToggles = tabs);
        int last = -1;
        bar.onTabChanged.Add((index, isOn) =>
        {
            if (isOn && index != last)
                chosen?.Invoke(last = index);
        });
        return bar;
    }

    /// <summary>One more for a row of tabs; give it to <see cref="UITabBar.AddTabToggle"/>.</summary>
    public static UIToggle Tab(Component row, StringParamLoc name, bool isOn = false)
    {
        var face = Picture(row, Look.Piece("Tab_Off"), 100, 132).Named("Tab");
        face.Rect.Pivot = new(0.5f, 0);
        var tab = Toggling(face, Picture(face, Look.Piece("Tab_On")).Fill(), isOn, null);
        tab.text = Title(face, name, Letters.Label).Fill(20, 10, 20, 14).Tinted(isOn ? Color.White : Look.Pale);
        tab.onValueReallyChanged.Add(static (toggle, on) => toggle.text!.Color = on ? Color.White : Look.Pale);
        return tab;
    }

    /// <summary>Tabs on their band directly below the status bar; the page begins <see cref="Sizes.TabsHeight"/> further down.</summary>
    public static UITabBar TabBand(Component parent, Action<int>? chosen, params ReadOnlySpan<StringParamLoc> names)
    {
        var band = Fade(parent, Color.Hex(0x150D2C), Color.Hex(0x221848)).Wide(1, Sizes.StatusHeight + Sizes.TabsHeight).Named("TabBand");
        band.RaycastTarget = true;
        var tabs = Tabs(band, Sizes.Column, chosen, names).FromBottom(74);
        Fade(band, Color.Hex(0x5F40C4), Color.Hex(0x4A2CA8)).Wide(0, 12);
        Fade(band, Look.Ink.WithAlpha(0.5f), Look.Ink.WithAlpha(0)).Wide(0, 40).Place(0, -40);
        return tabs;
    }

    /// <summary>An empty page for each tab, each as large as the parent; they fade into each other as tabs are chosen.</summary>
    public static UITabWidget TabPages(Component parent, UITabBar tabs)
    {
        var root = Group(parent, "TabPages").Fill();
        var pages = Group(root, "Pages").Fill();
        List<UIWidget?> widgets = [];
        for (int i = 0; i < tabs.count; i++)
            widgets.Add(Group(pages, "Page").Fill().GameObject.AddComponent<UIWidget>(static page =>
                (page.displayOnAwake, page.easeTime, page.easeOutTime) = (false, 0.18f, 0.1f)));
        var stack = pages.GameObject.AddComponent<UIStackedWidget>(made => made.widgets = widgets);
        return root.GameObject.AddComponent<UITabWidget>(made => (made.tabBar, made.contentWidget) = (tabs, stack));
    }

    public static Slider Slider(Component parent, float share, Action<float>? changed = null, float width = 600)
    {
        var back = Picture(parent, Look.Piece("Bar_Back"), width, 56).Named("Slider");
        back.RaycastTarget = true;
        var room = Group(back, "Room").Fill(28, 5, 28, 5);
        var fill = Picture(room, Look.Piece("Bar_Blue")).Fill(-23, 0, -23, 0);
        var knob = Picture(room, Look.Piece("Knob"));
        knob.RaycastTarget = true;
        var slider = back.GameObject.AddComponent<Slider>(made => (made.Fill, made.Knob, made.Value) = (fill.Rect, knob.Rect, share));
        if (changed != null)
            slider.ValueChanged.Add(changed);
        return slider;
    }

    static UIToggle Toggling(Component face, Image mark, bool isOn, Action<bool>? changed)
    {
        var root = face.GameObject;
        (face.GetComponent<Graphic>() ?? root.AddComponent<InputCatcher>()).RaycastTarget = true;
        root.AddComponent<PressMotion>().Sound = "SFX/UI/ButtonSelectSmall";
        var toggle = root.AddComponent<UIToggle>(made => (made.Mark, made.isOn) = (mark.GameObject.AddComponent<CanvasGroup>(), isOn));
        var whole = root.AddComponent<CanvasGroup>();
        root.AddComponent<SelectableTransition>(look =>
            (look.transitionAlpha.targetCanvasGroups, look.transition) = ([whole], SelectableTransition.Transition.CanvasGroupAlpha));
        if (changed != null)
            toggle.onValueReallyChanged.Add((_, on) => changed(on));
        return toggle;
    }

    /// <summary>Slides to the side that its switch says.</summary>
    sealed class SwitchKnob : Component
    {
        const float Reach = 40;

        [NotCopied] Tween? sliding;

        public UIToggle Toggle { get; set; } = null!;

        float Side => Toggle.isOn ? Reach : -Reach;

        protected override void OnCreated() => Toggle.onValueReallyChanged.Add((_, _) =>
        {
            sliding?.Stop();
            sliding = Tween.Value(this, GameObject.Rect.AnchoredPosition.X, Side, 0.15, x => this.Place(x, 0)).Ease(Ease.OutBack).Unscaled();
        });

        protected override void OnEnabled() => this.Place(Side, 0);
    }
}
