using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>
/// The pieces that every screen is built of. Each call makes one piece under a parent and returns its component;
/// <see cref="Placing"/> says where it goes. Lengths are canvas units, named in <see cref="Sizes"/>.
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

    /// <summary>A picture that keeps its shape inside a square.</summary>
    public static Image Icon(Component parent, Sprite? sprite, float size)
    {
        var icon = Picture(parent, sprite, size, size);
        icon.PreserveAspect = true;
        return icon;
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
}
