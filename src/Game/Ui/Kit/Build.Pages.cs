using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Kit;

/// <summary>The large pieces: what a whole page consists of.</summary>
public static partial class Build
{
    /// <summary>The ground of menus: two colours, a light, and the signs of the elements drifting by.</summary>
    public static Backdrop Backdrop(Component parent, uint top = 0x4C6FE0, uint bottom = 0x2A1D6B)
    {
        var ground = Group(parent, "Backdrop").Fill();
        var shade = ground.GameObject.AddComponent<Shade>();
        (shade.Top, shade.Bottom) = (Color.Hex(top), Color.Hex(bottom));
        Light(ground, Color.White.WithAlpha(0.25f), 1900, 1500).At(0.5f, 1).Place(0, 500);
        return ground.GameObject.AddComponent<Backdrop>();
    }

    /// <summary>The bar at the top of a page, with the way back when there is one.</summary>
    public static Image TitleBar(Component parent, StringParamLoc title, Action? back = null)
    {
        // Its round corners lie beyond the screen.
        var bar = Panel(parent, Tone.Purple, 100, 100).Wide(1, 240, -50).Place(0, 50).Named("TitleBar");
        var label = Headline(bar, title, 92).Fill(240, 22, 240, 70);
        label.MinFontSize = 40;
        if (back != null)
            SignButton(bar, Tone.Blue, "Arrow_Left", back, 132).At(0, 0).Place(74, 24);
        return bar;
    }

    /// <summary>A plate in a list with a heading; what it holds is hung into the room that it returns.</summary>
    public static RectTransform Section(Component list, string heading, float height, Tone tone = Tone.Dark)
    {
        var plate = Panel(list, tone, list.GameObject.Rect.Size.X, height + 150).Named(heading);
        plate.RaycastTarget = false;
        var label = Title(plate, heading, 56).Wide(1, 80, 52).Place(0, -28);
        label.Alignment = TextAlignment.MiddleLeft;
        if (tone is Tone.Light or Tone.Cream)
            (label.Style, label.FontSize, label.Color) = (Look.Title with { Material = TextMaterial.Plain, Gradient = null }, 56, Look.Ink);
        return Group(plate, "Room").Fill(48, 36, 48, 114);
    }
}
