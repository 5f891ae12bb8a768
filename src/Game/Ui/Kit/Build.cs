using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Zarkona.Kit;

/// <summary>
/// The pieces that every screen is built of. Each call makes one piece under a parent and returns its component;
/// <see cref="Placing"/> says where it goes. Lengths are canvas units: the stage is about 1,540 wide.
/// </summary>
public static partial class Build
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

    /// <summary>A large round light on whatever lies behind it.</summary>
    public static SoftLight Light(Component parent, Color color, float width, float height)
    {
        var light = GameObject.WithRect("Light", parent.Transform).AddComponent<SoftLight>().Size(width, height);
        (light.Color, light.Material) = (color, Material.Additive);
        return light;
    }

    /// <summary>Particles that play as soon as they are seen.</summary>
    /// <param name="isLight">Whether they add their light to what is behind them.</param>
    public static ParticleSystem Particles(Component parent, ParticleSettings settings, bool isLight = false) =>
        GameObject.WithRect("Particles", parent.Transform).AddComponent<ParticleSystem>(system =>
        {
            system.Settings = settings;
            system.Material = isLight ? Material.Additive : null;
        });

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

    public static Image Ribbon(Component parent, Tone tone, string text, float width = 800)
    {
        var ribbon = Picture(parent, Look.Piece($"Ribbon_{tone}"), width, 150).Named("Ribbon");
        Title(ribbon, text, 72).Fill(130, 34, 130, 4);
        return ribbon;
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
}
