using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Kit;

/// <summary>
/// The pieces that every screen is built of. Each call makes one piece under a parent and returns its component;
/// <see cref="Placing"/> says where it goes. Lengths are canvas units: the stage is about 1,540 wide.
/// </summary>
public static class Build
{
    /// <summary>An empty rectangle to hang things on.</summary>
    public static RectTransform Group(Component parent, string name = "Group") => GameObject.WithRect(name, parent.Transform).Rect;

    public static Image Picture(Component parent, Sprite? sprite, float width = 0, float height = 0)
    {
        var image = GameObject.WithRect(sprite?.Name ?? "Picture", parent.Transform).AddComponent<Image>();
        image.Sprite = sprite;
        image.RaycastTarget = false;
        var size = sprite?.Size ?? new(100);
        return image.Size(width > 0 ? width : size.X, height > 0 ? height : width > 0 ? width * size.Y / size.X : size.Y);
    }

    /// <summary>A plate with edge, light and shadow. Pointers do not get through it.</summary>
    public static Plate Panel(Component parent, Tone tone, float width, float height)
    {
        var panel = GameObject.WithRect("Panel", parent.Transform).AddComponent<Plate>();
        panel.Sprite = Look.Piece($"Panel_{tone}");
        return panel.Size(width, height);
    }

    /// <summary>A sunken field for lists and numbers.</summary>
    public static Image Inset(Component parent, float width, float height, bool isLight = false) =>
        Picture(parent, Look.Piece(isLight ? "Inset_Light" : "Inset_Dark"), width, height).Named("Inset");

    /// <summary>The bed of a match board, in a frame as wide as a tile's margin.</summary>
    public static Image Board(Component parent, float width, float height)
    {
        const float frame = 72;
        var board = Picture(parent, Look.Piece("Board"), width, height).Named("Board");
        board.IsHollow = true;
        // The frame's picture goes on in these very colours.
        var bed = GameObject.WithRect("Bed", board.Transform).AddComponent<Shade>().Fill(frame, frame, frame, frame);
        (bed.Top, bed.Bottom, bed.RaycastTarget) = (Color.Hex(0x2F225F), Color.Hex(0x23184B), false);
        return board;
    }

    public static Label Title(Component parent, string text, float size = 64) => Text(parent, text, size, Look.Title);

    public static Label Headline(Component parent, string text, float size = 72) => Text(parent, text, size, Look.Headline);

    /// <summary>Running text that wraps at its width.</summary>
    public static Label Body(Component parent, string text, float width, float size = 44)
    {
        var label = Text(parent, text, size, Look.Body);
        label.Wrap = true;
        return label.Size(width, label.HeightFor(width));
    }

    public static NumberLabel Number(Component parent, long value, float size = 56, string format = "{0:n0}")
    {
        var label = Dress(GameObject.WithRect("Number", parent.Transform).AddComponent<NumberLabel>(), size, Look.Title);
        label.Format = format;
        label.Value = value;
        return label.Size(size * 5, size * 1.2f);
    }

    /// <summary>A button that sinks, sounds and springs back. The text shrinks to fit.</summary>
    public static Button Button(Component parent, Tone tone, string text, Action pressed, float width = 480, float height = 170)
    {
        var button = Press(Picture(parent, Look.Piece($"Button_{tone}"), width, height), $"Button_{tone}", pressed);
        var label = Title(button, text, height * 0.42f).Fill(40, 24, 40, 10);
        label.MinFontSize = 24;
        return button;
    }

    /// <summary>A small square button with a sign on it.</summary>
    public static Button SignButton(Component parent, Tone tone, string sign, Action pressed, float size = 140)
    {
        var button = Press(Picture(parent, Look.Piece($"RoundButton_{tone}"), size), $"RoundButton_{tone}", pressed);
        Picture(button, Look.Piece($"Sign_{sign}"), size * 0.62f).Place(0, size * 0.04f);
        return button;
    }

    public static Bar Bar(Component parent, string color, float width, float height = 56)
    {
        var back = Picture(parent, Look.Piece("Bar_Back"), width, height).Named("Bar");
        back.BorderScale = height / 56;
        var room = Group(back, "Room").Fill(height * 0.09f, height * 0.09f, height * 0.09f, height * 0.09f);
        var trail = Part("White");
        var fill = Part(color);
        return back.GameObject.AddComponent<Bar>(bar => (bar.Trail, bar.Fill) = (trail, fill));

        Image Part(string name)
        {
            var part = Picture(room, Look.Piece($"Bar_{name}")).Named(name).Fill();
            part.BorderScale = height / 56;
            return part;
        }
    }

    /// <summary>A count of goods with its icon at the left end, and a plus when there is somewhere to get more.</summary>
    public static Counter Counter(Component parent, Sprite? icon, long value, Action? more = null, float width = 400)
    {
        var plate = Picture(parent, Look.Piece("Row_Dark"), width, 108).Named("Counter");
        var picture = Picture(plate, icon, 128).At(0, 0.5f).Place(-36, 0);
        var number = Number(plate, value, 58).Fill(96, 0, more == null ? 24 : 100, 0);
        if (more != null)
            SignButton(plate, Tone.Green, "Plus", more, 96).At(1, 0.5f).Place(8, 0);
        return plate.GameObject.AddComponent<Counter>(counter => (counter.Icon, counter.Number) = (picture, number));
    }

    /// <summary>A red dot with a number, for the corner of whatever has news.</summary>
    public static Label Badge(Component parent, int count, Tone tone = Tone.Red)
    {
        var badge = Picture(parent, Look.Piece($"Badge_{tone}"), 84).At(1, 1).Place(16, 16).Named("Badge");
        badge.GameObject.AddComponent<Arrival>();
        return Title(badge, count.ToString(), 48).Fill(8, 8, 8, 8);
    }

    public static Image Ribbon(Component parent, Tone tone, string text, float width = 800)
    {
        var ribbon = Picture(parent, Look.Piece($"Ribbon_{tone}"), width, 150).Named("Ribbon");
        Title(ribbon, text, 72).Fill(130, 34, 130, 4);
        return ribbon;
    }

    /// <summary>The sign of an element: colour, shape and glyph.</summary>
    public static Image Gem(Component parent, TileElement element, float size) =>
        Picture(parent, Look.Tile($"Element_{element.ToString()[0]}"), size).Named("Gem");

    public static RectTransform Stars(Component parent, int count, float size = 48)
    {
        var row = Group(parent, "Stars").SetSize(count * size, size);
        for (int i = 0; i < count; i++)
            Picture(row, Look.Piece("Star"), size).Place((i - (count - 1) / 2f) * size * 0.92f, 0);
        return row;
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

    static Label Text(Component parent, string text, float size, TextStyle style)
    {
        var label = Dress(GameObject.WithRect("Text", parent.Transform).AddComponent<Label>(), size, style);
        label.Text = text;
        return label.Size(label.PreferredWidth, size * 1.2f);
    }

    static T Dress<T>(T label, float size, TextStyle style) where T : Label
    {
        label.Style = style;
        label.FontSize = size;
        label.Alignment = TextAlignment.MiddleCenter;
        label.RaycastTarget = false;
        return label;
    }

    static Button Press(Image face, string piece, Action pressed)
    {
        face.RaycastTarget = true;
        face.Named("Button");
        var button = face.GameObject.AddComponent<Button>();
        button.TargetGraphic = face;
        button.Sprites = new(face.Sprite, null, Look.Piece(piece + "_Pressed"), Look.Piece(piece + "_Disabled"));
        button.Clicked.Add(pressed);
        face.GameObject.AddComponent<PressMotion>();
        return button;
    }
}
