using System.Numerics;

namespace Orvane.Engine.Text;

/// <summary>How letters are written: the face, its size and colours, and the material around them.</summary>
[Shared]
public sealed record TextStyle(FontAsset? Font, float Size = 48)
{
    /// <summary>Of letters that markup doesn't colour.</summary>
    public Color Color { get; init; } = Color.White;

    /// <summary>Multiplied with the colour; none keeps it even.</summary>
    public TextGradient? Gradient { get; init; }

    public TextMaterial Material { get; init; } = TextMaterial.Plain;

    /// <summary>Extra room between letters, as a share of the font size.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>When above 0, the width of every digit as a share of the font size, so that counting numbers don't tremble.</summary>
    public float DigitWidth { get; init; }

    /// <summary>Distance of lines, times what the font asks for.</summary>
    public float LineSpacing { get; init; } = 1;
}

/// <summary>Colours at the corners of each line, from the top of its capitals to the line that letters stand on.</summary>
[Shared]
public sealed record TextGradient(Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight)
{
    public static readonly TextGradient White = new(Color.White, Color.White);

    public TextGradient(Color top, Color bottom) : this(top, top, bottom, bottom) { }

    internal bool IsVertical => TopLeft == TopRight && BottomLeft == BottomRight;
}

/// <summary>
/// What lies around and behind the letters. Texts share materials, and swap them to stand out.
/// Lengths are shares of the font size.
/// </summary>
[Shared]
public sealed record TextMaterial
{
    public static readonly TextMaterial Plain = new();

    /// <summary>The dark rim of titles, numbers and buttons, heavier below.</summary>
    public static readonly TextMaterial Outlined = new() { OutlineWidth = 0.08f, OutlineDrop = 0.05f };

    public float OutlineWidth { get; init; }

    public Color OutlineColor { get; init; } = Color.Hex(0x1A1230);

    /// <summary>How far the outline hangs down, so that letters seem to stand out of the screen.</summary>
    public float OutlineDrop { get; init; }

    /// <summary>Clear means no shadow.</summary>
    public Color ShadowColor { get; init; }

    /// <summary>To the right and up.</summary>
    public Vector2 ShadowOffset { get; init; } = new(0, -0.08f);

    public float ShadowSoftness { get; init; }

    /// <summary>Clear means no glow.</summary>
    public Color GlowColor { get; init; }

    public float GlowSize { get; init; } = 0.25f;
}

public enum TextAlignment
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

/// <summary>What happens to text that its rectangle has no room for.</summary>
public enum TextOverflow
{
    /// <summary>It is drawn all the same.</summary>
    Show,

    /// <summary>What doesn't fit is left out.</summary>
    Truncate,

    /// <summary>The same, and "…" says so.</summary>
    Ellipsis,
}
