using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Lets the name of a player who has earned it shine: white letters in a warm rim, with a glow around them.</summary>
public sealed class UIPlayerNameHighlight : Component, IUnloadable
{
    public Label? nameText;

    public TextMaterial nameHighlightMat = new()
    {
        OutlineWidth = 0.11f, OutlineDrop = 0.06f, OutlineColor = Color.Hex(0x8A3C00), GlowColor = Look.Gold, GlowSize = 0.3f,
    };

    // As the name looked before it was first touched, which may be before this wakes.
    (Color Color, TextGradient? Gradient, TextMaterial Material)? own;

    /// <param name="defaultColor">For a plain name, in place of the label's own.</param>
    public void Initialize(bool isHighlighted, Color? defaultColor = null)
    {
        if (nameText is not { } name)
            return;
        var plain = own ??= (name.Color, name.Gradient, name.FontMaterial);
        (name.Color, name.Gradient, name.FontMaterial) =
            isHighlighted ? (Color.White, TextGradient.White, nameHighlightMat) : plain with { Color = defaultColor ?? plain.Color };
    }

    public void Unload() => Initialize(false);
}
